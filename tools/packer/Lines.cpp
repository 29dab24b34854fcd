/*
 * Turns each "lines.json" among the sources into an asset table of its recorded sounds.
 * `AddVoiceTables` first maps the paths of sounds to their addresses. `TableOf` then looks for the
 * sound of each key and language, and the names of the finished tables are added to the settings
 * in "Locales".
 */
#include "tools/packer/Lines.h"

#include <algorithm>
#include <unordered_map>

#include <fmt/format.h>

#include "platform/description/Json.h"

namespace packer {

using namespace platform;

static std::string TableOf(const Source& source, const std::unordered_map<std::string, std::string>& sounds,
                           std::string& name) {
    const Json file = ParseJson(source.bytes);
    name = file.at("table").get<std::string>();
    // For "a/lines.json" this is "a/", and the sound of "hi" in "en" is sought at "a/en/hi.ogg".
    // Without a slash it is empty.
    const std::string folder = source.path.substr(0, source.path.find_last_of('/') + 1);
    Json assets = Json::object();
    for (const auto& [key, line] : file.at("lines").items())
        for (const auto& [language, text] : line.items())
            if (const auto sound = sounds.find(fmt::format("{}{}/{}.ogg", folder, language, key));
                sound != sounds.end())
                assets[key][language] = sound->second;
    return WriteJson({{"$type", "AssetTable"}, {"assets", assets}});
}

void AddVoiceTables(std::vector<Source>& sources, std::vector<std::string>& faults) {
    // This iterator stays valid below because sources are changed in place, and none is added or
    // removed.
    const auto locales = std::ranges::find(sources, "Locales", &Source::address);
    std::unordered_map<std::string, std::string> sounds;  // addresses by path
    for (const Source& source : sources)
        if (source.kind == "sound") sounds.emplace(source.path, source.address);

    Json names = Json::array();
    for (Source& source : sources) {
        if (source.path != "lines.json" && !source.path.ends_with("/lines.json")) continue;
        try {
            std::string name;
            source.bytes = TableOf(source, sounds, name);
            // Tables made earlier in the loop have their new address by now, so a second one of
            // the same name is a fault, too.
            if (std::ranges::find(sources, name, &Source::address) != sources.end())
                throw FormatError("there is another asset '" + name + "'");
            source.address = name;
            names.push_back(name);
        } catch (const std::exception& error) {
            faults.push_back(fmt::format("{}: {}", source.path, error.what()));
            continue;
        }
        if (locales == sources.end()) continue;
        source.bundle = locales->bundle;
        source.labels = locales->labels;
        source.isRemote = locales->isRemote;
    }
    if (names.empty() || locales == sources.end()) return;
    // The bytes are replaced last, so settings that cannot be parsed stay as they were.
    try {
        Json settings = ParseJson(locales->bytes);
        for (const Json& name : names) settings["assets"].push_back(name);
        locales->bytes = WriteJson(settings);
    } catch (const std::exception&) {
        // It is read again, and its faults told, with all other data.
    }
}

}  // namespace packer
