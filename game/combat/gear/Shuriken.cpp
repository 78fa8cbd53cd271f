/*
 * Makes a circling blade hurt and push the rivals it touches. It finds its hero among its parents
 * when it begins, and reads that hero's damage and push at each touch, so changed stats count at
 * once.
 */
#include "game/combat/gear/Shuriken.h"

#include "engine/space/Collider.h"
#include "engine/widget/Sprite.h"
#include "game/combat/Strike.h"
#include "game/hero/Friends.h"
#include "game/hero/Referee.h"
#include "game/hero/Shot.h"

static const Registered<Shuriken> registered{"Shuriken"};

void Shuriken::onBegin() {
    player_ = object().getInParents<PlayerEvent>();
    if (player_) object().at<Sprite>("aura").setTint(Shot::sideOf(*player_));
}

void Shuriken::onEnter(Collider& other) {
    PlayerEvent* target = other.tag() == "Player" ? other.object().get<PlayerEvent>() : nullptr;
    if (!target || !player_ || player_ == target) return;
    if (Utils::isMyTeam(&player_->object(), &target->object())) return;
    // The push points away from the hero, not from the blade.
    const float heading = headingOf(target->transform().worldPosition() - player_->transform().worldPosition());
    Strike::land(*target, player_.get(), heading, player_->now.repel);
    Referee::now().hit(
        {.target = *target, .by = player_, .damage = player_->now.hit, .weapon = Get_Bodyguard, .hurtsAnyway = true});
}
