#include "activity_framework/base/Operation.h"
#include "platform/sound/Sound.h"
#include "presentation/audio/AudioApp.h"
#include "support/Outcome.h"

using Olm_Core::Templates::Base::Operations::Operation;

namespace {

struct AudioOperationTest : testing::Test, Olm_Core::Audio::AudioApp {
    Task<> Play(const std::string& operation, CancellationToken ct = {}) {
        const std::string name = fmt::format("Operation {}", ++count);
        app.Put(name + ".template", R"({"components": [)" + operation + "]}");
        return activity->Copy(Load<Template>(name)->Root())->Find<Operation>()->Execute(std::move(ct));
    }

    int count = 0;
};

constexpr const char* pop = R"({"_audioConfig": "New", "_audioIndex": 0})";  // 0.2 seconds

std::string Queue(const std::string& sounds, bool isLoop) {
    return fmt::format(
        R"({{"$type": "PlayQueuedAudioOperation", "_audioDataList": [{}], "_isLoopQueue": {}}})", sounds,
        isLoop);
}

}  // namespace

TEST_F(AudioOperationTest, AQueueEndsWithItsLastSound) {
    struct Case {
        double cancelled;  // seconds from the start
        bool isLoop;
        TaskStatus end;
    };
    for (const Case& each : {Case{0.1, false, TaskStatus::Cancelled},
                             {0.35, false, TaskStatus::Completed},
                             {0.35, true, TaskStatus::Cancelled},
                             {2, false, TaskStatus::Completed}}) {
        const CancellationSource source;
        const Task<> queue = Play(Queue(std::string(pop) + ", " + pop, each.isLoop), source.Token());
        app.Run(each.cancelled);
        EXPECT_EQ(queue.IsDone(), each.cancelled > 1);
        source.Cancel();
        app.Run(0.1);
        EXPECT_EQ(queue.Status(), each.end);
        EXPECT_THAT(ears.Playing(), testing::IsEmpty());
    }
}

TEST_F(AudioOperationTest, AQueueWithoutSoundsLeavesTheFrameAlone) {
    const CancellationSource source;
    const Task<> queue = Play(Queue("{}", true), source.Token());
    app.Run(0.1);
    EXPECT_FALSE(queue.IsDone());
    source.Cancel();
    app.Step();
    EXPECT_TRUE(queue.IsDone());
}

TEST_F(AudioOperationTest, APitchIsThatOfOneSoundOnly) {
    const auto pitch = [&](float wanted) {
        const Task<> run = Play(fmt::format(R"({{"$type": "PlayPitchedAudioOperation", "_audioData": {},
            "_minPitch": {}, "_maxPitch": {}, "_awaitForPlayback": true}})",
                                            pop, wanted, wanted));
        app.RunUntil([&] { return !The<platform::Sound>().Playing().empty(); });
        const float heard = The<platform::Sound>().Playing().front()->Pitch();
        OutcomeOf(app, run);
        return heard;
    };
    EXPECT_EQ(pitch(2), 2);
    EXPECT_EQ(pitch(1), 1);
    EXPECT_TRUE(Play(R"({"$type": "PlayPitchedAudioOperation", "_awaitForPlayback": true})").IsDone());
}
