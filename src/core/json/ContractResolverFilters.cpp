/*
 * Picks the members of a type that go into JSON, as links that each take a list and hand on
 * another. One link builds its list from the type itself; the other three erase from what they are
 * given, so their order among themselves doesn't change the outcome. The lists hold pointers into
 * `Type::members` and are valid only while that description stays in place.
 */
#include "core/json/ContractResolverFilters.h"

#include <algorithm>

#include "platform/base/Log.h"

namespace Olm_Core::Converter::ContractResolverFilters {

// The incoming list is dropped, so what filters before this one removed would come back.
MemberList SerializeOnlyFieldsContractResolverFilter::GetSerializableMembers(const Type& objectType,
                                                                             MemberList) const {
    MemberList fields;
    for (const Member& member : objectType.members)
        if (!member.IsProperty() && member.form->kind != ValueForm::Kind::Callback) fields.push_back(&member);
    return fields;
}

MemberList IgnoreContractResolverFilter::GetSerializableMembers(const Type&, MemberList initial) const {
    std::erase_if(initial, [&](const Member* member) {
        // Compares exact types: a mark whose type merely derives from an ignored one doesn't
        // count.
        return std::ranges::any_of(member->marks, [&](const std::any& mark) {
            return std::ranges::find(ignoreAttrs, std::type_index(mark.type())) != ignoreAttrs.end();
        });
    });
    return initial;
}

MemberList IgnoreInjectsContractResolverFilter::GetSerializableMembers(const Type&,
                                                                       MemberList initial) const {
    std::erase_if(initial, [](const Member* member) {
        return !member->isInJson || member->injection != Injection::None;
    });
    return initial;
}

static bool RefersToEngineObjects(const ValueForm& form) {
    // Follows items down through nested lists, so a list of lists of assets is found as well.
    const ValueForm* const item = form.item();
    return form.kind == ValueForm::Kind::Object || form.kind == ValueForm::Kind::Asset ||
           (item && RefersToEngineObjects(*item));
}

MemberList RemoveEngineObjectsContractResolverFilter::GetSerializableMembers(const Type& objectType,
                                                                             MemberList initial) const {
    // Properties stay whatever they refer to; only fields are tested.
    const size_t removed = std::erase_if(initial, [](const Member* member) {
        return !member->IsProperty() && RefersToEngineObjects(*member->form);
    });
    if (verbose && removed > 0)
        Log::Error(objectType.name + ": its references to objects and assets are not in JSON.");
    return initial;
}

}  // namespace Olm_Core::Converter::ContractResolverFilters
