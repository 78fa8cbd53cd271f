#include "game/data/live/NewPlayerCard.h"

#include "engine/base/Parse.h"
#include "engine/store/Store.h"
#include "game/core/EventDispatcher.h"
#include "game/core/SingletonMade.h"
#include "game/core/TimeHelper.h"
#include "game/data/UserDataManager.h"
#include "game/data/heroes/HeroSkinManager.h"
#include "game/data/props/Goods.h"
#include "game/net/online/Whereabouts.h"
#include "game/platform/KqTK.h"

template class Singleton<NewPlayerCard>;

static constexpr std::string_view savedEnd = "newPlayerCardEnd", savedAt = "newPlayerCardSeen";  // in Unix seconds
static constexpr int active = 1;

/// A card that was seen in the future was seen while the clock was ahead. It then has as much time left as it had.
void NewPlayerCard::onCreate() {
    every(1, 1, &NewPlayerCard::watch);
    const Store& store = game().part<Store>();
    const std::int64_t end = store.getInt(savedEnd), seen = store.getInt(savedAt);
    const std::int64_t left = end - std::max(TimeHelper::getUtcSecond(), seen);
    wasOpen_ = end > 0;  // if it has ended meanwhile, `watch` notices
    if (left <= 0) return;
    newPlayerCardDataConfig = {.activityStatus = 1, .cardStatus = active};
    keep(left);
}

void NewPlayerCard::keep(std::int64_t left) {
    const std::int64_t now = TimeHelper::getUtcSecond();
    ends_ = left > 0 ? now + left : 0;
    game().part<Store>().setInt(savedEnd, ends_);
    game().part<Store>().setInt(savedAt, now);
}

/// Ends the card when its time is over, but not in the middle of a match.
void NewPlayerCard::watch() {
    if (!Whereabouts::now().isInGame && wasOpen_ != GetNewCardIsOpen()) tell();
}

bool NewPlayerCard::GetNewCardIsOpen() const {
    return newPlayerCardDataConfig && newPlayerCardDataConfig->cardStatus == active &&
           (ends_ == 0 || TimeHelper::getUtcSecond() < ends_);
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
    return GetNewCardIsOpen() ? static_cast<double>(std::max<std::int64_t>(ends_ - TimeHelper::getUtcSecond(), 0)) : 0;
}

void NewPlayerCard::take(const std::optional<NewPlayerCardData>& card) {
    std::int64_t left = 0;  // in milliseconds
    const bool isOpen = card && card->cardStatus == active && parse(card->remainingtime, left);
    Instance()->newPlayerCardDataConfig = card;
    // In its last second a card has one left: with none it would have no end.
    Instance()->keep(isOpen ? std::max(left / 1000, std::min<std::int64_t>(left, 1)) : 0);
    Instance()->tell();
}

/// The card changes which heroes are available; a selected hero that was only lent is replaced when the card ends.
void NewPlayerCard::tell() {
    constexpr int everybodys = 1;
    wasOpen_ = GetNewCardIsOpen();
    if (wasOpen_) isPaid_ = false;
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
