#include "platform/runtime/Random.h"

#include "platform/runtime/Runtime.h"

namespace platform {

Random::Random() : engine(The<Random>().engine()) {}

int Random::Whole(int low, int high) {
    if (high <= low) return low;
    return int(low + int64_t(engine() % uint64_t(int64_t(high) - low)));
}

float Random::Decimal(float low, float high) {
    constexpr uint32_t steps = 1 << 24;
    return low + (high - low) * (float(engine() % (steps + 1)) / steps);
}

Guid Random::NewGuid() {
    std::array<uint8_t, 16> bytes;
    for (uint8_t& byte : bytes) byte = uint8_t(Whole(0, 256));
    return Guid::FromChance(bytes);
}

Vector3 Random::InUnitSphere() {
    while (true) {
        const Vector3 point(Decimal(-1, 1), Decimal(-1, 1), Decimal(-1, 1));
        if (point.SquaredLength() <= 1) return point;
    }
}

Vector2 Random::InUnitCircle() {
    while (true) {
        const Vector2 point{Decimal(-1, 1), Decimal(-1, 1)};
        if (point.SquaredLength() <= 1) return point;
    }
}

}  // namespace platform
