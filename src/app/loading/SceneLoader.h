#pragma once

#include "app/loading/LoadingService.h"
#include "app/loading/SceneGroupManager.h"

namespace Fenn::SceneManagement {

class ISceneLoader {
public:
    virtual ~ISceneLoader() = default;
    virtual Task<> LoadScenes(Ref<SceneGroupManager> manager,
                              std::shared_ptr<SceneGroup> sceneGroupAsset) = 0;
};

class ISceneLoaderFactory {
public:
    virtual ~ISceneLoaderFactory() = default;
    virtual Ref<ISceneLoader> GetOrCreateSceneLoader(SceneObject& sceneObject) = 0;
};

// The app's loading screen, for scenes that show and hide it by themselves.
class LoadingScreen : public Behaviour {
public:
    void Show() { Detach(_loadingService->ShowLoadingScreen()); }
    void Hide() { Detach(_loadingService->HideLoadingScreen()); }

private:
    Service<Varrow::Tindle::Loading::LoadingService> _loadingService;

    BOOST_DESCRIBE_CLASS(LoadingScreen, (Behaviour), (Show, Hide), (), (_loadingService))
};

// Loads the group that it was given.
class SceneLoader : public Behaviour {
public:
    void LoadScenes() { Detach(LoadSceneGroup()); }
    Task<> LoadSceneGroup();  // nothing while it loads already

    float TargetProgress() const { return targetProgress; }

private:
    void OnProgress(float value) { targetProgress = std::max(targetProgress, value); }

    std::shared_ptr<SceneGroup> sceneGroupAsset;
    bool isLoading = false;
    float targetProgress = 0;  // 0 to 1, never falling
    std::shared_ptr<SceneGroupManager> sceneGroupManager = std::make_shared<SceneGroupManager>();

    BOOST_DESCRIBE_CLASS(SceneLoader, (Behaviour), (LoadScenes), (), (sceneGroupAsset))
};

}  // namespace Fenn::SceneManagement
