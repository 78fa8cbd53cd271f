#pragma once
#include "game/lobby/ArenaPicker.h"
#include "game/lobby/LoginTopButtonLayoutLogic.h"
#include "game/lobby/MatchEntries.h"
#include "game/lobby/NameField.h"
#include "game/lobby/Purse.h"
#include "game/ui/WaitingSign.h"

/// The lobby. Most of its work is done by components beside it; this one brings them together, so that others find
/// them.
class LoginPanelManager : public Component {
public:
    static Fields fields();

    void onCreate() override;
    void onBegin() override;

    NameField& name() const { return *name_; }
    ArenaPicker& arenas() const { return *arenas_; }
    Purse& purse() const { return *purse_; }
    MatchEntries& entries() const { return *entries_; }

    /// Updates the badge of the settings button when the card in the settings may have changed.
    void refreshInnerPushUI() { corner_->RefreshLayout(); }
    /// Writes again the texts that depend on the language but are in no template.
    void updateLanguage();
    // After a profile sync: the arena's name, whether it is open, and a 5v5 match that may still run
    void updateChangeAreanLeftRightButton() { arenas_->updateChangeAreanLeftRightButton(); }
    void updateUILockState() { arenas_->updateUILockState(); }
    void Check5V5();
    void comeUp();  ///< shows the lobby, which was hidden in case the first lesson starts

    // Kept for others: the game itself calls none of these
    int adCount = 0;  ///< free videos left today, once the server was asked
    void sychVedioCountDown() { run(countVideos()); }
    /// True during the player's first seven days.
    static bool CanOpenSevenDays();
    static void AddNums();  ///< for tests: the server gives 20 egg coins, which appear at the next profile sync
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
    std::optional<WaitingSign> connecting_;  // while the lobby is hidden
};
