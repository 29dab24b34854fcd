/*
 * Opens the same scene again and again while fingers hold and move its things, and expects the
 * same picture and the same number of objects each time. For that, every opening has to start from
 * the same time and the same random numbers.
 */
#include <gtest/gtest.h>

#include "platform/assets/Assets.h"
#include "platform/drawing/Display.h"
#include "platform/loading/KeyedAssets.h"
#include "support/Fingers.h"
#include "support/PackedContent.h"
#include "support/Pictures.h"

namespace {

struct SceneEndTest : testing::Test {
    SceneEndTest() {
        content.PutOwn("world.json");
        content.PutOwn("senses");
        content.Pack();
        The<KeyedAssets>().SetRuntimePath(content.Output());
        The<Assets>().Load("world");
        The<Display>();
    }

    // The scene as it is half a second after its start.
    Picture Open() {
        Clock& clock = The<Clock>();
        // Loading may take more or fewer frames each time, and with the clock stopped none of them
        // moves the scene on.
        clock.SetTimeScale(0);  // however long it loads
        const auto loading = The<KeyedAssets>().LoadScene("senses");
        app.RunUntil([&] { return loading.IsDone(); });
        clock.SetTimeScale(1);
        // Seeded only after loading, so that the half second that follows draws the same numbers
        // every time.
        The<Random>().Seed(7);
        app.Run(0.5);
        return Picture::OfScreen();
    }

    TestApp app;
    PackedContent content;
    Fingers fingers{app};
};

// Counts the pixels that are not exactly equal. The size is taken from the first picture, so the
// second must be at least as large.
int CountDifferences(const Picture& a, const Picture& b) {
    int count = 0;
    for (int y = 0; y < a.Size().y; ++y)
        for (int x = 0; x < a.Size().x; ++x) count += a.At(x, y) != b.At(x, y);
    return count;
}

}  // namespace

TEST_F(SceneEndTest, ASceneThatEndsWhileEverythingMovesComesBackAsItWas) {
    const Picture first = Open();
    const size_t objects = app.World().CountObjects();
    for (int round = 0; round < 2; ++round) {
        // Four fingers are still down when the scene is opened anew. They are lifted only after
        // the comparison, when the things they held are gone, and the next round can then press
        // again.
        fingers.Press("Car", 1);
        fingers.Press("Bridge Picture", 2);
        fingers.Press("Sun", 3);
        fingers.Press("Pip", 4);
        app.Run(0.1);
        fingers.Move(Vector2(180, 80), 2);
        app.Run(0.1);
        const Picture again = Open();
        // A higher count would mean that something of the old scene was left behind.
        EXPECT_EQ(app.World().CountObjects(), objects);
        EXPECT_EQ(CountDifferences(first, again), 0);
        for (int finger : {1, 2, 3, 4}) fingers.Lift(finger);
        app.Run(0.1);
    }
}
