/*
 * Resolves names made of a table and an entry, and reads and writes them as data. Loads and texts
 * go through Locales, so the selected language is applied at the time of the call. In data a name
 * is either a short text with a slash or a full record; Write produces the record.
 */
#include "platform/locales/LocalisedReference.h"

#include "platform/description/Register.h"
#include "platform/loading/NameCheck.h"
#include "platform/locales/Locales.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(platform::LocalisedReference)
PLATFORM_REGISTER(platform::LocalisedText)

namespace platform {

AssetHandle<> LocalisedReference::Begin() const {
    if (const auto assets = The<Locales>().FindAssetTable(table)) return assets->Load<Asset>(entry);
    // A missing table becomes a load whose work throws, so the caller gets a handle as usual. The
    // lambda holds its own copy of the name and does not depend on this object.
    return The<KeyedAssets>().Answer(table, [name = table]() -> std::any {
        throw InvalidKeyError("There is no table of assets '" + name + "'.");
    });
}

std::string LocalisedText::Text(std::span<const std::string> arguments) const {
    return The<Locales>().Text(table, entry, arguments);
}

template <class Name>
static void ReadName(Name& value, Reader& reader) {
    if (reader.GetKind() != Reader::Kind::Text) return ReadRecord(&value, TypeOf<Name>(), reader);
    const std::string name = reader.Text();
    // The first slash divides: "Voices/a/b" gives the table "Voices" and the entry "a/b". Without
    // a slash the value stays as it was.
    const size_t slash = name.find('/');
    if (slash == std::string::npos)
        return reader.Report("'" + name + "' should name a table and its entry: Voices/Hello");
    value = {.table = name.substr(0, slash), .entry = name.substr(slash + 1)};
}

template <class Name, class Check>
static void ReadChecked(Name& value, Reader& reader, Check NameCheck::* kind) {
    if (reader.IsNull()) {
        value = {};
        return;
    }
    ReadName(value, reader);
    // The check is optional: without a running Runtime it is an empty function and the name is
    // accepted unchecked, as is an empty name.
    const Check check = Runtime::IsRunning() ? The<NameCheck>().*kind : Check();
    if (!check || value.IsEmpty()) return;
    if (const std::string fault = check(value.table, value.entry.ToText()); !fault.empty())
        reader.Report(fault);
}

void Form<LocalisedReference>::Read(LocalisedReference& value, Reader& reader) {
    ReadChecked(value, reader, &NameCheck::localisedAsset);
}

void Form<LocalisedReference>::Write(const LocalisedReference& value, Writer& writer) {
    WriteRecord(&value, TypeOf<LocalisedReference>(), writer);
}

void Form<LocalisedText>::Read(LocalisedText& value, Reader& reader) {
    ReadChecked(value, reader, &NameCheck::text);
}

void Form<LocalisedText>::Write(const LocalisedText& value, Writer& writer) {
    WriteRecord(&value, TypeOf<LocalisedText>(), writer);
}

}  // namespace platform
