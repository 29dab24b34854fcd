/*
 * Writes a plain text page about a described type, and further pages for records that its fields
 * hold. Names, kinds and callable methods come from the type's description, defaults from an
 * example object made on the spot, and explanations from the comments in the source files.
 * `Declaration` finds those comments by the layout of the lines, not by parsing C++, so it relies
 * on how the code is formatted. `Manual` keeps the list of types still to be told, which grows
 * while pages are written.
 */
#include "tools/packer/Manual.h"

#include <algorithm>
#include <array>
#include <map>
#include <optional>
#include <regex>

#include <fmt/format.h>

#include "platform/base/Files.h"
#include "platform/base/Text.h"
#include "platform/description/Forms.h"
#include "platform/description/Json.h"
#include "platform/description/Records.h"
#include "platform/scenes/SceneBuilder.h"
#include "tools/packer/Vocabulary.h"

namespace packer {

using namespace platform;

namespace {

std::string Trimmed(std::string_view text) {
    const size_t start = text.find_first_not_of(" \t");
    return start == text.npos ? ""
                              : std::string(text.substr(start, text.find_last_not_of(" \t") + 1 - start));
}

// The class as it is written, with the lines above it.
class Declaration {
public:
    // Searches the files under `source` until `Take` accepts a declaration. When none fits,
    // `lines` stays empty, and both forms of `About` give nothing.
    Declaration(const Type& type, const std::filesystem::path& source) {
        const std::string name(type.SimpleName());
        // The whole line has to match, so the head must begin in the first column and have its
        // opening brace on the same line.
        const std::regex head("(class|struct) " + name + R"(( final)?( :.*)? \{.*)");
        for (const auto& entry : std::filesystem::recursive_directory_iterator(source)) {
            if (!entry.is_regular_file()) continue;
            const std::string text = ReadFile(entry.path()).value_or("");
            // A cheap test first, so that files without the name are not split and matched line by
            // line.
            if (text.find(" " + name + " ") == text.npos) continue;
            const std::vector<std::string_view> file = Split(text, '\n');
            for (size_t i = 0; i < file.size(); ++i)
                if (std::regex_match(file[i].begin(), file[i].end(), head) && Take(file, i, type)) return;
        }
    }

    std::string About() const { return CommentAbove(start); }

    // Behind the field, with the lines in which that goes on, or above it.
    std::string About(const std::string& field) const {
        // In "float scale = 1;  // pixels" the first group takes " = 1" and the third "pixels".
        const std::regex declared(R"(.*[ >&*])" + field + R"(( = .*|\{.*)?;(\s*//\s*(.*))?)");
        for (size_t i = start; i < lines.size(); ++i) {
            std::smatch found;
            if (!std::regex_match(lines[i], found, declared)) continue;
            std::string words = found[3];
            if (words.empty()) return CommentAbove(i);
            // A comment line at least eight spaces in goes on from the words behind the field. One
            // that is four spaces in belongs to the next field.
            while (++i < lines.size() && lines[i].starts_with("        ") && Comment(lines[i]))
                words += " " + *Comment(lines[i]);
            return words;
        }
        return {};
    }

private:
    // Several classes may have this name: the right one describes the same fields.
    bool Take(const std::vector<std::string_view>& file, size_t head, const Type& type) {
        size_t end = head;
        while (end < file.size() && !file[end].starts_with("}")) ++end;
        std::string body;
        for (size_t i = head; i < end; ++i) body += std::string(file[i]) + "\n";
        // Inherited fields are written in another class, so they are not asked for here.
        for (const Member& member : type.members)
            if (member.declaredBy == &type && body.find(member.name) == body.npos) return false;
        // Comment lines right above the head are kept as well. With two of them `start` becomes 2,
        // the place of the head in `lines`.
        size_t first = head;
        while (first > 0 && file[first - 1].starts_with("//")) --first;
        for (size_t i = first; i < end; ++i) lines.emplace_back(file[i]);
        start = head - first;
        return true;
    }

    // No value means that the line is no comment. A bare "//" gives an empty text instead, so that
    // it does not end a block in `CommentAbove`.
    static std::optional<std::string> Comment(const std::string& line) {
        const std::string words = Trimmed(line);
        if (!words.starts_with("//")) return std::nullopt;
        return words.size() > 3 ? words.substr(3) : "";
    }

    std::string CommentAbove(size_t line) const {
        if (line >= lines.size()) return {};
        const size_t indent = lines[line].find_first_not_of(' ');
        // Climbs while the comments stand in the same column as the declaration. A remark that
        // goes on from behind the previous field is further in, and so is not taken for this one.
        size_t first = line;
        while (first > 0 && Comment(lines[first - 1]) && lines[first - 1].find('/') == indent) --first;
        std::string words;
        for (; first < line; ++first) words += (words.empty() ? "" : "\n") + *Comment(lines[first]);
        return words;
    }

    std::vector<std::string> lines;
    size_t start = 0;
};

// "list of Operation"
std::string KindOf(const ValueForm& form) {
    if (const ValueForm* const item = form.item()) return "list of " + KindOf(*item);
    std::string name = TypeName(*form.type);
    if (name.find("basic_string") != name.npos) return "text";
    // Wrappers are peeled off one after another, and then the namespaces go:
    // "Ref<platform.Sprite>" becomes "platform.Sprite", and that "Sprite".
    static const std::regex wrapper(R"(^(Ref|std\.shared_ptr|std\.optional)<(.*?)(const)?\s*>$)");
    std::smatch found;
    while (std::regex_match(name, found, wrapper)) name = std::string(found[2]);
    return std::regex_replace(name, std::regex(R"(((\w+|\(anonymous namespace\))\.)+)"), "");
}

// As people write it: "[0, 1]" for a record of x and y, "1" for 1.0.
std::string Shortened(const Json& value) {
    // `g` keeps up to six significant digits and drops zeros at the end.
    if (value.is_number_float()) return fmt::format("{:g}", value.get<double>());
    if (!value.is_object()) return value.dump();
    if (value.contains("r")) return "\"" + FromJson<Colour>(value).ToText() + "\"";
    std::vector<std::string> numbers;
    if (value.contains("x"))
        for (const Json& number : value) numbers.push_back(Shortened(number));
    // A record with neither "r" nor "x" gives nothing. `WriteFields` then shows its kind, and
    // `TellLater` sees to a page for it.
    return numbers.empty() ? "" : fmt::format("[{}]", fmt::join(numbers, ", "));
}

// Nothing where the kind says more.
std::string DefaultOf(const Member& member, const void* owner) {
    const ValueForm& form = *member.form;
    const bool isValue = form.kind == ValueForm::Kind::Plain || form.kind == ValueForm::Kind::Record;
    // `owner` is null for a type of which no example can be made.
    if (!owner || !isValue || form.item()) return {};
    std::string text;
    member.Look(owner, [&](const void* value) {
        const WritingRules rules{.enumerationNames = true};
        Json json;
        Writer writer(json, rules);
        form.write(value, writer);
        text = json.is_null() ? "" : Shortened(json);
    });
    return text;
}

// The type, and behind it the records that its fields hold.
class Manual {
public:
    explicit Manual(const std::filesystem::path& source) : source(source) {}

    std::string Write(const Type& first) {
        types = {&first};
        std::string pages;
        // Counts by index because `WritePage` may append to `types`, which would make iterators
        // invalid. The types themselves do not move, as the list holds pointers.
        for (size_t i = 0; i < types.size(); ++i) pages += (i ? "\n" : "") + WritePage(*types[i]);
        return pages;
    }

private:
    std::string WritePage(const Type& type);
    std::string WriteFields(const Type& type);
    static std::string WriteCalls(const Type& type);

    const Declaration& DeclarationOf(const Type& type) {
        // The source tree is searched once for each type, since `try_emplace` builds a
        // `Declaration` just when there is none. The reference stays good, as a map does not move
        // its entries.
        return declarations.try_emplace(&type, type, source).first->second;
    }
    void TellLater(const ValueForm& form) {
        const Type* const record = form.item() ? form.item()->record() : form.record();
        // Leaving out types already listed also brings records that hold each other to an end.
        if (record && std::ranges::find(types, record) == types.end()) types.push_back(record);
    }

    const std::filesystem::path& source;
    std::vector<const Type*> types;
    std::map<const Type*, Declaration> declarations;
};

std::string Manual::WritePage(const Type& type) {
    std::string page = std::string(type.SimpleName()) + "\n";
    if (const std::string about = DeclarationOf(type).About(); !about.empty()) page += about + "\n";
    return page + WriteFields(type) + WriteCalls(type);
}

std::string Manual::WriteFields(const Type& type) {
    std::shared_ptr<SceneObject> object;  // on which a component stands as in a scene
    std::shared_ptr<void> record;
    const void* example = nullptr;
    if (type.makeComponent) {
        // Doubled braces stand for single ones in fmt, so a type "X" gives {"components":
        // [{"$type": "X"}]}.
        const std::string data = fmt::format(R"({{"components": [{{"$type": "{}"}}]}})", type.name);
        object = SceneBuilder::BuildTemplate({.identity = type.name, .bytes = data});
        // This points into `object`, which must live until the defaults have been read. The cast
        // gives the start of the complete component.
        example = dynamic_cast<const void*>(object->Components().back().get());
    } else if (type.make) {
        record = type.make();
        example = record.get();
    }

    std::vector<std::array<std::string, 3>> rows;
    std::array<size_t, 2> widths = {};
    for (const Member& member : type.members) {
        if (!member.isInJson || member.injection != Injection::None) continue;
        std::string usual = DefaultOf(member, example);
        if (usual.empty()) {
            usual = KindOf(*member.form);
            TellLater(*member.form);
        }
        // An inherited field has its comment in the class that declares it, so that class is
        // searched.
        std::string about = DeclarationOf(*member.declaredBy).About(member.name);
        if (const std::string choices = ChoicesOf(*member.form); !choices.empty())
            about += (about.empty() ? "one of " : "; one of ") + choices;
        // A comment above a field may have several lines, but a row has one.
        std::ranges::replace(about, '\n', ' ');
        // The columns become as wide as their longest text, so the rows can be written only when
        // all of them are known.
        widths = {std::max(widths[0], member.jsonName.size()), std::max(widths[1], usual.size())};
        rows.push_back({member.jsonName, usual, about});
    }
    std::string lines;
    for (const auto& [name, usual, about] : rows) {
        std::string line = fmt::format("  {:{}}  {:{}}  {}", name, widths[0], usual, widths[1], about);
        // A row without an explanation would otherwise end in padding.
        line.resize(line.find_last_not_of(' ') + 1);
        lines += "\n" + line;
    }
    return lines.empty() ? "" : lines + "\n";
}

std::string Manual::WriteCalls(const Type& type) {
    std::vector<std::string> calls;
    for (const Method& method : type.methods) {
        if (method.isInjection) continue;
        std::vector<std::string> with;
        for (const ValueForm* const parameter : method.parameters) with.push_back(KindOf(*parameter));
        // A method "Play" that takes a string is shown as "Play (text)", and one without
        // parameters by its name alone.
        calls.push_back(method.name + (with.empty() ? "" : fmt::format(" ({})", fmt::join(with, ", "))));
    }
    return calls.empty() ? "" : fmt::format("\nEvents can call: {}\n", fmt::join(calls, ", "));
}

}  // namespace

std::string Explain(const Type& type, const std::filesystem::path& source) {
    return Manual(source).Write(type);
}

}  // namespace packer
