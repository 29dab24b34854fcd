/*
 * Starts small sample scenes by name on the app's own content and checks that each responds to
 * touch or keys. One parameterised test covers the scenes, and the name picks the branch as well
 * as the picture's file. A separate test runs the workshop against a local backend and feeds it
 * sign-in links, to see which of them is accepted.
 */
#include "app/start/Start.h"
#include "backend/configs/DeploymentSettings.h"
#include "platform/device/AppLinks.h"
#include "platform/ui/Label.h"
#include "support/Backends.h"
#include "support/Fingers.h"
#include "support/Outcome.h"
#include "support/Pictures.h"

namespace {

struct SampleTest : testing::TestWithParam<const char*> {
    SampleTest() {
        app.UseOwnContent();
        OutcomeOf(app, Varrow::Tindle::Start(GetParam()));
        app.Run(1);
    }
    TestApp app;
    Fingers fingers{app};
};

}  // namespace

TEST_P(SampleTest, RunsAndAnswers) {
    // A scene without a branch here, such as "tray", is only started and pictured.
    const std::string scene = GetParam();
    if (scene == "gestures") {
        fingers.Drag(Vector2(900, 300), Vector2(500, 300));
        app.Run(1);
        EXPECT_GT(app.Find("Camera")->Place().Position().x, 1);
    } else if (scene == "parallax") {
        fingers.PressKey("D");
        app.Run(1);
        // The position is read while D is still held; one second of holding moves the camera by
        // about 4.
        EXPECT_NEAR(app.Find("Camera")->Place().Position().x, 4, 0.2f);
        fingers.LiftKey("D");
    } else if (scene == "song") {
        fingers.Tap("Bell");
    } else if (scene == "characters") {
        // The pause after each release lets the second Down count as a new press.
        for (const char* key : {"Right", "Down", "Down"}) {
            fingers.PressKey(key);
            app.Run(0.1);
            fingers.LiftKey(key);
            app.Run(0.1);
        }
        EXPECT_TRUE(app.Find("Mira")->IsActive() && !app.Find("Teo")->IsActive());
        EXPECT_EQ(app.Find("Clip")->Find<Label>()->Text(), "happy");
    } else if (scene == "workshop") {
        fingers.Tap("Sound");
        // This reference is to the old Land. Waiting until it is empty and a Land can be found
        // again proves that the scene was rebuilt, where a search by name alone would be content
        // with the old one.
        const Ref<SceneObject> land = app.Find("Land");
        fingers.Tap("Restart");
        app.RunUntil([&] { return !land && app.Find("Land"); });
    }
    Picture::OfScreen().Save(scene);
}

INSTANTIATE_TEST_SUITE_P(Scenes, SampleTest,
                         testing::Values("gestures", "parallax", "tray", "song", "characters", "workshop"),
                         [](const auto& info) { return std::string(info.param); });

TEST(WorkshopTest, TheFirstWholeLinkBehindTheSignInPageSignsIn) {
    GameBackend backend;
    TestApp app;
    auto& deployment = The<Varrow::Tindle::Configs::DeploymentSettings>();
    // The addresses are set before Start, so they are in place for the first request.
    deployment.ApiUrl = backend.ApiUrl();
    deployment.LoginUrl = "https://example.org/login";
    app.UseOwnContent();
    OutcomeOf(app, Varrow::Tindle::Start("workshop"));
    app.RunUntil(
        [&] { return backend.Count(std::string("POST ") + GameBackend::root + "/Auth/signupAnonymous"); });

    const auto shownAfter = [&](const std::string& query) {
        The<AppLinks>().Receive("tindle://signed-in?" + query);
        app.Run(0.5);
        return app.Find("Who")->Find<Label>()->Text();
    };
    // {"name":"Ann","email":"ann@example.org","email_verified":true}
    const std::string identity =
        "id_token=e30.eyJuYW1lIjoiQW5uIiwiZW1haWwiOiJhbm5AZXhhbXBsZS5vcmciLCJlbWFpbF92ZXJpZmllZCI6dHJ1ZX0."
        "sig";
    // A complete link is ignored as long as nobody has tapped Sign In.
    EXPECT_EQ(shownAfter(identity + "&refresh_token=refresh1"), "");
    Fingers(app).Tap("Sign In");
    // A link without its refresh token shows nothing and does not use up the sign-in: the complete
    // one after it still works.
    EXPECT_EQ(shownAfter(identity), "");
    EXPECT_EQ(shownAfter(identity + "&refresh_token=refresh1"),
              "Name:Ann\nEmail:ann@example.org\nEmail Verified:true");
    Picture::OfScreen().Save("signed-in");
    EXPECT_FALSE(app.HasLogged("refresh1") || app.HasLogged("e30."));
}
