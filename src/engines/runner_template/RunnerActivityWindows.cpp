/*
 * Shows the progress of a collection goal in one of two windows. Their shared base listens to the
 * collector from opening to closing and hands each counted piece to the window. One window fills a
 * row of cells for the first kind in the goal, the other keeps a counter for each kind and a bar
 * for the total. Both read the goal when they open, so it has to be set before that.
 */
#include "activity_framework/factories/SpawnFactoryItemsContainer.h"
#include "engines/runner_template/ItemCollector.h"
#include "platform/motion/Tween.h"
#include "platform/ui/Image.h"
#include "platform/ui/Label.h"
#include "presentation/windows/Window.h"

namespace Olm_Core::Templates::Runner::UI {

using Olm_Core::UI::Window;
using Wanted = ItemCollector::CollectionGoalData;

// None shows nothing.
static void ShowPicture(Image& image, const std::shared_ptr<Sprite>& picture) {
    image.SetSprite(picture);
    image.SetEnabled(picture != nullptr);
}

// What is to be collected, and how much of it there is already.
class RunnerActivityWindowBase : public Window {
protected:
    void OnOpen() override {
        // Ends an earlier subscription first, so that opening twice without closing does not count
        // each piece twice.
        _collecting.End();
        _collecting = _itemCollector->OnItemCollected().Add(this, &RunnerActivityWindowBase::OnItemCollected);
    }
    void OnClosed() override { _collecting.End(); }

    virtual void OnItemCollected(const Wanted&) {}

    Ref<SceneObject> _instructionsPanel;
    Service<ItemCollector> _itemCollector;

private:
    Subscription _collecting;

    BOOST_DESCRIBE_CLASS(RunnerActivityWindowBase, (Window), (), (_instructionsPanel, _itemCollector), ())
};

// How a kind of thing looks, and its outline while it is missing.
struct CellData {
    std::string name;
    std::shared_ptr<Sprite> icon;
    std::shared_ptr<Sprite> silhouette;

    BOOST_DESCRIBE_CLASS(CellData, (), (name, icon, silhouette), (), ())
};

class CollectableItemCell : public Behaviour {
public:
    // Prepares a cell for a new goal. A cell beyond the wanted quantity is hidden as a whole; the
    // others start unfilled.
    void Init(const CellData& data, bool isActive) {
        ShowPicture(*_icon, data.icon);
        ShowPicture(*_silhouette, data.silhouette);
        Object().SetActive(isActive);
        SetActiveState(false);
    }

    bool IsActive() const { return _isFilled; }
    void SetActiveState(bool value) {
        _isFilled = value;
        // Only the icon is switched. The silhouette stays as Init left it, so it is what an
        // unfilled cell shows.
        _icon->Object().SetActive(value);
    }

private:
    Ref<Image> _icon;
    Ref<Image> _silhouette;
    bool _isFilled = false;

    BOOST_DESCRIBE_CLASS(CollectableItemCell, (Behaviour), (), (), (_icon, _silhouette))
};

// A cell for each piece, of one kind. It has appeared when its instructions have been heard.
class RunnerActivityWindowWithCells : public RunnerActivityWindowBase {
    void OnOpen() override {
        RunnerActivityWindowBase::OnOpen();
        // Inactive cells must be included, because an earlier opening may have hidden some that
        // this goal needs.
        _cells = Object().FindAllBelow<CollectableItemCell>(Inactive::Included);
        const auto& toCollect = _itemCollector->Goal().toCollect;
        // An empty goal becomes an entry with quantity 0, which hides all cells.
        const Wanted wanted = toCollect.empty() ? Wanted() : toCollect.front();
        const auto found = std::ranges::find_if(
            _cellData, [&](const CellData& data) { return EqualIgnoringCase(data.name, wanted.itemName); });
        // A kind without cell data gets empty pictures, but its cells and quantity still work.
        const CellData data = found == _cellData.end() ? CellData() : *found;

        _textQuantity->SetText(fmt::format("{}", wanted.quantity));
        ShowPicture(*_goalIcon, data.icon);
        // With 5 cells and 3 wanted, cells 0 to 2 are shown and 3 and 4 hidden.
        for (size_t i = 0; i < _cells.size(); ++i) _cells[i]->Init(data, int32_t(i) < wanted.quantity);
    }

    Task<> Showing(CancellationToken cancellation) override {
        co_await Window::Showing(cancellation);
        // The panel comes up only once the base window has finished showing, so its duration is
        // not shortened by that.
        _instructionsPanel->SetActive(true);
        co_await Delay(_instructionsDuration, cancellation);
        _instructionsPanel->SetActive(false);
    }

    void OnItemCollected(const Wanted&) override {
        // Fills the cells in their order. The hidden ones come after the shown ones, so those fill
        // up first.
        const auto empty = std::ranges::find_if(_cells, [](const auto& cell) { return !cell->IsActive(); });
        if (empty != _cells.end()) (*empty)->SetActiveState(true);
    }

    float _instructionsDuration = 0;  // seconds
    Ref<Label> _textQuantity;
    Ref<Image> _goalIcon;
    std::vector<CellData> _cellData;
    std::vector<Ref<CollectableItemCell>> _cells;

    BOOST_DESCRIBE_CLASS(RunnerActivityWindowWithCells, (RunnerActivityWindowBase), (), (),
                         (_instructionsDuration, _textQuantity, _goalIcon, _cellData))
};

class ItemToCollect : public Behaviour {
public:
    void Init(const std::shared_ptr<Sprite>& picture, const std::string& text) {
        _text->SetText(text);
        ShowPicture(*_image, picture);
        // An empty text hides the label and leaves the picture alone, which is how a kind with
        // nothing collected appears.
        SetTextState(!text.empty());
        Object().SetActive(true);
    }
    void SetTextState(bool isActive) { _text->Object().SetActive(isActive); }

private:
    Ref<Label> _text;
    Ref<Image> _image;

    BOOST_DESCRIBE_CLASS(ItemToCollect, (Behaviour), (), (), (_text, _image))
};

// A counter for each kind, and a bar for all together.
class RunnerActivityWindowWithProgressBar : public RunnerActivityWindowBase {
    // Extends the goal's entry, so name lookup and display can treat it as a plain one, while the
    // wanted amount moves to a field of its own.
    struct ExtendedCollectionData : Wanted {
        int32_t maxQuantity = 0;  // `quantity` is what has been collected
    };

    void OnWake() override {
        const Vector2 size = _progressBar->Size();
        // The width set in the scene is taken as that of the full bar, so it must be read before
        // progress resizes it.
        _maxWidth = size.x;
        _progressBar->SetAnchor({0, 0.5f});
        // Sets the size again after the anchor, so that the bar keeps it whatever the new anchor
        // does to it.
        _progressBar->SetSize(size);
    }

    void OnOpen() override {
        RunnerActivityWindowBase::OnOpen();
        // Built anew at each opening, with every count at 0 and the goal's quantity as the
        // maximum.
        _collectedItems.clear();
        for (const Wanted& wanted : _itemCollector->Goal().toCollect)
            _collectedItems.push_back({{wanted.itemName, 0, wanted.groupId}, wanted.quantity});
        ShowItems();
        ShowProgress();
    }

    void OnClosed() override {
        // A tween still running would stretch the bar again after it has been emptied. At width 0
        // it grows from nothing at the next opening.
        KillTweens(*_progressBar);
        _progressBar->SetSize({0, _progressBar->Size().y});
        RunnerActivityWindowBase::OnClosed();
    }

    void OnItemCollected(const Wanted& wanted) override {
        const auto collected = std::ranges::find(_collectedItems, wanted.itemName, &Wanted::itemName);
        if (collected != _collectedItems.end()) {
            ++collected->quantity;
            // With anyItemType a kind may go beyond its own entry: of 2 wanted, a third piece
            // shows 3. Otherwise the count stops at 2.
            if (!_itemCollector->Goal().anyItemType)
                collected->quantity = std::min(collected->quantity, collected->maxQuantity);
        }
        ShowProgress();
        ShowItems();
    }

    void ShowItems() {
        for (size_t i = 0; i < _toCollect.size(); ++i) {
            // Spare slots are hidden, and kinds beyond the last slot are not shown, though they
            // still count towards the bar.
            if (i >= _collectedItems.size()) {
                _toCollect[i]->Object().SetActive(false);
                continue;
            }
            const Wanted& collected = _collectedItems[i];
            _toCollect[i]->Init(FindIcon(collected.itemName),
                                collected.quantity == 0 ? "" : fmt::format("{}", collected.quantity));
        }
    }

    // Upper and lower case do not matter here, unlike in the count above, which needs the exact
    // name. An unknown name gives no picture.
    std::shared_ptr<Sprite> FindIcon(const std::string& itemName) const {
        for (const auto& item : _itemsContainer->Items())
            if (EqualIgnoringCase(item.id, itemName)) return item.icon;
        return nullptr;
    }

    void ShowProgress() {
        const int32_t all = _itemCollector->ItemsToCollect();
        // With 8 wanted and 6 left the share is 2 / 8, a quarter of the full width. A goal of 0
        // gives 0 instead of a division by zero. The collector lowers its rest before it raises
        // the signal, so the new piece is already included.
        const float share = all > 0 ? float(all - _itemCollector->LeftToCollect()) / float(all) : 0;
        // Pieces can follow each other faster than the quarter second, so the earlier tween ends
        // and the new one goes on from the present width.
        KillTweens(*_progressBar);
        SizeTo(*_progressBar, {share * _maxWidth, _progressBar->Size().y}, {.seconds = 0.25f});
    }

    Ref<RectTransform> _progressBar;
    std::vector<Ref<ItemToCollect>> _toCollect;
    Service<Base::Factories::SpawnFactoryItemsContainer> _itemsContainer;
    float _maxWidth = 0;  // of the full bar
    std::vector<ExtendedCollectionData> _collectedItems;

    BOOST_DESCRIBE_CLASS(RunnerActivityWindowWithProgressBar, (RunnerActivityWindowBase), (), (),
                         (_progressBar, _toCollect, _itemsContainer))
};

PLATFORM_REGISTER(CollectableItemCell, RunnerActivityWindowWithCells, ItemToCollect,
                  RunnerActivityWindowWithProgressBar)

}  // namespace Olm_Core::Templates::Runner::UI
