/*
 * Stores serialized values as texts in the app's preferences, under the key exactly as given.
 */
#include "core/storage/PreferencesStorageService.h"

#include "platform/runtime/Runtime.h"

namespace Olm_Core::LocalStorage {

void PreferencesStorageService::Save(const std::string& path, const void* data, const ValueForm& form) {
    The<Preferences>().SetText(path, converter->Serialize(data, form));
}

bool PreferencesStorageService::Load(const std::string& path, void* data, const ValueForm& form) {
    // A missing key goes through the serializer as well, so its answer decides what the caller
    // gets. Errors aren't caught here, unlike in the file-based service.
    converter->Deserialize(data, form, The<Preferences>().FindText(path).value_or(""));
    return true;
}

void PreferencesStorageService::ClearAll(const std::string&) { The<Preferences>().DeleteAll(); }

void PreferencesStorageService::Delete(const std::string& path) { The<Preferences>().Delete(path); }

}  // namespace Olm_Core::LocalStorage
