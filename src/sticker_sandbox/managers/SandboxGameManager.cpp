#include "sticker_sandbox/managers/SandboxGameManager.h"

#include <set>

PLATFORM_REGISTER(Fenn::Sandbox::SandboxGameManager)

namespace Fenn::Sandbox {

Task<> SandboxGameManager::AwakeActivity(CancellationToken) {
    co_await DelayMilliseconds(1001);
    if (!audioManager) co_return;
    co_await audioManager->Initialise(Lifetime());
    audioManager->StartMusic();
}

void SandboxGameManager::StickerRemoved(const std::string& stickerName) {
    const auto name = std::ranges::find(stickerNames, stickerName);
    if (name != stickerNames.end()) stickerNames.erase(name);
}

void SandboxGameManager::OnDestroy() {
    const std::set<std::string> kinds(stickerNames.begin(), stickerNames.end());
    _sandboxEndEvent->Fire(Analytic::ThemeViewEventExtension::Value(theme), int32_t(kinds.size()),
                           int32_t(stickerNames.size()));
}

}  // namespace Fenn::Sandbox
