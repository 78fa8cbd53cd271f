#pragma once
#include "game/lobby/ArenaPicker.h"
#include "game/lobby/LoginTopButtonLayoutLogic.h"
#include "game/lobby/MatchEntries.h"
#include "game/lobby/NameField.h"
#include "game/lobby/Purse.h"

/// The lobby: the roof over its concerns, which are components of their own beside it. Others find them here.
class LoginPanelManager : public Component {
public:
    static Fields fields();

    void onCreate() override;
    void onBegin() override;

    NameField& name() const { return *name_; }
    ArenaPicker& arenas() const { return *arenas_; }
    Purse& purse() const { return *purse_; }
    MatchEntries& entries() const { return *entries_; }

    /// The settings may show another card now, of which their badge tells.
    void refreshInnerPushUI() { corner_->RefreshLayout(); }
    /// Reads again what is written in the player's language but stands in no template.
    void updateLanguage();
    // After a profile sync: the arena's name, whether it is open, and a 5v5 match that may still run
    void updateChangeAreanLeftRightButton() { arenas_->updateChangeAreanLeftRightButton(); }
    void updateUILockState() { arenas_->updateUILockState(); }
    void Check5V5();
    void comeUp();  ///< it was kept back, since the first lesson might have come at once

    /// The player came within the last seven days for the first time.
    static bool CanOpenSevenDays();
    int adCount = 0;  ///< free videos that are left today, once somebody asked for that
    void sychVedioCountDown() { run(countVideos()); }
    static void AddNums();  ///< for tests: the server gives 20 egg coins, which the next profile sync tells
    static void ShowActivityPanelLogic();

private:
    Routine countVideos();
    void awaitGuide();
    void onStartGuide();
    static void networkDelayCheck();

    Ref<NameField> name_;
    Ref<ArenaPicker> arenas_;
    Ref<Purse> purse_;
    Ref<MatchEntries> entries_;
    Ref<Object> scores_;
    Ref<Label> currentScore_, bestScore_;
    Ref<LoginTopButtonLayoutLogic> corner_;  // news, mail and settings
};
