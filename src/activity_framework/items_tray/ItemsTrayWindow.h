#pragma once

#include "activity_framework/factories/SpawnFactoryItemsContainer.h"
#include "platform/ui/CanvasGroup.h"
#include "presentation/windows/Window.h"

namespace Olm_Core::Templates::Base::ItemsTray {

class TrayItem;

// Offers a few things at the edge of the screen, others at each show. Of one opening the child can take one.
class ItemsTrayWindow : public UI::Window {
public:
    using Item = Factories::SpawnFactoryItemsContainer::Item;

    const Ref<TrayItem>& CurrentSpawnedTrayItem() const { return currentSpawnedTrayItem; }  // taken from
    void SetCurrentSpawnedTrayItem(Ref<TrayItem> entry) { currentSpawnedTrayItem = std::move(entry); }
    const std::string& CurrentItemId() const { return currentItemId; }  // pressed last
    void SetCurrentItemId(std::string id) { currentItemId = std::move(id); }

    void SetInteractableState(bool state) { _canvasGroup->SetInteractable(state); }
    Task<> FadeIn(float duration, CancellationToken ct);
    Task<> FadeOut(float duration, CancellationToken ct);

protected:
    void OnOpen() override;
    Task<> Closing(CancellationToken ct) override;
    Task<> Showing(CancellationToken ct) override;

private:
    static constexpr float fadeTime = 1;  // seconds

    void Clear();
    void ChooseItems();
    Task<> Fade(bool in, float duration, CancellationToken ct);
    void OnItemPressed(TrayItem& entry);
    void OnItemSpawned(TrayItem& entry);

    Ref<Transform> _container;
    Ref<TrayItem> trayItemTemplate;
    bool _startInvisible = true;
    int32_t _itemsToDisplay = 3;
    Service<Container> _diContainer;
    Service<Factories::SpawnFactoryItemsContainer> _itemsContainer;

    Ref<CanvasGroup> _canvasGroup;
    std::vector<Ref<TrayItem>> _items;  // one for each item of the container, in its order
    std::vector<Item> _usedItems;       // in the last show
    Ref<TrayItem> currentSpawnedTrayItem;
    std::string currentItemId;

    BOOST_DESCRIBE_CLASS(ItemsTrayWindow, (UI::Window), (SetInteractableState), (),
                         (_container, trayItemTemplate, _startInvisible, _itemsToDisplay, _diContainer,
                          _itemsContainer))
};

}  // namespace Olm_Core::Templates::Base::ItemsTray
