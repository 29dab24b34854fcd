/*
 * Runs one load of the assigned scene group at a time.
 */
#include "app/loading/SceneLoader.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Fenn::SceneManagement::LoadingScreen)
PLATFORM_REGISTER(Fenn::SceneManagement::SceneLoader)

namespace Fenn::SceneManagement {

Task<> SceneLoader::LoadSceneGroup() {
    if (isLoading) co_return;
    isLoading = true;
    const auto progress = std::make_shared<LoadingProgress>();
    progress->Progressed().Add(this, &SceneLoader::OnProgress);
    const Task<> loading = sceneGroupManager->LoadScenes(sceneGroupAsset, progress);
    // Waits for the end without passing a failure on, so that isLoading is cleared in either case;
    // the last await then passes it on.
    co_await WhenEnded(loading);
    isLoading = false;
    co_await loading;
}

}  // namespace Fenn::SceneManagement
