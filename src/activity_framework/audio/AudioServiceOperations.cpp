/*
 * Plays, queues and stops sounds as steps of an activity. A playing step hands its data and
 * cancellation token to an audio service and gets a playback token back; EndOf turns that into a
 * task, either the end of the sound or nothing to wait for. Localised playback also stores its
 * token, which StopAudioOperation later reads to silence it. Random and queued playback are
 * templates over the service and its data, with plain and localised versions of both.
 */
#include "activity_framework/base/Operation.h"
#include "core/values/ListUtils.h"
#include "presentation/audio/AudioService.h"

// Sounds that fall silent when the operation is cancelled, whether it waits for them or not. "Localised" ones
// are spoken: the child's language has its own.

namespace Olm_Core::Templates::Base::Operations {

using namespace Audio;

// The empty task also stands in when the service has returned no token, so a sound that never
// started cannot hold up the activity.
static Task<> EndOf(const AudioPlayTokenPointer& token, bool isAwaited) {
    return token && isAwaited ? token->GetAwaiter() : Task<>();
}

// Remembers what it has played last, so that others can stop it.
class AudioTokenOperation : public Operation {
public:
    const AudioPlayTokenPointer& Token() const { return token; }
    void SetToken(AudioPlayTokenPointer newToken) { token = std::move(newToken); }

private:
    // Belongs to a run and not to the settings, and so is not among the described fields.
    AudioPlayTokenPointer token;

    BOOST_DESCRIBE_CLASS(AudioTokenOperation, (Operation), (), (), ())
};

class PlayAudioOperation : public Operation {
    Task<> Execute(CancellationToken ct) override {
        return EndOf(_audioService->PlayAudio(_audioData, _isLoop, std::move(ct)), _awaitForPlayback);
    }

    Service<AudioService> _audioService;
    AudioData _audioData;
    bool _isLoop = false;
    bool _awaitForPlayback = false;  // else the next step comes at once

    BOOST_DESCRIBE_CLASS(PlayAudioOperation, (Operation), (), (),
                         (_audioService, _audioData, _isLoop, _awaitForPlayback))
};

class PlayLocalizedAudioOperation : public AudioTokenOperation {
    Task<> Execute(CancellationToken ct) override {
        // Stored before the wait, so that the sound can be stopped while it plays. A second run
        // replaces the token, and the earlier sound is then out of reach of StopAudioOperation.
        SetToken(_audioService->PlayAudio(_audioData, _isLoop, std::move(ct)));
        return EndOf(Token(), _awaitForPlayback);
    }

    Service<LocalizedAudioService> _audioService;
    LocalizedAudioData _audioData;
    bool _isLoop = false;
    bool _awaitForPlayback = false;  // else the next step comes at once

    BOOST_DESCRIBE_CLASS(PlayLocalizedAudioOperation, (AudioTokenOperation), (), (),
                         (_audioService, _audioData, _isLoop, _awaitForPlayback))
};

class PlayPitchedAudioOperation : public Operation {
    Task<> Execute(CancellationToken ct) override {
        const auto token = _audioService->PlayAudio(_audioData, _isLoop, std::move(ct));
        // Needs the started source, so the pitch follows PlayAudio. With 0.9 and 1.1 it falls
        // somewhere between; equal bounds keep it fixed.
        if (token) token->audioSource.SetPitch(The<Random>().Decimal(_minPitch, _maxPitch));
        return EndOf(token, _awaitForPlayback);
    }

    AudioData _audioData;
    bool _isLoop = false;
    bool _awaitForPlayback = false;  // else the next step comes at once
    float _minPitch = 1;             // 2 is an octave higher
    float _maxPitch = 1;
    Service<AudioService> _audioService;

    BOOST_DESCRIBE_CLASS(PlayPitchedAudioOperation, (Operation), (), (),
                         (_audioData, _isLoop, _awaitForPlayback, _minPitch, _maxPitch, _audioService))
};

template <class Player, class Data>
class PlayRandomOperation : public Operation {
    Task<> Execute(CancellationToken ct) override {
        if (_audioDataList.empty()) return {};
        // _last is -1 before the first run; afterwards the place played last goes into the next
        // choice.
        _last = Fenn::Utils::ListUtils::AnotherPlace(int(_audioDataList.size()), _last);
        return EndOf(_audioService->PlayAudio(_audioDataList[size_t(_last)], _isLoop, std::move(ct)),
                     _awaitForPlayback);
    }

    Service<Player> _audioService;
    std::vector<Data> _audioDataList;
    bool _isLoop = false;
    bool _awaitForPlayback = false;  // else the next step comes at once
    int _last = -1;

    BOOST_DESCRIBE_CLASS(PlayRandomOperation, (Operation), (), (),
                         (_audioService, _audioDataList, _isLoop, _awaitForPlayback))
};

// One after the other; the queue is over when all have been heard.
template <class Player, class Data>
class PlayQueuedOperation : public Operation {
    Task<> Execute(CancellationToken ct) override {
        if (_audioDataList.empty()) co_return;
        FramePace pace;
        while (true) {
            for (const Data& data : _audioDataList) {
                // Throws out of the whole queue, so no further clip is begun after a cancellation.
                ct.ThrowIfCancelled();
                // Played unlooped, as a loop would never let the next clip begin; ct is copied,
                // not moved, because later clips need it.
                co_await EndOf(_audioService->PlayAudio(data, false, ct), true);
            }
            if (!_isLoopQueue) co_return;
            // If no clip yields a token, nothing above waits for a sound; without this pause a
            // looping queue could spin without giving way.
            co_await pace.Next(ct);
        }
    }

    Service<Player> _audioService;
    std::vector<Data> _audioDataList;
    bool _isLoopQueue = false;

    BOOST_DESCRIBE_CLASS(PlayQueuedOperation, (Operation), (), (),
                         (_audioService, _audioDataList, _isLoopQueue))
};

using RandomAudio = PlayRandomOperation<AudioService, AudioData>;
using RandomLocalizedAudio = PlayRandomOperation<LocalizedAudioService, LocalizedAudioData>;
using QueuedAudio = PlayQueuedOperation<AudioService, AudioData>;
using QueuedLocalizedAudio = PlayQueuedOperation<LocalizedAudioService, LocalizedAudioData>;

// The alias keeps the comma of the template arguments out of the macro, which would take it for a
// separator between bases. The named classes, not the templates, are registered below.
class PlayRandomAudioOperation : public RandomAudio {
    BOOST_DESCRIBE_CLASS(PlayRandomAudioOperation, (RandomAudio), (), (), ())
};
class PlayRandomLocalizedAudioOperation : public RandomLocalizedAudio {
    BOOST_DESCRIBE_CLASS(PlayRandomLocalizedAudioOperation, (RandomLocalizedAudio), (), (), ())
};
class PlayQueuedAudioOperation : public QueuedAudio {
    BOOST_DESCRIBE_CLASS(PlayQueuedAudioOperation, (QueuedAudio), (), (), ())
};
class PlayQueuedLocalizedAudioOperation : public QueuedLocalizedAudio {
    BOOST_DESCRIBE_CLASS(PlayQueuedLocalizedAudioOperation, (QueuedLocalizedAudio), (), (), ())
};

// Reads the token when it runs, so it stops the latest playback of the chosen operation.
// PlayLocalizedAudioOperation is the one here that stores a token, which fits the localised
// service.
class StopAudioOperation : public Operation {
    void Do() override {
        if (_audioOperation) _audioService->StopAudio(_audioOperation->Token());
    }

    Ref<AudioTokenOperation> _audioOperation;
    Service<LocalizedAudioService> _audioService;

    BOOST_DESCRIBE_CLASS(StopAudioOperation, (Operation), (), (), (_audioOperation, _audioService))
};

PLATFORM_REGISTER(AudioTokenOperation, PlayAudioOperation, PlayLocalizedAudioOperation,
                  PlayPitchedAudioOperation, PlayRandomAudioOperation, PlayRandomLocalizedAudioOperation,
                  PlayQueuedAudioOperation, PlayQueuedLocalizedAudioOperation, StopAudioOperation)

}  // namespace Olm_Core::Templates::Base::Operations
