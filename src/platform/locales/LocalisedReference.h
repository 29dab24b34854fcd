#pragma once

#include <span>
#include <string>

#include "platform/loading/AssetHandle.h"
#include "platform/locales/TableEntry.h"

namespace platform {

// Names an asset that each language has for itself: "Voices/Hello".
struct LocalisedReference {
    std::string table;
    TableEntry entry;

    bool IsEmpty() const { return table.empty() || entry.IsEmpty(); }

    // The load for the selected locale, whose reference is the table's (see `AssetTable`). Fails when there
    // is no such table.
    template <class T>
    AssetHandle<T> Load() const {
        return Begin().template As<T>();
    }

    friend bool operator==(const LocalisedReference&, const LocalisedReference&) = default;

    BOOST_DESCRIBE_CLASS(LocalisedReference, (), (table, entry), (), ())

private:
    AssetHandle<> Begin() const;
};

// Names a text in the same way.
struct LocalisedText {
    std::string table;
    TableEntry entry;

    bool IsEmpty() const { return table.empty() || entry.IsEmpty(); }
    std::string Text(std::span<const std::string> arguments = {}) const;  // in the selected locale

    friend bool operator==(const LocalisedText&, const LocalisedText&) = default;

    BOOST_DESCRIBE_CLASS(LocalisedText, (), (table, entry), (), ())
};

template <>
struct Form<LocalisedReference> {
    static void Read(LocalisedReference& value, Reader& reader);
    static void Write(const LocalisedReference& value, Writer& writer);
};

template <>
struct Form<LocalisedText> {
    static void Read(LocalisedText& value, Reader& reader);
    static void Write(const LocalisedText& value, Writer& writer);
};

}  // namespace platform
