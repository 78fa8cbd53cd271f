/*
 * Leads a new player through the garden in steps, each begun by what the player does. onBegin asks
 * for a bite, eatExp leads on to guide2 and its target, a hit on that leads to guide3 and the open
 * door, and walking into the door leads through shootOver to overGuide, which starts the next
 * match. GuideReferee reports the bite and the hit, GuideTransfer the door. Progress is kept in
 * guideStep, which is shared through GuideManager, and in isHit_, which belongs to this garden.
 */
#include "game/match/Tutorial.h"

#include "engine/device/Keys.h"
#include "engine/motion/Tween.h"
#include "engine/object/Template.h"
#include "engine/space/Collider.h"
#include "engine/widget/Panels.h"
#include "game/arena/GuideManager.h"
#include "game/core/GameValues.h"
#include "game/data/UserDataManager.h"
#include "game/data/sync/AccountSync.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/HPController.h"
#include "game/hero/legs/Legs.h"
#include "game/hero/look/Look.h"
#include "game/hero/makeHero.h"
#include "game/match/Match.h"
#include "game/match/online/BattleStartNet.h"
#include "game/net/online/Identity.h"
#include "game/platform/DeviceHelper.h"
#include "game/ui/text/LanguageManager.h"
#include "game/ui/text/LocalText.h"

static const Registered<Tutorial> registered{"Tutorial"};
static const Registered<GuideTransfer> registeredDoor{"GuideTransfer"};

static GameValues& scene() { return *GameValues::Instance(); }

Fields Tutorial::fields() {
    return Fields{child("start", &Tutorial::start_),
                  child("target", &Tutorial::target_),
                  child("wall", &Tutorial::wall_),
                  child("door", &Tutorial::door_),
                  child("page/task/text", &Tutorial::what_),
                  child("page/task/gou", &Tutorial::done_),
                  child("page/move", &Tutorial::withMoveStick_),
                  child("page/aim", &Tutorial::withAimStick_)};
}

void Tutorial::beginGuide(Lesson lesson) {
    end();
    const bool isGarden = lesson == Lesson::garden;
    // The garden starts at StepFirst, a match without a lesson has None, and the guided matches go
    // straight to StepThird. Only the garden has a scene to copy.
    GuideManager::Instance()->guideStep = isGarden ? StepFirst : lesson == Lesson::none ? None : StepThird;
    if (isGarden) Game::current().part<Templates>().copy("prefab/Guide/Lessons"_template, scene().GuideUI.get());
}

void Tutorial::end() {
    // Left on, this would make HomeReferee::mayFall refuse every fall in the next match.
    GuideManager::Instance()->wudi = false;
    if (Tutorial* garden = now()) garden->object().destroy();
}

// Searched for on each call, so callers get null outside the garden and must check for it.
Tutorial* Tutorial::now() { return scene().GuideUI ? scene().GuideUI->getInChildren<Tutorial>() : nullptr; }

void Tutorial::leadTo(MatchPlan online) {
    // Whatever lesson the caller's plan had is replaced. The plan is only remembered here, until
    // overGuide starts it.
    online.lesson = Lesson::guidedOnline;
    online_ = online;
}

/// On a narrow screen the door would be cut off. There, the middle between it and the hero is shown.
void Tutorial::placeCamera() {
    constexpr float back = 2, narrow = 1.6f;
    const vec2 screen = game().part<Panels>().screen();
    // With the start at -2 and the door at 6 the middle is 2. A screen of 1200 by 1000 is narrow,
    // as 1200 is less than 1600, and gets x = 2; one of 1920 by 1080 is not, as 1728 is less than
    // 1920, and gets x = 0.
    const float middle = (start_->transform().position().x + door_->transform().position().x) * 0.5f;
    Transform& camera = scene().camera->parent()->transform();
    camera.setPosition({screen.x < narrow * screen.y ? middle : 0, camera.position().y, -back});
}

/// The first lesson: eat.
void Tutorial::onBegin() {
    game().part<Panels>().resized.add(*this, &Tutorial::placeCamera);
    // Called once by hand, since the signal above tells only of later changes.
    placeCamera();
    scene().enableSticks(true);
    scene().showMoveJoy(true);
    scene().showArrowJoy(false);
    const PlayerEvent& own = Match::Instance()->makeOwn(
        {.name = Identity::now().nickName, .place = start_->transform().position(), .parent = &object()});
    own.arrows().fired.add(*this, &Tutorial::missHand);
    own.legs().changed.add(*this, &Tutorial::walk);
    task("guide_eatexp"_tid, withMoveStick_);
    // The key caps show the letters that letterOn gives for this keyboard. An empty answer leaves
    // the label as it was.
    for (const auto& [cap, key] : {std::pair{"mouse/w/letter", Key::w},
                                   {"mouse/a/letter", Key::a},
                                   {"mouse/s/letter", Key::s},
                                   {"mouse/d/letter", Key::d}})
        if (const std::string letter = letterOn(key); !letter.empty()) withMoveStick_->at<Label>(cap).setText(letter);
}

void Tutorial::task(TextId what, const Ref<Object>& hint) {
    what_->setText(text(what));
    done_->hide();
    for (const Ref<Object>& one : {withMoveStick_, withAimStick_}) one->setActive(one == hint);
}

void Tutorial::eatExp() {
    constexpr float pleased = 0.8f;
    // Only the first bite counts. The step changes before the pause of 0.8 seconds, so another
    // bite during it cannot start the second lesson twice.
    if (GuideManager::Instance()->guideStep != StepFirst) return;
    GuideManager::Instance()->guideStep = StepSecond;
    done_->show();
    withMoveStick_->hide();
    after(pleased, &Tutorial::guide2);
}

/// The second lesson: shoot.
void Tutorial::guide2() {
    constexpr int scarecrow = 19;
    scene().showMoveJoy(false);
    scene().showArrowJoy(true);
    // Walking is off in this lesson, so the hero is brought back to the start from wherever the
    // bite was taken.
    if (PlayerEvent* own = PlayerEvent::own()) moveTo(own->object(), start_->transform().position(), 0.35f);
    const PlayerEvent& target = makeHero({.playerType = eAI,
                                          .skinId = scarecrow,
                                          .name = scene().getRandomName(Identity::now().nickName),
                                          .place = target_->transform().position(),
                                          .parent = &object()});
    target.health().guideHP();
    target.look().body().transform().setAngles({0, 180, 0});  // towards the player
    task("guide_shoot"_tid, withAimStick_);
}

/// Hides the hand that shows how to shoot. After a miss it comes back.
void Tutorial::missHand() {
    constexpr float flying = 1;
    if (!withAimStick_->isActive()) return;  // a mouse can also shoot in the other lessons
    withAimStick_->hide();
    // isHit_ is read when the second is over, not when the shot is fired, so a hit in the meantime
    // keeps the hand away.
    after(flying, [this] { withAimStick_->setActive(!isHit_); });
}

/// Hides the hand that shows how to walk, while the player walks. Whoever stops before the goal sees it again.
void Tutorial::walk(bool runs) {
    // Walking is asked for in the first lesson and again after the hit. Once the check mark shows,
    // stopping no longer brings the hand back.
    const bool isLesson = GuideManager::Instance()->guideStep == StepFirst || isHit_;
    withMoveStick_->setActive(isLesson && !runs && !done_->isActive());
}

/// The third lesson: leave.
void Tutorial::guide3() {
    // The exchange returns the old value, so only the first hit opens the door and later ones end
    // here.
    if (std::exchange(isHit_, true)) return;
    scene().showMoveJoy(true);
    scene().showArrowJoy(false);
    door_->show();
    wall_->hide();
    // The same hand served the first lesson, so its text has to change for this one.
    withMoveStick_->at<LocalText>("thumb/text").setId("guide_usemove_2"_tid);
    task("guide_movedoor"_tid, withMoveStick_);
}

void GuideTransfer::onEnter(Collider& other) {
    PlayerEvent* hero = other.object().get<PlayerEvent>();
    // Other things may touch the door as well; only the player's hero ends the lesson.
    if (hero && hero->IsSelf()) object().getInParents<Tutorial>()->shootOver(*hero);
}

/// The door swings open, and the hero disappears behind it.
void Tutorial::goThrough(Object& hero) {
    constexpr float seconds = 0.3f;
    constexpr vec3 open{0.25f, 1, 1}, far{0.3f, 0.3f, 1};
    scaleTo(*door_->child("picture"), open, seconds).ease = Ease::out;
    moveTo(hero, door_->transform().position(), seconds);
    scaleTo(hero, far, seconds);
    // The hero is destroyed only after the fade, which lasts as long as the other movements. The
    // callback keeps a Ref of its own, because it runs long after this call has returned.
    fadeTo(hero, 0, seconds).finished.add(*this, [hero = Ref<Object>(hero)] { hero->destroy(); });
}

void Tutorial::shootOver(PlayerEvent& hero) {
    constexpr float pleased = 1.5f;
    // While overGuide is waiting, the hero may touch the door again. That must not start the next
    // match twice.
    if (isPending(&Tutorial::overGuide)) return;
    scene().showMoveJoy(false);
    goThrough(hero.object());
    done_->show();
    withMoveStick_->hide();
    after(pleased, &Tutorial::overGuide);
}

void Tutorial::overGuide() {
    // This comes before the next match, or playOffline would send the player back to the garden
    // another time.
    profile().setIsFirstGame();
    if (DeviceHelper::isNetworkReady()) AccountSync::Instance()->checkAccountSync();
    // A plan left by leadTo goes first. Otherwise a guided match at home follows, in the arena the
    // player chose before the garden.
    if (online_) return BattleStartNet::Instance()->startOnlineGame(*online_);
    Match::Instance()->playAtHome({.arena = MatchPlan::now().arena, .lesson = Lesson::guided});
}
