#pragma once

#include <string>

#include "core/storage/SharedGUIDManager.h"
#include "platform/description/Forms.h"

namespace Fenn::Foundation::Storage {

// Keeps values in one medium. Keys come with their prefix.
class IStorageWorker {
public:
    virtual ~IStorageWorker() = default;

    template <class T>
    void Save(const std::string& key, const T& value) {
        Save(key, &value, FormOf<T>());
    }
    template <class T>
    T Load(const std::string& key, T defaultValue) {
        Load(key, &defaultValue, FormOf<T>());
        return defaultValue;
    }

    // Loading leaves the default in `value` where nothing usable is stored.
    virtual void Save(const std::string& key, const void* value, const ValueForm& form) = 0;
    virtual void Load(const std::string& key, void* value, const ValueForm& form) = 0;
    virtual void Delete(const std::string& key) = 0;
    virtual bool HasKey(const std::string& key) = 0;
};

// The preferences of the app: texts and 32-bit integers only.
class PreferencesStorageWorker : public IStorageWorker {
public:
    using IStorageWorker::Load;
    using IStorageWorker::Save;
    void Save(const std::string& key, const void* value, const ValueForm& form) override;
    void Load(const std::string& key, void* value, const ValueForm& form) override;
    void Delete(const std::string& key) override;
    bool HasKey(const std::string& key) override;
};

// The shared keychain, where every value is a text. Texts, 32-bit integers and GUIDs can be read back.
class KeychainStorageWorker : public IStorageWorker {
public:
    explicit KeychainStorageWorker(Ref<ISharedGUIDManager> sharedGuidManager)
        : sharedGuidManager(std::move(sharedGuidManager)) {}

    using IStorageWorker::Load;
    using IStorageWorker::Save;
    void Save(const std::string& key, const void* value, const ValueForm& form) override;
    void Load(const std::string& key, void* value, const ValueForm& form) override;
    void Delete(const std::string& key) override;
    bool HasKey(const std::string& key) override;

private:
    Ref<ISharedGUIDManager> sharedGuidManager;
};

}  // namespace Fenn::Foundation::Storage
