#pragma once
#include <map>

#include "engine/object/Signal.h"
#include "game/core/Singleton.h"

class Label;
class Slider;
class Sprite;

/// The level and score of the player's hero in this match, and how the screen shows them. At home this turns experience
/// into levels; online it follows the server.
class LevelManager : public Singleton<LevelManager> {
public:
    Ref<Slider> ExpBar;
    Ref<Label> LabelLevel;
    std::map<int, float> m_expList;  ///< the experience that completes each level; loaded for every match
    int totalCount = 0;              ///< score at home
    int guideCurrentLevel = 1;       ///< skills chosen in the guided match

    int getLevel() const { return currentLevel_; }
    float CurrentExp() const { return currentExp_; }
    int MaxLevel() const { return maxLevel_; }
    /// The hero has reached the level that wins this match.
    bool isWon() const;

    /// Called once, when `ExpBar` and `LabelLevel` are set.
    void onStart();
    /// A match begins.
    void reset();
    /// For food and won fights at home.
    void addExp(float exp);
    /// Takes the level and the experience from the server.
    void updateExp(int level, float exp);

    /// The hero has gained a level at home, so a skill is due. Emitted before anything else happens.
    Signal<> levelGained;
    /// The size of a hero of that level.
    static float scaleOf(int level) { return std::min(1 + 0.05f * static_cast<float>(level - 1), 1.7f); }

private:
    float expOf(int level) const;  // the experience that completes it
    void levelup();
    void showLevel();
    void setPlateWidth(float width);
    void Play();
    void OnSecondFunction();

    Ref<Sprite> labelParent_;  // behind the label
    float labelWidth_ = 0;     // the width of `labelParent_` at the start
    int currentLevel_ = 1, maxLevel_ = 25;
    float currentExp_ = 0;
    float nextExp_ = 0;  // where the bar is moving to
};
