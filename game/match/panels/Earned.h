#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"

struct MatchPoints;

/// On the card of a result: what the match paid, how much the day still allows, and points for a festival.
class Earned final : public Component {
public:
    static Fields fields();

    /// Says so when it paid nothing.
    void show(int money, bool isInDiamonds, const MatchPoints& points);
    /// The same for what `Settlement` brings, also when the server says it late.
    void followSettlement();

private:
    void showSettlement();
    void showPoints(const MatchPoints& points);

    Ref<Object> gold_node, nothing_, full_, points_, m_labelOverLimit, today_;
    Ref<Sprite> coin_, m_activeReward;
    Ref<Label> Label_coin_gold, m_labelInfoGather, m_active_Name, m_active_Reward_Num;
};
