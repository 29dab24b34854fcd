#include "platform/graphics/Material.h"

#include <algorithm>

#include <fmt/format.h>

#include "platform/base/Errors.h"
#include "platform/description/Register.h"
#include "platform/graphics/Fingerprint.h"

PLATFORM_REGISTER(platform::Material)

namespace platform {

Colour Properties::GetColour(Property property) const {
    const Vector4 v = GetVector(property);
    return {v.x, v.y, v.z, v.w};
}

const Properties::Value* Properties::Find(Property property) const {
    const auto found = std::ranges::find(values, property, &std::pair<Property, Value>::first);
    return found == values.end() ? nullptr : &found->second;
}

void Properties::Set(Property property, Value value) {
    if (const Value* const old = Find(property))
        const_cast<Value&>(*old) = std::move(value);
    else
        values.emplace_back(property, std::move(value));
}

void Properties::AddTo(Fingerprint& print) const {
    for (const auto& [property, value] : values) {
        print.Add(property);
        if (const auto* const texture = std::get_if<TexturePointer>(&value))
            print.Add(*texture ? (*texture)->Edition() : 0);
        else if (const auto* const matrix = std::get_if<Matrix>(&value))
            print.Add(*matrix);
        else
            print.Add(std::get<Vector4>(value));
    }
}

Material::Material() : code(&Shader::Sprite()) {}

Material::Material(const Shader& shader, std::string_view keyword) { Choose(shader, keyword); }

void Material::Choose(const Shader& shader, std::string_view keyword) {
    code = &shader;
    keywordNumber = shader.NumberOf(keyword);
    if (keywordNumber < 0)
        throw ArgumentError(fmt::format("The shader '{}' has no keyword '{}'.", shader.name, keyword));
}

void Material::AddTo(Fingerprint& print) const {
    print.Add(code);
    print.Add(keywordNumber);
    Properties::AddTo(print);
}

void Material::OnLoad() {
    const Shader* const named = shader.empty() ? &Shader::Sprite() : Shader::Find(shader);
    if (!named) throw FormatError(fmt::format("There is no shader '{}'.", shader));
    Choose(*named, keyword);
    for (const auto& [name, value] : floats) SetFloat(Property(name), value);
    for (const auto& [name, value] : vectors) SetVector(Property(name), value);
    for (const auto& [name, value] : colours) SetColour(Property(name), value);
    for (const auto& [name, value] : textures) SetTexture(Property(name), value);
}

}  // namespace platform
