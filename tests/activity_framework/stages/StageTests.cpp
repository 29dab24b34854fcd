/*
 * Plays whole activities made of tiny levels and checks the order in which their parts speak. The
 * fixture stores levels as JSON templates, opens a playground with an endless activity of three
 * levels, and boots it. Operations of type Say leave their words in the story, so "<a.>" reads as
 * way in, level a begins, level a finishes, way out. The tests then step the app by frames or
 * seconds and compare the story, the task of the boot and the activity's result.
 */
#include "activity_framework/Playground.h"
#include "activity_framework/Stage.h"
#include "activity_framework/stages/Stage.h"
#include "app/activities/Activity.h"

using namespace Olm_Core::EnvCore::Activities;

namespace {

class StagesTest : public StageTest {
protected:
    // TrueCondition is met from the start, so these levels end as soon as they may. A test that
    // needs another ending puts the level again under the same name before it calls Play.
    StagesTest() {
        for (const char* level : {"a", "b", "c"}) PutLevel(level, R"({"$type": "TrueCondition"})");
    }

    // The condition goes into the JSON as it stands, without quotes, so it can be an object or a
    // bare null. Doubled braces are literal ones for fmt.
    void PutLevel(const std::string& name, const std::string& condition) {
        app.Put(name + ".template", fmt::format(R"({{"components": [{{"$type": "DefaultStage",
            "_bootOperation": {{"$type": "Say", "word": "{}"}},
            "_finishOperation": {{"$type": "Say", "word": "."}},
            "_winningConditions": {}}}]}})",
                                                name, condition));
    }

    // Both arguments are raw JSON. The activity has to be looked up after the playground is open
    // and before the boot, because the tests finish it through this reference.
    Task<ActivityResult> Play(const std::string& factory,
                              const std::string& before = R"({"$type": "Say", "word": "<"})") {
        OpenPlayground(app, R"({"name": "End", "components": [{"$type": "EndStageOperation"}]})",
                       fmt::format(R"(
            {{"$type": "StageInstaller"}},
            {{"$type": "EndlessStageActivity", "_levelsCount": 3, "_stageFactory": {},
              "_levelStartOperation": {}, "_levelFinishedOperation": {{"$type": "Say", "word": ">"}}}})",
                                   factory, before));
        activity = app.World().Find<Activity>();
        return activity->Boot({});
    }

    Ref<Activity> activity;
};

// Only two levels are named, so the third of the three takes the default "c", and the fourth
// begins again with "a".
constexpr const char* inOrder =
    R"({"$type": "TemplateStageFactory", "_levelsTemplates": ["a", "b"], "_defaultLevelTemplate": "c"})";

}  // namespace

TEST_F(StagesTest, LevelsFollowEachOtherAndLeaveNothingBehind) {
    const Task<ActivityResult> play = Play(inOrder);
    app.Step();
    // Counted while the endless activity is already running, so the same number 300 levels later
    // shows that finished stages are removed.
    const size_t objects = app.World().CountObjects();
    for (int frame = 0; frame < 3; ++frame) app.Step();
    EXPECT_EQ(story, "<a.><b.><c.><a.><b.>") << "a frame each, though they take no time";
    app.Run(5);
    EXPECT_EQ(app.World().CountObjects(), objects);
    // Five rounds are in the story above, and five seconds at 60 frames, one level each, add 300.
    EXPECT_EQ(activity->Finish(ActivityFinishReason::Exited).rounds, 305);
    app.Step();
    EXPECT_TRUE(play.IsDone());
}

TEST_F(StagesTest, AStageLastsUntilSomebodyEndsIt) {
    PutLevel("a", R"({"$type": "ManualCondition"})");
    const Task<ActivityResult> play = Play(inOrder);
    app.Run(0.1);
    EXPECT_EQ(story, "<a");
    OutcomeOf(app, SafeExecute(app.Find("End")->Find<Operation>(), {}));
    // Running the operation only asks for the end; the stage says its "." in the next frame.
    EXPECT_EQ(story, "<a");
    app.Step();
    // Level b follows in the same breath, so only the beginning of the story is certain.
    EXPECT_THAT(story, testing::StartsWith("<a.>"));

    activity->Finish(ActivityFinishReason::Exited);
    app.Step();
    story.clear();
    const Task<ActivityResult> left = Play(inOrder);
    activity->Finish(ActivityFinishReason::Exited);
    app.Run(0.1);
    EXPECT_TRUE(left.IsDone());
    // Neither "." nor ">" may follow, unlike a level that ends by its condition.
    EXPECT_EQ(story, "<a") << "a stage that is left has no end";
}

TEST_F(StagesTest, NobodyWaitsForTheWayToALevelOnceTheActivityIsFinished) {
    const Task<ActivityResult> play = Play(inOrder, R"({"$type": "SayLater", "word": "late", "frames": 20})");
    activity->Finish(ActivityFinishReason::Exited);
    app.Step();
    EXPECT_TRUE(play.IsDone());
    app.Run(1);
    // The word stands alone: the way in finishes its 20 frames, but no level begins after it.
    EXPECT_EQ(story, "late") << "it plays on by itself";
}

TEST_F(StagesTest, ARandomLevelNeverComesTwiceRunning) {
    const Task<ActivityResult> play =
        Play(R"({"$type": "RandomStageFactory", "_levelsTemplates": ["a", "b", "c"]})");
    app.Run(1);
    EXPECT_THAT(story,
                testing::AllOf(testing::HasSubstr("a"), testing::HasSubstr("b"), testing::HasSubstr("c")));
    // After level a the story has "a.>", and the next level opens with "<", so "a.><a" would be
    // the same level twice in a row.
    for (const char* twice : {"a.><a", "b.><b", "c.><c"}) EXPECT_THAT(story, Not(testing::HasSubstr(twice)));
}

TEST_F(StagesTest, BadDataEndsTheActivityAndIsNamed) {
    // The null becomes the value of the winning conditions, which only the first case reads; the
    // other two fail because their factories have no templates.
    PutLevel("a", "null");
    for (const auto& [factory, error] :
         {std::pair(inOrder, "no winning condition"),
          {R"({"$type": "RandomStageFactory"})", "has no levels"},
          {R"({"$type": "TemplateStageFactory"})", "no template for this level"}}) {
        app.Expect(error);
        EXPECT_EQ(OutcomeOf(app, Play(factory)).finishReason, ActivityFinishReason::Exception);
    }
}
