#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "platform/assets/Assets.h"
#include "platform/base/Colour.h"
#include "platform/base/Vectors.h"
#include "platform/graphics/Shader.h"
#include "platform/graphics/Texture.h"

namespace platform {

class Fingerprint;

// The name of something that a shader can be told, such as "_MainTex", turned into a number once.
class Property {
public:
    constexpr explicit Property(std::string_view name) {
        for (const char letter : name) id = (id ^ uint8_t(letter)) * 16777619;
    }
    friend constexpr bool operator==(Property, Property) = default;

private:
    uint32_t id = 2166136261;
};

// What a shader is told. A renderer can have some of its own, which beat those of its material.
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
    TexturePointer GetTexture(Property property) const { return Get<TexturePointer>(property); }

    bool Has(Property property) const { return Find(property) != nullptr; }
    bool IsEmpty() const { return values.empty(); }
    void Clear() { values.clear(); }

    void AddTo(Fingerprint& print) const;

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

// A shader with what it is told. As a data asset:
//
//     { "$type": "Material", "shader": "Fog", "floats": { "_Level": 0.5 } }
class Material : public DataAsset, public Properties {
public:
    // The default sprite shader, until it is loaded.
    Material();

    // Throws an `ArgumentError` when the shader does not have the keyword.
    explicit Material(const Shader& shader, std::string_view keyword = {});

    const Shader& GetShader() const { return *code; }
    int KeywordNumber() const { return keywordNumber; }

    void AddTo(Fingerprint& print) const;

protected:
    void OnLoad() override;

private:
    void Choose(const Shader& shader, std::string_view keyword);

    const Shader* code;
    int keywordNumber = 0;

    // As the data has them.
    std::string shader;
    std::string keyword;
    std::map<std::string, float> floats;
    std::map<std::string, Vector4> vectors;
    std::map<std::string, Colour> colours;
    std::map<std::string, std::shared_ptr<Texture>> textures;

    BOOST_DESCRIBE_CLASS(Material, (DataAsset), (), (), (shader, keyword, floats, vectors, colours, textures))
};

}  // namespace platform
