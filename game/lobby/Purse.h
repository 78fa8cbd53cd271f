#pragma once
#include "engine/widget/Label.h"

/// The player's money, at the top of the lobby.
class Purse : public Component {
public:
    static auto fields() {
        return Fields{child("left/home_gold/text", &Purse::goldLabel),
                      child("left/home_diamond/text", &Purse::diamondLabel),
                      child("left/home_diamond/times", &Purse::diamondCounts)};
    }

    Ref<Label> goldLabel, diamondLabel;
    Ref<Object> diamondCounts;  ///< shown while purchases bring more diamonds

    void goldUpdate();

    void onBegin() override;
    void onFrame() override { goldUpdate(); }

private:
    void ShowDoubleRechargeDiamondRedDot();
};
