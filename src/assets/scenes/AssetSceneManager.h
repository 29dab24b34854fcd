#pragma once

#include "assets/scenes/ISceneManager.h"
#include "platform/loading/KeyedAssets.h"

namespace Olm_Core::SceneManagement {

// Opens scenes by their keys in the content.
class AssetSceneManager : public ISceneManager, public Living {
public:
    Task<Ref<ISceneController>> OpenScene(std::string name, CancellationToken cancellationToken = {},
                                          ProgressReporter progress = nullptr) override;
    Ref<ISceneController> CurrentScene() const override { return _currentSceneController; }
    Listeners<Ref<ISceneController>> OnSceneChanged() override { return Listeners(_sceneChanged); }

private:
    Task<> UnloadCurrentScene(CancellationToken cancellationToken);

    Ref<ISceneController> _currentSceneController;
    bool _isLoading = false;
    AssetHandle<SceneInstance> _loadHandle;
    Signal<Ref<ISceneController>> _sceneChanged;
};

namespace SceneUtils {

// The first one on a root of the scene.
Ref<ISceneController> FindController(const Scene& scene);

}  // namespace SceneUtils

}  // namespace Olm_Core::SceneManagement
