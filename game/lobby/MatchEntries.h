#pragma once
#include "engine/widget/Button.h"
#include "game/lobby/ArenaPicker.h"
#include "game/lobby/NameField.h"

/// What the lobby waits to enter, until the profile is synced.
enum class IntoNetEntranceType {
    None,
    publicPorted,  ///< everybody against everybody
    TeamBattle,
    TimeLimited,
    Team5v5,
    ChooseHero,
    Gold,
    diamond,
    Notice,
    BattleRoyale,
};

/// The lobby's ways into a match. Online ones look for what speaks against them, then sync the profile, and only then
/// go in: the room, the team or the queue is found from there.
class MatchEntries : public Component {
public:
    static auto fields() {
        return Fields{child(".", &MatchEntries::name_), child(".", &MatchEntries::arenas_),
                      child("unlockobj/matches/offline", &MatchEntries::offlineButton_),
                      child("unlockobj/connecting", &MatchEntries::connecting_)};
    }
    static auto actions() {
        return Actions{action("OnOfflineButton", &MatchEntries::OnOfflineButton),
                       action("OnStartButtonClick", &MatchEntries::OnStartButtonClick),
                       action("OnTimeBattleButton", &MatchEntries::OnTimeBattleButton),
                       action("OnTeam5V5Button", &MatchEntries::OnTeam5V5Button),
                       action("OnTeamButton", &MatchEntries::OnTeamButton),
                       action("onClickBattleRoyaleBtn", &MatchEntries::onClickBattleRoyaleBtn)};
    }

    IntoNetEntranceType enterNetType = IntoNetEntranceType::None;

    void OnOfflineButton();         ///< against bots, in the arena that is shown
    void OnStartButtonClick();      ///< online, in the arena that is shown
    void OnTimeBattleButton();      ///< a match that the clock ends
    void OnTeam5V5Button();         ///< two teams
    void OnTeamButton();            ///< with friends
    void onClickBattleRoyaleBtn();  ///< the last one wins

    /// Looks for a room of the mode that is set.
    void startOnlineGame();
    /// False, and the player is reminded, when there is no name.
    bool CheckInputname() const;

    void onCreate() override;
    void onBegin() override;
    void onFrame() override;

private:
    void startAgain();
    void enter(IntoNetEntranceType entrance);
    Routine sync();
    void intoNetEntranceByEntrance();
    Routine gotoBattleRoyale();

    Ref<NameField> name_;
    Ref<ArenaPicker> arenas_;
    Ref<Button> offlineButton_;
    Ref<Object> connecting_;  // says that the server was asked
    bool isSyncing_ = false;
};
