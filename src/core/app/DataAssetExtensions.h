#pragma once

#include <memory>
#include <string_view>

#include "platform/assets/Assets.h"
#include "platform/description/Reader.h"

namespace Fenn::Foundation::DataAssetExtensions {

// No error cites the document.
ReadingRules DefaultRules();

// Sets the public fields and properties whose exact names the document has, and leaves the others alone, as
// well as those marked as no part of any JSON. A nested data asset is filled in the same way, and made if it
// is missing. An error stops it: what was set by then stays.
Json PopulateFromJson(DataAsset& target, std::string_view json,
                      const ReadingRules& settings = DefaultRules());
void PopulateFromJsonObject(DataAsset& target, const Json& jsonObject,
                            const ReadingRules& settings = DefaultRules());

std::shared_ptr<DataAsset> CloneAsset(const std::shared_ptr<DataAsset>& source, bool deepClone);

// A copy of its own. A shallow one shares the nested data assets with the source; those of a deep one must
// not refer to each other in a circle.
template <class T>
std::shared_ptr<T> Clone(const std::shared_ptr<T>& source, bool deepClone = true) {
    return std::dynamic_pointer_cast<T>(CloneAsset(source, deepClone));
}

}  // namespace Fenn::Foundation::DataAssetExtensions
