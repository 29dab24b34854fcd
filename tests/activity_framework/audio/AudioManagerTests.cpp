#include "activity_framework/Stage.h"
#include "support/Ears.h"

namespace {

// With the channels that the app is delivered with.
class AudioManagerTest : public StageTest {
protected:
    Task<> Play(const std::string& operation) {
        app.UseOwnContent();
        Set(R"({"name": "Activity", "components": [{"$type": "ObjectContext"}, {"$type": "AudioInstaller"}],
                "children": [{"template": "AudioManager"}, )" +
            Stage(operation) + "]}");
        return Begin();
    }
};

}  // namespace

TEST_F(AudioManagerTest, MusicPlaysOnAndAnEffectIsWaitedFor) {
    Ears ears(app);
    EXPECT_TRUE(Play(R"({"$type": "MusicOperation", "_music": "audio/songs/farm"})").IsDone());
    app.Run(0.2);
    EXPECT_GT(ears.Loudness(), 0);

    const Task<> pop =
        Play(R"({"$type": "SfxOperation", "_sfx": "audio/sounds/pop", "_minPitch": 2, "_maxPitch": 3})");
    app.Run(0.05);
    EXPECT_FALSE(pop.IsDone());
    app.Run(2);
    EXPECT_TRUE(pop.IsDone());
    EXPECT_TRUE(Play(R"({"$type": "RandomSfxOperation"})").IsDone()) << "nothing to play";
}
