#include <gtest/gtest.h>

#include "platform/drawing/Display.h"
#include "platform/graphics/PixelTexture.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"
#include "platform/ui/Label.h"
#include "support/Pictures.h"
#include "support/Printers.h"
#include "support/TestApp.h"

namespace {

constexpr Colour berry = Colour32{0xE8, 0x60, 0x7A};
constexpr Colour cream = Colour32{0xFF, 0xF6, 0xE5};

// A frame of three colours: its left, lower edge is berry, its right, upper one plum, and sun fills the
// middle.
std::shared_ptr<Sprite> Border() {
    const auto texture = std::make_shared<PixelTexture>(Vector2Int{12, 12});
    for (int y = 0; y < 12; ++y)
        for (int x = 0; x < 12; ++x) {
            const bool isLow = x < 4 || y < 4, isHigh = x >= 8 || y >= 8;
            texture->SetPixel(x, y,
                              isLow    ? Colour32{0xE8, 0x60, 0x7A}
                              : isHigh ? Colour32{0x6B, 0x4E, 0x9B, 0}
                                       : Colour32{0xFF, 0xC9, 0x4D});
        }
    texture->SetFilter(Filter::Point);
    texture->Upload();
    return std::make_shared<Sprite>(
        SpritePlan{.texture = texture, .rectangle = {0, 0, 12, 12}, .border = {4, 4, 4, 4}});
}

struct UiPictureTest : testing::Test {
    Picture Show(const std::string& objects) {
        The<Display>();
        app.Put("ui.scene",
                R"({"objects": [{"name": "Canvas", "rect": {}, "components": [{"$type": "Canvas"}],
            "children": [{"name": "Paper", "rect": {"margins": [0, 0, 0, 0]},
                          "components": [{"$type": "Image", "colour": "#FFF6E5"}]},)" +
                    objects + "]}]}");
        app.Open("ui");
        return Look();
    }
    Picture Look() {
        app.Step();
        return Picture::OfScreen();
    }
    TestApp app;
};

}  // namespace

TEST_F(UiPictureTest, TextsAreCrispAndHaveTheirAccents) {
    const Picture picture = Show(R"(
        {"name": "Title", "rect": {"anchor": [0.5, 1], "position": [0, -80], "size": [1100, 120]}, "components": [
            {"$type": "Label", "text": "Größe, café, niño, château", "size": 72, "colour": "#3B3355", "bold": true}]},
        {"name": "Small", "rect": {"anchor": [0.5, 1], "position": [0, -180], "size": [1100, 60]}, "components": [
            {"$type": "Label", "text": "Äpfel čeština łódź ğüş åœæ — „Übung“ 0123456789", "size": 28, "colour": "#3B3355"}]},
        {"name": "Rich", "rect": {"anchor": [0, 0], "pivot": [0, 0], "position": [60, 60], "size": [500, 420]}, "components": [
            {"$type": "Label", "size": 36, "colour": "#3B3355", "alignment": "TopLeft", "rich": true, "text":
             "Read <b>our</b> <i>rules</i> and the <colour=#E8607A><link=PrivacyPolicy>privacy policy</link></colour>, or <link=FAQ>ask us</link> what you like. Five < seven."}]},
        {"name": "Plain", "rect": {"anchor": [1, 0], "pivot": [1, 0], "position": [-60, 60], "size": [500, 420]}, "components": [
            {"$type": "Label", "size": 36, "colour": "#6B4E9B", "alignment": "BottomRight",
             "text": "<b>Anna</b>\nhas\nthree lines"}]},
        {"name": "Turned", "rect": {"position": [0, -60], "size": [200, 60]}, "rotation": 30, "components": [
            {"$type": "Label", "size": 36, "colour": "#E8607A", "text": "turned"}]})");
    picture.Save("texts");

    // Dark strokes reach the ink's own colour, and what lies between letters stays paper.
    const Colour ink = Colour32{0x3B, 0x33, 0x55};
    EXPECT_GT(picture.Share(ink, {200, 660, 880, 120}), 0.08f);
    EXPECT_GT(picture.Share(cream, {200, 660, 880, 120}), 0.6f);
    EXPECT_GT(picture.Share(berry, {60, 60, 500, 420}), 0.002f);

    const Ref<Label> rich = app.Find("Rich")->Find<Label>();
    std::set<std::string> links;
    for (int y = 60; y < 480; y += 8)
        for (int x = 60; x < 560; x += 8)
            if (const auto link = rich->LinkAt({float(x), float(y)})) links.insert(*link);
    EXPECT_EQ(links, (std::set<std::string>{"PrivacyPolicy", "FAQ"}));
    EXPECT_EQ(app.Find("Plain")->Find<Label>()->LinkAt({1000, 100}), std::nullopt);
}

TEST_F(UiPictureTest, BordersKeepTheirSizeAndClipsAndGroupsHold) {
    Show(R"(
        {"name": "Frame", "rect": {"position": [-300, 0], "size": [300, 200]}, "components": [{"$type": "Image"}]},
        {"name": "Window", "rect": {"position": [200, 0], "size": [200, 200]}, "components": [{"$type": "Clip"}], "children": [
            {"name": "Sheet", "rect": {"position": [100, 100], "size": [200, 200]},
             "components": [{"$type": "Image", "colour": "#6B4E9B"}]}]},
        {"name": "Ghost", "rect": {"position": [500, 0], "size": [100, 100]},
         "components": [{"$type": "Image", "colour": "#000000"}, {"$type": "CanvasGroup", "alpha": 0.5}]})");
    const Ref<Image> image = app.Find("Frame")->Find<Image>();
    image->SetSprite(Border());
    const Picture picture = Look();
    picture.Save("areas");
    const Colour32 sun = {0xFF, 0xC9, 0x4D}, plum = {0x6B, 0x4E, 0x9B};
    EXPECT_EQ(picture.At(191, 301), berry.To32());  // 4 pixels of border, from 190 and 300
    EXPECT_EQ(picture.At(195, 305), sun);
    EXPECT_EQ(picture.At(484, 400), sun);
    EXPECT_EQ(picture.At(487, 400), cream.To32());
    EXPECT_FLOAT_EQ(picture.Share(plum), 100.0f * 100 / (1280 * 800));
    EXPECT_EQ(picture.At(899, 401), plum);
    EXPECT_NEAR(picture.At(1140, 400).r, 127, 1);

    // Touches go through where its art is clear.
    image->SetSmallestHitAlpha(0.5f);
    EXPECT_TRUE(image->IsHitAt({0, 0}));
    EXPECT_FALSE(image->IsHitAt({148, 0}));
    EXPECT_TRUE(image->IsHitAt({-148, 0}));

    app.Put("leaf.sprite", "{\"width\": 1, \"height\": 1}\nRGBA");
    app.Expect("'leaf'");
    image->SetSprite(The<Assets>().Load<Sprite>("leaf"));
}

TEST_F(UiPictureTest, ACanvasStandsAmongWhatItsCameraSees) {
    The<Display>();
    app.Put("world.scene", R"({"objects": [
        {"name": "Eye", "position": [0, 0, -10], "components": [{"$type": "Camera", "background": "#FFF6E5"}]},
        {"name": "Canvas", "rect": {}, "components": [
            {"$type": "Canvas", "mode": "Camera", "camera": "Eye", "sortingLayer": "Main"}],
         "children": [{"name": "Sheet", "rect": {"size": [400, 400]}, "components": [{"$type": "Image", "colour": "#E8607A"}]},
                      {"name": "Word", "rect": {"size": [400, 100]}, "components": [{"$type": "Label", "text": "Hello"}]}]}]})");
    app.Open("world");
    EXPECT_FLOAT_EQ(Look().Share(cream), 1 - 400.0f * 400 / (1280 * 800));
    Look().Save("in front of a camera");
    app.Find("Eye")->Place().SetPosition({3, 2, -10});
    EXPECT_EQ(Look().At(440, 200), berry.To32());
    EXPECT_EQ(Look().At(839, 599), berry.To32());
}
