#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "platform/base/Signal.h"
#include "platform/objects/Behaviour.h"
#include "platform/tasks/Task.h"

namespace Olm_Core::UI {

class WindowManager;

// Whether a window lies among the others by its order, or over all of them.
enum class OrderingMode { Ordered = 0, Unordered = 1 };

// A component on a window's own object that takes part in its life: fades, sounds, blockers.
class IWindowAttachment {
public:
    virtual ~IWindowAttachment() = default;
    virtual void OnCreate() = 0;  // once
    virtual void OnOpen() = 0;
    virtual void OnClosed() = 0;
    virtual Task<> Closing(CancellationToken cancellation) = 0;
    virtual Task<> Showing(CancellationToken cancellation) = 0;
};

// A screen or popup. A `WindowManager` opens it, which does not show it yet; whoever has opened it shows and
// closes it. Showing and closing last as long as the attachments like, and each cancels the one under way.
class Window : public Behaviour {
public:
    Task<> Show(CancellationToken cancellation = {});
    Task<> Close(CancellationToken cancellation = {});  // a failure leaves it open
    void ShowImmediate();
    void CloseImmediate();

    bool IsOpen() const { return closedInternal.HasListeners(); }
    int32_t Order() const { return _order; }
    OrderingMode GetOrderingMode() const { return _orderingMode; }

    // Told at the very end of the next closing, and to the same listeners never again.
    Listeners<> Closed() { return Listeners(closed); }

protected:
    Window() = default;

    virtual void OnShowImmediate();
    virtual void OnCreate() {}  // once, when the manager has made it
    virtual void OnOpen() {}
    virtual void OnClosed() {}

    // The attachments one after the other; behind them a shown window appears.
    virtual Task<> Closing(CancellationToken cancellation);
    virtual Task<> Showing(CancellationToken cancellation);

private:
    friend class WindowManager;
    void Create();
    void Open();

    CancellationToken BeginTransition(const CancellationToken& cancellation);
    void CancelTransition();
    void InvokeCloseMethods();

    // What began in an opening that has ended since has no say in the next one.
    bool IsStillOpenSince(int closings) const { return closings == _closings && IsAlive() && IsOpen(); }

    int32_t _order = 0;  // higher ones lie over lower ones
    OrderingMode _orderingMode = OrderingMode::Ordered;
    int _closings = 0;
    std::optional<CancellationSource> _cancellationTokenSource;  // of the last transition
    std::vector<Ref<IWindowAttachment>> _attachments;
    Signal<> closed;
    Signal<> closedInternal;  // heard by the manager while the window is open

    BOOST_DESCRIBE_CLASS(Window, (Behaviour), (ShowImmediate, CloseImmediate), (), (_order))
};

}  // namespace Olm_Core::UI
