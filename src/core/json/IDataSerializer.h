#pragma once

#include <string>
#include <string_view>

#include "platform/description/Forms.h"

namespace Olm_Core::Converter {

// All but classes without a description, which would go out as nothing.
template <class T>
concept HasJsonForm = DescribedRecord<T> || !requires { requires Form<T>::kind == ValueForm::Kind::Plain; };

// Turns any value that has a description into JSON text and back. A value that is text already stays as it
// is, without quotes, both ways.
//
// An empty text reads as nothing: an empty `std::shared_ptr`, `std::optional`, list or text. A plain number
// or record cannot be nothing: that is an error, as is everything else that doesn't read.
class IDataSerializer {
public:
    virtual ~IDataSerializer() = default;

    template <HasJsonForm T>
    std::string Serialize(const T& value) const {
        return Serialize(&value, FormOf<T>());
    }
    std::string Serialize(const char* text) const { return text; }

    template <HasJsonForm T>
    T Deserialize(std::string_view data) const {
        T value{};
        Deserialize(&value, FormOf<T>(), data);
        return value;
    }

    virtual std::string Serialize(const void* value, const ValueForm& form) const = 0;
    virtual void Deserialize(void* value, const ValueForm& form, std::string_view data) const = 0;
};

class IPrettySerializer : public IDataSerializer {
public:
    template <HasJsonForm T>
    std::string SerializePretty(const T& value) const {
        return SerializePretty(&value, FormOf<T>());
    }
    virtual std::string SerializePretty(const void* value, const ValueForm& form) const = 0;

    // The same JSON indented; a text that is none comes back unchanged.
    virtual std::string MakePretty(std::string serializedData) const = 0;
};

// As pretty as the serializer can.
namespace PrettyDeserializationExtensions {

template <HasJsonForm T>
std::string TrySerializePretty(const IDataSerializer& dataSerializer, const T& value) {
    const auto* const pretty = dynamic_cast<const IPrettySerializer*>(&dataSerializer);
    return pretty ? pretty->SerializePretty(value) : dataSerializer.Serialize(value);
}

std::string TryMakePretty(const IDataSerializer& dataSerializer, std::string serializedData);

}  // namespace PrettyDeserializationExtensions

}  // namespace Olm_Core::Converter
