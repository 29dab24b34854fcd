#include "core/storage/SharedGUIDManager.h"

#include "platform/device/Keychain.h"
#include "platform/runtime/Runtime.h"

namespace Fenn::Foundation {

static std::optional<platform::Guid> ParseGuid(const std::optional<std::string>& text) {
    return text ? platform::Guid::Parse(*text) : std::nullopt;
}

void SharedGUIDManager::SaveGUID(const std::string& key, const std::string& guid) {
    platform::The<platform::Keychain>().Set(key, guid);
}
std::optional<platform::Guid> SharedGUIDManager::GetGUID(const std::string& key) {
    return ParseGuid(GetString(key));
}
std::optional<std::string> SharedGUIDManager::GetString(const std::string& key) {
    return platform::The<platform::Keychain>().Find(key);
}
void SharedGUIDManager::DeleteGUID(const std::string& key) {
    platform::The<platform::Keychain>().Delete(key);
}

static platform::Preferences& Preferences() { return platform::Runtime::Running().preferences; }

void DefaultSharedGUIDManager::SaveGUID(const std::string& key, const std::string& guid) {
    Preferences().SetText(key, guid);
}
std::optional<platform::Guid> DefaultSharedGUIDManager::GetGUID(const std::string& key) {
    return ParseGuid(GetString(key));
}
std::optional<std::string> DefaultSharedGUIDManager::GetString(const std::string& key) {
    return Preferences().FindText(key);
}
void DefaultSharedGUIDManager::DeleteGUID(const std::string& key) { Preferences().Delete(key); }

}  // namespace Fenn::Foundation
