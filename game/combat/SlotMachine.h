#pragma once
#include <array>

#include "engine/object/Signal.h"
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/controls/Button.h"

/// One picture of a reel. It runs down nine rows, coming in again at the top, and so ends where it began.
class Tile final : public Component {
public:
    static constexpr float PerHeight = 104;  ///< of a row
    static constexpr float stepTime = 0.15f;
    static constexpr int steps = 9;
    static auto fields() { return Fields{field("icon", &Tile::icon_)}; }

    /// A skill's picture; an empty tile for an id that is none.
    void SetTileType(int skill);
    int GetTileType() const { return type_; }
    /// Rolls after so many seconds.
    void MoveTo(float delay) { begins_ = game().time() + delay; }
    /// Back to its row, at once.
    void rest();

    void onCreate() override { row_ = transform().position().y; }
    void onFrame() override;

private:
    Ref<Sprite> icon_;
    float row_ = 0;  // its height at rest
    int type_ = 0;
    std::optional<double> begins_;  // to roll; none at rest
};

/// One of the three cards of an offer: a reel, and what it stopped with in words.
class SkillCard final : public Component {
public:
    static auto fields() {
        return Fields{field("title", &SkillCard::title_), field("text", &SkillCard::text_),
                      field("slot", &SkillCard::slot_),   field("reel", &SkillCard::reel_),
                      field("frame", &SkillCard::frame_), field("unknown", &SkillCard::unknown_)};
    }

    int skill() const { return tiles_.back()->GetTileType(); }
    /// Its picture is still hidden, and nothing is said about it.
    void close();
    void roll(std::span<const int> skills, float delay);
    void open();
    /// Says what it stopped with, and takes the colour of that.
    void describe();
    /// The same for a skill that nothing rolled for.
    void show(int skill);
    /// One sees through it, or no longer.
    void thinOut(bool isThin);

    void onCreate() override;

private:
    Ref<Label> title_, text_;
    Ref<Object> slot_;  // in which the reel runs
    Ref<Object> reel_;
    Ref<Object> frame_;    // over the reel while it runs
    Ref<Object> unknown_;  // shown in its place until it is in full swing
    std::vector<Ref<Tile>> tiles_;
    bool isThin_ = false;
};

/// The offer of skills on the screen: its reels roll and stop one after the other, and then one of the cards can be
/// chosen. It knows nothing of heroes: `SkillManager` says what rolls, and hears what was chosen.
class SlotMachine final : public Component {
public:
    static auto fields() { return Fields{field("wait", &SlotMachine::wait_)}; }

    /// Rolls these nine, three on each reel, whatever rolls now.
    void Spin(const std::array<int, 9>& skills);
    /// The same by hand, unless the reels roll by themselves.
    void DoSpin(const std::array<int, 9>& skills) {
        if (!isAuto) Spin(skills);
    }
    bool isAuto = false;
    /// That card rises to the hero and is gone, whatever the offer does meanwhile.
    void handOver(int card);
    int skill(int card) const { return cards_.at(static_cast<std::size_t>(card))->skill(); }

    Signal<> ready;       ///< all have stopped
    Signal<int> clicked;  ///< a card, from the left

    void onCreate() override;
    void onFrame() override;

private:
    Routine roll(std::array<int, 9> skills);

    std::vector<Ref<SkillCard>> cards_;
    Ref<Object> wait_;  // keeps fingers off the cards
};
