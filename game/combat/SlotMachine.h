#pragma once
#include <array>

#include "engine/object/Signal.h"
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"

/// One picture of a reel. It moves down nine rows and comes in again at the top, so it ends where it began.
class Tile final : public Component {
public:
    static constexpr float PerHeight = 104;  ///< of a row
    static constexpr float stepTime = 0.15f;
    static constexpr int steps = 9;
    static auto fields() { return Fields{field("icon", &Tile::icon_)}; }

    /// Shows a skill's picture, or nothing if there is no such skill.
    void SetTileType(int skill);
    int GetTileType() const { return type_; }
    /// Starts to roll after that many seconds.
    void MoveTo(float delay) { begins_ = game().time() + delay; }
    /// Jumps back to its row.
    void rest();

    void onCreate() override { row_ = transform().position().y; }
    void onFrame() override;

private:
    Ref<Sprite> icon_;
    float row_ = 0;  // y at rest
    int type_ = 0;
    std::optional<double> begins_;  // when it starts to roll; none: it does not
};

/// One of the three cards of an offer: a reel, with the name and the description of the skill where it stopped.
class SkillCard final : public Component {
public:
    static auto fields() {
        return Fields{field("title", &SkillCard::title_), field("text", &SkillCard::text_),
                      field("slot", &SkillCard::slot_),   field("reel", &SkillCard::reel_),
                      field("frame", &SkillCard::frame_), field("unknown", &SkillCard::unknown_)};
    }

    int skill() const { return tiles_.back()->GetTileType(); }
    /// Hides the picture and the texts.
    void close();
    void roll(std::span<const int> skills, float delay);
    void open();
    /// Shows the card and the texts of its skill.
    void describe();
    /// Shows a skill without rolling.
    void show(int skill);
    /// Makes the card transparent, or solid again.
    void thinOut(bool isThin);
    /// While it is transparent, a click on a rival behind it is a shot. A thumb aims with its stick, so a tap means the
    /// card.
    void letShotsThrough();

    void onCreate() override;

private:
    Ref<Label> title_, text_;
    Ref<Object> slot_;  // the window that the reel is seen through
    Ref<Object> reel_;
    Ref<Object> frame_;    // around the reel while it rolls
    Ref<Object> unknown_;  // a question mark, until the reel rolls fast
    std::vector<Ref<Tile>> tiles_;
    bool isThin_ = false;
};

/// The offer of skills on the screen: its reels roll and stop one after the other, and then the player can choose a
/// card. It knows nothing about heroes: `SkillManager` gives it the skills, and learns from it which card was chosen.
class SlotMachine final : public Component {
public:
    static auto fields() { return Fields{field("wait", &SlotMachine::wait_)}; }

    /// Rolls these nine skills, three on each reel, even if the reels are still rolling.
    void Spin(const std::array<int, 9>& skills);
    /// Lets a copy of the card fly up to the hero and vanish, so that the offer can already close.
    void handOver(int card);
    int skill(int card) const { return cards_.at(static_cast<std::size_t>(card))->skill(); }

    Signal<> ready;       ///< all reels have stopped
    Signal<int> clicked;  ///< the number of the card, from the left

    void onCreate() override;
    void onFrame() override;
    void onDisable() override { stopRoutines(); }  // cards that are gone are not heard

    // Kept for others: the game itself calls none of these
    /// The same as `Spin` when the player asks for it. Does nothing while the reels roll by themselves.
    void DoSpin(const std::array<int, 9>& skills) {
        if (!isAuto) Spin(skills);
    }
    bool isAuto = false;

private:
    Routine roll(std::array<int, 9> skills);

    std::vector<Ref<SkillCard>> cards_;
    Ref<Object> wait_;  // blocks taps while the reels roll
};
