#pragma once

#include "platform/ui/Button.h"
#include "platform/values/Timer.h"

namespace Varrow::Tindle {

class IButtonAntiClickStateModifiable {
public:
    virtual ~IButtonAntiClickStateModifiable() = default;
    virtual void Modify(bool state) = 0;  // whether it can be clicked
};

// Makes the button on its object deaf for a moment after each click, so that two quick taps count as one.
// Also while the game stands still.
class UIButtonAnticlickBase : public Behaviour {
public:
    void OnWake() override { Init(); }

protected:
    virtual void Init();
    virtual void SetUpAntiClick();
    virtual void SetInteractableState(bool state);
    virtual void HandleButtonClick() = 0;

    void CoolDown(std::function<void()> whenOver);

private:
    float _coolDown = 0.5f;  // seconds
    Ref<Button> _button;
    Timer _timer;
    std::function<void()> _whenOver;

    BOOST_DESCRIBE_CLASS(UIButtonAnticlickBase, (Behaviour), (), (), (_coolDown))
};

class UIButtonAntiClickSingle : public UIButtonAnticlickBase {
protected:
    void HandleButtonClick() override;

private:
    BOOST_DESCRIBE_CLASS(UIButtonAntiClickSingle, (UIButtonAnticlickBase), (), (), ())
};

// Makes its neighbours deaf, too, those that are of this kind.
class UIButtonAntiClickMultiple : public UIButtonAnticlickBase, public IButtonAntiClickStateModifiable {
public:
    void Modify(bool state) override { SetInteractableState(state); }

protected:
    void Init() override;
    void HandleButtonClick() override;

private:
    void ModifyAll(bool state);

    std::vector<Ref<UIButtonAnticlickBase>> _modifiableAnticlickButtons;
    std::vector<Ref<IButtonAntiClickStateModifiable>> _modifiables;

    BOOST_DESCRIBE_CLASS(UIButtonAntiClickMultiple, (UIButtonAnticlickBase), (), (),
                         (_modifiableAnticlickButtons))
};

}  // namespace Varrow::Tindle
