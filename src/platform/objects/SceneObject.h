#pragma once

#include <span>
#include <string>
#include <unordered_map>
#include <vector>

#include "platform/objects/Behaviour.h"
#include "platform/objects/Transform.h"

namespace platform {

class Asset;
class Injector;
class Scene;
class World;

// Whether a look-up also finds what stands on objects that are switched off.
enum class Inactive { Skipped, Included };

// Which placement stays as it was when an object gets another parent.
enum class Keep { World, Local };

// A thing in a scene, or in a template: a name, a place, components and children.
class SceneObject : public Living {
public:
    const std::string& Name() const { return name; }
    void SetName(std::string newName) { name = std::move(newName); }
    std::string Path() const;           // "Scene/Tray/Slot"
    uint64_t Id() const { return id; }  // never used again

    const std::string& Tag() const { return tag; }
    void SetTag(std::string newTag) { tag = std::move(newTag); }
    int Layer() const { return layer; }
    void SetLayer(int newLayer);

    bool IsActive() const { return isActive; }  // itself and all above it
    bool IsSwitchedOn() const { return isSwitchedOn; }
    void SetActive(bool on);

    Transform& Place() const { return *transform; }

    SceneObject* Parent() const { return parent; }
    void SetParent(SceneObject* newParent, Keep keep = Keep::World);
    // Whoever may destroy or move children walks a copy.
    const std::vector<std::shared_ptr<SceneObject>>& Children() const { return children; }
    bool IsBelow(const SceneObject& other) const;             // itself included
    Ref<SceneObject> FindChild(std::string_view path) const;  // "Tray/Slot"

    size_t SiblingIndex() const;
    void SetSiblingIndex(size_t index);
    void MoveFirst() { SetSiblingIndex(0); }
    void MoveLast() { SetSiblingIndex(size_t(-1)); }

    // The scene that it is in; none for a part of a template.
    Scene* GetScene() const;
    bool IsTemplate() const { return !isLive; }

    template <class T>
    Ref<T> AddComponent() {
        return static_cast<T*>(&AddComponent(MakeComponent<T>()));
    }
    Component& AddComponent(const Type& type);

    // By class, by interface; on this object also when it is switched off.
    template <class T>
    Ref<T> Find() const {
        for (const auto& component : components)
            if (T* found = As<T>(*component)) return Ref<T>(found, component->Life());
        return {};
    }
    Ref<Component> Find(const Type& type) const;  // of this described class or one derived from it
    template <class T>
    std::vector<Ref<T>> FindAll() const {
        std::vector<Ref<T>> found;
        Collect(found);
        return found;
    }

    // In hierarchy order, this object first.
    template <class T>
    Ref<T> FindBelow(Inactive inactive = Inactive::Skipped) const {
        if (inactive == Inactive::Skipped && !CountsAsActive()) return {};
        if (Ref<T> found = Find<T>()) return found;
        for (const auto& child : children)
            if (Ref<T> found = child->FindBelow<T>(inactive)) return found;
        return {};
    }
    template <class T>
    std::vector<Ref<T>> FindAllBelow(Inactive inactive = Inactive::Skipped) const {
        std::vector<Ref<T>> found;
        CollectBelow(found, inactive);
        return found;
    }

    // The nearest one, from this object upwards.
    template <class T>
    Ref<T> FindAbove() const {
        for (const SceneObject* object = this; object; object = object->parent)
            if (Ref<T> found = object->Find<T>()) return found;
        return {};
    }

    const std::vector<std::shared_ptr<Component>>& Components() const { return components; }

    // At the end of the frame, with all below it. From this call on look-ups skip it.
    void Destroy();
    bool IsGoing() const { return isGoing; }

    // Stays when its scene goes.
    void KeepAcrossScenes();

    // Injects what is made here: its own, or that of the nearest object above, its scene or the project.
    Injector* FindInjector() const;
    void SetInjector(Injector* newInjector);

    // Keeps an asset as long as this object lives.
    void Hold(std::shared_ptr<const Asset> asset) { held.push_back(std::move(asset)); }

private:
    friend class Component;
    friend class SceneBuilder;
    friend class Template;
    friend class Transform;
    friend class TreeCopier;
    friend class World;

    // Where a T lies in each class of component, asked of the compiler once.
    template <class T>
    static T* As(Component& component) {
        if constexpr (std::is_same_v<T, Component>) {
            return &component;
        } else {
            static std::unordered_map<const ComponentKind*, ptrdiff_t> offsets;
            constexpr ptrdiff_t none = PTRDIFF_MIN;
            const auto [entry, isNew] = offsets.try_emplace(component.kind, none);
            if (isNew)
                if (T* found = dynamic_cast<T*>(&component))
                    entry->second =
                        reinterpret_cast<std::byte*>(found) - reinterpret_cast<std::byte*>(&component);
            if (entry->second == none) return nullptr;
            return reinterpret_cast<T*>(reinterpret_cast<std::byte*>(&component) + entry->second);
        }
    }

    template <class T>
    void Collect(std::vector<Ref<T>>& found) const {
        for (const auto& component : components)
            if (T* fitting = As<T>(*component)) found.emplace_back(fitting, component->Life());
    }
    template <class T>
    void CollectBelow(std::vector<Ref<T>>& found, Inactive inactive) const {
        if (inactive == Inactive::Skipped && !CountsAsActive()) return;
        Collect(found);
        for (const auto& child : children) child->CollectBelow(found, inactive);
    }

    // In a template nothing is active; there the switches count.
    bool CountsAsActive() const { return isLive ? isActive : isSwitchedOn; }

    Component& AddComponent(std::shared_ptr<Component> component);
    void Attach(std::shared_ptr<Component> component);
    std::vector<std::shared_ptr<SceneObject>>& Siblings() const;

    std::string name;
    std::string tag;
    uint64_t id = 0;
    int layer = 0;
    bool isSwitchedOn = true;
    bool isActive = false;
    bool isLive = false;
    bool isGoing = false;

    SceneObject* parent = nullptr;
    Scene* scene = nullptr;  // of a root
    std::vector<std::shared_ptr<SceneObject>> children;
    std::shared_ptr<Transform> transform;
    std::vector<std::shared_ptr<Component>> components;
    Ref<Injector> injector;
    std::vector<std::shared_ptr<const Asset>> held;

    BOOST_DESCRIBE_CLASS(SceneObject, (), (SetActive, Destroy, SetName), (), ())
};
extern template const ValueForm& FormOf<Ref<SceneObject>>();

}  // namespace platform
