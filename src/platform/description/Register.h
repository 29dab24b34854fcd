/*
 * Builds the table of a class from its Boost.Describe description. The macros run while the
 * program loads but only hand the address of TypeOf to the registry; the first call of TypeOf
 * makes the Type and fills it. AddMembers and AddMethods list the class's own fields and methods
 * in the order of the description, then a Mark function, if there is one, changes those entries or
 * adds properties, and AddBases appends what the bases have. Marks finds an entry by its position
 * in the description, so this order has to stay.
 */
#pragma once

#include <algorithm>

#include <boost/describe/bases.hpp>
#include <boost/describe/members.hpp>
#include <boost/preprocessor/cat.hpp>

#include "platform/base/Text.h"
#include "platform/description/Forms.h"
#include "platform/description/Registry.h"
#include "platform/description/WireNames.h"

// Makes the table of a described class, and puts it into the registry:
//
//     PLATFORM_REGISTER(Fenn::Input::InputReader)
//
// in the class's .cpp file, or several of them in one list. A record whose JSON names follow a server's rule
// says which:
//
//     PLATFORM_REGISTER_NAMED(Camel, Fenn::GamingService::Users::FullUserInfo)
//
// What the description cannot say stands in a friend function beside it, only for
// the members that need it:
//
//     BOOST_DESCRIBE_CLASS(Zone, (platform::Behaviour), (Open), (), (label))
//     friend void Mark(platform::Marks<Zone>& marks) { marks(&Zone::label).Formerly("title"); }

#define PLATFORM_REGISTER(...)                                                 \
    [[maybe_unused]] static const bool BOOST_PP_CAT(registered, __COUNTER__) = \
        ::platform::tables::Register<__VA_ARGS__>();

// Registry::Add returns nothing, so the comma operator supplies the value for the bool. The naming
// goes in together with the maker, because JsonName looks for it as soon as the table is filled.
#define PLATFORM_REGISTER_NAMED(naming, ...)                                              \
    [[maybe_unused]] static const bool BOOST_PP_CAT(registered, __COUNTER__) =            \
        (::platform::Registry::Add(typeid(__VA_ARGS__), &::platform::TypeOf<__VA_ARGS__>, \
                                   &::platform::WireNames::naming),                       \
         true);

namespace platform {

template <class T>
std::shared_ptr<Component> MakeComponent();  // Component.h

// Marks one member.
class MemberMarks {
public:
    explicit MemberMarks(Member& member) : member(&member) {}

    MemberMarks& JsonName(std::string name) {
        member->jsonName = std::move(name);
        return *this;
    }
    MemberMarks& NotInJson() {
        member->isInJson = false;
        return *this;
    }
    MemberMarks& Formerly(std::string olderName) {
        member->olderNames.push_back(std::move(olderName));
        return *this;
    }

    // A mark of any other kind, to be found again by its type.
    template <class Mark>
    MemberMarks& With(Mark mark) {
        member->marks.emplace_back(std::move(mark));
        return *this;
    }

private:
    // Points into the type's vector of members, which grows with each Property and may then move;
    // a chain of marks has to end before the next property is added.
    Member* member;
};

class MethodMarks {
public:
    explicit MethodMarks(Method& method) : method(&method) {}
    // Called with the others, though it asks for no service.
    void InjectionMethod() { method->isInjection = true; }

private:
    Method* method;
};

template <class T>
class Marks {
public:
    explicit Marks(Type& type) : type(&type) {}

    // A field or method that the description lists.
    template <class Pointer>
    auto operator()(Pointer pointer) {
        // The position in the description is also the index in the vector, as nothing stands
        // before the class's own entries.
        if constexpr (std::is_member_function_pointer_v<Pointer>)
            return MethodMarks(type->methods[PlaceOf<boost::describe::mod_function>(pointer)]);
        else
            return MemberMarks(type->members[PlaceOf<0>(pointer)]);
    }

    // A value that is read and set through methods; it is filled and read like a field. Without a setter it
    // only goes out.
    template <class Value, class Getter, class Setter = std::nullptr_t>
    MemberMarks Property(std::string name, Getter getter, Setter setter = nullptr) {
        Member property;
        property.name = property.jsonName = std::move(name);
        property.form = &FormOf<Value>();
        property.declaredBy = type;
        property.isPublic = true;
        property.get = [getter](void* owner, void* value) {
            *static_cast<Value*>(value) = std::invoke(getter, *static_cast<T*>(owner));
        };
        // Without a setter `set` stays empty, and Member::Change then drops the changed value.
        if constexpr (!std::is_same_v<Setter, std::nullptr_t>)
            property.set = [setter](void* owner, const void* value) {
                std::invoke(setter, *static_cast<T*>(owner), *static_cast<const Value*>(value));
            };
        type->members.push_back(std::move(property));
        return MemberMarks(type->members.back());
    }

private:
    // Gives the position of a pointer in the description: for the third listed field it is 2. Only
    // the class's own members are searched, so a mark on an inherited one ends in the error.
    template <unsigned kind, class Pointer>
    static size_t PlaceOf(Pointer pointer) {
        size_t place = 0, found = size_t(-1);
        boost::mp11::mp_for_each<
            boost::describe::describe_members<T, boost::describe::mod_any_access | kind>>(
            [&](auto descriptor) {
                // Pointers of different types cannot be compared, so the type is tested at compile
                // time; the count goes on for the others too.
                if constexpr (std::is_same_v<decltype(descriptor.pointer), const Pointer>)
                    if (descriptor.pointer == pointer) found = place;
                ++place;
            });
        if (found == size_t(-1))
            throw ArgumentError("A mark of " + TypeName(typeid(T)) + " is on no listed member");
        return found;
    }

    Type* type;
};

namespace tables {

// The owner has to point to the T itself, so Member::ownerOffset is added before the call. The
// casts through const let const fields pass too.
template <class D, class T>
void* Field(void* owner) {
    return const_cast<void*>(static_cast<const void*>(&(static_cast<T*>(owner)->*D::pointer)));
}

template <class Pointer>
struct Signature;
template <class R, class C, class... A>
struct Signature<R (C::*)(A...)> {
    // A parameter of type const std::string& gets the form of std::string, since the arguments are
    // kept as plain values.
    static std::vector<const ValueForm*> Parameters() { return {&FormOf<std::decay_t<A>>()...}; }

    // Each entry of `arguments` must point to a value of the decayed parameter type, in the order
    // of the parameters. What the method returns is dropped.
    template <class D, class T>
    static void Invoke(void* owner, void** arguments) {
        [&]<size_t... i>(std::index_sequence<i...>) {
            static_cast<void>(
                (static_cast<T*>(owner)->*D::pointer)(*static_cast<std::decay_t<A>*>(arguments[i])...));
        }(std::index_sequence_for<A...>());
    }
};
// const and noexcept are part of a method's type, so each combination needs its own
// specialization, which takes everything from the plain one.
template <class R, class C, class... A>
struct Signature<R (C::*)(A...) const> : Signature<R (C::*)(A...)> {};
template <class R, class C, class... A>
struct Signature<R (C::*)(A...) noexcept> : Signature<R (C::*)(A...)> {};
template <class R, class C, class... A>
struct Signature<R (C::*)(A...) const noexcept> : Signature<R (C::*)(A...)> {};

template <class D>
using SignatureOf = Signature<std::remove_const_t<decltype(D::pointer)>>;

// What a description says of a field and of a method.
struct FieldFacts {
    const char* name;
    const ValueForm* form;
    bool isPublic;
    void* (*field)(void* owner);
};
struct MethodFacts {
    const char* name;
    std::vector<const ValueForm*> (*parameters)();
    void (*invoke)(void* owner, void** arguments);
};
void Add(Type& type, std::span<const FieldFacts> fields);
void Add(Type& type, std::span<const MethodFacts> methods);

template <class T>
void AddMembers(Type& type) {
    using namespace boost::describe;
    [&]<class... D>(boost::mp11::mp_list<D...>) {
        const std::array<FieldFacts, sizeof...(D)> fields = {
            {{D::name, &FormOf<std::remove_cvref_t<decltype(std::declval<T&>().*D::pointer)>>(),
              bool(D::modifiers & mod_public), &Field<D, T>}...}};
        Add(type, fields);
    }(boost::mp11::mp_rename<describe_members<T, mod_any_access>, boost::mp11::mp_list>());
}

template <class T>
void AddMethods(Type& type) {
    using namespace boost::describe;
    [&]<class... D>(boost::mp11::mp_list<D...>) {
        const std::array<MethodFacts, sizeof...(D)> methods = {
            {{D::name, &SignatureOf<D>::Parameters, &SignatureOf<D>::template Invoke<D, T>}...}};
        Add(type, methods);
    }(boost::mp11::mp_rename<describe_members<T, mod_any_access | mod_function>, boost::mp11::mp_list>());
}

void AddInherited(Type& type, const Type& base, ptrdiff_t offset);

template <class T>
void AddBases(Type& type) {
    boost::mp11::mp_for_each<boost::describe::describe_bases<T, boost::describe::mod_any_access>>(
        [&](auto descriptor) {
            using Base = typename decltype(descriptor)::type;
            // Storage of the right size and alignment in which no T is ever made. The cast to the
            // base only serves to learn its distance from the start, such as 16 bytes for a base
            // that lies behind another of 16.
            alignas(T) static std::byte place[sizeof(T)];
            const Base* const base = reinterpret_cast<const T*>(place);
            AddInherited(type, TypeOf<Base>(), reinterpret_cast<const std::byte*>(base) - place);
        });
}

template <class... T>
bool Register();

template <class T>
Type MakeTable() {
    Type type(typeid(T));
    // Type::IsAbstract asks whether `make` is empty, so a class without a default constructor
    // counts as abstract too.
    if constexpr (!std::is_abstract_v<T> && std::is_default_constructible_v<T>) {
        type.make = &MakeValue<T>;
        if constexpr (std::is_base_of_v<Component, T>) type.makeComponent = &MakeComponent<T>;
    }
    return type;
}

}  // namespace tables

template <class T>
const Type& TypeOf() {
    static Type type = tables::MakeTable<T>();
    static const bool isFilled = [] {  // apart, as a record may hold itself in a list
        tables::AddMembers<T>(type);
        tables::AddMethods<T>(type);
        // Mark is found through its argument, as a friend of T; a class without one skips this
        // step.
        if constexpr (requires(Marks<T>& marks) { Mark(marks); }) {
            Marks<T> marks(type);
            Mark(marks);
        }
        tables::AddBases<T>(type);
        return true;
    }();
    static_cast<void>(isFilled);
    return type;
}

template <class... T>
bool tables::Register() {
    (Registry::Add(typeid(T), &TypeOf<T>), ...);
    return true;
}

}  // namespace platform
