#pragma once

#include <functional>

#include "platform/loading/AssetReference.h"
#include "platform/tasks/Waits.h"

// Loads that are tried again, a few times and with waits of random length between them.
namespace Varrow::Tindle::AssetLoadRetryExtensions {

constexpr int MaxRetries = 3;  // all tries together
constexpr double InitialDelaySeconds = 2;
constexpr double MaxDelaySeconds = 30;

// The waits of one load.
class Patience {
public:
    // Says in the log what has failed; false when that was the last try.
    bool Allows(const std::exception& error, const std::string& context);
    Delay Wait() const { return Delay(seconds); }

private:
    int failures = 0;
    double seconds = 0;  // until the next try
    double delay = InitialDelaySeconds;
};

// Gives what the load brings, or its last failure. The context says in the log what it was.
template <class T>
Task<typename AssetHandle<T>::Value> LoadWithRetry(std::function<AssetHandle<T>()> load,
                                                   std::string context) {
    for (Patience patience;; co_await patience.Wait()) {
        try {
            co_return co_await load();
        } catch (const std::exception& error) {
            if (!patience.Allows(error, context)) throw;
        }
    }
}

template <class T>
Task<std::shared_ptr<T>> GetAsset(AssetReference reference) {
    const std::string context = reference.ToText();
    return LoadWithRetry<T>([reference] { return The<KeyedAssets>().Load<T>(reference); }, context);
}

// In place of all open scenes.
Task<SceneInstance> LoadSceneWithRetry(AssetReference reference);

}  // namespace Varrow::Tindle::AssetLoadRetryExtensions

namespace Varrow::Tindle {

// Holds one asset until it is unloaded. Whoever loads another one unloads this one before.
template <class T>
class SingleAssetLoader : public Living {
public:
    Task<std::shared_ptr<T>> LoadAssetAsync(AssetReference reference) {
        handle = The<KeyedAssets>().Load<T>(reference);
        loadedAsset = co_await handle;
        co_return loadedAsset;
    }

    void Unload() {
        if (std::exchange(loadedAsset, nullptr)) handle.Release();
    }

private:
    std::shared_ptr<T> loadedAsset;
    AssetHandle<T> handle;
};

}  // namespace Varrow::Tindle
