#pragma once

#include <string>
#include <vector>

#include "tools/packer/Sources.h"

namespace packer {

// Data may name files from its own folder on: in "kites/Kite.template.json", "./art/sea" is "kites/art/sea",
// and "../moves/fly" is "moves/fly". Gives them the addresses that the app knows.
//
// "./Tail" may also be a part of the object at hand. That is meant where there is no such file, and where an
// object in the same data has this name; a "template" is always a file.
void ExpandOwnNames(std::vector<Source>& sources);

}  // namespace packer
