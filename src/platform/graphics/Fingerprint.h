#pragma once

#include <cstdint>
#include <ranges>
#include <type_traits>

namespace platform {

// A number for a lot of data: the same for the same, and for nothing else that anybody will ever meet.
class Fingerprint {
public:
    // Plain values without gaps between their fields.
    template <class T>
        requires std::is_trivially_copyable_v<T>
    void Add(const T& value) {
        AddBytes(&value, sizeof value);
    }
    template <std::ranges::contiguous_range List>
    void AddAll(const List& list) {
        AddBytes(std::ranges::data(list), std::ranges::size(list) * sizeof *std::ranges::data(list));
    }

    uint64_t Number() const { return number; }

private:
    void AddBytes(const void* bytes, size_t count);

    uint64_t number = 0;
};

}  // namespace platform
