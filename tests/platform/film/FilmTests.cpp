#include <gtest/gtest.h>

#include "platform/assets/Assets.h"
#include "platform/drawing/Display.h"
#include "platform/film/FilmPlayer.h"
#include "platform/film/FilmReader.h"
#include "platform/film/FilmWriter.h"
#include "support/Pictures.h"
#include "support/TestApp.h"

namespace {

constexpr Colour32 sun = {255, 201, 77};
constexpr Colour32 berry = {232, 96, 122};
constexpr Colour32 leaf = {108, 191, 107};

// Ten pictures a second, each with leaf in its lower half.
std::string Film(Vector2Int size, const std::vector<Colour32>& upperHalves) {
    FilmWriter writer({.size = size, .picturesPerSecond = 10, .quality = 63});
    for (const Colour32 colour : upperHalves) {
        std::vector<Colour32> picture(size_t(size.x * size.y), colour);
        std::fill_n(picture.begin(), picture.size() / 2, leaf);
        writer.Add(picture);
    }
    return writer.Finish();
}

struct FilmTest : testing::Test {
    FilmTest() {
        The<Display>();
        app.World().Make("Camera")->AddComponent<Camera>();
    }

    Ref<FilmPlayer> Player(const std::string& file) {
        app.Put("opening.ogv", file);
        const Ref<FilmPlayer> player = app.World().Make("Film")->AddComponent<FilmPlayer>();
        player->SetClip(The<Assets>().Load<FilmClip>("opening"));
        return player;
    }

    TestApp app;
};

}  // namespace

TEST_F(FilmTest, AFilmPlaysInFrontOfTheCameraAndTellsItsEnd) {
    const Ref<FilmPlayer> player = Player(Film({100, 100}, {sun, sun, berry, berry, berry}));
    int ends = 0;
    player->EndReached().Add([&](FilmPlayer&) { ++ends; });
    player->Prepare();
    EXPECT_FALSE(player->IsPrepared());
    app.Step();
    ASSERT_TRUE(player->IsPrepared());
    EXPECT_NEAR(player->Length(), 0.5, 1e-6);
    EXPECT_EQ(player->GetTexture()->Size(), Vector2Int(100, 100));

    player->Play();
    The<Clock>().SetTimeScale(0);
    app.Run(0.1);
    const Picture early = Picture::OfScreen();
    early.Save("early");
    const Rect above = {240, 410, 800, 380};  // a square as high as the screen
    EXPECT_GT(early.Share(Colour(sun), above, 8), 0.99f);
    EXPECT_GT(early.Share(Colour(leaf), {240, 10, 800, 380}, 8), 0.99f);
    EXPECT_EQ(early.Share(Colour(leaf), {0, 0, 238, 800}, 8), 0);

    app.Run(0.2);
    const Picture late = Picture::OfScreen();
    EXPECT_GT(late.Share(Colour(berry), above, 8), 0.99f);
    EXPECT_GT(late.Share(Colour(leaf), {240, 10, 800, 380}, 8), 0.99f);
    EXPECT_EQ(ends, 0);
    app.Run(0.3);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(player->GetState(), FilmPlayer::State::Ended);
}

TEST_F(FilmTest, ABrokenFilmFailsWithOneLineAndHoldsNobodyUp) {
    const std::string whole = Film({64, 48}, {sun, sun, sun, sun, sun, sun});
    for (const std::string& file : {std::string(), std::string("no film"), whole.substr(0, 60)}) {
        app.Expect("The film 'opening' cannot be shown");
        const Ref<FilmPlayer> player = Player(file);
        player->Play();
        app.Step();
        EXPECT_TRUE(player->HasFailed());
        EXPECT_FALSE(player->GetTexture());
        player->SetClip(nullptr);
        app.Step();
    }

    FilmWriter writer({.size = {100, 100}, .picturesPerSecond = 10, .quality = 63});
    std::vector<Colour32> snow(100 * 100);
    for (int i = 0; i < 20; ++i) {
        for (Colour32& flake : snow) flake.r = uint8_t(The<Random>().Whole(0, 255));
        writer.Add(snow);
    }
    const std::string snowfall = writer.Finish();
    const Ref<FilmPlayer> cut = Player(snowfall.substr(0, snowfall.size() / 2));
    cut->Play();
    app.RunUntil([&] { return cut->GetState() == FilmPlayer::State::Ended; }, 2);
}

TEST_F(FilmTest, PicturesOfAnySizeComeBackAsTheyWere) {
    const std::string file = Film({50, 34}, {berry});
    FilmReader reader(file);
    ASSERT_TRUE(reader.Next());
    EXPECT_EQ(reader.Size(), Vector2Int(50, 34));
    std::vector<Colour32> pixels(50 * 34);
    reader.Paint(pixels);
    EXPECT_NEAR(pixels.front().g, leaf.g, 6);
    EXPECT_NEAR(pixels.back().r, berry.r, 6);
    EXPECT_FALSE(reader.Next());
}
