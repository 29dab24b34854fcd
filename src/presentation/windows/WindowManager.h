#pragma once

#include <optional>
#include <string>
#include <typeinfo>
#include <unordered_map>

#include "core/resources/ResourceAccessToken.h"
#include "platform/tasks/Waits.h"
#include "platform/ui/Canvas.h"
#include "presentation/windows/Window.h"
#include "presentation/windows/WindowAssetKeyConstructor.h"

namespace Olm_Core::UI {

// How a window is opened. Only what differs is named.
struct WindowPlan {
    std::optional<std::string> keyOverride = {};  // else its class names the template
    OrderingMode orderingMode = OrderingMode::Ordered;
    int32_t order = -1;   // -1: as the template says, or as it was the last time
    bool caching = true;  // kept for the next time when it closes
};

// Opens windows by their class:
//
//     const Ref<MenuWindow> menu = co_await _windowManager->OpenAsync<MenuWindow>({}, Lifetime());
//     co_await menu->Show(Lifetime());
//
// There is one window for a key: while it is open, whoever opens it again gets it as it is. The manager and
// its windows survive changes of the scene and end with the container that made them.
class WindowManager : public Behaviour {
public:
    // Fails when there is no such template, and when the template holds another window.
    template <std::derived_from<Window> T>
    Task<Ref<T>> OpenAsync(WindowPlan plan = {}, CancellationToken cancellation = {}) {
        const Ref<Window> window =
            co_await OpenAsync(TypeOf(typeid(T)), std::move(plan), std::move(cancellation));
        co_return window.template As<T>();
    }
    Task<Ref<Window>> OpenAsync(const Type& windowType, WindowPlan plan = {},
                                CancellationToken cancellation = {});

    // At once; none when its template is not loaded yet.
    template <std::derived_from<Window> T>
    Ref<T> Open(const WindowPlan& plan = {}) {
        return Open(TypeOf(typeid(T)), plan).template As<T>();
    }
    Ref<Window> Open(const Type& windowType, const WindowPlan& plan = {});

    // Loads the template, so that the window can be opened at once.
    template <std::derived_from<Window> T>
    Task<> PreLoad(std::optional<std::string> keyOverride = {}, CancellationToken cancellation = {}) {
        return WithoutResult(LoadTemplate(KeyOf(TypeOf(typeid(T)), keyOverride), std::move(cancellation)));
    }

    // The open window, or none.
    template <std::derived_from<Window> T>
    Ref<T> TryGetFromCurrentWindows(const std::optional<std::string>& keyOverride = {}) const {
        return TryGetFromCurrentWindows(TypeOf(typeid(T)), keyOverride).template As<T>();
    }
    Ref<Window> TryGetFromCurrentWindows(const Type& windowType,
                                         const std::optional<std::string>& keyOverride = {}) const;

    Ref<platform::Canvas> Canvas() const { return _canvas; }

    Listeners<Ref<WindowManager>> OnDispose() { return Listeners(disposing); }
    Listeners<Ref<Window>> OnWindowOpened() { return Listeners(windowOpened); }
    Listeners<Ref<Window>> OnWindowClosed() { return Listeners(windowClosed); }

    void OnDestroy() override;

private:
    using Windows = std::unordered_map<std::string, Ref<Window>>;  // by key

    struct TemplateRequest {
        Task<Ref<Window>> loading;
        CancellationToken cancellation;
    };

    static const Type& TypeOf(const std::type_info& windowClass);
    std::string KeyOf(const Type& windowType, const std::optional<std::string>& keyOverride) const;
    static Ref<Window> Find(const Windows& windows, const std::string& key, const Type& windowType);

    Task<Ref<Window>> LoadTemplate(std::string key, CancellationToken cancellation);
    Task<Ref<Window>> LoadTemplateWindow(std::string key, CancellationToken cancellation);

    Ref<Window> FindReady(const std::string& key, const Type& windowType, const WindowPlan& plan);
    Ref<Window> CreateInternal(const std::string& key, const Window& original, const WindowPlan& plan);
    void OpenInternal(const std::string& key, Window& window, const WindowPlan& plan);
    void SetupOnClose(const std::string& key, Window& window, bool caching);
    void PutAway(const std::string& key, Window& window, bool caching);
    void InsertInHierarchy(Window& window) const;

    Ref<platform::Canvas> _canvas;  // all windows are made below it
    Service<Container> _objectResolver;
    Service<ResourceManagement::ResourceAccessToken> _resourceAccessToken;
    WindowAssetKeyConstructor _assetKeyConstructor;
    Windows _cachedWindows;
    Windows _currentWindows;
    Windows _templatesCache;
    std::unordered_map<std::string, TemplateRequest> _templateRequests;
    Signal<Ref<WindowManager>> disposing;
    Signal<Ref<Window>> windowOpened;
    Signal<Ref<Window>> windowClosed;

    BOOST_DESCRIBE_CLASS(WindowManager, (Behaviour), (), (), (_canvas, _objectResolver, _resourceAccessToken))
};

}  // namespace Olm_Core::UI
