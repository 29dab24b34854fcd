/*
 * Declares the view of a category, with a variant that scrolls and is divided into rows. The base
 * class finds its cells and fills them; the grid overrides Show and SetupCells to add its
 * scrolling and rows around the base versions. Setup is not virtual and calls SetupCells, so both
 * kinds are set up the same way.
 */
#pragma once

#include "menu/main_menu/MainMenuCategoryCell.h"
#include "platform/ui/ScrollView.h"

namespace Varrow::Tindle::UI::MainMenu {

// The cards of one category: as many activities as its template has cells.
class MainMenuCategoryView : public Behaviour {
public:
    using ActivityList = std::vector<MainMenuCategoryCell::ActivityInfo>;

    void Setup(Ref<Windows::MainMenuWindow> mainMenuWindow, const std::string& categoryTag,
               const ActivityList& activities);
    const std::string& CategoryTag() const { return _categoryTag; }

    virtual void Show() { Object().SetActive(true); }
    virtual void Hide() { Object().SetActive(false); }

    bool HasPictures() const;  // on all cards
    void RefreshStatus();
    void UpdateNewActivitiesStatus();

protected:
    virtual void SetupCells(const ActivityList& activities);

private:
    // Hidden cells must be found too: views are hidden when made, and an earlier Setup may have
    // hidden cells that are needed now.
    void CollectCells() { _cells = Object().FindAllBelow<MainMenuCategoryCell>(Inactive::Included); }

    std::vector<Ref<MainMenuCategoryCell>> _cells;
    Ref<Windows::MainMenuWindow> _mainMenuWindow;
    std::string _categoryTag;

    BOOST_DESCRIBE_CLASS(MainMenuCategoryView, (Behaviour), (), (), ())
};

// A row of a grid, which stays active as long as one of its cells is shown.
class MainMenuCategoryGridRow : public Behaviour {
public:
    void CheckIfEmpty();  // and hide then

private:
    // Described for reflection, unlike the view's own list, which is collected at each Setup.
    std::vector<Ref<MainMenuCategoryCell>> _cells;

    BOOST_DESCRIBE_CLASS(MainMenuCategoryGridRow, (Behaviour), (), (), (_cells))
};

// Rows of cards that scroll up and down.
class MainMenuCategoryGridView : public MainMenuCategoryView {
public:
    void Show() override;  // from the top

protected:
    void SetupCells(const ActivityList& activities) override;

private:
    Ref<ScrollView> _scrollRect;
    std::vector<Ref<MainMenuCategoryGridRow>> _rows;

    BOOST_DESCRIBE_CLASS(MainMenuCategoryGridView, (MainMenuCategoryView), (), (), (_scrollRect, _rows))
};

}  // namespace Varrow::Tindle::UI::MainMenu
