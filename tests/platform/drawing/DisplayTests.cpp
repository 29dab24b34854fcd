#include <algorithm>
#include <functional>

#include <gtest/gtest.h>

#include "platform/assets/Assets.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Display.h"
#include "platform/drawing/LineRenderer.h"
#include "platform/drawing/Overlay.h"
#include "platform/drawing/SpriteMask.h"
#include "platform/drawing/SpriteRenderer.h"
#include "platform/graphics/PixelTexture.h"
#include "platform/loading/Packing.h"
#include "platform/objects/World.h"
#include "support/Pictures.h"
#include "support/Printers.h"
#include "support/TestApp.h"

namespace {

const Colour sky = *Colour::Parse("#BFE8F5"), sun = *Colour::Parse("#FFC94D"),
             leaf = *Colour::Parse("#6CBF6B"), berry = *Colour::Parse("#E8607A"),
             plum = *Colour::Parse("#6B4E9B"), clay = *Colour::Parse("#F2935C"),
             cream = *Colour::Parse("#FFF6E5"), ink = *Colour::Parse("#3B3355");

// A camera over the middle of the world that shows 16 by 10 units, 80 pixels each.
struct DisplayTest : testing::Test {
    DisplayTest() {
        The<Display>();
        camera = app.World().Make("Camera", {.position = Vector3(0, 0, -10)})->AddComponent<Camera>();
    }

    static std::shared_ptr<Sprite> Square(float side = 1) {
        const auto texture =
            std::make_shared<PixelTexture>(Vector2Int{1, 1}, std::vector{Colour32{255, 255, 255}});
        texture->SetOpaquePart({0, 0, 1, 1});
        return Sprite::Over(texture, {0.5f, 0.5f}, 1 / side);
    }

    Ref<SpriteRenderer> Put(const std::string& name, const Colour& colour, Vector3 place = {},
                            SceneObject* parent = nullptr) {
        const auto renderer =
            app.World().Make(name, {.parent = parent, .position = place})->AddComponent<SpriteRenderer>();
        renderer->SetSprite(Square(3));
        renderer->SetColour(colour);
        return renderer;
    }

    Colour32 PixelAt(Vector3 world) {
        app.Step();
        const Vector3 pixel = camera->WorldToScreen(world);
        return Picture::OfScreen().At(int(pixel.x), int(pixel.y));
    }

    TestApp app;
    Ref<Camera> camera;
};

}  // namespace

TEST_F(DisplayTest, DrawsByLayerThenOrderThenZThenHierarchyAndGroupsAsOne) {
    std::vector<Ref<SpriteRenderer>> cards;
    const auto card = [&](const char* name, const Colour& colour, const char* layer, int order, float z,
                          SceneObject* parent = nullptr) {
        const float step = 0.5f * float(cards.size()) - 2;
        cards.push_back(Put(name, colour, {step, step / 2, z}, parent));
        cards.back()->SetSortingLayer(layer);
        cards.back()->SetSortingOrder(order);
    };
    const auto group = [&](const char* name, const char* layer, int order, SceneObject* parent = nullptr) {
        const Ref<SceneObject> object = app.World().Make(name, {.parent = parent});
        const Ref<SortingGroup> sorting = object->AddComponent<SortingGroup>();
        sorting->SetSortingLayer(layer);
        sorting->SetSortingOrder(order);
        return object;
    };
    card("Ball", sun, "Main", 1, 50);
    const Ref<SceneObject> child = group("Child", "Main", 0);
    const Ref<SceneObject> head = group("Head", "Default", 7, child.Get());
    card("Hair", ink, "Foreground", 2'000'000'000, 0, head.Get());
    card("Face", clay, "Default", 0, -5, head.Get());
    card("Body", berry, "Default", 6, 0, child.Get());
    card("Near", leaf, "Default", 0, 0);
    card("Twin", plum, "Default", 0, 0);
    card("Far", cream, "Default", 0, 1);
    card("Last", sky, "Default", -1, -9);

    app.Step();
    Picture::OfScreen().Save("fan");

    // All in one place, the front one is taken away each time.
    for (const auto& one : cards) one->Place().SetPosition({0, 0, one->Place().Position().z});
    std::string seen;
    for (size_t i = 0; i < cards.size(); ++i) {
        const Colour32 front = PixelAt({});
        const auto found =
            std::ranges::find(cards, front, [](const auto& c) { return c->GetColour().To32(); });
        ASSERT_NE(found, cards.end());
        seen += (*found)->Name() + " ";
        (*found)->SetEnabled(false);
    }
    EXPECT_EQ(seen, "Ball Hair Face Body Twin Near Far Last ");

    for (const auto& one : cards) one->SetEnabled(true);
    std::ranges::sort(cards, [](const auto& a, const auto& b) { return DrawOrder::Compare(*a, *b) > 0; });
    std::string told;
    for (const auto& one : cards) told += one->Name() + " ";
    EXPECT_EQ(told, seen);

    const SceneObject& hair = cards[1]->Object();
    EXPECT_EQ(DrawOrder::PlaceOf(hair), cards[1].Get());
    EXPECT_EQ(DrawOrder::PlaceOf(*hair.Parent()), head->Find<SortingGroup>().Get());
}

TEST_F(DisplayTest, MasksShowAndHideByTheirAlpha) {
    const auto texture = std::make_shared<PixelTexture>(Vector2Int{2, 1});
    texture->SetPixels(std::vector<Colour32>{{0, 0, 0, 255}, {0, 0, 0, 0}});
    texture->SetFilter(Filter::Point);
    texture->Upload();
    const Ref<SpriteMask> mask = app.World().Make("Mask")->AddComponent<SpriteMask>();
    mask->SetSprite(Sprite::Over(texture, {0.5f, 0.5f}, 0.5f));  // 4 by 2 units, opaque on the left

    Put("Always", sun)->SetSortingOrder(-1);
    const Ref<SpriteRenderer> inside = Put("Inside", berry), outside = Put("Outside", leaf, {0, 1});
    inside->SetShows(Renderer::Shows::InsideMasks);
    outside->SetShows(Renderer::Shows::OutsideMasks);
    const Ref<SpriteRenderer> covered = Put("Covered", plum, {0, 1});
    covered->SetSortingOrder(-1);
    covered->SetShows(Renderer::Shows::OutsideMasks);
    EXPECT_EQ(PixelAt({-1, 0.5f}), berry.To32());
    EXPECT_EQ(PixelAt({1, 0.5f}), leaf.To32());
    EXPECT_EQ(PixelAt({-1, 1.2f}), leaf.To32());
    EXPECT_EQ(PixelAt({1, -1}), sun.To32());
    Picture::OfScreen().Save("masks");

    texture->SetPixel(1, 0, {0, 0, 0, 255});
    texture->Upload();
    EXPECT_EQ(PixelAt({1, 0.5f}), berry.To32());
    mask->SetEnabled(false);
    EXPECT_EQ(PixelAt({-1, 0.5f}), leaf.To32());
}

TEST_F(DisplayTest, SpritesStandUprightAndCanBeMirroredTintedAndScrolled) {
    const auto texture = std::make_shared<PixelTexture>(
        Vector2Int{2, 2}, std::vector{berry.To32(), leaf.To32(), sun.To32(), plum.To32()});
    texture->SetFilter(Filter::Point);
    const Ref<SpriteRenderer> renderer =
        app.World().Make("Flag", {.position = Vector3(3, 1)})->AddComponent<SpriteRenderer>();
    renderer->SetSprite(Sprite::Over(texture, {0, 0}, 1));
    EXPECT_EQ(renderer->Bounds(), Box::Between({3, 1}, {5, 3}));
    const auto corners = [&] {
        std::string text;
        for (const Vector2 corner : {Vector2{-0.5f, -0.5f}, {0.5f, -0.5f}, {-0.5f, 0.5f}, {0.5f, 0.5f}}) {
            const Colour32 pixel = PixelAt(renderer->Bounds().centre + Vector3(corner));
            text += pixel == berry.To32()  ? 'B'
                    : pixel == leaf.To32() ? 'L'
                    : pixel == sun.To32()  ? 'S'
                    : pixel == plum.To32() ? 'P'
                                           : '?';
        }
        return text;
    };
    EXPECT_EQ(corners(), "BLSP");
    renderer->Place().SetLocalScale({-1, 1, 1});
    EXPECT_EQ(corners(), "LBPS");
    EXPECT_EQ(renderer->Bounds(), Box::Between({1, 1}, {3, 3}));
    renderer->Place().SetLocalScale({1, 1, 1});
    renderer->Place().SetLocalRotation(Quaternion::About({1, 0, 0}, 180));
    EXPECT_EQ(corners(), "SPBL");
    renderer->Place().SetLocalRotation({});
    renderer->SetTextureOffset({0.5f, 0});
    EXPECT_EQ(corners(), "LBPS");

    renderer->SetColour({2, 1, 0.4f});
    EXPECT_EQ(PixelAt({3.5f, 1.5f}), (Colour32{216, 191, 43}));
}

TEST_F(DisplayTest, TheFrontCameraDrawsAfterItsNoticeAndOverlaysLieOverAll) {
    struct Sheet : Overlay {
        Sheet(int order, const Colour& colour, Rect place) : order(order), colour(colour), place(place) {}
        int OverlayOrder() const override { return order; }
        void Draw(Painter& painter) override {
            const Vector2 min = place.Min(), max = place.Max();
            const Vertex corners[] = {{min, {}, colour},
                                      {{max.x, min.y}, {}, colour},
                                      {max, {}, colour},
                                      {{min.x, max.y}, {}, colour}};
            const uint16_t triangles[] = {0, 1, 2, 0, 2, 3};
            painter.Triangles(corners, triangles, {}, nullptr, nullptr);
        }
        int order;
        Colour colour;
        Rect place;
    };
    Sheet low(1, leaf, {0, 0, 100, 50}), high(2, berry, {50, 0, 100, 50}), newer(1, plum, {0, 25, 100, 50});
    for (Sheet* sheet : {&low, &high, &newer}) The<Overlays>().Add(*sheet);

    std::string notices;
    Camera::AboutToDraw().Add(
        [&](Camera& drawing) { notices += drawing.Name() + (Camera::Drawing() == &drawing ? "! " : "? "); });
    const Ref<Camera> second = app.World().Make("Second")->AddComponent<Camera>();
    second->SetBackground(cream);
    EXPECT_FALSE(Camera::Drawing());
    app.Step();
    EXPECT_EQ(notices, "Second! ");
    EXPECT_FALSE(Camera::Drawing());
    Picture picture = Picture::OfScreen();
    EXPECT_EQ(picture.At(10, 10), leaf.To32());
    EXPECT_EQ(picture.At(10, 30), plum.To32());
    EXPECT_EQ(picture.At(60, 30), berry.To32());
    EXPECT_EQ(picture.At(600, 400), cream.To32());

    camera->SetEnabled(false);
    second->SetEnabled(false);
    app.Step();
    picture = Picture::OfScreen();
    EXPECT_EQ(picture.At(600, 400), (Colour32{0, 0, 0}));
    EXPECT_EQ(picture.At(60, 30), berry.To32());
    for (Sheet* sheet : {&low, &high, &newer}) The<Overlays>().Remove(*sheet);
}

TEST_F(DisplayTest, LinesRunThroughTheirPoints) {
    const Ref<LineRenderer> rope =
        app.World().Make("Rope", {.position = Vector3(5, 5)})->AddComponent<LineRenderer>();
    rope->SetPoints({{-6, -3}, {-2, 3}, {-2, 3}, {1, -2}, {6, -2}, {6, 3}});
    rope->SetWidths(0.2f, 1);
    rope->SetColours(plum, sun);
    EXPECT_GT(PixelAt({6, 2.9f}).r, 250);
    EXPECT_EQ(PixelAt({5.6f, 2.9f}).b, sun.To32().b);
    EXPECT_EQ(PixelAt({5.3f, 2.9f}), camera->Background().To32());
    EXPECT_EQ(PixelAt({-6, -2.999f}), plum.To32());
    EXPECT_NE(PixelAt({6.2f, -2.2f}), camera->Background().To32());  // the corner is whole
    Picture::OfScreen().Save("rope");
}

TEST_F(DisplayTest, ARendererHasItsOwnMaterialAndOverridesThatBeatIt) {
    const auto shared = std::make_shared<Material>();
    const Ref<SpriteRenderer> one = Put("One", sun, {-3, 0}), two = Put("Two", sun, {3, 0});
    one->SetMaterial(shared);
    two->SetMaterial(shared);
    EXPECT_NE(&one->OwnMaterial(), shared.get());
    EXPECT_EQ(&one->OwnMaterial(), one->GetMaterial().get());
    EXPECT_EQ(two->GetMaterial(), shared);

    Properties overrides = two->Overrides();
    overrides.SetTexture(Property("_MainTex"), std::make_shared<PixelTexture>(
                                                   Vector2Int{1, 1}, std::vector{Colour32{0, 255, 255}}));
    two->SetOverrides(overrides);
    EXPECT_EQ(PixelAt({-3, 0}), sun.To32());
    EXPECT_EQ(PixelAt({3, 0}), (Colour32{0, 201, 77}));
}

TEST_F(DisplayTest, WhatCannotBeDrawnIsToldOnceAndSwitchedOff) {
    class Torn : public Renderer, public Overlay {
    public:
        Box Bounds() const override { return {}; }
        int OverlayOrder() const override { return 0; }
        void Draw(Painter& painter) override {
            painter.PushClip({});
            throw Error("torn");
        }
    };
    const Ref<Torn> torn = app.World().Make("Poster")->AddComponent<Torn>();
    Put("Ball", sun);
    app.Expect("torn");
    EXPECT_EQ(PixelAt({}), sun.To32());
    EXPECT_FALSE(torn->IsEnabled());
    The<Overlays>().Add(*torn);
    app.Expect("off the screen");
    EXPECT_EQ(PixelAt({}), sun.To32());
    app.Step();
}

TEST_F(DisplayTest, WhatHasNotChangedIsNotDrawnAgain) {
    const Ref<SpriteRenderer> ball = Put("Ball", sun);
    const auto drawing = std::make_shared<PixelTexture>(Vector2Int{1, 1}, std::vector{sun.To32()});
    Properties painted;
    painted.SetTexture(Property("_MainTex"), drawing);
    const auto isDrawnAnew = [&] {
        const auto edition = [] { return The<Display>().Pixels()->Edition(); };
        const uint64_t before = edition();
        app.Step();
        return edition() != before;
    };
    app.Step();
    EXPECT_FALSE(isDrawnAnew());
    const std::pair<const char*, std::function<void()>> changes[] = {
        {"moved", [&] { ball->Place().SetPosition({1, 0}); }},
        {"coloured", [&] { ball->SetColour(berry); }},
        {"given a texture", [&] { ball->SetOverrides(painted); }},
        {"painted on",
         [&] {
             drawing->Fill(leaf.To32());
             drawing->Upload();
         }},
        {"told otherwise by its material", [&] { ball->OwnMaterial().SetColour(Property("_Color"), plum); }},
        {"behind another camera", [&] { camera->SetBackground(ink); }},
    };
    for (const auto& [what, change] : changes) {
        change();
        EXPECT_TRUE(isDrawnAnew()) << what;
        EXPECT_FALSE(isDrawnAnew()) << what;
    }

    const Ref<SpriteRenderer> wall = Put("Wall", clay);
    wall->Place().SetLocalScale({9, 9, 1});
    wall->SetSortingOrder(1);
    EXPECT_TRUE(isDrawnAnew());
    ball->SetColour(leaf);
    EXPECT_FALSE(isDrawnAnew()) << "behind a wall";
    wall->SetColour(clay.WithAlpha(0.5f));
    EXPECT_TRUE(isDrawnAnew());
}

TEST_F(DisplayTest, ClearSidesOfAPictureAreLeftOut) {
    constexpr Colour32 clear = {255, 255, 255, 0};
    std::vector<Colour32> pixels(8 * 8, clear);
    for (const int place : {18, 19, 26, 27, 34, 35, 36}) pixels[size_t(place)] = berry.To32();
    const auto texture = std::make_shared<PixelTexture>(Vector2Int{8, 8}, pixels);
    const Ref<SpriteRenderer> boot = Put("Boot", {});
    boot->SetSprite(Sprite::Over(texture, {0.5f, 0.5f}, 2));
    for (const Vector3 scale : {Vector3(1, 1, 1), Vector3(-1, 2, 1)}) {
        boot->Place().SetLocalScale(scale);
        boot->Place().SetLocalRotation(Quaternion::About({0, 0, 1}, scale.x * 30));
        texture->SetPaintedPart({0, 0, 1, 1});
        app.Step();
        const Picture whole = Picture::OfScreen();
        EXPECT_GT(whole.Share(berry), 0.002f);
        texture->SetPaintedPart({1.5f / 8, 1.5f / 8, 4.0f / 8, 4.0f / 8});
        app.Step();
        EXPECT_LT(whole.CountDifferences(Picture::OfScreen()), 20) << "roundings";
    }
}

// A ball that drifts is painted once for each half pixel; its eye goes along with it.
TEST_F(DisplayTest, SlowMotionIsPaintedInSmallSteps) {
    const Ref<SpriteRenderer> ball = Put("Ball", sun);
    ball->Object().AddComponent<SortingGroup>();
    const Ref<SpriteRenderer> eye = Put("Eye", ink, {0, 0.5f}, &ball->Object());
    eye->Place().SetLocalScale({0.2f, 0.2f, 1});
    const auto edition = [] { return The<Display>().Pixels()->Edition(); };
    const auto drift = [&](float pixels, int frames) {
        int painted = 0;
        for (int i = 0; i < frames; ++i) {
            const uint64_t before = edition();
            ball->Place().SetPosition(ball->Place().Position() + Vector3(pixels / 80, 0));
            app.Step();
            painted += edition() != before;
        }
        return painted;
    };
    app.Run(0.1);
    EXPECT_EQ(drift(0.15f, 40), 10);
    EXPECT_EQ(drift(0.6f, 10), 10);

    drift(0.1f, 2);
    app.Step();
    const Picture resting = Picture::OfScreen();
    ball->Place().SetPosition(ball->Place().Position() + Vector3(3, 0));
    app.Step();
    ball->Place().SetPosition(ball->Place().Position() - Vector3(3, 0));
    app.Step();
    EXPECT_EQ(resting.CountDifferences(Picture::OfScreen()), 0) << "what rests lies where it belongs";
}

TEST_F(DisplayTest, ASpriteIsMadeFromItsPackedForm) {
    app.Put("kite.sprite",
            "{\"width\": 2, \"height\": 1, \"readable\": true, \"pivot\": [0, 0], \"pixelsPerUnit\": 2, "
            "\"outlines\": [[[0, 0], [2, 0], [0, 1]]]}\n" +
                std::string("\1\2\3\4\5\6\7\10"));
    const auto kite = The<Assets>().Load<Sprite>("kite");
    EXPECT_EQ(kite->Bounds(), Box::Between({0, 0}, {1, 0.5f}));
    EXPECT_EQ(kite->Outlines().at(0).at(2), Vector2(0, 0.5f));
    EXPECT_EQ(std::dynamic_pointer_cast<PixelTexture>(kite->GetTexture())->PixelAt(1, 0),
              (Colour32{5, 6, 7, 8}));

    app.Put("torn.sprite", "{\"width\": 2, \"height\": 9}\nabc");
    app.Expect("The sprite 'torn' does not load");
    EXPECT_TRUE(The<Assets>().Load<Sprite>("torn"));
}

TEST_F(DisplayTest, ADamagedPictureShowsACheckerAndAllOthersStay) {
    std::string packed = Pack(std::string(160 * 160 * 4, '\7'));
    packed.pop_back();
    app.Put("torn.sprite", "{\"width\": 160, \"height\": 160}\n" + packed);
    Put("Torn", {})->SetSprite(The<Assets>().Load<Sprite>("torn"));
    Put("Ball", sun, {4, 0});
    app.Expect("The picture 'torn.sprite' cannot be shown");
    for (int frame = 0; frame < 2; ++frame) EXPECT_EQ(PixelAt({4, 0}), sun.To32());
    EXPECT_GT(Picture::OfScreen().Share({1, 0, 1}, {600, 360, 80, 80}), 0.3f);
}
