#pragma once
#include <deque>
#include <vector>

#include "engine/object/Component.h"
#include "game/net/battle/HerosList.h"

/// Lists who fell in a battle royale, and who beat them: three lines at most. When a new one comes, the older ones move
/// up.
class KillBoardControl final : public Component {
public:
    void addKillData(const std::vector<KillBroadCast>& kills);

    void onFrame() override;

private:
    struct Line {
        Ref<Object> object;
        float time = 0;  // seconds since it appeared
    };
    void removeKillInfo();
    void addKillInfo(bool isBelow);
    void checkInfoPos();
    bool isMoving() const;

    std::deque<KillBroadCast> killList_;  // not shown yet
    std::deque<Line> shown_;              // oldest first
};
