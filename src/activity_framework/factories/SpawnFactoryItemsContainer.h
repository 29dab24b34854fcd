#pragma once

#include "activity_framework/factories/SpawnItemFactory.h"
#include "platform/drawing/Sprite.h"

namespace Olm_Core::Templates::Base::Factories {

// The things that an activity offers, and has its factory make.
class SpawnFactoryItemsContainer : public Behaviour {
public:
    struct Item {
        std::string id;
        std::shared_ptr<Sprite> icon;
        std::shared_ptr<Template> gameplayTemplate;
        int32_t groupId = 0;

        BOOST_DESCRIBE_CLASS(Item, (), (id, icon, gameplayTemplate, groupId), (), ())
    };

    const std::vector<Item>& Items() const { return _items; }

    // The places of up to `count` items, drawn evenly from those that were not used. When there are others
    // than that of this group, no two of the same group come together.
    std::vector<size_t> Draw(int32_t count, const std::vector<Item>& used,
                             std::optional<int32_t> group) const;

    void OnWake() override;

private:
    Ref<SpawnItemFactory> _spawnItemFactory;  // none: the nearest one above
    std::vector<Item> _items;

    BOOST_DESCRIBE_CLASS(SpawnFactoryItemsContainer, (Behaviour), (), (), (_spawnItemFactory, _items))
};

}  // namespace Olm_Core::Templates::Base::Factories
