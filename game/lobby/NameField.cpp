/*
 * Carries the player's name from the input field to the profile and the server. Typed text passes
 * through `onNameChange`, which cleans it and stores it in the profile. `ReportedNickName` then
 * sends it, polled on each frame while the field has the focus and called once more on submitting.
 * `_lastReportedNickName_` keeps this polling from sending the same name again.
 */
#include "game/lobby/NameField.h"

#include "engine/motion/Tween.h"
#include "game/core/EventDispatcher.h"
#include "game/core/NativeDataManager.h"
#include "game/data/UserDataManager.h"
#include "game/data/skills/LoadSkill.h"
#include "game/data/sync/NameReport.h"
#include "game/match/Entrance.h"
#include "game/net/NetUtil.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<NameField> registered{"NameField"};

void NameField::onBegin() {
    const std::string& name = profile().NickName();
    inputItem->setValue(name.empty() ? saved().getNickName("") : name);
    // The name found at the start counts as reported.
    _lastReportedNickName_ = this->name();
    EventDispatcher::shared().AddEventListener(eEventNameChanged, *this, &NameField::onNameChanged);
    inputItem->submitted.add(*this, [this](const std::string&) { finish(); });
    Entrance::nameMissed().add(*this, &NameField::askForName);
}

void NameField::askForName() {
    constexpr float large = 1.15f, seconds = 0.4f;
    ScaleTween& pop = scaleTo(inputItem->object(), vec3(1), seconds);
    pop.from = vec3(large);
    pop.ease = Ease::out;
    inputItem->setFocus(true);
}

void NameField::onFrame() {
    rule_->setActive(inputItem->hasFocus());
    if (inputItem->hasFocus()) ReportedNickName();
}

void NameField::onNameChange() {
    const std::string clean = NetUtil::replaceSpecialString(name());
    // The nested call stores the clean text, so this one has nothing left to do.
    if (clean != name()) return inputItem->setValue(clean);  // `setValue` calls this function again
    if (!isForbidden()) profile().setNickName(clean);
}

/// Only a whole name can be forbidden, so that others may begin with the same letters.
bool NameField::isForbidden() {
    if (sensitiveWord_.empty()) sensitiveWord_ = LoadSkill::GetSensitiveWord();
    return std::ranges::find(sensitiveWord_, name()) != sensitiveWord_.end();
}

void NameField::finish() {
    // The replacement is then reported like a typed name.
    if (isForbidden()) inputItem->setValue("敏感词");
    ReportedNickName();
}

/// A team may have registered the player under another name.
void NameField::onNameChanged() { inputItem->setValue(NetUtil::replaceSpecialString(profile().NickName())); }

void NameField::OnChangeNameButton() {
    const auto names = LoadSkill::getOwnNameList(LanguageManager::Instance()->getLanguageType());
    if (names.empty()) return;
    const std::string& name = game().random().any(names);
    inputItem->setValue(name);
    saved().SetTempNickName(name);
    ReportedNickName();
}

void NameField::ReportedNickName() {
    // `exchange` stores the new name and returns the old one. With "Ann" reported and "Anna" in
    // the field, it returns "Ann", so "Anna" is sent; on the next frame it returns "Anna" and
    // nothing happens. A forbidden name stops before the exchange and is not remembered.
    if (isForbidden() || std::exchange(_lastReportedNickName_, name()) == name()) return;
    profile().setNickName(name());
    reportName();
}
