#pragma once

#include "platform/drawing/Camera.h"

namespace Varrow::Tindle::Audio {

// Whether a touch of a point of the screen would do something: in the UI, and in the world.

class IUIInteractionChecker {
public:
    virtual ~IUIInteractionChecker() = default;
    virtual bool IsInteractiveUI(Vector2 screenPosition) = 0;
};

class IInteractiveWorldObjectChecker {
public:
    virtual ~IInteractiveWorldObjectChecker() = default;
    virtual bool IsInteractiveWorldObject(Vector2 screenPosition) = 0;
};

class DefaultUIInteractionChecker : public IUIInteractionChecker {
public:
    bool IsInteractiveUI(Vector2 screenPosition) override;
};

class DefaultWorldObjectChecker : public IInteractiveWorldObjectChecker {
public:
    bool IsInteractiveWorldObject(Vector2 screenPosition) override;
};

}  // namespace Varrow::Tindle::Audio
