/*
 * Translates theme tags for analytics through a fixed table that is built on the first call and
 * shared by later ones.
 */
#include "app/catalogue/ThemeNames.h"

namespace Varrow::Tindle::Activities {

std::string GetAnalyticThemeNameFromTag(const std::string& tag) {
    static const std::map<std::string, std::string> names = {{"bathtime", "bath"},
                                                             {"radodarezo", "farm"},
                                                             {"zuzirudizoruri", "wheels"},
                                                             {"gorvel", "veg"},
                                                             {"rocketship", "rocket"}};
    const auto known = names.find(tag);
    // "bathtime" gives "bath"; a tag outside the table, such as "space", comes back unchanged.
    return known == names.end() ? tag : known->second;
}

}  // namespace Varrow::Tindle::Activities
