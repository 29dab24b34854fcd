/*
 * Finds the asset of an entry for the selected locale and keeps one load for each entry. OnLoad
 * indexes the entries by number, Find looks there, and Begin stores the handle in loads until
 * Release or ReleaseAll gives it back.
 */
#include "platform/locales/AssetTable.h"

#include "platform/description/Register.h"
#include "platform/locales/Locales.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(platform::AssetTable)

namespace platform {

void AssetTable::OnLoad() {
    places.clear();
    // The index points into assets, so it has to be rebuilt whenever assets changes.
    for (const auto& [key, languages] : assets) places.emplace(TableEntry::IdOf(key), &languages);
}

const AssetReference* AssetTable::Find(const TableEntry& entry) const {
    const auto place = places.find(entry.Id());
    if (place == places.end()) return nullptr;
    const auto own = place->second->find(The<Locales>().Codes().front());
    return own == place->second->end() || !own->second.IsSet() ? nullptr : &own->second;
}

AssetHandle<> AssetTable::Begin(const TableEntry& entry) {
    AssetHandle<>& load = loads[entry.Id()];
    // A load under way or finished is shared; a failed one is released and begun again.
    if (load.IsValid() && load.Status() != LoadStatus::Failed) return load;
    load.Release();
    const AssetReference* const asset = Find(entry);
    KeyedAssets& content = The<KeyedAssets>();
    return load = asset ? content.Load<Asset>(*asset) : content.Answer("nothing", [] { return std::any(); });
}

void AssetTable::Release(const TableEntry& entry) {
    const auto load = loads.extract(entry.Id());
    if (load) load.mapped().Release();
}

void AssetTable::ReleaseAll() {
    // loads is emptied before the handles are released, so no released handle stays in it.
    for (const auto& [id, load] : std::exchange(loads, {})) load.Release();
}

}  // namespace platform
