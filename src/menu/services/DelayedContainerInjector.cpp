#include "menu/services/DelayedContainerInjector.h"

#include "app/activities/Activity.h"

PLATFORM_REGISTER(Tindle::Utilities::DelayedContainerInjector)
PLATFORM_REGISTER(Tindle::Utilities::Debug::DebugObjectManager)

namespace Tindle::Utilities {

void Mark(Marks<DelayedContainerInjector>& marks) {
    marks(&DelayedContainerInjector::Construct).InjectionMethod();
}

void DelayedContainerInjector::OnWake() {
    hasInjected = true;
    Detach(InjectLater());
}

void DelayedContainerInjector::Construct() {
    if (!hasInjected)
        throw StateError(
            NameOf(this) +
            " has got its services already. It is not for objects that a container makes, or that "
            "are in their scene from the start.");
}

Task<> DelayedContainerInjector::InjectLater() {
    co_await Delay(1, Lifetime());
    if (const Ref<Container> container = LookupContainer()) container->InjectBelow(Object());
}

template <class Context>
static Ref<Container> ContainerOf(const Ref<Context>& context) {
    return context ? Ref<Container>(&context->GetContainer()) : nullptr;
}

static Ref<SceneContext> FindContext(const Scene& scene) {
    for (const auto& root : scene.Roots())
        if (const Ref<SceneContext> context = root->FindBelow<SceneContext>()) return context;
    throw StateError("The scene " + scene.Name() + " has no container.");
}

Ref<Container> DelayedContainerInjector::LookupContainer() const {
    switch (_customInjectorEnum) {
        case CustomInjectorEnum::CurrentAdditiveSceneContext:
            return ContainerOf(FindContext(*Object().GetScene()));
        case CustomInjectorEnum::MainSceneContext:
            return ContainerOf(The<World>().Find<SceneContext>());
        case CustomInjectorEnum::Activity: {
            const auto activity = The<World>().Find<Olm_Core::EnvCore::Activities::Activity>();
            return activity ? ContainerOf(activity->Object().Find<ObjectContext>()) : nullptr;
        }
    }
    throw StateError("Not implemented Container Find Method");
}

void Debug::DebugObjectManager::OnWake() {
    for (const Ref<SceneObject>& object : {debugConsole, appVersionHelper, Ref<SceneObject>(&Object())})
        if (object) object->Destroy();
}

}  // namespace Tindle::Utilities
