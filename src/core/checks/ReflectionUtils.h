#pragma once

#include <functional>
#include <optional>
#include <string_view>
#include <type_traits>
#include <vector>

#include "platform/description/Registry.h"
#include "platform/description/Type.h"

// Questions about the described types of the program, all of which are classes of one module.

namespace Olm_Core::Utils::ReflectionUtils {

using Types = std::vector<const Type*>;
using Members = std::vector<const Member*>;

inline Types AllTypes() { return Registry::All(); }
Types AllNonAbstractClassTypes();

// The concrete types that derive from T or implement it, T itself included.
template <class T>
Types GetDerivedTypes() {
    return Registry::DerivedFrom<T>();
}

// Those with some form of a class template among their bases: "Fenn.Cage" finds whoever derives from
// `Fenn::Cage<Bird>`.
Types GetDerivedTypes(std::string_view definition);

// The first such form, described or not, or none.
const std::type_info* GetImplementedDefinition(const Type& type, std::string_view definition);

// A type's own first, then those of its bases; callbacks are left out.
Members GetFieldsRecursive(const Type& type);
Members GetPropertiesRecursive(const Type& type);
Members GetMembersRecursive(const Type& type);

// By name, on the type itself or else on its bases; none when there is none.
const Method* GetDeepMethod(std::string_view name, const Type& type);
const Member* GetDeepProperty(std::string_view name, const Type& type);
const Member* GetDeepField(std::string_view name, const Type& type);

bool IsDelegate(const Member* member);

template <class T>
struct Nullable : std::false_type {
    using Inner = T;
};
template <class T>
struct Nullable<std::optional<T>> : std::true_type {
    using Inner = T;
};
template <class T>
constexpr bool IsNullable = Nullable<T>::value;
template <class T>
using ExtractInnerTypeIfNullable = typename Nullable<T>::Inner;

// Empties every field that can hold nothing and passes the filter.
void CleanReferences(void* object, const Type& type,
                     const std::function<bool(const Member&)>& filter = nullptr);

}  // namespace Olm_Core::Utils::ReflectionUtils
