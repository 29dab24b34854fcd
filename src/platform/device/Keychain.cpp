/*
 * Keeps texts in a JSON file, with a map of changes not yet written in front of it. Find, Set and
 * Delete each run Store, which tries the whole map again.
 */
#include "platform/device/Keychain.h"

#include "platform/runtime/Preferences.h"
#include "platform/runtime/Runtime.h"

namespace platform {

Keychain::Keychain() : file(The<Facts>().dataFolder.parent_path() / "fenn" / "keychain.json") {}

std::optional<std::string> Keychain::Find(const std::string& key) {
    Store();
    const auto own = unsaved.find(key);
    // An unsaved entry wins over the file, so a pending deletion already reads as absent.
    return own != unsaved.end() ? own->second : Preferences(file).FindText(key);
}

void Keychain::Set(const std::string& key, const std::string& value) {
    unsaved[key] = value;
    Store();
}

void Keychain::Delete(const std::string& key) {
    unsaved[key] = std::nullopt;
    Store();
}

void Keychain::Store() {
    if (unsaved.empty()) return;
    Preferences entries(file);
    for (const auto& [key, value] : unsaved) value ? entries.SetText(key, *value) : entries.Delete(key);
    const Preferences stored(file);
    // An entry is dropped only when the file, read afresh, gives back the wanted value, or nothing
    // for a deletion.
    std::erase_if(unsaved, [&](const auto& entry) { return stored.FindText(entry.first) == entry.second; });
}

}  // namespace platform
