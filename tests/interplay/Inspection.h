#pragma once
#include "game/hero/PlayerEvent.h"
#include "tests/interplay/Visitor.h"

/// Looks whether the game is still as it should be, whatever has happened to the player before. What is not, the
/// visitor notes.
class Inspection {
public:
    explicit Inspection(Visitor& visitor) : one_(visitor) {}

    /// What there is to see in the lobby and in a match when nothing has happened before. Anything else is noted.
    struct Sights {
        std::set<std::string> lobby, match;
    };
    static inline Sights usual;
    Sights now;

    /// The lobby must still show the last score: that of former matches, or the one that a result has shown.
    void compareScores();
    /// Plays an ordinary match against bots, from the lobby to its result and back.
    void playMatch();
    /// Once the server has been told everything, it must hold what the game shows.
    void comparePurse();
    std::size_t objects();

private:
    using Places = std::vector<std::pair<Ref<PlayerEvent>, vec3>>;

    bool beginMatch();
    Places rivals();
    void tryHero();
    void tryRivals(const Places& before);
    void tryFood();
    void lookAtMatch();
    void endMatch();
    /// Notes what is in sight now, but usually is not.
    void lookAround(std::set<std::string>& here, const std::set<std::string>& usually);

    Visitor& one_;
};
