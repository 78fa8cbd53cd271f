#pragma once
#include <optional>

#include "game/core/Singleton.h"
#include "game/core/mode/MatchPlan.h"
#include "game/ui/WaitingSign.h"

/// The player's way into an online match, from a tap to the first frame: one routine, and only one at a time. The panel
/// where the player started stays open and shows "connecting" until the match begins. Only what the player does next
/// ends it sooner: another way in, or anything else that calls `cancelAll`. If something keeps the player out, the
/// lobby says why.
class BattleStartNet : public Singleton<BattleStartNet> {
public:
    /// The player wants this. `button` names what was tapped: until that has led somewhere, tapping it again changes
    /// nothing.
    void follow(std::string_view button, Routine way);
    /// The player does something else: neither a room that was being entered nor the garden of a newcomer is wanted any
    /// longer.
    void cancelAll();
    /// The player has set out, and the match has not begun yet.
    bool isSeeking() const { return isSeeking_; }

    // Parts of such a way
    /// Finds a room for a match in which everybody plays for themselves, under the profile's name, and enters it. A
    /// newcomer is led to the lessons first.
    Routine find(MatchPlan plan);
    /// Enters a room that the server has found, whichever request asked for it. Ends when the match begins. `reply` is
    /// the whole answer with the room.
    Routine enter(std::string reply, MatchPlan plan);

    // A whole way
    void startOnlineGame(const MatchPlan& plan);
    void enterFound(std::string_view reply, const MatchPlan& plan);
    /// Finds a room for another match like the last one, under this name.
    void requestRegister(std::string_view nickName);

private:
    void setSeeking(bool isSeeking);
    Routine walk(Routine way, int turn);
    Routine sendCheckTime();
    void refuse(int code);

    int turns_ = 0;       // how often the player changed their mind
    int way_ = 0;         // the routine that leads into the match
    std::string button_;  // where it began
    bool isSeeking_ = false;
    std::optional<WaitingSign> sign_;
};
