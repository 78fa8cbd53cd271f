/*
 * Runs two kinds of short message. A toast goes to the front of a short list and times itself; a
 * newer one lifts the older ones and starts their fade, and a finished toast takes itself off the
 * list. Banners wait in two queues. A banner announces its end by an event, and the manager,
 * listening since `OnStart`, then destroys it and shows the next; without those listeners the
 * queues would stop at the first banner.
 */
#include "game/ui/tips/TipsManager.h"

#include "engine/base/Letters.h"
#include "engine/motion/Clips.h"
#include "engine/motion/Tween.h"
#include "engine/object/Template.h"
#include "engine/widget/Label.h"
#include "engine/widget/Panels.h"
#include "engine/widget/Sprite.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameConfigs.h"
#include "game/core/GameValues.h"
#include "game/core/Notices.h"
#include "game/core/Player.h"
#include "game/core/SingletonMade.h"
#include "game/core/Utils.h"
#include "game/core/debug/Debugger.h"
#include "game/core/text/readingTime.h"
#include "game/data/skills/SkillTables.h"
#include "game/platform/DeviceHelper.h"
#include "game/ui/text/LanguageManager.h"
#include "game/ui/tips/TeamTipsEasy.h"

template class Singleton<TipsManager>;

static const Registered<Tips1DestroyBehaviour> toastType{"Tips1DestroyBehaviour"};
static const Registered<TipsController> bannerType{"TipsController"};

// Toasts

void Tips1DestroyBehaviour::onBegin() {
    startPos_ = transform().position();
    run(NormalBehaviour());
}

// The first half of the one-second fade still counts as reading time: a text that needs 3 seconds
// starts to fade at 2.5 and is gone at 3.5.
Routine Tips1DestroyBehaviour::NormalBehaviour() {
    constexpr float readable = 0.5f;  // seconds of the one in which it fades
    co_await seconds(readingTime(object().get<Label>()->text()) - readable);
    OnFadeOut();
}

// Both the toast's own timer and a newer toast call this. The first call starts the fade; a later
// one only schedules `OnFinish` for a second later.
void Tips1DestroyBehaviour::OnFadeOut() {
    if (std::exchange(isFaded_, true)) {
        after(1, &Tips1DestroyBehaviour::OnFinish);
        return;
    }
    // `canMove` picks the curve, so it must be set before the fade starts. At half time the curve
    // has done 0.3 of the fade, the linear one 0.5.
    AlphaTween& fade = fadeTo(object(), 0, 1);
    fade.ease = Ease::linear;
    // A toast that moves up stays readable for longer.
    if (canMove) fade.curve = Curve({{0, 0}, {0.2f, 0.2f, 0.67f, 0.67f}, {0.5f, 0.3f, 0.87f, 0.87f}, {1, 1}});
    fade.finished.set(*this, &Tips1DestroyBehaviour::OnFinish);
}

void Tips1DestroyBehaviour::onFrame() {
    if (!canMove) return;
    constexpr float slowsAfter = 40, fast = 80, slow = 40;
    // At scale 1 it climbs 80 units a second until it is 40 above its start, then 40 a second. At
    // scale 0.5 the limit is 20 and, as `rise` scales too, the speeds are 40 and 20.
    rise((transform().position().y <= startPos_.y + slowsAfter * transform().scale().y ? fast : slow) * Game::stepTime);
}

void Tips1DestroyBehaviour::rise(float height) {
    transform().setPosition(transform().position() + vec3(0, height * transform().scale().y, 0));
}

void Tips1DestroyBehaviour::OnFinish() {
    TipsManager::Instance()->Remove(*this);
    object().destroy();
}

Object* TipsManager::makeToast(TemplateName path, std::string_view message, vec3 position) {
    Object* toast = game().part<Templates>().copy(path, GameValues::Instance()->UITipsPanel.get(), position);
    if (!toast) return nullptr;
    constexpr float margin = 200;
    Label& label = *toast->get<Label>();
    label.setText(message);
    toast->getInChildren<Sprite>()->setWidth(label.size().x + margin);
    return toast;
}

void TipsManager::showTipOnce(std::string_view message, vec3 position, bool bForceShow) {
    // Compared by the translated text, so it also catches callers that pass a plain string. The
    // first steps block it even when forced; for other messages `bForceShow` changes nothing.
    if (message == text("no_network_connection"_tid)) {
        if (Player::shared().isLearning()) {
            Debugger::LogError("当前被执行掉了 所以没有继续往下走 =========================");
            return;
        }
        if (!bForceShow && DeviceHelper::isNetworkReady()) return;
    }
    Object* toast = makeToast("prefab/Tips/tips1"_template, message, position);
    if (!toast) return;
    // The new toast joins the list after this loop, so it stays in place. `OnFadeOut` must not
    // finish a toast at once, since `OnFinish` erases from the list walked here.
    for (const Ref<Tips1DestroyBehaviour>& older : tips1List_) {
        if (!older) continue;
        constexpr float jump = 10;
        older->rise(jump);
        older->canMove = true;
        older->OnFadeOut();
    }
    Insert(*toast->get<Tips1DestroyBehaviour>());
}

void TipsManager::showTipOnce(std::string_view message, bool bForceShow) {
    const int height = GameConfigs::shared().height / 10 * 2;
    showTipOnce(message, {0, height, 0}, bForceShow);
}

void TipsManager::showTipOfTID(TextId tid, bool bForceShow) { showTipOnce(text(tid), bForceShow); }

void TipsManager::showTipOnceLong(std::string_view message, vec3 position) {
    // Not put into the list, so newer toasts neither lift it nor push it out.
    makeToast("prefab/Tips/tips2"_template, message, position);
}

void TipsManager::showTeamTips(int index) {
    Object* tip = game().part<Templates>().copy("UIPanels/TeamTips"_template, GameValues::Instance()->UIRoot.get());
    if (tip) tip->get<TeamTipsEasy>()->setTips(index);
}

void TipsManager::showTitle(Object& parent, int index) {
    Object* title = game().part<Templates>().copy("prefab/Animator/TitleUp"_template, &parent);
    if (!title) return;
    title->setName("skillup");
    title->transform().setAngles({90, 0, 0});
    title->getInChildren<Label>()->setText(Utils::getTitle(index));
}

void TipsManager::Insert(Tips1DestroyBehaviour& toast) {
    tips1List_.insert(tips1List_.begin(), toast);
    // The back is the oldest. A fourth toast destroys it without a fade, so its entry is dropped
    // here and not by `OnFinish`.
    while (tips1List_.size() > tipsMaxCount) {
        if (tips1List_.back()) tips1List_.back()->object().destroy();
        tips1List_.pop_back();
    }
}

bool TipsManager::Remove(Tips1DestroyBehaviour& toast) { return std::erase(tips1List_, &toast) > 0; }

// Banners

void TipsManager::onCreate() { Notices::shared().told.add(*this, &TipsManager::hear); }

void TipsManager::OnStart() {
    EventDispatcher::shared().AddEventListener(eEventTipsSkill, *this, &TipsManager::EventHandlerSkill);
    EventDispatcher::shared().AddEventListener(eEventTipsDefeat, *this, &TipsManager::EventHandlerDefeat);
}

// Must not end the singleton for good: a toast may still be wanted after the manager was destroyed with its scene.
void TipsManager::onDestroy() {
    EventDispatcher::shared().RemoveEventListener(eEventTipsSkill, *this, &TipsManager::EventHandlerSkill);
    EventDispatcher::shared().RemoveEventListener(eEventTipsDefeat, *this, &TipsManager::EventHandlerDefeat);
}

void TipsManager::showTips(int skillId, bool isNew) {
    tipsSkill_.push_back({.skillId = skillId, .isNew = isNew});
    if (!banner_) showNextBanner();
}

void TipsManager::showTips(std::string_view name1, std::string_view name2) {
    tipsDefeat_.push_back({.name1 = std::string(name1), .name2 = std::string(name2)});
    if (!banner_) showNextBanner();
}

/// It is part of the match, so dialogs cover it.
void TipsManager::showNextBanner() {
    // Skills go first: a defeat waits until no skill is queued, even if it came earlier.
    const bool isSkill = !tipsSkill_.empty();
    auto& waiting = isSkill ? tipsSkill_ : tipsDefeat_;
    if (waiting.empty()) return;
    const TipData tip = std::move(waiting.front());
    waiting.pop_front();
    banner_ =
        game().part<Templates>().copy("prefab/Tips/tips"_template, GameValues::Instance()->UIRoot.get(), tipPosition);
    if (!banner_) return;
    TipsController& controller = *banner_->get<TipsController>();
    controller.isNew = tip.isNew;
    // Must stay the last step: without a player, `setDefeated` ends the banner at once, and its
    // event can lead through `advance` back into this method. `tip` is a local value, so its names
    // stay valid meanwhile.
    isSkill ? controller.setSkill(tip.skillId) : controller.setDefeated(tip.name1, tip.name2);
}

void TipsManager::advance() {
    if (banner_) banner_->destroy();
    showNextBanner();
}

Fields TipsController::fields() {
    return Fields{field("label", &TipsController::label), field("second", &TipsController::label1),
                  field("background", &TipsController::sprite), field("addwidth", &TipsController::addwidth)};
}

void TipsController::onCreate() {
    // `hide` only plays a clip; an event from the clips calls `onFinish`, which ends the banner.
    if (Clips* clips = object().get<Clips>()) clips->event.add(*this, &TipsController::onFinish);
    game().part<Panels>().resized.add(*this, [this] { transform().setPosition(TipsManager::Instance()->tipPosition); });
}

// Texts and `isNew` must be set by now. A new skill that takes 4 seconds to read stays 4 before it
// hides; one that takes 1.5 stays 2.4, as do banners that are not new.
void TipsController::onBegin() {
    constexpr float shortest = 2.4f;
    const float reading = isNew ? readingTime(label->text() + label1->text()) : 0;
    after(std::max(reading, shortest), &TipsController::hide);
}

void TipsController::hide() { object().get<Clips>()->play("hide"_clip); }

void TipsController::fitBackground() { sprite->setWidth(label->size().x + addwidth); }

static std::string coloured(std::string_view text) { return "[1abcf1]" + std::string(text) + "[-]"; }

void TipsController::setSkill(int skillId) {
    const SkillData* row = SkillTables::shared().find(skillId);
    if (!row) return;
    type_ = skill;
    const std::string title =
        coloured(text("skill_content_title_{skill.ContentID}"_tids(row->ContentID))) + text("colon"_tid);
    const std::string description = text("skill_content_des_{skill.ContentID}"_tids(row->ContentID));
    label->setText(description);
    const float room = 0.6f * static_cast<float>(GameConfigs::shared().width);
    const float width = label->size().x * game().part<Panels>().zoom();
    if (width <= room) {
        label->setText(title + description);
        constexpr float besideBoards = 580;  // a longer line is written smaller
        label->setSize({std::min(label->size().x, besideBoards), 0});
        return fitBackground();
    }
    // On a screen 1920 wide, `room` is 1152. A description of 40 letters that measures 1440 is
    // 1.25 times too wide, so 32 letters follow the title on the first line and 8 go to the
    // second.
    const float letters = static_cast<float>(letterCount(description)) / (width / room);
    const std::string_view first = firstLetters(description, static_cast<std::size_t>(letters));
    label->setText(title + std::string(first));
    label1->object().show();
    // Relies on `first` being the start of `description`: its size in bytes is where the rest
    // begins, even if letters take several bytes.
    label1->setText(std::string_view(description).substr(first.size()));
    fitBackground();
    constexpr float twoLines = 59;
    sprite->setHeight(twoLines);
}

void TipsController::setDefeated(std::string_view name1, std::string_view name2) {
    type_ = defeat;
    const Ref<Object>& player = GameValues::Instance()->player;
    // With no player to compare with, the banner is made invisible and ended at once, so the queue
    // goes on.
    if (!player) {
        label->transform().setAlpha(0);
        return onFinish();
    }
    label->setText(name1 == player->name() ? text("you_defeat"_tid) + " " + coloured(name2)
                                           : coloured(name2) + " " + text("defeat_you"_tid));
    fitBackground();
}

// Either event makes the manager go on. A banner whose skill was not found keeps the type `none`
// and ends with the defeat event.
void TipsController::onFinish() {
    EventDispatcher::shared().InvokeEvent(type_ == skill ? eEventTipsSkill : eEventTipsDefeat);
}
