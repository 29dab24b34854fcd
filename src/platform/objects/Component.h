#pragma once

#include <memory>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "platform/base/Describe.h"
#include "platform/base/Ref.h"
#include "platform/base/Service.h"
#include "platform/tasks/Cancellation.h"

namespace platform {

class Behaviour;
class Component;
class Copier;
class SceneObject;
class Transform;
class Type;
class World;

// What the world knows of a component's class.
struct ComponentKind {
    const std::type_info* info;
    std::shared_ptr<Component> (*make)();
    bool isDescribed;
    bool updates, lateUpdates, stepsPhysics;  // whether it has such a step at all

    const Type* FindType() const;  // its table, or none when it has no description
};

// A part of a scene object. The platform's own parts derive from it directly: they have no wake, answer from
// creation on, and are in service before anything wakes in their tree. Everything above the platform derives
// from `Behaviour`.
class Component : public Living {
public:
    SceneObject& Object() const;  // throws once the object is gone
    Transform& Place() const;
    const std::string& Name() const;

    bool IsEnabled() const { return isEnabled; }
    void SetEnabled(bool enabled);
    bool IsInService() const { return isInService; }  // enabled on an active object

    // At the end of the frame. From this call on look-ups skip it.
    void Destroy();
    bool IsGoing() const { return isGoing; }

    // Cancelled right behind the component's destroy step.
    CancellationToken Lifetime() const;

    const ComponentKind& Kind() const { return *kind; }

    // What data calls it: its class, or a name of its own. One that was written down where another component
    // refers to it answers only to such a name.
    bool IsCalled(std::string_view typeOrName) const;
    bool IsListed() const { return !isPart; }
    bool HasDataName() const { return !dataName.empty(); }

protected:
    // Told inside the call that switches it on or off, creates or destroys it.
    virtual void EnterService() {}
    virtual void LeaveService() {}

    // Once its fields were set from data; the place to correct them.
    virtual void OnDataLoaded() {}

    // The default copies the described fields.
    virtual void CopyFrom(const Component& original, const Copier& copier);

    // Ends the component for good, after its destroy step if it has one.
    virtual void End();

private:
    friend class Container;
    friend class SceneObject;
    friend class SceneBuilder;
    friend class TreeCopier;
    friend class World;
    template <class T>
    friend std::shared_ptr<Component> MakeComponent();

    void RefreshService();

    SceneObject* object = nullptr;
    const ComponentKind* kind = nullptr;
    bool isEnabled = true;
    bool isInService = false;
    bool isGoing = false;
    bool isPart = false;
    std::string dataName;
    mutable std::shared_ptr<CancellationSource> lifetime;
    std::vector<std::shared_ptr<void>> belongings;  // services that were made for it alone

    BOOST_DESCRIBE_CLASS(Component, (), (SetEnabled, Destroy), (), ())
    friend void Mark(Marks<Component>& marks);
};
extern template const Type& TypeOf<Component>();

template <class T>
const ComponentKind& KindOf();

template <class T>
std::shared_ptr<Component> MakeComponent() {
    Component* const made = new T();
    made->kind = &KindOf<T>();
    return {Living::Own(made), made};
}

// "bird [Fenn.Sandbox.Sticker]", as log lines write a component; an object by its name; "null" for none.
std::string NameOf(const Component* component);
std::string NameOf(const SceneObject* object);

}  // namespace platform
