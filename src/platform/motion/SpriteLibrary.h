#pragma once

#include "platform/assets/Assets.h"
#include "platform/base/Dictionary.h"
#include "platform/drawing/Sprite.h"
#include "platform/objects/Component.h"

namespace platform {

// Sprites by category and label, in the order of its file:
//
//     { "$type": "SpriteSet", "categories": { "Rocket": { "Red": "red rocket", "Blue": "blue rocket" } } }
class SpriteSet : public DataAsset {
public:
    std::shared_ptr<Sprite> Find(const std::string& category, const std::string& label) const;
    std::vector<std::string> Labels(const std::string& category) const;

private:
    Dictionary<std::string, Dictionary<std::string, std::shared_ptr<Sprite>>> categories;

    BOOST_DESCRIBE_CLASS(SpriteSet, (DataAsset), (), (), (categories))
};

// The sprites that all resolvers on its object and below choose from. Another set dresses the whole character
// anew.
class SpriteLibrary : public Component {
public:
    const std::shared_ptr<SpriteSet>& Sprites() const { return sprites; }
    void SetSprites(std::shared_ptr<SpriteSet> newSprites);

private:
    std::shared_ptr<SpriteSet> sprites;

    BOOST_DESCRIBE_CLASS(SpriteLibrary, (Component), (SetSprites), (), (sprites))
};

// Gives the sprite renderer on its object one sprite of the nearest library above. Clips change its "choice",
// the label.
class SpriteResolver : public Component {
public:
    const std::string& Category() const { return category; }
    const std::string& Label() const { return label; }

    // False when there is no such sprite; all then stays as it is.
    bool Choose(const std::string& newCategory, const std::string& newLabel);

    // Shows the same choice from what the library holds now.
    void Refresh() { Choose(category, label); }

protected:
    void EnterService() override { Refresh(); }

private:
    void SetLabel(const std::string& newLabel) { Choose(category, newLabel); }

    std::string category;
    std::string label;

    BOOST_DESCRIBE_CLASS(SpriteResolver, (Component), (Choose), (), (category, label))
    friend void Mark(Marks<SpriteResolver>& marks);
};

}  // namespace platform
