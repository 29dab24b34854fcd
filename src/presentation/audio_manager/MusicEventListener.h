#pragma once

#include "presentation/audio_manager/MusicEventManager.h"

namespace Varrow::Tindle::Sandbox {

// Hears the events of the scene's song while it is enabled.
class MusicEventListener : public Behaviour {
public:
    virtual void OnAudioEventEventTriggered(int eventID) = 0;

    void Constructor(Service<Fenn::AudioEvents::MusicEventManager> manager);

    void OnEnable() override;

protected:
    int lastEvent = 0;  // of the song when this came into the scene
    Ref<Fenn::AudioEvents::MusicEventManager> musicManager;

private:
    BOOST_DESCRIBE_CLASS(MusicEventListener, (Behaviour), (Constructor), (), ())
};

}  // namespace Varrow::Tindle::Sandbox
