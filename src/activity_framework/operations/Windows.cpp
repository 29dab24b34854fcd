/*
 * Opens and closes windows whose class is given as text in the data. Both operations first turn
 * that text into a type through their shared base, and do nothing more if this fails. The type and
 * the optional key then go to the window manager.
 */
#include "activity_framework/base/Operation.h"
#include "presentation/windows/WindowManager.h"

namespace Olm_Core::Templates::Base::Operations {

using UI::Window;
using UI::WindowManager;

class WindowOperation : public Operation {
protected:
    // The class that the data names, or none after a line in the log.
    const Type* FindWindowType() const {
        // The type must be registered under exactly this name and be derived from Window. Callers
        // use the result without another check, so null is the only sign of failure.
        const Type* const type = Registry::Find(_windowType);
        if (!type)
            Log::Error(fmt::format("Wrong class name: {}, on object: {}", _windowType, Name()));
        else if (!type->Is<Window>())
            Log::Error("Class is not Inherited from Window");
        else
            return type;
        return nullptr;
    }

    // An empty text means no override, so the manager is never handed an empty key.
    std::optional<std::string> KeyOverride() const {
        return _keyOverride.empty() ? std::nullopt : std::optional(_keyOverride);
    }

    Service<WindowManager> _windowManager;

private:
    std::string _windowType;   // the full name of its class
    std::string _keyOverride;  // its template

    BOOST_DESCRIBE_CLASS(WindowOperation, (Operation), (), (_windowManager), (_windowType, _keyOverride))
};

class OpenWindowOperation : public WindowOperation {
    Task<> Execute(CancellationToken ct) override {
        const Type* const type = FindWindowType();
        if (!type) co_return;
        // Opening and showing are two waits, and the operation ends after the second.
        const Ref<Window> window =
            co_await _windowManager->OpenAsync(*type, {.keyOverride = KeyOverride()}, ct);
        co_await window->Show(ct);
    }

    BOOST_DESCRIBE_CLASS(OpenWindowOperation, (WindowOperation), (), (), ())
};

// Goes on when the activity is over.
class CloseWindowOperation : public WindowOperation {
    Task<> Execute(CancellationToken) override {
        const Type* const type = FindWindowType();
        if (!type) return {};
        // The key takes part in the search as well, so closing needs the same class and key that
        // the window was opened with. If none is found, an empty task is returned and nothing is
        // logged.
        const Ref<Window> window = _windowManager->TryGetFromCurrentWindows(*type, KeyOverride());
        return window ? window->Close(Lifetime()) : Task<>();
    }

    BOOST_DESCRIBE_CLASS(CloseWindowOperation, (WindowOperation), (), (), ())
};

PLATFORM_REGISTER(OpenWindowOperation, CloseWindowOperation)

}  // namespace Olm_Core::Templates::Base::Operations
