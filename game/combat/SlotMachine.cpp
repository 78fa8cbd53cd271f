/*
 * Rolls the reels of an offer and shows the skill on which each one stops. Spin() closes the cards
 * and starts a routine that deals out the skills, opens the cards in turn, waits for the reels to
 * rest, describes each card and at last emits ready. The tiles move by themselves in their own
 * frames, from a start time set by the routine, so its pauses have to match their step time. A
 * card's skill is that of its last tile. Independently of the roll, each frame makes cards
 * transparent where a hero is behind them.
 */
#include "game/combat/SlotMachine.h"

#include "engine/draw/world/Camera.h"
#include "engine/motion/Tween.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/widget/Panels.h"
#include "engine/widget/Touches.h"
#include "engine/widget/Tweens.h"
#include "engine/widget/controls/Button.h"
#include "game/arena/map/TallThing.h"
#include "game/core/GameValues.h"
#include "game/core/sound/AudioManager.h"
#include "game/data/skills/SkillTables.h"
#include "game/hero/skills/SkillController.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<Tile> registeredTile{"Tile"};
static const Registered<SkillCard> registeredCard{"SkillCard"};
static const Registered<SlotMachine> registered{"SlotMachine"};

/// Some skills may be learned several times. Each time is a row of its own, and they are offered in any order; so its
/// badge says how often the hero would then have it.
static std::string iconOf(const SkillData& row) {
    // Rows with the same ContentID are the same skill, learned another time.
    const auto isKin = [&row](int id) {
        const SkillData* other = SkillTables::shared().find(id);
        return other && other->ContentID == row.ContentID;
    };
    const PlayerEvent* own = PlayerEvent::own();
    if (!own) return row.icon;
    const SkillController& known = own->skills();
    const auto nth =
        1 + std::ranges::count_if(known.m_learnSkillList, isKin) + std::ranges::count_if(known.m_skinSkillList, isKin);
    // Cuts digits and underscores off the end, so "dodge_2" becomes "dodge". If the hero already
    // has the skill twice, nth is 3 and the icon sought is "dodge_3"; for the first time it is
    // plain "dodge".
    const std::string first = row.icon.substr(0, row.icon.find_last_not_of("_0123456789") + 1);
    const std::string icon = nth == 1 ? first : first + "_" + std::to_string(nth);
    const auto isThere = [&](const auto& one) {
        return one.second.ContentID == row.ContentID && one.second.icon == icon;
    };
    // If no row of this skill has such an icon, the row's own icon is used.
    return std::ranges::any_of(SkillTables::shared().m_SkillList, isThere) ? icon : row.icon;
}

void Tile::SetTileType(int type) {
    // Kept even if there is no such row, because SkillCard::skill() reads it back from the last
    // tile.
    type_ = type;
    const SkillData* row = SkillTables::shared().find(type);
    icon_->object().setActive(row != nullptr);
    if (row) icon_->setPicture("{skill.icon}"_pictures(iconOf(*row)));
}

void Tile::rest() {
    begins_.reset();
    transform().setPosition({0, row_, 0});
}

void Tile::onFrame() {
    if (!begins_ || game().time() < *begins_) return;
    const auto passed = static_cast<float>(game().time() - *begins_) / stepTime;
    // After 9 steps of 0.15 seconds, which is 1.35 seconds, the tile is put exactly on its row, so
    // no rounding error is left.
    if (passed >= steps) return rest();
    // The last row comes with a small bounce.
    const float whole = std::floor(passed);
    const float rows = whole < steps - 1 ? passed : whole + eased(Ease::back, passed - whole);
    constexpr float round = 3 * PerHeight, top = 2 * PerHeight;
    // A round is 3 rows of 104, or 312, and the top is at 208. A tile resting at 0 has reached -52
    // after half a row and comes in again at 208 after a whole one. Nine rows are three full
    // rounds, so it ends at 0.
    transform().setPosition({0, top - std::fmod(top - row_ + rows * PerHeight, round), 0});
}

void SkillCard::onCreate() {
    for (Tile* tile : object().allInChildren<Tile>()) tiles_.emplace_back(tile);
}

void SkillCard::close() {
    // Stops tiles that still roll from an earlier offer. Their skills stay set until the next
    // roll() replaces them.
    for (const Ref<Tile>& tile : tiles_) tile->rest();
    slot_->show();
    frame_->show();
    reel_->hide();
    unknown_->show();
    object().get<Sprite>()->setPicture("card_night"_picture);
    title_->setText("");
    text_->setText("");
}

void SkillCard::roll(std::span<const int> skills, float delay) {
    // There must be a skill for each tile; the one given to the last tile becomes the card's
    // skill.
    for (std::size_t i = 0; i < tiles_.size(); ++i) {
        tiles_[i]->SetTileType(skills[i]);
        tiles_[i]->MoveTo(delay);
    }
}

void SkillCard::open() {
    reel_->show();
    unknown_->hide();
}

void SkillCard::show(int skill) {
    // Has to be set first, because describe() looks up the skill of the last tile.
    tiles_.back()->SetTileType(skill);
    open();
    describe();
}

void SkillCard::describe() {
    const SkillData* row = SkillTables::shared().find(skill());
    // An unknown skill changes nothing here, so a closed card keeps its night picture and empty
    // texts.
    if (!row) return;
    object().get<Sprite>()->setPicture("card_{skill.icon}"_pictures(row->icon));
    slot_->hide();
    frame_->hide();
    ScaleTween& pop = scaleTo(object(), vec3(1), 0.25f);
    pop.from = vec3(1.08f);
    pop.ease = Ease::out;
    const LanguageManager& texts = *LanguageManager::Instance();
    title_->setText(texts.getLanguageByTID("skill_content_title_{skill.ContentID}"_tids(row->ContentID)));
    text_->setText(texts.getLanguageByTID("skill_content_des_{skill.ContentID}"_tids(row->ContentID)));
}

void SkillCard::thinOut(bool isThin) {
    constexpr float thin = 0.6f, seconds = 0.15f;
    constexpr float pause = 0.3f;  // or it would flash while heroes fight at its edge: that can harm people
    // This runs for each card in every frame, so a new tint begins just when the state changes.
    if (std::exchange(isThin_, isThin) != isThin)
        tintTo(*object().get<Sprite>(), Colour().faded(isThin ? thin : 1), seconds).delay = isThin ? 0 : pause;
    letShotsThrough();
}

void SkillCard::letShotsThrough() {
    object().get<Button>()->setTouchable(!isThin_ || !game().part<Touches>().isByMouse());
}

/// A card turns transparent while a hero is behind it, so that nobody can sneak up or hide there. Behind the curtain
/// of a first match everybody waits for the choice.
void SlotMachine::onFrame() {
    const SceneParts& scene = *GameValues::Instance();
    const Camera* camera = scene.camera ? scene.camera->get<Camera>() : nullptr;
    if (!camera) return;
    const bool isCurtainDown = scene.maskPanel && scene.maskPanel->isShown();
    const View view = camera->view(game().part<Panels>().screen());
    for (const Ref<SkillCard>& card : cards_) {
        Rect area = card->object().get<Widget>()->areaOnScreen();
        area.max.y -= 0.3f * area.size().y;  // a hero whose head sticks out above the card is seen anyway
        bool isBefore = false;
        // A hero with an alpha of 0 does not count, or the card would give away where it is.
        game().world().eachRunning<InSight>([&](const InSight& one) {
            isBefore = isBefore || (one.transform().worldAlpha() > 0 &&
                                    area.contains(view.toScreen(one.transform().worldPosition())));
        });
        card->thinOut(isBefore && !isCurtainDown);
    }
}

void SlotMachine::onCreate() {
    for (SkillCard* card : object().allInChildren<SkillCard>()) {
        const int number = static_cast<int>(cards_.size());
        // The number is captured by value, so each button reports the place of its own card in
        // cards_.
        card->object().get<Button>()->clicked.add(*this, [this, number](Object&) { clicked(number); });
        cards_.emplace_back(card);
        // The first touch after a click must already find the card.
        game().part<Touches>().touched.add(*card, &SkillCard::letShotsThrough);
    }
}

void SlotMachine::Spin(const std::array<int, 9>& skills) {
    // The steps left of an earlier roll would otherwise open and describe the new cards too soon,
    // and emit ready while they still roll.
    stopRoutines();
    wait_->show();
    for (const Ref<SkillCard>& card : cards_) card->close();
    run(roll(skills));
}

void SlotMachine::handOver(int card) {
    const SkillCard& chosen = *cards_.at(static_cast<std::size_t>(card));
    // The copy hangs under the machine's parent, not under the machine, so it stays when the offer
    // is hidden.
    Object& leaving = *game().part<Templates>().copy("prefab/skills/ChosenCard"_template, object().parent());
    SkillCard& shown = *leaving.getInChildren<SkillCard>();
    shown.transform().setPosition(chosen.transform().position());
    shown.show(chosen.skill());
}

// Takes the skills by value, because the routine goes on after Spin() has returned and its
// caller's array may be gone.
Routine SlotMachine::roll(std::array<int, 9> skills) {
    constexpr float apart = 0.15f, opening = 0.2f;
    co_await nextFrame();
    const std::span<const int> all = skills;
    // Card 2 gets entries 6 to 8 and starts 0.3 seconds after card 0, so its skill is entry 8.
    for (std::size_t i = 0; i < cards_.size(); ++i)
        cards_[i]->roll(all.subspan(3 * i, 3), apart * static_cast<float>(i));
    for (const Ref<SkillCard>& card : cards_) {
        co_await seconds(opening);
        card->open();
    }
    // With three cards, 0.6 of the 1.35 seconds have passed while opening, which leaves 0.75. Then
    // the first reel rests, and the others follow 0.15 seconds apart, the same pause as in the
    // loop below.
    co_await seconds(Tile::steps * Tile::stepTime - opening * static_cast<float>(cards_.size()));
    for (std::size_t i = 0; i < cards_.size(); ++i) {
        cards_[i]->describe();
        AudioManager::Instance()->playCard(i);
        co_await seconds(apart);
    }
    wait_->hide();
    ready();
}
