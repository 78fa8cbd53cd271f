/*
 * Builds the profile that is sent to the server and merges the server's answer into the local one.
 * `createUserData` takes a snapshot of the profile, and the same snapshot must come back as `sent`
 * with the reply, because money is settled against the balances that were sent, not those of the
 * moment. Money is applied first, then arenas and heroes. After that the reply goes on to other
 * features, and two events tell listeners about the new state.
 */
#include "game/data/sync/ProfileSync.h"

#include "engine/base/Parse.h"
#include "game/core/EventDispatcher.h"
#include "game/core/TimeHelper.h"
#include "game/core/Utils.h"
#include "game/core/text/numbersIn.h"
#include "game/data/AtSync.h"
#include "game/data/ConditionManager.h"
#include "game/data/Unheard.h"
#include "game/data/UserDataManager.h"
#include "game/data/news/NetForNotice.h"
#include "game/data/skills/LoadSkill.h"
#include "game/data/sync/UserDataContent.h"
#include "game/net/NetConfig.h"
#include "game/platform/DeviceHelper.h"

// The best scores are worked out again from the merged arenas: offline records of 300 and 500 and
// an online record of 400 give 500 offline, 400 online and 500 overall.
static void takeArenas(const RecvUserDataContent::Arenas& arenas) {
    int offline = 0, online = 0;
    // The position in the list says which arena is meant, so entries beyond the arenas known here
    // are ignored.
    const auto count = std::min(arenas.size(), profile().arenaData().arenaList.size());
    for (std::size_t i = 0; i < count; ++i) {
        // An empty entry still takes up its place, so that those after it keep the right index.
        if (!arenas[i]) continue;
        const UserArenaOne& merged = profile().createArenaData(static_cast<int>(i), arenas[i]->value);
        offline = std::max(offline, merged.maxofflineScore);
        online = std::max(online, merged.maxonlineScore);
    }
    profile().setAIBestScore(offline);
    profile().setBattleBestScore(online);
    profile().setBestScore(std::max(offline, online));
    profile().SaveArenaData();
    ConditionManager::Instance()->openArenas();  // keeps arenas that were earned in the meantime
}

std::vector<int> RecvGameDataContent::getUnlockSkinList() const { return numbersIn(skinList); }
std::vector<int> RecvGameDataContent::getUnlockArenaList() const { return numbersIn(arenaList); }

SendUserDataContent ProfileSync::createUserData() {
    SendUserDataContent request;
    request.userId = profile().UserId();
    request.deviceId = DeviceHelper::getDeviceId();
    parse(NetConfig::platform, request.idType);
    // The 12 keeps the usual offsets from going negative: 8 is sent as 20, and -3 as 9.
    request.timeZone = static_cast<int>(TimeHelper::getUtcHour()) + 12;
    request.channelId = NetForNotice::GetChannel();

    request.currentSkinId = profile().getSkinId();
    request.currentResSkinId = profile().GetSkinResID();
    // While money may be missing, the server is told the balances that it had itself. If its answer is lost, too, all
    // that it then has beyond them was paid by it, and not earned here.
    const bool isSure = !Unheard::Instance()->isMissing();
    request.coin = isSure ? profile().CoinNum() : profile().coinsThere();
    request.diamond = isSure ? profile().DiamondNum() : profile().diamondsThere();
    request.isNewUser = profile().getIsFirstGame() ? 0 : 1;
    request.finalScore = profile().getFinalScore();

    request.arenaData.highFirstUnlock = profile().arenaData().heighFirstUnlock;
    // Arenas are numbered from 1 here: the list is still empty when the first one is added, so it
    // gets 0 + 1. In the reply, their index counts from 0.
    for (const UserArenaOne& own : profile().arenaData().arenaList)
        request.arenaData.list.push_back({static_cast<int>(request.arenaData.list.size()) + 1, own.unlock,
                                          own.maxonlineScore, own.maxofflineScore, own.killonline, own.killoffline,
                                          own.killonlineover, own.killofflineover, own.maxHPonline, own.maxHPoffline,
                                          own.gameNumber});
    // Hero 1 is listed without asking whether it is unlocked.
    for (const SkinItemConfig& skin : LoadSkill::getSkinConfigList())
        if (skin.id == 1 || profile().getIsUnlockSkinIdNeedLogic(skin.id)) request.skinData.push_back({skin.id, 1});
    return request;
}

bool ProfileSync::syncDataToLoacl(const Reply& reply, const SendUserDataContent& sent) {
    RecvUserDataContent content;
    AtSync::tellMissed(record::readWhatFits(*reply.object, content));
    // The profile has not been changed up to here, so a reply without this part leaves it as it
    // was.
    if (!content.gamedata) return false;
    const RecvGameDataContent& held = content.gamedata->value;
    Utils::saveLog("syncData:   server gold: " + std::to_string(held.coin.value_or(profile().CoinNum())) +
                   "server diamond: " + std::to_string(held.diamond.value_or(profile().DiamondNum())) +
                   " heroSkin: " + held.skinList + " arenaList: " + held.arenaList);
    if (content.firstCharge) profile().setHasFirstCharge(*content.firstCharge != 0);
    // Taken from the snapshot, because the tutorial may have been finished since it was sent.
    const bool isNewcomer = sent.isNewUser == 0;
    Unheard::Instance()->settle(profile().agreeOnCoins(sent.coin, held.coin, isNewcomer));
    profile().agreeOnDiamonds(sent.diamond, held.diamond, isNewcomer);
    take(profile().adDiamondNum, content.adDiamondNum);
    if (content.settlementCoinMultiple) profile().setVideoGetCoinMultiple(*content.settlementCoinMultiple);
    Utils::saveLog("syncDataAfter:    " + profile().moneyText());

    takeArenas(content.arenaData);
    for (const int skin : held.getUnlockSkinList()) profile().setUnlockSkinId(skin, true);
    AtSync::handOn(*reply.object, SyncStep::profile, SyncStep::profile);
    EventDispatcher::shared().InvokeEvent(eEventUpdateIdUI);
    EventDispatcher::shared().InvokeEvent(eEventRefreshSkinShopRedDot);
    return true;
}
