#pragma once

#include "platform/objects/Behaviour.h"

namespace platform {

// Gives components what they need before they wake. Containers do.
class Injector : public Living {
public:
    virtual void Inject(Component& component) = 0;
};

// A component that opens an injector of its own for its object and all below it, or for the whole scene.
class Context : public Component {
public:
    enum class Reach { Object, Scene };
    virtual Reach GetReach() const = 0;

    // Before anything in its reach is injected.
    virtual Injector* Open(Injector* outer) = 0;

    // After everything in its reach has gone.
    virtual void Close() = 0;

private:
    BOOST_DESCRIBE_CLASS(Context, (Component), (), (), ())
};

}  // namespace platform
