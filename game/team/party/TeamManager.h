#pragma once
#include <functional>
#include <string>
#include <utility>

#include "game/core/Singleton.h"
#include "game/data/TeamMembers.h"

/// The player's party: friends who meet by its name, and play a timed match in a room of their own. Its creator leads
/// it and starts the match. The party's panel calls `update`, which asks the server for the party's state.
class TeamManager : public Singleton<TeamManager> {
public:
    enum TEAM_STATE {
        TEAM_STATE_None = -2,
        TEAM_STATE_Error,
        TEAM_STATE_Concentrate,  ///< members gather
        TEAM_STATE_Enough,       ///< the party is full
        TEAM_STATE_HasBegin,     ///< the match has begun
        TEAM_STATE_End,
        TEAM_STATE_Dissolve,
        TEAM_STATE_Be_KickOff,  ///< the leader has removed the player
    };
    enum ERROR_CODE {
        ERROR_CODE_None,
        ERROR_CODE_TeamID_error,
        ERROR_CODE_Team_full,
        ERROR_CODE_Net_Error,
        ERROR_CODE_USER_ERROR
    };
    using EventHandler = std::function<void(bool bSuccess, ERROR_CODE code)>;

    void onCreate() override;

    TEAM_STATE Team_State() const { return m_emTeamState_; }
    bool IsCaptain() const { return m_bIsCaptain_; }
    const std::string& TeamId() const { return m_strTeamId_; }
    int RoomType() const { return m_nRoomType_; }  ///< an arena
    const std::vector<TeamMemModel>& getTeamMembers() const { return slots_.all(); }

    void createTeam(const EventHandler& handler);
    void joinTeam(std::string_view teamId, const EventHandler& handler);
    /// The leader may remove others, close the party and start the match; the others may leave.
    void kickOffMember(int userId);
    void dissolveTeam();
    void quitTeam();
    /// Closes the party for its leader, and leaves it for anybody else.
    void leave() { m_bIsCaptain_ ? dissolveTeam() : quitTeam(); }
    /// `bRepeat`: another match with the same party, for which any member may ask.
    void startTeamBattle(bool bRepeat);
    /// True while the server has not answered a request to start. A second request would open a second room.
    bool isStarting() const { return isStarting_; }
    /// Called every frame by the party's panel.
    void update();
    /// Forgets the party except for its name, since the next match may be with the same friends.
    void reset();

private:
    static ERROR_CODE whyNot(int code);
    Routine open(std::string id, EventHandler handler);
    Routine updateTeam();
    Routine start(bool isRestart);
    void reStartBattleFail();
    void take(const struct TeamBaseData& party);
    void enter(std::string_view reply);

    TeamSlots slots_;
    std::string m_strTeamId_;
    int m_nRoomType_ = 0;
    TEAM_STATE m_emTeamState_ = TEAM_STATE_None;
    bool m_bIsCaptain_ = false;
    float m_fPassingTime_ = 0;            // since the last request
    bool m_bIsUpdateTeamReceive_ = true;  // the last request was answered
    int turns_ = 0;                       // counts the parties that were left
    bool isStarting_ = false;
};
