#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/Slider.h"
#include "engine/widget/Sprite.h"
#include "game/core/Singleton.h"

/// The own hero's level, and what the screen shows of it.
class LevelManager : public Singleton<LevelManager> {
public:
    Ref<Slider> ExpBar;
    Ref<Label> LabelLevel;
    Ref<Sprite> labelParent;  ///< behind the label
    int maxLevel = 0;

    /// Once, when the scene has handed over the bar and the label.
    void onStart() {
        maxLevel = 25;
        if (LabelLevel && LabelLevel->object().parent()) labelParent = LabelLevel->object().parent()->get<Sprite>();
    }
};
