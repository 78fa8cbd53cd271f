#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"

struct MatchPoints;

/// The part of a result panel that shows what the match has brought, how much the day still allows, and points for a
/// festival. What the server answers late appears as soon as it comes.
class Earned final : public Component {
public:
    static Fields fields();

    void onCreate() override;
    /// Shows it as it stands now. Says that the match has brought nothing only when the server has answered.
    void initGoldUI();

private:
    void initLlimitActivityNew(const MatchPoints& points);

    Ref<Object> gold_node, nothing_, full_, points_, m_labelOverLimit, today_;
    Ref<Sprite> coin_, m_activeReward;
    Ref<Label> Label_coin_gold, m_labelInfoGather, m_active_Name, m_active_Reward_Num;
};
