/*
 * Walks a content folder from the top and turns its files into Sources, with bytes, kind, address,
 * bundle, labels and art rules. Rules flow downwards: a folder starts from a copy of its parent's,
 * changes them, and hands them to its files and subfolders. The locale codes are gathered before
 * the walk, which needs them to tell a language's folder. Mistakes found on the way join one
 * shared list of faults.
 */
#include "tools/packer/Sources.h"

#include <algorithm>
#include <map>
#include <set>

#include <fmt/format.h>

#include "platform/base/Files.h"
#include "platform/description/Json.h"
#include "platform/description/Records.h"
#include "platform/description/Register.h"
#include "tools/packer/Lines.h"
#include "tools/packer/Listings.h"
#include "tools/packer/OwnNames.h"

namespace packer {

using namespace platform;
namespace fs = std::filesystem;

namespace {

struct FolderRules {
    std::string bundle = "main";
    std::string address = "name";  // or "path"
    std::vector<std::string> labels;
    bool remote = false;
    ArtRules art;
    std::map<std::string, Json> files;

    // FormOf works from this list, so a field left out of it can't be set in folder.json.
    BOOST_DESCRIBE_CLASS(FolderRules, (), (bundle, address, labels, remote, art, files), (), ())
};

class Walk {
public:
    Walk(const fs::path& root, std::vector<std::string>& faults) : root(root), faults(faults) {}

    std::vector<Source> Run() {
        FindLocales();
        Enter(root, {});
        return std::move(sources);
    }

private:
    void FindLocales();
    void Enter(const fs::path& folder, FolderRules rules);
    void Add(const fs::path& file, const FolderRules& rules);
    void Change(void* rules, const ValueForm& form, const Json& json, const std::string& place);

    const fs::path& root;
    std::vector<std::string>& faults;
    std::set<std::string> locales;
    std::string locale;                         // of the folder at hand
    std::map<std::string, std::string> owners;  // paths by address
    std::vector<Source> sources;
};

// Searches the whole tree beforehand, as a folder "de" may come before the Locales.json that lists
// its code.
void Walk::FindLocales() {
    for (const auto& entry : fs::recursive_directory_iterator(root)) {
        if (entry.path().filename() != "Locales.json") continue;
        try {
            const Json json = ParseJson(ReadFile(entry.path()).value_or(""));
            for (const Json& known : json.at("locales")) locales.insert(known.at("code").get<std::string>());
        } catch (const std::exception&) {
            // It is read again, and its faults told, with all other data.
        }
    }
}

// The form must describe the very type that rules points to, since the compiler can't check a void
// pointer.
void Walk::Change(void* rules, const ValueForm& form, const Json& json, const std::string& place) {
    const ReadingRules strict = {
        .unknownMembers = ReadingRules::Unknown::Reported, .ignoreCase = false, .problems = &faults};
    Reader reader(json, strict, place + ": ");
    reader.Guard([&] { ReadValue(rules, form, reader); });
}

// The order decides who wins: first the locale's suffix, then listing.json, then folder.json.
void Walk::Enter(const fs::path& folder, FolderRules rules) {
    // Unlike the rules, the locale is shared by the whole walk. Unless it is put back at the end,
    // files after the folder "de" would get its suffix, too.
    const std::string outer = locale;
    const fs::path own = folder / "folder.json";
    if (locales.contains(folder.filename().string())) {
        locale = folder.filename().string();
        // With "kites" and the label "Common" from above, the folder "de" gets "kites-de" and
        // "Common-de".
        rules.bundle += "-" + locale;
        for (std::string& label : rules.labels) label += "-" + locale;
    }
    if (fs::exists(folder / "listing.json")) {
        rules.bundle = folder.filename().string();
        rules.labels = {rules.bundle};
    }
    // These entries name files of the parent folder; if kept, they would also apply to files of
    // the same name here.
    rules.files.clear();
    if (const std::optional<std::string> text = ReadFile(own)) {
        const std::string place = own.lexically_relative(root).string();
        try {
            Change(&rules, FormOf<FolderRules>(), ParseJson(*text), place);
        } catch (const FormatError& error) {
            faults.push_back(fmt::format("{}: {}", place, error.what()));
        }
        // Add looks entries up by bare file name, so "small/kite.svg" or a misspelt name would go
        // unnoticed without this check.
        for (const auto& [name, _] : rules.files)
            if (fs::path(name).has_parent_path() || !fs::exists(folder / name))
                faults.push_back(fmt::format("{}: '{}' is no file of this folder", place, name));
    }

    std::vector<fs::path> entries;
    for (const auto& entry : fs::directory_iterator(folder)) entries.push_back(entry.path());
    // The file system gives entries in no fixed order; sorting settles which of two files with one
    // address comes first.
    std::ranges::sort(entries);
    for (const fs::path& entry : entries) {
        const bool isForAuthors = entry.extension() == ".md" || entry.extension() == ".abc";
        if (entry.filename().string().starts_with('.') || entry == own || isForAuthors) continue;
        fs::is_directory(entry) ? Enter(entry, rules) : Add(entry, rules);
    }
    locale = outer;
}

// "balloon.template.json" is a template, "balloon.json" data.
std::string KindOf(const fs::path& file) {
    static const std::map<std::string, std::string> kinds = {
        {".svg", "svg"}, {".ogg", "sound"}, {".ogv", "film"}, {".txt", "text"}, {".json", "data"}};
    // The stem "balloon.template" has the extension ".template", which gives "template". An ending
    // missing from the table gives an empty kind, which Add reports.
    const std::string inner = file.stem().extension().string();
    if (file.extension() == ".json" && !inner.empty()) return inner.substr(1);
    const auto kind = kinds.find(file.extension().string());
    return kind == kinds.end() ? std::string() : kind->second;
}

void Walk::Add(const fs::path& file, const FolderRules& rules) {
    const fs::path path = file.lexically_relative(root);
    Source source{.path = path.string(),
                  .kind = KindOf(file),
                  .labels = rules.labels,
                  .bundle = rules.bundle,
                  .isRemote = rules.remote,
                  .art = rules.art,
                  .bytes = ReadFile(file).value_or("")};
    if (source.kind.empty()) {
        faults.push_back(fmt::format("{}: nobody packs such a file", source.path));
        return;
    }
    // Cuts at the first dot, so "balloon.template.json" and "balloon.json" in one folder both
    // become "balloon" and clash.
    const std::string name = path.filename().string().substr(0, path.filename().string().find('.'));
    // By path, "kites/de/kite.svg" becomes "kites/de/kite", which needs no suffix as the folder is
    // part of it. By name it is "kite-de".
    if (rules.address == "path" && source.kind != "scene")
        source.address = (path.parent_path() / name).string();
    else
        source.address = locale.empty() ? name : name + "-" + locale;

    if (const auto own = rules.files.find(path.filename().string()); own != rules.files.end())
        Change(&source.art, FormOf<ArtRules>(), own->second, source.path);
    // An existing entry stays as it is: the first file keeps the address, and a later one is left
    // out with a fault that names both.
    const auto [owner, isFirst] = owners.emplace(source.address, source.path);
    if (isFirst)
        sources.push_back(std::move(source));
    else
        faults.push_back(
            fmt::format("{}: {} has the address '{}', too", source.path, owner->second, source.address));
}

}  // namespace

std::vector<Source> ReadSources(const fs::path& folder, std::vector<std::string>& faults) {
    std::vector<Source> sources = Walk(folder, faults).Run();
    ExpandOwnNames(sources);
    AddVoiceTables(sources, faults);
    AddListings(sources, faults);
    return sources;
}

}  // namespace packer
