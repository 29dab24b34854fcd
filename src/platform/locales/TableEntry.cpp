/*
 * Derives an entry's number from its key and reads or writes an entry as either of the two.
 */
#include "platform/locales/TableEntry.h"

namespace platform {

int64_t TableEntry::IdOf(std::string_view key) {
    if (key.empty()) return 0;
    uint64_t hash = 0xcbf29ce484222325;  // FNV-1a
    for (const char c : key) hash = (hash ^ uint8_t(c)) * 0x100000001b3;
    // The shift clears the sign bit and the lowest bit is set, so the number is above 0: hashes 4
    // and 6 both give 3.
    return int64_t(hash >> 1) | 1;
}

void Form<TableEntry>::Read(TableEntry& value, Reader& reader) {
    if (reader.IsNull())
        value = {};
    else if (reader.GetKind() == Reader::Kind::Whole)
        value = TableEntry(reader.Whole(0, INT64_MAX));
    else
        value = TableEntry(reader.Text());
}

void Form<TableEntry>::Write(const TableEntry& value, Writer& writer) {
    value.Key().empty() ? writer.Whole(value.Id()) : writer.Text(value.Key());
}

}  // namespace platform
