#pragma once

#include <unordered_map>

#include "app/popups/UIBlockerWindow.h"
#include "platform/base/Guid.h"
#include "presentation/windows/WindowManager.h"

namespace Olm_Core::UI {

enum class LoadingOverlay { Hidden, Shown };

// Keeps all touches from the windows for as long as somebody wants it. Each has a key, and releases it as
// often as he has blocked with it.
class IUIBlockerService {
public:
    virtual ~IUIBlockerService() = default;
    virtual bool IsBlocked() const = 0;
    virtual Guid Block(LoadingOverlay loadingOverlay = LoadingOverlay::Hidden) = 0;

    // With an overlay after so many seconds, which is there when the task ends. A cancelled one blocks
    // nothing.
    virtual Task<Guid> Block(float appearanceDelay, float visualAppearDuration, CancellationToken token) = 0;
    virtual void Block(Guid blocker, LoadingOverlay loadingOverlay = LoadingOverlay::Hidden) = 0;
    virtual void Unblock(Guid blocker) = 0;
    virtual void UnblockAll() = 0;
};

class UIBlockerService : public IUIBlockerService, public Living {
public:
    explicit UIBlockerService(Ref<WindowManager> windowManager);

    bool IsBlocked() const override { return !_blockers.empty(); }
    Guid Block(LoadingOverlay loadingOverlay) override;
    Task<Guid> Block(float appearanceDelay, float visualAppearDuration, CancellationToken token) override;
    void Block(Guid blocker, LoadingOverlay loadingOverlay) override;
    void Unblock(Guid blocker) override;
    void UnblockAll() override;

private:
    using Counts = std::unordered_map<Guid, int32_t>;

    // Seconds; none for the window's own.
    struct Appearance {
        float delay, duration;
    };
    enum class Overlay { First, NotFirst };

    Overlay Hold(Guid blocker, LoadingOverlay loadingOverlay);
    Task<> Appear(Overlay overlay, std::optional<Appearance> appearance, CancellationToken token);
    Task<> ShowWindow();
    void CloseWindow();

    Ref<WindowManager> _windowManager;
    Ref<UIBlockerWindow> _uiBlockerWindow;  // while it is open
    Counts _blockers;
    Counts _overlayBlockers;
};

}  // namespace Olm_Core::UI
