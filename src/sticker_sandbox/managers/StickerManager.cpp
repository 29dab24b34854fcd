#include "sticker_sandbox/managers/StickerManager.h"

PLATFORM_REGISTER(Fenn::Sandbox::Stickers::Managers::StickerManager)

namespace Fenn::Sandbox::Stickers::Managers {

void StickerManager::OnEnable() {
    if (trayManager && inputReader) return Subscribe();
    disabling = {};
    Detach(LateSubscription(disabling.Token()));
}

Task<> StickerManager::LateSubscription(CancellationToken disabled) {
    while (!trayManager || !inputReader) co_await Delay(1, disabled);
    Subscribe();
}

void StickerManager::Subscribe() {
    HearWhileEnabled(trayManager->SlotPressed(), [this](int index, Vector2) { selectedIndex = index; });
    HearWhileEnabled(trayManager->DraggedOut(), [this](int, Vector2 slot) { OnDraggedOut(slot); });
    HearWhileEnabled(inputReader->Released(), &StickerManager::OnReleased);
    if (!std::exchange(_inited, true)) Init();
}

void StickerManager::Init() {
    std::erase_if(trayStickers, [this](const Kind& kind) {
        const bool hasPicture = kind && kind->Visual();
        if (!hasPicture) Log::Warning(NameOf(this) + " has a sticker without a picture for its tray.");
        return !hasPicture;
    });
    for (const Kind& kind : trayStickers) trayManager->AddSlot(kind->Visual());
    const Box band = floor->Bounds();
    floorTop = band.Max().y;
    floorBottom = band.Min().y;
    for (const Ref<Sticker>& sticker : stickerParent->FindAllBelow<Sticker>()) {
        sticker->SetComponentValues(floorBottom, floorTop, stickerParent);
        sticker->Initialize(sticker->Data());
    }
    StartRoutine(MakeTrayEndless());
}

Routine StickerManager::MakeTrayEndless() {
    co_await NextFrame();
    const Ref<UI::InfiniteScrollRect> scroll = trayManager->GetInfiniteScrollRect();
    if (!scroll || trayStickers.empty()) co_return;
    scroll->SetDuplicateContentChildCallback([this](SceneObject&, int index, SceneObject&) {
        trayManager->AddSlot(GetStickerData(index)->Visual());
    });
    scroll->SetEnabled(true);
}

StickerManager::Kind StickerManager::GetStickerData(int index) const {
    if (index < 0 || trayStickers.empty()) return nullptr;
    return trayStickers[size_t(index) % trayStickers.size()];
}

void StickerManager::OnDraggedOut(Vector2 slotPosition) {
    const Kind kind = GetStickerData(std::exchange(selectedIndex, -1));
    lastSticker = SpawnSticker(kind, slotPosition, UserAdded::Yes);
    if (lastSticker) stickerInput->DragFromTray(*lastSticker);
}

// Let go over the strip before it was out, it goes back into it.
void StickerManager::OnReleased(const SwipeInput& swipe) {
    const Ref<Sticker> sticker = std::exchange(lastSticker, nullptr);
    if (!sticker || !sticker->InTray()) return;
    if (cameraController->ScreenToWorld(swipe.EndPosition).y >= floorBottom) return;
    sandboxGameManager->StickerRemoved(sticker->Data()->Name());
    stickerPoolManager->Release(sticker);
}

Ref<Sticker> StickerManager::SpawnSticker(const Kind& kind, Vector2 position, UserAdded userAdded) {
    if (!kind) return {};
    const Ref<Sticker> sticker = stickerPoolManager->Get(kind, position);
    if (!sticker) return {};
    if (userAdded == UserAdded::Yes) sandboxGameManager->StickerAdded(kind->Name());
    sticker->Object().SetName(kind->Name());
    sticker->Object().SetParent(stickerParent.Get());
    SetUp(*sticker, kind);

    if (!limits)
        limits = std::make_unique<StickerLimits>(maxStickers, int(stickerParent->Children().size()),
                                                 *stickerPoolManager);
    limits->StickerAdded(*sticker);
    return sticker->Object().IsActive() ? sticker : nullptr;  // a full scene may have sent it home again
}

void StickerManager::SetUp(Sticker& sticker, const Kind& kind) {
    sticker.SetMusicEventManager(musicEventManager, stickerMovedListener);
    sticker.SetComponentValues(floorBottom, floorTop, stickerParent);
    sticker.Initialize(kind);
}

void StickerManager::ReleaseSticker(Ref<Sticker> sticker) {
    if (!sticker || !sticker->Object().IsActive()) return;
    sticker->ExitZoneHold();
    if (limits) limits->StickerReleased(*sticker);
    stickerPoolManager->Release(sticker);
}

}  // namespace Fenn::Sandbox::Stickers::Managers
