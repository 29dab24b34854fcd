/*
 * Copies a tree of objects in two passes: CopyShape() makes the objects and their components and
 * notes which stands for which, then each component takes over its values. World::Copy() brings
 * the result into the world afterwards.
 */
#include "platform/objects/TreeCopier.h"

namespace platform {

std::shared_ptr<SceneObject> TreeCopier::Copy(const SceneObject& original) {
    const std::shared_ptr<SceneObject> copy = CopyShape(original);
    // Waits for the whole shape, because a component may refer to one that is made after it, such
    // as a child's.
    for (const auto& [from, to] : pairs) to->CopyFrom(*from, *this);
    return copy;
}

std::shared_ptr<SceneObject> TreeCopier::CopyShape(const SceneObject& original) {
    const auto copy = std::make_shared<SceneObject>();
    copy->name = original.name;
    copy->tag = original.tag;
    copy->layer = original.layer;
    copy->isSwitchedOn = original.isSwitchedOn;
    copy->held = original.held;
    counterparts[&original] = copy.get();

    for (const auto& component : original.components) {
        const std::shared_ptr<Component> twin = component->kind->make();
        twin->isEnabled = component->isEnabled;
        twin->isPart = component->isPart;
        twin->dataName = component->dataName;
        counterparts[component.get()] = twin.get();
        pairs.emplace_back(component.get(), twin.get());
        copy->Attach(twin);
    }
    for (const auto& child : original.children) {
        copy->children.push_back(CopyShape(*child));
        copy->children.back()->parent = copy.get();
    }
    return copy;
}

Living* TreeCopier::Counterpart(const Living* original) const {
    const auto found = counterparts.find(original);
    // What lies outside the copied tree has no counterpart and stays itself, so the copy shares
    // it.
    return found == counterparts.end() ? const_cast<Living*>(original) : found->second;
}

}  // namespace platform
