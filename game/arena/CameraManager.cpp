/*
 * Moves the camera after the player's hero in the late frame step and widens its field of view in
 * the normal one. `setSniper` only sets the goal in `wanted_`, which `onFrame` then approaches;
 * `resetCamera` goes back at once. The late step also passes on the view for aiming and the place
 * from which sounds are heard.
 */
#include "game/arena/CameraManager.h"

#include "engine/app/App.h"
#include "engine/device/AudioSource.h"
#include "engine/widget/Panels.h"
#include "game/core/GameValues.h"
#include "game/core/mode/LessonRules.h"
#include "game/net/online/UpMove.h"

static const Registered<CameraManager> registered{"CameraManager"};

CameraManager* CameraManager::now() {
    const Ref<Object>& eye = GameValues::Instance()->camera;
    return eye ? eye->getInParents<CameraManager>() : nullptr;
}

void CameraManager::onBegin() {
    if (m_camera_) wanted_ = sizeInit_ = m_camera_->fieldOfView();
}

void CameraManager::onFrame() {
    constexpr float speed = 3;  // degrees a second
    if (!m_camera_ || m_camera_->fieldOfView() >= wanted_) return;
    // `std::min` ends the widening exactly at the goal. From 60 to 75 degrees takes 5 seconds.
    m_camera_->setFieldOfView(std::min(m_camera_->fieldOfView() + speed * Game::stepTime, wanted_));
}

void CameraManager::onLateFrame() {
    constexpr vec3 middle{0, 0.6f, 0};  // players point at the middle of others, which is above their roots
    const Ref<Object>& hero = GameValues::Instance()->player;
    if (hero) {
        const vec3 place = hero->transform().worldPosition();
        if (!LessonRules::now().isStill) follow(place);
        // Comes after `follow`, so that aiming uses the camera's place in this frame.
        if (m_camera_) game().part<AimFrom>() = {m_camera_->view(game().part<Panels>().screen()), place + middle};
    }
    // Stored last, because `follow` compares it with the current hero to notice a new one.
    followed_ = hero;
}

/// Moves smoothly, but jumps to a new hero, because a match has just begun.
void CameraManager::follow(vec3 hero) {
    constexpr float back = 2, softness = 0.25f;  // fraction of the remaining distance covered in each step
    const vec3 now = transform().position(), there{hero.x, now.y, hero.z - back};
    // Covers a quarter of the remaining way: a distance of 8 becomes 6, then 4.5. The height stays
    // as it is.
    transform().setPosition(followed_ == GameValues::Instance()->player ? glm::mix(now, there, softness) : there);
    game().part<Ears>().position = hero;
}

void CameraManager::setSniper() {
    constexpr std::array steps{1.25f, 1.5f};
    // Counts 1, 2, 3 from the start: the first call picks 1.25, the second 1.5, and the third
    // returns below without a change.
    number_ = number_ > static_cast<int>(steps.size()) ? 1 : number_ + 1;
    if (number_ > static_cast<int>(steps.size())) return;
    UpMove& told = UpMove::now();
    told.farther = steps.at(static_cast<std::size_t>(number_ - 1));
    told.takeView();
    wanted_ = sizeInit_ * told.farther;
}

void CameraManager::resetCamera() {
    number_ = 0;
    // The goal has to go back too, or `onFrame` would widen the view again.
    wanted_ = sizeInit_;
    if (m_camera_) m_camera_->setFieldOfView(sizeInit_);
}
