#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

#include "platform/description/Forms.h"

namespace platform {

// Names an entry of a table by its key or by its number, which follows from the key.
class TableEntry {
public:
    TableEntry() = default;
    TableEntry(std::string key) : key(std::move(key)), id(IdOf(this->key)) {}
    TableEntry(const char* key) : TableEntry(std::string(key)) {}
    explicit TableEntry(int64_t id) : id(id) {}

    static int64_t IdOf(std::string_view key);  // above 0; 0 for no key

    const std::string& Key() const { return key; }  // empty when only the number is known
    int64_t Id() const { return id; }
    bool IsEmpty() const { return id == 0; }
    std::string ToText() const { return key.empty() ? std::to_string(id) : key; }

    friend bool operator==(const TableEntry& a, const TableEntry& b) { return a.id == b.id; }

private:
    std::string key;
    int64_t id = 0;
};

template <>
struct Form<TableEntry> {
    static void Read(TableEntry& value, Reader& reader);
    static void Write(const TableEntry& value, Writer& writer);
};

}  // namespace platform

template <>
struct std::hash<platform::TableEntry> {
    size_t operator()(const platform::TableEntry& entry) const { return std::hash<int64_t>()(entry.Id()); }
};
