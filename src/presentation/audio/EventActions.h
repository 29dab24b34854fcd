/*
 * Hides behind one interface whether a button's click or a pointer event sets something off.
 * Listeners attach to OnActionStarted, and Init ties the signal behind it to the object in the
 * scene.
 */
#pragma once

#include "platform/ui/Button.h"
#include "platform/ui/EventTrigger.h"

namespace Olm_Core::Audio::AudioPlayers {

// Something that happens in the scene and makes a player play.
class IEventAction {
public:
    virtual ~IEventAction() = default;
    virtual Listeners<> OnActionStarted() = 0;
    virtual void Init() = 0;  // it listens from here on
};

class ButtonClickedEventAction : public IEventAction, public Living {
public:
    Listeners<> OnActionStarted() override { return Listeners(actionStarted); }
    void Init() override;

private:
    // Has to be set before Init, which otherwise logs an error and listens to nothing.
    Ref<Button> _targetButton;
    Signal<> actionStarted;

    BOOST_DESCRIBE_CLASS(ButtonClickedEventAction, (), (), (), (_targetButton))
};

class EventTriggerAction : public IEventAction, public Living {
public:
    Listeners<> OnActionStarted() override { return Listeners(actionStarted); }
    void Init() override;

private:
    // Read once, in Init; a later change does not move the listener to another event.
    PointerEventKind _eventTriggerType = PointerEventKind::Click;
    Ref<EventTrigger> _targetTrigger;
    Signal<> actionStarted;

    BOOST_DESCRIBE_CLASS(EventTriggerAction, (), (), (), (_eventTriggerType, _targetTrigger))
};

}  // namespace Olm_Core::Audio::AudioPlayers
