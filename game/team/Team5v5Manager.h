#pragma once
#include <functional>
#include <string>
#include <utility>

#include "game/core/Singleton.h"
#include "game/data/TeamMembers.h"

struct Pair5v5TeamData;
struct ReplyHead;
struct Team5v5Data;

/// What the server needs to know about a player who looks for a match with the team (33). It is also saved on the
/// device, so that the game finds the team again after a restart.
struct Pairing {
    int userId = 0;
    std::string teamId;
    int pairType = 5;
    std::int64_t tid = 0, ttid = 0;  ///< the server's own numbers, to be sent back to it
    int skinId = 0;
    WIRE(userId, teamId, pairType, tid, ttid, skinId)
};

/// The player's 5v5 team: friends gather, strangers fill the free places, then rivals are found, and the match begins.
/// The server leads all of this. The open screen of the team calls `update`, which asks the server for the team's
/// state.
class Team5v5Manager : public Singleton<Team5v5Manager> {
public:
    enum TEAM_STATE {
        TEAM_STATE_None = -2,
        TEAM_STATE_Error,
        TEAM_STATE_Concentrate,    ///< members gather
        TEAM_STATE_Pairing_Mate,   ///< looking for strangers to fill the team
        TEAM_STATE_Pairing_Enemy,  ///< looking for rivals
        TEAM_STATE_CountDown,      ///< both teams are complete
        TEAM_STATE_TO_GC,          ///< the room is being made
        TEAM_STATE_InGame,
        TEAM_STATE_End,
        TEAM_STARE_RETURN_Concentrate,  ///< somebody has left, so members gather again
        TEAM_STARE_CancelPair,          ///< the captain has cancelled the search
    };
    /// Why a request about a team failed. The panels have a text for each reason.
    enum ERROR_CODE {
        ERROR_CODE_None,
        ERROR_CODE_TeamID_error,
        ERROR_CODE_Team_full,
        ERROR_CODE_Net_Error,
        ERROR_CODE_USER_ERROR,
        ERROR_CODE_TEAM_PAIRING,
        ERROR_CODE_START_PAIR_ERROR,
        ERROR_CODE_IN_GAME,
    };
    using EventHandler = std::function<void(bool bSuccess, ERROR_CODE code)>;

    void onCreate() override;

    // The team
    TEAM_STATE Team_State() const { return m_emTeamState_; }
    const std::string& TeamId() const { return m_strTeamId_; }
    bool IsCaptain() const { return m_bIsCaptain_; }
    bool BeKickOffed() const { return m_bIsBeKickOffed_; }
    const std::vector<TeamMemModel>& getTeamMembers() const { return slots_.all(); }
    /// True while strangers or rivals are being looked for, and until the match begins.
    bool isPairing() const;
    /// True when the server has been silent for so long that players may leave without its answer.
    bool isCutOff() const;

    /// Makes a new team with the player as its captain.
    void createTeam(const EventHandler& handler);
    /// Joins the team of a player who sent an invitation, and opens its room.
    void joinTeam(std::string_view strTeamId, std::string_view strInvitaterId, const EventHandler& handler);
    /// Tells a player who could not join why.
    static void tellWhyNot(bool isThere, ERROR_CODE code);
    /// Whether the last team had friends in it. For another match, they meet again instead of finding new ones.
    bool hasFriends() const { return friends_.has_value(); }
    void rejoinFriends();
    /// Asks whether somebody's team no longer exists. A refusal does not say so: a server may answer the members alone.
    Routine findOut(std::string_view teamId, bool& isGone);
    /// Called every frame by the open screen of the team.
    void update();
    void startPair(const EventHandler& handler);
    void cancelPair(const EventHandler& handler);
    /// Leaves the team, even without an answer. Only the server can refuse, when the match is about to begin.
    void quitTeam(const EventHandler& handler);
    void kickOffMember(int nMemId);
    /// Forgets the team, but not what is saved on the device.
    void reset();

    // Coming back to the team
    /// Called after a sync: looks for the saved team, and shows it as soon as the lobby is free.
    void check5V5Game() { run(check()); }
    /// Does the same for a player who is just asking for a team.
    Routine findAgain(bool& isFound);
    /// Leads from the lobby back into the running match.
    Routine returnGameRequest();
    /// Reconnects to the match when the arena is still there.
    Routine reconnectionRequest();

    // An invitation
    std::string FromTeamId, FromUserId;  ///< the last invitation, for a player who has to end a match first
    /// One that came from outside the game waits here until it is clear whether the player has a team.
    bool RecvOutInvitate() const { return !m_strInvitateMsg_.empty(); }
    std::string InvitateMsg() { return std::exchange(m_strInvitateMsg_, {}); }
    void setInvitateMsg(std::string_view msg) { m_strInvitateMsg_ = msg; }
    /// True until the server has said whether the saved team still exists.
    bool hasToCheck() const;

    // Kept for others: the game itself calls none of these
    /// True once after a member has joined or left, or the captain has changed.
    bool DataChanged() { return std::exchange(m_bDataChanged_, false); }
    /// Joins a team like `joinTeam`, once the running account sync is over.
    void set5V5InviteFlagAndRquestPar(std::string_view strTeamId, std::string_view strInvitaterId,
                                      EventHandler handler);

private:
    /// Shows whether an answer is still up to date.
    struct Moment {
        int turn, order;
        bool operator==(const Moment&) const = default;
    };
    Moment now() const { return {turns_, orders_}; }
    bool isNews(const ReplyHead& reply, Moment asked);

    static void tell(const EventHandler& handler, ERROR_CODE code);
    Routine create(EventHandler handler);
    Routine join(std::string team, std::string inviter, EventHandler handler);
    Routine start(EventHandler handler);
    Routine stop(EventHandler handler);
    Routine quit(EventHandler handler);
    Routine updateTeam();
    Routine updatePair();
    void take(const Team5v5Data& team, const TeamMembers& side);
    void setState(int state);
    void tellChange();
    bool checkKickOff();
    void hear();

    Pairing pairing() const;
    void savePairData() const;
    static std::optional<Pairing> saved();
    Routine check();
    bool takeSaved(const Pair5v5TeamData& team);
    void showTeam() const;
    void enter(std::string_view reply);
    static void returnLoginMethon();
    void checkRevInvitate();

    struct Invitation {
        std::string team, inviter;
        EventHandler handler;
    };
    void syncEnded();

    TeamSlots slots_;
    std::string offeredMatch_;  // the team whose running match was offered by itself
    std::string m_strTeamId_;
    TEAM_STATE m_emTeamState_ = TEAM_STATE_None;
    bool m_bIsCaptain_ = false, m_bDataChanged_ = false, m_bIsBeKickOffed_ = false;
    bool m_bStartPair_ = false;  // `update` asks about the match instead of the team
    std::int64_t m_nTid_ = 0, m_nTtid_ = 0;
    float m_fPassingTime_ = 0;       // since the last request
    bool m_bUpdateFinished_ = true;  // the last request was answered
    int refusals_ = 0;               // in a row, by a server that does not find the team
    double heardAt_ = 0;             // in game time
    int turns_ = 0, orders_ = 0;     // counts the teams that were left, and the player's orders in this one
    bool isLeaving_ = false;
    bool isKnown_ = true;  // false once the server has said that it does not know this player
    bool hasChecked_ = false, isChecking_ = false;

    std::optional<Invitation> invitation_;
    struct Friends {
        std::string team;
        int captain = 0;
    };
    std::optional<Friends> friends_;  // of the last team
    std::string m_strInvitateMsg_;
};
