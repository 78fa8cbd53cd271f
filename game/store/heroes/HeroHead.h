#pragma once
#include "engine/object/Signal.h"
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "game/data/heroes/HeroSkinManager.h"

/// A hero in the list from which the player chooses: its face, and the most important facts.
class HeroHead : public Component {
public:
    static Fields fields();
    static auto actions() { return Actions{action("select", &HeroHead::BeSelected)}; }

    int heroId() const { return heroId_; }
    void SetData(const HeroSkinSystem& hero);
    void BeSelected() { clicked(*this); }
    Signal<HeroHead&> clicked;

    /// Marks the hero that is shown large.
    void showClicked(bool isIt);
    /// Marks the hero that the player plays.
    void showSelected(bool isIt);

private:
    int heroId_ = 0;
    bool isLent_ = false;
    Ref<Sprite> uiSprite;
    Ref<Label> heroName, pieces_;
    Ref<Object> limit_Time, clickedBorder, selectedBorder, redot, piece;
};
