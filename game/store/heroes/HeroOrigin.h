#pragma once
#include "game/ui/heroes/HeroCard.h"

/// How a player gets a hero.
enum class HeroOrigin {
    combine,  ///< all pieces are there, ready to be built
    firstPurchase,
    heroSale,    ///< a sale of one hero
    summerSale,  ///< a sale of four heroes
    pieces,      ///< some pieces are there
    owned,
    coins,
    diamonds,
    closed,  ///< costs diamonds, which only a server or videos bring
    gift,    ///< for logging in on several days
    event
};

/// The way in which the player can get the hero now or, if there is none, where it comes from at other times.
HeroOrigin originOf(const SkinItemConfig& hero);
/// False for a hero that is only sold for money where the phone has no shop.
bool canBeHad(const SkinItemConfig& hero);
/// Shows the origin on the card in place of a price.
void showOrigin(HeroCard& card, HeroOrigin origin);
