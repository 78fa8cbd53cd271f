/*
 * Checks how Files reads, appends and replaces texts by name below one folder, which names it
 * refuses, how it reports failed writes and where its default folder lies. The tests work in a
 * Folder of their own, except the last, which steers the default through environment variables.
 */
#include "engine/base/Files.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "engine/base/Log.h"
#include "tests/Folder.h"

TEST(Files, AppendsReplacesAndReads) {
    const Folder folder;
    Files files(folder / "player");
    EXPECT_EQ(files.length("log.txt"), 0u);
    EXPECT_EQ(files.read("log.txt"), std::nullopt);
    EXPECT_TRUE(files.append("log.txt", "one\n"));
    EXPECT_TRUE(files.append("log.txt", "two\n"));
    EXPECT_EQ(files.read("log.txt"), "one\ntwo\n");
    EXPECT_EQ(files.length("log.txt"), 8u);
    EXPECT_TRUE(files.replace("log.txt", "three"));
    EXPECT_EQ(files.read("log.txt"), "three");
    // Nothing has made a notices folder before, so replace has to create it on the way.
    EXPECT_TRUE(files.replace("notices/3.json", "{}"));
    EXPECT_EQ(files.read("notices/3.json"), "{}");
}

TEST(Files, NoNameLeadsOutOfTheFolder) {
    const Folder folder;
    Files files(folder / "player");
    // This file really lies one level above player. A name that led out would therefore read x
    // instead of nothing, and a write through it would change the x checked at the end.
    Files(folder.path()).append("secret", "x");
    for (const char* name : {"../secret", "/etc/passwd", "a/../../secret", "", ".", "a//b", "..\\secret"}) {
        EXPECT_EQ(files.read(name), std::nullopt) << name;
        EXPECT_FALSE(files.append(name, "y")) << name;
        EXPECT_FALSE(files.replace(name, "y")) << name;
    }
    EXPECT_EQ(Files(folder.path()).read("secret"), "x");
}

TEST(Files, ReportsAFailedWriteOnceAndKeepsTheOldText) {
    const Folder folder;
    Files files(folder.path());
    files.replace("table", "old");
    const FaultCatcher faults;
    {
        const ReadOnly readOnly(folder.path());
        EXPECT_FALSE(files.replace("table", "new"));
        EXPECT_FALSE(files.append("table", "new"));
        EXPECT_EQ(files.read("table"), "old");
    }
    // Two writes have failed, but the second adds no line of its own.
    EXPECT_EQ(std::ranges::count(faults.all(), '\n'), 1) << faults.all();
    EXPECT_TRUE(files.replace("table", "new"));
}

TEST(Files, AreKeptInThePlatformsUsualPlace) {
    setenv("XDG_DATA_HOME", "/somewhere", 1);
    EXPECT_EQ(Files().folder(), "/somewhere/vantra");
    // XDG_DATA_HOME goes before HOME, so it must be gone before HOME can decide.
    unsetenv("XDG_DATA_HOME");
    setenv("HOME", "/home/zoe", 1);
    EXPECT_EQ(Files().folder(), "/home/zoe/.local/share/vantra");
    unsetenv("HOME");
    EXPECT_TRUE(Files().folder().is_absolute()) << "nothing lands in the current folder";
}
