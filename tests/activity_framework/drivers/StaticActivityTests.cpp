/*
 * Runs a static activity from its boot to its end and reads the words its operations say. The
 * rounds a case gives are set between a boot and a finishing operation, and nothing plays until
 * Boot is called. From then on the rounds repeat in order until Finish is called or one of them
 * fails.
 */
#include "activity_framework/Playground.h"
#include "activity_framework/Stage.h"
#include "app/activities/Activity.h"

using namespace Olm_Core::EnvCore::Activities;

namespace {

class StaticActivityTest : public StageTest {
protected:
    Ref<Activity> SetOut(const std::string& rounds) {
        OpenPlayground(app, "",
                       R"({"$type": "StaticActivity",
            "_activityBootOperation": {"$type": "Say", "word": "boot "},
            "_gameLoopOperations": [)" +
                           rounds + R"(],
            "_activityFinishedOperation": {"$type": "Say", "word": "end"}})");
        return app.World().Find<Activity>();
    }
};

}  // namespace

TEST_F(StaticActivityTest, RoundsFollowEachOtherUntilItIsFinished) {
    const auto activity = SetOut(R"({"$type": "Say", "word": "a"}, {"$type": "Say", "word": "b"})");
    const Task<ActivityResult> play = activity->Boot({});
    // The first round already comes with the boot, so three frames make four rounds.
    for (int frame = 0; frame < 3; ++frame) app.Step();
    EXPECT_EQ(story, "boot abab") << "a frame each, though they take no time";

    const ActivityResult result = activity->Finish(ActivityFinishReason::Exited);
    EXPECT_EQ(result.rounds, 4);
    EXPECT_EQ(result.finishReason, ActivityFinishReason::Exited);
    app.Step();
    EXPECT_TRUE(play.IsDone());
    EXPECT_EQ(story, "boot ababend");
}

TEST_F(StaticActivityTest, AFailureEndsIt) {
    // The null step makes the round fail. The failure is logged and becomes the finish reason, and
    // the finishing operation is still played.
    const auto activity = SetOut(R"({"$type": "SequentialOperation", "_subOperations": [null]})");
    app.Expect("Exception during processing of activity");
    EXPECT_EQ(OutcomeOf(app, activity->Boot({})).finishReason, ActivityFinishReason::Exception);
    EXPECT_EQ(story, "boot end");
}
