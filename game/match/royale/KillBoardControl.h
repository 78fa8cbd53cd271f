#pragma once
#include <deque>
#include <vector>

#include "engine/object/Component.h"
#include "game/net/battle/HerosList.h"

/// Tells who fell in a battle royale, and to whom: three lines at most, of which the older ones move up for a new one.
class KillBoardControl final : public Component {
public:
    void addKillData(const std::vector<KillBroadCast>& kills);

    void onFrame() override;

private:
    struct Line {
        Ref<Object> object;
        float time = 0;  // seconds that it has been there
    };
    void removeKillInfo();
    void addKillInfo(bool isBelow);
    void checkInfoPos();
    bool isMoving() const;

    std::deque<KillBroadCast> killList_;  // that nobody has seen
    std::deque<Line> shown_;              // the oldest first
};
