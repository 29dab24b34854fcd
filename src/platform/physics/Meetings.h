#pragma once

#include <array>

#include "platform/physics/Contacts.h"

namespace platform {

// Two colliders that touch, and who has heard of it.
struct Meeting {
    using Key = std::pair<uint64_t, uint64_t>;

    struct Side {
        Collider* collider = nullptr;
        SceneObject* body = nullptr;  // the object of its body, or none
        bool isTold = false;
    };

    Key key;  // the numbers of the two, the lower one first
    std::array<Side, 2> sides;
    std::vector<ContactPoint> points = {};  // as the first side sees them
    bool isOver = false;
};

// Who touches whom, and the telling of it. Listeners may change anything: each pair is looked up anew before
// somebody is told, so that nobody hears of a pair that has ended in the meantime.
class Meetings {
public:
    enum class Kind { Triggers, Collisions };
    explicit Meetings(Kind kind) : kind(kind) {}

    // What touches after a step, in order of the keys.
    void Renew(std::vector<Meeting> now);

    // All that the collider with this number takes part in ends at once.
    void EndOf(uint64_t number);

private:
    enum class Moment { Enter, Stay, Exit };

    Meeting* Find(Meeting::Key key);
    void Tell(Meeting::Key key);
    void TellSide(Meeting::Key key, size_t side, Moment moment);
    template <class Listener, class Call>
    void TellListeners(Meeting::Key key, const Meeting::Side& side, Moment moment, Call call);

    Kind kind;
    std::vector<Meeting> meetings;  // in order of their keys
};

}  // namespace platform
