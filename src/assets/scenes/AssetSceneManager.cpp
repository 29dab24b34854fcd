#include "assets/scenes/AssetSceneManager.h"

#include "core/resources/AssetOperationExtensions.h"

namespace Olm_Core::SceneManagement {

using AssetUtils::AssetOperationExtensions::UpdateOverallOperationProgress;

Task<Ref<ISceneController>> AssetSceneManager::OpenScene(std::string name,
                                                         CancellationToken cancellationToken,
                                                         ProgressReporter progress) {
    if (_isLoading) {
        Log::Error(fmt::format("Can't load new scene '{}' while loading other", name));
        co_return nullptr;
    }
    _isLoading = true;
    co_await UnloadCurrentScene(cancellationToken);
    _loadHandle = The<KeyedAssets>().LoadScene(name);
    try {
        if (progress) Detach(UpdateOverallOperationProgress(_loadHandle, progress, cancellationToken));
        const SceneInstance loaded = co_await _loadHandle.OrCancelled(cancellationToken);
        cancellationToken.ThrowIfCancelled();
        _isLoading = false;
        _currentSceneController = SceneUtils::FindController(*loaded.scene);
        _sceneChanged.Raise(_currentSceneController);
        co_return _currentSceneController;
    } catch (const std::exception& error) {
        Log::Error(fmt::format("[AssetSceneManager] Failed to load scene {}, error: {}", name,
                               DescribeChain(error)));
    }
    std::exchange(_loadHandle, {}).Release();
    _isLoading = false;
    co_return nullptr;
}

Task<> AssetSceneManager::UnloadCurrentScene(CancellationToken cancellationToken) {
    if (!_loadHandle.IsValid()) co_return;
    const AssetHandle<> unload = The<KeyedAssets>().UnloadScene(_loadHandle);
    try {
        co_await unload.OrCancelled(cancellationToken);
    } catch (const std::exception& error) {
        Log::Error("[AssetSceneManager] Failed to unload scene, error: " + DescribeChain(error));
    }
    unload.Release();
}

Ref<ISceneController> SceneUtils::FindController(const Scene& scene) {
    for (const auto& root : scene.Roots())
        if (const Ref<ISceneController> controller = root->Find<ISceneController>()) return controller;
    return nullptr;
}

}  // namespace Olm_Core::SceneManagement
