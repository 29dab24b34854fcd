/*
 * Swaps the scenes of one group for those of the next and tells listeners about each step.
 * LoadScenes unloads what the last group left, starts all the new scenes at once, then looks at
 * their handles every frame and reports the mean progress until all are done. After that it picks
 * the active scene and raises groupLoaded with the seconds taken. loadedScenes carries the handles
 * from one load to the next unload.
 */
#include "app/loading/SceneGroupManager.h"

#include <algorithm>

#include "platform/base/Log.h"
#include "platform/description/Register.h"

PLATFORM_REGISTER(Fenn::SceneManagement::SceneData)
PLATFORM_REGISTER(Fenn::SceneManagement::SceneGroup)

namespace Fenn::SceneManagement {

// While scenes load, few frames are drawn, which leaves more time for the loading.
class SlowFrames {
public:
    // The member initializer of before has run by now, so it holds the old rate and not the 10.
    SlowFrames() { The<Clock>().SetTargetFrameRate(10); }
    ~SlowFrames() { The<Clock>().SetTargetFrameRate(before); }

private:
    int before = The<Clock>().TargetFrameRate();
};

bool AsyncOperationGroup::IsDone() const {
    return std::ranges::all_of(Operations, [](const AssetHandle<>& operation) { return operation.IsDone(); });
}

float AsyncOperationGroup::Progress() const {
    float sum = 0;
    for (const AssetHandle<>& operation : Operations) sum += operation.PercentComplete();
    // Two scenes at 1 and 0.5 give 0.75. An empty group gives 0, although IsDone is true for it.
    return Operations.empty() ? 0 : sum / float(Operations.size());
}

Task<> SceneGroupManager::LoadScenes(std::shared_ptr<SceneGroup> group,
                                     std::shared_ptr<LoadingProgress> progress) {
    const double start = The<Clock>().UnscaledNow();
    // Left before anything is unloaded, so an empty group keeps the current scenes in place.
    if (group->Scenes().empty()) {
        Log::Warning("Scene group " + group->groupName + " is empty, nothing to do here.");
        co_return;
    }
    std::vector<SceneData> scenes;
    {
        // Lives only in this block, so the old frame rate is back before the listeners of
        // groupLoaded run, and also when the load is taken down halfway.
        const SlowFrames slowFrames;
        // Has to come before activeSceneGroup changes, because groupUnloaded names the group that
        // is going.
        co_await UnloadScenes();
        activeSceneGroup = group;
        scenes = StartLoading(*group);
        AsyncOperationGroup loading;
        for (const SceneData& scene : scenes) loading.Operations.push_back(scene.operationHandle);
        while (!loading.IsDone()) {
            if (progress) progress->Report(loading.Progress());
            co_await NextFrame();
        }
        if (progress) progress->Report(loading.Progress());
    }
    const auto active = std::ranges::find_if(scenes, &SceneData::activeScene);
    // Without a marked scene the first one is passed, which reports a failed load but activates
    // nothing.
    SetActiveScene(active == scenes.end() ? scenes.front() : *active);
    groupLoaded.Raise(*group, float(The<Clock>().UnscaledNow() - start));
}

std::vector<SceneData> SceneGroupManager::StartLoading(const SceneGroup& group) {
    std::vector<SceneData> scenes = group.Scenes();
    for (SceneData& scene : scenes) {
        scene.operationHandle = The<KeyedAssets>().LoadScene(scene.sceneRef, scene.loadingMode);
        loadedScenes.push_back(scene);
        sceneLoaded.Raise(scene.SceneName());
    }
    return scenes;
}

Task<> SceneGroupManager::UnloadScenes() {
    if (!activeSceneGroup) co_return;
    const std::shared_ptr<SceneGroup> group = activeSceneGroup;
    AsyncOperationGroup unloading;
    // The list is emptied first, so that the scenes that stay can be put back while the old list
    // is walked.
    for (const SceneData& scene : std::exchange(loadedScenes, {})) {
        if (scene.isAlwaysAlive) {
            loadedScenes.push_back(scene);
        } else if (scene.operationHandle.Status() == LoadStatus::Failed) {
            scene.operationHandle.Release();  // it never came
        } else {
            unloading.Operations.push_back(The<KeyedAssets>().UnloadScene(scene.operationHandle));
            sceneUnloaded.Raise(scene.SceneName());
        }
    }
    while (!unloading.IsDone()) co_await Delay(1);
    for (const AssetHandle<>& unload : unloading.Operations) unload.Release();
    groupUnloaded.Raise(*group);
}

void SceneGroupManager::SetActiveScene(const SceneData& sceneData) {
    // Holds its own copy of the scene, since it may run long after the caller's reference is gone.
    const auto activate = [sceneData](const AssetHandle<>& load) {
        if (load.Status() == LoadStatus::Failed)
            Log::Error("Failed to load scene " + sceneData.SceneName());
        else if (const Ref<Scene> scene = sceneData.operationHandle.Result().scene;
                 scene && sceneData.activeScene)
            The<World>().SetActiveScene(scene);
    };
    const AssetHandle<>& load = sceneData.operationHandle;
    load.IsDone() ? activate(load) : void(load.Completed().Add(activate));
}

}  // namespace Fenn::SceneManagement
