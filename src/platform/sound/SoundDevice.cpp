/*
 * Opens either the default playback device or a loopback device, which computes samples when
 * asked, and makes a context on it current for the sound calls made elsewhere. `output` tells what
 * was really opened, which may differ from what was wanted.
 */
#define AL_ALEXT_PROTOTYPES
#include "platform/sound/SoundDevice.h"

#include <AL/al.h>
#include <AL/alext.h>

#include "platform/base/Errors.h"
#include "platform/base/Log.h"

namespace platform {

SoundDevice::SoundDevice(Sound::Output wanted) : output(wanted) {
    if (output == Sound::Output::Speakers) device = alcOpenDevice(nullptr);
    if (!device) {
        if (output == Sound::Output::Speakers) Log::Info("There is no sound card; sounds play unheard.");
        output = Sound::Output::Rendered;
        device = alcLoopbackOpenDeviceSOFT(nullptr);
    }
    // Pairs of a name and a value, closed by a zero. A loopback device needs its format from here,
    // and `Render` relies on it being stereo floats.
    const ALCint rendering[] = {ALC_FORMAT_CHANNELS_SOFT,
                                ALC_STEREO_SOFT,
                                ALC_FORMAT_TYPE_SOFT,
                                ALC_FLOAT_SOFT,
                                ALC_FREQUENCY,
                                Sound::renderRate,
                                ALC_HRTF_SOFT,
                                ALC_FALSE,
                                ALC_MAX_AUXILIARY_SENDS,
                                0,
                                0};
    const ALCint playing[] = {ALC_HRTF_SOFT, ALC_FALSE, ALC_MAX_AUXILIARY_SENDS, 0, 0};
    context =
        device ? alcCreateContext(device, output == Sound::Output::Rendered ? rendering : playing) : nullptr;
    if (!context) {
        // The destructor does not run when a constructor throws, so the device is closed by hand.
        if (device) alcCloseDevice(device);
        throw Error("The sound library does not start.");
    }
    alcMakeContextCurrent(context);
    // Makes up for the division in `Voice::Tune`: a gain of 2 becomes 0.2 at the source and 2
    // again at the listener.
    alListenerf(AL_GAIN, headroom);
}

SoundDevice::~SoundDevice() {
    // A context must not be current when it is destroyed, and a device closes only once its
    // contexts are gone.
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(context);
    alcCloseDevice(device);
}

bool SoundDevice::HasSpeakers() {
    ALCdevice* const found = alcOpenDevice(nullptr);
    return found && alcCloseDevice(found);
}

bool SoundDevice::IsConnected() const {
    ALCint isConnected = ALC_TRUE;
    alcGetIntegerv(device, ALC_CONNECTED, 1, &isConnected);
    return isConnected == ALC_TRUE;
}

void SoundDevice::SetPaused(bool paused) {
    if (output == Sound::Output::Rendered) return;  // it only goes on when it is asked to
    paused ? alcDevicePauseSOFT(device) : alcDeviceResumeSOFT(device);
}

void SoundDevice::Render(std::span<float> samples) {
    // The library counts moments, not values: 9600 floats are 4800 moments.
    alcRenderSamplesSOFT(device, samples.data(), ALCsizei(samples.size() / 2));
}

}  // namespace platform
