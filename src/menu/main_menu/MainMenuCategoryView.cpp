/*
 * Spreads a category's activities over the cells found below the view, and passes status calls on
 * to those cells. Setup collects the cells before it fills them, and the grid then hides the rows
 * left without a shown cell.
 */
#include "menu/main_menu/MainMenuCategoryView.h"

#include "menu/main_menu/MainMenuWindow.h"

PLATFORM_REGISTER(Varrow::Tindle::UI::MainMenu::MainMenuCategoryView)
PLATFORM_REGISTER(Varrow::Tindle::UI::MainMenu::MainMenuCategoryGridRow)
PLATFORM_REGISTER(Varrow::Tindle::UI::MainMenu::MainMenuCategoryGridView)

namespace Varrow::Tindle::UI::MainMenu {

void MainMenuCategoryView::Setup(Ref<Windows::MainMenuWindow> mainMenuWindow, const std::string& categoryTag,
                                 const ActivityList& activities) {
    _categoryTag = categoryTag;
    _mainMenuWindow = mainMenuWindow;
    CollectCells();
    SetupCells(activities);
}

void MainMenuCategoryView::SetupCells(const ActivityList& activities) {
    // Three activities on five cells fill cells 0 to 2 and hide 3 and 4. With seven activities the
    // last two are left out.
    for (size_t i = 0; i < _cells.size(); ++i)
        i < activities.size() ? _cells[i]->Setup(activities[i], _mainMenuWindow) : _cells[i]->Hide();
}

bool MainMenuCategoryView::HasPictures() const {
    return std::ranges::all_of(_cells, [](const auto& cell) { return cell->HasPicture(); });
}

void MainMenuCategoryView::RefreshStatus() {
    for (const auto& cell : _cells) cell->RefreshStatus();
}

void MainMenuCategoryView::UpdateNewActivitiesStatus() {
    for (const auto& cell : _cells) cell->UpdateNewActivityStatus();
}

void MainMenuCategoryGridRow::CheckIfEmpty() {
    // Also switches a row on again when a later Setup fills it.
    Object().SetActive(std::ranges::any_of(_cells, [](const auto& cell) { return cell->IsShown(); }));
}

void MainMenuCategoryGridView::Show() {
    // Stops a swing still under way, which could carry the list off from the top position set
    // next.
    _scrollRect->SetVelocity({});
    _scrollRect->SetNormalisedPosition({0, 1});
    MainMenuCategoryView::Show();
}

void MainMenuCategoryGridView::SetupCells(const ActivityList& activities) {
    // The cells go first, because the rows look at which of them are shown.
    MainMenuCategoryView::SetupCells(activities);
    for (const auto& row : _rows) row->CheckIfEmpty();
}

}  // namespace Varrow::Tindle::UI::MainMenu
