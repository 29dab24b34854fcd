/*
 * Fills the strip with a cell for each category and marks the open one. Setup takes the featured
 * cell and copies the others from a template; the recently played cell is added later, on request.
 * A tap goes to the window, and the strip changes its marking only when OnOpenCategory is called.
 */
#include "menu/main_menu/MainMenuScroll.h"

#include "menu/main_menu/MainMenuWindow.h"

PLATFORM_REGISTER(Varrow::Tindle::UI::MainMenu::MainMenuScrollTweener)
PLATFORM_REGISTER(Varrow::Tindle::UI::MainMenu::MainMenuScroll)

namespace Varrow::Tindle::UI::MainMenu {

Task<> MainMenuScrollTweener::AppearTween() {
    const Vector3 place = _contentTrasnform->LocalPosition();
    // Set as soon as the method is called, so the strip is already off to the side before the task
    // is awaited. Only x moves, here from 1500 to 0.
    _contentTrasnform->SetLocalPosition({float(_startValue), place.y, place.z});
    return MoveTo(*_contentTrasnform, Along::X, float(_endValue), {.seconds = _duration, .ease = _ease},
                  Space::Local)
        .Ended(Lifetime());
}

void MainMenuScroll::Setup(Ref<Windows::MainMenuWindow> mainMenuWindow) {
    _mainMenuWindow = mainMenuWindow;
    SetupCell(_featuredScrollCell, _mainMenuConfig->FeaturedCategoryViewData(), 0);
    // The current count as index appends each cell.
    for (const MainMenuCategoryViewData& data : _mainMenuConfig->CategoriesViewData())
        SetupCell(MakeCell(), data, _cells.size());
}

Ref<MainMenuScrollCell> MainMenuScroll::MakeCell() const {
    return The<World>().Copy(_cellTemplate->Root(), {.parent = _container.Get()})->Find<MainMenuScrollCell>();
}

void MainMenuScroll::SetupCell(Ref<MainMenuScrollCell> cell, const MainMenuCategoryViewData& data,
                               size_t index) {
    cell->Setup(this, data, data.categoryTag,
                [this](const std::string& categoryTag) { _mainMenuWindow->OpenCategory(categoryTag); });
    // Cut to the count, so a large index appends as well.
    _cells.insert(_cells.begin() + ptrdiff_t(std::min(index, _cells.size())), cell);
}

void MainMenuScroll::SetupRecentlyPlayedCategory() {
    if (_recentlyPlayedCategoryCell) return;
    const size_t index = _mainMenuConfig->RecentlyPlayedCategoryIndex();
    _recentlyPlayedCategoryCell = MakeCell();
    // The cell has two places to take: this one among the container's children, and the one in the
    // list that SetupCell fills. Both use the same index.
    _recentlyPlayedCategoryCell->Object().SetSiblingIndex(index);
    SetupCell(_recentlyPlayedCategoryCell, _mainMenuConfig->RecentlyPlayedCategoryViewData(), index);
    // Set up again now that the strip has one more cell.
    _loopedHorizontalScroll->Setup();
}

Task<> MainMenuScroll::ShowAppearingAnimation() {
    _loopedHorizontalScroll->Setup();
    return _scrollTweener->AppearTween();
}

void MainMenuScroll::OnOpenCategory(const std::string& categoryTag) {
    // Deselects the rest in the same pass, so no earlier choice stays marked.
    for (const auto& cell : _cells) cell->CategoryTag() == categoryTag ? cell->Select() : cell->Deselect();
}

}  // namespace Varrow::Tindle::UI::MainMenu
