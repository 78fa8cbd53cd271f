#include "engine/store/Store.h"

#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <csignal>
#include <fstream>
#include <limits>

#include "engine/base/Log.h"
#include "tests/unit/store/Folder.h"

namespace fs = std::filesystem;

/// Transactions in SQLite's log: its frames that end one carry the size of the file after it.
static int transactionsIn(const fs::path& log) {
    std::ifstream in(log, std::ios::binary);
    const std::string bytes((std::istreambuf_iterator<char>(in)), {});
    constexpr std::size_t logHeader = 32, frameHeader = 24, page = 4096;
    int ends = 0;
    for (std::size_t at = logHeader; at + frameHeader + page <= bytes.size(); at += frameHeader + page)
        ends += bytes.compare(at + 4, 4, std::string(4, '\0')) != 0;
    return ends;
}

TEST(Store, KeepsEveryKindExactlyAcrossRuns) {
    const Folder folder;
    const std::string odd("Zoë\0 \"';--\n你好", 18);
    {
        Store store(folder / "new/store");
        store.setInt("whole", std::numeric_limits<std::int64_t>::min());
        store.setFloat("float", 0.1);
        store.setFloat("seven", 7);
        store.setFloat("not a number", std::nan(""));
        store.setText("text", odd);
        store.setText("empty", "");
        store.setText("'; DROP TABLE entries; --", "a key like any other");
    }
    const Store store(folder / "new/store");
    EXPECT_EQ(store.getInt("whole"), std::numeric_limits<std::int64_t>::min());
    EXPECT_EQ(store.getFloat("float"), 0.1);
    EXPECT_EQ(store.getFloat("seven"), 7);
    EXPECT_TRUE(std::isnan(store.getFloat("not a number")));
    EXPECT_EQ(store.getText("text"), odd);
    EXPECT_EQ(store.getText("empty", "other"), "");
    EXPECT_EQ(store.getText("'; DROP TABLE entries; --"), "a key like any other");
}

TEST(Store, AnswersTheDefaultForAnAbsentKeyOrAnotherKind) {
    Store store;
    store.setInt("coins", 7);
    EXPECT_EQ(store.getInt("coins", -1), 7);
    EXPECT_EQ(store.getFloat("coins", -1), -1);
    EXPECT_EQ(store.getText("coins", "none"), "none");
    EXPECT_EQ(store.getInt("diamonds", -1), -1);
    store.setText("coins", "many");  // a key may change its kind
    EXPECT_EQ(store.getInt("coins", -1), -1);
    EXPECT_EQ(store.getText("coins"), "many");
}

TEST(Store, ForgetsWhatWasErased) {
    const Folder folder;
    {
        Store store(folder / "store");
        for (const char* key : {"a", "b", "c"}) store.setInt(key, 1);
        store.save();
        store.erase("a");
        EXPECT_FALSE(store.has("a"));
        EXPECT_TRUE(store.has("b"));
    }
    {
        Store store(folder / "store");
        EXPECT_FALSE(store.has("a"));
        EXPECT_TRUE(store.has("b"));
        store.eraseAll();
        store.setInt("d", 1);
        EXPECT_FALSE(store.has("b"));
    }
    const Store store(folder / "store");
    EXPECT_FALSE(store.has("c"));
    EXPECT_TRUE(store.has("d"));
}

TEST(Store, SavesAFrameInOneTransaction) {
    const Folder folder;
    Store store(folder / "store");
    const int before = transactionsIn(folder / "store-wal");
    for (int i = 0; i < 10'000; ++i) store.setInt("key" + std::to_string(i), i);
    EXPECT_TRUE(store.save());
    EXPECT_EQ(transactionsIn(folder / "store-wal"), before + 1);
    store.setInt("key1", 1);  // nothing new: nothing to write
    EXPECT_TRUE(store.save());
    EXPECT_EQ(transactionsIn(folder / "store-wal"), before + 1);
}

/// A game whose every frame writes its number under many keys, and tells it when the frame is saved.
[[noreturn]] static void writeFrames(const fs::path& file, int tell) {
    Store store(file);
    for (std::int64_t frame = store.getInt("0") + 1;; ++frame) {
        for (int i = 0; i < 50; ++i) store.setInt(std::to_string(i), frame);
        store.setText("text", std::string(static_cast<std::size_t>(frame % 50) * 200, 'x'));
        store.save();
        if (write(tell, &frame, sizeof frame) != sizeof frame) _exit(1);
    }
}

TEST(Store, LosesAtMostTheLastFrameWhenKilled) {
    const Folder folder;
    std::int64_t saved = 0;
    for (int round = 0; round < 40; ++round) {
        int pipes[2];
        ASSERT_EQ(pipe(pipes), 0);
        const pid_t game = fork();
        if (game == 0) writeFrames(folder / "store", pipes[1]);
        close(pipes[1]);
        // Killed at another moment each time: after some frames, and a part of the next.
        for (int frame = 0; frame <= round % 7; ++frame) ASSERT_GT(read(pipes[0], &saved, sizeof saved), 0);
        usleep(static_cast<useconds_t>(round * 97 % 1000));
        kill(game, SIGKILL);
        waitpid(game, nullptr, 0);
        while (read(pipes[0], &saved, sizeof saved) > 0) continue;
        close(pipes[0]);

        const FaultCatcher faults;
        const Store store(folder / "store");
        const std::int64_t found = store.getInt("0");
        EXPECT_TRUE(found == saved || found == saved + 1) << found << " after " << saved;
        for (int i = 1; i < 50; ++i) ASSERT_EQ(store.getInt(std::to_string(i)), found) << "half a frame";
        EXPECT_EQ(store.getText("text").size(), static_cast<std::size_t>(found % 50) * 200);
        EXPECT_EQ(faults.all(), "");
    }
}

TEST(Store, KeepsADamagedFileAsideAndBeginsANewOne) {
    const Folder folder;
    const auto damage = [&](std::streamoff from, int size) {
        std::fstream file(folder / "store", std::ios::binary | std::ios::in | std::ios::out);
        file.seekp(from);
        file << std::string(static_cast<std::size_t>(size), '?');
    };
    struct Case {
        std::streamoff from;
        int size;
    };
    int kept = 0;
    for (const Case& c : {Case{0, 100}, Case{4096, 200}, Case{3 * 4096, 4096}}) {
        {
            Store store(folder / "store");
            for (int i = 0; i < 1000; ++i) store.setText("key" + std::to_string(i), "some twenty letters.");
        }
        damage(c.from, c.size);
        const FaultCatcher faults;
        {
            Store store(folder / "store");
            EXPECT_FALSE(store.has("key1"));
            store.setInt("coins", 5);
        }
        EXPECT_EQ(Store(folder / "store").getInt("coins"), 5);
        const std::string aside = (folder / "store.damaged").string() + (++kept == 1 ? "" : std::to_string(kept));
        EXPECT_TRUE(fs::exists(aside));
        EXPECT_NE(faults.all().find(aside), std::string::npos);
        EXPECT_EQ(std::ranges::count(faults.all(), '\n'), 1) << faults.all();
    }
}

/// Files may not grow past a size, as on a disk that is full.
class FullDisk {
public:
    explicit FullDisk(rlim_t size) {
        getrlimit(RLIMIT_FSIZE, &before_);
        const rlimit full{size, before_.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &before_); }

private:
    rlimit before_{};
};

TEST(Store, KeepsItsValuesUntilAFullDiskHasRoom) {
    std::signal(SIGXFSZ, SIG_IGN);
    const Folder folder;
    {
        Store store(folder / "store");
        store.setInt("coins", 5);
        ASSERT_TRUE(store.save());
        const FaultCatcher faults;
        {
            const FullDisk full(64 * 1024);
            store.setText("long", std::string(200'000, 'x'));
            for (int frame = 0; frame < 60; ++frame) {
                store.setInt("coins", frame);
                EXPECT_FALSE(store.save());
            }
        }
        EXPECT_EQ(std::ranges::count(faults.all(), '\n'), 1) << faults.all();
        EXPECT_EQ(store.getInt("coins"), 59);
        EXPECT_TRUE(store.save());
    }
    const Store store(folder / "store");
    EXPECT_EQ(store.getInt("coins"), 59);
    EXPECT_EQ(store.getText("long").size(), 200'000u);
}

TEST(Store, ReadsAFolderThatItCannotWriteAndSavesOnceItCan) {
    const Folder folder;
    {
        Store store(folder / "store");
        store.setInt("coins", 5);
        store.setInt("level", 3);
    }
    {
        const FaultCatcher faults;
        std::optional<ReadOnly> readOnly(folder.path());
        Store store(folder / "store");
        EXPECT_EQ(store.getInt("coins"), 5);
        store.setInt("coins", 6);
        store.erase("level");
        EXPECT_FALSE(store.save());
        EXPECT_FALSE(store.save());
        EXPECT_EQ(std::ranges::count(faults.all(), '\n'), 1) << faults.all();
        readOnly.reset();
        EXPECT_TRUE(store.save());
    }
    const Store store(folder / "store");
    EXPECT_EQ(store.getInt("coins"), 6);
    EXPECT_FALSE(store.has("level"));
}
