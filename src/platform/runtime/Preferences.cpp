#include "platform/runtime/Preferences.h"

#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/description/Json.h"

namespace platform {

Preferences::Preferences(std::filesystem::path file) : file(std::move(file)) { Load(); }

static void SetAside(const std::filesystem::path& file) {
    const std::filesystem::path aside = file.string() + ".damaged";
    std::error_code ignored;
    std::filesystem::remove_all(aside, ignored);
    std::filesystem::rename(file, aside, ignored);
    Log::Warning("The preferences could not be read and were set aside.");
}

void Preferences::Load() {
    const std::optional<std::string> text = ReadFile(file.Path());
    if (!text) {
        std::error_code ignored;
        if (std::filesystem::exists(file.Path(), ignored)) SetAside(file.Path());
        return;
    }
    try {
        const Json json = ParseJson(*text);
        if (!json.is_object()) throw FormatError("These are no preferences.");
        for (const auto& [key, value] : json.items()) {
            if (value.is_null()) continue;  // a float that was no number
            if (value.is_string())
                values[key] = value.get<std::string>();
            else if (value.is_number_integer())
                values[key] = value.get<int32_t>();
            else
                values[key] = value.get<float>();
        }
    } catch (const std::exception&) {  // its text would cite the stored values
        values.clear();
        SetAside(file.Path());
    }
}

void Preferences::Set(const std::string& key, Value value) {
    const auto found = values.find(key);
    if (!file.IsBehind() && found != values.end() && found->second == value) return;
    values[key] = std::move(value);
    Store();
}

void Preferences::Delete(const std::string& key) {
    if (values.erase(key) || file.IsBehind()) Store();
}

void Preferences::DeleteAll() {
    values.clear();
    Store();
}

void Preferences::Store() {
    Json json = Json::object();
    for (const auto& [key, value] : values) {
        std::visit([&](const auto& held) { json.push_back({key, held}); }, value);
    }
    file.Store(WriteJson(json, JsonLayout::Indented));
}

}  // namespace platform
