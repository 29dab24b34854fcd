/*
 * Plays one clip through one library source, queueing buffers a little ahead of what is heard.
 * `Tune` first feeds the source and then sets gain, pitch and looping; `Fade` only lowers the gain
 * and feeds nothing. A voice that got no source counts as ended.
 */
#include "platform/sound/Voice.h"

#include <algorithm>
#include <cmath>

#include <fmt/format.h>

#include "platform/base/Log.h"
#include "platform/sound/ClipBuffers.h"
#include "platform/sound/SoundDevice.h"

namespace platform {

static constexpr float ahead = 0.5f;  // seconds that are unpacked before they are heard

// A song gets its own buffers because it drops them once heard; other clips share theirs between
// voices.
Voice::Voice(std::shared_ptr<AudioClip> played, const Tuning& tuning)
    : clip(std::move(played)),
      buffers(clip->buffers->IsSong() ? std::make_shared<ClipBuffers>(*clip->buffers) : clip->buffers) {
    // Clears an older error, so that the check below sees only that of the new source.
    alGetError();
    alGenSources(1, &source);
    if (alGetError() != AL_NO_ERROR) {
        source = 0;
        Log::Warning(fmt::format("Too much plays at once; '{}' is not heard.", clip->Name()));
        return;
    }
    buffers->Prepare();
    alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
    Tune(tuning);
    alSourcePlay(source);
}

Voice::~Voice() {
    if (source) alDeleteSources(1, &source);
}

void Voice::Tune(const Tuning& tuning) {
    if (!source) return;
    Feed(tuning);
    gain = tuning.gain / SoundDevice::headroom;
    alSourcef(source, AL_GAIN, gain);
    alSourcef(source, AL_PITCH, tuning.pitch);
    // The library may loop only what is wholly queued, else it would repeat the part unpacked so
    // far. Songs repeat through `Feed`.
    alSourcei(source, AL_LOOPING, tuning.loop && !buffers->IsSong() && buffers->IsComplete());
}

bool Voice::Fade(float seconds) {
    // Looked at before lowering, so that the zero gain lasts one frame before the voice goes. With
    // steps of 0.025 seconds a short clip goes from 1 to 0.5 to 0, and the third call returns
    // false.
    const bool isSilent = left <= 0;  // since the last frame
    left = std::max(left - seconds / (buffers->IsSong() ? 0.4f : 0.05f), 0.0f);
    if (source) alSourcef(source, AL_GAIN, gain * left);
    return !isSilent && !HasEnded();
}

// A starved voice goes on where it ended; a loop that had reached its end by then begins again.
void Voice::Feed(const Tuning& tuning) {
    // State and place are read first, as dropping and queueing buffers changes what both are
    // worked out from.
    const bool hasStarved = HasStarved();
    const float reached = Heard();
    if (buffers->IsSong()) ForgetHeard();
    buffers->Unpack(reached + ahead * tuning.pitch);
    const size_t more = buffers->All().size() - fed;
    if (more > 0) alSourceQueueBuffers(source, ALsizei(more), &buffers->All()[fed]);
    fed += more;
    fedSeconds = buffers->Unpacked();
    if (tuning.loop && buffers->IsSong() && buffers->IsComplete()) buffers->Repeat();
    if (!hasStarved || (more == 0 && !tuning.loop)) return;
    // A song starts at 0 because its heard buffers have left the queue, while a clip still has
    // them and must skip to where it was.
    alSourcef(source, AL_SEC_OFFSET, more > 0 && !buffers->IsSong() ? reached : 0);
    alSourcePlay(source);
}

void Voice::ForgetHeard() {
    ALint heard = 0;
    alGetSourcei(source, AL_BUFFERS_PROCESSED, &heard);
    std::vector<ALuint> names(static_cast<size_t>(heard));
    alSourceUnqueueBuffers(source, heard, names.data());
    buffers->Drop(names.size());
    // Keeps `fed` an index into the remaining buffers: of 6 fed, 2 heard and dropped leave 4.
    fed -= names.size();
}

ALint Voice::State() const {
    ALint state = AL_STOPPED;
    if (source) alGetSourcei(source, AL_SOURCE_STATE, &state);
    return state;
}

void Voice::Pause() {
    if (IsPlaying()) alSourcePause(source);
}

void Voice::Unpause() {
    if (IsPaused()) alSourcePlay(source);
}

bool Voice::HasStarved() const { return State() == AL_STOPPED && !HasEnded(); }

bool Voice::IsPlaying() const { return State() == AL_PLAYING || HasStarved(); }

bool Voice::HasEnded() const {
    if (!source) return true;
    return State() == AL_STOPPED && buffers->IsComplete() && fed == buffers->All().size();
}

float Voice::Heard() const {
    if (!source || HasStarved()) return fedSeconds;  // the library says 0
    float seconds = 0;
    alGetSourcef(source, AL_SEC_OFFSET, &seconds);
    // The library counts from the first buffer still queued, so what was dropped before it is
    // added.
    return buffers->Start() + seconds;
}

float Voice::Position() const { return buffers->IsSong() ? std::fmod(Heard(), clip->Length()) : Heard(); }

}  // namespace platform
