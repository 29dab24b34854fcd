#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include "platform/window/Window.h"
#include "support/Printers.h"
#include "support/TestApp.h"

TEST(WindowTest, APictureStandsInTheMiddleBetweenBars) {
    TestApp app;
    const Window& window = The<Window>();
    const Vector2Int picture{1280, 800};
    EXPECT_EQ(window.SizeInPixels(), picture);
    EXPECT_EQ(window.ToPicture({0, 0}, picture), Vector2(0, 800));

    SDL_SetWindowSize(window.Handle(), 1000, 400);
    const Rect place = window.PlaceOf(picture);
    EXPECT_EQ(place.Min(), Vector2(180, 0));
    EXPECT_EQ(place.Size(), Vector2(640, 400));
    EXPECT_EQ(window.ToPicture({180, 400}, picture), Vector2(0, 0));
    EXPECT_EQ(window.ToPicture({500, 100}, picture), Vector2(640, 600));
}

TEST(WindowTest, EventsBecomeNoticesAndGoToWhoeverListens) {
    TestApp app;
    std::vector<uint32_t> received;
    The<Window>().Received().Add([&](const SDL_Event& event) { received.push_back(event.type); });
    app.Step();
    received.clear();

    SDL_Event event = {};
    event.type = SDL_MOUSEMOTION;
    SDL_PushEvent(&event);
    event.type = SDL_QUIT;
    SDL_PushEvent(&event);
    app.Step();
    EXPECT_EQ(received, (std::vector<uint32_t>{SDL_MOUSEMOTION, SDL_QUIT}));
    EXPECT_TRUE(The<Notices>().IsQuitting());
}

TEST(WindowTest, TheDisplayMayGoDarkOnceNobodyHasTouchedItForLong) {
    TestApp app;
    The<Window>();
    const auto mayGoDarkIn = [&](double seconds) {
        app.Step(seconds);
        return SDL_IsScreenSaverEnabled() == SDL_TRUE;
    };
    EXPECT_FALSE(mayGoDarkIn(1));
    EXPECT_FALSE(mayGoDarkIn(590));
    EXPECT_TRUE(mayGoDarkIn(20));
    SDL_Event touch = {.type = SDL_FINGERDOWN};
    SDL_PushEvent(&touch);
    EXPECT_FALSE(mayGoDarkIn(1));
}
