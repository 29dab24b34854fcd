/*
 * Plays the sounds of colouring: an introduction, the names of tools, the noise of strokes, and
 * prompts for a child who does nothing. PlayPageInitClip leads to FinishIntroduction, which lets
 * selection sounds be heard and starts the watch for inactivity. Page clips and tool names share
 * _pageStxToken, so that a new one can stop the one before.
 */
#include "colouring/activity/ColoringSoundsController.h"

#include "app/services/AudioServiceExtensions.h"
#include "platform/pointer/Keys.h"

PLATFORM_REGISTER(Coloring::Sounds::LocalizedSoundsAsset)
PLATFORM_REGISTER(Activities::Coloring::ColoringSoundsController)

namespace Activities::Coloring {

using Varrow::Tindle::Utils::AudioServiceExtensions::PlayRandom;

// Counted from the start of the app: whoever has not touched anything since then is prompted at once.
constexpr double firstActivityTime = 8;

void ColoringSoundsController::Init() { _lastActivityTime = firstActivityTime; }

void ColoringSoundsController::OnUpdate() {
    // Anything held down counts as activity, and puts the next prompt off.
    if (!The<Keys>().Any().IsHeld()) return;
    _lastActivityTime = The<Clock>().Now();
    _patience.BeginAnew();
}

void ColoringSoundsController::Stop(const PlayToken& token) {
    if (token && token->IsValid()) _audioService->StopAudio(token);
}

Task<float> ColoringSoundsController::WaitForLength(PlayToken token) {
    // A sound can be under way before its clip is there, so this waits for the clip, or for the
    // sound to become invalid. Without a clip the length is 0, and callers keep just their pause.
    const auto isThere = [token] { return !token || !token->IsValid() || token->audioSource.Clip(); };
    if (!isThere()) co_await WaitUntil(isThere, Lifetime());
    const std::shared_ptr<AudioClip> clip = token ? token->audioSource.Clip() : nullptr;
    co_return clip ? float(clip->Length()) : 0;
}

// Most of a clip: what follows may begin in its last breath.
static double MillisecondsOf(float clipLength, double pause) { return int(clipLength) * 800 + pause; }

Task<> ColoringSoundsController::PlayPageInitClip() {
    if (_soundsAsset) {
        Play(_soundsAsset->BackgroundMusicData(), true);
        co_await DelayMilliseconds(1000, Lifetime());
        const auto& pages = _soundsAsset->PageSoundsAudioData();
        if (!pages.empty()) _pageStxToken = Play(pages.front());
    }
    // Reached without sounds, too: the length is then 0, and the introduction still ends, after
    // 1600 milliseconds.
    Detach(FinishIntroduction(co_await WaitForLength(_pageStxToken)));
}

Task<> ColoringSoundsController::FinishIntroduction(float clipLength) {
    // Whole seconds count 800 milliseconds each: a clip of 3.7 seconds gives 3 * 800 + 1600 =
    // 4000.
    co_await DelayMilliseconds(MillisecondsOf(clipLength, 1600), Lifetime());
    // Set before the loop starts, which reads it to decide on the first prompt.
    _inactivityTimeout = MaxTimeOut;
    _initialSoundsPlayed = true;
    Detach(TrackInactivityLoop());
}

void ColoringSoundsController::PlayNextPageClip(int index) {
    // A page without a clip of its own returns before anything is stopped, so what is playing goes
    // on.
    if (!_soundsAsset || index >= int(_soundsAsset->PageSoundsAudioData().size())) return;
    // A tool's name that is still waiting would otherwise cut into the page's clip.
    _toolSoundDelayToken.Cancel();
    Stop(_pageStxToken);
    Stop(_idleSfxToken);
    _pageStxToken = Play(_soundsAsset->PageSoundsAudioData()[index]);
}

Task<> ColoringSoundsController::PlayToolSelectionSound(ToolType tool) {
    if (!_initialSoundsPlayed) co_return;
    StopStroke(Ending::OfStroke);
    _toolSoundDelayToken.Cancel();
    // A cancelled source stays cancelled, so each choice gets a new one.
    _toolSoundDelayToken = CancellationSource({Lifetime()});
    // Taken before the wait, during which another choice may replace the member. With Pen and then
    // Filler in quick succession, Pen keeps its own cancelled token, and only Filler is named.
    const CancellationToken token = _toolSoundDelayToken.Token();
    const float clickLength = co_await WaitForLength(Play(_defaultSelectionData));
    Detach(SayName(tool, clickLength, token));
}

Task<> ColoringSoundsController::SayName(ToolType tool, float clickLength,
                                         CancellationToken cancellationToken) {
    co_await DelayMilliseconds(MillisecondsOf(clickLength, 800), cancellationToken);
    // Also stops the voices for a tool that has no name to say.
    Stop(_pageStxToken);
    Stop(_idleSfxToken);
    if (const LocalizedAudioData* const name = NameOf(tool)) _pageStxToken = Play(*name);
}

const ColoringSoundsController::LocalizedAudioData* ColoringSoundsController::NameOf(ToolType tool) const {
    switch (tool) {
        case ToolType::Pen:
            return &_pencilSelectionLocalizedData;
        case ToolType::Brush_fat:
            return &_brushSelectionLocalizedData;
        case ToolType::Filler:
            return &_bucketSelectionLocalizedData;
        case ToolType::Ereaser:
            return &_ereaserSelectionLocalizedData;
        case ToolType::None:
        case ToolType::Brush_thin:
            return nullptr;
    }
    return nullptr;
}

void ColoringSoundsController::PlayColorSelectionSFX() {
    if (_initialSoundsPlayed) Play(_colorClickSFXData);
}

bool ColoringSoundsController::IsBucketHeard() const {
    // Tells the bucket by its clip, since all tools' strokes share one token.
    return _strokeSfxToken && _strokeSfxToken->IsValid() &&
           _strokeSfxToken->audioClipID == _bucketUsageSFXData.AudioClipID();
}

void ColoringSoundsController::PlayStrokeDrawSFX(ToolType tool) {
    switch (tool) {
        case ToolType::Pen:
            _strokeSfxToken = Play(_pencilUsageSFXData, true);
            return;
        case ToolType::Brush_fat:
            _strokeSfxToken = Play(_brushUsageSFXData, true);
            return;
        case ToolType::Ereaser:
            _strokeSfxToken = Play(_eraserUsageSFXData, true);
            return;
        case ToolType::Filler:
            // Filling again while the bucket is heard does not start its sound a second time.
            if (!IsBucketHeard()) _strokeSfxToken = Play(_bucketUsageSFXData);
            return;
        case ToolType::None:
        case ToolType::Brush_thin:
            return;
    }
}

void ColoringSoundsController::StopStroke(Ending ending) {
    // The end of a stroke lets the bucket's sound finish; the end of the activity cuts it short as
    // well.
    if (ending == Ending::OfActivity || !IsBucketHeard()) Stop(_strokeSfxToken);
}

Task<> ColoringSoundsController::TrackInactivityLoop() {
    while (true) {
        co_await Delay(1, Lifetime());
        const double now = The<Clock>().Now();
        // The time is compared once per delay, so a prompt can come a little later than its
        // timeout.
        if (now - _lastActivityTime < _patience.Stretch(_inactivityTimeout)) continue;
        _patience.HasReminded();
        PlayInactivityAudioClip();
        _inactivityTimeout = float(The<Random>().Whole(MinTimeOut, MaxTimeOut));
        // The prompt itself counts as activity, so the next, newly drawn timeout runs from here.
        _lastActivityTime = now;
    }
}

void ColoringSoundsController::PlayInactivityAudioClip() {
    const auto& prompts =
        _colorSelectionRequiredPlayed ? _inactivityAudioLocalizedData : _colorSelectionColorsAudioData;
    // Flipped after the choice above, so that the two sets of prompts take turns.
    _colorSelectionRequiredPlayed = !_colorSelectionRequiredPlayed;
    _idleSfxToken = PlayRandom(*_audioService, prompts, false, Lifetime());
}

void ColoringSoundsController::UnloadAll() {
    // Keeps a name that is still waiting from being spoken after the unloading.
    _toolSoundDelayToken.Cancel();
    StopStroke(Ending::OfActivity);
}

}  // namespace Activities::Coloring
