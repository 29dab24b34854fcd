#include "menu/parents/TextLinkHandler.h"

#include <charconv>

#include <boost/describe/enum_from_string.hpp>
#include <boost/describe/enum_to_string.hpp>

PLATFORM_REGISTER(Varrow::Tindle::TextLinkHandler)

namespace Varrow::Tindle {

using Fenn::UI::UrlKey;
using Asking = Services::AgeVerificationService::Asking;
namespace WebPageFactory = Fenn::UI::WebPageFactory;

// By its name, or by its number.
static std::optional<UrlKey> ParseKey(const std::string& id) {
    UrlKey key = UrlKey::Unknown;
    if (boost::describe::enum_from_string(id.c_str(), key)) return key;
    int number = 0;
    const char* const end = id.data() + id.size();
    const auto [rest, error] = std::from_chars(id.data(), end, number);
    if (error != std::errc() || rest != end) return std::nullopt;
    return UrlKey(number);
}

void TextLinkHandler::OnPointerClick(PointerEvent& event) {
    const std::optional<std::string> id = text->LinkAt(event.position);
    if (!id) return;
    const std::optional<UrlKey> key = ParseKey(*id);
    if (!key) return Log::Error("Failed to parse " + *id + " to UrlKey enum.");
    urlKey = *key;
    Log::Info(std::string("urlKey = ") + boost::describe::enum_to_string(*key, id->c_str()));
    Detach(Open());
}

Task<> TextLinkHandler::Open() {
    const UrlKey key = urlKey;
    if (requireAgeVerification && !co_await _ageVerificationService->VerifyAge(Asking::Once)) co_return;
    if (!co_await internetConnectionCheckService->IsDeviceConnected(Services::WhenOffline::ShowPopup))
        co_return;
    if (key == UrlKey::Unknown) co_return;
    if (useEmbeddedBrowser)
        WebPageFactory::OpenEmbeddedWebPage(key, webViewRectTransform, embeddedBrowserScreenOrientation);
    else
        WebPageFactory::OpenWebPage(key);
}

}  // namespace Varrow::Tindle
