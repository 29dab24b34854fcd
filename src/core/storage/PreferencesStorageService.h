#pragma once

#include "core/json/IDataSerializer.h"
#include "core/storage/ILocalStorageService.h"

namespace Olm_Core::LocalStorage {

// In the preferences of the app. A missing key reads as the empty text.
class PreferencesStorageService : public ILocalStorageService {
public:
    explicit PreferencesStorageService(Ref<Converter::IDataSerializer> converter)
        : converter(std::move(converter)) {}

    using ILocalStorageService::Load;
    using ILocalStorageService::Save;
    void Save(const std::string& path, const void* data, const ValueForm& form) override;
    bool Load(const std::string& path, void* data, const ValueForm& form) override;
    void ClearAll(const std::string& path) override;  // all preferences, whatever the path
    void Delete(const std::string& path) override;

private:
    Ref<Converter::IDataSerializer> converter;
};

}  // namespace Olm_Core::LocalStorage
