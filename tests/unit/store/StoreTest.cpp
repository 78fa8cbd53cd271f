/*
 * Checks the store both through its own calls and through the files it leaves: values and kinds
 * across runs, transactions, and what survives a kill, damage, a full disk, a read-only folder or
 * a second opener. A typical test closes a Store by ending its scope, which also saves what is
 * still waiting, and then judges the result with a new Store on the same path. FaultCatcher
 * collects the reported lines, so that a lasting trouble can be seen to give one line and not one
 * per attempt.
 */
#include "engine/store/Store.h"

#include <gtest/gtest.h>
#include <sqlite3.h>
#include <sys/mount.h>

#include <algorithm>
#include <cmath>
#include <fstream>
#include <limits>
#include <optional>
#include <thread>

#include "engine/base/Log.h"
#include "tests/Folder.h"
#include "tests/FullDisk.h"
#include "tests/unit/store/Witness.h"

namespace fs = std::filesystem;

TEST(Store, KeepsEveryKindExactlyAcrossRuns) {
    const Folder folder;
    // The length is given because a C string would end at the zero byte. In UTF-8 Zoë takes 4
    // bytes, the part from the zero to the line feed 8 and the last two characters 6, which makes
    // 18.
    const std::string odd("Zoë\0 \"';--\n你好", 18);
    {
        Store store(folder / "new/store");
        store.setInt("whole", std::numeric_limits<std::int64_t>::min());
        store.setFloat("float", 0.1);
        // A whole number must not turn into the kind int in the file, or getFloat would return its
        // default after the reload.
        store.setFloat("seven", 7);
        // SQLite itself turns a bound NaN into NULL, yet the key must still read as NaN in the
        // next run.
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
    // The default differs from the stored text, so an empty text can be told from an absent key.
    EXPECT_EQ(store.getText("empty", "other"), "");
    EXPECT_EQ(store.getText("'; DROP TABLE entries; --"), "a key like any other");
}

TEST(Store, ReturnsTheDefaultForAnAbsentKeyOrAnotherKind) {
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

TEST(Store, ErasesAKey) {
    const Folder folder;
    {
        Store store(folder / "store");
        for (const char* key : {"a", "b"}) store.setInt(key, 1);
        // Puts both keys into the file first, so that the erase has to remove a written entry and
        // not just one that is still waiting.
        store.save();
        store.erase("a");
        EXPECT_FALSE(store.has("a"));
        EXPECT_TRUE(store.has("b"));
    }
    const Store store(folder / "store");
    EXPECT_FALSE(store.has("a"));
    EXPECT_TRUE(store.has("b"));
}

TEST(Store, SavesAFrameInOneTransaction) {
    const Folder folder;
    Store store(folder / "store");
    // Opening the store may have written transactions of its own, so the later counts are taken
    // relative to this one.
    const int before = transactionsIn(folder / "store-wal");
    for (int i = 0; i < 10'000; ++i) store.setInt("key" + std::to_string(i), i);
    EXPECT_TRUE(store.save());
    EXPECT_EQ(transactionsIn(folder / "store-wal"), before + 1);
    store.setInt("key1", 1);  // nothing new: nothing to write
    EXPECT_TRUE(store.save());
    EXPECT_EQ(transactionsIn(folder / "store-wal"), before + 1);
}

TEST(Store, LosesAtMostTheLastFrameWhenKilled) {
    const Folder folder;
    const FaultCatcher faults;
    for (int round = 0; round < 40; ++round) {
        // Spreads the kills over different moments of a save: 1 to 7 frames, then 0 to 999
        // microseconds. Round 11, for example, waits for 5 frames and 67 microseconds more. The
        // file stays the same in all rounds, so each game goes on from the frame it finds.
        const std::int64_t saved = DoomedGame(folder / "store").kill(1 + round % 7, round * 97 % 1000);
        const std::int64_t found = DoomedGame::frameIn(Store(folder / "store"));
        // A frame is reported only after its save, so the game can die with one saved frame that
        // it has not told. A mixture of two frames comes back as −1 and fails here.
        EXPECT_TRUE(found == saved || found == saved + 1) << found << " after " << saved;
    }
    EXPECT_EQ(faults.all(), "");
}

TEST(Store, SetsADamagedFileAsideAndStartsANewOne) {
    const Folder folder;
    const auto damage = [&](std::streamoff from, int size) {
        // Opening with in and out together keeps the content, whereas out alone would empty the
        // file.
        std::fstream file(folder / "store", std::ios::binary | std::ios::in | std::ios::out);
        file.seekp(from);
        file << std::string(static_cast<std::size_t>(size), '?');
    };
    struct Case {
        std::streamoff from;
        int size;
    };
    int kept = 0;
    // With pages of 4096 bytes these hit SQLite's file header, the start of the second page and
    // the whole fourth page.
    for (const Case& c : {Case{0, 100}, Case{4096, 200}, Case{3 * 4096, 4096}}) {
        {
            Store store(folder / "store");
            for (int i = 0; i < 1000; ++i) store.setText("key" + std::to_string(i), "some twenty letters.");
        }
        damage(c.from, c.size);
        const FaultCatcher faults;
        {
            Store store(folder / "store");
            // The 1000 keys were written after the last start, so no state kept from a start can
            // bring them back.
            EXPECT_FALSE(store.has("key1"));
            store.setInt("coins", 5);
        }
        EXPECT_EQ(Store(folder / "store").getInt("coins"), 5);
        // The names run store.damaged, store.damaged2, store.damaged3, so a file set aside earlier
        // is not overwritten.
        const std::string aside = (folder / "store.damaged").string() + (++kept == 1 ? "" : std::to_string(kept));
        EXPECT_TRUE(fs::exists(aside));
        EXPECT_NE(faults.all().find(aside), std::string::npos);
        EXPECT_EQ(std::ranges::count(faults.all(), '\n'), 1) << faults.all();
    }
}

TEST(Store, RestoresTheStateOfTheLastStartWhenItsFileIsDamagedOrEmpty) {
    // The file is emptied, cut within its header, or cut within its second page. The name of 9000
    // letters is longer than two pages.
    for (const auto size : {0, 50, 5000}) {
        const Folder folder;
        const FaultCatcher faults;
        Store(folder / "store").setText("name", std::string(9000, 'a'));
        Store(folder / "store").setInt("coins", 5);  // this start has found the name
        fs::resize_file(folder / "store", static_cast<std::uintmax_t>(size));
        // The second start shows that the restored state is in the file again and that the damage
        // is not reported twice.
        for (int start = 0; start < 2; ++start) {
            const Store store(folder / "store");
            EXPECT_EQ(store.getText("name").size(), 9000u) << size;
            EXPECT_FALSE(store.has("coins"));
        }
        // An empty file is restored without a report.
        EXPECT_EQ(std::ranges::count(faults.all(), '\n'), size == 0 ? 0 : 1) << faults.all();
    }
}

TEST(Store, KeepsEverythingWhenItsFileIsDamagedWhileOpen) {
    const Folder folder;
    const FaultCatcher faults;
    {
        Store store(folder / "store");
        for (int i = 0; i < 30000; ++i) store.setText("key" + std::to_string(i), std::string(200, 'a'));
    }
    {
        Store store(folder / "store");
        {
            std::fstream file(folder / "store", std::ios::binary | std::ios::in | std::ios::out);
            file.seekp(4096);
            // Overwrites everything behind the first page, while the store has the file open.
            file << std::string(static_cast<std::size_t>(fs::file_size(folder / "store")) - 4096, '?');
        }
        // Changes 600 keys spread over some 6 MB, so that the save has to work on damaged pages.
        for (int i = 0; i < 30000; i += 50) store.setText("key" + std::to_string(i), "b");
        store.save();
        store.setInt("coins", 5);
    }
    const Store store(folder / "store");
    EXPECT_EQ(store.getInt("coins"), 5);
    // This key was not set again after the damage, so its length shows that untouched values
    // survive too.
    EXPECT_EQ(store.getText("key1").size(), 200u);
    EXPECT_EQ(store.getText("key50"), "b");
}

TEST(Store, LeavesAnotherGamesFileAlone) {
    const Folder folder;
    Store(folder / "store").setInt("coins", 5);
    // An optional lets the thread below close this store at a chosen moment.
    std::optional<Store> first(folder / "store");
    EXPECT_FALSE(first->isTaken());
    const FaultCatcher faults;
    EXPECT_TRUE(Store(folder / "store").isTaken());
    EXPECT_EQ(faults.all(), "");
    std::thread closing([&] {  // a game that closes may take a moment
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
        first.reset();
    });
    // The first store usually still holds the file here, so opening has to wait for it instead of
    // giving up at once.
    const Store second(folder / "store");
    closing.join();
    EXPECT_FALSE(second.isTaken());
    EXPECT_FALSE(second.isBehind()) << "the first game has saved everything";
}

TEST(Store, KeepsItsValuesUntilAFullDiskHasRoom) {
    const Folder folder;
    {
        Store store(folder / "store");
        store.setInt("coins", 5);
        ASSERT_TRUE(store.save());
        const FaultCatcher faults;
        {
            // The text of 200,000 bytes does not fit into these 65,536. It stays unsaved, so all
            // 60 saves fail, though the coins alone are small.
            const FullDisk full(64 * 1024);
            store.setText("long", std::string(200'000, 'x'));
            for (int frame = 0; frame < 60; ++frame) {
                store.setInt("coins", frame);
                EXPECT_FALSE(store.save());
            }
        }
        EXPECT_EQ(std::ranges::count(faults.all(), '\n'), 1) << faults.all();
        EXPECT_EQ(store.getInt("coins"), 59);
        // The full disk has ended with its scope, and the same store now writes what it had kept.
        EXPECT_TRUE(store.save());
    }
    const Store store(folder / "store");
    EXPECT_EQ(store.getInt("coins"), 59);
    EXPECT_EQ(store.getText("long").size(), 200'000u);
}

/// Only root can make so small a disk.
TEST(Store, GrowsOnANearlyFullDiskBeforeItsLogTakesTheLastRoom) {
    const Folder folder;
    if (mount("none", folder.path().c_str(), "tmpfs", 0, "size=400k") != 0) GTEST_SKIP() << "needs root";
    int failed = 0;
    {
        const FaultCatcher faults;
        Store store(folder / "store");
        for (int i = 0; i < 2000; ++i) {
            // The number of keys grows from 5 to 204, as 5 + 1999 / 10 is 204. At 400 letters
            // each, at most 81,600 bytes are current, but 800,000 are written in all, twice what
            // the disk holds. The saves succeed only if the room of the log is used again.
            store.setText(std::to_string(i % (5 + i / 10)), std::string(400, static_cast<char>('a' + i % 26)));
            failed += !store.save();
        }
    }
    // The store has to be closed by now, because an open file would keep the folder from being
    // unmounted.
    EXPECT_EQ(umount(folder.path().c_str()), 0);
    EXPECT_EQ(failed, 0);
}

/// What is behind is asked for at the server.
TEST(Store, KnowsAtTheNextStartWhatTheLastGameCouldNotSave) {
    const Folder folder;
    // Each call is a start of its own, which can change what the next one reports.
    const auto start = [&] { return Store(folder / "store").isBehind(); };
    EXPECT_TRUE(start()) << "everything may be lost";
    Store(folder / "store").setInt("coins", 5);
    EXPECT_FALSE(start());
    {
        const FaultCatcher faults;
        std::optional<Store> store(folder / "store");
        const FullDisk full(1);
        store->setInt("coins", 6);
        EXPECT_FALSE(store->save());
        EXPECT_TRUE(store->isFailing());
        // Closes the store while the disk is still full. At the end of the block full would go
        // first, being declared later, and the store could then save after all.
        store.reset();
    }
    // Only the first start after the failed save is told of it.
    EXPECT_TRUE(start());
    EXPECT_FALSE(start());
    fs::resize_file(folder / "store", 0);
    const Store restored(folder / "store");
    // The 6 never reached the file, so the restored state has the 5, and a restored state counts
    // as behind.
    EXPECT_EQ(restored.getInt("coins"), 5);
    EXPECT_TRUE(restored.isBehind());
}

TEST(Store, ReadsTheFilesOfAKilledGameInAReadOnlyFolder) {
    const Folder folder;
    const std::int64_t saved = DoomedGame(folder / "store").kill(5, 500);
    // Without the log that the killed game left, the test would show nothing, as a proper close
    // normally removes it.
    ASSERT_TRUE(fs::exists(folder / "store-wal"));
    const FaultCatcher faults;
    const ReadOnly readOnly(folder.path());
    EXPECT_GE(DoomedGame::frameIn(Store(folder / "store")), saved);
}

TEST(Store, KeepsAdditionsOfALaterVersionAndReportsWhatItCannotSave) {
    const Folder folder;
    // Changes the file through a connection of its own, so no Store may be open meanwhile. A
    // failed ASSERT leaves only this lambda, not the test.
    const auto change = [&](const char* sql) {
        sqlite3* file = nullptr;
        ASSERT_EQ(sqlite3_open((folder / "store").c_str(), &file), SQLITE_OK);
        EXPECT_EQ(sqlite3_exec(file, sql, nullptr, nullptr, nullptr), SQLITE_OK) << sqlite3_errmsg(file);
        sqlite3_close(file);
    };
    Store(folder / "store").setInt("coins", 5);
    change("ALTER TABLE entries ADD COLUMN since; UPDATE entries SET since = 7");
    Store(folder / "store").setInt("coins", 6);
    EXPECT_EQ(Store(folder / "store").getInt("coins"), 6);
    // The insert fails if saving the 6 has replaced the whole row and lost its since, because kept
    // takes no NULL.
    change("CREATE TABLE kept(since NOT NULL); INSERT INTO kept SELECT since FROM entries");

    change("DROP TABLE entries; CREATE VIEW entries AS SELECT 'coins' AS key, 7 AS value");  // a view is read-only
    const FaultCatcher faults;
    Store store(folder / "store");
    EXPECT_EQ(store.getInt("coins"), 7);
    store.setInt("coins", 8);
    EXPECT_FALSE(store.save());
}

TEST(Store, ReadsAReadOnlyFolderAndSavesOnceItCanWrite) {
    const Folder folder;
    {
        Store store(folder / "store");
        store.setInt("coins", 5);
        store.setInt("level", 3);
    }
    {
        const FaultCatcher faults;
        // An optional, so that the folder can become writable again while the store stays open.
        std::optional<ReadOnly> readOnly(folder.path());
        Store store(folder / "store");
        EXPECT_EQ(store.getInt("coins"), 5);
        store.setInt("coins", 6);
        store.erase("level");
        EXPECT_FALSE(store.save());
        EXPECT_FALSE(store.save());
        EXPECT_EQ(std::ranges::count(faults.all(), '\n'), 1) << faults.all();
        readOnly.reset();
        // Both the new value and the erased key have waited through two failed saves and must
        // reach the file now.
        EXPECT_TRUE(store.save());
    }
    const Store store(folder / "store");
    EXPECT_EQ(store.getInt("coins"), 6);
    EXPECT_FALSE(store.has("level"));
}
