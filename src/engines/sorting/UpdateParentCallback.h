#pragma once

namespace Fenn::Sorting {

// Moves its object to another parent when a scene event says so; it stays where it is seen.
class UpdateParentCallback : public Behaviour {
public:
    void UpdateParent() {
        if (targetParent) Object().SetParent(&targetParent->Object());
    }

private:
    Ref<Transform> targetParent;

    BOOST_DESCRIBE_CLASS(UpdateParentCallback, (Behaviour), (UpdateParent), (), (targetParent))
};

}  // namespace Fenn::Sorting
