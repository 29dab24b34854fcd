#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>

namespace platform {

// Texts that the studio's apps on one device share: `fenn/keychain.json` beside the app's own data folder,
// for its user alone. It is read anew at each call, since another app may have changed it. What could not be
// written is kept, and tried again at the next call.
class Keychain {
public:
    Keychain();

    std::optional<std::string> Find(const std::string& key);
    void Set(const std::string& key, const std::string& value);
    void Delete(const std::string& key);

private:
    void Store();

    std::filesystem::path file;
    std::map<std::string, std::optional<std::string>> unsaved;  // none: to be deleted
};

}  // namespace platform
