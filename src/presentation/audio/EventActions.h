#pragma once

#include "platform/ui/Button.h"
#include "platform/ui/EventTrigger.h"

namespace Olm_Core::Audio::AudioPlayers {

// Something that happens in the scene and makes a player play.
class IEventAction {
public:
    virtual ~IEventAction() = default;
    virtual platform::Listeners<> OnActionStarted() = 0;
    virtual void Init() = 0;  // it listens from here on
};

class ButtonClickedEventAction : public IEventAction, public platform::Living {
public:
    platform::Listeners<> OnActionStarted() override { return platform::Listeners(actionStarted); }
    void Init() override;

private:
    platform::Ref<platform::Button> _targetButton;
    platform::Signal<> actionStarted;

    BOOST_DESCRIBE_CLASS(ButtonClickedEventAction, (), (), (), (_targetButton))
};

class EventTriggerAction : public IEventAction, public platform::Living {
public:
    platform::Listeners<> OnActionStarted() override { return platform::Listeners(actionStarted); }
    void Init() override;

private:
    platform::PointerEventKind _eventTriggerType = platform::PointerEventKind::Click;
    platform::Ref<platform::EventTrigger> _targetTrigger;
    platform::Signal<> actionStarted;

    BOOST_DESCRIBE_CLASS(EventTriggerAction, (), (), (), (_eventTriggerType, _targetTrigger))
};

}  // namespace Olm_Core::Audio::AudioPlayers
