#include "assets/scenes/SceneController.h"

PLATFORM_REGISTER(Olm_Core::SceneManagement::Stage)
PLATFORM_REGISTER(Olm_Core::SceneManagement::SceneController)

namespace Olm_Core::SceneManagement {

void SceneController::ShutAll() {
    for (const Ref<Stage>& stage : _stages)
        if (stage) Shut(*stage);
}

bool SceneController::AcquireStages() {
    const auto known = std::exchange(_stages, The<World>().FindAll<Stage>(Inactive::Included));
    return known != _stages;
}

}  // namespace Olm_Core::SceneManagement
