/*
 * Times our contacts against a Box2D world, first for one match and then for ten in one arena, and
 * checks afterwards that both found the same.
 */
#include "bench/PeerMatch.h"

void benchContacts(Bench& bench) {
    const auto measure = [&bench](int size, int steps, std::string_view name, double bar) {
        PeerMatch match(size);
        bench.compare(
            name, bar, [&] { match.play(); }, [&] { match.playPeer(); }, steps, [&] { match.prepare(); });
        match.check(bench);
    };
    measure(1, 4001, "contacts of a match, to a Box2D world", 0.25);
    measure(10, 1001, "contacts of ten matches in one, to a Box2D world", 0.4);
}
