/*
 * Fills dependency containers with the bindings of installers. Opening a context nests a new
 * container in the outer one, injects and runs the installers, finishes it and returns it as the
 * injector; closing passes on to the container. The project's context then also keeps its object
 * across scenes and hands the injector to the world.
 */
#include "platform/services/Installer.h"

#include "platform/base/Log.h"
#include "platform/description/Register.h"
#include "platform/objects/World.h"

PLATFORM_REGISTER(platform::Context)
PLATFORM_REGISTER(platform::Installer)
PLATFORM_REGISTER(platform::ContainerContext)
PLATFORM_REGISTER(platform::ObjectContext)
PLATFORM_REGISTER(platform::SceneContext)
PLATFORM_REGISTER(platform::ProjectContext)

namespace platform {

template const Type& TypeOf<Installer>();

Injector* ContainerContext::Open(Injector* outer) {
    // The cast gives null when there is no outer injector or it is no Container; the name then
    // goes in without a parent.
    container = std::make_shared<Container>(Name(), dynamic_cast<Container*>(outer));
    container->Bind<Container>().Instance(Ref<Container>(container.get()));
    for (const Ref<Installer>& installer :
         installers.empty() ? Object().FindAll<Installer>() : std::vector(installers)) {
        if (!installer) continue;
        try {
            // Injected before it binds, so that InstallBindings can use what was injected. An
            // exception from either step is logged and the next installer still has its turn.
            container->Inject(*installer);
            installer->isInstalled = true;
            installer->InstallBindings(*container);
        } catch (...) {
            Log::CurrentException(NameOf(installer.Get()));
        }
    }
    container->Finish();
    return container.get();
}

void ContainerContext::Close() {
    if (container) container->Close();
}

Injector* ProjectContext::Open(Injector* outer) {
    Injector* const project = ContainerContext::Open(outer);
    Object().KeepAcrossScenes();
    The<World>().SetProjectInjector(project);
    return project;
}

}  // namespace platform
