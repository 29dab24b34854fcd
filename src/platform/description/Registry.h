#pragma once

#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "platform/description/Type.h"

namespace platform {

// All described types, by name. They enter it with one line in their .cpp file, `PLATFORM_REGISTER(Name)`
// (Register.h); their tables are made when somebody first asks for them.
class Registry {
public:
    using Maker = const Type& (*)();

    // What JSON calls a member, when a record's names follow a rule (WireNames.h).
    using Naming = std::string (*)(std::string_view member);

    static void Add(const std::type_info& type, Maker maker, Naming naming = nullptr);
    static std::string JsonName(const std::type_info& type, const char* member);

    // By full name ("Fenn.Input.InputReader"; text after a comma is ignored), or by a simple one that only
    // one type has.
    static const Type* Find(std::string_view name);
    static const Type* Find(const std::type_info& type);

    // As Find, or an error that names the nearest type.
    static const Type& Get(std::string_view name);

    static std::vector<const Type*> All();

    // The concrete types that derive from T or implement it, T itself included.
    template <class T>
    static std::vector<const Type*> DerivedFrom() {
        std::vector<const Type*> derived;
        for (const Type* type : All())
            if (!type->IsAbstract() && type->Is<T>()) derived.push_back(type);
        return derived;
    }
};

}  // namespace platform
