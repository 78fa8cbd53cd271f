#include "game/combat/gear/Shuriken.h"

#include "engine/space/Collider.h"
#include "game/core/AudioManager.h"
#include "game/hero/Fall.h"
#include "game/hero/Friends.h"
#include "game/hero/PlayerEffect.h"
#include "game/hero/Referee.h"

static const Registered<Shuriken> registered{"Shuriken"};

void Shuriken::onEnter(Collider& other) {
    PlayerEvent* target = other.tag() == "Player" ? other.object().get<PlayerEvent>() : nullptr;
    if (!target || !player_ || player_ == target) return;
    if (Utils::isMyTeam(&player_->object(), &target->object())) return;
    const float heading = headingOf(target->transform().worldPosition() - player_->transform().worldPosition());
    PlayerEffect::Instance()->Hitted(*target);
    target->fall().Hitted(heading, player_->now.repel);
    target->fall().setLastHitAngle(heading);
    const bool isOwn = player_->IsSelf();
    const SoundName sound = "hitother{1-3}"_sounds(game().random().whole(1, 4));
    AudioManager::Instance()->playSound(sound, &target->object(), isOwn ? 5 : 1);
    Referee::now().hit({*target, player_, player_->now.hit, Get_Bodyguard});
}
