#include "presentation/links/WebPageFactory.h"

#include "platform/device/Opener.h"
#include "platform/locales/LocalisedReference.h"
#include "platform/objects/World.h"
#include "platform/runtime/Runtime.h"
#include "platform/tasks/Waits.h"

namespace Fenn::UI::WebPageFactory {

using platform::Orientation;
using platform::RectTransform;
using platform::Ref;
using platform::WebView;

void UpdateUrlLookupTable(const ExternalUrlsSettings& urlsSettings, const std::string& systemLanguage,
                          const UrlTable& overrideTable) {
    platform::The<UrlLookupService>().UpdateUrlLookupTable(urlsSettings, systemLanguage, overrideTable);
}

void OpenWebPage(const std::string& url) { platform::The<platform::Opener>().Open(url); }

void OpenWebPage(UrlKey urlKey) {
    if (const auto url = platform::The<UrlLookupService>().GetUrl(urlKey)) OpenWebPage(*url);
}

static platform::Task<> LeavePage(Ref<WebView> view, Orientation before) {
    platform::Runtime::Running().notices.SetOrientation(before);
    co_await platform::NextFrame();  // everybody knows of it by then
    if (view) view->Object().Destroy();
}

Ref<WebView> OpenEmbeddedWebPage(const std::string& url, Ref<RectTransform> rectTransform,
                                 Orientation webViewOrientation, WebView::Toolbar toolbar) {
    platform::Runtime& runtime = platform::Runtime::Running();
    const Ref<WebView> view = runtime.GetWorld().Make("EmbeddedWebPage")->AddComponent<WebView>();
    view->SetToolbar(toolbar);
    view->SetDoneText(platform::LocalisedText{"TNDLocalisationStringTable", "Done"}.Text());
    view->Follow(rectTransform);

    const Orientation before = runtime.notices.GetOrientation();
    runtime.notices.SetOrientation(webViewOrientation);
    view->ShouldClose().Add([view, before, webViewOrientation](WebView::CloseRequest& request) {
        request.mayClose = before == webViewOrientation;  // else it stays until the screen has turned back
        platform::Detach(LeavePage(view, before));
    });
    view->Load(url);
    view->Show();
    return view;
}

Ref<WebView> OpenEmbeddedWebPage(UrlKey urlKey, Ref<RectTransform> rectTransform,
                                 Orientation webViewOrientation, WebView::Toolbar toolbar) {
    const auto url = platform::The<UrlLookupService>().GetUrl(urlKey);
    return url ? OpenEmbeddedWebPage(*url, rectTransform, webViewOrientation, toolbar) : nullptr;
}

}  // namespace Fenn::UI::WebPageFactory
