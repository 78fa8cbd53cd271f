#include "game/data/live/NewPlayerCard.h"

#include "engine/base/Parse.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Player.h"
#include "game/core/SingletonMade.h"
#include "game/core/TimeHelper.h"
#include "game/data/UserDataManager.h"
#include "game/data/heroes/HeroSkinManager.h"
#include "game/data/props/Goods.h"
#include "game/platform/KqTK.h"

template class Singleton<NewPlayerCard>;

bool NewPlayerCard::GetNewCardIsOpen() const {
    return newPlayerCardDataConfig && newPlayerCardDataConfig->cardStatus == 1;
}

bool NewPlayerCard::ActivityNewPlayerCardIsOpen() const {
    return newPlayerCardDataConfig &&
           !(newPlayerCardDataConfig->activityStatus == 1 && newPlayerCardDataConfig->cardStatus >= 2);
}

bool NewPlayerCard::NewPlayerCardIsOverTime() const {
    return !GetNewCardIsOpen() ||
           TimeHelper::getUtcSecond() >= std::strtoll(newPlayerCardDataConfig->endtime.c_str(), nullptr, 10);
}

bool NewPlayerCard::NewPlayerCardIsBuy() const {
    return newPlayerCardDataConfig && newPlayerCardDataConfig->activityStatus == 1 &&
           newPlayerCardDataConfig->cardStatus > 0;
}

double NewPlayerCard::secondsLeft() const {
    std::int64_t then = 0;
    if (!GetNewCardIsOpen() || !parse(newPlayerCardDataConfig->remainingtime, then)) return 0;
    return std::max(0.0, static_cast<double>(then - (game().clock().unixMilliseconds() - asOf_)) / 1000);
}

/// The card changes which heroes are available; a selected hero that was only lent is replaced when the card ends.
void NewPlayerCard::take(const std::optional<NewPlayerCardData>& card) {
    constexpr int everybodys = 1;
    Instance()->newPlayerCardDataConfig = card;
    Instance()->asOf_ = Game::current().clock().unixMilliseconds();
    if (Instance()->GetNewCardIsOpen()) Instance()->isPaid_ = false;
    HeroSkinManager& heroes = *HeroSkinManager::Instance();
    if (!heroes.isHasHero(profile().getSkinId())) heroes.setSelectHeroSkin(everybodys, everybodys);
    EventDispatcher::shared().InvokeEvent(eEventNewPlayerCardBtnUpdate);
    EventDispatcher::shared().InvokeEvent(eEventRefreshSkinShopRedDot);
}

Later<Answer<std::optional<NewPlayerCardData>>> NewPlayerCard::look() {
    return ask<std::optional<NewPlayerCardData>>(NetConfig::HttpTaskType_New_Player_Card, OfPlayer(), take);
}

/// Asks for the card at once. If the answer is lost, the sync that follows each purchase brings it.
void NewPlayerCard::onPaid() {
    isPaid_ = true;
    KqTK::TKEvent(KqTK::TKE_BUY_NEW_CARD);
    look();
}
static const Goods card{"gold_skins_trial_card", [] { NewPlayerCard::Instance()->onPaid(); }};
