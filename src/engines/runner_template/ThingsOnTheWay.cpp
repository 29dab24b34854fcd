#include "activity_framework/misc/ItemId.h"
#include "engines/runner_template/ItemCollector.h"
#include "engines/runner_template/PlayerMovement.h"
#include "platform/physics/Contacts.h"

// What the runner meets. To take it away is up to the operations in its data.

namespace Olm_Core::Templates::Runner {

class CollectableItem : public Behaviour, public TriggerListener {
    void OnTriggerEnter(Collider& other) override {
        const auto collector = other.Object().Find<ItemCollector>();
        if (!collector) return;
        collector->Collect(Object().Find<Base::Misc::ItemName>()->itemName);
        Base::Operations::Start(_collectOperation, Lifetime());
    }

    Ref<Base::Operations::Operation> _collectOperation;

    BOOST_DESCRIBE_CLASS(CollectableItem, (Behaviour), (), (), (_collectOperation))
};

class Obstacle : public Behaviour, public TriggerListener {
    void OnTriggerEnter(Collider& other) override {
        const auto player = other.Object().Find<PlayerMovement>();
        if (!player) return;
        player->Hit();
        Base::Operations::Start(_hitOperation, Lifetime());
    }

    Ref<Base::Operations::Operation> _hitOperation;

    BOOST_DESCRIBE_CLASS(Obstacle, (Behaviour), (), (), (_hitOperation))
};

PLATFORM_REGISTER(CollectableItem, Obstacle)

}  // namespace Olm_Core::Templates::Runner
