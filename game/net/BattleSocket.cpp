/*
 * Takes a match's socket from opening to loss on a single named loop. `connectSocket` marks the
 * loop as in use, and a close, a timeout or an error frees it through `stopUpdateWs`; until then
 * the next match's address waits for `checkNewWs`. `createSocketLoop` must come first, as it makes
 * the loop and sets `online_`, which the events use.
 */
#include "game/net/BattleSocket.h"

#include "game/net/TempNetData.h"

static constexpr auto loop = NetConfig::SocketName;

void BattleSocket::createSocketLoop() {
    online_ = TempNetData::Instance();
    constexpr int UpstreamRiseThreshold = 10, UpstreamDropThreshold = 8, UpstreamMaxThreshold = 20;  // unsent messages
    createTaskLoop(NetConfig::SocketTastType, loop);
    setWsCallBackListener(loop, this);
    setWsThreshold(loop, UpstreamRiseThreshold, UpstreamDropThreshold, UpstreamMaxThreshold);
}

void BattleSocket::connectSocket(const std::string& url) {
    if (m_bIsConnectSocekt) {
        // Only the latest address waits; it overwrites an earlier one.
        newSocketUrl_ = url;
        return;
    }
    m_bSocketOpenSuc = m_bOutPlayer = false;  // that was the last match
    clearTaskCache(loop);
    setWsUrl(loop, url);
    runTaskLoop(loop);
    m_bIsConnectSocekt = true;
}

void BattleSocket::postWsTask(const std::string& content, bool isBinary) {
    m_NetSdkBridge.postWsTask(loop, content, isBinary);
}

bool BattleSocket::checkNewWs() {
    // False means that no address was waiting; the call that opens the socket still returns true.
    if (newSocketUrl_.empty()) return false;
    if (!m_bIsConnectSocekt) connectSocket(std::exchange(newSocketUrl_, {}));
    return true;
}

void BattleSocket::onSocketOpend(const std::string&, int) {
    m_bSocketOpenSuc = true;
    netState = E_Connent_Success;
    m_bOutPlayer = false;
    online_->bQuitByAverageQualityBad = false;
}

void BattleSocket::onSocketClosedBySelf(const std::string&) {
    netState = E_Connent_Close;
    // Without this flag, a close by the game itself neither sends the player out nor changes the
    // stored reason.
    if (online_->bQuitByAverageQualityBad) {
        m_emNetCloseType = NETClOSETYPE_Timeout;
        m_bOutPlayer = true;
    }
    m_bSocketOpenSuc = false;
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
    // Set before `m_bOutPlayer`, so that a thread which sees the flag also finds the reason.
    m_emNetCloseType = type;
    clearTaskCache(loop);
    m_bOutPlayer = true;
    stopUpdateWs();  // last: the next match may take the socket at once
}
