#pragma once

#include "app/popups/InternetConnectionCheckService.h"
#include "menu/gate/AgeVerificationService.h"
#include "platform/ui/Label.h"
#include "presentation/links/WebPageFactory.h"

namespace Varrow::Tindle {

// Opens the pages that the text on its object links to: <link=PrivacyPolicy>…</link>.
class TextLinkHandler : public Behaviour, public IPointerClick {
public:
    void OnWake() override { text = Object().Find<Label>(); }
    void OnPointerClick(PointerEvent& event) override;

private:
    Task<> Open();

    bool useEmbeddedBrowser = true;
    bool requireAgeVerification = true;
    Ref<RectTransform> webViewRectTransform;
    Orientation embeddedBrowserScreenOrientation = Orientation::Portrait;
    Ref<Label> text;
    Fenn::UI::UrlKey urlKey = Fenn::UI::UrlKey::Unknown;  // of the link tapped last
    Service<Services::InternetConnectionCheckService> internetConnectionCheckService;
    Service<Services::AgeVerificationService> _ageVerificationService;

    BOOST_DESCRIBE_CLASS(TextLinkHandler, (Behaviour), (), (),
                         (useEmbeddedBrowser, requireAgeVerification, webViewRectTransform,
                          embeddedBrowserScreenOrientation, internetConnectionCheckService,
                          _ageVerificationService))
};

}  // namespace Varrow::Tindle
