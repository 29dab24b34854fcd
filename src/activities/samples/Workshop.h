#pragma once

#include "app/rating/RateManagers.h"
#include "app/services/AppVersionHelper.h"
#include "backend/auth/GamingServicesFactory.h"
#include "platform/sound/AudioSource.h"
#include "platform/ui/Label.h"

// Tools for developers: a sign-in by hand, the version, and things to press.

// Signs in through the browser, with a client of the backend of its own.
class AuthController : public platform::Behaviour {
public:
    AuthController();
    ~AuthController() override;

    void OnWake() override;
    void OpenAuthPage() { platform::Detach(OpenAuthPageAsync()); }
    void OnActivatedFromDeepLink(const std::string& url);

private:
    struct Backend;

    platform::Task<> OpenAuthPageAsync();
    platform::Task<> SignIn(std::string idToken, std::string refreshToken);

    std::shared_ptr<Fenn::GameService::GamingServiceSettings> settings;
    platform::Ref<platform::Label> label;
    std::unique_ptr<Backend> backend;
    bool isWaiting = false;  // for the link that the page leads back with

    BOOST_DESCRIBE_CLASS(AuthController, (platform::Behaviour), (OpenAuthPage, OnActivatedFromDeepLink), (),
                         (settings, label))
};

namespace Fenn::AppVersionHelper {

class AppVersionDisplay : public Behaviour {
public:
    void OnWake() override;

private:
    Ref<Label> appVersionText;
    Service<IAppVersionHelper> appVersionHelper;
    Service<IBuildHashCommitConfigurable> _buildHashCommitConfigurable;

    BOOST_DESCRIBE_CLASS(AppVersionDisplay, (Behaviour), (), (),
                         (appVersionText, appVersionHelper, _buildHashCommitConfigurable))
};

// Of the workshop, which goes without the project's services.
class AppVersionInstaller : public Installer {
public:
    void InstallBindings(Container& container) override;
    BOOST_DESCRIBE_CLASS(AppVersionInstaller, (Installer), (), (), ())
};

}  // namespace Fenn::AppVersionHelper

namespace Fenn::RateManager {

class DebugRateManager : public Behaviour {
public:
    void OnStart() override { rateManager.ShowRate(Lifetime()); }

private:
    MockRateManager rateManager;
    BOOST_DESCRIBE_CLASS(DebugRateManager, (Behaviour), (), (), ())
};

}  // namespace Fenn::RateManager

namespace Fenn::PuzzleManager {

class DebugAudioBark : public Behaviour {
public:
    void PlayRandom();

private:
    std::vector<std::shared_ptr<AudioClip>> clips;
    Ref<AudioSource> audioSource;
    BOOST_DESCRIBE_CLASS(DebugAudioBark, (Behaviour), (PlayRandom), (), (clips, audioSource))
};

class DebugRestart : public Behaviour {
public:
    void ReloadScene() { Detach(Reload()); }

private:
    Task<> Reload();

    int delayInS = 0;  // real seconds
    BOOST_DESCRIBE_CLASS(DebugRestart, (Behaviour), (ReloadScene), (), (delayInS))
};

}  // namespace Fenn::PuzzleManager
