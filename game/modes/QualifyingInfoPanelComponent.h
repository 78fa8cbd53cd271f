#pragma once
#include "engine/object/Component.h"

/// The end of a season, on three pages: the player's final rank, the box with the reward, and the start of the next
/// season. Each page has a button to continue, which appears after a short time.
class QualifyingInfoPanelComponent final : public Component {
public:
    static Fields fields();
    static auto actions() {
        return Actions{action("next", &QualifyingInfoPanelComponent::OnClickNext),
                       action("close", &QualifyingInfoPanelComponent::RemoveSelf)};
    }

    void onCreate() override;
    /// The page has shown everything, so the button to continue appears soon.
    void StartShowNext();
    /// Opens the next page, or closes the panel after the last one.
    void OnClickNext();

private:
    enum SeasonType { NONE, LAST_SEASON, REWARD, NEW_SEASON };

    void Refesh(SeasonType type);
    void ShowNext();
    void RemoveSelf();

    Ref<Object> lastSeason_, reward_, newSeason_;
    Ref<Object> page_;  // the current page
    float showTime_ = 2;
    SeasonType nextType_ = LAST_SEASON;
};
