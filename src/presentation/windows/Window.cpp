#include "presentation/windows/Window.h"

#include <fmt/format.h>

#include "core/tasks/AsyncExtensions.h"
#include "platform/base/Log.h"
#include "platform/description/Register.h"
#include "platform/objects/SceneObject.h"

PLATFORM_REGISTER(Olm_Core::UI::Window)

namespace Olm_Core::UI {

static void ReportNotOpen(const char* call, const Window& window) {
    Log::Error(fmt::format("[Window] Can't perform '{}' on window {}, because it was not been opened.", call,
                           NameOf(&window)));
}

void Window::Create() {
    _attachments = Object().FindAll<IWindowAttachment>();
    OnCreate();
    for (const auto& attachment : _attachments) attachment->OnCreate();
}

void Window::Open() {
    OnOpen();
    for (const auto& attachment : _attachments) attachment->OnOpen();
}

Task<> Window::Show(CancellationToken cancellation) {
    if (IsOpen()) return Showing(BeginTransition(cancellation));
    ReportNotOpen("Show", *this);
    return {};
}

Task<> Window::Showing(CancellationToken cancellation) {
    const int closings = _closings;
    for (const auto& attachment : _attachments) co_await attachment->Showing(cancellation);
    if (IsStillOpenSince(closings)) ShowImmediate();
}

void Window::ShowImmediate() { IsOpen() ? OnShowImmediate() : ReportNotOpen("ShowImmediate", *this); }

void Window::OnShowImmediate() { Object().SetActive(true); }

Task<> Window::Close(CancellationToken cancellation) {
    if (!IsOpen()) {
        ReportNotOpen("Close", *this);
        co_return;
    }
    const int closings = _closings;
    co_await Closing(BeginTransition(cancellation));
    if (IsStillOpenSince(closings)) InvokeCloseMethods();
}

Task<> Window::Closing(CancellationToken cancellation) {
    for (const auto& attachment : _attachments) co_await attachment->Closing(cancellation);
}

void Window::CloseImmediate() {
    CancelTransition();
    InvokeCloseMethods();
}

CancellationToken Window::BeginTransition(const CancellationToken& cancellation) {
    CancelTransition();
    _cancellationTokenSource = Utils::AsyncExtensions::CreateLinkedSource(cancellation);
    return _cancellationTokenSource->Token();
}

void Window::CancelTransition() {
    if (const auto running = std::exchange(_cancellationTokenSource, std::nullopt)) running->Cancel();
}

void Window::InvokeCloseMethods() {
    ++_closings;
    OnClosed();
    closedInternal.Raise();
    for (const auto& attachment : _attachments) attachment->OnClosed();
    // Who hears it may open the window again, and listen for the next closing.
    std::exchange(closed, {}).Raise();
}

}  // namespace Olm_Core::UI
