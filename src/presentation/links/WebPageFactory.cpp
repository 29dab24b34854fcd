#include "presentation/links/WebPageFactory.h"

#include "platform/device/Opener.h"
#include "platform/locales/LocalisedReference.h"
#include "platform/objects/World.h"
#include "platform/runtime/Runtime.h"
#include "platform/tasks/Waits.h"

namespace Fenn::UI::WebPageFactory {

void UpdateUrlLookupTable(const ExternalUrlsSettings& urlsSettings, const std::string& systemLanguage,
                          const UrlTable& overrideTable) {
    The<UrlLookupService>().UpdateUrlLookupTable(urlsSettings, systemLanguage, overrideTable);
}

void OpenWebPage(const std::string& url) { The<Opener>().Open(url); }

void OpenWebPage(UrlKey urlKey) {
    if (const auto url = The<UrlLookupService>().GetUrl(urlKey)) OpenWebPage(*url);
}

static Task<> LeavePage(Ref<WebView> view, Orientation before) {
    The<Notices>().SetOrientation(before);
    co_await NextFrame();  // everybody knows of it by then
    if (view) view->Object().Destroy();
}

Ref<WebView> OpenEmbeddedWebPage(const std::string& url, Ref<RectTransform> rectTransform,
                                 Orientation webViewOrientation, WebView::Toolbar toolbar) {
    const Ref<WebView> view = The<World>().Make("EmbeddedWebPage")->AddComponent<WebView>();
    view->SetToolbar(toolbar);
    view->SetDoneText(LocalisedText{"TNDLocalisationStringTable", "Done"}.Text());
    view->Follow(rectTransform);

    const Orientation before = The<Notices>().GetOrientation();
    The<Notices>().SetOrientation(webViewOrientation);
    view->ShouldClose().Add([view, before, webViewOrientation](WebView::CloseRequest& request) {
        request.mayClose = before == webViewOrientation;  // else it stays until the screen has turned back
        Detach(LeavePage(view, before));
    });
    view->Load(url);
    view->Show();
    return view;
}

Ref<WebView> OpenEmbeddedWebPage(UrlKey urlKey, Ref<RectTransform> rectTransform,
                                 Orientation webViewOrientation, WebView::Toolbar toolbar) {
    const auto url = The<UrlLookupService>().GetUrl(urlKey);
    return url ? OpenEmbeddedWebPage(*url, rectTransform, webViewOrientation, toolbar) : nullptr;
}

}  // namespace Fenn::UI::WebPageFactory
