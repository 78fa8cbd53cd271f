#include "game/data/live/NewPlayerCard.h"

#include "game/core/EventDispatcher.h"
#include "game/core/Player.h"
#include "game/core/SingletonMade.h"
#include "game/core/TimeHelper.h"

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

Later<NewPlayerCard::Reply> NewPlayerCard::look() {
    return ask<std::optional<NewPlayerCardData>>(NetConfig::HttpTaskType_New_Player_Card, OfPlayer());
}

bool NewPlayerCard::take(const Reply& reply) {
    if (!reply.data) return false;
    newPlayerCardDataConfig = *reply.data;
    EventDispatcher::shared().InvokeEvent(eEventNewPlayerCardBtnUpdate);
    return true;
}
