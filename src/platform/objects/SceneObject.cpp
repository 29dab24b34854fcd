/*
 * Keeps the tree of scene objects and the components on them. An object is owned by its parent's
 * children or, as a root, by its scene's roots, and only a root has its scene pointer set;
 * Siblings() picks the right list for all moves. Changes to the tree, the switches or the
 * components raise the world's shapeNumber. What follows for active state, waking and destruction
 * is passed to the World, and only for live objects, so templates can be edited without setting
 * anything off.
 */
#include "platform/objects/SceneObject.h"

#include <algorithm>

#include <fmt/format.h>

#include "platform/base/Errors.h"
#include "platform/base/Text.h"
#include "platform/description/Register.h"
#include "platform/objects/Injector.h"
#include "platform/objects/World.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(platform::SceneObject)

namespace platform {

template const ValueForm& FormOf<Ref<SceneObject>>();

static World& TheWorld() { return The<World>(); }

// Builds the path from the root down: a "Slot" below "Tray" below "Scene" gives "Scene/Tray/Slot".
std::string SceneObject::Path() const { return parent ? parent->Path() + "/" + name : name; }

void SceneObject::SetLayer(int newLayer) {
    if (newLayer < 0 || newLayer > 31) throw ArgumentError(fmt::format("There is no layer {}.", newLayer));
    layer = newLayer;
}

void SceneObject::SetActive(bool on) {
    if (on == isSwitchedOn) return;
    isSwitchedOn = on;
    ++TheWorld().shapeNumber;
    // Below an inactive parent the switch is only remembered, since the object cannot be active
    // there anyway.
    if (!isLive || isGoing || (parent && !parent->isActive)) return;
    on ? TheWorld().Activate(*this) : TheWorld().Deactivate(*this);
}

std::vector<std::shared_ptr<SceneObject>>& SceneObject::Siblings() const {
    if (parent) return parent->children;
    if (scene) return scene->roots;
    throw StateError(name + " stands alone and has no siblings.");
}

static auto PlaceAmong(const std::vector<std::shared_ptr<SceneObject>>& siblings, const SceneObject& object) {
    return std::ranges::find(siblings, &object, &std::shared_ptr<SceneObject>::get);
}

void SceneObject::SetParent(SceneObject* newParent, Keep keep) {
    if (newParent == parent) return;
    // IsBelow counts the object itself, so this also refuses making it its own parent.
    if (newParent && newParent->IsBelow(*this))
        throw ArgumentError(fmt::format("{} cannot go below itself.", Path()));
    // Object and new parent must both be going or both be staying, and one that is going cannot
    // become a root.
    if (newParent ? newParent->isGoing != isGoing : isGoing)
        throw StateError(fmt::format("{} cannot go {}, as one of them is being destroyed.", name,
                                     newParent ? "below " + newParent->name : "out of " + parent->name));

    // Read before the move, as these world values depend on the old parent.
    const Vector3 worldPosition = transform->Position();
    const Quaternion worldRotation = transform->Rotation();
    const Vector3 worldScale = transform->Scale();

    // Also taken before the move: an object that leaves its parent becomes a root of the same
    // scene.
    Scene* const home = GetScene();
    // Holds the object while it is in neither list; the erase could otherwise drop its last owner.
    const std::shared_ptr<SceneObject> self = std::static_pointer_cast<SceneObject>(shared_from_this());
    std::vector<std::shared_ptr<SceneObject>>& siblings = Siblings();
    siblings.erase(PlaceAmong(siblings, *this));
    parent = newParent;
    scene = newParent ? nullptr : home;
    // Siblings() now means the new list, because parent and scene were set first.
    Siblings().push_back(self);
    ++TheWorld().shapeNumber;

    transform->isStale = false;  // so that those below hear of it
    transform->Moved();
    if (keep == Keep::World) {
        transform->SetPosition(worldPosition);
        transform->SetRotation(worldRotation);
        const Vector3 above = newParent ? newParent->transform->Scale() : Vector3(1, 1, 1);
        const auto divide = [](float value, float by) { return by == 0 ? value : value / by; };
        // A world scale of 6 below a parent of scale 2 becomes a local 3. Where the parent's scale
        // is 0 the world value is kept, to avoid dividing by it.
        transform->SetLocalScale(
            {divide(worldScale.x, above.x), divide(worldScale.y, above.y), divide(worldScale.z, above.z)});
    }

    if (!isLive || isGoing) return;
    const bool shallBeActive = isSwitchedOn && (!newParent || newParent->isActive);
    // Activation runs only if the move changed the state, for instance from an active parent to an
    // inactive one.
    if (shallBeActive == isActive) return;
    shallBeActive ? TheWorld().Activate(*this) : TheWorld().Deactivate(*this);
}

bool SceneObject::IsBelow(const SceneObject& other) const {
    for (const SceneObject* object = this; object; object = object->parent)
        if (object == &other) return true;
    return false;
}

Ref<SceneObject> SceneObject::FindChild(std::string_view path) const {
    const SceneObject* object = this;
    for (const std::string_view part : Split(path, '/')) {
        const auto child =
            std::ranges::find_if(object->children, [&](const auto& c) { return c->name == part; });
        if (child == object->children.end()) return {};
        object = child->get();
    }
    return const_cast<SceneObject*>(object);
}

size_t SceneObject::SiblingIndex() const {
    return size_t(PlaceAmong(Siblings(), *this) - Siblings().begin());
}

void SceneObject::SetSiblingIndex(size_t index) {
    std::vector<std::shared_ptr<SceneObject>>& siblings = Siblings();
    // Goes by way of the index because PlaceAmong returns a const iterator, which rotate cannot
    // write through.
    const auto from = siblings.begin() + (PlaceAmong(siblings, *this) - siblings.begin());
    // Clamped to the last place, which is how MoveLast can pass size_t(-1).
    const auto to = siblings.begin() + std::min(index, siblings.size() - 1);
    // Shifts those in between by one and keeps their order: moving b in a b c d to index 2 gives a
    // c b d.
    from < to ? std::rotate(from, from + 1, to + 1) : std::rotate(to, from, from + 1);
    ++TheWorld().shapeNumber;
}

Scene* SceneObject::GetScene() const {
    const SceneObject* root = this;
    while (root->parent) root = root->parent;
    return root->scene;
}

void SceneObject::Attach(std::shared_ptr<Component> component) {
    component->object = this;
    if (auto place = std::dynamic_pointer_cast<Transform>(component)) {
        // A rectangle, say, takes the place of the plain transform and stands where that stood.
        if (transform) {
            place->position = transform->position;
            place->rotation = transform->rotation;
            place->scale = transform->scale;
            // The old transform is ended before it leaves the list, so it no longer points to this
            // object.
            transform->Component::End();
            std::erase(components, std::shared_ptr<Component>(transform));
        }
        transform = place;
        // The transform stays at the front, ahead of all other components.
        components.insert(components.begin(), std::move(component));
        return;
    }
    components.push_back(std::move(component));
}

Component& SceneObject::AddComponent(std::shared_ptr<Component> added) {
    // The reference outlives the move below, as the component list then owns the component.
    Component& component = *added;
    Attach(std::move(added));
    ++TheWorld().shapeNumber;
    if (!isLive || isGoing) return component;
    World& world = TheWorld();
    // The order matters: in service first, then injected, and woken last, so that a behaviour
    // finds its needs met when it wakes.
    component.RefreshService();
    world.Inject(component, FindInjector());
    if (const auto behaviour = std::dynamic_pointer_cast<Behaviour>(component.shared_from_this()))
        world.Wake({&behaviour, 1});
    return component;
}

Component& SceneObject::AddComponent(const Type& type) {
    if (!type.makeComponent) throw ArgumentError(type.name + " is no component that can be made.");
    return AddComponent(type.makeComponent());
}

Ref<Component> SceneObject::Find(const Type& type) const {
    for (const auto& component : components) {
        const Type* const own = component->Kind().FindType();
        // Components without a description have no table and are passed over here.
        if (own && own->DerivesFrom(type)) return component.get();
    }
    return {};
}

void SceneObject::Destroy() {
    if (isLive && !isGoing) TheWorld().Doom(*this);
}

void SceneObject::KeepAcrossScenes() {
    if (isGoing) return;
    // Makes it a root first, since only roots have a scene pointer to change.
    SetParent(nullptr);
    Scene& kept = TheWorld().KeptObjects();
    if (scene == &kept) return;
    // Keeps the object alive between leaving one list of roots and joining the other.
    const std::shared_ptr<SceneObject> self = std::static_pointer_cast<SceneObject>(shared_from_this());
    std::erase(scene->roots, self);
    scene = &kept;
    kept.roots.push_back(self);
}

Injector* SceneObject::FindInjector() const {
    const SceneObject* root = this;
    for (const SceneObject* object = this; object; object = object->parent) {
        if (Injector* const own = object->injector.Get()) return own;
        // Remembers the topmost object, as the loop variable is null at the end and only the root
        // knows the scene.
        root = object;
    }
    Injector* const ofScene = root->scene ? root->scene->injector.Get() : nullptr;
    return ofScene ? ofScene : TheWorld().project.Get();
}

void SceneObject::SetInjector(Injector* newInjector) { injector = newInjector; }

}  // namespace platform
