#pragma once

#include <cstdint>
#include <limits>
#include <optional>

namespace Fenn::Input {

// The finger that leads where one is enough: it pulls the scene, traces a line or paints. Others are ignored
// while it moves. Where it only rests, as a thumb on the edge does, it gives way to the next one that comes
// down or moves.
class LeadingFinger {
public:
    // Whether this finger leads now.
    bool Press(int32_t id);
    bool Drag(int32_t id);

    // Whether it was the one that led.
    bool Release(int32_t id);

    bool Is(int32_t id) const { return leading == id; }
    bool IsAnother(int32_t id) const { return leading && leading != id; }  // whoever holds something keeps it
    bool IsDown() const { return leading.has_value(); }

private:
    bool IsTaken(int32_t id) const;

    static constexpr double rest = 0.3;  // seconds without a move

    std::optional<int32_t> leading;
    double lastMove = -std::numeric_limits<double>::infinity();  // seconds of the real clock
};

}  // namespace Fenn::Input
