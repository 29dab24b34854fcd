/*
 * Looks up texts by entry and fills in their arguments. OnLoad indexes the entries by number, Find
 * tries the codes of the selected locale and its fallbacks in order, and Text falls back on the
 * entry's own name with a warning.
 */
#include "platform/locales/TextTable.h"

#include <fmt/format.h>

#include "platform/base/Log.h"
#include "platform/description/Register.h"
#include "platform/locales/Locales.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(platform::TextTable)

namespace platform {

void TextTable::OnLoad() {
    places.clear();
    // The index points into texts and is valid only as long as texts stays unchanged.
    for (const auto& [key, languages] : texts) places.emplace(TableEntry::IdOf(key), &languages);
}

const std::string* TextTable::Find(const TableEntry& entry) const {
    const auto place = places.find(entry.Id());
    if (place == places.end()) return nullptr;
    for (const std::string& code : The<Locales>().Codes())
        if (const auto text = place->second->find(code); text != place->second->end()) return &text->second;
    return nullptr;
}

// "{0}" and so on, where there is an argument; everything else stays as it is.
static std::string Fill(const std::string& text, std::span<const std::string> arguments) {
    std::string filled;
    for (size_t i = 0; i < text.size();) {
        const size_t end = text[i] == '{' ? text.find_first_not_of("0123456789", i + 1) : std::string::npos;
        // One or two digits count: in "{12}" at 0, end is 3 and below 4, while "{123}" has its end
        // at 4 and stays as it is, like "{}". The limit also keeps stoul within range.
        if (end != std::string::npos && end > i + 1 && end < i + 4 && text[end] == '}') {
            const size_t number = std::stoul(text.substr(i + 1, end - i - 1));
            if (number < arguments.size()) {
                filled += arguments[number];
                // Going on behind the brace means that braces inside an argument are not filled in
                // turn.
                i = end + 1;
                continue;
            }
        }
        filled += text[i++];
    }
    return filled;
}

std::string TextTable::Text(const TableEntry& entry, std::span<const std::string> arguments) const {
    // Without arguments the text is returned unscanned, placeholders included.
    if (const std::string* text = Find(entry)) return arguments.empty() ? *text : Fill(*text, arguments);
    Log::Warning(fmt::format("{} has no text '{}' in '{}'.", Name(), entry.ToText(),
                             The<Locales>().Selected()->Code()));
    return entry.ToText();
}

}  // namespace platform
