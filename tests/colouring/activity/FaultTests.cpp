/*
 * Starts the beach colouring book with parts of its data missing and checks that a child can still
 * go on or leave. Open bypasses the menu's own way in: it lays the test's settings over the
 * delivered template, copies that into the world and boots the activity. An error that a step will
 * raise is announced with Expect before that step.
 */
#include "app/activities/Activity.h"
#include "app/flows/MenuFlow.h"
#include "colouring/daubery/LxPaintableSpriteTexture.h"
#include "platform/scenes/Template.h"
#include "support/Printers.h"
#include "support/RealApp.h"

using Olm_Core::EnvCore::Activities::Activity;

namespace {

// The book at the beach as it is delivered, with a few settings of the test.
struct BrokenBookTest : testing::Test, RealApp {
    // The settings are the inside of a JSON object, with keys made of a component and its field.
    void Open(const std::string& settings) {
        WaitForMenu();
        app.World().Find<Varrow::Tindle::Windows::ActivityMenuWindow>()->Object().SetActive(false);
        app.World().Find<Varrow::Tindle::Environment::MenuStage>()->Object().SetActive(false);
        app.Put("broken.template",
                R"({"template": "activities/beach_coloring/activity", "set": {)" + settings + "}}");
        activity = app.World().Copy(The<Assets>().Load<Template>("broken")->Root())->Find<Activity>();
        // The boot task is left to run by itself, as the test has to touch the page meanwhile; the
        // end is read from Result.
        Detach(activity->Boot({}));
        app.Run(0.5);
    }
    Colour32 InTheMiddle() {
        return Picture(*app.Find("Paint")->Find<Daubery::LxPaintableSpriteTexture>()->Current()).At(500, 400);
    }
    void TurnThePage() {
        fingers.Tap("Next");
        app.RunUntil([this] { return CanTouch("Next"); });
        app.Run(0.6);
    }

    Ref<Activity> activity;
};

}  // namespace

TEST_F(BrokenBookTest, APageThatDoesNotLoadLeavesTheOneBefore) {
    // The second of the three pages does not exist, so the first turn fails and the second one
    // reaches the boat.
    app.Put("pages.data", R"({"$type": "ColoringImagesAsset", "_sprites": [
        "activities/beach_coloring/pages/fish", "nowhere", "activities/beach_coloring/pages/boat"]})");
    Open(R"("ColoringActivity._coloringImagesData": "pages",
            "Sounds/ColoringSoundsController._soundsAsset": null)");
    app.RunUntil([this] { return CanTouch("Next"); });
    const Spot middle = Spot::InWorld(app.Find("Paint")->Place().Position());
    fingers.Hold(middle, 0.1);
    EXPECT_NE(InTheMiddle(), Colour().To32()) << "the first page shows without its introduction";

    app.Expect("A page could not be loaded");
    app.Expect("LoadSprites failed");
    app.Expect("Failed to load asset of type Sprite");
    TurnThePage();
    // The mark made by the finger is still there, so the failed turn has neither wiped nor
    // replaced the sheet. After the next turn the same pixel is unpainted.
    EXPECT_NE(InTheMiddle(), Colour().To32());
    Save("still the fish");
    TurnThePage();
    EXPECT_EQ(InTheMiddle(), Colour().To32());
    Save("the boat");
    fingers.Tap("Exit");
    EXPECT_TRUE(activity->Result());
}

TEST_F(BrokenBookTest, WithoutPagesAChildCanStillLeave) {
    // Expected before Open, since the message comes while the activity boots.
    app.Expect("has no pages");
    Open(R"("ColoringActivity._coloringImagesData": null)");
    fingers.Tap("Next");
    fingers.Tap("Wipe");
    fingers.Tap("Exit");
    EXPECT_TRUE(activity->Result());
}
