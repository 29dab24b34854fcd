/*
 * Fills the container with what the app needs from its start: the bootstrapper, the notifications,
 * the age gate, the loading screen and the input. Objects that exist already are bound with
 * Instance and come from the installers' fields; for the others only the type is named.
 */
#include "menu/installers/AppInstaller.h"

#include "app/content/ResourcesManagerProxy.h"
#include "menu/gate/AgeVerificationService.h"
#include "presentation/input/BackButtonListener.h"

PLATFORM_REGISTER(Varrow::Tindle::Installers::AppInstaller)
PLATFORM_REGISTER(Varrow::Tindle::Installers::LoadingInstaller)
PLATFORM_REGISTER(Varrow::Tindle::Installers::InputInstaller)

namespace Varrow::Tindle::Installers {

void AppInstaller::InstallBindings(Container& container) {
    container.BindInterfacesAndSelf<RemoteAssetDelivery::ResourcesManagerProxy>();
    container.Bind<Game::GameBootstrapper, Environment::IGameBootstrapper>().Instance(gameBootstrapper);
    container.Bind<Services::VersionValidationService>();
    container.Bind<Notifications::NotificationsService>();
    container.Bind<Services::AgeVerificationService>();

    // It is started before the components of this context get their services.
    container.BindInterfaces<Notifications::InitialNotificationsController>().Instance(
        initialNotificationsController);
    // Binding an instance offers it to others; this line is what gets the controller its own
    // services.
    container.QueueForInjection(
        std::static_pointer_cast<Component>(initialNotificationsController->shared_from_this()));
}

void LoadingInstaller::InstallBindings(Container& container) {
    // SceneLoader asks for this screen as a service and shows or hides it around a change of
    // scenes.
    container.Bind<Fenn::SceneManagement::LoadingScreen>().Instance(loadingScreen);
}

void InputInstaller::InstallBindings(Container& container) {
    container.Bind<Fenn::Input::InputReader>().Instance(inputReader);
    // Eager, so the listener does not depend on somebody asking for it first.
    container.Bind<BackButtonListenerService>().Eager();
}

}  // namespace Varrow::Tindle::Installers
