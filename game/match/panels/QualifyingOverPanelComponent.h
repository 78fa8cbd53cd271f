#pragma once
#include "engine/widget/Label.h"
#include "game/match/panels/Earned.h"
#include "game/ui/RankedScore.h"

/// The result of a ranked match: which side has won, how the player's score changes, and what the match earns.
class QualifyingOverPanelComponent final : public Component {
public:
    static Fields fields();
    static auto actions() {
        return Actions{action("home", &QualifyingOverPanelComponent::OnClickBackHome),
                       action("coins", &QualifyingOverPanelComponent::OnClickRewardInfo)};
    }

    void onCreate() override;

private:
    void RefreshPanel();
    void RefreshPlayerIcon();
    Routine RefreshSegment();
    Routine RefreshGlodLimit();
    void OnClickRewardInfo();
    void OnTouch();
    void OnClickBackHome();

    Ref<Label> title_, teamKilledNumber_, myKilledNumber_, sorceChange_;
    Ref<RankedScore> tier_;
    Ref<Object> playerIconList_, segmentParticle_, newTier_, rewardInfoNode_;
    Ref<Earned> earned_;
    bool isShowTips_ = false;
};
