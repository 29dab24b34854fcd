/*
 * Checks that preferences survive kills, damaged files and places that cannot be written. Most
 * tests write through one object and read back through a fresh one over the same path, so that
 * only what reached the disk counts. The replaced sync call below serves the whole test program
 * and takes notes only while a path is being watched.
 */
#include <cmath>

#include <gtest/gtest.h>
#include <signal.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include "platform/base/Files.h"
#include "platform/runtime/Preferences.h"
#include "support/TestApp.h"

// Stands in for the system's own, and notes what a power cut at this moment would leave.
static std::vector<std::string> textsBeforeSync;
// While this is empty the sync function notes nothing, so a test that sets it has to clear it
// again.
static std::filesystem::path watched;
extern "C" int fdatasync(int) {
    if (!watched.empty()) textsBeforeSync.push_back(ReadFile(watched).value_or("none"));
    return 0;
}

TEST(PreferencesTest, TheNewTextIsOnTheDiskBeforeItReplacesTheOldOne) {
    const TestFolder folder;
    watched = folder.Path() / "preferences.json";
    Preferences preferences(watched);
    preferences.SetInt("stars", 1);
    const std::string before = ReadFile(watched).value();
    preferences.SetInt("stars", 2);
    // At the first sync there is no file yet, and at the second the file still holds the text with
    // one star. So the new text is synced before it appears under the real name.
    EXPECT_EQ(textsBeforeSync, (std::vector<std::string>{"none", before}));
    watched.clear();
}

TEST(PreferencesTest, OutliveAKillRightBehindTheWriteAndInTheMiddleOfOne) {
    const TestFolder folder;
    const std::filesystem::path file = folder.Path() / "data/preferences.json";
    const pid_t child = fork();
    if (child == 0) {
        Preferences preferences(file);
        preferences.SetText("name", "Élodie");
        preferences.SetInt("stars", 1);
        // The loop has no end, so the child never returns into the test runner and has to be
        // killed.
        for (int i = 2;; ++i) preferences.SetInt("stars", i);
    }
    while (!std::filesystem::exists(file) || Preferences(file).FindInt("stars").value_or(0) < 50) usleep(100);
    // This signal cannot be caught, so the child may stop in the middle of a save. A count of 50
    // or more was already read from the disk, and what is found later must not fall behind it.
    kill(child, SIGKILL);
    // The child must be gone before the file is judged, or it could still be writing.
    waitpid(child, nullptr, 0);

    const Preferences read(file);
    EXPECT_EQ(read.FindText("name"), "Élodie");
    EXPECT_GE(read.FindInt("stars").value_or(0), 50);

    struct stat facts = {};
    stat(file.c_str(), &facts);
    // Only the owner may read or write the file, and only the owner may enter the folder, which
    // the preferences had to create themselves.
    EXPECT_EQ(facts.st_mode & 0777, 0600u);
    stat(file.parent_path().c_str(), &facts);
    EXPECT_EQ(facts.st_mode & 0777, 0700u);
}

TEST(PreferencesTest, KeepTheKindOfAValueAndSetADamagedFileAside) {
    const TestFolder folder;
    const std::filesystem::path file = folder.Path() / "preferences.json";
    {
        Preferences preferences(file);
        // A whole number set as a float must come back as a float and not turn into an int.
        preferences.SetFloat("volume", 2);
        preferences.SetText("empty", "");
        // JSON has no way to write this value, and it must not make the rest of the file
        // unreadable.
        preferences.SetFloat("average", NAN);
    }
    const Preferences read(file);
    EXPECT_EQ(read.FindFloat("volume"), 2.0f);
    EXPECT_EQ(read.FindInt("volume"), std::nullopt);
    EXPECT_EQ(read.FindText("empty"), "");

    // The first text breaks off, while the second is sound JSON but a list instead of an object.
    for (const char* damaged : {"{ \"volume\": ", "[2]"}) {
        WriteFile(file, damaged);
        EXPECT_FALSE(Preferences(file).Has("volume"));
        // Removing succeeds only if the file was there, so this checks that it was set aside and
        // clears the way for the next round.
        EXPECT_TRUE(std::filesystem::remove(file.string() + ".damaged"));
    }
}

TEST(PreferencesTest, PlayOnWhenNothingCanBeWrittenAndTryAgain) {
    TestApp app;
    const TestFolder folder;
    const std::filesystem::path file = folder.Path() / "data/preferences.json";
    // A plain file stands where the folder should be, so saving fails until it is removed.
    WriteFile(folder.Path() / "data", "in the way");
    Preferences preferences(file);
    app.Expect("Could not write " + file.string());
    preferences.SetInt("stars", 3);
    preferences.SetInt("moons", 1);
    EXPECT_EQ(preferences.FindInt("stars"), 3);

    std::filesystem::remove(folder.Path() / "data");
    // The value is the same as before, yet it must be written, because the earlier save failed.
    // The moons come along, as the whole text is saved.
    preferences.SetInt("stars", 3);
    EXPECT_EQ(Preferences(file).FindInt("moons"), 1);
}

TEST(PreferencesTest, WhatCannotBeReadMakesWayForTheNextSave) {
    const TestFolder folder;
    const std::filesystem::path file = folder.Path() / "preferences.json";
    // A folder with something in it lies where the file should be. The second round finds the one
    // set aside in the first still there, and that one must give way too.
    for (int time = 1; time <= 2; ++time) {
        std::filesystem::remove(file);
        WriteFile(file / "a file in it", "");
        Preferences preferences(file);
        preferences.SetInt("stars", time);
        EXPECT_EQ(Preferences(file).FindInt("stars"), time);
        EXPECT_TRUE(std::filesystem::exists(file.string() + ".damaged/a file in it"));
    }

    TestApp app;
    const std::filesystem::path circle = folder.Path() / "circle";
    // The link points to itself, so no path through it can be resolved, neither to read nor to
    // write. The values then live on in memory only.
    std::filesystem::create_symlink(circle, circle);
    Preferences lost(circle / "preferences.json");
    app.Expect("Could not write");
    lost.SetInt("stars", 3);
    EXPECT_EQ(lost.FindInt("stars"), 3);
}
