/*
 * Builds a T without being told its constructor's signature: CountParameters tries at compile
 * time, from the highest number down, how many placeholders the type accepts, and Construct passes
 * that many. Each placeholder turns into the type asked for, with a given argument going before
 * anything from the services. A parameter found in neither place shows only at run time, as an
 * ArgumentError.
 */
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
        // Of two values of one type the first added wins. Nothing is converted: an int given for a
        // long parameter is not found.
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

    // T and its bases are ruled out, or the copy constructor would count as one with a single
    // parameter.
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

template <class T, size_t... i>
constexpr bool Takes(std::index_sequence<i...>) {
    return std::is_constructible_v<T, AnyParameterAt<T, i>...>;
}

template <class T, size_t count = mostParameters>
constexpr size_t CountParameters() {
    // When even zero parameters do not fit, count - 1 wraps round to the largest size_t, and this
    // stops the recursion.
    static_assert(count <= mostParameters, "no constructor of this type can be called");
    if constexpr (Takes<T>(std::make_index_sequence<count>()))
        return count;
    else
        return CountParameters<T, count - 1>();
}

// Calls the constructor with the most parameters.
template <class T>
std::unique_ptr<T> Construct(Services& services, const Arguments& arguments) {
    // Parenthesised initialisation would let the fields of an aggregate count as parameters, so it
    // is made empty.
    if constexpr (std::is_aggregate_v<T>)
        return std::make_unique<T>();
    else
        return [&]<size_t... i>(std::index_sequence<i...>) {
            return std::make_unique<T>(AnyParameterAt<T, i>(services, arguments)...);
        }(std::make_index_sequence<CountParameters<T>()>());
}

}  // namespace platform
