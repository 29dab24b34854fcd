/*
 * Carries typed values to and from the two media by comparing the type in the ValueForm with the
 * few that each can hold. The preferences have separate calls for texts and integers and refuse
 * other types with an error. The keychain holds only texts, so values are turned into text on
 * saving and parsed again on loading. In both, a Load that finds nothing leaves the caller's
 * default untouched.
 */
#include "core/storage/StorageWorkers.h"

#include <charconv>

#include "platform/base/Text.h"
#include "platform/description/Json.h"
#include "platform/runtime/Runtime.h"

namespace Fenn::Foundation::Storage {

// The value as a T, or none when it is of another type.
template <class T, class Value>
static auto As(Value* value, const ValueForm& form) {
    using Pointer = std::conditional_t<std::is_const_v<Value>, const T*, T*>;
    // The match must be exact, because a void pointer carries no type and the cast relies on this
    // test alone. An int64_t is therefore not taken for an int32_t.
    return *form.type == typeid(T) ? static_cast<Pointer>(value) : nullptr;
}

[[noreturn]] static void Refuse(const ValueForm& form) {
    throw ArgumentError("Type " + TypeName(*form.type) + " is not supported.");
}

void PreferencesStorageWorker::Save(const std::string& key, const void* value, const ValueForm& form) {
    // Each return ends the call after a match, so Refuse is reached only by types that fit
    // neither.
    if (const auto* text = As<std::string>(value, form)) return The<Preferences>().SetText(key, *text);
    if (const auto* number = As<int32_t>(value, form)) return The<Preferences>().SetInt(key, *number);
    Refuse(form);
}

void PreferencesStorageWorker::Load(const std::string& key, void* value, const ValueForm& form) {
    // Here value still holds the caller's default, and value_or writes that back when the key is
    // missing.
    if (auto* text = As<std::string>(value, form))
        *text = The<Preferences>().FindText(key).value_or(*text);
    else if (auto* number = As<int32_t>(value, form))
        *number = The<Preferences>().FindInt(key).value_or(*number);
    else
        Refuse(form);
}

void PreferencesStorageWorker::Delete(const std::string& key) { The<Preferences>().Delete(key); }

bool PreferencesStorageWorker::HasKey(const std::string& key) { return The<Preferences>().Has(key); }

static std::string TextOf(const void* value, const ValueForm& form) {
    Json json;
    const WritingRules rules;
    Writer writer(json, rules);
    WriteValue(value, form, writer);
    // A JSON string is stored bare, because Load hands a text back exactly as stored: abc is kept
    // without quotes. The number 42 becomes the text 42, which Load can parse.
    return json.is_string() ? json.get<std::string>() : WriteJson(json);
}

void KeychainStorageWorker::Save(const std::string& key, const void* value, const ValueForm& form) {
    sharedGuidManager->SaveGUID(key, TextOf(value, form));
}

void KeychainStorageWorker::Load(const std::string& key, void* value, const ValueForm& form) {
    // A stored text that is no GUID gives none, so the default stays.
    if (auto* guid = As<Guid>(value, form)) {
        *guid = sharedGuidManager->GetGUID(key).value_or(*guid);
        return;
    }
    const std::optional<std::string> stored = sharedGuidManager->GetString(key);
    if (!stored) return;
    if (auto* text = As<std::string>(value, form)) {
        *text = *stored;
    } else if (auto* number = As<int32_t>(value, form)) {
        int32_t parsed = 0;
        const char* const end = stored->data() + stored->size();
        // The whole text has to be a number in range. For 42 the parser stops at the end and the
        // value is taken; 42x stops early and 99999999999 overflows, so both keep the default, as
        // does an empty text.
        const auto result = std::from_chars(stored->data(), end, parsed);
        if (result.ec == std::errc() && result.ptr == end) *number = parsed;
    }
}

void KeychainStorageWorker::Delete(const std::string& key) { sharedGuidManager->DeleteGUID(key); }

bool KeychainStorageWorker::HasKey(const std::string& key) {
    // Fetches the text itself, so any stored text counts, whether or not it would load as the
    // wanted type.
    return sharedGuidManager->GetString(key).has_value();
}

}  // namespace Fenn::Foundation::Storage
