/*
 * Brings objects into the world, runs their steps each frame and takes them out again. Make(),
 * Copy() and Load() normally lead through BringIn(), which sets the flags and services, to
 * BringToLife(), which injects and then wakes. RefreshEnabled() puts behaviours into the step
 * lists and takes them out. Ending has two halves: Doom() takes things out of the tree and marks
 * them at once, while DestroyDoomed() runs their last steps. Loads and unloads wait in
 * sceneChanges until DestroyGoing().
 */
#include "platform/objects/World.h"

#include <algorithm>

#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/base/Text.h"
#include "platform/objects/Injector.h"
#include "platform/objects/TreeCopier.h"
#include "platform/runtime/Runtime.h"

namespace platform {

// Kept stays out of scenes, so a Single load does not unload it.
World::World() : kept(std::make_shared<Scene>("Kept")) {}
World::~World() = default;

Ref<SceneObject> World::Make(std::string name, const Placing& placing) {
    const auto object = std::make_shared<SceneObject>();
    object->name = std::move(name);
    object->Attach(MakeComponent<Transform>());
    Enter(object, placing);
    return object;
}

Ref<SceneObject> World::Copy(const SceneObject& original, const Placing& placing) {
    const std::shared_ptr<SceneObject> copy = TreeCopier().Copy(original);
    Enter(copy, placing);
    return copy;
}

void World::Enter(std::shared_ptr<SceneObject> root, const Placing& placing) {
    SceneObject* const parent = placing.parent;
    root->parent = parent;
    if (!parent) {
        // Without a scene given or active, a root goes to the kept objects.
        const Ref<Scene> scene = placing.scene ? placing.scene : ActiveScene();
        root->scene = scene ? scene.Get() : kept.get();
    }
    root->Siblings().push_back(root);
    // World places are turned into local ones through the parent, which is therefore set above;
    // and this comes before waking, so OnWake() finds the object in place.
    if (placing.position) root->transform->SetPosition(*placing.position);
    if (placing.rotation) root->transform->SetRotation(*placing.rotation);
    if (placing.injector) root->SetInjector(placing.injector);

    // What is made where everything is going goes with it, and never wakes.
    if (parent && parent->isGoing) return MarkGoing(*root);
    // A child only needs the marks, as its parent takes it along; a root needs an entry of its own
    // among the doomed, hence Doom().
    if (!parent && root->scene->isGoing) return Doom(*root);
    if (parent && !parent->isLive) return;  // a part of a template
    BringIn({&root, 1});
    BringToLife({&root, 1}, root->FindInjector(), placing.isInjected);
}

void World::BringIn(Roots roots) {
    ++shapeNumber;
    // Each pass covers all roots before the next begins: a service that enters finds every root
    // live and its activity settled.
    for (const auto& root : roots) MarkLive(*root);
    for (const auto& root : roots) MarkActive(*root);
    for (const auto& root : roots) EnterServices(*root);
}

void World::BringToLife(Roots roots, Injector* injector, bool isInjected) {
    if (isInjected)
        for (const auto& root : roots) InjectTree(*root, injector);

    // Shared pointers keep the behaviours alive while the steps of others run.
    std::vector<std::shared_ptr<Behaviour>> tree;
    for (const auto& root : roots)
        for (const Ref<Behaviour>& behaviour : root->FindAllBelow<Behaviour>())
            tree.push_back(std::static_pointer_cast<Behaviour>(behaviour->shared_from_this()));
    Wake(tree);
}

void World::MarkLive(SceneObject& object) {
    object.isLive = true;
    object.id = ++lastId;
    for (const auto& child : object.children) MarkLive(*child);
}

void World::MarkActive(SceneObject& object) {
    // Parents come first, since a child reads its parent's result: one that is switched on below
    // an inactive parent is inactive.
    object.isActive = object.isSwitchedOn && (!object.parent || object.parent->isActive);
    for (const auto& child : object.children) MarkActive(*child);
}

void World::EnterServices(SceneObject& object) {
    // Walks over copies, so that a change to the lists meanwhile does not upset the loops.
    for (const auto& component : std::vector(object.components)) component->RefreshService();
    for (const auto& child : std::vector(object.children)) EnterServices(*child);
}

Injector* World::OpenContext(SceneObject& object, Injector* outer) {
    const Ref<Context> context = object.Find<Context>();
    // Only a context that reaches over its object opens an injector here; a scene's context is
    // opened in Load().
    if (!context || context->GetReach() != Context::Reach::Object) return outer;
    Injector* const own = context->Open(outer);
    object.SetInjector(own);
    return own;
}

void World::InjectTree(SceneObject& object, Injector* outer) {
    Injector* const injector = OpenContext(object, outer);
    for (const auto& component : std::vector(object.components)) Inject(*component, injector);
    for (const auto& child : std::vector(object.children)) {
        // An injector set on the child beforehand goes before the one handed down.
        Injector* const own = child->injector.Get();
        InjectTree(*child, own ? own : injector);
    }
}

void World::Inject(Component& component, Injector* injector) {
    if (!injector) return;
    // A component that cannot be injected is logged, and the rest of the tree still gets its turn.
    try {
        injector->Inject(component);
    } catch (...) {
        Log::CurrentException(NameOf(&component));
    }
}

// All wakes come before all enables, and what a wake switches off before its turn gets neither.
void World::Wake(std::span<const std::shared_ptr<Behaviour>> tree) {
    for (const auto& behaviour : tree) {
        if (behaviour->hasWoken || behaviour->isGoing || !behaviour->object || !behaviour->object->isActive)
            continue;
        // Set before the call, so that a Wake() from inside OnWake() does not wake it twice.
        behaviour->hasWoken = true;
        behaviour->Guard("OnWake", [&] { behaviour->OnWake(); });
    }
    for (const auto& behaviour : tree) RefreshEnabled(*behaviour);
}

void World::RefreshEnabled(Behaviour& behaviour) {
    const SceneObject* const object = behaviour.object;
    // The state that should hold, compared with the one last told. Calling this again without a
    // change does nothing, so callers need not know whether it ran before.
    const bool enabled =
        behaviour.isEnabled && !behaviour.isGoing && object && object->isActive && behaviour.hasWoken;
    if (enabled == behaviour.isToldEnabled) return;
    behaviour.isToldEnabled = enabled;
    if (enabled) {
        // Joins before OnEnable(), so that a behaviour that switches itself off in there is found
        // by Leave().
        Join(behaviour);
        behaviour.Guard("OnEnable", [&] { behaviour.OnEnable(); });
    } else {
        Leave(behaviour);
        behaviour.Guard("OnDisable", [&] { behaviour.OnDisable(); });
        behaviour.StopHearing();
    }
}

void World::Activate(SceneObject& object) {
    MarkActive(object);
    EnterServices(object);
    std::vector<std::shared_ptr<Behaviour>> tree;
    for (const Ref<Behaviour>& behaviour : object.FindAllBelow<Behaviour>())
        tree.push_back(std::static_pointer_cast<Behaviour>(behaviour->shared_from_this()));
    Wake(tree);
}

void World::Deactivate(SceneObject& object) {
    // The list is made before the flags change. Services follow in a second pass, after the
    // OnDisable() steps have run.
    const std::vector<Ref<Component>> tree = object.FindAllBelow<Component>();
    MarkActive(object);
    for (const Ref<Component>& component : tree)
        if (auto* behaviour = dynamic_cast<Behaviour*>(component.Get())) {
            behaviour->StopRoutines();
            RefreshEnabled(*behaviour);
        }
    for (const Ref<Component>& component : tree)
        if (component) component->RefreshService();
}

static void Remove(std::vector<std::shared_ptr<Behaviour>>& steps, const Behaviour& behaviour) {
    const auto place = std::ranges::find(steps, &behaviour, &std::shared_ptr<Behaviour>::get);
    // Leaves a gap and does not erase, because Run() may be going through this list by index.
    if (place != steps.end()) *place = nullptr;
}

void World::Join(Behaviour& behaviour) {
    const auto shared = std::static_pointer_cast<Behaviour>(behaviour.shared_from_this());
    if (!behaviour.hasStarted) starting.push_back(shared);
    if (behaviour.kind->updates) updates.push_back(shared);
    if (behaviour.kind->stepsPhysics) physicsSteps.push_back(shared);
    // Leave() looks the list up by LateOrder() again, so the order must stay the same while the
    // behaviour is enabled.
    if (behaviour.kind->lateUpdates) lateUpdates[behaviour.LateOrder()].push_back(shared);
}

void World::Leave(Behaviour& behaviour) {
    if (!behaviour.hasStarted) Remove(starting, behaviour);
    if (behaviour.kind->updates) Remove(updates, behaviour);
    if (behaviour.kind->stepsPhysics) Remove(physicsSteps, behaviour);
    if (behaviour.kind->lateUpdates) Remove(lateUpdates[behaviour.LateOrder()], behaviour);
}

void World::Run(Steps& steps, void (Behaviour::*step)(), const char* name) {
    // What joins during the run waits for the next: if the second of three switches the third off
    // and a fourth on, the list is a, b, gap, d, the run ends after the gap, and d moves up to
    // third place.
    const size_t count = steps.size();
    for (size_t i = 0; i < count; ++i) {
        const std::shared_ptr<Behaviour> behaviour = steps[i];
        if (behaviour && !behaviour->isGoing) behaviour->Tell(name, [&] { (behaviour.get()->*step)(); });
    }
    std::erase(steps, nullptr);
}

void World::StartPending() {
    // The size is read anew each time, so what a start enables starts in the same pass.
    for (size_t i = 0; i < starting.size(); ++i) {
        const std::shared_ptr<Behaviour> behaviour = starting[i];
        if (behaviour && !behaviour->hasStarted && !behaviour->isGoing) behaviour->StartNow();
    }
    starting.clear();
}

void World::LateUpdate() {
    for (auto& [order, steps] : lateUpdates)
        if (order < Behaviour::lastOfAll) Run(steps, &Behaviour::OnLateUpdate, "OnLateUpdate");
}

void World::LastUpdate() {
    for (auto& [order, steps] : lateUpdates)
        if (order >= Behaviour::lastOfAll) Run(steps, &Behaviour::OnLateUpdate, "OnLateUpdate");
}

void World::Doom(SceneObject& object) {
    ++shapeNumber;
    std::vector<std::shared_ptr<SceneObject>>& siblings = object.Siblings();
    const auto place = std::ranges::find(siblings, &object, &std::shared_ptr<SceneObject>::get);
    // Taken into the doomed list before it is erased, so that the object stays alive. It must
    // still stand among its siblings.
    doomedObjects.push_back(*place);
    siblings.erase(place);
    MarkGoing(object);
}

void World::MarkGoing(SceneObject& object) {
    object.isGoing = true;
    going.Raise(object);
    for (const auto& component : std::vector(object.components)) {
        // Listeners hear of a component before it is marked. No OnDisable() is called here: until
        // DestroyDoomed() does so, isGoing keeps Run() from calling its steps.
        going.Raise(*component);
        component->isGoing = true;
        component->RefreshService();
        if (auto* behaviour = dynamic_cast<Behaviour*>(component.get())) behaviour->StopRoutines();
    }
    for (const auto& child : std::vector(object.children)) MarkGoing(*child);
}

void World::Doom(Component& component) {
    ++shapeNumber;
    if (&component == component.object->transform.get())
        throw StateError("A transform goes only with its object.");
    std::vector<std::shared_ptr<Component>>& siblings = component.object->components;
    const auto place = std::ranges::find(siblings, &component, &std::shared_ptr<Component>::get);
    doomedComponents.push_back(*place);
    siblings.erase(place);
    going.Raise(component);
    component.isGoing = true;
    component.RefreshService();
    if (auto* behaviour = dynamic_cast<Behaviour*>(&component)) behaviour->StopRoutines();
}

void World::DestroyDoomed() {
    // Destroy steps may destroy more.
    while (!doomedObjects.empty() || !doomedComponents.empty()) {
        // The exchange leaves an empty list behind, so what is doomed in these steps gathers for
        // the next round of the loop.
        for (const auto& component : std::exchange(doomedComponents, {})) {
            if (auto* behaviour = dynamic_cast<Behaviour*>(component.get())) RefreshEnabled(*behaviour);
            DestroyComponent(*component);
            component->End();
        }
        // What a switched-off component still tells others finds them all whole.
        const std::vector<std::shared_ptr<SceneObject>> doomed = std::exchange(doomedObjects, {});
        for (const auto& object : doomed)
            for (const Ref<Behaviour>& behaviour : object->FindAllBelow<Behaviour>(Inactive::Included))
                if (behaviour) RefreshEnabled(*behaviour);
        for (const auto& object : doomed) DestroyTree(*object);
    }
}

void World::DestroyAtOnce(SceneObject& object) {
    if (object.isGoing) return;  // its turn comes
    Doom(object);
    const std::shared_ptr<SceneObject> last = std::move(doomedObjects.back());
    doomedObjects.pop_back();
    DestroyTree(*last);
}

void World::DestroyGoing() {
    DestroyDoomed();
    while (!sceneChanges.empty()) {
        // Taken out before it runs, since a change may queue another; that one still runs in this
        // loop.
        const std::function<void()> change = std::move(sceneChanges.front());
        sceneChanges.erase(sceneChanges.begin());
        try {
            change();
        } catch (...) {
            Log::CurrentException("A scene could not be changed");
        }
        DestroyDoomed();
    }
}

void World::DestroyComponent(Component& component) {
    auto* const behaviour = dynamic_cast<Behaviour*>(&component);
    if (behaviour && behaviour->hasWoken) behaviour->Guard("OnDestroy", [&] { behaviour->OnDestroy(); });
    if (component.lifetime) component.lifetime->Cancel();
}

void World::DestroyTree(SceneObject& root) {
    const std::vector<Ref<Component>> tree = root.FindAllBelow<Component>(Inactive::Included);
    // After DestroyDoomed() this usually finds nothing left to tell; after DestroyAtOnce() the
    // disabling happens here.
    for (const Ref<Component>& component : tree)
        if (auto* behaviour = dynamic_cast<Behaviour*>(component.Get())) RefreshEnabled(*behaviour);
    for (const Ref<Component>& component : tree)
        if (component) DestroyComponent(*component);
    EndTree(root);
}

void World::EndTree(SceneObject& object) {
    // Children end first. The context is held below, because its End() comes with the others while
    // Close() must wait until they are done.
    for (const auto& child : std::vector(object.children)) EndTree(*child);
    const Ref<Context> found = object.Find<Context>();
    const std::shared_ptr<Living> kept = found ? found->shared_from_this() : nullptr;
    for (const auto& component : std::vector(object.components)) component->End();
    object.isActive = false;
    object.EndLife();
    // What served the objects outlives them.
    auto* const context = static_cast<Context*>(kept.get());
    if (context && context->GetReach() == Context::Reach::Object) context->Close();
}

Task<Ref<Scene>> World::Load(std::shared_ptr<const SceneSource> source, SceneMode mode) {
    const CompletionSource<Ref<Scene>> loaded;
    sceneChanges.push_back([this, source, loaded, mode] {
        const auto scene = std::make_shared<Scene>(source->SceneName());
        try {
            source->Build(*scene);
        } catch (...) {
            return loaded.Fail(std::current_exception());
        }
        if (mode == SceneMode::Single)
            for (const auto& old : std::vector(scenes)) UnloadNow(*old);
        scenes.push_back(scene);
        // With A active and B loaded, unloading A makes B active, unloading B leaves none, and so
        // the new scene becomes the active one. An additive load keeps the present one.
        if (!activeScene) activeScene = scene;
        for (const auto& root : scene->roots)
            for (const Ref<Context>& context : root->FindAllBelow<Context>(Inactive::Included))
                if (context->GetReach() == Context::Reach::Scene)
                    scene->context = std::static_pointer_cast<Context>(context->shared_from_this());
        // A copy, because steps run below may add roots to the scene.
        const std::vector roots = scene->roots;
        BringIn(roots);
        // Opened after the services are in and before injection, which draws on it; without one
        // the project's injector serves.
        if (scene->context) scene->injector = scene->context->Open(project.Get());
        BringToLife(roots, scene->injector ? scene->injector.Get() : project.Get(), true);
        loaded.Complete(Ref<Scene>(scene));
    });
    return loaded.Result();
}

Task<> World::Unload(Ref<Scene> scene) {
    const CompletionSource<> unloaded;
    sceneChanges.push_back([this, scene, unloaded] {
        // The scene may have gone by its turn; the task completes all the same.
        if (scene) UnloadNow(*scene);
        unloaded.Complete();
    });
    return unloaded.Result();
}

void World::UnloadNow(Scene& scene) {
    const std::shared_ptr<Living> self = scene.shared_from_this();
    // From here on Enter() dooms a new root of this scene at once, so the loop and DestroyDoomed()
    // leave none behind.
    scene.isGoing = true;
    while (!scene.roots.empty()) Doom(*scene.roots.front());
    DestroyDoomed();
    // Closed after the objects, which may still use its services in their last steps.
    if (scene.context) scene.context->Close();
    std::erase(scenes, self);
    if (activeScene == &scene) activeScene = scenes.empty() ? nullptr : Ref<Scene>(scenes.back());
    sceneUnloaded.Raise(scene);
    scene.EndLife();
}

Ref<Scene> World::ActiveScene() const { return activeScene; }

Ref<Scene> World::FindScene(std::string_view name) const {
    const auto found = std::ranges::find_if(scenes, [&](const auto& scene) { return scene->name == name; });
    return found == scenes.end() ? Ref<Scene>() : Ref<Scene>(*found);
}

void World::ForEachRoot(const std::function<void(const SceneObject&)>& visit) const {
    // Goes through the lists themselves, so visit must not add or remove roots or scenes.
    for (const auto& scene : scenes)
        for (const auto& root : scene->roots) visit(*root);
    for (const auto& root : kept->roots) visit(*root);
}

static Ref<SceneObject> FindByPath(const SceneObject& object, std::string_view path) {
    const std::string whole = object.Path();
    // Door/Handle finds House/Door/Handle but not House/BackDoor/Handle. Testing for equality
    // first keeps the index from wrapping below 0 when both are equally long.
    if (whole == path || (whole.ends_with(path) && whole[whole.size() - path.size() - 1] == '/'))
        return const_cast<SceneObject*>(&object);
    for (const auto& child : object.Children())
        if (Ref<SceneObject> found = FindByPath(*child, path)) return found;
    return {};
}

Ref<SceneObject> World::FindObject(std::string_view path) const {
    Ref<SceneObject> found;
    ForEachRoot([&](const SceneObject& root) {
        if (!found) found = FindByPath(root, path);
    });
    return found;
}

size_t World::CountObjects() const {
    size_t count = 0;
    const std::function<void(const SceneObject&)> add = [&](const SceneObject& object) {
        ++count;
        for (const auto& child : object.Children()) add(*child);
    };
    ForEachRoot(add);
    return count;
}

void World::TellAll(const char* name, const std::function<void(Behaviour&)>& step) {
    // Switched-off ones are listed too and tested at their turn, so one that an earlier step
    // enables is told as well.
    for (const Ref<Behaviour>& behaviour : FindAll<Behaviour>(Inactive::Included))
        if (behaviour && behaviour->isToldEnabled && !behaviour->isGoing)
            behaviour->Tell(name, [&] { step(*behaviour); });
}

void World::End() {
    // Loads and unloads that still wait are dropped and do not run.
    sceneChanges.clear();
    DestroyDoomed();
    for (const auto& scene : std::vector(scenes)) UnloadNow(*scene);
    // The project's context came first, and serves the others to the last.
    kept->isGoing = true;
    // The first root goes last, and each is destroyed in full before the next is doomed.
    while (!kept->roots.empty()) {
        Doom(*kept->roots.back());
        DestroyDoomed();
    }
}

}  // namespace platform
