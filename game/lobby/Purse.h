#pragma once
#include "engine/widget/Label.h"

/// What the player owns, at the top of the lobby, and the ways into the store. Panels that fill the screen hide it.
class Purse : public Component {
public:
    static auto fields() {
        return Fields{child("home_gold", &Purse::gold_),
                      child("home_diamond", &Purse::diamond_),
                      child("home_gold/text", &Purse::goldLabel),
                      child("home_diamond/text", &Purse::diamondLabel),
                      child("home_diamond/times", &Purse::diamondCounts),
                      child("name", &Purse::nameObj),
                      child("settings", &Purse::settingsObj)};
    }
    static auto actions() { return Actions{action("OnCurrencyButton", &Purse::OnCurrencyButton)}; }

    Ref<Label> goldLabel, diamondLabel;
    Ref<Object> diamondCounts;  ///< purchases bring more diamonds now

    void hideGoldAndDiamondUI() { show(false); }
    void showGoldAndDiamondUI() { show(true); }
    void goldUpdate();

    /// The store, on the page of the currency whose button it is.
    void OnCurrencyButton(Object& button);

    void onBegin() override;
    void onFrame() override { goldUpdate(); }

private:
    void show(bool shown);
    void ShowDoubleRechargeDiamondRedDot();

    Ref<Object> gold_, diamond_, nameObj, settingsObj;
};
