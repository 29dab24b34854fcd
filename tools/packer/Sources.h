#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "tools/packer/Art.h"

namespace packer {

// A file of the content, and where its asset goes.
struct Source {
    std::string path;     // in the content folder
    std::string kind;     // "svg" for drawings, else that of the asset
    std::string address;  // the key that stands for it alone
    std::vector<std::string> labels;
    std::string bundle;
    bool isRemote = false;  // lies on the server, if there is one
    ArtRules art;
    std::string bytes;
};

// All files below the folder, by path. A file "folder.json" says how those in its folder and below are
// packed; what it leaves out is as in the folder above:
//
//     { "bundle": "kites", "address": "path", "labels": ["Common"], "remote": true,
//       "art": { "scale": 2 }, "files": { "kite.svg": { "pivot": [0.5, 0] } } }
//
// An activity, which has a "listing.json", gives its bundle and label its own name.
//
// An address is the file's path, or its plain name; both without extension. Scenes go by their names alone. A
// folder that is called like a locale, "de", holds what one language has for itself: its bundle, labels and
// plain names end in "-de".
std::vector<Source> ReadSources(const std::filesystem::path& folder, std::vector<std::string>& faults);

}  // namespace packer
