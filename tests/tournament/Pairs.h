#pragma once
#include <bitset>
#include <map>
#include <vector>

#include "game/data/skills/ESkillType.h"
#include "game/hero/PlayerEvent.h"

/// Which two skills have met in one hero yet, of all that the offers of some arena can bring together: the one that was
/// known before, and the one that came after it. The other way round they may do something else.
class Pairs {
public:
    Pairs();
    /// Teaches a hero two that have to meet yet, and many more with them, each when it could be offered.
    void teach(PlayerEvent& hero);
    /// It has fought with all that it knows, and is gone in the middle of that.
    void note(const PlayerEvent& hero);
    std::size_t left() const;
    /// Those, by name.
    std::string text() const;

private:
    using Skills = std::vector<int>;
    static bool isOffered(int skill, const Skills& known);
    void fill(PlayerEvent& hero, const Skills& offers, std::size_t most, int last) const;
    bool isLeft(int known, int skill) const;

    std::vector<Skills> offers_;                  // of each arena
    std::map<int, std::bitset<Type_Over>> left_;  // those that have to come yet, by the one that is known before
};

/// Learns at once, and attacks without a pause. Soon it falls, or another one takes its place, while its shots are
/// still on their way.
class ShortLife final : public Component {
public:
    void onBegin() override;
    void onFixedStep() override;

private:
    void attack();
    void end();
    bool hasShots() const;
    PlayerEvent& hero() const { return *object().get<PlayerEvent>(); }

    double endsFrom_ = 0;
};
