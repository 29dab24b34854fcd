#pragma once

#include "app/loading/SceneLoader.h"

namespace Varrow::Tindle::SceneManagement {

using Fenn::SceneManagement::ISceneLoader;
using Fenn::SceneManagement::LoadingScreen;
using Fenn::SceneManagement::SceneGroup;
using Fenn::SceneManagement::SceneGroupManager;

// Leads from its scene to the next group of scenes, by itself or when a scene event says so. A group called
// "Main Menu" ends the running activity instead.
class SceneLoader : public Behaviour, public ISceneLoader {
public:
    void Init();
    void LoadScenes();
    void LoadScenesWithDelay(int32_t millisecondsDelay);

    // The given group counts only for a loader that has none.
    Task<> LoadScenes(Ref<SceneGroupManager> manager, std::shared_ptr<SceneGroup> group) override;

    std::vector<std::string> GetKeys() const;  // the addresses of the scenes
    bool IsSceneLocked() const { return sceneGroup->locked; }

    void OnWake() override { Init(); }

private:
    Task<> LoadLater(int32_t millisecondsDelay);
    Task<> LoadSceneGroup(Ref<SceneGroupManager> manager);  // nothing while it loads already
    Task<> ChangeScenes(Ref<SceneGroupManager> manager);

    std::shared_ptr<SceneGroup> sceneGroupAsset;
    bool showLoadingScreen = false;
    bool autoHideLoadingScreen = false;
    bool loadOnStart = false;
    bool isLoading = false;
    std::shared_ptr<SceneGroup> sceneGroup;  // a copy of its own
    Service<LoadingScreen> loadingScreen;
    Service<SceneGroupManager> sceneGroupManager;
    bool _inited = false;

    BOOST_DESCRIBE_CLASS(SceneLoader, (Behaviour), ((void())LoadScenes, LoadScenesWithDelay), (),
                         (sceneGroupAsset, showLoadingScreen, autoHideLoadingScreen, loadOnStart,
                          loadingScreen, sceneGroupManager))
};

class SceneLoaderFactory : public Fenn::SceneManagement::ISceneLoaderFactory {
public:
    Ref<ISceneLoader> GetOrCreateSceneLoader(SceneObject& sceneObject) override;
};

}  // namespace Varrow::Tindle::SceneManagement
