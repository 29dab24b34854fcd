#pragma once

#include <array>
#include <compare>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace platform {

// A globally unique identifier; all zero when default.
class Guid {
public:
    constexpr Guid() = default;
    constexpr explicit Guid(const std::array<uint8_t, 16>& bytes) : bytes(bytes) {}

    static Guid FromChance(const std::array<uint8_t, 16>& bytes);

    // The same for the same text, and another for every other.
    static Guid FromName(std::string_view name);

    // 32 digits, with hyphens or without, in braces or parentheses or neither.
    static std::optional<Guid> Parse(std::string_view text);

    // "0f8fad5b-d9cb-469f-a165-70867728950e"
    std::string ToText() const;

    bool IsEmpty() const { return *this == Guid(); }
    const std::array<uint8_t, 16>& Bytes() const { return bytes; }

    friend constexpr auto operator<=>(const Guid&, const Guid&) = default;

private:
    std::array<uint8_t, 16> bytes = {};
};

}  // namespace platform

template <>
struct std::hash<platform::Guid> {
    size_t operator()(const platform::Guid& guid) const {
        const auto& bytes = guid.Bytes();
        return std::hash<std::string_view>()({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
    }
};
