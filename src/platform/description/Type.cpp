/*
 * Applies the tables to live objects: it reads, changes and copies members, calls methods and
 * answers lookups by name. Callers pass the most derived object, and each access first moves the
 * pointer to the part that declares the member or method. Fields are then reached in place, while
 * properties pass through a temporary value.
 */
#include "platform/description/Type.h"

#include <algorithm>

#include "platform/base/Errors.h"
#include "platform/base/Text.h"

namespace platform {

static void* Moved(const void* object, ptrdiff_t offset) {
    return static_cast<std::byte*>(const_cast<void*>(object)) + offset;
}

bool Member::IsCalled(std::string_view called) const {
    return called == name || std::ranges::find(olderNames, called) != olderNames.end();
}

void Member::Change(void* object, const std::function<void(void*)>& change) const {
    void* const owner = Moved(object, ownerOffset);
    if (field) return change(field(owner));
    // A property has no storage to hand out, so a temporary is loaded, changed and written back.
    // If `change` throws, nothing is written back.
    const std::shared_ptr<void> value = form->make();
    if (get) get(owner, value.get());
    change(value.get());
    if (set) set(owner, value.get());
}

void Member::Look(const void* object, const std::function<void(const void*)>& look) const {
    void* const owner = Moved(object, ownerOffset);
    if (field) return look(field(owner));
    const std::shared_ptr<void> value = form->make();
    if (get) get(owner, value.get());
    look(value.get());
}

void Member::Copy(void* to, const void* from, const Copier& copier) const {
    // Properties, and fields whose form has no copy function, stay as they are in `to`.
    if (field && form->copy)
        form->copy(field(Moved(to, ownerOffset)), field(Moved(from, ownerOffset)), copier);
}

void Method::Call(void* object, std::span<void*> arguments) const {
    // Only the number is checked; the types behind the pointers are up to the caller.
    if (arguments.size() != parameters.size()) throw ArgumentError("Wrong number of arguments for " + name);
    invoke(Moved(object, ownerOffset), arguments.data());
}

Type::Type(const std::type_info& info) : name(TypeName(info)), info(&info) {}
Type::Type(Type&&) = default;
Type::~Type() = default;

std::string_view Type::SimpleName() const { return platform::SimpleName(name); }

bool Type::IsCalled(std::string_view called) const {
    called = called.substr(0, called.find(','));
    return called == name || called == SimpleName();
}

// Addresses can be compared because TypeOf keeps one table for each type.
bool Type::DerivesFrom(const Type& other) const {
    return this == &other ||
           std::ranges::any_of(bases, [&](const Type* base) { return base->DerivesFrom(other); });
}

const Member* Type::FindMember(std::string_view called) const {
    // The first match wins, so a class's own member hides an inherited one of the same name.
    const auto found =
        std::ranges::find_if(members, [&](const Member& member) { return member.IsCalled(called); });
    return found == members.end() ? nullptr : &*found;
}

const Method* Type::FindMethod(std::string_view called) const {
    const auto found = std::ranges::find(methods, called, &Method::name);
    return found == methods.end() ? nullptr : &*found;
}

template <class List>
static std::vector<std::string> NamesOf(const List& list) {
    std::vector<std::string> names;
    for (const auto& entry : list) names.push_back(entry.name);
    return names;
}

std::vector<std::string> Type::MemberNames() const { return NamesOf(members); }
std::vector<std::string> Type::MethodNames() const { return NamesOf(methods); }

}  // namespace platform
