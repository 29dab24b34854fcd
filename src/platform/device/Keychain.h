#pragma once

#include <filesystem>
#include <optional>
#include <string>

namespace platform {

// Texts that the studio's apps on one device share: `fenn/keychain.json` beside the app's own data folder,
// for its user alone. It is read anew at each call, since another app may have changed it.
class Keychain {
public:
    Keychain();

    std::optional<std::string> Find(const std::string& key) const;
    void Set(const std::string& key, const std::string& value);
    void Delete(const std::string& key);

private:
    std::filesystem::path file;
};

}  // namespace platform
