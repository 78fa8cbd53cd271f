#pragma once
#include <bitset>
#include <map>
#include <vector>

#include "game/data/skills/ESkillType.h"
#include "game/hero/PlayerEvent.h"

/// Keeps track of which pairs of skills have met in one hero, of all pairs that the offers of an arena can bring
/// together. The order counts, as two skills may behave differently when learned the other way round.
class Pairs {
public:
    Pairs();
    /// Teaches a hero a pair that has not met yet and many more skills, each at a time when it could be offered.
    void teach(PlayerEvent& hero);
    /// Notes that a hero has fought with all its skills and ended in the middle of that.
    void note(const PlayerEvent& hero);
    std::size_t left() const;
    /// The pairs that are left, by name.
    std::string text() const;

private:
    using Skills = std::vector<int>;
    static bool isOffered(int skill, const Skills& known);
    void fill(PlayerEvent& hero, const Skills& offers, std::size_t most, int last) const;
    bool isLeft(int known, int skill) const;

    std::vector<Skills> offers_;                  // of each arena
    std::map<int, std::bitset<Type_Over>> left_;  // skills that still have to follow, by the skill known first
};

/// The short life of a hero: it learns at once and attacks without a pause. Soon it falls or is replaced, while its
/// shots are still flying.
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
