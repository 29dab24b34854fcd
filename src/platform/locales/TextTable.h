#pragma once

#include <map>
#include <optional>
#include <span>
#include <string>
#include <unordered_map>

#include "platform/assets/Assets.h"
#include "platform/base/Dictionary.h"
#include "platform/locales/TableEntry.h"

namespace platform {

// Texts in all languages:
//
//     { "$type": "TextTable", "texts": { "Done": { "en": "Done", "de": "Fertig" } } }
class TextTable : public DataAsset {
public:
    bool Has(const TableEntry& entry) const { return places.contains(entry.Id()); }

    // The text of the selected locale or its fallbacks, or none.
    const std::string* Find(const TableEntry& entry) const;

    // The same, or else the key itself. The arguments go where the text says {0}, {1}, …
    std::string Text(const TableEntry& entry, std::span<const std::string> arguments = {}) const;

    void OnLoad() override;

    using Texts = std::map<std::string, std::string>;  // by the locale's code
    const Dictionary<std::string, Texts>& Entries() const { return texts; }

private:
    Dictionary<std::string, Texts> texts;
    std::unordered_map<int64_t, const Texts*> places;

    BOOST_DESCRIBE_CLASS(TextTable, (DataAsset), (), (), (texts))
};

}  // namespace platform
