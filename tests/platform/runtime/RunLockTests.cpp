/*
 * Checks that a lock on a data folder keeps a second one out for as long as the first object
 * lives, and that a folder which cannot be used blocks nobody.
 */
#include <gtest/gtest.h>
#include <sys/stat.h>

#include "platform/runtime/RunLock.h"
#include "support/TestApp.h"

TEST(RunLockTest, OneAppRunsOverADataFolder) {
    const TestFolder folder;
    const std::filesystem::path data = folder.Path() / "tindle";
    {
        const RunLock first(data);
        EXPECT_FALSE(first.IsTaken());
        // The first lock is still held here, and the same process counts as a rival too. It goes
        // at the closing brace, after which the folder is free again.
        EXPECT_TRUE(RunLock(data).IsTaken());
    }
    EXPECT_FALSE(RunLock(data).IsTaken());
    struct stat facts = {};
    stat(data.c_str(), &facts);
    EXPECT_EQ(facts.st_mode & 0777, 0700u);
}

TEST(RunLockTest, AFolderOfNoUseHoldsNobodyBack) {
    const TestFolder folder;
    const std::filesystem::path circle = folder.Path() / "circle";
    std::filesystem::create_symlink(circle, circle);
    // A link to itself can never become a folder, and this must not be mistaken for another app
    // running.
    EXPECT_FALSE(RunLock(circle).IsTaken());
    EXPECT_FALSE(RunLock(circle / "tindle").IsTaken());
}
