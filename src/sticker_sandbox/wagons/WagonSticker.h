#pragma once

#include "platform/scenes/Template.h"
#include "platform/sound/AudioSource.h"
#include "sticker_sandbox/stickers/Sticker.h"

namespace Varrow::Tindle {

// Rolls to and fro on its line, wherever the finger goes, and takes its riders along. It keeps its order and
// layers, in the hand as well.
class WagonSticker : public Fenn::Sandbox::Stickers::Sticker {
public:
    bool IsDragged() const { return isDragged; }

    void PlayAudio(bool enable);  // the sound of its wheels
    void PlayAudioOneShot(const std::shared_ptr<AudioClip>& clip);

    void Selected(Vector2 selectPoint) override;
    void ExternalDrag(Vector2 selectPoint) override;
    void Dragged(Vector2 position) override;
    void Released(std::function<void(Sticker&)> callback) override;
    void UpdateSorting(const std::string&, int, const std::string&) override {}

    void OnStart() override;
    void OnTriggerEnter(platform::Collider&) override {}  // it never falls, so no floor can catch it
    void OnTriggerStay(platform::Collider&) override {}

private:
    void ArrangeBalloons();

    float boundaryMin = 0;  // where it can go; two equal ones: anywhere
    float boundaryMax = 0;
    std::shared_ptr<AudioClip> startSound;
    std::shared_ptr<AudioClip> stopSound;
    std::vector<std::shared_ptr<Template>> characterTemplates;

    bool isDragged = false;
    Vector2 initialPos;
    Ref<AudioSource> audioSource;

    BOOST_DESCRIBE_CLASS(WagonSticker, (Sticker), (), (),
                         (boundaryMin, boundaryMax, startSound, stopSound, characterTemplates))
};

}  // namespace Varrow::Tindle
