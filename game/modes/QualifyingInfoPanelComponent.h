#pragma once
#include "engine/object/Component.h"

/// The end of a season, on three pages: how the player stood, the box with what that brought, and how the next season
/// begins. Each page has a way on, which comes when there was time to look.
class QualifyingInfoPanelComponent final : public Component {
public:
    static Fields fields();
    static auto actions() {
        return Actions{action("next", &QualifyingInfoPanelComponent::OnClickNext),
                       action("close", &QualifyingInfoPanelComponent::RemoveSelf)};
    }

    void onCreate() override;
    /// The page has shown what it has: there is a way on soon.
    void StartShowNext();
    /// The next page; after the last one it closes.
    void OnClickNext();

private:
    enum SeasonType { NONE, LAST_SEASON, REWARD, NEW_SEASON };

    void Refesh(SeasonType type);
    void ShowNext();
    void RemoveSelf();

    Ref<Object> lastSeason_, reward_, newSeason_;
    Ref<Object> page_;  // the one that is shown
    float showTime_ = 2;
    SeasonType nextType_ = LAST_SEASON;
};
