#pragma once

#include <any>
#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <typeindex>
#include <typeinfo>
#include <vector>

#include "platform/base/Ref.h"
#include "platform/base/Upcast.h"

namespace platform {

class Component;
class DataAsset;
class Reader;
class Type;
class Writer;

// Finds the counterpart, in a copied tree, of what an original refers to. This one copies no tree.
class Copier {
public:
    virtual ~Copier() = default;
    // The original itself when it was not copied.
    virtual Living* Counterpart(const Living* original) const { return const_cast<Living*>(original); }

    // Data assets are shared with the original, unless a copier says otherwise.
    virtual std::shared_ptr<DataAsset> Counterpart(const std::shared_ptr<DataAsset>& original) const {
        return original;
    }
};

// Hands out services for the fields and parameters of those who ask.
class Services;

// What a value holds when references and optional ones are looked through.
struct Content {
    const std::type_info* type;
    const void* value;  // none when it is absent
};

enum class Injection { None, Required, Optional };

// What the tables know of the C++ type of a value.
struct ValueForm {
    enum class Kind { Plain, Record, Object, Asset, Callback };

    const std::type_info* type;
    Kind kind;
    std::shared_ptr<void> (*make)();
    void (*read)(void* value, Reader& reader);
    void (*write)(const void* value, Writer& writer);
    void (*copy)(void* to, const void* from, const Copier& copier);  // none when it cannot be copied
    bool (*inject)(void* value, Services& services);                 // false when there is no such service
    Injection injection;                                             // whether it is a service by its type
    const Type* (*record)();  // the table of a described record, or none
    Content (*content)(const void* value);
    const ValueForm* (*item)();                  // of a list, or none
    DataAsset& (*ensureDataAsset)(void* value);  // makes a missing one; none where no data asset belongs
};

// A field or property of a type, with the marks that stand beside the description.
class Member {
public:
    std::string name;
    std::string jsonName;
    std::vector<std::string> olderNames;
    const ValueForm* form = nullptr;
    const Type* declaredBy = nullptr;
    Injection injection = Injection::None;
    bool isPublic = false;
    bool isInJson = true;
    std::vector<std::any> marks;

    // Exactly one of them: where the field lies in its owner, or how the property is read and set.
    void* (*field)(void* owner) = nullptr;
    std::function<void(void* owner, void* value)> get;
    std::function<void(void* owner, const void* value)> set;

    ptrdiff_t ownerOffset = 0;  // of the declaring class in the described one

    bool IsProperty() const { return !field; }
    bool IsCalled(std::string_view name) const;  // by one of its names in data

    // Runs on the member's value; what a property's value becomes is set again.
    void Change(void* object, const std::function<void(void* value)>& change) const;
    void Look(const void* object, const std::function<void(const void* value)>& look) const;

    void Copy(void* to, const void* from, const Copier& copier) const;

    // A further mark of the given kind, or none: converters, validation rules.
    template <class Mark>
    const Mark* Find() const {
        for (const std::any& mark : marks)
            if (const Mark* found = std::any_cast<Mark>(&mark)) return found;
        return nullptr;
    }
};

class Method {
public:
    std::string name;
    std::vector<const ValueForm*> parameters;
    bool isInjection = false;
    const Type* declaredBy = nullptr;
    void (*invoke)(void* owner, void** arguments) = nullptr;
    ptrdiff_t ownerOffset = 0;

    // One pointer to a value of the right type for each parameter.
    void Call(void* object, std::span<void*> arguments) const;
};

// The table made from a class's description. Objects are passed as pointers to their most derived class.
class Type {
public:
    explicit Type(const std::type_info& info);
    Type(Type&&);
    ~Type();

    std::string name;  // "Fenn.Input.InputReader"
    const std::type_info* info = nullptr;
    std::vector<const Type*> bases;
    std::vector<Member> members;  // its own first, then those of its bases
    std::vector<Method> methods;
    std::shared_ptr<void> (*make)() = nullptr;  // none for an abstract class
    std::shared_ptr<Component> (*makeComponent)() = nullptr;

    std::string_view SimpleName() const;
    bool IsCalled(std::string_view name) const;  // by either; text after a comma is ignored
    bool IsAbstract() const { return !make; }

    const Member* FindMember(std::string_view name) const;
    const Method* FindMethod(std::string_view name) const;
    std::vector<std::string> MemberNames() const;
    std::vector<std::string> MethodNames() const;

    // By the bases that the descriptions list; itself included.
    bool DerivesFrom(const Type& other) const;

    // Whether it derives from T or implements it, whichever classes the description lists.
    template <class T>
    bool Is() const {
        return HasBase(*info, typeid(T));
    }

    // The object as its base or interface T, or none.
    template <class T>
    T* As(void* object) const {
        return static_cast<T*>(Upcast(object, *info, typeid(T)));
    }
};

}  // namespace platform
