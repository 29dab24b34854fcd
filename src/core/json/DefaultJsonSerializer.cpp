/*
 * Turns described values into JSON text and back, by settings that the constructor puts together
 * once from a resolver and a list of converters. Both directions first ask whether the value is
 * text or a wrapper around text, which travels without quotes. Everything else passes through a
 * `Json` tree that a `Reader` or `Writer` walks with those settings. The compact or indented
 * layout matters only when the tree becomes text.
 */
#include "core/json/DefaultJsonSerializer.h"

#include "core/json/JsonConverters.h"

namespace Olm_Core::Converter {

std::string PrettyDeserializationExtensions::TryMakePretty(const IDataSerializer& dataSerializer,
                                                           std::string serializedData) {
    // A serializer that can't indent gives the text back as it came.
    const auto* const pretty = dynamic_cast<const IPrettySerializer*>(&dataSerializer);
    return pretty ? pretty->MakePretty(std::move(serializedData)) : serializedData;
}

// What is read here may be a token or somebody's answer: no error cites it.
DefaultJsonSerializer::Settings DefaultJsonSerializer::CreateDefaultSettings() {
    return {.reading = {.citesText = false},
            .writing = {.enumerationNames = true},
            .layout = JsonLayout::Indented};
}

DefaultJsonSerializer::DefaultJsonSerializer()
    : DefaultJsonSerializer(ContractResolver(),
                            {std::make_shared<EnvCore::Utils::JsonConverters::Iso8601DateTimeConverter>(),
                             std::make_shared<EnvCore::Utils::JsonConverters::GuidConverter>()},
                            CreateDefaultSettings()) {}

DefaultJsonSerializer::DefaultJsonSerializer(const ContractResolver& contractResolver,
                                             const Converters& converters, Settings given)
    : settings(std::move(given)) {
    // Converters, members and the rule for complex keys come from the arguments and replace
    // whatever the given settings held for them.
    Converters all = contractResolver.Converters();
    all.insert(all.end(), converters.begin(), converters.end());
    // Reading and writing share one list in one order, so a type is read by the same rules that
    // wrote it.
    settings.reading.converters = settings.writing.converters = std::move(all);
    settings.reading.members = settings.writing.members = contractResolver.Members();
    settings.writing.complexKeysAsPairs = contractResolver.WritesComplexKeysAsPairs();
}

std::string DefaultJsonSerializer::Write(const void* value, const ValueForm& form, JsonLayout layout) const {
    const Content content = form.content(value);
    // A wrapper that holds no text has the type but no value here, and goes on to the writer
    // instead.
    if (*content.type == typeid(std::string) && content.value)
        return *static_cast<const std::string*>(content.value);
    Json json;
    Writer writer(json, settings.writing);
    WriteValue(value, form, writer);
    return WriteJson(json, layout);
}

std::string DefaultJsonSerializer::Serialize(const void* value, const ValueForm& form) const {
    return Write(value, form, settings.layout);
}

std::string DefaultJsonSerializer::SerializePretty(const void* value, const ValueForm& form) const {
    return Write(value, form, JsonLayout::Indented);
}

std::string DefaultJsonSerializer::MakePretty(std::string serializedData) const {
    try {
        // Parses the text without giving it away, since the handler below still has to return it.
        return WriteJson(ParseJson(serializedData), JsonLayout::Indented);
    } catch (const std::exception&) {
        return serializedData;
    }
}

void DefaultJsonSerializer::Deserialize(void* value, const ValueForm& form, std::string_view data) const {
    // Comes before any parsing: a plain string takes every input literally, even the four letters
    // null.
    if (*form.type == typeid(std::string)) {
        *static_cast<std::string*>(value) = data;
        return;
    }
    // A text that may be missing went out as "null" then, and as it is otherwise.
    const bool isText = *form.content(value).type == typeid(std::string) && data != "null";
    // For an optional text, 42 becomes the text "42" and not a number, while null is parsed and
    // means nothing. No input gives a null `Json`, and the reader decides whether the form accepts
    // that. The content's type is asked of `value` before it is read, so `value` must already be
    // constructed.
    const Json json = data.empty() ? Json() : isText ? Json(data) : ParseJson(data);
    Reader reader(json, settings.reading);
    ReadValue(value, form, reader);
}

}  // namespace Olm_Core::Converter
