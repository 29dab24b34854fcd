#pragma once

#include "platform/device/WebView.h"
#include "platform/runtime/Facts.h"
#include "presentation/links/UrlLookupService.h"

// Opens pages outside of the app, or in a view over the whole of it. A key without an address opens nothing.

namespace Fenn::UI::WebPageFactory {

void UpdateUrlLookupTable(const ExternalUrlsSettings& urlsSettings, const std::string& systemLanguage,
                          const UrlTable& overrideTable);

void OpenWebPage(const std::string& url);
void OpenWebPage(UrlKey urlKey);

// The view lies over the rectangle, wherever that goes, and is gone when the player has closed it. The screen
// is turned for as long.
platform::Ref<platform::WebView> OpenEmbeddedWebPage(
    const std::string& url, platform::Ref<platform::RectTransform> rectTransform,
    platform::Orientation webViewOrientation,
    platform::WebView::Toolbar toolbar = platform::WebView::Toolbar::Shown);
platform::Ref<platform::WebView> OpenEmbeddedWebPage(
    UrlKey urlKey, platform::Ref<platform::RectTransform> rectTransform,
    platform::Orientation webViewOrientation,
    platform::WebView::Toolbar toolbar = platform::WebView::Toolbar::Shown);

}  // namespace Fenn::UI::WebPageFactory
