#pragma once

#include <string>
#include <vector>

#include "tools/packer/Sources.h"

namespace packer {

// Puts a table of its spoken lines in the place of each "lines.json":
//
//     { "table": "BeachVoice", "lines": { "well-done": { "en": "Well done!", "de": "Gut gemacht!" } } }
//
// becomes the `AssetTable` "BeachVoice", whose entry "well-done" names the sounds "en/well-done.ogg" and
// "de/well-done.ogg" beside the file. It is packed with "Locales" and listed there. What has not been spoken
// yet is left out.
void AddVoiceTables(std::vector<Source>& sources, std::vector<std::string>& faults);

}  // namespace packer
