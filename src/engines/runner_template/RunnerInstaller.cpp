#include "activity_framework/drag_n_drop/DragNDropController.h"
#include "activity_framework/factories/SpawnFactoryItemsContainer.h"
#include "activity_framework/interaction/InteractionController.h"
#include "engines/runner_template/ItemSpawner.h"
#include "engines/runner_template/PlayerMovement.h"

namespace Olm_Core::Templates::Runner {

// Offers the parts of a runner to its windows and to what comes its way.
class RunnerInstaller : public Installer {
    void InstallBindings(Container& container) override {
        container.Bind<Base::DragNDrop::DragNDropController>().Instance(_dragController);
        container.Bind<Base::Interaction::InteractionController>().Instance(_interactionController);
        container.Bind<Base::Factories::PooledSpawnItemFactory>().Instance(_spawnItemFactory);
        container.Bind<Base::Factories::SpawnItemFactory>().Instance(_spawnItemFactory);
        container.Bind<Base::Factories::SpawnFactoryItemsContainer>().Instance(_itemsContainer);
        container.Bind<PlayerMovement>().Instance(_playerMovement);
        container.Bind<ItemCollector>().Instance(_itemCollector);
        container.Bind<LevelController>().Instance(_levelController);
        container.Bind<ItemSpawner>().Instance(_itemSpawner);
    }

    Ref<Base::DragNDrop::DragNDropController> _dragController;
    Ref<Base::Interaction::InteractionController> _interactionController;
    Ref<Base::Factories::PooledSpawnItemFactory> _spawnItemFactory;
    Ref<Base::Factories::SpawnFactoryItemsContainer> _itemsContainer;
    Ref<PlayerMovement> _playerMovement;
    Ref<ItemCollector> _itemCollector;
    Ref<LevelController> _levelController;
    Ref<ItemSpawner> _itemSpawner;

    BOOST_DESCRIBE_CLASS(RunnerInstaller, (Installer), (), (),
                         (_dragController, _interactionController, _spawnItemFactory, _itemsContainer,
                          _playerMovement, _itemCollector, _levelController, _itemSpawner))
};

PLATFORM_REGISTER(RunnerInstaller)

}  // namespace Olm_Core::Templates::Runner
