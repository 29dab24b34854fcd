/*
 * Binds three existing objects to their types in the container that it is given. Each is bound as
 * an instance, so the container is handed the object itself instead of a way to make one.
 */
#include "activity_framework/drag_n_drop/DragNDropController.h"
#include "activity_framework/factories/SpawnFactoryItemsContainer.h"

namespace Olm_Core::Templates::Physics {

// What fingers take along, what a tray offers, and who makes it.
class PhysicsInstaller : public Installer {
    void InstallBindings(Container& container) override {
        container.Bind<Base::Factories::SpawnItemFactory>().Instance(_spawnItemFactory);
        container.Bind<Base::DragNDrop::DragNDropController>().Instance(_dragNDropController);
        container.Bind<Base::Factories::SpawnFactoryItemsContainer>().Instance(_itemsContainer);
    }

    // No method here assigns these references; the description below lists them, which makes them
    // reachable although they are private.
    Ref<Base::DragNDrop::DragNDropController> _dragNDropController;
    Ref<Base::Factories::SpawnItemFactory> _spawnItemFactory;
    Ref<Base::Factories::SpawnFactoryItemsContainer> _itemsContainer;

    BOOST_DESCRIBE_CLASS(PhysicsInstaller, (Installer), (), (),
                         (_dragNDropController, _spawnItemFactory, _itemsContainer))
};

PLATFORM_REGISTER(PhysicsInstaller)

}  // namespace Olm_Core::Templates::Physics
