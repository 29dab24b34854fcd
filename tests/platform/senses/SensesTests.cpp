/*
 * Tries the full senses scene the way a child's hand would: pressing, holding, dragging and
 * tapping things by name. The fixture packs the content, loads the world rules and then the scene,
 * and steps the app until loading is done. Results are read from the places of objects, from the
 * sounds being played and, where needed, from the pixels of the screen.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/assets/Assets.h"
#include "platform/drawing/Display.h"
#include "platform/drawing/SpriteRenderer.h"
#include "platform/graphics/Graphics.h"
#include "platform/loading/KeyedAssets.h"
#include "support/Ears.h"
#include "support/Fingers.h"
#include "support/PackedContent.h"
#include "support/Pictures.h"
#include "support/Printers.h"

using testing::Contains;

namespace {

// The scene in which all senses of the platform meet, as it is packed for the app.
struct SensesTest : testing::Test {
    SensesTest() {
        content.PutOwn("world.json");
        content.PutOwn("senses");
        content.Pack();
        The<KeyedAssets>().SetRuntimePath(content.Output());
        The<Assets>().Load("world");
        const auto loading = The<KeyedAssets>().LoadScene("senses");
        // Loading goes on over several frames, so the app has to be stepped until it reports the
        // end.
        app.RunUntil([&] { return loading.IsDone(); });
    }

    // Only what is looked at needs to be drawn.
    void Save(const std::string& name) {
        // Asking for the display brings it into being, and the step after it gives it a frame to
        // draw before the picture is taken.
        The<Display>();
        app.Step();
        Picture::OfScreen().Save(name);
    }
    Vector3 PlaceOf(const std::string& object) { return app.Find(object)->Place().Position(); }

    // Berries of some radius on the page that stands on the easel, in its pixels.
    void PaintPage(const std::vector<std::pair<Vector2, float>>& berries);

    TestApp app;
    PackedContent content;
    Fingers fingers{app};
    Ears ears{app};
};

void SensesTest::PaintPage(const std::vector<std::pair<Vector2, float>>& berries) {
    const Ref<SpriteRenderer> sheet = app.Find("Easel/Page")->Find<SpriteRenderer>();
    const Texture& drawing = *sheet->GetSprite()->GetTexture();
    // The berries go onto a texture of their own, so the drawing that the sprite uses stays as it
    // is.
    const auto page = std::make_shared<RenderTexture>(RenderTexturePlan{.size = drawing.Size()});
    // Brings pixels of the page into the range from 0 to 1, so that half the page's width becomes
    // 0.5.
    const Matrix toPage = Matrix::Scaling({1 / float(page->Size().x), 1 / float(page->Size().y), 1});
    Material berry;
    berry.SetTexture(Property("_MainTex"), The<Assets>().Load<Sprite>("senses/berry")->GetTexture());
    Graphics& graphics = The<Graphics>();
    graphics.Copy(drawing, *page);
    graphics.PushTarget(page);
    // A unit square is scaled to twice the radius and moved so that its centre meets the middle.
    // For the middle 216,12 and the radius 36 it begins at 180,-24 and is 72 wide, so a part of it
    // falls off the page.
    for (const auto& [middle, radius] : berries)
        graphics.Draw(berry, {.toWorld = toPage * Matrix::Placing(middle - Vector2(radius, radius), {},
                                                                  {2 * radius, 2 * radius, 1})});
    // Without this, whatever is drawn later would still land on the page.
    graphics.PopTarget();
    Properties painted;
    painted.SetTexture(Property("_MainTex"), page);
    // The override belongs to this one renderer and leaves the sprite itself alone.
    sheet->SetOverrides(painted);
}

}  // namespace

TEST_F(SensesTest, IsAPictureToTouch) {
    PaintPage({{{216, 12}, 36}, {{200, 146}, 33}, {{178, 74}, 29}});
    app.Run(1);
    const float before = PlaceOf("Drum Picture").x;
    fingers.Drag("Bridge Picture", Vector2(180, 80), 40);
    // Nobody touched the drum's picture, but it has to move more than 100 to the left when its
    // neighbour is pulled out.
    EXPECT_LT(PlaceOf("Drum Picture").x, before - 100);
    fingers.Press("Sun");
    app.Run(0.3);
    Save("../senses");  // beside the folders of all tests: the one to open first
    EXPECT_THAT(ears.Playing(), Contains("song (Music)"));
    EXPECT_GT(ears.Loudness(10), 0.01f);
}

TEST_F(SensesTest, EverythingAnswersWithinAFrame) {
    // Each thing, by name or path, goes with the sound it must make within one step of the press.
    const std::pair<const char*, const char*> things[] = {
        {"Sun", "chime"},       {"Cloud/Puff", "boing"}, {"Sail", "chime"},         {"Crown", "pop"},
        {"Pip", "chirp"},       {"Car", "honk"},         {"Toys/Ball", "pop"},      {"Toys/Wedge", "pop"},
        {"Pond/Bed", "splash"}, {"Lily", "boing"},       {"Easel", "chime"},        {"Mist", "pop"},
        {"Speech", "chirp"},    {"Flower 2", "pop"},     {"Silence Button", "pop"}, {"Film Button", "pop"},
    };
    for (const auto& [thing, sound] : things) {
        fingers.Press(thing);
        app.Step();
        EXPECT_THAT(ears.Playing(), Contains(std::string(sound) + " (Effects)")) << thing;
        fingers.Move(Vector2(640, 790));  // so that no button is clicked
        fingers.Lift();
        // Neighbours in the table may share a sound, as Ball and Wedge do, so one still playing
        // could pass for the next answer. The pause gives it time to end.
        app.Run(0.7);
    }
}

TEST_F(SensesTest, TheCarDrivesWhileItIsHeldAndRollsBack) {
    const float before = PlaceOf("Car").x;
    fingers.Hold("Car", 1.5);
    EXPECT_GT(PlaceOf("Car").x, before + 0.5f);
    app.Run(3);
    // It need not stop exactly where it began, but within 0.3 of it.
    EXPECT_NEAR(PlaceOf("Car").x, before, 0.3f);
}

TEST_F(SensesTest, APictureInTheTrayDropsItsToyFromTheSky) {
    fingers.Tap("Wedge Picture");
    // Right after the tap the toy is still high up, above 5, and two seconds later it has to be
    // below 1.
    EXPECT_GT(PlaceOf("Toys/Wedge").y, 5);
    app.Run(2);
    EXPECT_LT(PlaceOf("Toys/Wedge").y, 1);
}

TEST_F(SensesTest, AFilmCoversAllUntilItIsTouched) {
    constexpr Colour night(0.231f, 0.2f, 0.333f);
    // The area is the full width of 1280, from 350 up to 800.
    constexpr Rect sky = {0, 350, 1280, 450};
    fingers.Tap("Film Button");
    app.Run(2.9);
    Save("film");
    // The film's night has to fill more than six tenths of the area, and after the touch less than
    // two hundredths.
    EXPECT_GT(Picture::OfScreen().Share(night, sky, 8), 0.6f);
    fingers.Tap(Vector2(300, 300));
    EXPECT_LT(Picture::OfScreen().Share(night, sky, 8), 0.02f);
}
