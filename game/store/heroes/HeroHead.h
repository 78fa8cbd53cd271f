#pragma once
#include "engine/object/Signal.h"
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "game/data/heroes/HeroSkinManager.h"

/// A hero among those that the player can choose from: its face, and what there is to know at a glance.
class HeroHead : public Component {
public:
    static Fields fields();
    static auto actions() { return Actions{action("select", &HeroHead::BeSelected)}; }

    int heroId() const { return heroId_; }
    void SetData(const HeroSkinSystem& hero);
    void BeSelected() { clicked(*this); }
    Signal<HeroHead&> clicked;

    /// It is the one that is looked at.
    void showClicked(bool isIt);
    /// It is the one that plays.
    void showSelected(bool isIt);

private:
    int heroId_ = 0;
    bool isLent_ = false;
    Ref<Sprite> uiSprite;
    Ref<Label> heroName, pieces_;
    Ref<Object> limit_Time, clickedBorder, selectedBorder, redot, piece;
};
