#include "presentation/input/BackButtonListener.h"

#include <algorithm>

#include "core/app/ITouchable.h"
#include "platform/device/WebView.h"
#include "platform/ui/Button.h"

PLATFORM_REGISTER(Varrow::Tindle::BackButtonListener)

namespace Varrow::Tindle {

BackButtonListenerService::BackButtonListenerService(Ref<Fenn::Input::InputReader> inputReader) {
    inputReader->BackPressed().Add(this, &BackButtonListenerService::OnBack);
}

void BackButtonListenerService::Unregister(const Ref<BackButtonListener>& listener) {
    const auto found = std::ranges::find(_listeners, listener);
    if (found != _listeners.end()) _listeners.erase(found);
}

// A web page hears the key as well, and it is meant for that alone.
static bool IsWebPageShown() {
    return std::ranges::any_of(The<World>().FindAll<WebView>(),
                               [](const Ref<WebView>& page) { return page->IsShown(); });
}

void BackButtonListenerService::OnBack() {
    if (IsWebPageShown()) return;
    if (_listeners.empty()) return CloseApp();
    const Ref<BackButtonListener> last = _listeners.back();
    last->OnBack();
}

void BackButtonListenerService::CloseApp() {
    Log::Info("[BackButtonListenerService] No listeners registered. Closing app.");
    The<Notices>().Quit();
}

void BackButtonListener::OnEnable() {
    if (_backButtonListenerService) _backButtonListenerService->Register(this);
}

void BackButtonListener::OnDisable() {
    if (_backButtonListenerService) _backButtonListenerService->Unregister(this);
}

void BackButtonListener::OnBack() {
    if (const Ref<Button> button = Object().Find<Button>()) button->Click();
    if (const auto tappable = Object().Find<Fenn::Foundation::ITappable>()) tappable->Tap();
}

}  // namespace Varrow::Tindle
