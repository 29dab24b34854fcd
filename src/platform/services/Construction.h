#pragma once

#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

#include "platform/base/Errors.h"
#include "platform/base/Text.h"
#include "platform/description/Forms.h"

namespace platform {

// Values for constructor parameters, each found by its exact type.
class Arguments {
public:
    template <class A>
    void Add(A value) {
        values.emplace_back(&typeid(A), std::make_shared<A>(std::move(value)));
    }

    template <class A>
    const A* Find() const {
        for (const auto& [type, value] : values)
            if (*type == typeid(A)) return static_cast<const A*>(value.get());
        return nullptr;
    }

private:
    std::vector<std::pair<const std::type_info*, std::shared_ptr<void>>> values;
};

// Stands for one parameter of T's constructor and becomes whatever that asks for: the compiler tells the
// type, so that no constructor is listed anywhere.
template <class T>
class AnyParameter {
public:
    AnyParameter(Services& services, const Arguments& arguments)
        : services(&services), arguments(&arguments) {}

    template <class A>
        requires(!std::is_same_v<A, T> && !std::is_base_of_v<A, T>)
    operator A() const {
        if (const A* const given = arguments->Find<A>()) return *given;
        A value{};
        if (!FormOf<A>().inject(&value, *services))
            throw ArgumentError(TypeName(typeid(T)) + " needs a " + TypeName(typeid(A)) +
                                ", which nobody provides.");
        return value;
    }

private:
    Services* services;
    const Arguments* arguments;
};

template <class T, size_t>
using AnyParameterAt = AnyParameter<T>;

constexpr size_t mostParameters = 16;

// Calls the constructor with the most parameters.
template <class T, size_t count = mostParameters>
std::unique_ptr<T> Construct(Services& services, const Arguments& arguments) {
    return [&]<size_t... i>(std::index_sequence<i...>) -> std::unique_ptr<T> {
        if constexpr (std::is_aggregate_v<T>)
            return std::make_unique<T>();
        else if constexpr (std::is_constructible_v<T, AnyParameterAt<T, i>...>)
            return std::make_unique<T>(AnyParameterAt<T, i>(services, arguments)...);
        else if constexpr (count > 0)
            return Construct<T, count - 1>(services, arguments);
        else
            static_assert(count > 0, "no constructor of this type can be called");
    }(std::make_index_sequence<count>());
}

}  // namespace platform
