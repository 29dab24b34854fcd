/*
 * Keeps a maker function for each registered type and finds its table by type or by name. Add only
 * stores the function; a lookup calls it, and the first call builds the table. Lookups by name use
 * two indexes that SortNames derives from the makers, so it has to run before either of them is
 * read.
 */
#include "platform/description/Registry.h"

#include <map>
#include <typeindex>
#include <unordered_map>

#include <fmt/format.h>

#include "platform/base/Errors.h"
#include "platform/base/Text.h"

namespace platform {

namespace {

// Filled while the program loads and only read from then on, but for the names, which are sorted at the first
// question.
struct Book {
    std::unordered_map<std::type_index, Registry::Maker> makers;
    std::unordered_map<std::type_index, Registry::Naming> namings;
    std::map<std::string, Registry::Maker, std::less<>> byName;
    std::multimap<std::string, std::string, std::less<>> fullNames;  // by simple name

    // Made at the first call, so it is there for registrations from other files, in whatever order
    // those are initialised.
    static Book& Get() {
        static Book book;
        return book;
    }

    void SortNames() {
        // Equal sizes mean that nothing was added since the last sorting; otherwise both indexes
        // are built anew.
        if (byName.size() == makers.size()) return;
        byName.clear();
        fullNames.clear();
        for (const auto& [type, maker] : makers) {
            std::string name = platform::TypeName(type.name());
            fullNames.emplace(SimpleName(name), name);
            byName.emplace(std::move(name), maker);
        }
    }
};

}  // namespace

void Registry::Add(const std::type_info& type, Maker maker, Naming naming) {
    // emplace keeps the first entry, so a second registration of the same type changes nothing.
    Book::Get().makers.emplace(type, maker);
    if (naming) Book::Get().namings.emplace(type, naming);
}

std::string Registry::JsonName(const std::type_info& type, const char* member) {
    const auto found = Book::Get().namings.find(type);
    return found == Book::Get().namings.end() ? member : found->second(member);
}

const Type* Registry::Find(const std::type_info& type) {
    const auto found = Book::Get().makers.find(type);
    return found == Book::Get().makers.end() ? nullptr : &found->second();
}

const Type* Registry::Find(std::string_view name) {
    Book& book = Book::Get();
    book.SortNames();
    name = name.substr(0, name.find(','));
    if (const auto found = book.byName.find(name); found != book.byName.end()) return &found->second();
    const auto [first, last] = book.fullNames.equal_range(name);
    // A simple name counts only if exactly one type has it; for several, Get lists them in its
    // error.
    if (first == last || std::next(first) != last) return nullptr;
    return &book.byName.find(first->second)->second();
}

const Type& Registry::Get(std::string_view name) {
    if (const Type* type = Find(name)) return *type;
    std::vector<std::string> names;
    std::string twins;
    // Find has sorted the names already. A name with a dot is compared with full names for the
    // suggestion, one without a dot with simple names.
    for (const auto& [simple, full] : Book::Get().fullNames) {
        names.push_back(name.find('.') == std::string_view::npos ? simple : full);
        if (simple == name) twins += (twins.empty() ? "" : ", ") + full;
    }
    if (!twins.empty()) throw ArgumentError(fmt::format("'{}' could be any of {}", name, twins));
    throw ArgumentError(fmt::format("there is no type '{}'{}", name, DidYouMean(name, names)));
}

std::vector<const Type*> Registry::All() {
    Book::Get().SortNames();
    std::vector<const Type*> all;
    for (const auto& [name, maker] : Book::Get().byName) all.push_back(&maker());
    return all;
}

}  // namespace platform
