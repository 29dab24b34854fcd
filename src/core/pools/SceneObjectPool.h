#pragma once

#include "platform/base/Errors.h"
#include "platform/objects/World.h"
#include "platform/runtime/Runtime.h"
#include "platform/values/Pool.h"

namespace Olm_Core::EnvCore::Utils {

// Keeps copies of a template for reuse: switched on while somebody uses them, off in the pool. The one
// released last is handed out first. T is the component that callers work with, or the scene object itself.
template <class T>
class SceneObjectPool {
public:
    // Copies are made on demand; more than `maxSize` idle ones are not kept.
    SceneObjectPool(const SceneObject& original, size_t maxSize) : SceneObjectPool(maxSize) {
        this->original = &original;
    }
    SceneObjectPool(const SceneObjectPool&) = delete;
    virtual ~SceneObjectPool() = default;

    virtual Ref<T> Get() { return pool.Take(); }
    virtual void Release(Ref<T> item) { pool.Return(std::move(item)); }

    // Destroys the idle ones; those in use are left alone.
    void Dispose() { pool.Clear(); }

    size_t CountAll() const { return pool.CountAll(); }
    size_t CountActive() const { return pool.CountActive(); }
    size_t CountInactive() const { return pool.CountIdle(); }

protected:
    // For those who make their objects themselves, in `Create`.
    explicit SceneObjectPool(size_t maxSize)
        : pool({.make = [this] { return Create(); },
                .take =
                    [](Ref<T>& item) {
                        if (item) GetSceneObject(item).SetActive(true);
                    },
                .giveBack = [](Ref<T>& item) { GetSceneObject(item).SetActive(false); },
                .destroy = [](Ref<T>& item) { GetSceneObject(item).Destroy(); },
                .mostIdle = maxSize}) {
        if (maxSize == 0) throw ArgumentError("Max Size must be greater than 0");
    }

    virtual Ref<T> Create() {  // may give none
        const Ref<SceneObject> copy = The<World>().Copy(*original);
        if constexpr (std::is_same_v<T, SceneObject>)
            return copy;
        else
            return copy->template Find<T>();
    }

    static SceneObject& GetSceneObject(const Ref<T>& item) {
        if constexpr (std::is_same_v<T, SceneObject>)
            return *item;
        else
            return item->Object();
    }

    Ref<const SceneObject> original;
    Pool<Ref<T>> pool;
};

}  // namespace Olm_Core::EnvCore::Utils

namespace Fenn::Foundation {

template <class T>
class SceneObjectPool : public Olm_Core::EnvCore::Utils::SceneObjectPool<T> {
public:
    using Olm_Core::EnvCore::Utils::SceneObjectPool<T>::SceneObjectPool;
};

}  // namespace Fenn::Foundation
