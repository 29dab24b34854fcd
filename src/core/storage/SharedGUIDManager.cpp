/*
 * Stores texts by key in the keychain or in the preferences, with the same behaviour on top of
 * either. Both GetGUID methods read through their own GetString and then parse, so a text that is
 * no GUID can still be fetched as a text.
 */
#include "core/storage/SharedGUIDManager.h"

#include "platform/device/Keychain.h"
#include "platform/runtime/Runtime.h"

namespace Fenn::Foundation {

// None in, none out: callers can't tell a missing key from a text that doesn't parse, and need
// GetString for that.
static std::optional<Guid> ParseGuid(const std::optional<std::string>& text) {
    return text ? Guid::Parse(*text) : std::nullopt;
}

// The text is stored without a check that it is a GUID.
void SharedGUIDManager::SaveGUID(const std::string& key, const std::string& guid) {
    The<Keychain>().Set(key, guid);
}
std::optional<Guid> SharedGUIDManager::GetGUID(const std::string& key) { return ParseGuid(GetString(key)); }
std::optional<std::string> SharedGUIDManager::GetString(const std::string& key) {
    return The<Keychain>().Find(key);
}
void SharedGUIDManager::DeleteGUID(const std::string& key) { The<Keychain>().Delete(key); }

void DefaultSharedGUIDManager::SaveGUID(const std::string& key, const std::string& guid) {
    The<Preferences>().SetText(key, guid);
}
std::optional<Guid> DefaultSharedGUIDManager::GetGUID(const std::string& key) {
    return ParseGuid(GetString(key));
}
std::optional<std::string> DefaultSharedGUIDManager::GetString(const std::string& key) {
    return The<Preferences>().FindText(key);
}
void DefaultSharedGUIDManager::DeleteGUID(const std::string& key) { The<Preferences>().Delete(key); }

}  // namespace Fenn::Foundation
