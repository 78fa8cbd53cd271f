/*
 * Shows the profile's coins and diamonds minus the amounts the player should not see yet. A gain
 * reduces `keptBack`, launches the pieces and runs a routine that raises `coming` and then brings
 * it down step by step. The numbers are computed from these counters on every frame, so the
 * counting itself writes to no label.
 */
#include "game/ui/shop/PurseBar.h"

#include "engine/motion/Tween.h"
#include "game/data/ActivityConstant.h"
#include "game/data/UserDataManager.h"
#include "game/ui/motion/FlyingPieces.h"

static const Registered<PurseBar> registered{"PurseBar"};

void PurseBar::onCreate() {
    coins_ = {object().at<Label>("Num_gold/gold_label"), object().at("Num_gold/gold_sprite"),
              object().at("Num_gold/gold")};
    diamonds_ = {object().at<Label>("Num_diamond/diamond_label"), object().at("Num_diamond/diamond_sprite"),
                 object().at("Num_diamond/diamond")};
}

void PurseBar::onFrame() {
    const auto show = [](const Purse& purse, int held) {
        // With 150 held, 50 coming and 20 kept back, 80 is shown. The floor of 0 matters when
        // money is spent while some is still hidden.
        purse.number->setNumber(std::max(held - purse.coming - purse.keptBack, 0));
    };
    show(coins_, profile().CoinNum());
    show(diamonds_, profile().DiamondNum());
}

// Null means that the prop is not a currency, and both callers then do nothing.
PurseBar::Purse* PurseBar::purseOf(int prop) {
    if (prop == ActivityConstant::PROP_COIN_ID) return &coins_;
    return prop == ActivityConstant::PROP_DIAMOND_ID ? &diamonds_ : nullptr;
}

void PurseBar::keepBack(int prop, int count) {
    if (Purse* purse = purseOf(prop)) purse->keptBack += count;
}

void PurseBar::gain(int prop, int count, const Object& from) {
    Purse* purse = purseOf(prop);
    if (count <= 0 || !purse) return;
    // Stops at 0, because a gain need not have been kept back before.
    purse->keptBack = std::max(purse->keptBack - count, 0);
    flyPieces(*this, purse == &coins_ ? "prefab/Animator/gold_ani"_template : "prefab/Animator/diamond_ani"_template,
              from, *purse->target, count);
    run(StartRewardAddAnim(*purse, count));
}

Routine PurseBar::StartRewardAddAnim(Purse& purse, int addCount) {
    constexpr float flight = 0.5f;
    // Added, not assigned, because a second gain can start while the first is still counting. Each
    // routine later takes off exactly what it added.
    purse.coming += addCount;
    co_await seconds(flight);
    co_await PlayAutoNum(purse, addCount);
    PlayAddNumAnimation(purse, addCount);
}

/// Counts up one by one, or in larger steps if that would take too long.
Routine PurseBar::PlayAutoNum(Purse& purse, int addCount) {
    // One and a half seconds' worth of steps.
    constexpr int most = 3 * Game::stepsPerSecond / 2;
    const int steps = std::min(addCount, most);
    for (int left = steps, rest = addCount; left > 0; --left) {
        // Dividing the rest by the steps left spreads the remainder and ends at exactly 0: 10 in 4
        // steps gives 2, 2, 3, 3.
        const int step = rest / left;
        rest -= step;
        purse.coming -= step;
        co_await nextFrame();
    }
}

void PurseBar::PlayAddNumAnimation(Purse& purse, int count) {
    purse.badge->at<Label>("Number").setText("+" + std::to_string(count));
    purse.badge->show();
    MoveTween& rise = *purse.badge->get<MoveTween>();
    rise.finished.set(*this, [badge = purse.badge] { badge->hide(); });
    rise.restart();
    purse.badge->get<AlphaTween>()->restart();
}
