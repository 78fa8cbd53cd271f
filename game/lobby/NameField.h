#pragma once
#include "engine/widget/controls/TextInput.h"

/// The field for the player's name, with a dice button for a random one. Each new name goes into the profile and to the
/// server at once.
class NameField : public Component {
public:
    static auto fields() {
        return Fields{child("left/name/input", &NameField::inputItem), child("left/name/rule", &NameField::rule_)};
    }
    static auto actions() {
        return Actions{action("onNameChange", &NameField::onNameChange),
                       action("OnChangeNameButton", &NameField::OnChangeNameButton)};
    }

    Ref<TextInput> inputItem;

    const std::string& name() const { return inputItem->value(); }

    void onBegin() override;
    void onFrame() override;

    /// Cleans what has been typed so far.
    void onNameChange();
    /// Picks a random name.
    void OnChangeNameButton();
    /// Saves the name in the field in the profile and sends it to the server, if it has changed.
    void ReportedNickName();

private:
    bool isForbidden();
    void finish();  // the player has typed the whole name
    void onNameChanged();
    void askForName();

    Ref<Object> rule_;  // which names are possible, shown while the player writes
    std::string _lastReportedNickName_;
    std::vector<std::string> sensitiveWord_;  // loaded on first use
};
