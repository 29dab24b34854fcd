/*
 * Separates the question whether there is a network from the reaction to it: a provider answers,
 * and the check service adds the popup.
 */
#pragma once

#include "backend/http/IConnectionStatusManager.h"
#include "presentation/windows/WindowManager.h"

namespace Varrow::Tindle::Services {

// The check service knows only this, so the source of the answer can change without touching the
// popup logic.
class IInternetConnectionStatusProvider {
public:
    virtual ~IInternetConnectionStatusProvider() = default;
    virtual Task<bool> IsConnectedToInternet() = 0;
};

// What the app believes at the moment; nothing is sent.
class InternetConnectionStatusProvider : public IInternetConnectionStatusProvider {
public:
    explicit InternetConnectionStatusProvider(Ref<Fenn::Networking::IConnectionStatusManager> manager)
        : _connectionStatusManager(std::move(manager)) {}

    Task<bool> IsConnectedToInternet() override { return _connectionStatusManager->IsConnectedToInternet(); }

private:
    Ref<Fenn::Networking::IConnectionStatusManager> _connectionStatusManager;
};

// SayNothing gives the caller just the answer; ShowPopup also starts the popup if the answer is
// no.
enum class WhenOffline { SayNothing, ShowPopup };

// For whatever cannot be done without a network.
class InternetConnectionCheckService : public Living {
public:
    InternetConnectionCheckService(Ref<Olm_Core::UI::WindowManager> windowManager,
                                   Ref<IInternetConnectionStatusProvider> internetConnectionStatusProvider);

    Task<bool> IsDeviceConnected(WhenOffline whenOffline);
    void ShowInternetConnectionRequirementPopup();  // nothing while it is already coming up

private:
    Task<> GuardShowing();
    Task<> ShowPopup();

    Ref<Olm_Core::UI::WindowManager> _windowManager;
    Ref<IInternetConnectionStatusProvider> _internetConnectionStatusProvider;
    // True from the start of the opening until Show has ended or failed; requests in between are
    // dropped.
    bool _isShowing = false;
};

}  // namespace Varrow::Tindle::Services
