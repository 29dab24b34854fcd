#include "core/storage/PreferencesStorageService.h"

#include "platform/runtime/Runtime.h"

namespace Olm_Core::LocalStorage {

static platform::Preferences& Preferences() { return platform::Runtime::Running().preferences; }

void PreferencesStorageService::Save(const std::string& path, const void* data,
                                     const platform::ValueForm& form) {
    Preferences().SetText(path, converter->Serialize(data, form));
}

bool PreferencesStorageService::Load(const std::string& path, void* data, const platform::ValueForm& form) {
    converter->Deserialize(data, form, Preferences().FindText(path).value_or(""));
    return true;
}

void PreferencesStorageService::ClearAll(const std::string&) { Preferences().DeleteAll(); }

void PreferencesStorageService::Delete(const std::string& path) { Preferences().Delete(path); }

}  // namespace Olm_Core::LocalStorage
