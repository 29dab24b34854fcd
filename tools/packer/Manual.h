#pragma once

#include <filesystem>
#include <string>

#include "platform/description/Type.h"

namespace packer {

// What an author of data needs to know of a type: what it is for, its fields with their defaults, and the
// methods that an event can call. The words are the comments beside the class in the source folder.
std::string Explain(const platform::Type& type, const std::filesystem::path& source);

}  // namespace packer
