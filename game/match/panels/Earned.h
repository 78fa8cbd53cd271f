#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"

struct MatchPoints;

/// The part of a result panel that shows what the match paid, how much the day still allows, and points for a festival.
class Earned final : public Component {
public:
    static Fields fields();

    /// Also says when the match paid nothing.
    void show(int money, bool isInDiamonds, const MatchPoints& points);
    /// Shows what `Settlement` has earned, even if the server's answer comes late.
    void followSettlement();

private:
    void showSettlement();
    void showPoints(const MatchPoints& points);

    Ref<Object> gold_node, nothing_, full_, points_, m_labelOverLimit, today_;
    Ref<Sprite> coin_, m_activeReward;
    Ref<Label> Label_coin_gold, m_labelInfoGather, m_active_Name, m_active_Reward_Num;
};
