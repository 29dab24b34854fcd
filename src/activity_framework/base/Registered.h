#pragma once

namespace Olm_Core::Templates::Base {

// Puts described types into the registry, with one line at the end of their .cpp file:
//
//     static const Registered<AndCondition, OrCondition> conditions;
template <class... T>
struct Registered {
    Registered() { (Registry::Add(typeid(T), &TypeOf<T>), ...); }
};

}  // namespace Olm_Core::Templates::Base
