/*
 * Sets up one worker for each storage medium, puts the environment prefix in front of keys and
 * lists the registered ones. Registration only stores a loader under the bare key; the loader runs
 * when the listing reaches that key.
 */
#include "core/storage/StorageManager.h"

namespace Fenn::Foundation::Storage {

StorageManager::StorageManager(Ref<IEnvironmentPrefixProvider> environmentPrefixProvider,
                               Ref<ISharedGUIDManager> sharedGuidManager)
    : environmentPrefix(environmentPrefixProvider->GetEnvironmentPrefix()) {
    storageHandlers[StorageType::Preferences].Worker = std::make_unique<PreferencesStorageWorker>();
    storageHandlers[StorageType::KeyChain].Worker =
        std::make_unique<KeychainStorageWorker>(std::move(sharedGuidManager));
}

std::string StorageManager::GetPrefixedKey(StorageType, const std::string& key) const {
    return environmentPrefix + key;
}

IStorageWorker& StorageManager::Worker(StorageType storageType) {
    // Throws std::out_of_range for a medium that the constructor didn't set up.
    return *storageHandlers.at(storageType).Worker;
}

void StorageManager::Register(StorageType storageType, bool, const std::vector<std::string>& keys,
                              const KeyLoader& loader) {
    StorageHandler& handler = storageHandlers.at(storageType);
    for (const std::string& key : keys) handler.RegisteredKeys[key] = loader;
}

std::function<std::optional<StorageEntry>()> StorageManager::GetAllKeysAndValues() {
    // The function holds this and an iterator into the map, so it must not outlive the manager.
    // Each copy of it keeps a position of its own.
    return
        [this, handler = storageHandlers.begin(), next = size_t(0)]() mutable -> std::optional<StorageEntry> {
            // A loop, because a medium may have no keys at all. With two keys, next runs through 0
            // and 1, and at 2 the walk moves on.
            while (handler != storageHandlers.end() && next == handler->second.RegisteredKeys.Size()) {
                ++handler;
                next = 0;
            }
            if (handler == storageHandlers.end()) return std::nullopt;
            const auto& [key, load] = handler->second.RegisteredKeys.begin()[next++];
            return StorageEntry{handler->first, environmentPrefix, key,
                                load(*handler->second.Worker, GetPrefixedKey(handler->first, key))};
        };
}

}  // namespace Fenn::Foundation::Storage
