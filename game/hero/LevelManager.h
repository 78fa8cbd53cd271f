#pragma once
#include <map>

#include "engine/object/Signal.h"
#include "game/core/Singleton.h"

class Label;
class Slider;
class Sprite;

/// The own hero's level in this match, its score, and what the screen shows of them. At home experience becomes levels
/// here; online the server counts, and this only follows.
class LevelManager : public Singleton<LevelManager> {
public:
    Ref<Slider> ExpBar;
    Ref<Label> LabelLevel;
    std::map<int, float> m_expList;  ///< what completes each level; every match brings its table
    int totalCount = 0;              ///< score at home
    int guideCurrentLevel = 1;       ///< skills chosen in the guided match

    int getLevel() const { return currentLevel_; }
    float CurrentExp() const { return currentExp_; }
    int MaxLevel() const { return maxLevel_; }

    /// Once, when the scene has handed over the bar and the label.
    void onStart();
    /// A match begins.
    void reset();
    /// Something was eaten or beaten at home.
    void addExp(float exp);
    /// The server's word.
    void updateExp(int level, float exp);

    /// A level was gained at home: a skill is due. Told before anything else comes of it.
    Signal<> levelUp;
    /// The size that a level gives.
    static float scaleOf(int level) { return std::min(1 + 0.05f * static_cast<float>(level - 1), 1.7f); }

private:
    float expOf(int level) const;  // what completes it
    void levelup();
    void showLevel();
    void setPlateWidth(float width);
    void Play();
    void OnSecondFunction();

    Ref<Sprite> labelParent_;  // behind the label
    float labelWidth_ = 0;     // of that, at the start
    int currentLevel_ = 1, maxLevel_ = 25;
    float currentExp_ = 0;
    float nextExp_ = 0;  // to where the bar runs
};
