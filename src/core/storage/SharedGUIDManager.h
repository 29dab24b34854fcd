#pragma once

#include <optional>
#include <string>

#include "platform/base/Guid.h"

namespace Fenn::Foundation {

// Texts by key; despite the names they need not be GUIDs.
class ISharedGUIDManager {
public:
    virtual ~ISharedGUIDManager() = default;
    virtual void SaveGUID(const std::string& key, const std::string& guid) = 0;
    virtual std::optional<Guid> GetGUID(const std::string& key) = 0;  // none for a text that is no GUID
    virtual std::optional<std::string> GetString(const std::string& key) = 0;
    virtual void DeleteGUID(const std::string& key) = 0;
};

// In the keychain that the studio's apps share.
class SharedGUIDManager : public ISharedGUIDManager {
public:
    void SaveGUID(const std::string& key, const std::string& guid) override;
    std::optional<Guid> GetGUID(const std::string& key) override;
    std::optional<std::string> GetString(const std::string& key) override;
    void DeleteGUID(const std::string& key) override;
};

// In the preferences of this app alone.
class DefaultSharedGUIDManager : public ISharedGUIDManager {
public:
    void SaveGUID(const std::string& key, const std::string& guid) override;
    std::optional<Guid> GetGUID(const std::string& key) override;
    std::optional<std::string> GetString(const std::string& key) override;
    void DeleteGUID(const std::string& key) override;
};

}  // namespace Fenn::Foundation
