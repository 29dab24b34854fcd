#pragma once

#include "platform/objects/Behaviour.h"

namespace Varrow::Tindle {

// Tells the log where its box lies.
class ColliderDebugLogger : public Behaviour {
public:
    void OnWake() override;
    BOOST_DESCRIBE_CLASS(ColliderDebugLogger, (Behaviour), (), (), ())
};

class ScreenshotSaver {};

// Does nothing; old scenes may still hold one.
class DEPRICATED_DELETE_ME_TempActivityInitializator : public Behaviour {
    BOOST_DESCRIBE_CLASS(DEPRICATED_DELETE_ME_TempActivityInitializator, (Behaviour), (), (), ())
};

namespace GameplayUtility {
inline std::string GetSceneObjectPath(const SceneObject& object) { return object.Path(); }
}  // namespace GameplayUtility

}  // namespace Varrow::Tindle
