#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "platform/assets/Assets.h"
#include "platform/base/Colour.h"
#include "platform/base/Vectors.h"
#include "platform/graphics/Texture.h"

namespace platform {

class Shader;

// The name of something that a shader can be told, such as "_MainTex", turned into a number once.
struct Property {
    uint32_t id = 0;

    constexpr Property() = default;
    constexpr explicit Property(std::string_view name) : id(2166136261u) {
        for (const char letter : name) id = (id ^ uint8_t(letter)) * 16777619u;
    }
    friend constexpr bool operator==(Property, Property) = default;
};

// Values for a shader's properties. A renderer keeps some of its own, which beat those of its material.
class Properties {
public:
    using TexturePointer = std::shared_ptr<const Texture>;

    void SetFloat(Property property, float value) { Set(property, Vector4{value, 0, 0, 0}); }
    void SetVector(Property property, Vector4 value) { Set(property, value); }
    void SetColour(Property property, Colour c) { Set(property, Vector4{c.r, c.g, c.b, c.a}); }
    void SetMatrix(Property property, const Matrix& value) { Set(property, value); }
    void SetTexture(Property property, TexturePointer texture) { Set(property, std::move(texture)); }

    // What is not set reads as 0, the identity or no texture.
    float GetFloat(Property property) const { return GetVector(property).x; }
    Vector4 GetVector(Property property) const { return Get<Vector4>(property); }
    Colour GetColour(Property property) const;
    Matrix GetMatrix(Property property) const { return Get<Matrix>(property); }
    TexturePointer GetTexture(Property property) const { return Get<TexturePointer>(property); }

    bool Has(Property property) const { return Find(property) != nullptr; }
    bool IsEmpty() const { return values.empty(); }
    void Clear() { values.clear(); }

private:
    friend class Program;
    using Value = std::variant<Vector4, Matrix, TexturePointer>;

    void Set(Property property, Value value);
    const Value* Find(Property property) const;

    template <class T>
    T Get(Property property) const {
        const Value* const value = Find(property);
        const T* const fitting = value ? std::get_if<T>(value) : nullptr;
        return fitting ? *fitting : T();
    }

    std::vector<std::pair<Property, Value>> values;  // few: searched from front to back
};

// A shader with what it is told. In data:
//
//     { "$type": "Material", "shader": "Fog", "floats": { "_Level": 0.5 }, "textures": { "_MainTex": "steam"
//     } }
class Material : public DataAsset, public Properties {
public:
    Material();  // the default sprite shader

    // Throws an `ArgumentError` when the shader has no such keyword.
    explicit Material(const Shader& shader, std::string_view keyword = {});

    const Shader& GetShader() const { return *shader; }
    const std::string& Keyword() const { return keyword; }
    int PassCount() const;

private:
    friend class Program;
    void SetShader(const std::string& name);
    void SetKeyword(const std::string& name);

    const Shader* shader;
    std::string keyword;
    int keywordNumber = 0;  // 0: none

    BOOST_DESCRIBE_CLASS(Material, (DataAsset), (), (), ())
    friend void Mark(Marks<Material>& marks);
};

}  // namespace platform
