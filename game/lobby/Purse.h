#pragma once
#include "engine/widget/Label.h"

/// What the player owns, at the top of the lobby, and the ways into the store.
class Purse : public Component {
public:
    static auto fields() {
        return Fields{child("home_gold/text", &Purse::goldLabel), child("home_diamond/text", &Purse::diamondLabel),
                      child("home_diamond/times", &Purse::diamondCounts)};
    }
    static auto actions() { return Actions{action("OnCurrencyButton", &Purse::OnCurrencyButton)}; }

    Ref<Label> goldLabel, diamondLabel;
    Ref<Object> diamondCounts;  ///< purchases bring more diamonds now

    void goldUpdate();

    /// The store, on the page of the currency whose button it is.
    void OnCurrencyButton(Object& button);

    void onBegin() override;
    void onFrame() override { goldUpdate(); }

private:
    void ShowDoubleRechargeDiamondRedDot();
};
