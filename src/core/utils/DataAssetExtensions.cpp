/*
 * Fills data assets from JSON and clones them, both guided by the registered description of the
 * asset's actual type, so an unregistered type ends in a StateError. Text is parsed first and then
 * applied member by member; nested assets go through the same path again. Cloning makes a new
 * object from the description and leaves it to the copier whether referenced assets are cloned
 * too.
 */
#include "core/utils/DataAssetExtensions.h"

#include "platform/base/Text.h"
#include "platform/description/Forms.h"
#include "platform/description/Json.h"
#include "platform/description/Registry.h"

namespace Fenn::Foundation::DataAssetExtensions {

static const platform::Type& TypeOf(const platform::DataAsset& asset) {
    if (const platform::Type* type = platform::Registry::Find(typeid(asset))) return *type;
    throw platform::StateError(platform::TypeName(typeid(asset)) + " is not registered.");
}

platform::ReadingRules DefaultRules() { return {.citesText = false}; }

platform::Json PopulateFromJson(platform::DataAsset& target, std::string_view json,
                                const platform::ReadingRules& settings) {
    platform::Json document = platform::ParseJson(json);
    PopulateFromJsonObject(target, document, settings);
    return document;
}

static void Fill(const platform::Member& member, void* object, platform::Reader& value) {
    member.Change(object, [&](void* target) {
        // A nested asset is filled by recursion under the same rules, so members its record leaves
        // out are not touched.
        if (member.form->ensureDataAsset)
            PopulateFromJsonObject(member.form->ensureDataAsset(target), value.Value(), value.Rules());
        else
            platform::ReadValue(target, *member.form, value);
    });
}

void PopulateFromJsonObject(platform::DataAsset& target, const platform::Json& jsonObject,
                            const platform::ReadingRules& settings) {
    const platform::Reader document(jsonObject, settings);
    if (document.GetKind() != platform::Reader::Kind::Record) document.Fail("a record is expected");
    // Fields come first and properties second, so that a setter runs when the fields from the
    // record are already in place.
    for (const bool properties : {false, true})
        for (const platform::Member& member : TypeOf(target).members) {
            if (member.IsProperty() != properties || !member.isPublic || !member.isInJson) continue;
            if (properties && !member.set) continue;
            std::optional<platform::Reader> value = document.Find(member.name);
            // The cast yields the address of the complete object, which the members of the actual
            // type refer to, even where DataAsset is not its first base.
            if (value) Fill(member, dynamic_cast<void*>(&target), *value);
        }
}

namespace {

class DeepCopier : public platform::Copier {
public:
    using Copier::Counterpart;
    std::shared_ptr<platform::DataAsset> Counterpart(
        const std::shared_ptr<platform::DataAsset>& original) const override {
        return CloneAsset(original, true);
    }
};

}  // namespace

std::shared_ptr<platform::DataAsset> CloneAsset(const std::shared_ptr<platform::DataAsset>& source,
                                                bool deepClone) {
    if (!source) return nullptr;
    const platform::Type& type = TypeOf(*source);
    const std::shared_ptr<void> copy = type.make();
    const void* const original = dynamic_cast<const void*>(source.get());
    deepClone ? platform::CopyRecord(copy.get(), original, type, DeepCopier())
              : platform::CopyRecord(copy.get(), original, type, platform::Copier());
    // Shares ownership with the untyped copy but points to its DataAsset part, so the whole object
    // is released with the last reference.
    const std::shared_ptr<platform::DataAsset> asset(copy, type.As<platform::DataAsset>(copy.get()));
    asset->SetName(source->Name());
    return asset;
}

}  // namespace Fenn::Foundation::DataAssetExtensions
