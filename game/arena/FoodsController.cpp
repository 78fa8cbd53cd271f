/*
 * Tells a piece's kind from its tag and animates its picture when it moves, is eaten or appears.
 * The object itself jumps to its new place at once; only the picture flies and grows.
 */
#include "game/arena/FoodsController.h"

#include "engine/motion/Tween.h"
#include "engine/space/Collider.h"
#include "game/arena/FoodsManager.h"
#include "game/core/mode/MatchPlan.h"

static const Registered<FoodsController> registered{"FoodsController"};

EEatType FoodsController::kind() const {
    // The position in this list is the enum's value: "HP2" is at 4. An unknown tag gives `none`.
    constexpr std::array<std::string_view, 7> tags{"", "Exp", "HP", "Exp2", "HP2", "Skill", "CHEST"};
    const auto found = std::ranges::find(tags, object().tag());
    return found == tags.end() ? EEatType::none : static_cast<EEatType>(found - tags.begin());
}

void FoodsController::moveTo(vec3 place, Object* eater) {
    const vec3 from = transform().worldPosition();
    transform().setPosition(place);
    if (!picture_) return;
    if (!eater) return grow();
    // The picture has jumped along with its object, so it is put back to start its flight from the
    // old place.
    picture_->transform().setWorldPosition(from);
    flyTo(*picture_, *eater, jump_).finished.set(*this, &FoodsController::grow);
}

void FoodsController::vanish(Object& eater) {
    // Keeps the piece from being touched again while its picture still flies.
    if (Collider* reach = object().get<Collider>()) reach->setEnabled(false);
    if (!picture_) return object().destroy();
    flyTo(*picture_, eater, jump_).finished.set(*this, [this] { object().destroy(); });
}

void FoodsController::grow() {
    picture_->transform().setPosition(vec3(0));
    picture_->transform().setScale(0.01f);
    scaleTo(*picture_, vec3(1), 0.25f).ease = Ease::back;
}

/// Moves food that has appeared inside a wall.
void FoodsController::onEnter(Collider& other) {
    const bool isWall = other.tag() == "Wall" || other.tag() == "Walls";
    // Online, the server decides where food lies.
    if (isWall && !MatchPlan::now().isOnline) FoodsManager::Instance()->removeFood(*this);
}
