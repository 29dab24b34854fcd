#pragma once

#include "platform/device/WebView.h"
#include "platform/runtime/Facts.h"
#include "presentation/links/UrlLookupService.h"

// Opens pages outside of the app, or in a view over the whole of it. A key without an address opens nothing.

namespace platform {
BOOST_DESCRIBE_ENUM(Orientation, Landscape, Portrait)
}

namespace Fenn::UI::WebPageFactory {

void UpdateUrlLookupTable(const ExternalUrlsSettings& urlsSettings, const std::string& systemLanguage,
                          const UrlTable& overrideTable);

void OpenWebPage(const std::string& url);
void OpenWebPage(UrlKey urlKey);

// The view lies over the rectangle, wherever that goes, and is gone when the player has closed it. The screen
// is turned for as long.
Ref<WebView> OpenEmbeddedWebPage(const std::string& url, Ref<RectTransform> rectTransform,
                                 Orientation webViewOrientation,
                                 WebView::Toolbar toolbar = WebView::Toolbar::Shown);
Ref<WebView> OpenEmbeddedWebPage(UrlKey urlKey, Ref<RectTransform> rectTransform,
                                 Orientation webViewOrientation,
                                 WebView::Toolbar toolbar = WebView::Toolbar::Shown);

}  // namespace Fenn::UI::WebPageFactory
