#include <random>

#include <gmock/gmock.h>

#include "app/activities/ActivityManager.h"
#include "app/catalogue/Catalogues.h"
#include "app/flows/MenuFlow.h"
#include "platform/base/Files.h"
#include "platform/drawing/Screen.h"
#include "platform/loading/KeyedAssets.h"
#include "platform/locales/Locales.h"
#include "platform/sound/AudioSource.h"
#include "support/Outcome.h"
#include "support/PackedContent.h"
#include "support/RealApp.h"

using namespace Olm_Core::EnvCore::Activities;

namespace {

struct EveryActivityTest : testing::Test, RealApp {
    void HideMenu() {
        WaitForMenu();
        app.World().Find<Varrow::Tindle::Windows::ActivityMenuWindow>()->Object().SetActive(false);
        app.World().Find<Varrow::Tindle::Environment::MenuStage>()->Object().SetActive(false);
    }
    // Without the sources of sounds: those that were needed are kept for the next one.
    size_t CountObjects() {
        return app.World().CountObjects() - app.World().FindAll<AudioSource>(Inactive::Included).size();
    }
    static auto All() {
        return The<Assets>().Load<Catalogues::TagActivityCatalogue>("Activities-data-Activity")->Items();
    }
    Ref<IActivityManager> Manager() {
        return app.World().Find<ProjectContext>()->GetContainer().Resolve<IActivityManager>();
    }
};

}  // namespace

TEST_F(EveryActivityTest, StartsAndEndsInEachLanguageAndLeavesNothingBehind) {
    HideMenu();
    for (const Ref<Locale>& locale : The<Locales>().Available()) {
        The<Locales>().Select(locale);
        for (const auto& activity : All()) {
            SCOPED_TRACE(activity->Identificator() + " in " + locale->Name());
            app.Run(0.5);
            const size_t objects = app.World().CountObjects();
            const auto playing = OutcomeOf(app, Manager()->StartActivity(activity, {}));
            app.Run(2);
            EXPECT_FALSE(playing->Result()) << "It ended by itself.";
            Save(activity->Identificator() + "-" + locale->Code());
            Manager()->StopCurrentActivity();
            app.Run(0.5);
            EXPECT_EQ(app.World().CountObjects(), objects);
        }
    }
}

// Two small hands on everything at once: short and long touches, now here, now there. Only the exit button at
// the upper left is left alone.
class WildHands {
public:
    explicit WildHands(Fingers& fingers) : fingers(&fingers) {}

    void Step() {
        for (int finger : {1, 2}) {
            Touch& touch = touches[finger];
            if (touch.frames-- <= 0) {
                if (std::exchange(touch.isDown, !touch.isDown))
                    fingers->Lift(finger);
                else
                    fingers->Press(touch.place = Anywhere(), finger);
                touch.frames = Whole(1, touch.isDown ? 40 : 20);
                touch.goal = Whole(0, 2) ? Anywhere() : touch.place;
            } else if (touch.isDown && touch.goal != touch.place) {
                touch.place += (touch.goal - touch.place) * 0.1f;
                fingers->Move(touch.place, finger);
            }
        }
    }

    void Rest() {
        for (auto& [finger, touch] : touches)
            if (std::exchange(touch.isDown, false)) fingers->Lift(finger);
    }

private:
    struct Touch {
        bool isDown = false;
        int frames = 0;  // until it changes
        Vector2 place, goal;
    };

    int Whole(int least, int most) { return std::uniform_int_distribution(least, most)(chance); }
    Vector2 Anywhere() {
        const Vector2Int size = The<Screen>().Size();
        const Vector2 place(Whole(0, size.x - 1), Whole(0, size.y - 1));
        return place.x < size.x * 0.15f && place.y > size.y * 0.8f ? Anywhere() : place;
    }

    Fingers* fingers;
    std::mt19937 chance{4};
    std::map<int, Touch> touches;
};

TEST_F(EveryActivityTest, StandsWildHands) {
    HideMenu();
    for (const auto& activity : All()) {
        SCOPED_TRACE(activity->Identificator());
        const size_t objects = CountObjects();
        const auto playing = OutcomeOf(app, Manager()->StartActivity(activity, {}));
        WildHands hands(fingers);
        for (int frame = 0; frame < 10 * 60; ++frame) {
            hands.Step();
            app.Step();
        }
        EXPECT_FALSE(playing->Result()) << "It ended by itself.";
        Save("wild-" + activity->Identificator());
        Manager()->StopCurrentActivity();
        hands.Rest();
        app.Run(0.5);
        EXPECT_EQ(CountObjects(), objects);
    }
}

TEST(VoiceTest, EachLineIsSpokenInEachLanguage) {
    TestApp app;
    app.UseOwnContent();
    for (const auto& file : std::filesystem::recursive_directory_iterator(PackedContent::OwnFolder())) {
        if (file.path().filename() != "lines.json") continue;
        const Json voice = Json::parse(*ReadFile(file.path()));
        for (const auto& [key, texts] : voice["lines"].items())
            for (const Ref<Locale>& locale : The<Locales>().Available()) {
                EXPECT_TRUE(texts.contains(locale->Code())) << file.path() << ": " << key;
                EXPECT_TRUE(exists(file.path().parent_path() / locale->Code() / (key + ".ogg")))
                    << file.path() << ": " << key << " is not spoken in " << locale->Name();
            }
    }
}
