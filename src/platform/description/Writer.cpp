/*
 * Turns C++ values into JSON through a chain of short-lived writers. Item and MemberNamed each
 * lend their callback a child writer over a local Json, then move the finished value into the list
 * or record that BeginList or BeginRecord has put in place. A child shares its parent's rules and
 * points back to it, so it must not outlive the callback.
 */
#include "platform/description/Writer.h"

#include <charconv>
#include <cmath>

#include "platform/description/Json.h"

namespace platform {

void Writer::Null() { *target = nullptr; }
void Writer::Bool(bool value) { *target = value; }
void Writer::Whole(int64_t value) { *target = value; }
void Writer::Unsigned(uint64_t value) { *target = value; }
void Writer::Text(std::string_view value) { *target = value; }
void Writer::Value(const Json& value) { *target = value; }

void Writer::Decimal(double value) {
    if (std::isfinite(value))
        *target = value;
    else
        Text(std::isnan(value) ? "NaN" : value > 0 ? "Infinity" : "-Infinity");
}

void Writer::Decimal(float value) {
    if (!std::isfinite(value)) return Decimal(double(value));
    char digits[32];
    // The float's shortest digits are read back as a double: 0.1f gives "0.1" and is stored as
    // 0.1, where plain widening would store 0.10000000149.
    const auto written = std::to_chars(digits, digits + sizeof digits, value);
    double wide = value;
    std::from_chars(digits, written.ptr, wide);
    *target = wide;
}

void Writer::BeginList() { *target = Json::array(); }
void Writer::BeginRecord() { *target = Json::object(); }

void Writer::Item(const std::function<void(Writer&)>& write) {
    Json item;
    Writer writer(item, *this);
    write(writer);
    if (!writer.leftOut) target->push_back(std::move(item));
}

void Writer::MemberNamed(std::string_view name, const std::function<void(Writer&)>& write) {
    Json member;
    Writer writer(member, *this);
    write(writer);
    if (writer.leftOut || (member.is_null() && !rules->nullMembers)) return;
    (*target)[std::string(name)] = std::move(member);
}

void Writer::Once(const void* written, const std::function<void()>& write) {
    // Only the path up to the root is searched, so a cycle is cut while the same object may still
    // be written again in a sibling.
    for (const Writer* above = parent; above; above = above->parent)
        if (above->object == written) {
            leftOut = true;
            return;
        }
    object = written;
    write();
}

}  // namespace platform
