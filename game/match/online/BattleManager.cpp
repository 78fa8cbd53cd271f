#include "game/match/online/BattleManager.h"

#include <algorithm>

#include "game/activities/NianShouDataManager.h"
#include "game/arena/FoodsManager.h"
#include "game/arena/map/MapRandomer.h"
#include "game/combat/SkillManager.h"
#include "game/core/GameValues.h"
#include "game/core/NativeDataManager.h"
#include "game/core/SingletonMade.h"
#include "game/core/debug/Debugger.h"
#include "game/core/mode/ModeRules.h"
#include "game/core/sound/AudioManager.h"
#include "game/core/text/Figure.h"
#include "game/data/UserDataManager.h"
#include "game/data/live/QualifyingDataManager.h"
#include "game/match/Aftermath.h"
#include "game/match/GameLogic.h"
#include "game/match/Match.h"
#include "game/match/boards/MiniMapManager.h"
#include "game/match/boards/RankManager.h"
#include "game/match/boards/UIRootController.h"
#include "game/match/boards/UITimeController.h"
#include "game/match/end/MatchEnd.h"
#include "game/match/end/Scorebook.h"
#include "game/match/online/BattleNet.h"
#include "game/match/online/Eviction.h"
#include "game/match/online/Hazards.h"
#include "game/match/royale/Escape.h"
#include "game/net/NetManager.h"
#include "game/net/NetUtil.h"
#include "game/net/TempNetData.h"
#include "game/net/battle/NetClassData.h"
#include "game/net/battle/NetDataCache.h"
#include "game/net/online/Identity.h"
#include "game/net/online/OneMatch.h"
#include "game/net/online/Royale.h"
#include "game/net/online/WayBack.h"
#include "game/net/online/Whereabouts.h"
#include "game/ui/UIManager.h"

template class Singleton<BattleManager>;

static OneMatch& match() { return OneMatch::now(); }
static UITimeController* clockOf() { return GameLogic::shared().UITimeController(); }

void BattleManager::onStart() {
    NetManager& net = *NetManager::Instance();
    net.entering.add(*this, &BattleManager::enter);
    net.paired.add(*this, &BattleManager::onCreateHeros);
    net.playing.add(*this, &BattleManager::onPlaying);
    Eviction::Instance()->onStart();
}

// Entering a room

void BattleManager::enter() { initData() ? connect() : Eviction::outPlayer(); }

/// The player's own hero, if it is alive.
static const SocketHeroData* ownOf(const EnemyManager::Heros& heros, bool mayBeDown = false) {
    const auto own = std::ranges::find_if(heros, [=](const auto& one) {
        return one.second.userId == Identity::now().userId() && (mayBeDown || one.second.hp > 0);
    });
    return own == heros.end() ? nullptr : &own->second;
}

/// How long a timed room stays open, where its socket is, and what its connection may be like.
static void takeSettings(const Json& room) {
    struct Settings {
        record::Figure<int> roomOpenTime;
        std::string websocketUrl;
        WIRE(roomOpenTime, websocketUrl)
    } settings;
    UITimeController* clock = clockOf();
    if (clock) settings.roomOpenTime.value = clock->TIME;
    record::readWhatFits(room, settings);
    if (clock) clock->TIME = settings.roomOpenTime;
    if (!settings.websocketUrl.empty()) NetConfig::shared().SocketUrl = settings.websocketUrl;
    NetManager::Instance()->setLimits(room);
}

bool BattleManager::initData() {
    const auto reply = match().pairJsonData;
    TempNetData::Instance()->clear();  // nothing from the last match may leak into this one
    UITimeController* clock = clockOf();
    if (clock) clock->isDeadTimeEnd = false;
    const Json* told = reply ? record::member(*reply, "data") : nullptr;
    const auto data = told ? record::objectIn(*told) : nullptr;
    const auto room = data ? NetClassData::getHerosList(*data) : nullptr;
    if (!room) return false;

    match().pairJsonData = reply;
    match().herosList = room;
    match().roomId = room->room->roomId;
    told_ = NetUtil::GetTimeStamp();
    match().roomEnterTime = room->enterRoomTime;
    match().roomCreateTime = room->room->createTime;
    Settlement::Instance()->payRest();
    Settlement::Instance()->RoomId = room->room->roomId;
    // Some servers keep a fallen hero's place for a while, and "Again" then leads back to it.
    const SocketHeroData* own = ownOf(room->heros);
    if (!own) own = ownOf(room->heros, ModeRules::now().bringsBack && !ModeRules::now().hasOneLife);
    if (own) {
        match().entityId = own->entityId;
        match().playerLevel = own->level;
    }
    if (match().entityId == 0 || MatchEnd::Instance()->isEntryOld()) return false;

    takeSettings(*data);
    NianShouDataManager::Instance()->beginMatch();
    if (ModeRules::now().hasTeams) saved().set5V5StartGameTime(NetUtil::GetTimeStamp() / 1000);
    if (ModeRules::now().hasOneLife) Escape::expect(*data);
    if (ModeRules::now().isTimed && clock && !clock->startTime()) return false;
    return MapRandomer::Instance()->initMap(room->room->roomMap);
}

static std::string socketUrl() {
    return NetConfig::shared().SocketUrl + "/" + std::to_string(match().roomId) + "/" +
           std::to_string(match().entityId);
}

void BattleManager::connect() const {
    NetManager::Instance()->connectSocket(socketUrl());
    if (UIRootController* display = GameLogic::shared().UIRootController()) display->startCommonBattleOnline();
}

void BattleManager::onCreateHeros() {
    Debugger::Log("connect_socket__success");
    Whereabouts::now().arrive();
    Whereabouts::now().closeType = E_Type_None;
    if (ModeRules::now().isRanked) QualifyingDataManager::Instance()->CurClientStatus = QualifyingClientStatus::GAMING;
    UIManager::PopAll();
    const auto room = match().herosList;
    if (!room) return;
    match().enterRoomTime = NetUtil::GetTimeStamp();
    oldPosition_ = vec3(0);
    aloneSince_ = game().time();
    Match::Instance()->playAgain();
    MiniMapManager::Instance()->ShowMap();
    if (ModeRules::now().hasOneLife) Escape::begin();
    createPlayer(room->heros, false);
    if (!own_) clockOf()->start5V5DeadTime();  // the hero fell before the player came
    // The other heroes come with the first frame: the reply tells neither the size of monsters nor always who is who.
    FoodsManager::Instance()->onUpdateObjs(room->objs);
    offerSkill();
}

void BattleManager::createPlayer(const EnemyManager::Heros& heros, bool isRevived) {
    const SocketHeroData* told = ownOf(heros);
    if (!told) return;
    match().entityId = told->entityId;
    NetManager::Instance()->setWsUrl(NetConfig::SocketName, socketUrl());  // after a fall it may have a new number
    match().lastPlayerServerPos = {told->point.x, PlayerEvent::playerY, told->point.y};
    const int skinId = told->skinId == 0 ? profile().getSkinId() : told->skinId;
    PlayerEvent* hero = Match::Instance()->createPlayerFromNet(match().lastPlayerServerPos, told->nickName, skinId,
                                                               isRevived || told->bReliveFlag);
    own_ = hero->object().add<PlayerMove>();
    own_->init(*told);
    takeWeaponAgain();
}

// Each frame

void BattleManager::onPlaying() {
    onUpdate();
    onEnemysMove();
    checkLimitedNetOver();
    updateBattleRankingList();
}

/// Where heroes come back, the server still gets messages while the hero is gone. They hold its last place only where
/// monsters roam.
void BattleManager::onUpdate() {
    const PlayerEvent* own = own_ ? own_->object().get<PlayerEvent>() : nullptr;
    const bool isAlive = own && !own->getIsDead();
    // A fallen hero no longer follows the server, which says nothing about the link.
    const vec3 there = match().lastPlayerServerPos;
    NetManager::Instance()->setDisplacement(isAlive ? glm::distance(own->transform().position(), there) : 0);
    if (!ModeRules::now().bringsBack && !isAlive) return;
    if (own)
        oldPosition_ = own->transform().position();
    else if (!ModeRules::now().hasMonsters)
        oldPosition_ = vec3(0);
    BattleNet::Instance()->requestUpMove(oldPosition_);
}

void BattleManager::onEnemysMove() {
    const auto frames = NetDataCache::Instance()->GetNetData();
    hasNews_ = !frames.empty();
    for (const auto& frame : frames) {
        if (!Whereabouts::now().isInRoom()) return;  // the previous frame ended the match
        handleSocketData(*frame);
        const auto own = frame->heros.find(match().entityId);
        match().myHero =
            own == frame->heros.end() ? nullptr : std::shared_ptr<const SocketHeroData>(frame, &own->second);
    }
    mindBeingAlone();
}

/// By how much the clock of the room's frames is ahead of the one that told when the player entered. A few seconds may
/// just be the delay of the line. They don't count, or players would disagree about the end.
static std::int64_t clockLead(std::int64_t frameTime, std::int64_t sinceTold) {
    constexpr std::int64_t slowest = 3000;  // milliseconds
    const std::int64_t lead = frameTime - match().roomEnterTime - sinceTold;
    return std::abs(lead) > slowest ? lead : 0;
}

static void noteWinners(const EnemyManager::Heros& heros) {
    match().winners.clear();
    for (const auto& [id, told] : heros) {
        int& known = match().victories.try_emplace(id, told.fightNum).first->second;
        if (std::exchange(known, told.fightNum) < told.fightNum) match().winners[id] = told.point;
    }
}

void BattleManager::handleSocketData(const HerosList& frame) {
    if (!match().clockLead) match().clockLead = clockLead(frame.timestamp, NetUtil::GetTimeStamp() - told_);
    Scorebook::shared().note(frame);
    Hazards::Instance()->onUpdateSpikes(frame.spikes);
    Hazards::Instance()->onUpdateCircularSaw(frame.circularSaws);
    noteWinners(frame.heros);
    updateOwn(frame.heros);
    EnemyManager::Instance()->onEnemyUpdate(frame.heros);
    FoodsManager::Instance()->onUpdateObjs(frame.objs);
    if (Escape* gas = GameLogic::shared().Escape()) gas->hear(frame);
    awaitReturn(frame.heros);
    constexpr int cadence = 10;
    if (--untilOffer_ > 0) return;
    untilOffer_ = cadence;
    offerSkill();
}

static void endRoyale() { GameConfigs::GameOver(GameConfigs::GameOverType::GameOver_BattleRoyale); }

/// A hero that is missing from the server's frame has fallen. What each new level is worth is saved at once: the game
/// may be killed, and whoever then comes back to the hero is paid only for further ones.
void BattleManager::updateOwn(const EnemyManager::Heros& heros) {
    const auto own = heros.find(match().entityId);
    if (own == heros.end()) {
        if (own_) return own_->object().get<PlayerEvent>()->playFellGround();
        if (ModeRules::now().hasOneLife && !isAwaited()) endRoyale();
        return;
    }
    const SocketHeroData& told = own->second;
    match().lastPlayerServerPos = {told.point.x, PlayerEvent::playerY, told.point.y};
    countKills(told);
    const int level = match().playerLevel;
    if (own_ && told.userId == Identity::now().userId()) own_->onPlayerUpdate(told);
    if (ModeRules::now().isRoom && match().playerLevel > level) Match::Instance()->saveResult();
}

/// Waits for a fallen hero to appear in the frames again. After a long break the server has given it up, and it never
/// does. Then a timed match goes on to its result.
void BattleManager::awaitReturn(const EnemyManager::Heros& heros) {
    if (!isAwaited()) return;
    createPlayer(heros, true);
    if (own_) {
        clockOf()->isDeadTimeEnd = false;
        UIManager::PopAll();
        Match::Instance()->playAgainByRevive();
        payWayBack();
        return;
    }
    constexpr std::int64_t longest = 5;  // seconds
    const std::int64_t opened = NetManager::Instance()->openedAt();
    const std::int64_t asked = std::max(WayBack::now().OnlineReliveSecTime, opened / 1000);
    if (NetUtil::GetTimeStamp() / 1000 - asked < longest) return;
    const ModeRules& mode = ModeRules::now();
    const bool wasAway = opened > match().enterRoomTime;
    if (mode.hasOneLife) endRoyale();
    if (mode.revives) Eviction::outPlayer();
    if (mode.isTimed && wasAway) MatchEnd::Instance()->over(MatchEnd::Type::GameOver);
}

/// Counts the kills since the last frame. The first frame of a match only sets the starting point.
void BattleManager::countKills(const SocketHeroData& told) {
    UserArenaOne& arena = profile().arenaData().arenaList.at(MatchPlan::now().arena);
    const auto newKills = [](int& start, int& count, int now) {
        const int more = start == -1 ? 0 : std::max(now - start, 0);
        if (start == -1 || more > 0) start = count = now;
        return more;
    };
    const int over = newKills(match().topFightStartNum, match().topFightNum, told.topFightNum);
    const int all = newKills(match().fightStartNum, match().fightNum, told.fightNum);
    if (over + all == 0) return;
    AudioManager::Instance()->playSound("beaten"_sound, GameValues::Instance()->player.get(), 1);
    arena.killonlineover += over;
    arena.killonline += over + all;
    profile().SaveArenaData();
}

std::string BattleManager::getKillMessage() {
    return "TempNetData.Instance.topFightStartNum" + std::to_string(match().topFightStartNum) +
           "TempNetData.Instance.fightStartNum" + std::to_string(match().fightStartNum);
}

void BattleManager::offerSkill() const {
    SkillManager& skills = *SkillManager::Instance();
    const bool isOffering = skills.SkillObject && skills.SkillObject->isShown();
    if (own_ && own_->isSkillDue() && !isOffering) skills.showSkill();
}

void BattleManager::checkLimitedNetOver() {
    constexpr float lastBlows = 0.5f;
    const ModeRules& mode = ModeRules::now();
    const bool isSides = mode.hasTeams && !mode.isRanked;
    NetDataCache& told = *NetDataCache::Instance();
    if (!(mode.isTimed || mode.hasTeams) || !Whereabouts::now().isInRoom() || UIManager::GetStackTopUIType() != UI_Null)
        return;
    if (told.getTimeTriaEnd() != NetDataCache::isOver) return;
    if (isSides) {
        if (!isPending(&BattleManager::Team5V5Over)) after(lastBlows, &BattleManager::Team5V5Over);
        return;
    }
    told.setTimeTriaEnd(NetDataCache::runs);
    MatchEnd::Instance()->over(MatchEnd::Type::GameOver);
}

void BattleManager::Team5V5Over() {
    if (Whereabouts::now().isInRoom()) MatchEnd::Instance()->over(MatchEnd::Type::GameOver);
}

void BattleManager::updateBattleRankingList() {
    if (!hasNews_) return;
    const auto& ranks = NetDataCache::Instance()->getRankList();
    const auto own = std::ranges::find(ranks, match().entityId, &ScoreData::eid);
    if (own != ranks.end()) {
        match().score = own->score;
        NianShouDataManager::Instance()->countMonsters(own->killMonsterNum);
    }
    RankManager::Instance()->onUpdate();
    if (!ModeRules::now().hasOneLife || Royale::now().EscapeAlivePlayer != 1) return;
    NetManager::Instance()->quitTaskLoop(NetConfig::SocketName);
    endRoyale();  // nobody else is left
}

/// Lets a player leave who has been alone in the room for a moment. Friends take longer to come, as they may still look
/// at their last result. While they are there, a party stays together.
void BattleManager::mindBeingAlone() {
    const ModeRules& mode = ModeRules::now();
    const double patience = mode.isForParties ? 10 : 1;
    if ((mode.isTimed && !mode.isForParties) || mode.hasOneLife) return;
    if (NetDataCache::Instance()->getRankList().size() != 1) aloneSince_ = game().time();
    const bool isLeft = game().time() - aloneSince_ >= patience;
    if (isLeft || mode.isForParties) GameValues::Instance()->showQuit(isLeft);
}
