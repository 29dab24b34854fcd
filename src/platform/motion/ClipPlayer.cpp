/*
 * Plays one clip at a time, found by its name. Play only sets the clip and puts the time back to
 * 0; Advance, called in the Animators phase, moves the time on, shows the pose through a Puppet
 * made on first use, and then calls the clip's events. When nothing plays, Advance returns before
 * Show, so the last pose stays.
 */
#include "platform/motion/ClipPlayer.h"

#include <algorithm>

#include "platform/description/Register.h"
#include "platform/motion/Puppet.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(platform::ClipPlayer)

namespace platform {

void ClipPlayer::EnterService() {
    turns = The<Phases>().At(Phase::Animators).Add(this, &ClipPlayer::Advance);
}

std::shared_ptr<AnimationClip> ClipPlayer::FindClip(const std::string& name) const {
    const auto found =
        std::ranges::find_if(clips, [&](const auto& clip) { return clip && clip->Name() == name; });
    return found == clips.end() ? nullptr : *found;
}

bool ClipPlayer::Play(const std::string& name) {
    const std::shared_ptr<AnimationClip> clip = FindClip(name);
    if (!clip) return false;
    playing = clip;
    time = 0;
    return true;
}

void ClipPlayer::Advance() {
    if (!playing || !IsInService()) return;
    if (!puppet) puppet = std::make_shared<Puppet>(Object());
    const std::shared_ptr<AnimationClip> clip = playing;
    const double before = std::exchange(time, time + The<Clock>().Delta());
    // A clip that ends is let go before its events are called, so an event that calls Play is not
    // undone here. The local copy keeps the ended clip alive for its last pose and events.
    if (!clip->IsLooping() && time >= clip->Length()) playing = nullptr;

    puppet->Add(clip, clip->PlaceAt(time), 1);
    puppet->CloseLayer(1);
    puppet->Show();
    std::vector<ClipEvent> passed;
    clip->CollectEvents(before, time, passed);
    for (const ClipEvent& event : passed) event.CallOn(Object());
}

}  // namespace platform
