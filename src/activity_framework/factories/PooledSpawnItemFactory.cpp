#include "activity_framework/factories/PooledSpawnItemFactory.h"

#include "activity_framework/misc/ItemId.h"

namespace Olm_Core::Templates::Base::Factories {

using Misc::ItemName;
using Operations::OperationWithTarget;

SpawnItemFactoryObjectPool::SpawnItemFactoryObjectPool(PooledSpawnItemFactory& factory, std::string id,
                                                       int32_t mostIdle)
    : SceneObjectPool(size_t(std::max(mostIdle, 1))), _spawnItemFactory(&factory), _id(std::move(id)) {}

Ref<SceneObject> SpawnItemFactoryObjectPool::Create() { return _spawnItemFactory->CreatePooledObject(_id); }

Ref<SceneObject> SpawnItemFactoryObjectPool::Get() {
    std::erase(_activeObjects, nullptr);
    const Ref<SceneObject> object = SceneObjectPool::Get();
    if (object) _activeObjects.push_back(object);
    return object;
}

void SpawnItemFactoryObjectPool::Release(Ref<SceneObject> object) {
    if (std::erase(_activeObjects, object) > 0) SceneObjectPool::Release(object);
}

Ref<SceneObject> PooledSpawnItemFactory::Spawn(const std::string& id) {
    return _pools.try_emplace(id, *this, id, _capacityPerPool).first->second.Get();
}

void PooledSpawnItemFactory::ReturnToPool(const std::string& id, const Ref<SceneObject>& object) {
    const auto pool = _pools.find(id);
    if (pool != _pools.end() && object) pool->second.Release(object);
}

// A thing goes back into the pool that its `ItemName` says.
static void Return(const Ref<PooledSpawnItemFactory>& factory, SceneObject& object) {
    const auto name = object.IsActive() ? object.Find<ItemName>() : Ref<ItemName>();
    if (name) factory->ReturnToPool(name->itemName, &object);
}

class ReturnToPoolOperation : public OperationWithTarget {
    void DoOn(Transform& target) override {
        if (_spawnItemFactory) Return(_spawnItemFactory, target.Object());
    }

    // A thing's template can name none.
    void Construct(OptionalService<PooledSpawnItemFactory> factory) {
        if (!_spawnItemFactory) _spawnItemFactory = factory;
    }

    Ref<PooledSpawnItemFactory> _spawnItemFactory;

    BOOST_DESCRIBE_CLASS(ReturnToPoolOperation, (OperationWithTarget), (), (), (_spawnItemFactory, Construct))
};

class ReturnChildrenToPoolOperation : public OperationWithTarget {
    void DoOn(Transform& target) override {
        const auto children = target.Object().Children();
        for (const auto& child : children) Return(_spawnItemFactory, *child);
    }

    Ref<PooledSpawnItemFactory> _spawnItemFactory;

    BOOST_DESCRIBE_CLASS(ReturnChildrenToPoolOperation, (OperationWithTarget), (), (), (_spawnItemFactory))
};

PLATFORM_REGISTER(PooledSpawnItemFactory, ReturnToPoolOperation, ReturnChildrenToPoolOperation)

}  // namespace Olm_Core::Templates::Base::Factories
