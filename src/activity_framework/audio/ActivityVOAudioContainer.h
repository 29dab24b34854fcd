#pragma once

#include "presentation/audio_manager/LocalisedVOLoader.h"

namespace Varrow::Tindle::Templates {

// Voices that are loaded in advance. Retired: `PlayLocalizedAudioOperation` plays them.
class ActivityVOAudioContainer : public Behaviour {
public:
    Task<> Load() {
        _loadedClips = co_await Fenn::AudioManager::LocalisedVOLoader::LoadAudioFilesDictionaryAsync(
            _activityVOs, Lifetime());
    }

    // None before it is loaded.
    std::shared_ptr<AudioClip> GetAudioClip(const LocalisedReference& reference) const {
        const auto* const clip = _loadedClips.Find(reference.entry.Id());
        return clip ? *clip : nullptr;
    }

private:
    std::vector<LocalisedReference> _activityVOs;
    Dictionary<int64_t, std::shared_ptr<AudioClip>> _loadedClips;  // by the numbers of their entries

    BOOST_DESCRIBE_CLASS(ActivityVOAudioContainer, (Behaviour), (), (), (_activityVOs))
};

}  // namespace Varrow::Tindle::Templates
