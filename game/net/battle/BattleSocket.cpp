#include "game/net/battle/BattleSocket.h"

#include "game/core/mode/ModeRules.h"
#include "game/net/NetUtil.h"
#include "game/net/battle/NetByteClassData.h"
#include "game/net/battle/NetDataCache.h"
#include "game/net/online/Royale.h"
#include "game/net/online/Whereabouts.h"

static constexpr auto loop = NetConfig::SocketName;

void BattleSocket::createSocketLoop() {
    player_ = &Whereabouts::now();
    royale_ = &Royale::now();
    cache_ = NetDataCache::Instance();
    constexpr int UpstreamRiseThreshold = 10, UpstreamDropThreshold = 8, UpstreamMaxThreshold = 20;  // unsent messages
    createTaskLoop(NetConfig::SocketTastType, loop);
    // If the connection breaks silently, as when a phone switches networks, reconnect before the server removes the
    // hero from the room.
    constexpr int connectTime = 10'000, silenceTime = 4'000;  // milliseconds
    setWsTimeout(loop, connectTime, silenceTime);
    setWsCallBackListener(loop, this);
    setWsThreshold(loop, UpstreamRiseThreshold, UpstreamDropThreshold, UpstreamMaxThreshold);
}

void BattleSocket::onConnectSocket() {
    leaveSocket();
    m_bNewConnectSocket = true;
}

void BattleSocket::handleMatch() {
    if (checkNewWs()) return;
    if (checkOutPlayer()) return lost();
    if (!isMatch_ || netState != E_Connent_Success) return;
    if (player_->gameState == E_Game_Paring) paired();
    if (player_->isInRoom()) playing();
    if (!isSilent() && !sampleQuality()) return;
    player_->bQuitByAverageQualityBad = true;
    quitTaskLoop(loop);
}

/// A new match waits until the old socket has closed.
bool BattleSocket::checkNewWs() {
    if (!m_bNewConnectSocket) return false;
    if (m_bIsConnectSocekt) return true;
    m_bNewConnectSocket = false;
    entering();
    return true;
}

void BattleSocket::connectSocket(const std::string& url) {
    // Forget the last match.
    netState = E_Connent_None;
    m_bOutPlayer = isDismissed_ = player_->bQuitByAverageQualityBad = false;
    cache_->clearNetData();
    cache_->clearRankData();
    cache_->setTimeTriaEnd(NetDataCache::untold);
    noteNews();
    mode_ = &ModeRules::now();
    isMatch_ = true;
    clearTaskCache(loop);
    setWsUrl(loop, url);
    runTaskLoop(loop);
    useSocket();
}

void BattleSocket::rejoin() {
    if (!isMatch_) return;
    m_bOutPlayer = isDismissed_ = player_->bQuitByAverageQualityBad = false;
    noteNews();
    if (m_bIsConnectSocekt) return;  // the server removed the player, but the connection still exists
    netState = E_Connent_None;
    cache_->clearNetData();
    clearTaskCache(loop);
    runTaskLoop(loop);
    useSocket();
}

void BattleSocket::useSocket() {
    m_bIsConnectSocekt = true;
    m_NetSdkBridge.wake();
}

void BattleSocket::leaveSocket() {
    isMatch_ = m_bNewConnectSocket = false;
    quitTaskLoop(loop);
}

void BattleSocket::postWsTask(const std::string& content, bool isBinary) {
    m_NetSdkBridge.postWsTask(loop, content, isBinary);
    hasSpoken_ = true;
}

void BattleSocket::onSocketOpend(const std::string&, int reconnectCount) {
    opened_ = NetUtil::GetTimeStamp();
    ranks_ = nullptr;
    if (reconnectCount == 0) noteNews();  // after a reconnect, only a frame counts as news
    netState = E_Connent_Success;
    m_bOutPlayer = false;
    clearDiagnoseFlags();
    player_->bQuitByAverageQualityBad = false;
}

void BattleSocket::onSocketClosedBySelf(const std::string&) {
    netState = E_Connent_Close;
    if (player_->bQuitByAverageQualityBad) {
        m_emNetCloseType = NETClOSETYPE_Timeout;
        m_bOutPlayer = true;
    }
    clearTaskCache(loop);
    stopUpdateWs();
}

void BattleSocket::onSocketClosedByTimeout(const std::string&) { lose(E_Connent_Close, NETClOSETYPE_Timeout); }
void BattleSocket::onSocketClosedByElse(const std::string&, const std::string&) {
    lose(E_Connent_Close, NETClOSETYPE_Else);
}
void BattleSocket::onSocketConnectError(const std::string&) { lose(E_Connent_Error, NETClOSETYPE_Error); }

void BattleSocket::lose(NetState state, NETClOSETYPE type) {
    netState = state;
    m_emNetCloseType = type;
    clearTaskCache(loop);
    m_bOutPlayer = true;
    stopUpdateWs();  // last: the next match may use the socket at once
}

/// Each frame echoes the time stamp of the last message that the server received. It tells the delay, unless the
/// message was sent on an earlier connection, or the client has sent nothing since.
bool BattleSocket::isAnswer(std::int64_t echo) {
    const bool isNew = std::exchange(echo_, echo) != echo;
    if (isNew) hasSpoken_ = false;
    return echo >= opened_ && (isNew || hasSpoken_);
}

void BattleSocket::onSocketRecieveData(const std::string&, std::span<const std::uint8_t> content,
                                       std::int64_t recvTimestamp) {
    noteFrame();
    if (!player_->isInGame) return;  // the match has not begun, or the player has left it
    const ModeRules& mode = *mode_.load();
    auto frame = NetByteClassData::read(content, mode);
    if (!frame) return;
    noteNews();
    if (frame->isOver()) {
        isDismissed_ = m_bOutPlayer = true;
        return;
    }
    if (frame->ranks) ranks_ = std::make_shared<const NetDataCache::Ranks>(*frame->ranks);
    if (frame->room) {
        frame->room->timestampDelta = recvTimestamp - frame->room->upTimestamp;
        if (isAnswer(frame->room->upTimestamp)) noteRoundTrip(frame->room->timestampDelta);
        player_->serverTime = frame->room->timestamp;
        frame->room->ranks = std::exchange(ranks_, nullptr);
        frame->room->isTimeUp = frame->timeFlag == NetDataCache::isOver;
        cache_->InsertNetData(std::move(frame->room));
    }
    if (frame->ranks)
        mode.hasTeams ? cache_->update5V5RankData(std::move(*frame->ranks))
                      : cache_->updateRankData(std::move(*frame->ranks));
    if (frame->timeFlag) cache_->setTimeTriaEnd(*frame->timeFlag);
    if (frame->last) {
        royale_->EscapeRank = frame->last->rank;  // set first, because it is read as soon as only one player is left
        royale_->EscapeAlivePlayer = frame->last->alive;
    }
}
