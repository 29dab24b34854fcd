#pragma once

#include <string>
#include <vector>

#include "tools/packer/Sources.h"

namespace packer {

// Writes the tables in which the app looks for its activities, from a "listing.json" in the folder of each:
//
//     { "theme": "beach", "mechanics": "puzzle", "status": "free", "skills": ["SkillThinking"],
//       "featured": true,
//       "name": { "en": "Sandcastle", "de": "Sandburg" },
//       "description": { "en": "…", "de": "…" },
//       "parentsName": { "en": "Beach puzzles", "de": "Strandpuzzles" } }
//
// "Activities-data" holds them all, "Activities-theme", "Activities-mechanics" and "Activities-status" by tag
// (one tag alone is "Activities-theme-beach"), "Activities-featured" the featured ones. Tags are those of
// `GameDataConfig`, which gets a row for each pair of theme and mechanics; the texts and the list of featured
// ids go where they are kept by hand. Each activity gets its `ActivityData`, for the "activity.template.json"
// and "icon.svg" beside its listing. All this is packed with the menu, and the icon, too.
void AddListings(std::vector<Source>& sources, std::vector<std::string>& faults);

}  // namespace packer
