/*
 * Declares three installers that carry ready-made objects into the container. Their fields are not
 * set by any code in the classes; they are described by name, so that they can be filled through
 * reflection.
 */
#pragma once

#include "app/loading/SceneLoader.h"
#include "menu/notifications/InitialNotificationsController.h"
#include "menu/start/GameBootstrapper.h"
#include "presentation/input/InputReader.h"

namespace Varrow::Tindle::Installers {

// What the app's start calls.
class AppInstaller : public Installer {
public:
    void InstallBindings(Container& container) override;

private:
    Ref<Game::GameBootstrapper> gameBootstrapper;
    // Must be set before InstallBindings runs, which calls shared_from_this on it.
    Ref<Notifications::InitialNotificationsController> initialNotificationsController;

    // A field missing from this list is unknown to Boost.Describe, so a new one has to be added
    // here too.
    BOOST_DESCRIBE_CLASS(AppInstaller, (Installer), (), (),
                         (gameBootstrapper, initialNotificationsController))
};

class LoadingInstaller : public Installer {
public:
    void InstallBindings(Container& container) override;

private:
    Ref<Fenn::SceneManagement::LoadingScreen> loadingScreen;

    BOOST_DESCRIBE_CLASS(LoadingInstaller, (Installer), (), (), (loadingScreen))
};

class InputInstaller : public Installer {
public:
    void InstallBindings(Container& container) override;

private:
    Ref<Fenn::Input::InputReader> inputReader;

    BOOST_DESCRIBE_CLASS(InputInstaller, (Installer), (), (), (inputReader))
};

}  // namespace Varrow::Tindle::Installers
