/*
 * Treats a hit as a fall whatever its damage, and a bite as eaten whatever its value, and then
 * tells the garden, if there is one.
 */
#include "game/match/GuideReferee.h"

#include "game/arena/FoodsController.h"
#include "game/match/Tutorial.h"

void GuideReferee::hit(const Hit& hit) {
    hit.target.playFellGround();
    if (Tutorial* lessons = Tutorial::now()) lessons->guide3();
}

void GuideReferee::ate(PlayerEvent&, FoodsController& piece) {
    piece.object().destroy();
    if (Tutorial* lessons = Tutorial::now()) lessons->eatExp();
}

void GuideReferee::ended(PlayerEvent& fallen) { fallen.object().destroy(); }
