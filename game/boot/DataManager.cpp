/*
 * Brings up the game from one scene object and then watches it frame by frame. onBegin hands the
 * objects linked in the scene to the managers, starts them, subscribes to window and language
 * changes, handles the calendar day and marks the objects that outlive a scene change. After that
 * onFrame measures the frame rate, answers the back key and updates the rank list at home. The
 * saved data behind saved() carries the day of the last start from one run to the next, and
 * beginDay both reads and replaces it.
 */
#include "game/boot/DataManager.h"

#include "engine/device/AudioSource.h"
#include "engine/device/Keys.h"
#include "engine/device/Screen.h"
#include "engine/widget/Panels.h"
#include "engine/widget/controls/BackKey.h"
#include "engine/widget/controls/Slider.h"
#include "game/activities/NianShouDataManager.h"
#include "game/arena/AgeManager.h"
#include "game/arena/FoodsManager.h"
#include "game/arena/map/MapRandomer.h"
#include "game/combat/AIManager.h"
#include "game/combat/SkillManager.h"
#include "game/core/Day.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameConfigs.h"
#include "game/core/GameValues.h"
#include "game/core/NativeDataManager.h"
#include "game/core/Settings.h"
#include "game/core/debug/Debugger.h"
#include "game/core/sound/SoundManager.h"
#include "game/data/ConditionManager.h"
#include "game/data/UserDataManager.h"
#include "game/data/XMLParsing.h"
#include "game/data/heroes/HeroSkinManager.h"
#include "game/data/skills/LoadSkill.h"
#include "game/devtools/NetworkOverlay.h"
#include "game/devtools/showTools.h"
#include "game/hero/LevelManager.h"
#include "game/hero/look/HpSlider.h"
#include "game/liveops/PushManager.h"
#include "game/match/boards/RankManager.h"
#include "game/match/end/DayLimit.h"
#include "game/match/end/MatchEnd.h"
#include "game/match/end/OwedMatches.h"
#include "game/match/online/BattleManager.h"
#include "game/net/ReportServer.h"
#include "game/net/online/UpMove.h"
#include "game/net/online/Whereabouts.h"
#include "game/platform/AdsManager.h"
#include "game/platform/KqFightTkManager.h"
#include "game/store/PurchaseTips.h"
#include "game/team/InvitationNoticeManager.h"
#include "game/ui/Openings.h"
#include "game/ui/UIManager.h"
#include "game/ui/heroes/HeroFeast.h"
#include "game/ui/text/LanguageManager.h"
#include "game/ui/tips/TipsManager.h"

static const Registered<DataManager> registered{"DataManager"};

Fields DataManager::fields() {
    // The scene parts are members of the base class SceneParts, while the other fields belong to
    // DataManager. The lambda converts each base member pointer to one of DataManager, so that all
    // entries of the list have the same owner.
    const auto part = []<class Value>(std::string_view name, Value SceneParts::*member) {
        Value DataManager::*own = member;
        return field(name, own);
    };
    return Fields{part("ArrowObjects", &SceneParts::ArrowObjects),
                  part("ObstacleObjects", &SceneParts::ObstacleObjects),
                  part("ExpObjects", &SceneParts::ExpObjects),
                  part("HPObjects", &SceneParts::HPObjects),
                  part("SkillObjectParent", &SceneParts::SkillObjectParent),
                  part("SkillObject", &SceneParts::SkillObject),
                  part("ChestObjs", &SceneParts::ChestObjs),
                  part("AIObjects", &SceneParts::AIObjects),
                  part("BabyObjects", &SceneParts::BabyObjects),
                  part("ExpObj", &SceneParts::ExpObj),
                  part("HPObj", &SceneParts::HPObj),
                  part("Exp2Obj", &SceneParts::Exp2Obj),
                  part("HP2Obj", &SceneParts::HP2Obj),
                  part("SkillObj", &SceneParts::SkillObj),
                  part("ChestObj", &SceneParts::ChestObj),
                  part("ExpArticle", &SceneParts::ExpArticle),
                  part("moveJoy", &SceneParts::moveJoy),
                  part("arrowJoy", &SceneParts::arrowJoy),
                  part("GuideUI", &SceneParts::GuideUI),
                  part("GameUI", &SceneParts::GameUI),
                  part("StartUI", &SceneParts::StartUI),
                  part("UIRoot", &SceneParts::UIRoot),
                  part("UITipsPanel", &SceneParts::UITipsPanel),
                  part("camera", &SceneParts::camera),
                  part("cameraShakeAni", &SceneParts::cameraShakeAni),
                  part("skyPanel", &SceneParts::skyPanel),
                  part("music", &SceneParts::music),
                  part("rankObject", &SceneParts::rankObject),
                  part("rank5V5Object", &SceneParts::rank5V5Object),
                  part("teamkilling5V5", &SceneParts::teamkilling5V5),
                  part("quitGameBtn", &SceneParts::quitGameBtn),
                  part("quitBtnLabel", &SceneParts::quitBtnLabel),
                  part("screenshadow1", &SceneParts::screenshadow1),
                  part("maskPanel", &SceneParts::maskPanel),
                  part("guideTransfer", &SceneParts::guideTransfer),
                  part("guideWall", &SceneParts::guidWall),
                  part("Background", &SceneParts::Background),
                  part("wall", &SceneParts::wall),
                  part("BG", &SceneParts::BG),
                  field("level", &DataManager::level_),
                  field("nianShouKill", &DataManager::nianShouKill_),
                  field("joyparent", &DataManager::joyparent_),
                  field("eventSystem", &DataManager::eventSystem_),
                  field("mapSize", &DataManager::mapSize_),
                  field("quitTime", &DataManager::quitTime_)};
}

void DataManager::onCreate() {
    game().log().turnOn(KqDebug::shared().TEST_TRUE);
    // The game can also run without a Screen; then there is nothing to keep awake, and
    // measureFrames does nothing either.
    if (game().has<Screen>()) game().part<Screen>().keepAwake(true);
}

void DataManager::onBegin() {
    // The managers come first, because the steps below use them: the language listener reads names
    // through LanguageManager, and the handling of the day asks AdsManager and others.
    startManagers();
    game().part<Panels>().resized.add(*this, &DataManager::onResize);
    EventDispatcher::shared().AddEventListener(eEventRefreshLanguage, *this, &DataManager::takeNames);
    fistActiveGame();
    keepOverLoads();
    if (UIRoot) showTools(*UIRoot);
    m_LastUpdateShowTime_ = game().clock().real();
    reportABTest();
}

/// The order matters: each manager relies on those started before it.
void DataManager::startManagers() {
    if (Debugger::shared().ifShowGUI) object().add<NetworkOverlay>();
    XMLParsing::Instance()->Init();
    saved().setABTestDate();
    saved().setABTest();

    GameValues& scene = *GameValues::Instance();
    // The beat list and the scene parts are put into GameValues before its onStart runs further
    // down.
    scene.m_beatList = LoadSkill::getBeatDictionary();
    // Copies just the SceneParts portion of this object. It is a copy made once: a part assigned
    // to DataManager later does not reach GameValues.
    static_cast<SceneParts&>(scene) = *this;

    AgeManager::Instance()->OnStart();
    LanguageManager::Instance()->OnStart();
    LanguageManager::Instance()->updateUILanguage();
    profile().OnStart();

    placeBanners();
    TipsManager::Instance()->OnStart();
    scene.onStart();
    // Needs the language, so it must stay below the start of LanguageManager. The same method runs
    // again whenever the language is refreshed.
    takeNames();
    HeroSkinManager::Instance()->initData();

    MatchEnd::Instance()->onStart();
    BattleManager::Instance()->onStart();
    OwedMatches::Instance()->onStart();
    DayLimit::Instance()->onStart();

    // From here to the onStart calls, managers receive the scene objects and sizes they work with.
    // A new value of this kind belongs here, before its manager starts, not after.
    SkillManager::Instance()->SkillObject = SkillObject;
    // Without an ExpArticle the slider is null and the start goes on; placeBanners has already
    // reported the missing part.
    LevelManager::Instance()->ExpBar = ExpArticle ? ExpArticle->get<Slider>() : nullptr;
    LevelManager::Instance()->LabelLevel = level_;
    // Food and map get the same size from one field, so the two areas cannot differ.
    FoodsManager::Instance()->bgSize = mapSize_;
    MapRandomer::Instance()->mapSize = mapSize_;
    NianShouDataManager::Instance()->killNianShouUi = nianShouKill_;

    FoodsManager::Instance()->onStart();
    MapRandomer::Instance()->onStart();
    AIManager::Instance()->onStart();
    SkillManager::Instance()->onStart();
    SkillManager::Instance()->initCSV();
    LevelManager::Instance()->onStart();
    InvitationNoticeManager::Instance()->onStart();
    SoundManager::Instance()->OnStart();
    ConditionManager::Instance()->init();
    PurchaseTips::Instance()->onStart();
    PushManager::Instance()->onStart();
    ReportServer::Instance()->OnStart();
    // The start screen is created last, when all managers above have been started.
    UIManager::CreateUI(UI_Start);
}

/// Gives the bots names that the player can read.
void DataManager::takeNames() {
    GameValues::Instance()->takeNames(LoadSkill::getNameList(LanguageManager::Instance()->getLanguageType()));
}

/// Centres banners below the experience bar. The distance shrinks with the bar, so that what stands below stays free.
void DataManager::placeBanners() {
    // On this path tipPosition keeps its earlier value.
    if (!ExpArticle) return fault("DataManager has no ExpArticle, below which banners stand");
    // At a world scale of 1 banners stand 56.25 below the bar, at 0.8 they stand 45 below it.
    const float below = 56.25f * ExpArticle->transform().worldScale().y;
    TipsManager::Instance()->tipPosition = {0, ExpArticle->transform().worldPosition().y - below, 0};
}

/// Updates the saved window size, because some elements are placed by it and would end up outside a smaller window.
void DataManager::onResize() {
    GameConfigs::shared().takeScreen();
    UpMove::now().takeView();
    placeBanners();
    HpSliderManager::shared().place();
}

void DataManager::fistActiveGame() {
    // Must be read before beginDay, which replaces the 0 of a first start with today's date.
    // Afterwards every player would look like an old one.
    AdsManager::Instance()->isNewPlayer = saved().getFistActivateDate() == 0;
    AdsManager::Instance()->showOpenScreenAds(1);
    // Called directly for the day on which the game starts; the subscription below covers days
    // that begin while it is running.
    beginDay();
    Day::Instance()->begun.add(*this, &DataManager::beginDay);
}

/// A hero comes only when the player can see it, so that none is missed.
static bool giveHero() {
    // The check answers 0 if no hero is due. The result is true only if one was celebrated.
    const int hero = ConditionManager::Instance()->checkSkinIsUnlock();
    if (hero != 0) HeroFeast::celebrate(hero);
    return hero != 0;
}

/// Counts the days on which the game was open, and what is counted anew on each of them. Days are yyyyMMdd integers.
void DataManager::beginDay() {
    // Both days are read once at the top, because the saved one is overwritten below while later
    // steps still compare with the old value. With the year in front, comparing the integers
    // follows the calendar.
    const int today = Day::Instance()->today(), last = saved().getFistActivateDate();
    // A first start, with 0 as the last day, is no new day: its date is stored, but the count of
    // days is not raised. A second start on the same day does not raise it either.
    const bool isNewDay = last != 0 && today > last;

    saved().setArena20161115(today);
    if (isNewDay && saved().getIsUploadingFistDayBestScore()) saved().setIsUploadingFistDayBestScore(false);
    // If the later date were kept after the clock was set back, no day would count as new until
    // the clock had passed it again.
    if (last == 0 || today < last) saved().setFistActivateDate(today);  // the clock had been ahead
    AdsManager::Instance()->initData();                                 // compares today with the day of the last start
    // Follows initData and relies on the local copy of the last day, since the saved one already
    // equals today here.
    if (today < last) AdsManager::Instance()->takeDayBack();
    if (isNewDay) {
        saved().settotalStartUpGame(saved().getTotalStartUpGame() + 1);
        saved().setFistActivateDate(today);
    }
    // Without a server nobody else gives the heroes for playing on several days.
    if (!Settings::shared().isOn("server")) Openings::Instance()->wait(Openings::gift, &giveHero);
    if (today != saved().getUmengPlayerGoldTime()) saved().setUmengPlayerGoldTime(today);
    KqFightTkManager::Instance()->HandleFightTkOnStart();
}

void DataManager::keepOverLoads() {
    // The parent of the camera is kept, not the camera by itself; a camera without a parent is
    // left out.
    Object* cameraObject = camera ? camera->parent() : nullptr;
    // Links that are not set in the scene are null and are skipped.
    for (Object* one : {&object(), ArrowObjects.get(), GameUI.get(), UIRoot.get(), cameraObject, joyparent_.get()})
        if (one) one->surviveLoads();
    // Only an event system at the top level is marked here; one below another object is left
    // alone.
    if (eventSystem_ && !eventSystem_->parent()) eventSystem_->surviveLoads();
}

void DataManager::reportABTest() {
    if (!saved().getCanUploadABTest()) return;
    // The report goes to the debug log, with prefix a for group 1 and b for any other group.
    // Without permission or with an empty report nothing is written.
    const std::string report = saved().getABTestOneDayMaxLevel();
    if (report.empty()) return;
    Debugger::Log((saved().getABTest() == 1 ? "----------------> canupload ABTest_a = "
                                            : "---------------->  canupload ABTest_b = ") +
                  report);
}

void DataManager::onFrame() {
    measureFrames();
    mindBackKey();
    if (Whereabouts::now().isAtHome()) RankManager::Instance()->onUpdate();
}

/// Measures the frame rate that the player sees. The game's own steps do not depend on it.
void DataManager::measureFrames() {
    // Uses the real clock, not game().time(), which the back key uses.
    const double now = game().clock().real(), passed = now - m_LastUpdateShowTime_;
    if (passed < m_UpdateShowDeltaTime_ || !game().has<Screen>()) return;
    const std::uint64_t shown = game().part<Screen>().pictures();
    // Divides by the time that really passed, not by the nominal interval: if the count went from
    // 600 to 660 in 1.2 seconds, the rate is 50. The exchange stores the new count for the next
    // measurement in the same step.
    ReportServer::Instance()->setFPS(static_cast<float>((shown - std::exchange(m_FrameUpdate_, shown)) / passed));
    m_LastUpdateShowTime_ = now;
}

void DataManager::mindBackKey() {
    if (!game().part<Keys>().wentDown(Key::escape)) return;
    // Closing a panel goes first, so a press that closes something can never quit the game.
    if (BackKey::leave()) {
        touchTime_ = 0;  // this press closed a panel, so the next one warns again
        return;
    }
    // Quitting is offered only with no panel at all or with the start screen in front.
    const UIType front = UIManager::GetStackTopUIType();
    if (front != UI_Null && front != UI_Start) return;  // a panel is open that cannot be closed yet
    const double now = game().time();
    // The first press, or one that comes too late, only warns and starts the time anew. With a
    // quitTime_ of 2, a press at 10 seconds warns and one at 11.5 quits; if the second comes at 13
    // instead, it warns again.
    if (touchTime_ == 0 || now - touchTime_ > quitTime_) {
        touchTime_ = now;
        // Puts the tip four tenths of the screen height below zero: -288 for a height of 720. The
        // height is the saved one that onResize refreshes.
        const float low = -4 * static_cast<float>(GameConfigs::shared().height) / 10;
        TipsManager::Instance()->showTipOnce(text("quit"_tid), {0, low, 0});
    } else if (now - touchTime_ < quitTime_) {
        game().quit();
    }
}
