/*
 * Keeps the entries in a vector, in order of insertion, and a hash map from key to index in it.
 * Lookups go through the map; iteration and comparison read the vector alone. Adding and removing
 * must change both, or an index would lead to another key's entry.
 */
#pragma once

#include <algorithm>
#include <unordered_map>
#include <utility>
#include <vector>

namespace platform {

// A map that keeps its entries in the order in which their keys were added.
template <class Key, class Value>
class Dictionary {
public:
    using Entry = std::pair<Key, Value>;
    using key_type = Key;
    using mapped_type = Value;

    Dictionary() = default;
    // A key listed twice keeps its first place and takes its last value.
    Dictionary(std::initializer_list<Entry> list) {
        for (const Entry& entry : list) (*this)[entry.first] = entry.second;
    }

    // Adding a key may move the entries in memory, so a reference from here or a pointer from Find
    // holds only until the next key is added or removed.
    Value& operator[](const Key& key) {
        const auto [place, isNew] = places.try_emplace(key, entries.size());
        if (isNew) entries.emplace_back(key, Value());
        return entries[place->second].second;
    }

    Value* Find(const Key& key) {
        const auto place = places.find(key);
        return place == places.end() ? nullptr : &entries[place->second].second;
    }
    const Value* Find(const Key& key) const { return const_cast<Dictionary*>(this)->Find(key); }
    bool Contains(const Key& key) const { return places.contains(key); }

    bool Remove(const Key& key) {
        const auto place = places.find(key);
        if (place == places.end()) return false;
        const size_t gap = place->second;
        entries.erase(entries.begin() + gap);
        places.erase(place);
        // What stood behind the gap has moved down by one: when b leaves a, b, c, the index of c
        // goes from 2 to 1.
        for (auto& [other, at] : places) at -= at > gap;
        return true;
    }

    void Clear() {
        entries.clear();
        places.clear();
    }

    size_t Size() const { return entries.size(); }
    bool IsEmpty() const { return entries.empty(); }

    auto begin() const { return entries.begin(); }
    auto end() const { return entries.end(); }

    // Order counts: the same pairs added in another order are not equal.
    friend bool operator==(const Dictionary& a, const Dictionary& b) { return a.entries == b.entries; }

private:
    std::vector<Entry> entries;
    std::unordered_map<Key, size_t> places;
};

}  // namespace platform
