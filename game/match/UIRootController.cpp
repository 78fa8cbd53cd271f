/*
 * Passes what happens in a match to the signs on the screen, and the player's wish to quit to the
 * game. It hands itself to GameLogic when it begins, which is how other code reaches it. The
 * connection signs matter online, while quitting makes the hero fall offline.
 */
#include "game/match/UIRootController.h"

#include "engine/widget/Label.h"
#include "game/core/GameValues.h"
#include "game/hero/PlayerEvent.h"
#include "game/match/GameLogic.h"
#include "game/net/TempNetData.h"

static const Registered<UIRootController> registered{"UIRootController"};

Fields UIRootController::fields() {
    return Fields{field("level", &UIRootController::level_), field("wifiGood", &UIRootController::wifiGood_),
                  field("wifiusual", &UIRootController::wifiusual_), field("wifibed", &UIRootController::wifibed_),
                  field("wifioff", &UIRootController::wifioff_)};
}

void UIRootController::onBegin() { GameLogic::shared().SetUIRootController(this); }

// Online this only records the wish in TempNetData. The fall is played at home, and only while a
// game runs and the player has a hero.
void UIRootController::OnQuitGameBtnClick() {
    TempNetData& run = *TempNetData::Instance();
    run.ReviveTimesInARound = 0;
    run.QuitByPlayer = true;
    PlayerEvent* own = PlayerEvent::own();
    if (run.isInGame && own && !GameValues::Instance()->OnNet) own->playFellGround();
}

void UIRootController::showLevel(bool shown) {
    if (level_) level_->setActive(shown);
}

void UIRootController::updateWifiNetState(std::int64_t time) {
    constexpr int good = 100, usual = 500, bad = 1400;
    if (!GameValues::Instance()->OnNet) return;
    hideWifi();
    // Each limit belongs to the better sign: 100 ms is still good, 500 still usual, 501 already
    // bad, and anything above 1400 shows the sign for off.
    const Ref<Object>& sign = time <= good ? wifiGood_ : time <= usual ? wifiusual_ : time <= bad ? wifibed_ : wifioff_;
    if (!sign) return;
    sign->show();
    if (Object* number = sign->child("num")) number->get<Label>()->setText(std::to_string(time) + "ms");
}

void UIRootController::hideWifi() {
    for (const Ref<Object>& sign : {wifiGood_, wifiusual_, wifibed_, wifioff_})
        if (sign) sign->hide();
}

void UIRootController::onClickWifiBtn(Object& sign) {
    if (Object* number = sign.child("num")) number->setActive(!number->isActive());
}
