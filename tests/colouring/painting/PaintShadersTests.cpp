#include <cmath>

#include <gtest/gtest.h>

#include "colouring/painting/LxBlendMode.h"
#include "platform/graphics/Graphics.h"
#include "platform/graphics/PixelTexture.h"
#include "support/Pictures.h"
#include "support/Printers.h"
#include "support/TestApp.h"

namespace {

using Smearcore::LxBlendMode;

constexpr Colour32 cream{0xFF, 0xF6, 0xE5}, plum{0x6B, 0x4E, 0x9B};

struct Dab {
    std::string keyword = {};
    int pass = LxBlendMode::ALPHA_BLEND;
    std::vector<Vector3> points = {{}};  // in the world
    Vector3 size = {1, 1, 1};            // half of what it covers
    Colour colour = plum;
    float opacity = 1;
};

// A page of 4 by 3 units and 160 by 120 pixels, painted on as the painting tools do it.
struct PaintShadersTest : testing::Test {
    PaintShadersTest() {
        page = std::make_shared<RenderTexture>(RenderTexturePlan{.size = {160, 120}});
        before = std::make_shared<RenderTexture>(page->Plan());
        graphics.PushTarget(page);
        graphics.Clear(cream);
    }

    Material Brush(const Dab& dab) {
        Material brush(*Shader::Find("Hidden/Daubery/LxDecal2D"), dab.keyword);
        const Matrix toShape = Matrix::Placing({}, turn, dab.size).Inverse();
        constexpr Property corners[] = {Property("_Position"), Property("_EndPosition"),
                                        Property("_Position2"), Property("_EndPosition2")};
        for (size_t i = 0; i < dab.points.size(); ++i) {
            const Vector3 p = toShape.Point(dab.points[i]);
            brush.SetVector(corners[i], {p.x, p.y, p.z, 0});
        }
        brush.SetMatrix(Property("_Matrix"), toShape);
        brush.SetColour(Property("_Color"), dab.colour);
        brush.SetFloat(Property("_Opacity"), dab.opacity);
        brush.SetTexture(Property("_Shape"), shape);
        brush.SetVector(Property("_ShapeChannel"), {0, 0, 0, 1});
        brush.SetTexture(Property("_Buffer"), before);
        brush.SetVector(Property("_BufferSize"), {160, 120, 0, 0});
        return brush;
    }

    void Paint(const Material& brush, int pass = LxBlendMode::ALPHA_BLEND, std::optional<Rect> box = {}) {
        graphics.Copy(*page, *before);
        graphics.Draw(sprite, brush, {.pass = pass, .toWorld = place, .box = box});
    }
    void Paint(const Dab& dab) { Paint(Brush(dab), dab.pass); }

    Picture Look(const std::string& name) const {
        Picture picture(*page);
        picture.Save(name);
        return picture;
    }

    // Round and soft at its edge.
    static std::shared_ptr<PixelTexture> Round() {
        auto round = std::make_shared<PixelTexture>(Vector2Int{64, 64}, PixelFormat::Alpha8);
        const std::span<Colour32> pixels = round->Edit();
        for (int i = 0; i < 64 * 64; ++i) {
            const float distance = std::hypot(float(i % 64) - 31.5f, float(i / 64) - 31.5f);
            pixels[size_t(i)].a = uint8_t(std::clamp((32 - distance) * 30, 0.0f, 255.0f));
        }
        round->Upload();
        return round;
    }

    TestApp app;
    Graphics& graphics = The<Graphics>();
    std::shared_ptr<RenderTexture> page, before;
    std::shared_ptr<PixelTexture> shape;
    Quaternion turn;
    Matrix place;
    const Mesh sprite = Mesh({.positions = {{-2, -1.5f}, {2, -1.5f}, {-2, 1.5f}, {2, 1.5f}},
                              .uvs = {{{{0, 0}, {1, 0}, {0, 1}, {1, 1}}}},
                              .submeshes = {{0, 1, 2, 2, 1, 3}}});
};

}  // namespace

TEST_F(PaintShadersTest, ADabLandsOnAMovedAndScaledPageInItsExactColour) {
    place = Matrix::Placing({10, 5, 3}, {}, {2, 2, 1});
    const Material brush = Brush({.points = {{11, 5.5f}}, .size = {0.5f, 0.25f, 0.1f}});
    Paint(brush, LxBlendMode::ALPHA_BLEND, Rect{90, 65, 100, 100});
    const Picture picture = Look("dab");
    EXPECT_EQ(picture.At(100, 70), plum);
    EXPECT_EQ(picture.Count(plum, 0), 20 * 10);
    EXPECT_EQ(picture.Share(plum, {90, 65, 20, 10}, 0), 1);
    EXPECT_EQ(picture.Count(cream, 0), 160 * 120 - 200);
}

TEST_F(PaintShadersTest, EachPassMixesOldAndNewInItsOwnWay) {
    constexpr Colour old(0.2f, 0.4f, 0.6f, 0.5f), fresh(0.8f, 0.4f, 0.2f, 0.5f);
    constexpr Colour expected[LxBlendMode::COUNT] = {
        {0.6f, 0.4f, 0.3333f, 0.75f},       // alpha blend
        {0.4f, 0.4f, 0.4667f, 0.75f},       // and behind the old
        {0.9f, 0.6f, 0.5f, 0.75f},          // premultiplied
        {1, 0.8f, 0.8f, 1},                 // additive
        {0.84f, 0.64f, 0.68f, 0.75f},       // and soft
        {0, 0, 0.4f, 0},                    // subtractive
        {0.04f, 0.24f, 0.48f, 0.25f},       // and soft
        fresh,                              // replace
        {0, 1, 0, 1},                       // by the original
        {0, 1, 0, 1},                       // by something else
        {0.12f, 0.32f, 0.54f, 0.5f},        // multiply by the inverse
        old,                                // blur of an even page
        {0.1802f, 0.1802f, 0.7132f, 0.5f},  // normals blended
        {0.5f, 0.1464f, 0.1464f, 0.5f},     // normals replaced
        old,                                // flow on an even page
        {0.2113f, 0.7887f, 0.2113f, 0.5f},  // normals by the original
        {0.2113f, 0.7887f, 0.2113f, 0.5f},  // normals by something else
        {0.2f, 0.4f, 0.2f, 0.5f},           // the smaller
        {0.8f, 0.4f, 0.6f, 0.5f},           // the larger
    };
    for (int pass = 0; pass < LxBlendMode::COUNT; ++pass) {
        graphics.Clear(old);
        Material brush = Brush({.colour = fresh});
        brush.SetColour(Property("_ReplaceColor"), {0, 1, 0, 1});
        Paint(brush, pass);
        const Picture picture(*page);
        EXPECT_EQ(picture.Share(expected[pass], {60, 40, 20, 20}), 1)
            << *LxBlendMode::GetName(pass) << " gives " << Colour(picture.At(80, 60)).ToText();
        EXPECT_EQ(picture.Share(old, {0, 0, 30, 120}, 0), 1)
            << *LxBlendMode::GetName(pass) << " leaves its brush";

        brush.SetVector(Property("_Channels"), {0, 0, 0, 0});
        graphics.Clear(old);
        Paint(brush, pass);
        EXPECT_EQ(Picture(*page).Share(old, 0), 1) << *LxBlendMode::GetName(pass) << " ignores the channels";
    }
}

// All passes side by side on a striped page, to be looked at.
TEST_F(PaintShadersTest, AGalleryOfPasses) {
    shape = Round();
    constexpr int columns = 5, width = 160, height = 120;
    PixelTexture gallery({columns * width, 4 * height});
    Material plain(*Shader::Find("Hidden/Smearcore/LxReplace"));
    for (int pass = 0; pass < LxBlendMode::COUNT; ++pass) {
        graphics.Clear(cream);
        for (int stripe = 0; stripe < 8; ++stripe) {
            plain.SetColour(Property("_Color"),
                            stripe % 2 ? Colour(0.42f, 0.75f, 0.42f) : Colour(1, 0.79f, 0.3f, 0.6f));
            graphics.Draw(plain, {.box = Rect{float(stripe * 20), 10, 20, 60}});
        }
        Material brush =
            Brush({.size = {1.3f, 1.3f, 1}, .colour = {0.91f, 0.38f, 0.48f, 0.8f}, .opacity = 0.8f});
        brush.SetFloat(Property("_Kernel"), 6);
        brush.SetColour(Property("_ReplaceColor"), {0.4f, 0.3f, 0.6f, 1});
        Paint(brush, pass);
        const std::vector<Colour32> pixels = page->Read();
        for (int y = 0; y < height; ++y)
            std::copy_n(pixels.begin() + y * width, width,
                        gallery.Edit((3 - pass / columns) * height + y, 1).begin() + pass % columns * width);
    }
    Picture(gallery).Save("passes");
}

TEST_F(PaintShadersTest, LinesAndQuadsAreSweptAndJointsAreNotPaintedTwice) {
    shape = Round();
    const Vector3 a(-1.4f, -0.9f), b(1.2f, -0.9f), c(1.2f, 0.9f), d(-1.4f, 0.9f);
    const Dab first{.keyword = "LX_LINE", .points = {a, b}, .size = {0.3f, 0.3f, 1}, .opacity = 0.5f};
    Dab second = first;
    second.points = {b, c};
    const Colour half = Colour(cream) * 0.5f + Colour(plum) * 0.5f;

    Paint(first);
    Paint(second);
    Picture picture = Look("joined");
    EXPECT_EQ(picture.Share(half, {40, 20, 60, 8}), 1);
    EXPECT_EQ(picture.Share(half, {122, 18, 12, 12}), 0);

    graphics.Clear(cream);
    Paint(first);
    second.keyword = "LX_LINE_CLIP";
    Paint(second);
    picture = Look("clipped");
    EXPECT_EQ(picture.Share(half, {122, 18, 12, 12}), 1);

    graphics.Clear(cream);
    Paint({.keyword = "LX_QUAD", .points = {a, b, d, c}, .size = {0.1f, 0.1f, 1}});
    picture = Look("quad");
    EXPECT_EQ(picture.Share(plum, {24, 24, 104, 72}, 0), 1);
    EXPECT_EQ(picture.At(10, 60), cream);

    graphics.Clear(cream);
    Paint({.keyword = "LX_QUAD", .points = {a, b, d, a}, .size = {0.1f, 0.1f, 1}});  // a triangle
    picture = Look("triangle");
    EXPECT_EQ(picture.At(30, 40), plum);
    EXPECT_EQ(picture.At(120, 90), cream);
}

TEST_F(PaintShadersTest, MasksHoldPaintBackAndUnsetOnesDoNothing) {
    auto left = std::make_shared<PixelTexture>(Vector2Int{2, 1}, PixelFormat::Alpha8);
    left->SetPixels(std::vector{Colour32{0, 0, 0, 255}, Colour32{0, 0, 0, 0}});
    left->SetFilter(Filter::Point);
    left->Upload();
    const Dab everywhere{.size = {9, 9, 9}};

    Material brush = Brush(everywhere);
    brush.SetTexture(Property("_LocalMaskTexture"), left);
    brush.SetVector(Property("_LocalMaskChannel"), {0, 0, 0, 1});
    Paint(brush);
    EXPECT_EQ(Picture(*page).Share(plum, {0, 0, 80, 120}, 0), 1);
    EXPECT_EQ(Picture(*page).Share(cream, {80, 0, 80, 120}, 0), 1);

    // A mask of 2 by 1 units around (1, 0), and what a cleared one leaves behind.
    const Matrix toMask = Matrix::Scaling({0.5f, 1, 1}) * Matrix::Translation({-1, 0, 0});
    for (const bool isInverted : {false, true}) {
        graphics.Clear(cream);
        Material masked = Brush(everywhere);
        masked.SetMatrix(Property("_MaskMatrix"), toMask);
        masked.SetVector(Property("_MaskStretch"), {2, 2, 2, 0});
        masked.SetVector(Property("_MaskInvert"), isInverted ? Vector4{1, -1, 0, 0} : Vector4{0, 1, 0, 0});
        masked.SetVector(Property("_MaskChannel"), {0, 0, 0, 1});
        masked.SetTexture(Property("_MaskTexture"), left);
        Paint(masked);
        EXPECT_EQ(Picture(*page).Share(plum, {80, 40, 40, 40}, 0), isInverted ? 0 : 1);
        EXPECT_EQ(Picture(*page).Count(plum, 0), isInverted ? 160 * 120 - 1600 : 1600);
        if (isInverted) continue;

        graphics.Clear(cream);
        masked.SetTexture(Property("_MaskTexture"), nullptr);
        masked.SetVector(Property("_MaskChannel"), {1, 1, 1, 0});
        Paint(masked);
        EXPECT_EQ(Picture(*page).Share(plum, 0), 1);
    }
}

TEST_F(PaintShadersTest, ABrushWorksAtAnyDepthAndTurned) {
    turn = Quaternion::Flat(45);
    Paint({.points = {{0, 0, -7}}, .size = {0.5f, 0.5f, 0.001f}});
    const Picture picture = Look("turned");
    EXPECT_EQ(picture.At(80 + 26, 60), plum);
    EXPECT_EQ(picture.At(80 + 18, 60 + 18), cream);
}

TEST_F(PaintShadersTest, ASlowFillReachesItsEnd) {
    Material fading(*Shader::Find("Hidden/Smearcore/LxFill"));
    fading.SetColour(Property("_Color"), plum);
    fading.SetFloat(Property("_Opacity"), 0.001f);
    fading.SetVector(Property("_Minimum"), {0.01f, 0.01f, 0.01f, 0.01f});
    fading.SetTexture(Property("_Buffer"), before);
    for (int i = 0; i < 10; ++i) {
        graphics.Copy(*page, *before);
        graphics.Draw(fading, {.pass = LxBlendMode::REPLACE});
    }
    EXPECT_EQ(Picture(*page).Share(cream), 0);
    EXPECT_EQ(Picture(*page).Share(plum), 0);
    for (int i = 0; i < 90; ++i) {
        graphics.Copy(*page, *before);
        graphics.Draw(fading, {.pass = LxBlendMode::REPLACE});
    }
    EXPECT_EQ(Picture(*page).Share(plum, 0), 1);
}

TEST_F(PaintShadersTest, PlainShadersMakeTheirColours) {
    const auto texture = std::make_shared<PixelTexture>(Vector2Int{1, 1});
    texture->Fill({200, 100, 50, 128});
    texture->Upload();
    const auto drawn = [&](const char* name) {
        Material material(*Shader::Find(std::string("Hidden/Smearcore/") + name));
        for (const char* property : {"_Texture", "_Buffer", "_TextureR", "_TextureG", "_TextureB"})
            material.SetTexture(Property(property), texture);
        material.SetVector(Property("_ChannelR"), {0, 0, 1, 0});
        material.SetVector(Property("_ChannelG"), {1, 0, 0, 0});
        material.SetVector(Property("_ChannelB"), {0, 0, 0, 1});
        graphics.Clear({0, 0, 0, 0});
        graphics.Draw(material);
        return Picture(*page).At(3, 5);
    };
    EXPECT_EQ(drawn("LxReplace"), Colour32({200, 100, 50, 128}));
    EXPECT_EQ(drawn("LxBlit"), Colour32({200, 100, 50, 128}));
    EXPECT_EQ(drawn("LxPremultiply"), Colour32({100, 50, 25, 128}));
    EXPECT_NEAR(drawn("LxNormal").g, 96, 1);
    EXPECT_EQ(drawn("LxNormal").a, 255);
    EXPECT_EQ(drawn("LxReplaceChannels"), Colour32({50, 200, 128, 255}));
    EXPECT_EQ(drawn("LxWhite"), Colour32({255, 255, 255, 255}));
    EXPECT_EQ(drawn("LxRenderDepth"), Colour32({0, 0, 0, 0}));
}

TEST_F(PaintShadersTest, MeshesAreDrawnWhereTheirTextureCoordinatesLie) {
    const Mesh mesh({.positions = {{9, 9}, {8, 9}, {9, 8}, {8, 8}},
                     .uvs = {{{}, {{0, 0}, {0.5f, 0}, {0, 1}, {0.5f, 1}}}},
                     .submeshes = {{}, {0, 1, 2, 2, 1, 3}}});
    Material white(*Shader::Find("Hidden/Smearcore/LxWhite"));
    white.SetVector(Property("_Coord"), {0, 1, 0, 0});
    graphics.Draw(mesh, white, {.submesh = 0});
    EXPECT_EQ(Picture(*page).Share(cream), 1);
    graphics.Draw(mesh, white, {.submesh = 1});
    EXPECT_EQ(Picture(*page).Share(Colour(), {0, 0, 80, 120}), 1);
    EXPECT_EQ(Picture(*page).Share(cream, {80, 0, 80, 120}), 1);
}
