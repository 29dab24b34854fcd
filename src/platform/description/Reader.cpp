/*
 * Turns a value of a parsed JSON document into C++ values and tells where it stood when it does
 * not fit. A Reader owns nothing of the document: it points at its value, at the shared rules and,
 * below the root, at the reader it came from. The iterating methods and Find make readers one
 * level down, and Place builds the path for a message by walking back up. Fail throws, while Guard
 * and Report gather the message in the rules' list of problems, if there is one, so that reading
 * can go on.
 */
#include "platform/description/Reader.h"

#include <charconv>
#include <cmath>

#include <fmt/format.h>

#include "platform/base/Text.h"
#include "platform/description/Json.h"

namespace platform {

Ref<Living> References::ReadPart(Reader& reader, const std::function<bool(Living&)>&, const std::string&) {
    reader.Fail("a component can only be named here");
}

Reader::Reader(const Json& value, const ReadingRules& rules, std::string place)
    : value(&value), rules(&rules), root(std::move(place)) {}

// The child keeps the parent's address and only a view of its name, so neither may go away while
// the child is in use.
Reader::Reader(const Json& value, const Reader& parent, std::string_view name, size_t index)
    : value(&value), rules(parent.rules), parent(&parent), name(name), index(index) {}

Reader::Kind Reader::GetKind() const {
    switch (value->type()) {
        case Json::value_t::boolean:
            return Kind::Bool;
        case Json::value_t::number_integer:
        case Json::value_t::number_unsigned:
            return Kind::Whole;
        case Json::value_t::number_float:
            return Kind::Decimal;
        case Json::value_t::string:
            return Kind::Text;
        case Json::value_t::array:
            return Kind::List;
        case Json::value_t::object:
            return Kind::Record;
        default:
            return Kind::Null;
    }
}

bool Reader::Bool() const {
    if (value->is_boolean()) return value->get<bool>();
    if (value->is_number_integer()) return value->get<int64_t>() != 0;
    if (value->is_string() && EqualIgnoringCase(value->get_ref<const std::string&>(), "true")) return true;
    if (value->is_string() && EqualIgnoringCase(value->get_ref<const std::string&>(), "false")) return false;
    Fail("true or false is expected");
}

template <class Number>
static bool ParseNumber(const Json& text, Number& number) {
    if (!text.is_string()) return false;
    const std::string& digits = text.get_ref<const std::string&>();
    // from_chars skips no blanks and stops at the first character it cannot use, so the end is
    // compared too: "12" gives 12, while "12px" and " 12" fail.
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    return error == std::errc() && end == digits.data() + digits.size();
}

// A decimal without a fraction passes: 3.0 gives 3, but 3.5 fails. The limit of 9e15 lies just
// under 2^53, up to which a double holds every whole number exactly.
int64_t Reader::Whole(int64_t low, int64_t high) const {
    int64_t number = 0;
    // Comes first because is_number_integer is also true for unsigned numbers, and one above
    // INT64_MAX would turn negative when read as int64_t.
    if (value->is_number_unsigned() && value->get<uint64_t>() > uint64_t(INT64_MAX))
        Fail("the number is out of range");
    else if (value->is_number_integer())
        number = value->get<int64_t>();
    else if (value->is_number_float() && value->get<double>() == std::floor(value->get<double>()) &&
             std::abs(value->get<double>()) < 9e15)
        number = int64_t(value->get<double>());
    else if (!ParseNumber(*value, number))
        Fail("a whole number is expected");
    if (number < low || number > high) Fail("the number is out of range");
    return number;
}

uint64_t Reader::Unsigned() const {
    if (value->is_number_unsigned()) return value->get<uint64_t>();
    return uint64_t(Whole(0, INT64_MAX));
}

double Reader::Decimal() const {
    double number = 0;
    if (value->is_number()) return value->get<double>();
    if (!ParseNumber(*value, number)) Fail("a number is expected");
    return number;
}

std::string Reader::Text() const {
    if (value->is_string()) return value->get<std::string>();
    // Numbers and booleans become their JSON spelling, such as 12 or true. Null is kept out, or it
    // would read as the text "null".
    if (value->is_primitive() && !value->is_null()) return value->dump();
    Fail("text is expected");
}

size_t Reader::Size() const { return value->size(); }

void Reader::ForEach(const std::function<void(Reader&)>& read) const {
    if (!value->is_array()) Fail("a list is expected");
    size_t i = 0;
    for (const Json& item : *value) {
        Reader reader(item, *this, {}, i++);
        read(reader);
    }
}

void Reader::ForEachMember(const std::function<void(const std::string&, Reader&)>& read) const {
    if (!value->is_object()) Fail("a record is expected");
    for (const auto& [memberName, member] : value->items()) {
        Reader reader(member, *this, memberName);
        read(memberName, reader);
    }
}

void Reader::ForEachEntry(const std::function<void(const std::string&, Reader&)>& read) const {
    if (!value->is_object()) Fail("a record is expected");
    size_t i = 0;
    for (const auto& [key, entry] : value->items()) {
        // The keys of a map are data and may be secret, so without citesText the path shows the
        // entry's position instead, such as [0].
        Reader reader(entry, *this, rules->citesText ? std::string_view(key) : std::string_view(), i++);
        read(key, reader);
    }
}

std::optional<Reader> Reader::Find(std::string_view member) const {
    if (!value->is_object()) return std::nullopt;
    for (auto it = value->begin(); it != value->end(); ++it)
        if (it.key() == member) return Reader(it.value(), *this, it.key());
    return std::nullopt;
}

std::string Reader::TypeName() const {
    if (!value->is_object() || value->empty() || value->begin().key() != "$type") return {};
    const Json& type = value->front();
    return type.is_string() ? type.get<std::string>() : std::string();
}

std::string Reader::Place() const {
    if (!parent) return root;
    std::string place = parent->Place();
    // List items have no name and get their index without a dot: the root Zone, then items, its
    // first item and label give Zone.items[0].label.
    if (name.empty()) return place + fmt::format("[{}]", index);
    if (!place.empty() && place.back() != ' ') place += '.';
    return place.append(name);
}

std::string Reader::Cited(const std::string& text) const {
    return rules->citesText ? "'" + text + "'" : "this";
}

void Reader::Fail(const std::string& what) const {
    const std::string place = Place();
    throw FormatError(place.empty() ? what : place + ": " + what);
}

void Reader::Report(const std::string& what) const {
    if (!rules->problems) Fail(what);
    rules->problems->push_back(Place() + ": " + what);
}

void Reader::Guard(const std::function<void()>& read) const {
    if (!rules->problems) return read();
    try {
        read();
    } catch (const Error& error) {
        // An error from Fail already carries its path, so none is added. What `read` had set
        // before the error stays set.
        rules->problems->push_back(error.what());
    }
}

}  // namespace platform
