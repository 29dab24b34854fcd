/*
 * Checks how a version is judged against the rules of its platform. Validate says whether the app
 * may go on and shows a popup if the version is below the recommended or the least one.
 * PopupsByHand takes the place of the screen: it notes the titles and keeps the latest callback,
 * so that the test decides when a popup is closed.
 */
#include <gmock/gmock.h>

#include "backend/hub/AppVersionKillSwitch.h"
#include "support/TestApp.h"

using namespace Fenn::BackendHub;
using namespace Fenn::Foundation;
using AppVersion::Version;

namespace {

class PopupsByHand : public Popup::IPopupViewController, public Living {
public:
    void Show(const Popup::Popup& popup, std::function<void()> onPopupClose) override {
        titles.push_back(popup.Title);
        close = std::move(onPopupClose);
    }
    std::vector<std::string> titles;
    std::function<void()> close;
};

}  // namespace

TEST(AppVersionKillSwitchTest, OldVersionsEndAndOthersAreOfferedTheNewOne) {
    TestApp app;
    const auto popups = std::make_shared<PopupsByHand>();
    AppVersion::UpgradeConfigs rules;
    rules.iOSConfig = {.MinVersion = "1.1.0", .RecommendedVersion = "1.2.0"};
    rules.androidConfig = {.MinVersion = "2.0.0"};
    // Makes a new switch for each question, while the popups are shared, so the titles add up over
    // the calls.
    const auto isFine = [&](const char* platform, const char* version) {
        return AppVersionKillSwitch(platform, rules, popups).Validate(*Version::Parse(version));
    };

    EXPECT_TRUE(isFine("LinuxPlayer", "1.2.0"));
    EXPECT_THAT(popups->titles, testing::IsEmpty());
    EXPECT_TRUE(isFine("LinuxPlayer", "1.1.0"));
    // Closing the popup for a recommended version has no consequence, so no callback came with it.
    EXPECT_FALSE(popups->close);
    EXPECT_FALSE(isFine("Android", "1.2.0"));
    // 1.1 ranks below 1.1.0: a missing third part does not count as 0. LinuxPlayer is judged by
    // the rules for iOS, as those for Android would have refused 1.2.0 too.
    EXPECT_FALSE(isFine("LinuxPlayer", "1.1"));
    EXPECT_THAT(popups->titles, testing::ElementsAre("RecommendVersionPopupTitle", "MinVersionPopupTitle",
                                                     "MinVersionPopupTitle"));
    // The popup alone does not end the app; quitting waits until the player has closed it.
    EXPECT_FALSE(The<Notices>().IsQuitting());
    popups->close();
    EXPECT_TRUE(The<Notices>().IsQuitting());

    popups->titles.clear();
    // Without rules even 0.1 passes, and without a popup.
    EXPECT_TRUE(AppVersionKillSwitch("LinuxPlayer", std::nullopt, popups).Validate(*Version::Parse("0.1")));
    EXPECT_THAT(popups->titles, testing::IsEmpty());
}
