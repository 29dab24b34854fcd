#pragma once

#include <span>
#include <string>

#include "platform/description/Type.h"

namespace packer {

// "Still, Brisk": what data can say for an enumeration, or nothing for any other value.
std::string ChoicesOf(const platform::ValueForm& form);

// All that decides whether data fits some types: their bases, fields, methods and choices, a line for each.
std::string VocabularyOf(std::span<const platform::Type* const> types);

}  // namespace packer
