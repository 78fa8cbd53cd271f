#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"

/// The board of a battle royale: how many are left, and during a festival what the player has earned for it. The match
/// ends when one is left.
class RoyaleRankManager final : public Component {
public:
    static Fields fields();

    void onCreate() override;
    /// The server has sent news.
    void updateAliveCount();

private:
    Ref<Label> Label_, scoreLabel_;
    Ref<Object> activityScore_;
    Ref<Sprite> scoreSprite_;
};
