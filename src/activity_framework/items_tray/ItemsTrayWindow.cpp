/*
 * Fills the tray with one entry for each item on opening, and picks at each show which of them are
 * seen. The entries report back by signals: a press stores the id, a taken thing stores its entry
 * and makes the tray unresponsive. The entries read both values before they make anything.
 */
#include "activity_framework/items_tray/ItemsTrayWindow.h"

#include "activity_framework/items_tray/TrayItem.h"
#include "platform/motion/Tween.h"

namespace Olm_Core::Templates::Base::ItemsTray {

void ItemsTrayWindow::OnOpen() {
    _canvasGroup = Object().Find<CanvasGroup>();
    Clear();
    for (const Item& item : _itemsContainer->Items()) {
        const auto entry = _diContainer->Copy(*trayItemTemplate, {.parent = &_container->Object()});
        _items.push_back(entry->Init(item, this));
        entry->OnPressed().Add(this, &ItemsTrayWindow::OnItemPressed);
        entry->OnSpawned().Add(this, &ItemsTrayWindow::OnItemSpawned);
    }
    SetInteractableState(true);
}

void ItemsTrayWindow::Clear() {
    for (const auto& entry : std::exchange(_items, {}))
        if (entry) entry->Dispose();
    // An entry makes nothing while this is set, so clearing it allows the next opening its one
    // thing.
    currentSpawnedTrayItem = nullptr;
    currentItemId.clear();
}

void ItemsTrayWindow::OnItemPressed(TrayItem& entry) { currentItemId = entry.Data().id; }

// The entry has stored itself already when it made its thing. With a pull this signal comes only
// after the hand-over, at least a frame later.
void ItemsTrayWindow::OnItemSpawned(TrayItem& entry) {
    currentSpawnedTrayItem = &entry;
    SetInteractableState(false);
}

Task<> ItemsTrayWindow::Showing(CancellationToken ct) {
    if (_startInvisible) _canvasGroup->SetAlpha(0);
    ChooseItems();
    // Not awaited, so the fade does not hold up the base class. Closing does wait for its fade.
    Detach(FadeIn(fadeTime, ct));
    return Window::Showing(std::move(ct));
}

Task<> ItemsTrayWindow::Closing(CancellationToken ct) {
    co_await FadeOut(fadeTime, ct);
    co_await Window::Closing(ct);
}

Task<> ItemsTrayWindow::FadeIn(float duration, CancellationToken ct) {
    return Fade(true, duration, std::move(ct));
}
Task<> ItemsTrayWindow::FadeOut(float duration, CancellationToken ct) {
    return Fade(false, duration, std::move(ct));
}

Task<> ItemsTrayWindow::Fade(bool in, float duration, CancellationToken ct) {
    _canvasGroup->SetBlocksPointer(in);
    SetInteractableState(in);
    // Closing during the fade in would otherwise leave two tweens pulling the alpha in opposite
    // directions.
    KillTweens(*_canvasGroup);
    return FadeTo(*_canvasGroup, in ? 1 : 0, {.seconds = duration}).Ended(std::move(ct));
}

void ItemsTrayWindow::ChooseItems() {
    // When all fit, they stay active and nothing is noted as used.
    if (_items.empty() || size_t(std::max(_itemsToDisplay, 0)) >= _items.size()) return;
    const std::vector<Item>& items = _itemsContainer->Items();
    // The first item's group serves only to find out whether there are several groups. With groups
    // 1, 1, 2, 2, 3 and three to display, the first show has one of each, and the next the two
    // left over.
    const auto chosen = _itemsContainer->Draw(_itemsToDisplay, _usedItems, items.front().groupId);
    for (const auto& entry : _items) entry->Object().SetActive(false);
    _usedItems.clear();
    for (const size_t place : chosen) {
        _items[place]->Object().SetActive(true);
        _usedItems.push_back(items[place]);
    }
}

PLATFORM_REGISTER(ItemsTrayWindow)

}  // namespace Olm_Core::Templates::Base::ItemsTray
