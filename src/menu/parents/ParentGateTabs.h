#pragma once

#include "app/rating/RateAppService.h"
#include "platform/ui/Button.h"

namespace Varrow::Tindle::UI::ParentGate {

// One of the pages of the parents' area.
class ParentGateTab : public Behaviour {
public:
    const std::string& TabName() const { return _tabName; }  // as its visits are counted

    virtual void OnCreate() {}  // once
    virtual void Open() { Object().SetActive(true); }
    virtual void Close() { Object().SetActive(false); }

private:
    std::string _tabName;

    BOOST_DESCRIBE_CLASS(ParentGateTab, (Behaviour), (), (), (_tabName))
};

struct ParentGateMapping {
    Ref<Button> button;
    Ref<ParentGateTab> tab;

    BOOST_DESCRIBE_CLASS(ParentGateMapping, (), (button, tab), (), ())
};

class AboutParentGateTab : public ParentGateTab {
    BOOST_DESCRIBE_CLASS(AboutParentGateTab, (ParentGateTab), (), (), ())
};

// Asks for a rating when the parents' area is made.
class AccountParentGateTab : public ParentGateTab {
public:
    void OnCreate() override { Detach(AskForRating()); }
    void Open() override;

private:
    Task<> AskForRating();

    Ref<SceneObject> _pages;  // the column of links
    Service<Services::IRateAppService> _rateAppService;

    BOOST_DESCRIBE_CLASS(AccountParentGateTab, (ParentGateTab), (), (), (_pages, _rateAppService))
};

// Has a page for each theme behind a button of its own.
class ProgressParentGateTab : public ParentGateTab {
public:
    void OnCreate() override;
    void OnEnable() override;

    void Toggle(size_t page);
    void HidePage();  // it stays the one that is open

private:
    Ref<SceneObject> parentContainer;
    Ref<Button> btnBack;
    std::vector<ParentGateMapping> tabs;  // their pages are templates
    Ref<ParentGateTab> _openedThemeDetailsTab;
    std::vector<Ref<ParentGateTab>> _themeDetailsTabs;
    Service<Container> _container;

    BOOST_DESCRIBE_CLASS(ProgressParentGateTab, (ParentGateTab), (), (),
                         (parentContainer, btnBack, tabs, _container))
};

class ThemeDetailsParentGateTab : public ParentGateTab {
    BOOST_DESCRIBE_CLASS(ThemeDetailsParentGateTab, (ParentGateTab), (), (), ())
};

}  // namespace Varrow::Tindle::UI::ParentGate
