/*
 * Supplies the functions that list a type's JSON members, by a fixed rule or through a chain of
 * filters.
 */
#include "core/json/ContractResolvers.h"

#include <algorithm>

namespace Olm_Core::Converter {

bool ICachableConcreteJsonConverter::Converts(const std::type_info& type) const {
    return std::ranges::find(ConvertableTypes(), std::type_index(type)) != ConvertableTypes().end();
}

std::function<MemberList(const Type&)> ContractResolver::Members() const {
    return [](const Type& type) {
        MemberList members;
        // A private member counts as given a JSON name when that name differs from its own.
        for (const Member& member : type.members)
            if (member.isInJson && member.injection == Injection::None &&
                (member.isPublic || member.jsonName != member.name))
                members.push_back(&member);
        return members;
    };
}

std::function<MemberList(const Type&)> MultipleFilterContractResolver::Members() const {
    // Copies the filter pointers, so the function still works after its resolver is gone.
    return [filters = filters](const Type& type) {
        MemberList members;
        for (const auto& filter : filters) members = filter->GetSerializableMembers(type, std::move(members));
        return members;
    };
}

}  // namespace Olm_Core::Converter
