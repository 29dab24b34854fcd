#include "platform/device/Keychain.h"

#include "platform/runtime/Preferences.h"
#include "platform/runtime/Runtime.h"

namespace platform {

Keychain::Keychain() : file(The<Facts>().dataFolder.parent_path() / "fenn" / "keychain.json") {}

std::optional<std::string> Keychain::Find(const std::string& key) const {
    return Preferences(file).FindText(key);
}

void Keychain::Set(const std::string& key, const std::string& value) {
    Preferences(file).SetText(key, value);
}

void Keychain::Delete(const std::string& key) { Preferences(file).Delete(key); }

}  // namespace platform
