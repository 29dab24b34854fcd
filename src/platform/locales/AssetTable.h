#pragma once

#include <map>
#include <string>
#include <unordered_map>

#include "platform/base/Dictionary.h"
#include "platform/loading/AssetReference.h"
#include "platform/locales/TableEntry.h"

namespace platform {

// Assets that each language has for itself:
//
//     { "$type": "AssetTable", "assets": { "Hello": { "en": "voices/hello-en", "de": "voices/hello-de" } } }
//
// The table always speaks for the selected locale, and there is no fallback.
class AssetTable : public DataAsset {
public:
    // What the entry names in the selected locale, or none.
    const AssetReference* Find(const TableEntry& entry) const;

    // Begun at the first request. Its one reference is the table's own and goes when the entry is released,
    // the language changes or the app ends; who needs the asset longer acquires the handle. Without an asset
    // for the locale the load succeeds with none.
    template <class T>
    AssetHandle<T> Load(const TableEntry& entry) {
        return Begin(entry).template As<T>();
    }

    void Release(const TableEntry& entry);  // harmless when nothing is held
    void ReleaseAll();

    void OnLoad() override;

    using Assets = std::map<std::string, AssetReference>;  // by the locale's code
    const Dictionary<std::string, Assets>& Entries() const { return assets; }

private:
    AssetHandle<> Begin(const TableEntry& entry);

    Dictionary<std::string, Assets> assets;
    std::unordered_map<int64_t, const Assets*> places;
    std::unordered_map<int64_t, AssetHandle<>> loads;

    BOOST_DESCRIBE_CLASS(AssetTable, (DataAsset), (), (), (assets))
};

}  // namespace platform
