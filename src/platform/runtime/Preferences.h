#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <variant>

#include "platform/base/Files.h"

namespace platform {

// Small values by key, kept across starts in one file that only the user can read. Every change is on disk
// when the call returns. A damaged file is set aside, and the app starts with none.
class Preferences {
public:
    explicit Preferences(std::filesystem::path file);

    // None when missing or of another kind.
    std::optional<std::string> FindText(const std::string& key) const { return Find<std::string>(key); }
    std::optional<int32_t> FindInt(const std::string& key) const { return Find<int32_t>(key); }
    std::optional<float> FindFloat(const std::string& key) const { return Find<float>(key); }

    void SetText(const std::string& key, std::string value) { Set(key, std::move(value)); }
    void SetInt(const std::string& key, int32_t value) { Set(key, value); }
    void SetFloat(const std::string& key, float value) { Set(key, value); }

    bool Has(const std::string& key) const { return values.contains(key); }
    void Delete(const std::string& key);
    void DeleteAll();

private:
    using Value = std::variant<std::string, int32_t, float>;

    template <class T>
    std::optional<T> Find(const std::string& key) const {
        const auto found = values.find(key);
        const T* const value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
        return value ? std::optional(*value) : std::nullopt;
    }

    void Load();
    void Set(const std::string& key, Value value);
    void Store();

    KeptFile file;
    std::map<std::string, Value> values;
};

}  // namespace platform
