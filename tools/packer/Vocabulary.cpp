/*
 * Writes down, as text, the shape of the given types and of what can be reached from them through
 * members, parameters, records and list items. Types and value forms call each other in turn, and
 * two sets of those already seen keep this from repeating or running forever. Names come from
 * type_info, so they are spelled as the compiler does.
 */
#include "tools/packer/Vocabulary.h"

#include <unordered_set>

#include <cxxabi.h>
#include <fmt/format.h>

#include "platform/base/Errors.h"
#include "platform/base/Text.h"
#include "platform/description/Json.h"
#include "platform/description/Reader.h"

namespace packer {

using namespace platform;

// The reader names all choices to whoever gives it something else.
std::string ChoicesOf(const ValueForm& form) {
    if (form.kind != ValueForm::Kind::Plain || !form.make) return {};
    try {
        // No choice may be called "?", as the names are taken from the error this value provokes.
        const Json wrong = "?";
        const ReadingRules rules;
        Reader reader(wrong, rules);
        form.read(form.make().get(), reader);
    } catch (const Error& error) {
        const std::string said = error.what();
        // The 12 is the length of " is none of ", so what follows it is returned, such as "Still,
        // Brisk". This hangs on the reader's wording: any other message, as for a number, gives an
        // empty string.
        if (const size_t at = said.find(" is none of "); at != said.npos) return said.substr(at + 12);
    }
    return {};
}

namespace {

class Vocabulary {
public:
    void Add(const Type& type) {
        // Marked before its members are followed, so a type that contains itself ends here.
        if (!types.insert(&type).second) return;
        text +=
            fmt::format("\n{}{}:{}", type.name, type.IsAbstract() ? " (abstract)" : "", BasesOf(*type.info));
        // Forms are collected first and followed only after the loops, because they append lines
        // to the same text and would split this one.
        std::vector<const ValueForm*> used;
        for (const Member& member : type.members) {
            text +=
                fmt::format("; {} {}", member.form->type->name(), member.isInJson ? member.jsonName : "-");
            for (const std::string& name : member.olderNames) text += "|" + name;
            used.push_back(member.form);
        }
        for (const Method& method : type.methods) {
            text += fmt::format("; {}(", method.name);
            for (const ValueForm* const parameter : method.parameters) {
                text += fmt::format(" {}", parameter->type->name());
                used.push_back(parameter);
            }
        }
        for (const ValueForm* const form : used) Add(*form);
    }

    std::string text;

private:
    // Interfaces among them, which no description lists.
    static std::string BasesOf(const std::type_info& type);

    // A record in a map shows only where it is registered.
    void Add(const ValueForm& form) {
        if (!forms.insert(&form).second) return;
        if (const std::string choices = ChoicesOf(form); !choices.empty())
            text += fmt::format("\n{}: {}", form.type->name(), choices);
        if (const Type* const record = form.record()) Add(*record);
        if (const ValueForm* const item = form.item()) Add(*item);
    }

    std::unordered_set<const Type*> types;
    std::unordered_set<const ValueForm*> forms;
};

// Relies on the type_info classes of the Itanium C++ ABI: one for a single plain base, one for
// several or virtual bases. A class without bases matches neither and adds nothing. If C derives
// from B and B from A, C gets B, then A.
std::string Vocabulary::BasesOf(const std::type_info& type) {
    if (const auto* const one = dynamic_cast<const abi::__si_class_type_info*>(&type))
        return fmt::format(" {}{}", one->__base_type->name(), BasesOf(*one->__base_type));
    std::string names;
    if (const auto* const several = dynamic_cast<const abi::__vmi_class_type_info*>(&type))
        for (unsigned i = 0; i < several->__base_count; ++i) {
            const std::type_info& base = *several->__base_info[i].__base_type;
            names += fmt::format(" {}{}", base.name(), BasesOf(base));
        }
    return names;
}

}  // namespace

std::string VocabularyOf(std::span<const Type* const> types) {
    Vocabulary vocabulary;
    for (const Type* const type : types) vocabulary.Add(*type);
    return std::move(vocabulary.text);
}

}  // namespace packer
