#pragma once

#include "activity_framework/base/Operation.h"
#include "platform/scenes/Template.h"

namespace Olm_Core::Templates::Base::Factories {

// Makes things by their ids, each a copy of its template.
class SpawnItemFactory : public Behaviour {
public:
    struct SpawnableItem {
        std::string id;
        std::shared_ptr<Template> original;

        BOOST_DESCRIBE_CLASS(SpawnableItem, (), (id, original), (), ())
        friend void Mark(Marks<SpawnableItem>& marks) {
            marks(&SpawnableItem::original).JsonName("template");
        }
    };

    // Told of everything that it has made new.
    Listeners<const Ref<SceneObject>&> OnSpawned() { return Listeners(spawned); }

    virtual void Init(std::vector<SpawnableItem> items) { _templates = std::move(items); }

    // None, with a line in the log, for what it does not know.
    virtual Ref<SceneObject> Spawn(const std::string& id);
    Ref<SceneObject> SpawnRandomItem();

private:
    Ref<SceneObject> Make(const SpawnableItem& item);

    Ref<Transform> _containerSelector;  // what it makes goes below this one; none: below itself
    Ref<Operations::Operation> _onSpawnedOperation;
    std::vector<SpawnableItem> _templates;
    Service<Container> _diContainer;
    Signal<const Ref<SceneObject>&> spawned;

    BOOST_DESCRIBE_CLASS(SpawnItemFactory, (Behaviour), (), (),
                         (_containerSelector, _onSpawnedOperation, _templates, _diContainer))
};

}  // namespace Olm_Core::Templates::Base::Factories
