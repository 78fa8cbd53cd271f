/*
 * Checks that the store gathers the writes of a frame into one transaction, and that a killed game
 * loses at most one frame.
 */
#include "engine/store/Store.h"

#include <algorithm>

#include "bench/Bench.h"
#include "tests/Folder.h"
#include "tests/unit/store/Witness.h"

/// Measures counts, not times: what the file contains after a busy frame, and after games that were killed.
void benchStore(Bench& bench) {
    const Folder folder;
    {
        Store store(folder / "busy");
        // Taken after opening, so that what the opening itself wrote does not count.
        const int before = transactionsIn(folder / "busy-wal");
        for (int i = 0; i < 10'000; ++i) store.setInt("key" + std::to_string(i), i);
        store.save();
        bench.report("transactions for 10,000 writes in a frame", transactionsIn(folder / "busy-wal") - before, 1);
    }
    bench.require(Store(folder / "busy").getInt("key9999") == 9999, "10,000 values stored");

    std::int64_t lost = 0;
    bool whole = true;
    for (int round = 0; round < 100; ++round) {
        // Varies the moment of the kill: round 11 passes 5 and 67. All rounds use the same file,
        // so each goes on from what the last kill left.
        const std::int64_t begun = DoomedGame(folder / "killed").kill(1 + round % 7, round * 97 % 1000) + 1;
        const std::int64_t found = DoomedGame::frameIn(Store(folder / "killed"));
        whole = whole && found > 0;
        lost = std::max(lost, begun - found);
    }
    bench.require(whole, "every frame in the store is whole");
    bench.report("frames lost by a game killed at any moment", static_cast<double>(lost), 1);
}
