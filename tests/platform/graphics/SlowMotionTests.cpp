#include <gtest/gtest.h>

#include "platform/graphics/SlowMotion.h"

using namespace platform;

TEST(SlowMotionTest, StepsAreHalfAPixelAndNeighboursCatchUpWithANewcomer) {
    SlowMotion motion;
    const char train = 't', smoke = 's';
    const auto show = [&](const char& thing, float x, uint64_t look = 1) {
        const std::span<const Vector2> held = motion.HoldBack(&thing, look, {{x, 0}});
        return held.empty() ? x : held[0].x;
    };
    EXPECT_EQ(show(train, 1), 1.0f);
    motion.EndPicture();
    EXPECT_EQ(show(train, 1.2f), 1.2f) << "behind its own arrival";
    motion.EndPicture();
    EXPECT_EQ(show(train, 1.4f), 1.2f);
    motion.EndPicture();
    EXPECT_EQ(show(train, 1.8f), 1.8f);
    motion.EndPicture();
    EXPECT_EQ(show(train, 2.0f), 1.8f);
    EXPECT_EQ(show(smoke, 5.2f), 5.2f);
    motion.EndPicture();
    EXPECT_EQ(show(train, 2.1f), 2.1f);
    EXPECT_EQ(show(smoke, 5.3f), 5.3f) << "no gap is left between them";
    motion.EndPicture();
    EXPECT_EQ(show(train, 2.3f), 2.1f);
    motion.EndPicture();
    EXPECT_EQ(show(train, 2.3f), 2.3f) << "what rests lies where it belongs";
    motion.EndPicture();
    EXPECT_EQ(show(train, 2.5f, 2), 2.5f) << "what looks otherwise is painted anyway";
}
