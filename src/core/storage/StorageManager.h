/*
 * Offers typed saving and loading of small values in one of two media, with an environment prefix
 * in front of each key. The templates in IStorageManager add the prefix, fetch the worker through
 * a virtual call and let it do the work. Registering a key stores a loader that remembers its
 * type, which is how GetAllKeysAndValues can later load values of different types in one pass.
 */
#pragma once

#include <any>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/storage/StorageWorkers.h"
#include "platform/base/Dictionary.h"

namespace Fenn::Foundation::Storage {

enum class StorageType { Preferences = 0, KeyChain = 1 };

namespace EnvironmentPrefixes {
constexpr const char* production = "";
// The underscore is part of the prefix, since nothing is put between prefix and key: DEV_ and
// token give DEV_token.
constexpr const char* userAcceptance = "UAT_";
constexpr const char* development = "DEV_";
}  // namespace EnvironmentPrefixes

// What stands in front of every key.
class IEnvironmentPrefixProvider {
public:
    virtual ~IEnvironmentPrefixProvider() = default;
    virtual std::string GetEnvironmentPrefix() = 0;
};

class ConstantEnvironmentPrefixProvider : public IEnvironmentPrefixProvider {
public:
    explicit ConstantEnvironmentPrefixProvider(std::string prefix) : prefix(std::move(prefix)) {}
    std::string GetEnvironmentPrefix() override { return prefix; }

private:
    std::string prefix;
};

// Fixed to production; another environment needs a different provider passed to StorageManager.
class EnvironmentPrefixProvider : public ConstantEnvironmentPrefixProvider {
public:
    EnvironmentPrefixProvider() : ConstantEnvironmentPrefixProvider(EnvironmentPrefixes::production) {}
};

struct StorageEntry {
    StorageType StorageMedium = StorageType::Preferences;
    std::string EnvironmentPrefix;
    std::string Key;  // without the prefix
    // Reading it takes std::any_cast with exactly the type given to RegisterKeys; a related type,
    // such as int64_t for int32_t, doesn't match.
    std::any Value;   // of the registered type
};

using KeyLoader = std::function<std::any(IStorageWorker& worker, const std::string& key)>;

// A medium, and what its keys hold.
struct StorageHandler {
    // By bare key; the prefix is added just before the loader is called.
    Dictionary<std::string, KeyLoader> RegisteredKeys;
    std::unique_ptr<IStorageWorker> Worker;
};

// Small values by key, in the preferences or the keychain. Keys need no registration; it decides what
// `GetAllKeysAndValues` lists.
class IStorageManager {
public:
    virtual ~IStorageManager() = default;

    // A key registered again takes the newer type.
    template <class T>
    void RegisterKeys(StorageType storageType, bool enforceUniqueness, const std::vector<std::string>& keys) {
        // The lambda captures nothing, as T is fixed in its code. A registered key without a
        // stored value is listed as T{}, so an int32_t shows 0. A type that the preferences don't
        // support throws during the listing, not here.
        Register(storageType, enforceUniqueness, keys,
                 [](IStorageWorker& worker, const std::string& key) { return worker.Load(key, T{}); });
    }

    template <class T>
    void Save(StorageType storageType, const std::string& key, const T& value) {
        Worker(storageType).Save(GetPrefixedKey(storageType, key), value);
    }
    // Without this overload a literal would be taken as a char array and not as a text.
    void Save(StorageType storageType, const std::string& key, const char* text) {
        Save(storageType, key, std::string(text));
    }
    template <class T>
    T Load(StorageType storageType, const std::string& key, T defaultValue = {}) {
        // The default comes back when nothing usable is stored, so use HasKey to tell a stored
        // value from a default.
        return Worker(storageType).Load(GetPrefixedKey(storageType, key), std::move(defaultValue));
    }
    void Delete(StorageType storageType, const std::string& key) {
        Worker(storageType).Delete(GetPrefixedKey(storageType, key));
    }
    // Looks at the key and not at the type: a keychain text abc counts as present, although
    // loading it as an int32_t gives the default.
    bool HasKey(StorageType storageType, const std::string& key) {
        return Worker(storageType).HasKey(GetPrefixedKey(storageType, key));
    }

    // Each call of the answer loads the next registered key; none at the end.
    virtual std::function<std::optional<StorageEntry>()> GetAllKeysAndValues() = 0;

    // Save, Load, Delete and HasKey add the prefix themselves. Passing them a key that already
    // went through here would add it twice.
    virtual std::string GetPrefixedKey(StorageType storageType, const std::string& key) const = 0;

protected:
    // Member templates can't be virtual, so these two calls are what an implementation supplies
    // beneath them.
    virtual IStorageWorker& Worker(StorageType storageType) = 0;
    virtual void Register(StorageType storageType, bool enforceUniqueness,
                          const std::vector<std::string>& keys, const KeyLoader& loader) = 0;
};

class StorageManager : public IStorageManager {
public:
    StorageManager(Ref<IEnvironmentPrefixProvider> environmentPrefixProvider,
                   Ref<ISharedGUIDManager> sharedGuidManager);

    const StorageHandler& GetStorageHandler(StorageType storageType) const {
        // Throws std::out_of_range for an unknown medium. The reference is good for as long as the
        // manager lives.
        return storageHandlers.at(storageType);
    }
    std::string GetPrefixedKey(StorageType storageType, const std::string& key) const override;
    std::function<std::optional<StorageEntry>()> GetAllKeysAndValues() override;

protected:
    IStorageWorker& Worker(StorageType storageType) override;
    void Register(StorageType storageType, bool enforceUniqueness, const std::vector<std::string>& keys,
                  const KeyLoader& loader) override;

private:
    std::string environmentPrefix;
    // Filled in the constructor; everything after that looks entries up and adds none.
    std::map<StorageType, StorageHandler> storageHandlers;
};

}  // namespace Fenn::Foundation::Storage
