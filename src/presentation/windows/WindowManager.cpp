/*
 * Finds or makes one window for each key, the class name or its override. A request looks first
 * among the open windows, then among the closed ones that were kept, and only then copies a
 * template. OpenAsync loads that template if needed, while Open wants it in the cache already. New
 * and kept windows both pass through OpenInternal, which listens for the closing before it opens
 * anything. PutAway then takes the window out of the open ones and either keeps or destroys it.
 */
#include "presentation/windows/WindowManager.h"

#include "platform/base/Log.h"
#include "platform/description/Register.h"
#include "platform/scenes/Template.h"

PLATFORM_REGISTER(Olm_Core::UI::WindowManager)

namespace Olm_Core::UI {

static bool IsOfType(const Window& window, const Type& windowType) {
    return window.Kind().FindType()->DerivesFrom(windowType);
}

const Type& WindowManager::TypeOf(const std::type_info& windowClass) {
    return Registry::Get(TypeName(windowClass));
}

// An override replaces only the name, so the type must still fit what is found under the key. An
// override that holds an empty string counts as given.
std::string WindowManager::KeyOf(const Type& windowType,
                                 const std::optional<std::string>& keyOverride) const {
    return keyOverride ? _assetKeyConstructor.ConstructKey(*keyOverride)
                       : _assetKeyConstructor.ConstructKey(windowType);
}

// An unknown key, an empty reference and a window of another class all give null, so a caller
// can't tell them apart.
Ref<Window> WindowManager::Find(const Windows& windows, const std::string& key, const Type& windowType) {
    const auto found = windows.find(key);
    const bool fits = found != windows.end() && found->second && IsOfType(*found->second, windowType);
    return fits ? found->second : nullptr;
}

Ref<Window> WindowManager::TryGetFromCurrentWindows(const Type& windowType,
                                                    const std::optional<std::string>& keyOverride) const {
    return Find(_currentWindows, KeyOf(windowType, keyOverride), windowType);
}

// The plan comes by value, as the coroutine goes on when the caller's argument may be gone.
// windowType is only a reference and has to outlive the wait.
Task<Ref<Window>> WindowManager::OpenAsync(const Type& windowType, WindowPlan plan,
                                           CancellationToken cancellation) {
    const std::string key = KeyOf(windowType, plan.keyOverride);
    if (const Ref<Window> ready = FindReady(key, windowType, plan)) co_return ready;
    // Two calls for one key can both get here and wait for the same loading. The first to go on
    // creates the window, and the second has to look again, or it would overwrite the first in
    // _currentWindows.
    const Ref<Window> original = co_await LoadTemplate(key, cancellation);
    // An override can lead to the template of another window. That template stays cached, and only
    // this call fails.
    if (!IsOfType(*original, windowType))
        throw Error(fmt::format("The template '{}' holds no {}.", key, windowType.name));
    // Somebody else may have waited for the same template.
    if (const Ref<Window> ready = FindReady(key, windowType, plan)) co_return ready;
    co_return CreateInternal(key, *original, plan);
}

Ref<Window> WindowManager::Open(const Type& windowType, const WindowPlan& plan) {
    const std::string key = KeyOf(windowType, plan.keyOverride);
    if (const Ref<Window> ready = FindReady(key, windowType, plan)) return ready;
    if (!_templatesCache.contains(key)) {
        Log::Error("Can't open " + key + " synchronously, because it's not preloaded.");
        return nullptr;
    }
    // A cached template of another class gives null without a log, where OpenAsync throws.
    const Ref<Window> original = Find(_templatesCache, key, windowType);
    return original ? CreateInternal(key, *original, plan) : nullptr;
}

// The open window as it is, or the one that was kept, opened again.
Ref<Window> WindowManager::FindReady(const std::string& key, const Type& windowType, const WindowPlan& plan) {
    // The plan has no effect on a window that is already open: it keeps its order, its mode and
    // its caching.
    if (const Ref<Window> open = Find(_currentWindows, key, windowType)) return open;
    const Ref<Window> cached = Find(_cachedWindows, key, windowType);
    if (!cached) return nullptr;
    // Taken out before it opens. If the entry stayed, PutAway would find the place filled at the
    // next closing, and destroy the window instead of keeping it.
    _cachedWindows.erase(key);
    OpenInternal(key, *cached, plan);
    return cached;
}

// No coroutine itself: it hands out a finished task for a cached template, the running task for
// one under way, or a new one.
Task<Ref<Window>> WindowManager::LoadTemplate(std::string key, CancellationToken cancellation) {
    if (const auto loaded = _templatesCache.find(key); loaded != _templatesCache.end())
        return Completed(loaded->second);
    const auto request = _templateRequests.find(key);
    // A cancelled request is not joined but replaced below. Whoever joins a running one depends on
    // the token it was begun with, as their own is not passed on.
    if (request != _templateRequests.end() && !request->second.cancellation.IsCancelled())
        return request->second.loading;
    const Task<Ref<Window>> loading = LoadTemplateWindow(key, cancellation);
    // A loading that finished at once has already run its clean-up, and an entry made now would
    // never be removed by it.
    if (!loading.IsDone()) _templateRequests.insert_or_assign(key, TemplateRequest{loading, cancellation});
    return loading;
}

Task<Ref<Window>> WindowManager::LoadTemplateWindow(std::string key, CancellationToken cancellation) {
    // A shared_ptr calls its deleter even for a null pointer, so this runs however the coroutine
    // ends, by result or by exception.
    const std::shared_ptr<void> atEnd(nullptr, [&](void*) {
        const auto request = _templateRequests.find(key);
        // A cancelled loading may end after a newer one has taken over the key. Comparing the
        // tokens keeps the newer entry in place.
        if (request != _templateRequests.end() && request->second.cancellation == cancellation)
            _templateRequests.erase(request);
    });
    // The loading ends with the caller's token or with the manager's own life, whichever comes
    // first.
    const CancellationSource ending({cancellation, Lifetime()});
    const auto loaded =
        co_await ResourceManagement::LoadAssetAsync<Template>(_resourceAccessToken, key, ending.Token());
    // Both checks stand between the wait and the cache, because OnDestroy empties the cache and a
    // late result would fill it again.
    ending.Token().ThrowIfCancelled();
    if (IsGoing()) throw OperationCancelled();
    const Ref<Window> window = loaded ? loaded->Root().Find<Window>() : nullptr;
    if (!window) throw Error(fmt::format("The asset '{}' is no template of a window.", key));
    _templatesCache[key] = window;
    co_return window;
}

Ref<Window> WindowManager::CreateInternal(const std::string& key, const Window& original,
                                          const WindowPlan& plan) {
    const Ref<Window> window = _objectResolver->Copy(original, {.parent = &_canvas->Object()});
    // Switched off before Create, the state in which PutAway leaves a kept window too. Create runs
    // once for a copy, since a kept window comes back through OpenInternal alone.
    window->Object().SetActive(false);
    window->Create();
    OpenInternal(key, *window, plan);
    return window;
}

void WindowManager::OpenInternal(const std::string& key, Window& window, const WindowPlan& plan) {
    // Comes first, so that a window closed by a listener of windowOpened, or during its own
    // opening, is still put away.
    SetupOnClose(key, window, plan.caching);
    _currentWindows[key] = &window;
    window._orderingMode = plan.orderingMode;
    // An ordered plan with -1 leaves the order alone, so a fresh copy has its template's and a
    // kept window its last one. This must be settled before InsertInHierarchy, which compares the
    // orders.
    if (plan.orderingMode == OrderingMode::Unordered)
        window._order = -1;
    else if (plan.order != -1)
        window._order = plan.order;
    InsertInHierarchy(window);
    windowOpened.Raise(&window);
    window.Open();
}

// Directly above the highest of the windows that lie lower by their order.
void WindowManager::InsertInHierarchy(Window& window) const {
    SceneObject& object = window.Object();
    if (window.GetOrderingMode() == OrderingMode::Unordered) return object.MoveLast();
    // Pairs compare by order first and by place among the siblings second, so of two windows with
    // order 3 the one further back in the list of siblings is the higher.
    const auto height = [](const Window& open) {
        return std::pair(open.Order(), open.Object().SiblingIndex());
    };
    Ref<Window> below;
    // The window is in the map itself by now, but drops out, as its order is not below its own.
    // Equals drop out too: a new window of order 3 goes above one of order 1 and beneath an open
    // one of order 3.
    for (const auto& [key, open] : _currentWindows) {
        if (!open || open->GetOrderingMode() == OrderingMode::Unordered || open->Order() >= window.Order())
            continue;
        if (!below || height(*open) > height(*below)) below = open;
    }
    if (!below) return object.MoveFirst();
    // A window that moves up leaves a gap, into which the others move down.
    const size_t index = below->Object().SiblingIndex();
    // With the lower window at 2, one that comes from 0 takes 2, since the lower one slips to 1.
    // One that comes from 4 takes 3.
    object.SetSiblingIndex(object.SiblingIndex() < index ? index : index + 1);
}

void WindowManager::SetupOnClose(const std::string& key, Window& window, bool caching) {
    // The listener has to end its own subscription, which exists only once Add has returned, hence
    // the shared place for it.
    const auto subscription = std::make_shared<Subscription>();
    *subscription = Listeners(window.closedInternal).Add(this, [this, subscription, key, &window, caching] {
        // Each opening adds a listener, so a kept window would otherwise be put away several times
        // at its next closing.
        subscription->End();
        PutAway(key, window, caching);
    });
}

void WindowManager::PutAway(const std::string& key, Window& window, bool caching) {
    // Erased before the listeners hear of it, so that one who opens the key again doesn't get the
    // window that is just closing.
    _currentWindows.erase(key);
    if (caching) window.Object().SetActive(false);
    windowClosed.Raise(&window);
    // A listener may have opened the key again, and closed that window.
    if (caching && !_cachedWindows[key])
        _cachedWindows[key] = &window;
    else
        window.Object().Destroy();
}

void WindowManager::OnDestroy() {
    if (_resourceAccessToken) _resourceAccessToken->Dispose();  // else its container has done so
    disposing.Raise(this);
    // Goes over a copy, because PutAway erases from _currentWindows while the windows close. The
    // maps and listeners are cleared only afterwards, since PutAway may still keep a window and
    // raise windowClosed.
    for (const auto& [key, window] : Windows(_currentWindows))
        if (window) window->CloseImmediate();
    _templatesCache.clear();
    _cachedWindows.clear();
    _currentWindows.clear();
    _templateRequests.clear();
    windowOpened.RemoveAll();
    windowClosed.RemoveAll();
}

}  // namespace Olm_Core::UI
