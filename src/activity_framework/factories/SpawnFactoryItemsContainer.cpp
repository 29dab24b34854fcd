/*
 * Offers a list of items, hands their ids and templates to a factory on waking, and draws random
 * places from the list. The operation below asks the container for a draw and has the factory make
 * each drawn id. It passes in what its last run used, so the next run picks from the rest.
 */
#include "activity_framework/factories/SpawnFactoryItemsContainer.h"

namespace Olm_Core::Templates::Base::Factories {

void SpawnFactoryItemsContainer::OnWake() {
    if (!_spawnItemFactory) _spawnItemFactory = Object().FindAbove<SpawnItemFactory>();
    std::vector<SpawnItemFactory::SpawnableItem> items;
    for (const Item& item : _items) items.push_back({item.id, item.gameplayTemplate});
    // Replaces the factory's list rather than adding to it. Icon and group stay here.
    _spawnItemFactory->Init(std::move(items));
}

std::vector<size_t> SpawnFactoryItemsContainer::Draw(int32_t count, const std::vector<Item>& used,
                                                     std::optional<int32_t> group) const {
    std::vector<size_t> drawn;
    for (size_t place = 0; place < _items.size(); ++place)
        if (std::ranges::find(used, _items[place].id, &Item::id) == used.end()) drawn.push_back(place);
    // The filter below keeps the first place it meets of each group, so this shuffle decides which
    // member that is.
    The<Random>().Shuffle(drawn);

    // With groups 1, 1, 2, 2 one place of each group is left, so a count of 3 yields two. If all
    // items share the given group, the filter is skipped.
    if (group && std::ranges::any_of(_items, [&](const Item& item) { return item.groupId != *group; })) {
        std::set<int32_t> seen;
        std::erase_if(drawn, [&](size_t place) { return !seen.insert(_items[place].groupId).second; });
        The<Random>().Shuffle(drawn);  // large groups would come first
    }
    // A negative count gives an empty draw, and too large a count gives what is left.
    drawn.resize(std::min(drawn.size(), size_t(std::max(count, 0))));
    return drawn;
}

// Puts some of the things below its target, none of them twice running.
class SpawnFactoryItemOperation : public Operations::OperationWithTarget {
    void DoOn(Transform& target) override {
        const auto group = _usedItems.empty() ? std::nullopt : std::optional(_usedItems.front().groupId);
        const std::vector<size_t> drawn = _itemsContainer->Draw(_objectsToSpawn, _usedItems, group);
        // Only the last run is remembered: of three items, two at a time, the second run gets the
        // one left over, and the third draws from the other two.
        _usedItems.clear();
        for (const size_t place : drawn) {
            const auto& item = _usedItems.emplace_back(_itemsContainer->Items()[place]);
            if (const auto object = _spawnItemFactory->Spawn(item.id)) object->SetParent(&target.Object());
        }
    }

    int32_t _objectsToSpawn = 1;
    Ref<SpawnItemFactory> _spawnItemFactory;
    Ref<SpawnFactoryItemsContainer> _itemsContainer;
    std::vector<SpawnFactoryItemsContainer::Item> _usedItems;  // by the last run

    BOOST_DESCRIBE_CLASS(SpawnFactoryItemOperation, (Operations::OperationWithTarget), (), (),
                         (_objectsToSpawn, _spawnItemFactory, _itemsContainer))
};

PLATFORM_REGISTER(SpawnFactoryItemsContainer, SpawnFactoryItemOperation)

}  // namespace Olm_Core::Templates::Base::Factories
