/*
 * Runs the settings panel: it marks the current language, hides buttons that have no page, and
 * switches the language or opens pages on a tap. `defaultLanguageNode` links the start with later
 * choices, as it holds the node whose mark must go when another is chosen. Closing takes two
 * steps: `ButtonClose` starts the slide out, and `onClosed` removes the panel once that has ended.
 */
#include "game/lobby/SettingPanelManager.h"

#include "engine/device/Browser.h"
#include "game/core/EventDispatcher.h"
#include "game/core/NativeDataManager.h"
#include "game/core/Settings.h"
#include "game/lobby/LoginPanelManager.h"
#include "game/net/online/Identity.h"
#include "game/platform/AndroidNativeUtils.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/RateManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<SettingPanelManager> registered{"SettingPanelManager"};
static const Registered<LanguageNode> registeredLanguage{"LanguageNode"};

namespace {

// Each key serves twice in `Settings`: `isOn` decides whether the button is shown, `text` gives
// what the browser opens.
constexpr std::string_view privacyPage = "privacy page", feedbackPage = "feedback page";

/// One store does not allow this button.
bool isHiddenIcon() { return AndroidNativeUtils::Instance()->getChanel() == "oppo"; }

void open(std::string_view page) { Game::current().part<Browser>().open(Settings::shared().text(page)); }

}  // namespace

void LanguageNode::show(bool isChosen) {
    red_->setActive(isChosen);
    white_->setActive(!isChosen);
    // Dark grey without an outline when chosen, the default tint with an outline otherwise.
    label_->setTint(isChosen ? Colour::hex(0x5b5d60) : Colour());
    label_->setOutline(isChosen ? 0 : 1.5f);
}

Fields SettingPanelManager::fields() {
    return Fields{child("moveContainer1", &SettingPanelManager::moveContainer1_),
                  child("moveContainer2", &SettingPanelManager::moveContainer2_),
                  child("moveContainer1/languages", &SettingPanelManager::languageParentNodes),
                  child("moveContainer2/pages", &SettingPanelManager::pages_),
                  child("moveContainer2/pages/Button_rate", &SettingPanelManager::rateButton_),
                  child("moveContainer2/pages/Button_privacy", &SettingPanelManager::privacyButton_),
                  child("moveContainer2/pages/Button_fankui", &SettingPanelManager::feedbackButton_),
                  child("showPanel", &SettingPanelManager::dataPages_),
                  child("moveContainer1/id", &SettingPanelManager::idLabel)};
}

void SettingPanelManager::onBegin() {
    const int spoken = LanguageManager::Instance()->getLanguageType();
    for (LanguageNode* node : languageParentNodes->allInChildren<LanguageNode>()) {
        node->show(node->code == spoken);
        // Stays null if no node has the current language's code; `selectLanguageCallback` allows
        // for that.
        if (node->code == spoken) defaultLanguageNode = node;
    }
    // A button without a page would lead nowhere.
    rateButton_->setActive(!RateManager::getUrl().empty());
    privacyButton_->setActive(Settings::shared().isOn(privacyPage));
    feedbackButton_->setActive(Settings::shared().isOn(feedbackPage) && !isHiddenIcon());
    // After the three buttons are shown or hidden, so that the grid places them as they now are.
    pages_->layOut();
    EventDispatcher::shared().AddEventListener(eEventUpdateIdUI, *this, &SettingPanelManager::onUpdateUI);
    onUpdateUI();
}

void SettingPanelManager::onUpdateUI() {
    const int id = Identity::now().userId();
    // With id 42 and version "1.2" this reads "ID 42  ·  1.2"; while the id is 0 or less, only the
    // version appears.
    idLabel->setText((id > 0 ? "ID " + std::to_string(id) + "  ·  " : "") + DeviceHelper::getVersionName());
}

void SettingPanelManager::selectLanguageCallback(Object& node) {
    LanguageNode* const chosen = node.get<LanguageNode>();
    // A tap on the language already in use ends here, so the saved notices are kept.
    if (!chosen || defaultLanguageNode == chosen) return;
    // The saved notices are in the old language.
    saved().SetNoticeVersion("");
    saved().SetNoticeJsonData("");
    LanguageManager::Instance()->setLanguageType(chosen->code);
    // The line before switches the running game; this one saves the choice.
    saved().SetLanguage(chosen->code);
    LanguageManager::Instance()->updateUILanguage();
    if (defaultLanguageNode) defaultLanguageNode->show(false);
    chosen->show(true);
    defaultLanguageNode = chosen;
}

void SettingPanelManager::OnRateButtonClick() { RateManager::OpenUrl(); }
void SettingPanelManager::OnPrivacyRightButtonClick() { open(privacyPage); }
void SettingPanelManager::OnFeedBack() { open(feedbackPage); }

void SettingPanelManager::ButtonClose() {
    // The flag is never reset, so a second tap during the slide cannot start it again.
    if (std::exchange(isClosing_, true)) return;
    const auto leave = [](MoveTween& half, float delay, float seconds) {
        half.delay = delay;
        half.duration = seconds;
        half.playBack();
    };
    // This half ends after 0.15 + 0.15 = 0.3 seconds, the other after 0.05 + 0.2 = 0.25. The
    // handler below hangs on the later one, so both are out before the panel closes. Whoever
    // changes these times must keep that order.
    leave(*moveContainer1_, 0.15f, 0.15f);
    leave(*moveContainer2_, 0.05f, 0.2f);
    moveContainer1_->finished.set(*this, &SettingPanelManager::onClosed);
}

void SettingPanelManager::onClosed() {
    // The lobby may not be open, in which case there is no badge to update.
    if (LoginPanelManager* lobby = UIManager::find<LoginPanelManager>(UI_Start)) lobby->refreshInnerPushUI();
    // Comes last, as nothing of this panel should be used once it is closed.
    UIManager::close(*this);
}
