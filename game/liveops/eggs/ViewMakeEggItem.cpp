/*
 * Plays the reveal of one prize. SetCurProp stores what was drawn and what was given and sets two
 * timers: one shakes and bursts the egg, the other shows the prize and, if another prop was given,
 * turns it over to that one. The signal shown ends this sequence and tells the owner that the
 * given prize is in view. Rewards of the beast take a shorter way, without an egg, an exchange or
 * the signal.
 */
#include "game/liveops/eggs/ViewMakeEggItem.h"

#include "engine/motion/Tween.h"
#include "game/core/sound/AudioManager.h"
#include "game/data/ActivityConstant.h"

static const Registered<ViewMakeEggItem> registered{"ViewMakeEggItem"};

using Id = ActivityConstant;

Fields ViewMakeEggItem::fields() {
    using Me = ViewMakeEggItem;
    return Fields{child("propGo", &Me::propGo),
                  child("propGo/heroLight", &Me::heroLight_),
                  child("propGo/propIcon", &Me::propSp),
                  child("propGo/propIcon/num", &Me::propNum),
                  child("propGo/propIcon/piece", &Me::pieceSp),
                  child("Eggopen", &Me::eggopen),
                  child("Eggopen/egg", &Me::egg_)};
}

int ViewMakeEggItem::GetRewardLevel(int type) {
    if (type == Id::MONEY_PROP_TYPE) return Id::EGG_REWARD_LEVEL_3;
    return type == Id::SKIN_PROP_SP_TYPE ? Id::EGG_REWARD_LEVEL_2 : Id::EGG_REWARD_LEVEL_1;
}

static bool isHero(const PropDicItem& prop) {
    return prop.propType == Id::SKIN_ROLE_TYPE || prop.propType == Id::SKIN_PROP_TYPE;
}

// An egg

void ViewMakeEggItem::SetCurProp(PropVarDataItem prize, PropVarDataItem given, int place) {
    propVarItem = prize;
    exchangeVarItem = given;
    index = place;
    // Place 0 shakes at once, bursts after 0.75 seconds and shows its prize after 0.9. Place 3
    // does so at 2.7, 3.45 and 3.6 seconds, so each egg starts as the prize before it appears.
    const float turn = pause * static_cast<float>(place);
    after(turn, &ViewMakeEggItem::SetShowEffect);
    after(turn + pause, &ViewMakeEggItem::RefreshCurRewardEffect);
}

void ViewMakeEggItem::reset() {
    // Timers of an earlier reveal would otherwise go off over the fresh egg.
    cancelAll();
    propGo->hide();
    SetOldEffect();
    egg_->show();
}

/// The egg shakes, and light comes out of it.
void ViewMakeEggItem::SetShowEffect() {
    constexpr float shaking = 0.75f;
    showEffect(GetRewardLevel(propVarItem.GetPropDicItem().propType));
    egg_->get<TurnTween>()->restart();
    after(shaking, &ViewMakeEggItem::burst);
}

void ViewMakeEggItem::burst() {
    // Each egg in a row of ten sounds a step above the last: place 3 takes the value 5. Place 10
    // would start again at 0.
    constexpr std::array scale{0, 2, 4, 5, 7, 9, 11, 12, 14, 16};
    AudioManager::Instance()->playNote("egg"_sound, scale.at(static_cast<std::size_t>(index) % scale.size()));
    egg_->hide();
    eggopen->at("shells").show();
}

void ViewMakeEggItem::RefreshCurRewardEffect() {
    constexpr float look = 1.5f;
    // A type of 0 marks an unknown prop. The signal shown is not sent then, so the egg panel holds
    // the amount back until it rests.
    if (propVarItem.GetPropDicItem().propType == 0)
        return game().log().error("no such prop: " + std::to_string(propVarItem.propId));
    showPrize();
    // Only the prop is compared, not the amount. A different one leaves the drawn prize in view
    // for 1.5 seconds before it turns.
    if (exchangeVarItem.propId == propVarItem.propId) return shown(exchangeVarItem);
    after(look, &ViewMakeEggItem::SetCoverProp);
}

void ViewMakeEggItem::showPrize() {
    const PropDicItem prop = propVarItem.GetPropDicItem();
    constexpr float usual = 88, hero = 134;
    propGo->show();
    // A turn that was cut off by a reset may have left the picture at an angle.
    propSp->transform().setAngles(vec3(0));
    propSp->setPicture("{prop_config.propSprite}"_pictures(prop.propSprite));
    propSp->setSize(vec2(isHero(prop) ? hero : usual));
    propNum->setText("+" + std::to_string(propVarItem.propNum));
    propNum->object().setActive(!isHero(prop));
    heroLight_->setActive(isHero(prop));
    pieceSp->setActive(prop.propType == Id::SKIN_PROP_SP_TYPE);
}

/// Turns the prize around. Half way round, its picture changes to what was given instead.
void ViewMakeEggItem::SetCoverProp() {
    constexpr float turning = 0.5f;
    TurnTween& turn = beginTween<TurnTween>(propSp->object(), turning);
    turn.from = vec3(0);
    turn.to = vec3(0, 360, 0);
    // The turn takes 0.5 seconds, so the picture changes after 0.25.
    after(turning / 2, &ViewMakeEggItem::SetPropToGold);
}

void ViewMakeEggItem::SetPropToGold() {
    // showPrize reads propVarItem, so the given prize has to take its place first.
    propVarItem = exchangeVarItem;
    showPrize();
    shown(exchangeVarItem);
}

// The New-Year beast

void ViewMakeEggItem::NianSetCurProp(PropVarDataItem prize, PropVarDataItem given, int place) {
    constexpr float appears = 0.7f;
    propVarItem = prize;
    exchangeVarItem = given;
    index = place;
    showEffect(Id::EGG_REWARD_LEVEL_1);
    if (prize.GetPropDicItem().propType != 0) after(appears, &ViewMakeEggItem::ShowIcon);
}

void ViewMakeEggItem::ShowIcon() { showPrize(); }

void ViewMakeEggItem::resetNian() {
    reset();
    // Has to follow reset, which shows the egg.
    egg_->hide();
}

void ViewMakeEggItem::showEffect(int level) {
    eggopen->at("shells").hide();
    constexpr std::array effects{"effect_1", "effect_2", "effect_3"};
    // The count starts at 1, so level 2 lights effect_2 alone, and level 0 matches none and puts
    // them all out.
    for (int one = 0; const char* effect : effects) eggopen->at(effect).setActive(++one == level);
}
