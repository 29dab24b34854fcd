#pragma once

#include "menu/analytics/ThemeName.h"
#include "platform/locales/LocalisedReference.h"
#include "presentation/audio/AudioData.h"

namespace Coloring::Sounds {

using namespace platform;
using Olm_Core::Audio::AudioData;
using Olm_Core::Audio::LocalizedAudioData;
using Varrow::Tindle::Activities::ThemeName;

// What a book says and plays. The page's lines and the music stand here as sounds, and as references for
// those who load them by themselves.
class LocalizedSoundsAsset : public DataAsset {
public:
    ThemeName Theme() const { return _themeName; }
    const std::vector<LocalisedReference>& GetLocalizedReferences() const { return _pageSounds; }
    const std::vector<LocalizedAudioData>& PageSoundsAudioData() const { return _pageSoundsAudioData; }
    const AssetReference& GetBackgroundMusicReference() const { return _backgroundMusicReference; }
    const AudioData& BackgroundMusicData() const { return _backgroundMusicData; }
    void UnloadBackgroundMusic() { _backgroundMusicReference.Release(); }

private:
    ThemeName _themeName = ThemeName::None;
    std::vector<LocalisedReference> _pageSounds;  // in the order of the pages
    std::vector<LocalizedAudioData> _pageSoundsAudioData;
    AssetReference _backgroundMusicReference;
    AudioData _backgroundMusicData;

    BOOST_DESCRIBE_CLASS(LocalizedSoundsAsset, (DataAsset), (), (),
                         (_themeName, _pageSounds, _pageSoundsAudioData, _backgroundMusicReference,
                          _backgroundMusicData))
};

}  // namespace Coloring::Sounds
