#pragma once

namespace Fenn::Foundation {

// Something in the world that answers to fingers, at least at times.
class ITouchable {
public:
    virtual ~ITouchable() = default;
    virtual bool Interactable() const = 0;  // just now
};

// Something that can also be tapped without a finger, as by a key.
class ITappable {
public:
    virtual ~ITappable() = default;
    virtual void Tap() = 0;
};

}  // namespace Fenn::Foundation
