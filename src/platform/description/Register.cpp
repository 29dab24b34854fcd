/*
 * Fills a Type's lists of members and methods from the facts that the templates in Register.h
 * collect, and appends copies of what its bases have.
 */
#include "platform/description/Register.h"

#include <algorithm>

namespace platform::tables {

void Add(Type& type, std::span<const FieldFacts> fields) {
    for (const FieldFacts& facts : fields) {
        Member member;
        member.name = facts.name;
        member.jsonName = Registry::JsonName(*type.info, facts.name);
        member.form = facts.form;
        member.injection = facts.form->injection;
        member.declaredBy = &type;
        member.isPublic = facts.isPublic;
        member.field = facts.field;
        type.members.push_back(std::move(member));
    }
}

// Overloads are described with their signature in front: "(void (int)) Play".
static std::string PlainName(std::string_view described) {
    // The last parenthesis closes the signature, so "(void (int)) Play" leaves "Play" once the
    // blank is dropped; a name without a parenthesis stays whole.
    const size_t behind = described.rfind(')');
    if (behind != std::string_view::npos) described.remove_prefix(behind + 1);
    return std::string(described.substr(described.find_first_not_of(' ')));
}

void Add(Type& type, std::span<const MethodFacts> methods) {
    for (const MethodFacts& facts : methods) {
        Method method;
        method.name = PlainName(facts.name);
        method.parameters = facts.parameters();
        // One parameter that is a service by its type is enough.
        method.isInjection = std::ranges::any_of(method.parameters, [](const ValueForm* parameter) {
            return parameter->injection != Injection::None;
        });
        method.declaredBy = &type;
        method.invoke = facts.invoke;
        type.methods.push_back(std::move(method));
    }
}

void AddInherited(Type& type, const Type& base, ptrdiff_t offset) {
    type.bases.push_back(&base);
    for (Member member : base.members) {
        // Offsets add up along the chain: a member whose class lies 8 bytes into the base, which
        // itself lies 16 bytes into this type, gets 24. The base's own table is not touched.
        member.ownerOffset += offset;
        type.members.push_back(std::move(member));
    }
    for (Method method : base.methods) {
        method.ownerOffset += offset;
        type.methods.push_back(std::move(method));
    }
}

}  // namespace platform::tables
