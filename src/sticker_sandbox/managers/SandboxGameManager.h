#pragma once

#include "app/activities/IActivityAwakable.h"
#include "app/analytics/Events.h"
#include "backend/analytics/ThemeViewEvent.h"
#include "sticker_sandbox/stickers/SandboxAudioManager.h"

namespace Fenn::Sandbox {

// Starts a scene's music, and tells at its end how many stickers the child has placed.
class SandboxGameManager : public Behaviour, public Plugins::Olm_Core::EnvCore::IActivityAwakable {
public:
    Task<> AwakeActivity(CancellationToken cancellationToken) override;

    void StickerAdded(const std::string& stickerName) { stickerNames.push_back(stickerName); }
    void StickerRemoved(const std::string& stickerName);

    void OnDestroy() override;

private:
    OptionalService<SandboxAudioManager> audioManager;
    Analytic::ThemeViewEvent theme = {};
    Service<Varrow::Tindle::Activities::Events::SandboxEndEvent> _sandboxEndEvent;
    std::vector<std::string> stickerNames;  // of their kinds, one for each that the child has placed

    BOOST_DESCRIBE_CLASS(SandboxGameManager, (Behaviour), (), (), (audioManager, theme, _sandboxEndEvent))
};

}  // namespace Fenn::Sandbox
