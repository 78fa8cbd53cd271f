#pragma once
#include "engine/widget/controls/TextInput.h"

/// The line in which the player's name is written, with the dice that finds one. Every new text goes into the profile
/// and to the server at once.
class NameField : public Component {
public:
    static auto fields() {
        return Fields{child("left/name/input", &NameField::inputItem)};
    }
    static auto actions() {
        return Actions{action("onNameChange", &NameField::onNameChange),
                       action("OnChangeNameButton", &NameField::OnChangeNameButton)};
    }

    Ref<TextInput> inputItem;

    const std::string& name() const { return inputItem->value(); }

    void onBegin() override;
    void onFrame() override;

    /// Cleans what was typed, and takes no word that is refused.
    void onNameChange();
    /// A name by chance.
    void OnChangeNameButton();
    /// The name in the field goes into the profile and to the server, if it is another one than before.
    void ReportedNickName();

private:
    void onNameChanged();
    void askForName();

    std::string _lastReportedNickName_;
    std::vector<std::string> sensitiveWord_;  // loaded on first use
};
