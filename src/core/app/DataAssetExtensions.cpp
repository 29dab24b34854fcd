/*
 * Fills data assets from JSON and clones them, both by the registered description of their type.
 * PopulateFromJsonObject walks the members and Fill calls it again for nested assets; CloneAsset
 * comes back to itself through DeepCopier.
 */
#include "core/app/DataAssetExtensions.h"

#include "platform/base/Text.h"
#include "platform/description/Forms.h"
#include "platform/description/Json.h"
#include "platform/description/Registry.h"

namespace Fenn::Foundation::DataAssetExtensions {

// Goes by the dynamic type, so a derived asset's own members are found through a DataAsset
// reference.
static const Type& TypeOf(const DataAsset& asset) {
    if (const Type* type = Registry::Find(typeid(asset))) return *type;
    throw StateError(TypeName(typeid(asset)) + " is not registered.");
}

ReadingRules DefaultRules() { return {.citesText = false}; }

Json PopulateFromJson(DataAsset& target, std::string_view json, const ReadingRules& settings) {
    Json document = ParseJson(json);
    PopulateFromJsonObject(target, document, settings);
    return document;
}

static void Fill(const Member& member, void* object, Reader& value) {
    member.Change(object, [&](void* target) {
        if (member.form->ensureDataAsset)
            PopulateFromJsonObject(member.form->ensureDataAsset(target), value.Value(), value.Rules());
        else
            ReadValue(target, *member.form, value);
    });
}

void PopulateFromJsonObject(DataAsset& target, const Json& jsonObject, const ReadingRules& settings) {
    const Reader document(jsonObject, settings);
    if (document.GetKind() != Reader::Kind::Record) document.Fail("a record is expected");
    // Fields come in the first round and properties in the second, so a setter already finds the
    // document's fields in place.
    for (const bool properties : {false, true})
        for (const Member& member : TypeOf(target).members) {
            if (member.IsProperty() != properties || !member.isPublic || !member.isInJson) continue;
            if (properties && !member.set) continue;
            std::optional<Reader> value = document.Find(member.name);
            // The cast gives the start of the most derived object, whichever base the reference
            // names.
            if (value) Fill(member, dynamic_cast<void*>(&target), *value);
        }
}

namespace {

class DeepCopier : public platform::Copier {
public:
    using Copier::Counterpart;
    // Each call makes a new copy, and null stays null.
    std::shared_ptr<DataAsset> Counterpart(const std::shared_ptr<DataAsset>& original) const override {
        return CloneAsset(original, true);
    }
};

}  // namespace

std::shared_ptr<DataAsset> CloneAsset(const std::shared_ptr<DataAsset>& source, bool deepClone) {
    if (!source) return nullptr;
    const Type& type = TypeOf(*source);
    const std::shared_ptr<void> copy = type.make();
    const void* const original = dynamic_cast<const void*>(source.get());
    deepClone ? CopyRecord(copy.get(), original, type, DeepCopier())
              : CopyRecord(copy.get(), original, type, platform::Copier());
    // Shares ownership with copy but points to its DataAsset base, which may lie at another
    // address.
    const std::shared_ptr<DataAsset> asset(copy, type.As<DataAsset>(copy.get()));
    asset->SetName(source->Name());
    return asset;
}

}  // namespace Fenn::Foundation::DataAssetExtensions
