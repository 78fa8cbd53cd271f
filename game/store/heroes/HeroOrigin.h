#pragma once
#include "game/ui/heroes/HeroCard.h"

/// How a player gets a hero. The shop shows them in this order: what can be done at once comes first.
enum class HeroOrigin {
    combine,  ///< all of its pieces are there
    firstPurchase,
    heroSale,    ///< of one hero
    summerSale,  ///< of four
    pieces,      ///< some are there
    owned,
    coins,
    diamonds,
    gift,  ///< for days on which the player comes
    event
};

/// That which the player can do something about now; else where it comes from at other times.
HeroOrigin originOf(const SkinItemConfig& hero);
/// Says so in place of a price.
void showOrigin(HeroCard& card, HeroOrigin origin);
