#pragma once

#include <functional>
#include <utility>

namespace Olm_Core::EnvCore::Utils::ResultOptionTool {

// A value that may be missing. One made from an empty reference holds it all the same.
template <class T>
class Option {
public:
    Option() = default;
    Option(T value) : value(std::move(value)), hasValue(true) {}

    bool HasValue() const { return hasValue; }
    explicit operator bool() const { return hasValue; }
    const T& Value() const { return value; }  // the default one when empty

    const Option& Some(const std::function<void(const T&)>& action) const {
        if (hasValue) action(value);
        return *this;
    }
    const Option& None(const std::function<void()>& action) const {
        if (!hasValue) action();
        return *this;
    }

private:
    T value{};
    bool hasValue = false;
};

}  // namespace Olm_Core::EnvCore::Utils::ResultOptionTool
