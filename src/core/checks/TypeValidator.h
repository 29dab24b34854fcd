#pragma once

#include <cstdint>
#include <string>
#include <typeinfo>

#include "platform/description/Forms.h"

namespace Fenn::Foundation {

// A mark for a member of a record that goes to or comes from a server:
//
//     marks(&UserModel::Email).With(TypeValidatorAttribute(typeid(std::string), false, 100));
//
// Only what can hold nothing can be absent: a `std::optional` or a `std::shared_ptr`.
struct TypeValidatorAttribute {
    explicit TypeValidatorAttribute(const std::type_info& expectedType, bool nullable = true,
                                    int maxLength = INT32_MAX, int minLength = 0)
        : ExpectedType(&expectedType), Nullable(nullable), MaxLength(maxLength), MinLength(minLength) {}

    const std::type_info* ExpectedType;  // exactly this one
    bool Nullable;
    int MaxLength;  // of texts, in characters
    int MinLength;
};

namespace TypeValidator {

bool Validate(const void* value, const ValueForm& form, std::string& validationError);

// Checks the marked members in order and stops at the first fault, which it tells; it never quotes a value.
template <class T>
bool Validate(const T& value, std::string& validationError) {
    return Validate(&value, FormOf<T>(), validationError);
}

}  // namespace TypeValidator

}  // namespace Fenn::Foundation
