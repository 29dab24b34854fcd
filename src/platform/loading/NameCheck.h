#pragma once

#include <concepts>
#include <functional>
#include <string>

#include "platform/description/Forms.h"

namespace platform {

// Looks at the names in data that are otherwise looked up only when they are needed. Each check gives what is
// wrong with the name, or nothing. The packer sets them; the running app has none.
struct NameCheck {
    std::function<std::string(const std::string& key)> asset;
    std::function<std::string(const std::string& table, const std::string& entry)> text;
    std::function<std::string(const std::string& table, const std::string& entry)> localisedAsset;

    std::function<std::string(const std::string& kind, const std::string& word)> word;
};

// A name that other data declares. Each kind is a type of its own, and says what it is:
//
//     struct VariableName : Word { static constexpr const char* kind = "variable"; };
struct Word : std::string {};

void CheckWord(const std::string& kind, Reader& reader);

template <std::derived_from<Word> Name>
struct Form<Name> {
    static void Read(Name& name, Reader& reader) {
        platform::Read<std::string>(name, reader);
        CheckWord(Name::kind, reader);
    }
    static void Write(const Name& name, Writer& writer) { writer.Text(name); }
};

}  // namespace platform
