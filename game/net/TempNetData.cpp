#include "game/net/TempNetData.h"

#include "game/core/EventDispatcher.h"
#include "game/core/GameConfigs.h"
#include "game/core/Player.h"
#include "game/net/EscapeConfig.h"
#include "game/net/NetUtil.h"

int TempNetData::userId() {
    if (uid == 0 || uid == -1) uid = Player::shared().id;
    return uid;
}

void TempNetData::setBattleRoyaleStartTime(std::int64_t time) {
    battleRoyaleStartTime_ = circleStartTime = time;
    circleEndTime = time + EscapeConfig::escapeTime.back() * 1000;
    BattleRoyaleStartLocalTime = NetUtil::GetTimeStamp() / 1000;
}

void TempNetData::setOneUnlimitedMode(int mode) {
    oneUnlimitedMode_ = mode >= 1 && mode <= 3 ? mode : 1;
    EventDispatcher::shared().InvokeEvent(eEventUpdateOneUnlimitedMode);
}

void TempNetData::clear() {
    roomId = -1;
    entityId = 0;
    pairJsonData = nullptr;
    herosList = nullptr;
    myHero = nullptr;
    roomEnterTime = roomCreateTime = 0;

    static_cast<Untold&>(*this) = {};
    skillTime = 0;
    width = GameConfigs::shared().width;
    height = GameConfigs::shared().height;

    score = redAllKills = blueAllKills = 0;
    fightNum = topFightNum = 0;
    fightStartNum = topFightStartNum = -1;

    QuitByPlayer = false;
    OnlineReliveSecTime = 0;
    m_listLearnedSkills.clear();
    m_fPlayerScale = 1;
    m_nOffLineScore = 0;
    ReviveTimesInARound = 0;
    dueCoins = dueDiamonds = 0;

    battleRoyaleStartTime_ = BattleRoyaleStartLocalTime = circleStartTime = circleEndTime = 0;
    EscapeAlivePlayer = EscapeRank = 0;
}

void TempNetData::onCreate() {
    width = GameConfigs::shared().width;
    height = GameConfigs::shared().height;
}

void TempNetData::onFrame() {
    if (BattleRoyaleCDTime <= 0) return;
    BattleRoyaleCDTime -= Game::stepTime;
    if (BattleRoyaleCDTime >= 0) return;
    BattleRoyaleCDTime = 0;
    EventDispatcher::shared().InvokeEvent(eEventUpdateBattleRoyaleState);
}
