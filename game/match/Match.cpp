/*
 * Carries a match from the choice of its plan to the empty arena after it. The plan is set before
 * anything else, because the rules and the later steps read it from MatchPlan::now(). A match at
 * home goes through playAtHome, which lays out the map, and playAgain, which opens the scorebook,
 * makes the hero and shows the arena; resetAndPause takes all this back. The scene's objects, the
 * hero among them, are shared through GameValues, and a result is saved only while the scorebook
 * is open.
 */
#include "game/match/Match.h"

#include "engine/store/Store.h"
#include "game/activities/NianShouDataManager.h"
#include "game/arena/CameraManager.h"
#include "game/arena/FoodsManager.h"
#include "game/arena/map/MapRandomer.h"
#include "game/combat/AIController.h"
#include "game/combat/AIManager.h"
#include "game/combat/EnemyManager.h"
#include "game/combat/SkillManager.h"
#include "game/combat/pets/BabyManager.h"
#include "game/core/GameValues.h"
#include "game/core/NativeDataManager.h"
#include "game/core/SingletonMade.h"
#include "game/core/debug/Debugger.h"
#include "game/core/mode/ArenaRules.h"
#include "game/core/mode/LessonRules.h"
#include "game/core/mode/ModeRules.h"
#include "game/core/sound/SoundManager.h"
#include "game/data/ConditionManager.h"
#include "game/data/UserDataManager.h"
#include "game/data/live/QualifyingDataManager.h"
#include "game/hero/Fall.h"
#include "game/hero/LevelManager.h"
#include "game/hero/makeHero.h"
#include "game/match/Entrance.h"
#include "game/match/GameLogic.h"
#include "game/match/Tutorial.h"
#include "game/match/boards/Broadcast.h"
#include "game/match/boards/MiniMapManager.h"
#include "game/match/boards/RankManager.h"
#include "game/match/boards/UIRootController.h"
#include "game/match/boards/UITimeController.h"
#include "game/match/end/Scorebook.h"
#include "game/match/end/Settlement.h"
#include "game/match/online/BattleStartNet.h"
#include "game/match/royale/Escape.h"
#include "game/net/NetManager.h"
#include "game/net/online/Identity.h"
#include "game/net/online/WayBack.h"
#include "game/net/online/Whereabouts.h"
#include "game/platform/AdsManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/text/LanguageManager.h"

template class Singleton<Match>;

void Match::begin(const MatchPlan& plan) {
    // The plan must be in force before the other steps, as whatever they ask about the match is
    // answered from it.
    MatchPlan::set(plan);
    if (plan.isOnline) profile().setIsFirstGame();  // who meets others needs no lessons
    Tutorial::beginGuide(plan.lesson);
    WayBack::now().begin();
    Settlement::Instance()->payRest();
    saved().setOnline(plan.isOnline);
    SkillManager::Instance()->updateWeightCSV();
}

void Match::playOffline(EArenaType arena, std::string_view name) {
    WayBack::now().ReliveCoinCost = profile().coinRevive;
    WayBack::now().ReliveDiamondCost = profile().diamondRevive;
    Identity::now().nickName = name;
    profile().setNickName(name);
    // A player whose first game is still ahead is sent to the garden instead of the arena. The
    // arena stays in the plan, and Tutorial::overGuide reads it from there for the match that
    // follows.
    playAtHome({.arena = arena, .lesson = profile().getIsFirstGame() ? Lesson::garden : Lesson::none});
}

void Match::again() {
    const MatchPlan& last = MatchPlan::now();
    // The mode's own entrance comes first, then a new registration for an online match, and a
    // match at home is what remains. That one takes over only the arena; the other fields of the
    // plan get their defaults.
    if (const Entrance* entrance = Entrance::find(ModeRules::now().again)) return entrance->start();
    if (last.isOnline) return BattleStartNet::Instance()->requestRegister(Identity::now().nickName);
    playAtHome({.arena = last.arena});
}

void Match::playAtHome(const MatchPlan& plan) {
    BattleStartNet::Instance()->cancelAll();
    begin(plan);
    if (plan.lesson == Lesson::garden) return UIManager::PopAll();  // it is a place of its own
    // Without a map id nothing starts and the open panels stay, though the new plan is already in
    // force.
    if (!MapRandomer::Instance()->randomMapId()) return;
    UIManager::PopAll();
    if (UIRootController* display = GameLogic::shared().UIRootController()) display->hideWifi();
    // The map must be there before playAgain, which makes the hero at a random position on it.
    MapRandomer::Instance()->randomMap();
    playAgain();
    GameValues::Instance()->showQuit(true);
}

void Match::startPlay() {
    AdsManager::Instance()->gameStart();
    ConditionManager::Instance()->clearBeatNum();
    GameValues& scene = *GameValues::Instance();
    // HomeReferee::pay counts its first 300 seconds from this moment.
    scene.enterGameTime = game().time();
    SkillManager::Instance()->isFirstChoose = true;
    updateByArena();
    showControls(true);
}

Routine Match::createStart() {
    co_await nextFrame();
    // Asked only after the wait, so a panel opened during the current frame is noticed, too.
    if (UIManager::GetStackTopUIType() != UI_Null) co_return;
    NetManager::Instance()->stopUpdateWs();
    UIManager::CreateUI(UI_Start);
}

void Match::playAgainByRevive() {
    // Unlike playAgain, this leaves the scorebook, the bots, the skills and the food as they are,
    // since the match is still the same one.
    startPlay();
    GameValues::Instance()->enableSticks(true);
}

void Match::playAgain() {
    // The book is opened before the hero exists, because onOwnFall and saveResult do nothing while
    // it is closed.
    Scorebook::shared().open();
    startPlay();
    SoundManager::Instance()->playMusic("music_arena"_sound);
    GameValues& scene = *GameValues::Instance();
    reset();
    RankManager::Instance()->initView();
    showArena(true);
    Whereabouts::now().isInGame = true;
    // A match at home always gets its food here. An online match does so only while
    // isUpdateNetFood is off.
    if (!MatchPlan::now().isOnline || !scene.isUpdateNetFood) FoodsManager::Instance()->initFoods();
}

/// The player's hero is made first, since the bots are placed around it.
void Match::reset() {
    GameValues::Instance()->coinRatio = 1;
    // Online, the hero comes through createPlayerFromNet instead, at the place it is given.
    if (!MatchPlan::now().isOnline) createPlayer(false);
    GameValues::Instance()->enableSticks(true);
    AIManager::Instance()->reset();
    // The bots are stopped after their reset, not before, so that the reset cannot set them going
    // again.
    if (LessonRules::now().waitsForChoice) AIManager::Instance()->StopAI();
    SkillManager::Instance()->reset();
    LevelManager::Instance()->reset();
}

PlayerEvent& Match::makeOwn(HeroPlan plan) {
    // Whatever type the caller has put in the plan, the hero made here is the player's.
    plan.playerType = ePlayer;
    GameValues& scene = *GameValues::Instance();
    // The old hero goes before the new one takes its place in the scene, or nothing there would
    // lead to it any more.
    if (scene.player) scene.player->destroy();
    BabyManager::Instance()->clear();
    PlayerEvent& own = makeHero(plan);
    scene.player = own.object();
    // Both handlers hang on this hero's own signal, so each new hero needs them again.
    own.fall().fell.add(*SkillManager::Instance(), &SkillManager::interrupt);  // a fallen hero learns nothing
    own.fall().fell.add(*this, &Match::onOwnFall);
    return own;
}

/// A player without a name is called after the hero.
static std::string ownName() {
    if (!profile().NickName().empty()) return profile().NickName();
    return text("skin_name_{skin.id}"_tids(profile().getSkinId()));
}

PlayerEvent* Match::createPlayer(bool isRevived) {
    PlayerEvent* own = &makeOwn({.skinId = profile().getSkinId(),
                                 .name = ownName(),
                                 .place = MapRandomer::Instance()->randomPosition(),
                                 .isRevived = isRevived});
    if (GameValues::Instance()->isTestPlayer) own->object().add<AIController>();
    return own;
}

// Only x and z of the place are used. With {4, 9, 7} the hero stands at {4, PlayerEvent::playerY,
// 7}.
PlayerEvent* Match::createPlayerFromNet(vec3 place, std::string_view name, int skinId, bool isRevived) {
    PlayerEvent* own = &makeOwn({.skinId = skinId,
                                 .name = std::string(name),
                                 .place = {place.x, PlayerEvent::playerY, place.z},
                                 .isRevived = isRevived});
    if (GameValues::Instance()->isTestPlayer && Debugger::shared().ifStartUIShowTesting)
        own->object().add<AIController>();
    return own;
}

void Match::onPause() {
    // The result is put down before the store is written, so that it can still go along.
    if (ModeRules::now().isRoom) saveResult();
    game().part<Store>().save();  // a phone may end the game while it is in the background
}

void Match::onOwnFall() {
    UITimeController* clock = GameLogic::shared().UITimeController();
    // Without a clock on the screen or an open book a fall has no consequence here.
    if (!clock || !Scorebook::shared().isOpen()) return;
    // In a timed or a team match the clock takes over and nothing is saved yet. In the other modes
    // this fall may be the end, so the result is saved at once.
    if (ModeRules::now().isTimed) return clock->startDeadTime();
    if (ModeRules::now().hasTeams) return clock->start5V5DeadTime();
    saveResult();
}

void Match::saveResult() {
    if (!Scorebook::shared().isOpen()) return;
    Scorebook::shared().save();
    Settlement::Instance()->owe();
}

void Match::clear() {
    const GameValues& scene = *GameValues::Instance();
    // The garden goes first, together with the hero that was made as its child.
    Tutorial::end();
    if (scene.player) scene.player->destroy();
    AIManager::Instance()->clear();
    EnemyManager::Instance()->Clear();
    FoodsManager::Instance()->reset();
    // The two parents stay in the scene for the next match; only what hangs below them goes.
    for (const Ref<Object>& parent : {scene.ArrowObjects, scene.BabyObjects})
        if (parent) parent->destroyChildren();
    SkillManager::Instance()->clear();
    Broadcast::Instance()->clearData();
    if (CameraManager* camera = CameraManager::now()) camera->resetCamera();
}

void Match::resetAndPause(bool clears) {
    GameValues& scene = *GameValues::Instance();
    showControls(false);
    if (clears) clear();
    Whereabouts& player = Whereabouts::now();
    player.isInGame = false;
    // From here on saveResult and onOwnFall do nothing, so leaving cannot record the match again.
    Scorebook::shared().drop();
    player.leave(UIManager::GetUI(UI_Start) != nullptr);
    // After clear() the hero is gone already. This is for calls with clears off, where the arena
    // stays but the hero must not.
    if (scene.player) scene.player->destroy();
    FoodsManager::Instance()->onStart();
    showArena(false);
    scene.showQuit(false);
    SoundManager::Instance()->playMusic("music_lobby"_sound);
    RankManager::Instance()->clearAllView();
    MiniMapManager::Instance()->HideMap();
    Escape::end();
    NianShouDataManager::Instance()->SetNianShouKillUI(false);
    player.closeType = E_Type_Exit_Game;
    if (UITimeController* clock = GameLogic::shared().UITimeController()) clock->EndTime();
    if (UIRootController* display = GameLogic::shared().UIRootController()) display->endCommonBattleOnline();
    // The plan itself is left in place, which lets again() find out later what was played last.
    if (MatchPlan::now().isOnline) NetManager::Instance()->leaveSocket();
    QualifyingDataManager::Instance()->leaveMatch();
}

void Match::updateByArena() {
    // Set both ways, so that a bright arena after a dark one loses the shade.
    if (const Ref<Object>& night = GameValues::Instance()->screenshadow1) night->setActive(ArenaRules::now().isDark);
}

/// Shows either the arena or the sky.
void Match::showArena(bool shown) {
    const GameValues& scene = *GameValues::Instance();
    if (scene.GameUI) scene.GameUI->setActive(shown);
    if (scene.skyPanel) scene.skyPanel->setActive(!shown);
}

void Match::showControls(bool shown) {
    GameValues::Instance()->showMoveJoy(shown);
    GameValues::Instance()->showArrowJoy(shown);
    if (UIRootController* display = GameLogic::shared().UIRootController()) display->showLevel(shown);
}
