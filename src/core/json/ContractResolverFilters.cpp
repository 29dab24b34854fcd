#include "core/json/ContractResolverFilters.h"

#include <algorithm>

#include "platform/base/Log.h"

namespace Olm_Core::Converter::ContractResolverFilters {

MemberList SerializeOnlyFieldsContractResolverFilter::GetSerializableMembers(const platform::Type& objectType,
                                                                             MemberList) const {
    MemberList fields;
    for (const platform::Member& member : objectType.members)
        if (!member.IsProperty() && member.form->kind != platform::ValueForm::Kind::Callback)
            fields.push_back(&member);
    return fields;
}

MemberList IgnoreContractResolverFilter::GetSerializableMembers(const platform::Type&,
                                                                MemberList initial) const {
    std::erase_if(initial, [&](const platform::Member* member) {
        return std::ranges::any_of(member->marks, [&](const std::any& mark) {
            return std::ranges::find(ignoreAttrs, std::type_index(mark.type())) != ignoreAttrs.end();
        });
    });
    return initial;
}

MemberList IgnoreInjectsContractResolverFilter::GetSerializableMembers(const platform::Type&,
                                                                       MemberList initial) const {
    std::erase_if(initial, [](const platform::Member* member) {
        return !member->isInJson || member->injection != platform::Member::Injection::None;
    });
    return initial;
}

static bool RefersToEngineObjects(const platform::ValueForm& form) {
    const platform::ValueForm* const item = form.item();
    return form.kind == platform::ValueForm::Kind::Object || form.kind == platform::ValueForm::Kind::Asset ||
           (item && RefersToEngineObjects(*item));
}

MemberList RemoveEngineObjectsContractResolverFilter::GetSerializableMembers(const platform::Type& objectType,
                                                                             MemberList initial) const {
    const size_t removed = std::erase_if(initial, [](const platform::Member* member) {
        return !member->IsProperty() && RefersToEngineObjects(*member->form);
    });
    if (verbose && removed > 0)
        platform::Log::Error(objectType.name + ": its references to objects and assets are not in JSON.");
    return initial;
}

}  // namespace Olm_Core::Converter::ContractResolverFilters
