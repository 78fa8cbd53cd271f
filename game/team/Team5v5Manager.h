#pragma once
#include <functional>
#include <string>
#include <utility>

#include "game/core/Singleton.h"
#include "game/data/TeamMembers.h"

struct Pair5v5TeamData;
struct Team5v5Data;

/// What the server wants to know of a player who looks for a match with the team (33). It is also what is stored of the
/// team, so that a game that begins anew finds it again.
struct Pairing {
    int userId = 0;
    std::string teamId;
    int pairType = 5;
    std::int64_t tid = 0, ttid = 0;  ///< the server's own numbers, which it wants to hear again
    int skinId = 0;
    WIRE(userId, teamId, pairType, tid, ttid, skinId)
};

/// The player's 5v5 team: friends gather, strangers make them five, then another side is found, and the match begins.
/// The server leads all of that; whichever screen of the team is open asks it how the team stands, by `update`.
class Team5v5Manager : public Singleton<Team5v5Manager> {
public:
    enum TEAM_STATE {
        TEAM_STATE_None = -2,
        TEAM_STATE_Error,
        TEAM_STATE_Concentrate,    ///< it gathers
        TEAM_STATE_Pairing_Mate,   ///< strangers are looked for
        TEAM_STATE_Pairing_Enemy,  ///< and then another side
        TEAM_STATE_CountDown,      ///< both are there
        TEAM_STATE_TO_GC,          ///< the room is made
        TEAM_STATE_InGame,
        TEAM_STATE_End,
        TEAM_STARE_RETURN_Concentrate,  ///< somebody left meanwhile: it gathers again
        TEAM_STARE_CancelPair,          ///< the captain thought better of it
    };
    /// Why something about a team failed; its panels have a text for each.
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
    /// Somebody came, went or leads now. Asking forgets it.
    bool DataChanged() { return std::exchange(m_bDataChanged_, false); }
    const std::vector<TeamMemModel>& getTeamMembers() const { return slots_.all(); }
    /// Strangers or another side are looked for, or the match is about to begin.
    bool isPairing() const;
    /// The server has said nothing for so long that nobody has to stay for it.
    bool isCutOff() const;

    /// A new team, led by the player.
    void createTeam(const EventHandler& handler);
    /// Joins the team of somebody who invited the player, and opens its room.
    void joinTeam(std::string_view strTeamId, std::string_view strInvitaterId, const EventHandler& handler);
    /// The same as soon as the account sync that is running is over.
    void set5V5InviteFlagAndRquestPar(std::string_view strTeamId, std::string_view strInvitaterId,
                                      EventHandler handler);
    /// A frame of a screen of the team.
    void update();
    void startPair(const EventHandler& handler);
    void cancelPair(const EventHandler& handler);
    /// Always leads out of it, but for a server that says that the match is about to begin.
    void quitTeam(const EventHandler& handler);
    void kickOffMember(int nMemId);
    /// Forgets the team; what is stored of it stays.
    void reset();

    // The way back to it
    /// After a sync: looks for the team that is stored, and shows it in the next quiet lobby.
    void check5V5Game() { run(check()); }
    /// The same for whoever asks for a team just now.
    Routine findAgain(bool& isFound);
    /// From outside of the arena into the match that runs.
    Routine returnGameRequest();
    /// The arena is still there, but its link is lost.
    Routine reconnectionRequest();

    // An invitation
    std::string FromTeamId, FromUserId;  ///< of the last one, for a player who has to end a match first
    /// It came from outside of the game, and waits until it is clear whether the player has a team.
    bool RecvOutInvitate() { return std::exchange(m_bRecvOutInvitate_, false); }
    void setRecvOutInvitate(bool waits) { m_bRecvOutInvitate_ = waits; }
    std::string InvitateMsg() { return std::exchange(m_strInvitateMsg_, {}); }
    void setInvitateMsg(std::string_view msg) { m_strInvitateMsg_ = msg; }
    /// Nobody knows yet whether the stored team is still there.
    bool hasToCheck() const;

private:
    /// Tells whether an answer still fits.
    struct Moment {
        int turn, order;
        bool operator==(const Moment&) const = default;
    };
    Moment now() const { return {turns_, orders_}; }
    bool isNews(bool isReply, Moment asked);

    static void tell(const EventHandler& handler, ERROR_CODE code);
    Routine create(EventHandler handler);
    Routine join(std::string team, std::string inviter, EventHandler handler);
    Routine start(EventHandler handler);
    Routine stop(EventHandler handler);
    Routine quit(EventHandler handler);
    Routine updateTeam();
    Routine updatePair();
    void take(const Team5v5Data& team);
    void take(const Pair5v5TeamData& team);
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
    std::string m_strTeamId_;
    TEAM_STATE m_emTeamState_ = TEAM_STATE_None;
    bool m_bIsCaptain_ = false, m_bDataChanged_ = false, m_bIsBeKickOffed_ = false;
    bool m_bStartPair_ = false;  // the match is asked for, in place of the team
    std::int64_t m_nTid_ = 0, m_nTtid_ = 0;
    float m_fPassingTime_ = 0;       // since the last question
    bool m_bUpdateFinished_ = true;  // it was answered
    double heardAt_ = 0;             // in game time
    int turns_ = 0, orders_ = 0;     // teams that were forgotten; what the player wanted of this one
    bool isKnown_ = true;            // the server has not said yet that it knows no such player
    bool hasChecked_ = false, isChecking_ = false;

    std::optional<Invitation> invitation_;
    bool m_bRecvOutInvitate_ = false;
    std::string m_strInvitateMsg_;
};
