#pragma once

#include <functional>
#include <map>
#include <optional>

#include "platform/base/Signal.h"
#include "platform/objects/Injector.h"
#include "platform/objects/SceneObject.h"
#include "platform/tasks/Task.h"

namespace platform {

class Scene;

// What a scene is made of.
class SceneSource {
public:
    virtual ~SceneSource() = default;
    virtual const std::string& SceneName() const = 0;
    virtual void Build(Scene& scene) const = 0;  // out of the world as yet
};

// A loaded scene: a name and the objects that stand in it without a parent.
class Scene : public Living {
public:
    explicit Scene(std::string name) : name(std::move(name)) {}

    const std::string& Name() const { return name; }
    const std::vector<std::shared_ptr<SceneObject>>& Roots() const { return roots; }

private:
    friend class SceneBuilder;
    friend class SceneObject;
    friend class World;

    std::string name;
    std::vector<std::shared_ptr<SceneObject>> roots;
    std::vector<std::shared_ptr<const Asset>> held;
    Ref<Injector> injector;
    std::shared_ptr<Context> context;
    bool isGoing = false;
};

enum class SceneMode { Single, Additive };

// How an object or a copy comes into the world. Only what differs is named.
struct Placing {
    SceneObject* parent = nullptr;         // none: a root
    Scene* scene = nullptr;                // of a root; none: the active one
    std::optional<Vector3> position = {};  // in the world; else the template's local place
    std::optional<Quaternion> rotation = {};
    Injector* injector = nullptr;  // none: the nearest one above
    bool isInjected = true;
};

// All objects, and their life from frame to frame.
class World {
public:
    World();
    ~World();

    // An empty object. Components that are added to it wake at once.
    Ref<SceneObject> Make(std::string name, const Placing& placing = {});

    // A copy of an object of any scene or template, with everything below it: injected, and awake if it is
    // switched on.
    Ref<SceneObject> Copy(const SceneObject& original, const Placing& placing = {});
    template <class T>
        requires std::derived_from<T, Component>
    Ref<T> Copy(const T& original, const Placing& placing = {}) {
        return Copy(original.Object(), placing)->template Find<T>();
    }

    // At the end of a frame: the old scenes go first, where they go, then the new one comes. One that cannot
    // be made of its data leaves the old ones alone.
    Task<Ref<Scene>> Load(std::shared_ptr<const SceneSource> source, SceneMode mode = SceneMode::Single);
    Task<> Unload(Ref<Scene> scene);
    Listeners<const Scene&> SceneUnloaded() { return Listeners(sceneUnloaded); }

    const std::vector<std::shared_ptr<Scene>>& Scenes() const { return scenes; }
    Ref<Scene> ActiveScene() const;
    void SetActiveScene(Ref<Scene> scene) { activeScene = scene; }
    Ref<Scene> FindScene(std::string_view name) const;
    Scene& KeptObjects() { return *kept; }

    // Over all loaded scenes and kept objects, in order.
    template <class T>
    std::vector<Ref<T>> FindAll(Inactive inactive = Inactive::Skipped) const {
        std::vector<Ref<T>> found;
        ForEachRoot([&](const SceneObject& root) { root.CollectBelow(found, inactive); });
        return found;
    }
    template <class T>
    Ref<T> Find(Inactive inactive = Inactive::Skipped) const {
        const auto all = FindAll<T>(inactive);
        return all.empty() ? Ref<T>() : all.front();
    }
    Ref<SceneObject> FindObject(std::string_view path) const;  // a name, or the end of a path

    // The injector of everything that has no context of its own.
    void SetProjectInjector(Injector* injector) { project = injector; }

    // Raised inside the call that destroys an object or component, for whoever acts on it.
    Listeners<Living&> Going() { return Listeners(going); }

    size_t CountObjects() const;

    // Another one whenever an object or component comes, goes, moves in the hierarchy or is switched on or
    // off.
    uint64_t ShapeNumber() const { return shapeNumber; }

    // Another one whenever a transform was written whose place somebody has read since it was last written.
    uint64_t MoveNumber() const { return moveNumber; }

    // The steps of a frame.
    void StepPhysics() { Run(physicsSteps, &Behaviour::OnPhysicsStep, "OnPhysicsStep"); }
    void StartPending();
    void Update() { Run(updates, &Behaviour::OnUpdate, "OnUpdate"); }
    void LateUpdate();
    void LastUpdate();
    void DestroyGoing();

    // For what ends with its maker, in the middle of other endings.
    void DestroyAtOnce(SceneObject& object);

    // Calls a step of every component that is enabled, for what happens to the app as a whole.
    void TellAll(const char* name, const std::function<void(Behaviour&)>& step);

    // All scenes and kept objects go, with their destroy steps.
    void End();

private:
    friend class Behaviour;
    friend class Component;
    friend class SceneBuilder;
    friend class SceneObject;
    friend class Transform;

    // Behaviours in the order in which they were enabled, with gaps where one was disabled.
    using Steps = std::vector<std::shared_ptr<Behaviour>>;
    void Run(Steps& steps, void (Behaviour::*step)(), const char* name);
    void Join(Behaviour& behaviour);
    void Leave(Behaviour& behaviour);

    void Enter(std::shared_ptr<SceneObject> root, const Placing& placing);
    using Roots = std::span<const std::shared_ptr<SceneObject>>;
    void BringIn(Roots roots);
    void BringToLife(Roots roots, Injector* injector, bool isInjected);
    void InjectTree(SceneObject& object, Injector* injector);
    Injector* OpenContext(SceneObject& object, Injector* outer);
    void Inject(Component& component, Injector* injector);
    void MarkLive(SceneObject& object);
    void MarkActive(SceneObject& object);
    void EnterServices(SceneObject& object);
    void Wake(std::span<const std::shared_ptr<Behaviour>> tree);
    void Activate(SceneObject& object);
    void Deactivate(SceneObject& object);
    void RefreshEnabled(Behaviour& behaviour);

    void Doom(SceneObject& object);
    void MarkGoing(SceneObject& object);
    void Doom(Component& component);
    void DestroyDoomed();
    void DestroyTree(SceneObject& root);
    void DestroyComponent(Component& component);
    void EndTree(SceneObject& object);
    void UnloadNow(Scene& scene);
    void ForEachRoot(const std::function<void(const SceneObject&)>& visit) const;

    uint64_t lastId = 0;
    uint64_t shapeNumber = 0;
    uint64_t moveNumber = 0;
    std::vector<std::shared_ptr<Scene>> scenes;
    std::shared_ptr<Scene> kept;
    Ref<Scene> activeScene;
    Ref<Injector> project;

    Steps starting;
    Steps updates;
    Steps physicsSteps;
    std::map<int, Steps> lateUpdates;

    std::vector<std::shared_ptr<SceneObject>> doomedObjects;
    std::vector<std::shared_ptr<Component>> doomedComponents;
    std::vector<std::function<void()>> sceneChanges;  // loads and unloads, in order, at the end of the frame

    Signal<const Scene&> sceneUnloaded;
    Signal<Living&> going;
};

}  // namespace platform
