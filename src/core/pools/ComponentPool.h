#pragma once

#include <deque>
#include <string>

#include "platform/objects/World.h"
#include "platform/runtime/Runtime.h"

namespace Olm_Core::Utils {

// Components under one parent, the one returned first handed out first. It grows on demand and never destroys
// anything. Callers switch off what they return.
template <class T>
class ComponentPool {
public:
    // Copies of a template; without a parent the pool makes one of its own.
    explicit ComponentPool(const SceneObject& original, Ref<Transform> parent = nullptr, int poolSize = 0)
        : _template(&original), _content(std::move(parent)) {
        CreateNewPool(poolSize);
    }
    ComponentPool(const SceneObject& original, std::string poolName, int poolSize = 0)
        : _template(&original), _poolName(std::move(poolName)) {
        CreateNewPool(poolSize);
    }

    // New objects with nothing but a T.
    ComponentPool(std::string objectName, std::string poolName, int poolSize = 0)
        : _objectName(std::move(objectName)), _poolName(std::move(poolName)) {
        CreateNewPool(poolSize);
    }

    // Forgets all that it has, which stays where it is, and makes so many in advance.
    void CreateNewPool(int poolSize) {
        _pool.clear();
        EnsureContent();
        for (int i = 0; i < poolSize; ++i) {
            const Ref<T> component = PoolExpand();
            component->Object().SetActive(false);
            _pool.push_back(component);
        }
    }

    Ref<T> GetComponent() {
        Ref<T> component;
        while (!component && !_pool.empty()) {  // some may have gone with their scene
            component = _pool.front();
            _pool.pop_front();
        }
        if (!component) component = PoolExpand();
        component->Object().SetActive(true);
        return component;
    }

    void ReturnToPool(Ref<T> component) { _pool.push_back(std::move(component)); }

    // A new one, which the pool doesn't keep.
    Ref<T> PoolExpand() {
        EnsureContent();
        const Placing placing = {.parent = &_content->Object()};
        const Ref<SceneObject> object =
            _template ? The<World>().Copy(*_template, placing) : The<World>().Make(_objectName, placing);
        const Ref<T> component = object->template Find<T>();
        return component ? component : object->template AddComponent<T>();
    }

private:
    void EnsureContent() {
        if (!_content) _content = &The<World>().Make(_poolName)->Place();
    }

    Ref<const SceneObject> _template;
    Ref<Transform> _content;
    std::deque<Ref<T>> _pool;
    std::string _objectName;
    std::string _poolName;
};

}  // namespace Olm_Core::Utils
