/*
 * Packs what the hero has done into one JSON message and posts it on the socket, either once the
 * send interval has passed or at once for news that can't wait. `requestUpMove` decides when, and
 * `getUpDdata` reads the pending deeds from the shared `UpMove` and the ids from `OneMatch`. What
 * has been told is then cleared for the next message.
 */
#include "game/match/online/BattleNet.h"

#include "game/combat/pets/BabyManager.h"
#include "game/core/SingletonMade.h"
#include "game/core/debug/Debugger.h"
#include "game/core/mode/ModeRules.h"
#include "game/core/text/JsonObject.h"
#include "game/hero/HPController.h"
#include "game/hero/legs/Legs.h"
#include "game/match/Aftermath.h"
#include "game/net/NetManager.h"
#include "game/net/NetUtil.h"
#include "game/net/online/OneMatch.h"
#include "game/net/online/Traffic.h"
#include "game/net/online/UpMove.h"

template class Singleton<BattleNet>;

/// The server wants places as whole hundredths. Other numbers are sent with two decimals (`cut`).
static int hundredths(float value) {
    constexpr float most = 2e9f;  // fits into an int; a server's table may give a hit any strength
    // NaN is caught first because clamp would let it through, and casting it to int is undefined.
    // The cast cuts toward zero: 1.239 becomes 123, from which `cut` makes 1.23.
    return std::isnan(value) ? 0 : static_cast<int>(std::clamp(value * 100, -most, most));
}
static double cut(float value) { return hundredths(value) / 100.0; }

bool BattleNet::checkMustSend() {
    const UpMove& now = UpMove::now();
    // Ids of skills and food rest at -1, the enemy's id and the damage at 0. Gained experience
    // alone is no urgent news and waits for the interval.
    return now.learnSkillId != -1 || now.enemyId != 0 || now.enemyHurt != 0 || now.myHurt != 0 ||
           now.eatObjType != -1 || now.eatObjId != -1;
}

void BattleNet::requestUpMove(vec3 place) {
    NetManager& net = *NetManager::Instance();
    const std::int64_t now = NetUtil::GetTimeStamp();
    if (static_cast<float>(now - lastSendTime_) < net.getUpstreamInterval() && !checkMustSend()) return;
    lastSendTime_ = now;
    const std::string text = getUpDdata(place);
    Traffic::now().flow += static_cast<std::int64_t>(text.size());
    net.postWsTask(text, false);
    // Must follow `getUpDdata`, which reads the same `UpMove`. Left in place, a hit would be sent
    // again, and `checkMustSend` would force a message on each call.
    UpMove::now().clearTold();
    if (Debugger::shared().ifShowGUI) Traffic::now().uploadTime = NetUtil::GetTimeStamp() - now;
}

std::string BattleNet::getUpDdata(vec3 place) const {
    const UpMove& now = UpMove::now();
    const PlayerEvent* own = PlayerEvent::own();
    constexpr float usualHealth = 100;
    // This also has to work without a hero, as `BattleManager` may go on sending after a fall.
    // Health is then 100 and `moving` 0.
    Json args = {{"skillMoveX", cut(now.moveX)},
                 {"skillMoveY", cut(now.moveY)},
                 {"skillTime", now.skillTime},
                 {"hpMax", own ? own->health().getMaxHP() : usualHealth},
                 {"moving", own && own->legs().isMoving() ? 1 : 0},
                 {"skillId", now.learnSkillId}};
    if (now.learnSkillId != -1) args["skillType"] = now.learnSkillType;
    if (now.incExp > 0) args["incExp"] = now.incExp;
    args["attEntityId"] = now.enemyId;
    args["attEntityX"] = hundredths(now.enemyX);
    args["attEntityY"] = hundredths(now.enemyY);
    args["skillErp"] = cut(now.enemyHurt);
    args["skillRefHp"] = cut(now.myHurt);
    args["eatObjId"] = now.eatObjId;
    args["eatObjType"] = now.eatObjType;
    args["roomType"] = static_cast<int>(MatchPlan::now().arena);
    if (const Json* pets = BabyManager::Instance()->getMyBabiesJsonData()) args["babies"] = *pets;

    // The ground spans x and z, so the message's y is the scene's z.
    const Json message = {{"roomId", OneMatch::now().roomId},
                          {"entityId", OneMatch::now().entityId},
                          {"x", hundredths(place.x)},
                          {"y", hundredths(place.z)},
                          {"w", now.width},
                          {"h", now.height},
                          {"timestamp", NetUtil::GetTimeStamp()},
                          {"protocl", NetConfig::httpProtocolVer},
                          {"version", "1.0"},
                          {"taskId", "vantra"},
                          {"pairType", static_cast<int>(ModeRules::now().mode)},
                          {"isRestart", isAwaited() ? 1 : 0},
                          {"args", std::move(args)}};
    return textOf(message);
}
