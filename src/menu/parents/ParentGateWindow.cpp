#include "menu/parents/ParentGateWindow.h"

PLATFORM_REGISTER(Varrow::Tindle::Windows::ParentGateWindow)

namespace Varrow::Tindle::Windows {

void ParentGateWindow::OnCreate() {
    Window::OnCreate();
    for (size_t index = 0; index < mappings.size(); ++index) {
        Hear(mappings[index].button->Clicked(), [this, index] { Toggle(index); });
        mappings[index].tab->OnCreate();
        mappings[index].tab->Close();
    }
}

Task<> ParentGateWindow::Showing(CancellationToken cancellation) {
    Toggle(startingIndex);
    _homeButton->Clicked().Remove(this, &ParentGateWindow::CloseWindow);
    _homeButton->Clicked().Add(this, &ParentGateWindow::CloseWindow);
    return Window::Showing(std::move(cancellation));
}

void ParentGateWindow::Toggle(size_t tabIndex) {
    mappings[activeTabIndex].tab->Close();
    activeTabIndex = tabIndex;
    const auto& [button, tab] = mappings[tabIndex];
    tab->Open();
    CountVisit(tab->TabName(), button->Name());
}

void ParentGateWindow::CloseWindow() { Detach(Close()); }

// The menu has stayed open below. The way out stays, too, until the menu is there.
Task<> ParentGateWindow::Closing(CancellationToken cancellation) {
    const Ref<Window> menu =
        co_await _windowManager->OpenAsync<Window>({.keyOverride = "MainMenuWindow"}, cancellation);
    co_await menu->Show(cancellation);
    _homeButton->Clicked().Remove(this, &ParentGateWindow::CloseWindow);
    CountVisit("menu", "button_home");
    co_await Window::Closing(cancellation);
}

void ParentGateWindow::CountVisit(const std::string& screen, const std::string& trigger) {
    if (_screenViewCounterService) _screenViewCounterService->ScreenVisited(screen, trigger);
}

}  // namespace Varrow::Tindle::Windows
