#pragma once

#include "app/loading/SceneGroup.h"

namespace Fenn::SceneManagement {

// Several loads as one.
struct AsyncOperationGroup {
    std::vector<AssetHandle<>> Operations;

    bool IsDone() const;
    float Progress() const;  // 0 to 1
};

// Hands on how far something is.
class LoadingProgress {
public:
    void Report(float value) { progressed.Raise(value); }
    Listeners<float> Progressed() { return Listeners(progressed); }

private:
    Signal<float> progressed;
};

// Loads one group of scenes after the other. Whoever asks for one waits until the last one is there.
class SceneGroupManager : public Living {
public:
    Task<> LoadScenes(std::shared_ptr<SceneGroup> group, std::shared_ptr<LoadingProgress> progress = nullptr);
    Task<> UnloadScenes();

    // From now on new objects go to this scene, if it is meant for that; at the latest when it is loaded.
    void SetActiveScene(const SceneData& sceneData);

    Listeners<const SceneGroup&, float> OnSceneGroupLoaded() { return Listeners(groupLoaded); }  // seconds
    Listeners<const SceneGroup&> OnSceneGroupUnLoaded() { return Listeners(groupUnloaded); }
    Listeners<const std::string&> OnSceneLoaded() { return Listeners(sceneLoaded); }  // when that begins
    Listeners<const std::string&> OnSceneUnloaded() { return Listeners(sceneUnloaded); }

private:
    std::vector<SceneData> StartLoading(const SceneGroup& group);

    std::shared_ptr<SceneGroup> activeSceneGroup;
    std::vector<SceneData> loadedScenes;
    Signal<const SceneGroup&, float> groupLoaded;
    Signal<const SceneGroup&> groupUnloaded;
    Signal<const std::string&> sceneLoaded;
    Signal<const std::string&> sceneUnloaded;
};

}  // namespace Fenn::SceneManagement
