#pragma once

#include <filesystem>

#include "core/json/IDataSerializer.h"
#include "core/storage/ILocalStorageService.h"

namespace Olm_Core::LocalStorage {

// One file for each key in the app's data folder; a key may name sub-folders, but never leads out of it. What
// doesn't load is logged, and the default is left in its place.
class PersistantStorageService : public ILocalStorageService {
public:
    explicit PersistantStorageService(Ref<Converter::IDataSerializer> converter);

    std::filesystem::path GetPath(const std::string& path) const;
    std::filesystem::path GetFilePath(const std::string& path) const;

    using ILocalStorageService::Load;
    using ILocalStorageService::Save;
    void Save(const std::string& path, const void* data, const ValueForm& form) override;
    bool Load(const std::string& path, void* data, const ValueForm& form) override;
    void ClearAll(const std::string& path) override;  // the files right in that folder
    void Delete(const std::string& path) override;

private:
    Ref<Converter::IDataSerializer> converter;
};

}  // namespace Olm_Core::LocalStorage
