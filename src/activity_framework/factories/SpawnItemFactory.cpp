/*
 * Finds a template by id or by chance, copies it below a container and announces the copy. Both
 * ways end in the same private step, so each new thing is placed, has the operation started and is
 * signalled in that order. The condition at the end listens to that signal.
 */
#include "activity_framework/factories/SpawnItemFactory.h"

#include "activity_framework/base/Condition.h"

namespace Olm_Core::Templates::Base::Factories {

Ref<SceneObject> SpawnItemFactory::Spawn(const std::string& id) {
    // If an id occurs twice, the first entry wins.
    const auto found = std::ranges::find(_templates, id, &SpawnableItem::id);
    if (found != _templates.end()) return Make(*found);
    Log::Error(fmt::format("{} has no item with the id {}", NameOf(this), id));
    return {};
}

Ref<SceneObject> SpawnItemFactory::SpawnRandomItem() {
    // Goes past the virtual Spawn, so a pooled factory makes a new thing here, too. The upper
    // bound is excluded: three templates give 0, 1 or 2.
    return Make(_templates.at(size_t(The<Random>().Whole(0, int(_templates.size())))));
}

Ref<SceneObject> SpawnItemFactory::Make(const SpawnableItem& item) {
    if (!item.original) {
        Log::Error(fmt::format("{} has no template for {}", NameOf(this), item.id));
        return {};
    }
    const Ref<Transform> parent = Selectors::TargetOf(*this, _containerSelector);
    if (!parent) return {};
    const Ref<SceneObject> made = _diContainer->Copy(item.original->Root(), {.parent = &parent->Object()});
    // The copy sits at the container's origin, wherever the template's root stood.
    made->Place().SetLocalPosition({});
    Operations::Start(_onSpawnedOperation, Lifetime());
    spawned.Raise(made);
    return made;
}

// Something new was made since it was last reset.
class ItemSpawnedCondition : public Conditions::Condition {
    void OnWake() override {
        if (_spawnItemFactory) Hear(_spawnItemFactory->OnSpawned(), &ItemSpawnedCondition::OnItemSpawned);
    }
    void OnItemSpawned(const Ref<SceneObject>&) { _isMet = true; }

    void Reset() override { _isMet = false; }
    bool IsMet() override { return _isMet; }

    Ref<SpawnItemFactory> _spawnItemFactory;
    bool _isMet = false;

    BOOST_DESCRIBE_CLASS(ItemSpawnedCondition, (Conditions::Condition), (), (), (_spawnItemFactory))
};

PLATFORM_REGISTER(SpawnItemFactory, ItemSpawnedCondition)

}  // namespace Olm_Core::Templates::Base::Factories
