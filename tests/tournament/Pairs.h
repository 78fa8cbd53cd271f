#pragma once
#include <bitset>
#include <map>
#include <vector>

#include "game/data/ESkillType.h"
#include "game/hero/PlayerEvent.h"

/// Which two skills have met in one hero yet, of all that the offers of some arena can bring together: the one that was
/// known before, and the one that came after it. Some weapons behave in another way the other way round.
class Pairs {
public:
    Pairs();
    /// Teaches a hero as many skills as it may have at its highest level, each from what would be offered to it then,
    /// and first of all those that have not met yet.
    void teach(PlayerEvent& hero);
    std::size_t left() const;
    /// Some of those.
    std::string text() const;

private:
    using Skills = std::vector<int>;
    static bool isOffered(int skill, const Skills& known);
    void learn(PlayerEvent& hero, int skill);
    /// Of those on offer, the one that has met the fewest of those it knows; none when nothing is.
    int next(const Skills& offers, const Skills& known) const;

    std::vector<Skills> offers_;                  // of each arena
    std::map<int, std::bitset<Type_Over>> left_;  // those that have to come yet, by the one that is known before
};

/// Learns at once, attacks without a pause, and soon falls in the middle of an attack.
class ShortLife final : public Component {
public:
    void onBegin() override;

private:
    void attack();
    PlayerEvent& hero() const { return *object().get<PlayerEvent>(); }
};
