/*
 * Plays the short scene after a purchase. `show` sorts out what has a scene here, dresses the
 * prize and starts `whirl`, which moves it and finally hides the whole object.
 */
#include "game/liveops/shop/GoodsReveal.h"

#include "engine/motion/Tween.h"
#include "game/data/ActivityConstant.h"
#include "game/ui/heroes/HeroFeast.h"

static const Registered<GoodsReveal> registered{"GoodsReveal"};

void GoodsReveal::show(PropVarDataItem prize) {
    const PropDicItem row = prize.GetPropDicItem();
    if (row.propType == ActivityConstant::SKIN_ROLE_TYPE) return HeroFeast::celebrate(prize.propId);
    const bool isEggCoin = row.propType == ActivityConstant::NIU_EGG_PROP_TYPE;
    if (!isEggCoin && row.propType != ActivityConstant::SKIN_PROP_SP_TYPE) return;
    // Stops a scene that is still playing, whose end would otherwise hide the new prize too early.
    stopRoutines();
    object().show();
    light_->show();
    machine_->setActive(isEggCoin);
    skin_->setActive(!isEggCoin);
    picture_->setPicture("{prop_config.propSprite}"_pictures(row.propSprite));
    count_->setText(prize.propNum > 1 ? "+" + std::to_string(prize.propNum) : "");
    run(whirl());
}

Routine GoodsReveal::whirl() {
    constexpr float appears = 0.25f, stays = 0.5f, leaves = 0.5f;
    constexpr vec3 fiveTurns{0, 0, 1800};
    // The scene before left the prize at the bag, turned and shrunk to nothing.
    prize_->transform().setPosition(vec3(0));
    prize_->transform().setAngles(vec3(0));
    prize_->transform().setScale(0.4f);
    scaleTo(*prize_, vec3(1), appears).ease = Ease::back;
    co_await seconds(appears + stays);
    count_->setText("");
    light_->hide();
    turnTo(*prize_, fiveTurns, leaves);
    scaleTo(*prize_, vec3(0), leaves).ease = Ease::in;
    const Object& bag = *skin_->parent();
    // The three motions take equally long, so waiting for one is enough.
    co_await tweenEnd(moveTo(*prize_, transform().toLocal(bag.transform().worldPosition()), leaves));
    object().hide();
}
