#pragma once

#include <cstdint>
#include <random>
#include <utility>

#include "platform/base/Guid.h"
#include "platform/base/Vectors.h"

namespace platform {

// A pseudo-random generator. The running platform has a shared one; from its seed come those made without
// one, so that one number rules a whole test.
class Random {
public:
    using Engine = std::mt19937_64;

    Random();
    explicit Random(uint64_t seed) : engine(seed) {}

    void Seed(uint64_t seed) { engine.seed(seed); }
    Engine Save() const { return engine; }
    void Restore(const Engine& state) { engine = state; }

    // From `low` up to, but without, `high`; `low` when there is nothing between.
    int Whole(int low, int high);

    // From `low` to `high`, both included.
    float Decimal(float low = 0, float high = 1);

    Guid NewGuid();

    Vector3 InUnitSphere();
    Vector2 InUnitCircle();

    template <class List>
    void Shuffle(List& items) {
        for (int i = 0; i + 1 < int(std::size(items)); ++i)
            std::swap(items[i], items[Whole(i, int(std::size(items)))]);
    }

private:
    Engine engine;
};

}  // namespace platform
