/*
 * Turns an AssetReference into a JSON record of two members and back, with JSON null standing for
 * an unset reference. Empty text and null are interchangeable for the sub-object: Write puts null
 * for an empty name, and Read turns null or a missing member into empty text.
 */
#include "core/resources/AssetReferenceJsonConverter.h"

#include <fmt/format.h>

#include "platform/description/Json.h"
#include "platform/loading/AssetReference.h"

namespace Olm_Core::Converter::JsonConverters {

const std::vector<std::type_index>& AssetReferenceJsonConverter::ConvertableTypes() const {
    // Built once and kept for the whole run, so the returned reference stays valid.
    static const std::vector<std::type_index> types = {typeid(AssetReference)};
    return types;
}

void AssetReferenceJsonConverter::Write(const void* value, Writer& writer) const {
    const auto& reference = *static_cast<const AssetReference*>(value);
    if (!reference.IsSet()) return writer.Null();
    writer.BeginRecord();
    writer.MemberNamed("AssetGUID", [&](Writer& w) { w.Text(reference.AssetGuid()); });
    writer.MemberNamed("SubObjectName", [&](Writer& w) {
        reference.SubObjectName().empty() ? w.Null() : w.Text(reference.SubObjectName());
    });
}

static std::string TextOf(const Reader& record, std::string_view name) {
    const std::optional<Reader> member = record.Find(name);
    return member && !member->IsNull() ? member->Text() : std::string();
}

void AssetReferenceJsonConverter::Read(void* value, Reader& reader) const {
    auto& reference = *static_cast<AssetReference*>(value);
    // Cleared first, so JSON null leaves an unset reference, and a read that throws below doesn't
    // leave the old value behind.
    reference = {};
    if (reader.IsNull()) return;
    if (reader.GetKind() != Reader::Kind::Record)
        throw FormatError(fmt::format(
            "Failed to read type 'AssetReference'. Expected object start, got '{}' <{}>",
            reader.Value().type_name(),
            reader.Value().is_primitive() && reader.Rules().citesText ? reader.Text() : std::string()));
    reference = AssetReference(TextOf(reader, "AssetGUID"), TextOf(reader, "SubObjectName"));
}

}  // namespace Olm_Core::Converter::JsonConverters
