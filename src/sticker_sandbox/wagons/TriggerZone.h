/*
 * Lets objects react to zones without the zones knowing what they are. The zone looks for the
 * interface on whatever enters or leaves and calls it, and the train answers by hiding its steam
 * on entering and showing it on leaving. A train without steam ignores both calls.
 */
#pragma once

#include "platform/physics/Contacts.h"

namespace Varrow::Tindle {

// Wants to know when it passes through a `TriggerZone`.
class IZoneTriggers {
public:
    virtual ~IZoneTriggers() = default;
    virtual void ZoneTriggerEnter(Collider& other) = 0;
    virtual void ZoneTriggerExit(Collider& other) = 0;
};

class TriggerZone : public Behaviour, public TriggerListener {
public:
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    BOOST_DESCRIBE_CLASS(TriggerZone, (Behaviour), (), (), ())
};

// Hides its steam in tunnels.
class ToyTrain : public Behaviour, public IZoneTriggers {
public:
    void ZoneTriggerEnter(Collider&) override { ShowSteam(false); }
    void ZoneTriggerExit(Collider&) override { ShowSteam(true); }

private:
    void ShowSteam(bool isSeen) {
        if (_steam) _steam->SetActive(isSeen);
    }

    Ref<SceneObject> _steam;

    BOOST_DESCRIBE_CLASS(ToyTrain, (Behaviour), (), (), (_steam))
};

}  // namespace Varrow::Tindle
