#pragma once

#include "colouring/activity/LocalizedSoundsAsset.h"
#include "colouring/painting/LXTool.h"
#include "presentation/audio/AudioService.h"
#include "presentation/utils/Patience.h"

namespace Activities::Coloring {

// What a child hears at the colouring book: names, clicks, the sound of each stroke, and a prompt when it has
// not touched anything for a while. Until the first page is introduced, nothing interrupts the introduction.
class ColoringSoundsController : public Behaviour {
public:
    using ToolType = LX::Common::LXTool::ToolType;

    void Init();

    // Ends when the first page is being named.
    Task<> PlayPageInitClip();
    void PlayNextPageClip(int index);

    Task<> PlayToolSelectionSound(ToolType tool);  // a click, then its name
    void PlayColorSelectionSFX();

    void PlayStrokeDrawSFX(ToolType tool);
    enum class Ending { OfStroke, OfActivity };  // the bucket's sound plays to its end, unless the child goes
    void StopStroke(Ending ending);

    void UnloadAll();

    void OnUpdate() override;

private:
    using AudioData = Olm_Core::Audio::AudioData;
    using LocalizedAudioData = Olm_Core::Audio::LocalizedAudioData;
    using PlayToken = Olm_Core::Audio::AudioPlayTokenPointer;

    template <class Data>
    PlayToken Play(const Data& data, bool isLoop = false) {
        return _audioService->PlayAudio(data, isLoop, Lifetime());
    }
    void Stop(const PlayToken& token);
    Task<float> WaitForLength(PlayToken token);  // seconds; 0 when it is not heard
    Task<> FinishIntroduction(float clipLength);
    Task<> SayName(ToolType tool, float clickLength, CancellationToken cancellationToken);
    Task<> TrackInactivityLoop();
    void PlayInactivityAudioClip();
    const LocalizedAudioData* NameOf(ToolType tool) const;
    bool IsBucketHeard() const;

    static constexpr int MinTimeOut = 8;   // seconds
    static constexpr int MaxTimeOut = 10;  // and less

    Service<Olm_Core::Audio::LocalizedAudioService> _audioService;
    std::shared_ptr<::Coloring::Sounds::LocalizedSoundsAsset> _soundsAsset;
    std::vector<LocalizedAudioData> _inactivityAudioLocalizedData;
    std::vector<LocalizedAudioData> _colorSelectionColorsAudioData;
    AudioData _bucketUsageSFXData;
    AudioData _brushUsageSFXData;
    AudioData _pencilUsageSFXData;
    AudioData _eraserUsageSFXData;
    AudioData _colorClickSFXData;
    LocalizedAudioData _pencilSelectionLocalizedData;
    LocalizedAudioData _brushSelectionLocalizedData;
    LocalizedAudioData _ereaserSelectionLocalizedData;
    LocalizedAudioData _bucketSelectionLocalizedData;
    AudioData _defaultSelectionData;

    bool _colorSelectionRequiredPlayed = false;
    double _lastActivityTime = 0;  // seconds
    float _inactivityTimeout = 0;  // seconds
    Fenn::Utils::Inactivity::Patience _patience;
    PlayToken _strokeSfxToken, _pageStxToken, _idleSfxToken;
    bool _initialSoundsPlayed = false;
    CancellationSource _toolSoundDelayToken;

    BOOST_DESCRIBE_CLASS(ColoringSoundsController, (Behaviour), (), (),
                         (_audioService, _soundsAsset, _inactivityAudioLocalizedData,
                          _colorSelectionColorsAudioData, _bucketUsageSFXData, _brushUsageSFXData,
                          _pencilUsageSFXData, _eraserUsageSFXData, _colorClickSFXData,
                          _pencilSelectionLocalizedData, _brushSelectionLocalizedData,
                          _ereaserSelectionLocalizedData, _bucketSelectionLocalizedData,
                          _defaultSelectionData))
};

}  // namespace Activities::Coloring
