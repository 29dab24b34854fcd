#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include <nlohmann/json_fwd.hpp>

#include "platform/base/Errors.h"
#include "platform/base/Ref.h"

namespace platform {

using Json = nlohmann::ordered_json;

class Asset;
class Converter;
class Member;
class Reader;
class Type;

// What references in data mean: objects of the same file, parts of other templates, assets.
class References {
public:
    virtual ~References() = default;

    // The object or component that `text` names and that `fits`; none, with a problem reported, when there is
    // none.
    virtual Ref<Living> FindLiving(const std::string& text, const std::function<bool(Living&)>& fits,
                                   const std::string& wanted) = 0;

    // The component that is written down here instead of being named; an error where none can be.
    virtual Ref<Living> ReadPart(Reader& reader, const std::function<bool(Living&)>& fits,
                                 const std::string& wanted);
    virtual std::shared_ptr<Asset> FindAsset(const std::string& key) = 0;
};

// Errors of one file, gathered so that all of them are told at once.
using Problems = std::vector<std::string>;

struct ReadingRules {
    enum class Unknown { Skipped, Reported };

    Unknown unknownMembers = Unknown::Skipped;
    bool ignoreCase = true;  // for members whose exact name is missing
    bool citesText = true;   // in errors; never for what may be secret
    std::vector<std::shared_ptr<const Converter>> converters;
    std::function<std::vector<const Member*>(const Type&)> members;  // all in JSON, when not set

    References* references = nullptr;
    Problems* problems = nullptr;  // gathers errors and reads on; without it the first one is thrown
};

// A value in a JSON document on its way into a C++ value.
class Reader {
public:
    enum class Kind { Null, Bool, Whole, Decimal, Text, List, Record };

    Reader(const Json& value, const ReadingRules& rules, std::string place = {});

    Kind GetKind() const;
    bool IsNull() const { return GetKind() == Kind::Null; }

    // Each takes what it can mean (a number in quotes is a number) and fails with the path for the rest.
    bool Bool() const;
    int64_t Whole(int64_t low, int64_t high) const;
    uint64_t Unsigned() const;
    double Decimal() const;
    std::string Text() const;

    size_t Size() const;                                           // of a list or record
    void ForEach(const std::function<void(Reader&)>& read) const;  // of a list
    void ForEachMember(const std::function<void(const std::string& name, Reader&)>& read) const;
    void ForEachEntry(const std::function<void(const std::string& key, Reader&)>& read) const;  // of a map
    std::optional<Reader> Find(std::string_view name) const;

    // "$type", when it is the first member.
    std::string TypeName() const;

    const Json& Value() const { return *value; }
    const ReadingRules& Rules() const { return *rules; }

    std::string Place() const;                         // "Balloon.strings[2].colour"
    std::string Cited(const std::string& text) const;  // in quotes, or "this"
    [[noreturn]] void Fail(const std::string& what) const;

    // Runs `read`; an error is thrown on, or gathered where the rules say so.
    void Guard(const std::function<void()>& read) const;
    void Report(const std::string& what) const;

private:
    Reader(const Json& value, const Reader& parent, std::string_view name, size_t index = 0);

    const Json* value;
    const ReadingRules* rules;
    const Reader* parent = nullptr;
    std::string root;
    std::string_view name;
    size_t index = 0;
};

}  // namespace platform
