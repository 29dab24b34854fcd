#pragma once

#include "app/activities/ActivityManager.h"
#include "assets/scenes/ISceneManager.h"

namespace Olm_Core::EnvCore::Activities {

// Stands beside the activity in a scene of its own.
class ActivityStage : public SceneManagement::Stage {
public:
    Ref<Activity> GetActivity() const { return Object().Find<Activity>(); }

    BOOST_DESCRIBE_CLASS(ActivityStage, (Stage), (), (), ())
};

// Activities that are scenes: the next one takes the place of the last.
class SceneActivityManager : public ActivityManager {
public:
    SceneActivityManager(Ref<Container> container, Ref<SceneManagement::ISceneManager> sceneManager)
        : ActivityManager(std::move(container)), _sceneManager(std::move(sceneManager)) {}

protected:
    Task<Ref<Activity>> Load(ActivityInfo activityInfo, CancellationToken ct) override;
    void Unload(Activity&) override { _currentActivityScene = nullptr; }

private:
    Ref<SceneManagement::ISceneController> _currentActivityScene;
    Ref<SceneManagement::ISceneManager> _sceneManager;
};

}  // namespace Olm_Core::EnvCore::Activities
