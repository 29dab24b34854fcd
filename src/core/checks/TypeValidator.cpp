/*
 * Checks the marked members of a described record and words the first fault as a message. Validate
 * finds the record's type and passes each marked member's content to FindFault, which tests
 * presence, exact type and text length in that order. An empty message stands for success between
 * the two.
 */
#include "core/checks/TypeValidator.h"

#include <fmt/format.h>

#include "platform/base/Text.h"
#include "platform/description/Registry.h"

namespace Fenn::Foundation {

static std::string NameOf(const std::type_info& type) {
    return type == typeid(std::string) ? "String" : std::string(SimpleName(TypeName(type)));
}

// What is wrong with a member's value; empty when nothing is.
static std::string FindFault(const std::string& name, const TypeValidatorAttribute& rule,
                             const Content& content) {
    // This comes first because the checks below read the content.
    if (!content.value) return rule.Nullable ? "" : fmt::format("Property {} should not be null.", name);
    if (*content.type != *rule.ExpectedType)
        return fmt::format("Property {} is of invalid type. Expected {}.", name, NameOf(*rule.ExpectedType));
    if (*content.type != typeid(std::string)) return "";
    const size_t length = CountCharacters(*static_cast<const std::string*>(content.value));
    // Both limits are included: with 0 and 100, a text of 100 characters passes and one of 101
    // fails. The signed comparison keeps a negative limit from turning into a huge one.
    if (int64_t(length) >= rule.MinLength && int64_t(length) <= rule.MaxLength) return "";
    return fmt::format("Property {} length should be between {} and {}.", name, rule.MinLength,
                       rule.MaxLength);
}

bool TypeValidator::Validate(const void* value, const ValueForm& form, std::string& validationError) {
    validationError.clear();
    const Content record = form.content(value);
    const Type* const type = form.record() ? form.record() : Registry::Find(*record.type);
    if (!type) return true;  // no record
    for (const Member& member : type->members) {
        const auto* const rule = member.Find<TypeValidatorAttribute>();
        if (!rule) continue;
        // Asked only once a rule is found, so an absent record passes if its type has no marked
        // members.
        if (!record.value) {
            validationError = type->name + " should not be null.";
            return false;
        }
        member.Look(record.value, [&](const void* held) {
            validationError = FindFault(member.name, *rule, member.form->content(held));
        });
        if (!validationError.empty()) return false;
    }
    return true;
}

}  // namespace Fenn::Foundation
