/*
 * Loads an activity by opening the scene that its data refers to and asking that scene's
 * ActivityStage for it.
 */
#include "app/activities/SceneActivityManager.h"

PLATFORM_REGISTER(Olm_Core::EnvCore::Activities::ActivityStage)

namespace Olm_Core::EnvCore::Activities {

Task<Ref<Activity>> SceneActivityManager::Load(ActivityInfo activityInfo, CancellationToken ct) {
    const std::string scene = activityInfo->Reference();
    _currentActivityScene = co_await _sceneManager->OpenScene(scene, ct);
    // Must come before BootStage, which would otherwise be called through an empty reference.
    if (!_currentActivityScene) throw StateError(fmt::format("The scene '{}' could not be opened.", scene));
    co_return _currentActivityScene->BootStage<ActivityStage>()->GetActivity();
}

}  // namespace Olm_Core::EnvCore::Activities
