/*
 * Counts the experience, level and score of the player's hero, and moves the bar and the label
 * after them. At home `addExp` takes a gain through as many levels as it pays for, calls `levelup`
 * for each, and leaves in `nextExp_` a goal to which timers bring the bar. Online `updateExp` sets
 * level, experience and bar directly. `onStart` has to measure the plate before the first `reset`,
 * which goes back to that width.
 */
#include "game/hero/LevelManager.h"

#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/controls/Slider.h"
#include "game/core/SingletonMade.h"
#include "game/core/mode/LessonRules.h"
#include "game/hero/HPController.h"
#include "game/hero/legs/Legs.h"
#include "game/hero/look/PlayerEffect.h"
#include "game/hero/skills/SkillController.h"

template class Singleton<LevelManager>;

void LevelManager::onStart() {
    const Object* behind = LabelLevel ? LabelLevel->object().parent() : nullptr;
    labelParent_ = behind ? behind->get<Sprite>() : nullptr;
    if (labelParent_) labelWidth_ = labelParent_->size().x;
}

void LevelManager::reset() {
    cancel(&LevelManager::OnSecondFunction);
    currentLevel_ = guideCurrentLevel = 1;
    currentExp_ = nextExp_ = 0;
    totalCount = 0;
    if (ExpBar) ExpBar->setValue(0);
    setPlateWidth(labelWidth_);
    showLevel();
}

bool LevelManager::isWon() const { return LessonRules::now().isWonAt(currentLevel_); }

float LevelManager::expOf(int level) const {
    const auto row = m_expList.find(level);
    // A level without a row cannot be completed: infinity ends the loop in `addExp` and makes the
    // bar's goal 0.
    return row == m_expList.end() ? std::numeric_limits<float>::infinity() : row->second;
}

void LevelManager::addExp(float exp) {
    constexpr float points = 10;  // score for each experience
    // Counted before the top level is checked, so the score still grows there. Fractions are
    // dropped at each gain: 0.25 gives 2 points.
    totalCount += static_cast<int>(exp * points);
    PlayerEvent* own = PlayerEvent::own();
    if (own) own->skills().totalCount = totalCount;
    if (currentLevel_ >= maxLevel_) return;
    currentExp_ += exp;
    // If levels 1 and 2 take 10 and 20, a gain of 35 at the start of level 1 leads to level 3 with
    // 5 left over.
    while (currentExp_ >= expOf(currentLevel_)) {
        currentExp_ -= expOf(currentLevel_++);
        if (own) own->skills().level = currentLevel_;
        if (currentLevel_ == 10) setPlateWidth(std::round(labelWidth_ + 10));  // two digits need more room
        showLevel();
        if (currentLevel_ >= maxLevel_) {
            if (ExpBar) ExpBar->setValue(1);
            nextExp_ = 1;
            return levelup();
        }
        levelup();
    }
    nextExp_ = currentExp_ / expOf(currentLevel_);
    Play();
}

void LevelManager::levelup() {
    constexpr float healing = 1000;
    levelGained();
    PlayerEvent* own = PlayerEvent::own();
    if (!own) return;
    own->setPlayerScale(scaleOf(currentLevel_));
    own->legs().slowCurrentSpeed();
    PlayerEffect::Instance()->LevelUp(*own);
    if (own->skills().knows(ArenaHeigh_LevelUpHPMax)) own->health().addHP(healing);
}

void LevelManager::updateExp(int level, float exp) {
    if (exp == currentExp_ && level == currentLevel_) return;
    PlayerEvent* own = PlayerEvent::own();
    if (level != currentLevel_ && own) {  // who comes back may have lost levels
        own->skills().updateLevel(level);
        own->skills().updateBaseAttributes();
        // `ReliveFlag` is asked last because asking uses it up, and only a higher level may do
        // that.
        if (level > currentLevel_ && !own->ReliveFlag()) PlayerEffect::Instance()->LevelUp(*own);
    }
    currentLevel_ = level;
    currentExp_ = exp;
    showLevel();
    constexpr float ofLevel = 10;
    // A level counts as 10 times its number here: 15 at level 3 fills half the bar.
    if (ExpBar) ExpBar->setValue(exp / (ofLevel * static_cast<float>(std::max(level, 1))));
}

void LevelManager::showLevel() {
    if (!LabelLevel) return;
    LabelLevel->setText(currentLevel_ < maxLevel_ ? "LV " + std::to_string(currentLevel_) : "MAX");
}

/// The label stays in the middle of the plate.
void LevelManager::setPlateWidth(float width) {
    if (!labelParent_) return;
    labelParent_->setWidth(width);
    LabelLevel->transform().setPosition({-width / 2, 0, 0});
}

void LevelManager::Play() { every(0, 0.05f, &LevelManager::OnSecondFunction); }

/// Moves the bar a step towards its goal. Each gain starts another timer for this, so the bar runs faster. After a new
/// level it first fills up, and then starts again from the left.
void LevelManager::OnSecondFunction() {
    constexpr float climbing = 0.01f, leaving = 0.005f;
    float shown = ExpBar ? ExpBar->value() : nextExp_;
    // `std::min` lands exactly on the goal, so the comparison at the end can stop the timers. A
    // goal to the left is reached by way of the full bar: from 0.9 to 0.2 it takes about 20 steps
    // up to 1, jumps to 0 and climbs for about 20 more.
    if (shown < nextExp_)
        shown = std::min(shown + climbing, nextExp_);
    else if (shown > nextExp_)
        shown = shown + leaving < 1 ? shown + leaving : 0;
    if (ExpBar) ExpBar->setValue(shown);
    if (shown == nextExp_) cancel(&LevelManager::OnSecondFunction);
}
