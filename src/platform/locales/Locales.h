#pragma once

#include <span>
#include <string>
#include <unordered_map>
#include <vector>

#include "platform/base/Signal.h"
#include "platform/locales/AssetTable.h"
#include "platform/locales/TextTable.h"
#include "platform/tasks/Task.h"

namespace platform {

// A language of the app. There is one object for each, to be compared by its address.
class Locale : public Living {
public:
    const std::string& Code() const { return code; }  // "de"
    const std::string& Name() const { return name; }  // "Deutsch"
    const std::vector<Ref<Locale>>& Fallbacks() const { return fallbacks; }

private:
    friend class Locales;

    std::string code;
    std::string name;
    std::vector<Ref<Locale>> fallbacks;
};

// "Locales", a data asset: the languages in order, and their tables by key.
//
//     { "$type": "LocaleSettings",
//       "locales": [ { "code": "en", "name": "English" },
//                    { "code": "de", "name": "Deutsch", "fallbacks": ["en"] } ],
//       "texts": ["TNDLocalisationStringTable"], "assets": ["Voices"] }
class LocaleSettings : public DataAsset {
public:
    struct Entry {
        std::string code;
        std::string name;
        std::vector<std::string> fallbacks;
        BOOST_DESCRIBE_CLASS(Entry, (), (code, name, fallbacks), (), ())
    };

    std::vector<Entry> locales;
    std::vector<std::shared_ptr<TextTable>> texts;
    std::vector<std::shared_ptr<AssetTable>> assets;

private:
    BOOST_DESCRIBE_CLASS(LocaleSettings, (DataAsset), (locales, texts, assets), (), ())
};

// The languages, which of them is selected, and the tables of texts and assets; The<Locales>(). All of it is
// there from the first call on, without waiting.
class Locales {
public:
    Locales();
    ~Locales();
    Locales(const Locales&) = delete;

    const std::vector<Ref<Locale>>& Available() const { return available; }
    Ref<Locale> Find(std::string_view code) const;

    // At start the one that the start option "--locale=de" names, else the first that fits the system's
    // language, else the first of all.
    Ref<Locale> Selected() const { return selected; }

    // None is ignored. Texts and assets are those of the new locale by the time the change is told.
    void Select(Ref<Locale> locale);
    Listeners<Ref<Locale>> SelectedChanged() { return Listeners(selectedChanged); }

    // A table by its name, or none.
    std::shared_ptr<TextTable> FindTextTable(const std::string& name) const;
    std::shared_ptr<AssetTable> FindAssetTable(const std::string& name) const;

    // The codes of the selected locale and its fallbacks, in order.
    const std::vector<std::string>& Codes() const { return codes; }

    // Gives back all assets that the tables hold.
    void ReleaseAssets();

    // The entry in the selected locale, else in its fallbacks, else the key itself. The arguments go where
    // the text says {0}, {1}, …
    std::string Text(const std::string& table, const TableEntry& entry,
                     std::span<const std::string> arguments = {}) const;

private:
    void Read(const LocaleSettings& settings);
    Ref<Locale> ChooseFirst() const;
    void Use(Ref<Locale> locale);

    std::vector<std::shared_ptr<Locale>> locales;
    std::vector<Ref<Locale>> available;
    Ref<Locale> selected;
    std::vector<std::string> codes;
    std::unordered_map<std::string, std::shared_ptr<TextTable>> texts;
    std::unordered_map<std::string, std::shared_ptr<AssetTable>> assets;
    Signal<Ref<Locale>> selectedChanged;
};

}  // namespace platform
