#pragma once
#include "engine/object/Signal.h"
#include "game/data/heroes/SkinItemConfig.h"
#include "game/ui/shop/PriceTag.h"

/// A hero on a card, `prefab/Skins/item_skin`: its name, health and skills, and below them one line about how to get or
/// choose it. A tap on the hero turns the card over, where its skills are explained.
class HeroCard : public Component {
public:
    static Fields fields();
    static auto actions() { return Actions{action("choose", &HeroCard::choose)}; }

    /// `window` is the picture behind the hero.
    void show(const SkinItemConfig& hero, PictureName window);
    const SkinItemConfig& hero() const { return hero_; }
    /// Puts the player's current hero in golden light, those of Christmas in the snow.
    void showUsed(bool isUsed);
    /// Sparkles when the hero can be had at once.
    void showReady(bool isReady);
    void showNew(bool isNew);
    void turnUp();

    // The line at the bottom shows one of these
    PriceTag& showTag();
    void showNote(std::string_view text);
    void showPieces(int held, int needed);

    Signal<HeroCard&> chosen;  ///< the card's button was pressed

    void onCreate() override;

private:
    void choose() { chosen(*this); }
    void explainSkills();
    void showBelow(const Object& one);

    SkinItemConfig hero_;
    PictureName window_;
    Ref<Sprite> windowSprite_, herosprite;
    Ref<Label> name_, hps, note_;
    Ref<Object> front, back, skills, redot, choose_ok, ready_, pieces_;
    Ref<PriceTag> tag_;
};
