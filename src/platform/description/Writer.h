#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include <nlohmann/json_fwd.hpp>

namespace platform {

using Json = nlohmann::ordered_json;

class Converter;
class Member;
class Type;

struct WritingRules {
    bool enumerationNames = false;    // else numbers
    bool nullMembers = true;          // written as null, else left out
    bool complexKeysAsPairs = false;  // a map whose keys are neither text nor numbers becomes a list of pairs
    std::vector<std::shared_ptr<const Converter>> converters;
    std::function<std::vector<const Member*>(const Type&)> members;  // all in JSON, when not set
};

// A C++ value on its way into a JSON document.
class Writer {
public:
    Writer(Json& target, const WritingRules& rules) : target(&target), rules(&rules) {}

    void Null();
    void Bool(bool value);
    void Whole(int64_t value);
    void Unsigned(uint64_t value);
    void Decimal(double value);  // what JSON has no number for, as text: "NaN", "-Infinity"
    void Decimal(float value);   // 0.1f as 0.1
    void Text(std::string_view value);
    void Value(const Json& value);

    void BeginList();
    void BeginRecord();
    void Item(const std::function<void(Writer&)>& write);
    void MemberNamed(std::string_view name, const std::function<void(Writer&)>& write);

    // Writes an object that others may refer to; left out, with its member name, when it is being written
    // already further up the path.
    void Once(const void* object, const std::function<void()>& write);

    const WritingRules& Rules() const { return *rules; }
    bool IsRoot() const { return !parent; }

private:
    Writer(Json& target, const Writer& parent)
        : target(&target), rules(parent.rules), parent(&parent), object(parent.object) {}

    Json* target;
    const WritingRules* rules;
    const Writer* parent = nullptr;
    const void* object = nullptr;  // the innermost one being written
    bool leftOut = false;
};

}  // namespace platform
