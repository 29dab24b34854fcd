/*
 * Rewrites the relative names in the JSON sources to full addresses, in place. A first pass over
 * all sources gathers their addresses and the folders these lie in; only then is each text
 * scanned, so a name can point to a source that comes later in the list. The scan works on the raw
 * text without parsing it.
 */
#include "tools/packer/OwnNames.h"

#include <unordered_set>

#include <fmt/format.h>

namespace packer {

namespace fs = std::filesystem;

namespace {

struct Addresses {
    std::unordered_set<std::string> files;
    std::unordered_set<std::string> folders;
};

// What the name stands for; itself where it is no file's.
std::string Expand(const std::string& name, bool isTemplate, const Source& source, const Addresses& known) {
    const std::string folder = fs::path(source.path).parent_path().string();
    // In "kites/Kite.template.json", "./Tail" becomes "kites/Tail". Where no source has that
    // address the name stays as it is, since the folder is the file's own; where one has, an
    // object named "Tail" in this text still wins. A template skips both tests.
    const fs::path whole = (fs::path(folder) / name).lexically_normal();
    const std::string above = whole.parent_path().string();
    const bool isObject =
        source.bytes.find(fmt::format("\"name\": \"{}\"", name.substr(2))) != std::string::npos;
    // A misspelt one is expanded, too, so that its error can tell the nearest.
    const bool isFile =
        known.files.contains(whole.string()) ? !isObject : above != folder && known.folders.contains(above);
    return isTemplate || isFile ? whole.string() : name;
}

std::string ExpandAll(const Source& source, const Addresses& known) {
    const std::string& text = source.bytes;
    std::string expanded;
    size_t done = 0;
    for (size_t quote = text.find("\"."); quote != text.npos; quote = text.find("\".", quote + 1)) {
        const size_t start = quote + 1;
        const size_t end = text.find('"', start);
        const std::string name = text.substr(start, end - start);
        if (!name.starts_with("./") && !name.starts_with("../")) continue;
        const bool isTemplate = std::string_view(text).substr(0, quote).ends_with("\"template\": ");
        expanded += text.substr(done, start - done) + Expand(name, isTemplate, source, known);
        // The closing quote is left for the next piece to copy.
        done = end;
    }
    return expanded + text.substr(done);
}

}  // namespace

void ExpandOwnNames(std::vector<Source>& sources) {
    Addresses known;
    for (const Source& source : sources) {
        known.files.insert(source.address);
        known.folders.insert(fs::path(source.address).parent_path().string());
    }
    for (Source& source : sources)
        if (source.path.ends_with(".json")) source.bytes = ExpandAll(source, known);
}

}  // namespace packer
