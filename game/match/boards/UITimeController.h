#pragma once
#include "engine/object/Component.h"

class Label;

/// The clocks of online matches: how long a timed room stays open, and how long a fallen hero has to wait. The first
/// follows the time of the room, which goes on while this device sleeps.
class UITimeController : public Component {
public:
    static Fields fields();

    void onBegin() override;

    /// A timed room was entered. False when it has closed already.
    bool startTime();
    /// Stops and hides both clocks.
    void EndTime();
    /// When a timed room closes, by the time of its frames.
    std::int64_t closesAt() const;
    /// The player's hero fell. In a timed room it comes back only if there is enough time left.
    void startDeadTime();
    void start5V5DeadTime();
    /// Minutes and seconds: "01:05".
    static std::string getTimeString(int time);

    int TIME = 30;               ///< seconds that a room is open, unless the server says otherwise
    bool isDeadTimeEnd = false;  ///< the wait is over: the server may bring the hero back

    // Kept for others: the game itself calls none of these
    void startTimeOffline() const;  ///< offline matches have no time limit

private:
    void updateTime();
    void endTimeButServerNoFlagdeal();
    void updateDeadTime();
    void showTime();

    Ref<Label> Label_time_, Label_DeadTime_, Time10NodeLabel_;
    Ref<Object> Time_BG_, DeadTime_BG_, TimeBg10Node_;
    int time_ = 0, deadtime_ = 0;  // seconds left
};
