#pragma once

#include <array>
#include <string>

#include "core/json/ContractResolvers.h"
#include "platform/description/Forms.h"

namespace Olm_Core::EnvCore::Utils::JsonConverters {

// The form that a type has without a converter, for serializers and members that name one.
template <class T>
class StandardFormConverter : public platform::Converter {
public:
    bool Converts(const std::type_info& type) const override { return type == typeid(T); }
    void Read(void* value, Reader& reader) const override { Form<T>::Read(*static_cast<T*>(value), reader); }
    void Write(const void* value, Writer& writer) const override {
        Form<T>::Write(*static_cast<const T*>(value), writer);
    }
};

using Iso8601DateTimeConverter = StandardFormConverter<DateTime>;  // "2024-03-05T14:07:09.045Z"
using GuidConverter = StandardFormConverter<Guid>;                 // "0f8fad5b-d9cb-469f-a165-70867728950e"

}  // namespace Olm_Core::EnvCore::Utils::JsonConverters

namespace Fenn::Foundation {

using Olm_Core::EnvCore::Utils::JsonConverters::GuidConverter;
using Olm_Core::EnvCore::Utils::JsonConverters::Iso8601DateTimeConverter;

}  // namespace Fenn::Foundation

namespace Olm_Core::Converter::JsonConverters {

// The components of a vector as one text: "1.5,-2,0".
template <class T>
class VectorJsonConverter : public ICachableConcreteJsonConverter {
public:
    const std::vector<std::type_index>& ConvertableTypes() const override;
    void Read(void* value, Reader& reader) const override;
    void Write(const void* value, Writer& writer) const override;
};

using Vector2Converter = VectorJsonConverter<Vector2>;
using Vector3Converter = VectorJsonConverter<Vector3>;
using QuaternionConverter = VectorJsonConverter<Quaternion>;
using ColorConverter = VectorJsonConverter<Colour>;
using Color32Converter = VectorJsonConverter<Colour32>;

// Writes a map whose keys are neither text nor numbers as a record, whatever the serializer does with such
// maps: the text of each key becomes a member name. It reads both forms.
template <class Map>
class ComplexDictionaryJsonConverter : public platform::Converter {
public:
    bool Converts(const std::type_info& type) const override {
        return Form<Map>::hasComplexKey && type == typeid(Map);
    }
    void Read(void* value, Reader& reader) const override {
        Form<Map>::Read(*static_cast<Map*>(value), reader);
    }
    void Write(const void* value, Writer& writer) const override {
        Form<Map>::WriteRecord(*static_cast<const Map*>(value), writer);
    }
};

}  // namespace Olm_Core::Converter::JsonConverters
