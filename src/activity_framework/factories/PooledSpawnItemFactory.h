#pragma once

#include "activity_framework/factories/SpawnItemFactory.h"
#include "core/pools/SceneObjectPool.h"

namespace Olm_Core::Templates::Base::Factories {

class PooledSpawnItemFactory;

// The things of one id. Only those that are out can be returned.
class SpawnItemFactoryObjectPool : public EnvCore::Utils::SceneObjectPool<SceneObject> {
public:
    SpawnItemFactoryObjectPool(PooledSpawnItemFactory& factory, std::string id, int32_t mostIdle);

    Ref<SceneObject> Get() override;
    void Release(Ref<SceneObject> object) override;

protected:
    Ref<SceneObject> Create() override;

private:
    PooledSpawnItemFactory* _spawnItemFactory;
    std::string _id;
    std::vector<Ref<SceneObject>> _activeObjects;
};

// Takes things back and hands them out again: as they were, and where they were. For those it raises no
// `OnSpawned`.
class PooledSpawnItemFactory : public SpawnItemFactory {
public:
    Ref<SceneObject> Spawn(const std::string& id) override;
    Ref<SceneObject> CreatePooledObject(const std::string& id) { return SpawnItemFactory::Spawn(id); }
    void ReturnToPool(const std::string& id, const Ref<SceneObject>& object);

private:
    int32_t _capacityPerPool = 5;  // idle ones that are kept
    std::map<std::string, SpawnItemFactoryObjectPool> _pools;

    BOOST_DESCRIBE_CLASS(PooledSpawnItemFactory, (SpawnItemFactory), (), (), (_capacityPerPool))
};

}  // namespace Olm_Core::Templates::Base::Factories
