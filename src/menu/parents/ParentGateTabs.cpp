#include "menu/parents/ParentGateTabs.h"

#include "menu/parents/HyperLink.h"

PLATFORM_REGISTER(Varrow::Tindle::UI::ParentGate::ParentGateTab)
PLATFORM_REGISTER(Varrow::Tindle::UI::ParentGate::AboutParentGateTab)
PLATFORM_REGISTER(Varrow::Tindle::UI::ParentGate::AccountParentGateTab)
PLATFORM_REGISTER(Varrow::Tindle::UI::ParentGate::ProgressParentGateTab)
PLATFORM_REGISTER(Varrow::Tindle::UI::ParentGate::ThemeDetailsParentGateTab)

namespace Varrow::Tindle::UI::ParentGate {

// A link is there only if it has a page, and their column only with a link.
void AccountParentGateTab::Open() {
    const auto links = _pages->FindAllBelow<Networking::HyperLink>(Inactive::Included);
    for (const auto& link : links) link->Object().SetActive(link->HasPage());
    _pages->SetActive(std::ranges::any_of(links, &Networking::HyperLink::HasPage));
    ParentGateTab::Open();
}

Task<> AccountParentGateTab::AskForRating() {
    co_await DelayMilliseconds(1000, Lifetime());
    _rateAppService->ShowRate(Lifetime());
}

void ProgressParentGateTab::OnCreate() {
    _themeDetailsTabs.clear();
    for (const ParentGateMapping& page : tabs) {
        _themeDetailsTabs.push_back(_container->Copy(*page.tab, {.parent = parentContainer.Get()}));
        _themeDetailsTabs.back()->Close();
    }
}

void ProgressParentGateTab::OnEnable() {
    for (size_t page = 0; page < tabs.size(); ++page)
        HearWhileEnabled(tabs[page].button->Clicked(), [this, page] { Toggle(page); });
    HearWhileEnabled(btnBack->Clicked(), &ProgressParentGateTab::HidePage);
}

void ProgressParentGateTab::Toggle(size_t page) {
    if (_openedThemeDetailsTab) _openedThemeDetailsTab->Close();
    _openedThemeDetailsTab = _themeDetailsTabs[page];
    _openedThemeDetailsTab->Open();
    parentContainer->SetActive(true);
}

void ProgressParentGateTab::HidePage() { parentContainer->SetActive(false); }

}  // namespace Varrow::Tindle::UI::ParentGate
