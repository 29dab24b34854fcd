#include "engines/runner_template/LevelController.h"
#include "platform/motion/Tween.h"
#include "platform/ui/Button.h"
#include "presentation/windows/Window.h"

namespace Olm_Core::Templates::Runner::UI {

// A button with somebody who would like to run.
class SelectableRunner : public Behaviour {
public:
    Listeners<const SelectableRunner&> OnSelected() { return Listeners(selected); }

    bool IsSelected() const { return _isSelected; }
    int32_t CanBeUsedFromLevel() const { return _canBeUsedFromLevel; }

    void Select() { SetSelected(true); }
    void Deselect() { SetSelected(false); }

private:
    void OnWake() override {
        Hear(Object().Find<Button>()->Clicked(), [this] {
            Select();
            selected.Raise(*this);
        });
    }

    void SetSelected(bool isSelected) {
        _isSelected = isSelected;
        _bubble->SetActive(isSelected);
    }

    int32_t _canBeUsedFromLevel = 0;  // levels played before it is offered
    Ref<SceneObject> _bubble;         // seen while it is selected
    bool _isSelected = false;
    Signal<const SelectableRunner&> selected;

    BOOST_DESCRIBE_CLASS(SelectableRunner, (Behaviour), (), (), (_canBeUsedFromLevel, _bubble))
};

// The chosen one is known by its place among its siblings.
class RunnerSelectionWindow : public Olm_Core::UI::Window {
    enum class Change { AtOnce, Animated };

    void OnCreate() override {
        for (const auto& runner : _runners)
            Hear(runner->OnSelected(), &RunnerSelectionWindow::OnRunnerSelected);
        Hear(_confirmButton->Clicked(), &RunnerSelectionWindow::OnConfirmed);
    }

    void OnOpen() override {
        _hasChosen = false;
        Ref<SelectableRunner> first;
        for (const auto& runner : _runners) {
            const bool isOffered = _levelController->TotalLevel() >= runner->CanBeUsedFromLevel();
            if (isOffered && !first) first = runner;
            runner->Object().SetActive(isOffered);
            SetState(*runner, runner == first, Change::AtOnce);
        }
    }

    void OnRunnerSelected(const SelectableRunner& selected) {
        for (const auto& runner : _runners) SetState(*runner, runner == &selected, Change::Animated);
    }

    void SetState(SelectableRunner& runner, bool isSelected, Change change) const {
        isSelected ? runner.Select() : runner.Deselect();
        const float scale = isSelected ? 1 : _inactiveRunnerScale;
        Transform& place = runner.Place();
        CompleteTweens(place);
        if (change == Change::Animated)
            ScaleTo(place, {scale, scale, scale}, {.seconds = _selectionTime, .ease = _selectionEase});
        else
            place.SetLocalScale({scale, scale, scale});
    }

    // While it fades out, the button can still be touched.
    void OnConfirmed() {
        const auto chosen =
            std::ranges::find_if(_runners, [](const auto& runner) { return runner->IsSelected(); });
        if (chosen == _runners.end() || std::exchange(_hasChosen, true)) return;
        _levelController->SetCharacterIndex(int32_t((*chosen)->Object().SiblingIndex()));
        Detach(Close());
    }

    float _inactiveRunnerScale = 0.8f;
    float _selectionTime = 0.3f;  // seconds
    Ease _selectionEase = Ease::OutSine;
    Ref<Button> _confirmButton;
    std::vector<Ref<SelectableRunner>> _runners;
    Service<LevelController> _levelController;
    bool _hasChosen = false;

    BOOST_DESCRIBE_CLASS(RunnerSelectionWindow, (Olm_Core::UI::Window), (), (),
                         (_inactiveRunnerScale, _selectionTime, _selectionEase, _confirmButton, _runners,
                          _levelController))
};

PLATFORM_REGISTER(SelectableRunner, RunnerSelectionWindow)

}  // namespace Olm_Core::Templates::Runner::UI
