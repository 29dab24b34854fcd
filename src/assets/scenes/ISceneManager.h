#pragma once

#include <functional>
#include <string>

#include "assets/scenes/ISceneController.h"

namespace Olm_Core::SceneManagement {

// Has one scene open at a time.
class ISceneManager {
public:
    using ProgressReporter = std::function<void(float fraction)>;

    virtual ~ISceneManager() = default;

    // Takes the place of all scenes that are loaded. None when the scene has no controller, and when it could
    // not be opened, which is logged; while another one is being opened, too.
    virtual Task<Ref<ISceneController>> OpenScene(std::string name, CancellationToken cancellationToken = {},
                                                  ProgressReporter progress = nullptr) = 0;

    virtual Ref<ISceneController> CurrentScene() const = 0;
    virtual Listeners<Ref<ISceneController>> OnSceneChanged() = 0;
};

}  // namespace Olm_Core::SceneManagement
