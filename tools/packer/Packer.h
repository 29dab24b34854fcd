#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace packer {

// What to pack, and where to.
struct Plan {
    std::filesystem::path content;
    std::filesystem::path output;  // the app's runtime path: settings, catalogue and bundles
    std::filesystem::path cache;   // what earlier runs have made; beside the output when empty
    std::string server;  // the address below which the remote bundles will lie; empty: none is remote
    std::string stamp;   // another one for other types, so that data is made anew
};

struct Report {
    std::vector<std::string> faults;    // with one of them nothing is written
    std::vector<std::string> warnings;  // texts that a language lacks
    int made = 0;                       // files that were packed anew
};

// Turns a folder of content into bundles with a catalogue, and checks it with the types that this program
// knows. Does again only what has changed; the same content gives the same bytes.
//
// Bundles for a server, with the catalogue that names them, come to lie in the folder "server" of the output.
// An app must be running; its own assets are left alone.
Report Pack(const Plan& plan);

}  // namespace packer
