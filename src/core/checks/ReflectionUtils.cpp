/*
 * Answers questions about described types by filtering the registry's types and their member
 * lists. Searches for a class template compare names along the bases in the C++ runtime's type
 * information. The member queries share Choose, and the lookups of properties and fields by name
 * search its results, as CleanReferences walks them.
 */
#include "core/checks/ReflectionUtils.h"

#include <algorithm>

#include <cxxabi.h>

#include "platform/base/Text.h"

namespace Olm_Core::Utils::ReflectionUtils {

Types AllNonAbstractClassTypes() {
    Types types = AllTypes();
    std::erase_if(types, [](const Type* type) { return type->IsAbstract(); });
    return types;
}

// Over the compiler's own table, which knows undescribed interfaces, too.
static const std::type_info* FindForm(const std::type_info& type, std::string_view definition) {
    const std::string name = TypeName(type);
    // The '<' directly after the name keeps "Fenn.Cage" from matching a "Fenn.CageDoor<...>".
    if (name.size() > definition.size() && name.starts_with(definition) && name[definition.size()] == '<')
        return &type;
    // The runtime uses this form for a class with one plain public base and the next for other
    // sets of bases. A class without bases is neither, which ends the recursion.
    if (const auto* one = dynamic_cast<const abi::__si_class_type_info*>(&type))
        return FindForm(*one->__base_type, definition);
    if (const auto* many = dynamic_cast<const abi::__vmi_class_type_info*>(&type))
        for (unsigned i = 0; i < many->__base_count; ++i)
            if (const auto* found = FindForm(*many->__base_info[i].__base_type, definition)) return found;
    return nullptr;
}

const std::type_info* GetImplementedDefinition(const Type& type, std::string_view definition) {
    return FindForm(*type.info, definition);
}

Types GetDerivedTypes(std::string_view definition) {
    Types types = AllNonAbstractClassTypes();
    std::erase_if(types, [&](const Type* type) { return !FindForm(*type->info, definition); });
    return types;
}

static Members Choose(const Type& type, const std::function<bool(const Member&)>& fits) {
    Members members;
    // The results point into the type's own list, so they last no longer than that list stays
    // unchanged.
    for (const Member& member : type.members)
        if (!IsDelegate(&member) && fits(member)) members.push_back(&member);
    return members;
}

Members GetFieldsRecursive(const Type& type) {
    return Choose(type, [](const Member& member) { return !member.IsProperty(); });
}
Members GetPropertiesRecursive(const Type& type) {
    return Choose(type, [](const Member& member) { return member.IsProperty(); });
}
Members GetMembersRecursive(const Type& type) {
    return Choose(type, [](const Member&) { return true; });
}

const Method* GetDeepMethod(std::string_view name, const Type& type) { return type.FindMethod(name); }

static const Member* FindNamed(const Members& members, std::string_view name) {
    const auto found = std::ranges::find(members, name, &Member::name);
    return found == members.end() ? nullptr : *found;
}

const Member* GetDeepProperty(std::string_view name, const Type& type) {
    return FindNamed(GetPropertiesRecursive(type), name);
}
const Member* GetDeepField(std::string_view name, const Type& type) {
    return FindNamed(GetFieldsRecursive(type), name);
}

bool IsDelegate(const Member* member) { return member && member->form->kind == ValueForm::Kind::Callback; }

void CleanReferences(void* object, const Type& type, const std::function<bool(const Member&)>& filter) {
    for (const Member* member : GetFieldsRecursive(type)) {
        if (filter && !filter(*member)) continue;
        const std::shared_ptr<void> fresh = member->form->make ? member->form->make() : nullptr;
        // A new value serves as a probe. If even that has content, the field has no empty state
        // and keeps what it holds; otherwise the empty probe is copied over it.
        if (!fresh || member->form->content(fresh.get()).value) continue;
        member->Change(object, [&](void* value) { member->form->copy(value, fresh.get(), Copier()); });
    }
}

}  // namespace Olm_Core::Utils::ReflectionUtils
