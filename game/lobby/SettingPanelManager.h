#pragma once
#include "engine/motion/Tween.h"
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/layout/Grid.h"
#include "game/core/sound/SoundManager.h"

/// A language that can be chosen: `<LanguageNode code="22"/>`, as `SystemLanguage` numbers them.
class LanguageNode : public Component {
public:
    static auto fields() {
        return Fields{field("code", &LanguageNode::code), child("bg_white", &LanguageNode::white_),
                      child("bg_red", &LanguageNode::red_), child("Label", &LanguageNode::label_)};
    }
    int code = 0;
    void show(bool isChosen);

private:
    Ref<Object> white_, red_;
    Ref<Label> label_;
};

/// The settings: switches, the language, and pages to read. Its two halves slide in when it opens, and out when it
/// closes.
class SettingPanelManager : public Component {
public:
    static Fields fields();
    static auto actions() {
        return Actions{action("selectLanguageCallback", &SettingPanelManager::selectLanguageCallback),
                       action("OnRateButtonClick", &SettingPanelManager::OnRateButtonClick),
                       action("OnPrivacyRightButtonClick", &SettingPanelManager::OnPrivacyRightButtonClick),
                       action("OnFeedBack", &SettingPanelManager::OnFeedBack),
                       action("ClsoeShowPanel", &SettingPanelManager::ClsoeShowPanel),
                       action("close", &SettingPanelManager::ButtonClose)};
    }

    void onBegin() override;

    /// `node` is one of the `LanguageNode` objects.
    void selectLanguageCallback(Object& node);
    void OnRateButtonClick();
    void OnPrivacyRightButtonClick();
    void OnFeedBack();
    void ButtonClose();

    // The pages about the player's data, for countries whose law wants them
    void ClsoeShowPanel() { dataPages_->hide(); }

    // Kept for others: the game itself calls none of these
    void MusicControllButtonCallBack() { SoundManager::Instance()->changeMusic(); }
    void SoundEffectControllerButtonCallBack() { SoundManager::Instance()->changeSound(); }
    void ShowScrollView() { languageParentNodes->show(); }
    void ShowDataPages() { dataPages_->show(); }
    static void loadImage(Sprite& texture, const std::filesystem::path& imagePath) { texture.setFile(imagePath); }

private:
    void onUpdateUI();
    void onClosed();

    Ref<MoveTween> moveContainer1_, moveContainer2_;
    Ref<Object> languageParentNodes;
    Ref<Grid> pages_;
    Ref<Object> dataPages_;
    Ref<Object> rateButton_, privacyButton_, feedbackButton_;
    Ref<Label> idLabel;
    Ref<LanguageNode> defaultLanguageNode;  // the chosen language
    bool isClosing_ = false;
};
