/*
 * Builds the languages and their tables from the "Locales" asset and keeps track of the selected
 * one. The constructor reads the settings, then ChooseFirst picks a locale and Use derives the
 * list of codes from it. The tables read these codes at each lookup, so a change of language needs
 * no work in them beyond giving back their loaded assets. Select does that first and tells the
 * listeners last.
 */
#include "platform/locales/Locales.h"

#include <algorithm>

#include "platform/assets/Assets.h"
#include "platform/base/Log.h"
#include "platform/base/Text.h"
#include "platform/description/Register.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(platform::LocaleSettings)

namespace platform {

Locales::Locales() {
    Assets& content = The<Assets>();
    LocaleSettings settings;
    try {
        if (content.Identify("Locales")) settings = *content.Load<LocaleSettings>("Locales");
    } catch (...) {
        Log::CurrentException("The locales could not be read");
    }
    // At least one locale has to exist, since ChooseFirst falls back on the front of the list.
    // This covers a missing asset, a failed load and an empty list alike.
    if (settings.locales.empty()) settings.locales = {{.code = "en", .name = "English"}};
    Read(settings);
    Use(ChooseFirst());
}

Locales::~Locales() { ReleaseAssets(); }

void Locales::Read(const LocaleSettings& settings) {
    for (const LocaleSettings::Entry& entry : settings.locales) {
        const auto locale = std::make_shared<Locale>();
        locale->code = entry.code;
        locale->name = entry.name;
        locales.push_back(locale);
        available.emplace_back(locale);
    }
    // Fallbacks are linked in a second pass because a locale may name one that stands later in the
    // list. Codes that match no locale are skipped.
    for (size_t i = 0; i < locales.size(); ++i)
        for (const std::string& code : settings.locales[i].fallbacks)
            if (const Ref<Locale> fallback = Find(code)) locales[i]->fallbacks.push_back(fallback);
    for (const auto& table : settings.texts)
        if (table) texts[table->Name()] = table;
    for (const auto& table : settings.assets)
        if (table) assets[table->Name()] = table;
}

Ref<Locale> Locales::Find(std::string_view code) const {
    const auto found =
        std::ranges::find_if(available, [&](const Ref<Locale>& locale) { return locale->Code() == code; });
    return found == available.end() ? Ref<Locale>() : *found;
}

// "de-AT" speaks "de".
static std::string_view Language(std::string_view code) { return code.substr(0, code.find_first_of("-_")); }

Ref<Locale> Locales::ChooseFirst() const {
    const Facts& facts = The<Facts>();
    constexpr std::string_view option = "--locale=";
    // "--locale=de" leaves "de" once the nine characters of the option are cut off. A code that is
    // not available is passed over, and the search goes on with the next argument and then the
    // system's language.
    for (const std::string& argument : facts.launchArguments)
        if (argument.starts_with(option))
            if (const Ref<Locale> named = Find(std::string_view(argument).substr(option.size())))
                return named;
    if (const Ref<Locale> exact = Find(facts.systemLanguageCode)) return exact;
    // With a system language of "de-AT" and no such locale, "de" fits, and so would "de-CH"; the
    // first in the list wins.
    for (const Ref<Locale>& locale : available)
        if (EqualIgnoringCase(Language(locale->Code()), Language(facts.systemLanguageCode))) return locale;
    return available.front();
}

void Locales::Use(Ref<Locale> locale) {
    selected = locale;
    // The locale's own code has to stay in front: AssetTable looks at that one alone, TextTable
    // goes through all in order.
    codes = {locale->Code()};
    for (const Ref<Locale>& fallback : locale->Fallbacks()) codes.push_back(fallback->Code());
}

void Locales::Select(Ref<Locale> locale) {
    if (!locale || locale == selected) return;
    // The old assets go before the codes change, and listeners hear of it only after both, so what
    // they load anew belongs to the new locale.
    ReleaseAssets();
    Use(locale);
    selectedChanged.Raise(selected);
}

void Locales::ReleaseAssets() {
    for (const auto& [name, table] : assets) table->ReleaseAll();
}

template <class Table>
static std::shared_ptr<Table> FindIn(const std::unordered_map<std::string, std::shared_ptr<Table>>& tables,
                                     const std::string& name) {
    const auto found = tables.find(name);
    return found == tables.end() ? nullptr : found->second;
}

std::shared_ptr<TextTable> Locales::FindTextTable(const std::string& name) const {
    return FindIn(texts, name);
}

std::shared_ptr<AssetTable> Locales::FindAssetTable(const std::string& name) const {
    return FindIn(assets, name);
}

std::string Locales::Text(const std::string& table, const TableEntry& entry,
                          std::span<const std::string> arguments) const {
    if (const auto found = texts.find(table); found != texts.end())
        return found->second->Text(entry, arguments);
    Log::Warning("There is no table of texts '" + table + "'.");
    return entry.ToText();
}

}  // namespace platform
