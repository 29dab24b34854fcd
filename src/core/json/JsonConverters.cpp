/*
 * Stores vectors, quaternions and colours in JSON as one comma-separated text instead of a record.
 * Writing and reading both walk the public members of the type's description, so that order alone
 * decides which number belongs to which component. Reordering a description would change the
 * meaning of texts already saved.
 */
#include "core/json/JsonConverters.h"

#include <charconv>

#include <fmt/format.h>

#include "platform/base/Text.h"

namespace Olm_Core::Converter::JsonConverters {

template <class T>
const std::vector<std::type_index>& VectorJsonConverter<T>::ConvertableTypes() const {
    static const std::vector<std::type_index> types = {typeid(T)};
    return types;
}

// Runs on each component in order.
template <class T, class Function>
static void ForEachComponent(T& vector, Function function) {
    // Descriptions belong to the bare type, while writing passes a const one, hence
    // `remove_const_t`. Members of base classes are not visited.
    boost::mp11::mp_for_each<
        boost::describe::describe_members<std::remove_const_t<T>, boost::describe::mod_public>>(
        [&](auto member) { function(vector.*member.pointer); });
}

template <class T>
void VectorJsonConverter<T>::Write(const void* value, Writer& writer) const {
    std::string text;
    ForEachComponent(*static_cast<const T*>(value), [&](auto component) {
        // Seven significant digits: 0.1 is written as 0.1, but 16777216 as 1.677722E+07, which
        // reads back as 16777220. The text is empty only before the first component, so no comma
        // leads.
        text += fmt::format("{}{:.7G}", text.empty() ? "" : ",", float(component));
    });
    writer.Text(text);
}

// Bytes take whole numbers up to 255 only.
template <class Component>
static void ParseComponent(Component& component, std::string_view text) {
    // The whole part must be used up: for a byte, 1.5 stops at the point and is refused, as is 256
    // for its range. `from_chars` skips no leading spaces either.
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), component);
    if (error != std::errc() || end != text.data() + text.size())
        throw FormatError("A component is no number of its kind.");
}

template <class T>
void VectorJsonConverter<T>::Read(void* value, Reader& reader) const {
    T& vector = *static_cast<T*>(value);
    // Zeroes everything first, so null reads as all zeros. After a failure the earlier components
    // remain: "1,x,3" leaves 1,0,0 behind and throws.
    ForEachComponent(vector, [](auto& component) { component = 0; });
    if (reader.IsNull()) return;
    try {
        // Keeps the text in a variable of its own because the parts are views into it.
        const std::string text = reader.Text();
        const std::vector<std::string_view> parts = Split(text, ',');
        ForEachComponent(vector, [&, i = 0u](auto& component) mutable {
            if (i == parts.size()) throw FormatError("Components are missing.");
            ParseComponent(component, parts[i++]);
        });
    } catch (const FormatError&) {
        const std::string type = TypeName(typeid(T));
        throw FormatError("Can't Read " + type + " from Json", Caught());
    }
}

// The members are defined in this source file, so each further vector type needs a line here to
// link.
template class VectorJsonConverter<Vector2>;
template class VectorJsonConverter<Vector3>;
template class VectorJsonConverter<Quaternion>;
template class VectorJsonConverter<Colour>;
template class VectorJsonConverter<Colour32>;

}  // namespace Olm_Core::Converter::JsonConverters
