/*
 * Loads a group of scenes from a button, a delay, the start or another loader, with all these ways
 * meeting in LoadSceneGroup. That method turns the main menu group into the end of an activity and
 * lets one load run at a time; ChangeScenes does the loading and handles the screen. Init has to
 * give the loader its own group first, unless a caller passes one.
 */
#include "menu/loading/SceneLoader.h"

#include "app/activities/Activity.h"
#include "core/app/DataAssetExtensions.h"

PLATFORM_REGISTER(Varrow::Tindle::SceneManagement::SceneLoader)

namespace Varrow::Tindle::SceneManagement {

using Fenn::Foundation::DataAssetExtensions::Clone;
using Fenn::SceneManagement::LoadingProgress;
using Olm_Core::EnvCore::Activities::Activity;
using Olm_Core::EnvCore::Activities::ActivityFinishReason;

// Compared letter for letter with the group's name, so a renamed group would be loaded like any
// other.
static constexpr const char* mainMenuGroup = "Main Menu";

void SceneLoader::Init() {
    if (std::exchange(_inited, true)) return;
    sceneGroup = Clone(sceneGroupAsset);
    if (loadOnStart) LoadScenes();
}

void SceneLoader::LoadScenes() { Detach(LoadSceneGroup(sceneGroupManager)); }
void SceneLoader::LoadScenesWithDelay(int32_t millisecondsDelay) { Detach(LoadLater(millisecondsDelay)); }

Task<> SceneLoader::LoadLater(int32_t millisecondsDelay) {
    // Tied to the lifetime, so a loader that is gone by then starts nothing.
    co_await DelayMilliseconds(millisecondsDelay, Lifetime());
    LoadScenes();
}

Task<> SceneLoader::LoadScenes(Ref<SceneGroupManager> manager, std::shared_ptr<SceneGroup> group) {
    if (!sceneGroup) {
        // The asset is kept too, because GetKeys reads it and not the copy.
        sceneGroupAsset = group;
        sceneGroup = Clone(group);
    }
    return LoadSceneGroup(std::move(manager));
}

Task<> SceneLoader::LoadSceneGroup(Ref<SceneGroupManager> manager) {
    if (!sceneGroup) throw StateError(NameOf(this) + " has no group of scenes to load.");
    // Checked before isLoading, so leaving an activity works even during a load.
    if (sceneGroup->groupName == mainMenuGroup) {
        if (const Ref<Activity> activity = The<World>().Find<Activity>())
            activity->Finish(ActivityFinishReason::Exited);
        co_return;
    }
    if (isLoading) co_return;

    if (showLoadingScreen) loadingScreen->Show();
    isLoading = true;
    const Task<> changing = ChangeScenes(std::move(manager));
    // Waits for the end without throwing, so that isLoading is reset after a failure too; the
    // second wait then passes the error on.
    co_await WhenEnded(changing);
    isLoading = false;
    co_await changing;
}

Task<> SceneLoader::ChangeScenes(Ref<SceneGroupManager> manager) {
    const Task<> loading = manager->LoadScenes(sceneGroup, std::make_shared<LoadingProgress>());
    co_await WhenEnded(loading);
    // After a failure the screen is hidden even without autoHideLoadingScreen, or it would cover
    // the scene that stays.
    const bool isLeftShown = showLoadingScreen && loading.Error();
    if (autoHideLoadingScreen || isLeftShown) loadingScreen->Hide();
    // A failed load throws here, so unused assets are unloaded only after a successful change.
    co_await loading;
    co_await The<KeyedAssets>().UnloadUnused();
}

std::vector<std::string> SceneLoader::GetKeys() const {
    std::vector<std::string> keys;
    for (const auto& scene : sceneGroupAsset->Scenes())
        if (!scene.sceneRef.empty()) keys.push_back(scene.sceneRef);
    return keys;
}

Ref<ISceneLoader> SceneLoaderFactory::GetOrCreateSceneLoader(SceneObject& sceneObject) {
    // A loader already in the scene is reused and keeps the group it has.
    if (const Ref<SceneLoader> loader = sceneObject.Find<SceneLoader>()) return loader;
    return sceneObject.AddComponent<SceneLoader>();
}

}  // namespace Varrow::Tindle::SceneManagement
