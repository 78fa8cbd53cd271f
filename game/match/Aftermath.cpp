/*
 * Decides what follows when a hero falls, with afterFall as the way in. Heroes other than the
 * player's are simply removed; the player's own goes through an online or an offline branch, and
 * both call remember first, because a revival needs the skills, size and place after the old body
 * is gone. WayBack carries these, the limits and the unpaid price from one step to the next.
 * Offline, reviveAtHome builds the new hero here; online, reviveInRoom only marks the wait that
 * isAwaited then reports.
 */
#include "game/match/Aftermath.h"

#include <algorithm>

#include "game/arena/CameraManager.h"
#include "game/combat/AIManager.h"
#include "game/combat/SkillManager.h"
#include "game/core/GameConfigs.h"
#include "game/core/GameValues.h"
#include "game/core/NativeDataManager.h"
#include "game/core/Utils.h"
#include "game/core/mode/LessonRules.h"
#include "game/core/mode/ModeRules.h"
#include "game/data/UserDataManager.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/LevelManager.h"
#include "game/hero/look/Look.h"
#include "game/hero/skills/SkillController.h"
#include "game/match/GameLogic.h"
#include "game/match/Match.h"
#include "game/match/boards/UITimeController.h"
#include "game/match/panels/UIRelivePanel.h"
#include "game/net/NetConfig.h"
#include "game/net/NetManager.h"
#include "game/net/NetUtil.h"
#include "game/net/online/WayBack.h"
#include "game/platform/AdsManager.h"
#include "game/platform/DeviceHelper.h"
#include "game/ui/UIManager.h"

using End = GameConfigs::GameOverType;

/// Keeps the skills, size and place of the fallen hero for its return.
static void remember(const PlayerEvent& fallen) {
    WayBack& kept = WayBack::now();
    std::vector<int>& skills = kept.m_listLearnedSkills;
    skills.clear();
    // The skin's skills come first, and reviveAtHome gives them back in this order. Special_BlueHP
    // is left out of both lists, so the new hero doesn't get it from here.
    for (const auto& list : {fallen.skills().m_skinSkillList, fallen.skills().m_learnSkillList})
        std::ranges::copy_if(list, std::back_inserter(skills), [](int id) { return id != Special_BlueHP; });
    kept.weapon = fallen.arrows().weapon().type;
    kept.m_fPlayerScale = fallen.look().playerCurrentScale();
    kept.m_offLinePlayerPos = fallen.transform().position();
}

// Also counts a free return by useSecondLife, which shows no panel. Otherwise it runs before the
// panel is created, so an offer that cannot open counts as well.
static void countOffer() {
    WayBack::now().addShowRevivePanelTimes();
    saved().setFirstReliveByAd();
}

/// Ends the match, since the hero cannot come back.
static void finish() { GameConfigs::GameOver(End::GameOver); }

// Ends the match at once if there is no way back or the panel cannot be created, so the player is
// not left without a hero and without a choice. Quitting is hidden only once the panel exists;
// reviveAtHome shows it again.
static void offer(UIType panel) {
    if (!UIRelivePanel::hasWayBack() || !UIManager::CreateUI(panel)) return finish();
    GameValues::Instance()->showQuit(false);
}

/// The server decides which panel offers the way back, if any.
static void offerOnline() {
    switch (WayBack::now().battleReviveType) {
        case 1: return offer(UI_RelivePanel);
        case 2: return offer(UI_RelivePanel2);
        default: return finish();
    }
}

namespace {
/// The facts on which the rules of reviving depend.
struct Chances {
    // The flags are worked out when a Chances is created and don't follow later changes, so each
    // decision makes a new one. Only `way` still refers to the live data.
    const WayBack& way = WayBack::now();
    bool isGrown = LevelManager::Instance()->getLevel() >= way.ReliveLevel;
    // With a limit of 3, a count of 2 still leaves a revival and a count of 3 leaves none.
    bool isLeft = way.ReviveTimesInARound < way.ReliveTimesInOneRound;
    bool mayAsk = !way.QuitByPlayer && DeviceHelper::isNetworkReady();

    bool hasOffer() const { return isGrown && isLeft && mayAsk && profile().UserId() != -1; }
};
}  // namespace

/// Whether "Second Life" brings the fallen hero back for free: once in a match, and only within the server's limit.
static bool useSecondLife(const PlayerEvent& fallen) {
    WayBack& way = WayBack::now();
    // Only the limit is taken from Chances here: neither the hero's level nor the network matters.
    // The caller for rooms checks the network itself.
    const bool isLeft = Chances().isLeft && !way.hasUsedSecondLife && !way.isQuitting;
    if (!isLeft || !fallen.skills().knows(Relive_Skill)) return false;
    countOffer();
    // The assignment marks the skill as used and also gives the result, true.
    return way.hasUsedSecondLife = true;
}

void reviveAtHome() {
    PlayerEvent& hero = *Match::Instance()->createPlayer(true);
    WayBack& kept = WayBack::now();
    const vec3 place = kept.m_offLinePlayerPos;
    // Only x and z come from the place of the fall; the height is the fixed one for players.
    hero.transform().setPosition({place.x, PlayerEvent::playerY, place.z});
    hero.skills().level = LevelManager::Instance()->getLevel();
    hero.skills().totalCount = LevelManager::Instance()->totalCount;
    // A copy, so the loop stays valid even if learning a skill changes the kept list.
    const std::vector<int> skills = kept.m_listLearnedSkills;
    for (const int skill : skills) hero.skills().switchSkillType(skill, ELearnSkillType::eLevel);
    // Set after the skills, so the kept size has the last word.
    hero.setPlayerScale(kept.m_fPlayerScale);
    GameValues::Instance()->showQuit(true);
    kept.isQuitting = false;
}

static void afterFallAtHome(PlayerEvent& fallen) {
    remember(fallen);
    if (LessonRules::now().isOnce) {
        finish();
    } else if (useSecondLife(fallen)) {
        reviveAtHome();
        SkillManager::Instance()->resume();
    } else if (Chances().hasOffer()) {
        countOffer();
        offer(UI_RelivePanel);
    } else {
        // Without an offer, a revival in stock is used up instead. With mReviveTimes at 1 it drops
        // to 0 and the panel opens; the next such fall finds 0 and ends the match. This path
        // doesn't go through countOffer.
        if (WayBack::now().mReviveTimes < 1) return finish();
        --WayBack::now().mReviveTimes;
        offer(UI_RelivePanel);
    }
}

void reviveInRoom() {
    WayBack::now().OnlineReliveSecTime = NetUtil::GetTimeStamp() / 1000;
    // isAwaited needs this flag, so without a clock nothing counts as awaited.
    if (UITimeController* clock = GameLogic::shared().UITimeController()) clock->isDeadTimeEnd = true;
}

bool isAwaited() {
    const UITimeController* clock = GameLogic::shared().UITimeController();
    return ModeRules::now().bringsBack && !PlayerEvent::own() && clock && clock->isDeadTimeEnd;
}

// Needs the player's new hero to exist already, since it is used without a check.
void takeWeaponAgain() {
    SkillController& skills = PlayerEvent::own()->skills();
    const int weapon = WayBack::now().weapon;
    // True if the weapon was learned but is no longer known, so another has taken its place. If
    // the hero still has it, nothing is switched.
    const bool isReplaced = std::ranges::count(skills.m_allLearnList, weapon) > 0 && !skills.knows(weapon);
    if (isReplaced) skills.switchSkillType(weapon, ELearnSkillType::eMonster);
}

void payWayBack() {
    WayBack& due = WayBack::now();
    // The debt is cleared as it is read, so a second call finds 0 and 0 and charges nothing.
    const int coins = std::exchange(due.dueCoins, 0), diamonds = std::exchange(due.dueDiamonds, 0);
    if (coins == 0 && diamonds == 0) return;
    profile().costCoin(coins);
    profile().costDiamonds(diamonds);
    Utils::saveLog("revive: paid gold: " + std::to_string(coins) + " diamond: " + std::to_string(diamonds) + " left " +
                   profile().moneyText());
}

static void afterFallInRoom(const PlayerEvent& fallen) {
    const ModeRules& mode = ModeRules::now();
    remember(fallen);
    if (mode.isRoom && LessonRules::now().isOnce) return finish();
    // Comes before the check for a single life, so "Second Life" works in such a mode too.
    if ((mode.hasOneLife || mode.revives) && DeviceHelper::isNetworkReady() && useSecondLife(fallen))
        return reviveInRoom();
    if (mode.hasOneLife) {
        NetManager::Instance()->quitTaskLoop(NetConfig::SocketName);
        return GameConfigs::GameOver(End::GameOver_BattleRoyale);
    }
    // Outside a room and with more than one life, nothing is decided here; afterFall just removes
    // the body.
    if (!mode.isRoom) return;
    if (!mode.revives) return finish();  // the server revives nobody in this mode
    const Chances chances;
    // A second count against the same limit. With a limit of 3, ReviveTimesInARound at 3 and
    // ReliveTimes at 1, hasOffer is false, but a grown hero still gets the panel.
    const bool mayBuy = chances.isGrown && chances.way.ReliveTimes < chances.way.ReliveTimesInOneRound;
    if (!chances.hasOffer() && !mayBuy) return finish();
    countOffer();
    offerOnline();
}

void afterFall(PlayerEvent& fallen) {
    // Held from the start, because the steps below may destroy the hero. The last line therefore
    // tests it before destroying the body, which has to live until then since both branches read
    // from `fallen`.
    const Ref<Object> body = fallen.object();
    if (!fallen.IsSelf()) {
        if (!MatchPlan::now().isOnline) return AIManager::Instance()->destoryAI(*body);
        return body->destroy();
    }
    AdsManager::Instance()->ShowInterstitial();
    if (CameraManager* camera = CameraManager::now()) camera->resetCamera();
    MatchPlan::now().isOnline ? afterFallInRoom(fallen) : afterFallAtHome(fallen);
    if (body) body->destroy();
}
