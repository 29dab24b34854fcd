/*
 * Checks how a key becomes a web address and how a page is opened from it, handed to the Opener or
 * embedded in the app. The fixture loads a settings asset that has doubled entries and records
 * what the Opener is given, so the tests can compare results afterwards. Each test that looks up a
 * key first fills the lookup table with an update.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/assets/Assets.h"
#include "platform/description/Records.h"
#include "platform/description/Register.h"
#include "platform/device/Opener.h"
#include "platform/ui/EventSystem.h"
#include "presentation/links/WebPageFactory.h"
#include "support/Fingers.h"
#include "support/TestApp.h"

using namespace Fenn::UI;

namespace {

struct LinkTest : testing::Test {
    LinkTest() {
        // French is listed twice, and its first block has ContactUs twice. The first block and the
        // first entry win, so the FAQ in the second French block is passed over and the English
        // one is used instead.
        app.Put("urls.data", R"({"$type": "ExternalUrlsSettings", "UrlsList": [
            {"language": "French", "Urls": [{"key": "ContactUs", "url": "http://fr/contact"}, {"key": "ContactUs", "url": "http://fr/2"}]},
            {"language": "French", "Urls": [{"key": "FAQ", "url": "http://fr/other"}]},
            {"language": "English", "Urls": [{"key": "FAQ", "url": "http://en/faq"}, {"key": "ContactUs", "url": "http://en/contact"},
                                             {"key": "RateApp", "url": "http://en/rate"}]}]})");
        settings = The<Assets>().Load<ExternalUrlsSettings>("urls");
        The<Opener>().Opened().Add([this](const std::string& url) { opened.push_back(url); });
    }

    TestApp app;
    std::shared_ptr<ExternalUrlsSettings> settings;
    std::vector<std::string> opened;
};

}  // namespace

TEST_F(LinkTest, AnAddressIsTheOverrideElseThatOfTheLanguageElseTheEnglishOne) {
    UrlLookupService lookup;
    const auto all = [&] {
        std::string urls;
        for (const UrlKey key : {UrlKey::FAQ, UrlKey::ContactUs, UrlKey::RateApp, UrlKey::CookiesPolicy})
            urls += lookup.GetUrl(key).value_or("none") + " ";
        return urls;
    };
    lookup.UpdateUrlLookupTable(*settings, "French", {{UrlKey::RateApp, "http://rate"}});
    EXPECT_EQ(all(), "http://en/faq http://fr/contact http://rate none ");
    // An update replaces the whole table, earlier overrides included, so RateApp is back at its
    // English address. A language that isn't listed gets the English addresses.
    lookup.UpdateUrlLookupTable(*settings, "Finnish", {{UrlKey::FAQ, ""}});
    EXPECT_EQ(all(), "none http://en/contact http://en/rate none ");
}

TEST_F(LinkTest, AKeyWithoutAnAddressOpensNothing) {
    WebPageFactory::UpdateUrlLookupTable(*settings, "English", {});
    WebPageFactory::OpenWebPage(UrlKey::FAQ);
    WebPageFactory::OpenWebPage(UrlKey::CookiesPolicy);
    EXPECT_THAT(opened, testing::ElementsAre("http://en/faq"));
    EXPECT_FALSE(WebPageFactory::OpenEmbeddedWebPage(UrlKey::CookiesPolicy, nullptr, Orientation::Landscape));
}

TEST_F(LinkTest, APageTurnsTheScreenForAsLongAsItIsOpen) {
    app.World().Make("Events")->AddComponent<EventSystem>();
    Fingers fingers{app};
    std::vector<Orientation> turns;
    The<Notices>().OrientationChanged().Add([&](Orientation now) { turns.push_back(now); });

    Ref<WebView> page =
        WebPageFactory::OpenEmbeddedWebPage("http://en/terms", nullptr, Orientation::Portrait);
    app.Step();
    fingers.Tap("Done");
    app.Run(0.1);
    EXPECT_FALSE(page);
    EXPECT_THAT(turns, testing::ElementsAre(Orientation::Portrait, Orientation::Landscape));

    // The screen is already back in landscape, so this page causes no turn and the count stays at
    // 2. Escape closes a page just as Done does.
    page = WebPageFactory::OpenEmbeddedWebPage("http://en/terms", nullptr, Orientation::Landscape);
    app.Step();
    fingers.PressEscape();
    app.Run(0.1);
    EXPECT_FALSE(page || app.Find("WebPage"));
    EXPECT_EQ(turns.size(), 2u);
}
