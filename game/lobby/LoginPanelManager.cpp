#include "game/lobby/LoginPanelManager.h"

#include "engine/object/Template.h"
#include "game/activities/SevenLogin.h"
#include "game/core/EventDispatcher.h"
#include "game/core/debug/Debugger.h"
#include "game/core/text/Record.h"
#include "game/data/AtSync.h"
#include "game/data/UserDataManager.h"
#include "game/data/live/CommonHttpManager.h"
#include "game/data/live/DiamondVideos.h"
#include "game/data/sync/AccountSync.h"
#include "game/net/Ask.h"
#include "game/net/NetManager.h"
#include "game/net/online/OneMatch.h"
#include "game/platform/CloudSection.h"
#include "game/platform/KqTK.h"
#include "game/team/Team5v5Manager.h"
#include "game/ui/UIManager.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<LoginPanelManager> registered{"LoginPanelManager"};

Fields LoginPanelManager::fields() {
    return Fields{child(".", &LoginPanelManager::name_),
                  child(".", &LoginPanelManager::arenas_),
                  child(".", &LoginPanelManager::purse_),
                  child(".", &LoginPanelManager::entries_),
                  child("menuBg/scores", &LoginPanelManager::scores_),
                  child("menuBg/scores/currentScore", &LoginPanelManager::currentScore_),
                  child("menuBg/scores/bestScore", &LoginPanelManager::bestScore_),
                  child("corner/settings", &LoginPanelManager::corner_)};
}

/// What is done only once while the game runs, however often the lobby opens.
struct DoneOnce : Shared<DoneOnce> {
    bool isStartTold = false, isLinkMeasured = false;
};

void LoginPanelManager::onCreate() {
    if (!std::exchange(DoneOnce::shared().isStartTold, true)) KqTK::TKEvent(KqTK::TKE_START_GAME_NUM);
}

void LoginPanelManager::onBegin() {
    OneMatch::now().clearFightNumLogic();
    EventDispatcher& events = EventDispatcher::shared();
    events.AddEventListener(eEventUpdateIdUI, *this, &LoginPanelManager::updateLanguage);
    events.AddEventListener(eEventRefreshLanguage, *this, &LoginPanelManager::updateLanguage);
    events.AddEventListener(eEventStartGuide, *this, &LoginPanelManager::onStartGuide);
    updateLanguage();
    CommonHttpManager::Instance()->refreshWeekCardStateRequest({});
    networkDelayCheck();
    if (KqDebug::shared().kq_test_marquee) game().part<Templates>().copy("prefab/lobby/Marquee"_template, &object());
    if (Player::shared().isFirstGame) awaitGuide();
}

/// A newcomer goes straight to the first lesson. Until the server has said whether the player is new, the lobby stays
/// hidden so that it does not flash up, but only for a moment: on a phone's line, three answers take some seconds.
void LoginPanelManager::awaitGuide() {
    constexpr float patience = 6;
    transform().setAlpha(0);
    connecting_.emplace();
    after(patience, &LoginPanelManager::comeUp);
    // The first sync may have ended before this panel could listen.
    if (!AccountSync::Instance()->localSyncDataIng) onStartGuide();
}

void LoginPanelManager::comeUp() {
    transform().setAlpha(1);
    connecting_.reset();
}

/// Measures the delay to the maker's servers, if the maker asks for it.
void LoginPanelManager::networkDelayCheck() {
    struct Check {
        int global_delay_open = 0;
        std::string delayServerUrl, reportServerUrl, reportToken;
        WIRE(global_delay_open, delayServerUrl, reportServerUrl, reportToken)
    };
    const auto check = cloudSection<Check>("section_global_delay");
    if (!check || check->global_delay_open < 1) return;
    if (std::exchange(DoneOnce::shared().isLinkMeasured, true)) return;
    NetManager::Instance()->networkChect(check->delayServerUrl, check->reportServerUrl, check->reportToken);
}

/// Hides the scores of a player who has none yet.
void LoginPanelManager::updateLanguage() {
    const bool hasPlayed = profile().getBestScore() != 0;
    scores_->setActive(hasPlayed);
    if (!hasPlayed) return;
    currentScore_->setText(text("currentscore"_tid) + " " + std::to_string(profile().getFinalScore()));
    bestScore_->setText(text("bestscore"_tid) + " " + std::to_string(profile().getBestScore()));
}

void LoginPanelManager::Check5V5() { Team5v5Manager::Instance()->check5V5Game(); }

bool LoginPanelManager::CanOpenSevenDays() { return SevenLogin::Instance()->isFirstWeek(); }

Routine LoginPanelManager::countVideos() {
    const auto left = co_await askForVideosLeft();
    if (left) adCount = left->a_times;
}

void LoginPanelManager::AddNums() {
    struct Wish {
        int propId, num;
        WIRE(propId, num)
    };
    ask(NetConfig::HttpTaskType_Test_Buy, Wish{500, 20});
}

void LoginPanelManager::ShowActivityPanelLogic() { UIManager::CreateUI(UI_ActivityEggPanel); }

/// Starts the first match, which is played against bots. A player who has already seen the lobby may be doing something
/// there: then the lessons wait for the first tap on "Start".
void LoginPanelManager::onStartGuide() {
    if (!isPending(&LoginPanelManager::comeUp)) return;
    cancel(&LoginPanelManager::comeUp);
    entries_->after(0.5f, &MatchEntries::OnOfflineButton);
}

/// Shows the result of a profile sync at once, before the code that asked for it goes on.
static void redraw() {
    LoginPanelManager* lobby = UIManager::find<LoginPanelManager>(UI_Start);
    if (!lobby) return;
    lobby->updateChangeAreanLeftRightButton();
    lobby->updateUILockState();
    lobby->Check5V5();
}
static const AtSync synced{SyncStep::profile, redraw};

/// The server knows the player from another device: the lobby appears instead of the first lesson.
static void welcomeBack() {
    LoginPanelManager* lobby = Player::shared().isFirstGame ? nullptr : UIManager::find<LoginPanelManager>(UI_Start);
    if (lobby) lobby->comeUp();
}
static const AtSync known{SyncStep::lobby, welcomeBack};
