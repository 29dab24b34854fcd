/*
 * Chooses sprites by category and label. A resolver asks the set of the library above it and hands
 * the sprite found to the renderer on its own object; a new set in the library makes the resolvers
 * below choose again.
 */
#include "platform/motion/SpriteLibrary.h"

#include "platform/description/Register.h"
#include "platform/drawing/SpriteRenderer.h"
#include "platform/objects/SceneObject.h"

PLATFORM_REGISTER(platform::SpriteSet)
PLATFORM_REGISTER(platform::SpriteLibrary)
PLATFORM_REGISTER(platform::SpriteResolver)

namespace platform {

void Mark(Marks<SpriteResolver>& marks) {
    // Writing the property goes through SetLabel, so the sprite changes at once and the category
    // stays. A label that is not found leaves the old one in place.
    marks.Property<std::string>("choice", &SpriteResolver::label, &SpriteResolver::SetLabel).NotInJson();
}

std::shared_ptr<Sprite> SpriteSet::Find(const std::string& category, const std::string& label) const {
    const auto* const sprites = categories.Find(category);
    const std::shared_ptr<Sprite>* const sprite = sprites ? sprites->Find(label) : nullptr;
    return sprite ? *sprite : nullptr;
}

std::vector<std::string> SpriteSet::Labels(const std::string& category) const {
    std::vector<std::string> labels;
    if (const auto* const sprites = categories.Find(category))
        for (const auto& [label, sprite] : *sprites) labels.push_back(label);
    return labels;
}

void SpriteLibrary::SetSprites(std::shared_ptr<SpriteSet> newSprites) {
    sprites = std::move(newSprites);
    // Inactive resolvers are refreshed as well. One whose choice the new set lacks keeps the
    // sprite it shows, and its category and label, so a later set can still match them.
    for (const Ref<SpriteResolver>& resolver : Object().FindAllBelow<SpriteResolver>(Inactive::Included))
        resolver->Refresh();
}

bool SpriteResolver::Choose(const std::string& newCategory, const std::string& newLabel) {
    const Ref<SpriteLibrary> library = Object().FindAbove<SpriteLibrary>();
    const Ref<SpriteRenderer> renderer = Object().Find<SpriteRenderer>();
    const std::shared_ptr<Sprite> sprite =
        library && library->Sprites() ? library->Sprites()->Find(newCategory, newLabel) : nullptr;
    // Nothing has been changed up to here, so a failed choice leaves renderer, category and label
    // in agreement. An entry that holds no sprite fails like a missing one.
    if (!sprite || !renderer) return false;
    renderer->SetSprite(sprite);
    category = newCategory;
    label = newLabel;
    return true;
}

}  // namespace platform
