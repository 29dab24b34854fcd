/*
 * Plays a star-joining game from the menu to the way out, tracing the moon, a kite and a fish in
 * turn. Each picture is traced through the poses of its strokes, gets time to come alive, and is
 * followed by the next, which a tap on a button can choose.
 */
#include "engines/tracing_template/PathTracer.h"
#include "support/RealApp.h"

using Olm_Core::Templates::Tracing::Core::TracePaths;

namespace {

struct StarsTest : testing::Test, RealApp {
    // Leads a finger along all strokes of the picture that is there, but for the last dots of each.
    void Trace() {
        const Ref<TracePaths> picture = app.World().Find<TracePaths>();
        while (picture && !picture->IsPathCompleted()) {
            const auto stroke = picture->GetCurrentPath();
            const auto& poses = stroke->Poses;
            ASSERT_GT(poses.size(), 3u) << "The hand has no way to show.";
            fingers.Press(Spot::InWorld(poses.front().position));
            app.Step();
            // A stroke of more than eight dots is left one short, so 10 poses mean 9 moves; a
            // shorter one is followed to its end.
            const size_t end = poses.size() > 8 ? poses.size() - 1 : poses.size();
            for (size_t i = 0; i < end; ++i) {
                fingers.Move(Spot::InWorld(poses[i].position));
                app.Step();
            }
            fingers.Lift();
            app.Run(0.3);
            // The stroke must be done by now, or the loop would trace it for ever. The picture may
            // be gone, so that is asked first.
            ASSERT_TRUE(!picture || picture->IsPathCompleted() || picture->GetCurrentPath() != stroke);
        }
    }
};

}  // namespace

TEST_F(StarsTest, StarsJoinToPicturesThatComeAlive) {
    WaitForMenu();
    Play("rocketship_stars");
    app.Run(2);
    Save("moon");
    Trace();
    app.Run(0.8);
    Save("moon-alive");
    app.RunUntil([this] { return bool(app.Find("Star/Shape")); });
    app.Run(1);
    Save("star");
    fingers.Tap("Choose Kite");
    app.Run(1);
    EXPECT_TRUE(app.Find("Kite/Shape")) << "A second tap has chosen what took its place.";
    Save("kite");
    Trace();
    app.Run(0.8);
    Save("kite-alive");
    EXPECT_THAT(ears.Playing(), testing::Contains("space (Music)"));
    fingers.Tap("Choose Fish");
    app.Run(1);
    Trace();
    app.Run(0.8);
    Save("fish-alive");
    LeaveByKey();
}
