#pragma once
#include "engine/draw/world/Camera.h"

/// Moves the match camera with the player's hero, and widens the view when the hero learns to see farther.
class CameraManager : public Component {
public:
    static constexpr int order = -100;
    static auto fields() { return Fields{field("camera", &CameraManager::m_camera_)}; }

    /// The scene's camera manager, or null.
    static CameraManager* now();

    /// Widens the view when the hero learns to see farther: first to 1.25 times the original, then to 1.5 times.
    void setSniper();
    /// Restores the original view.
    void resetCamera();

    void onBegin() override;
    void onFrame() override;
    void onLateFrame() override;

private:
    void follow(vec3 hero);

    Ref<Camera> m_camera_;
    Ref<Object> followed_;
    float sizeInit_ = 0;  // the field of view at the start
    float wanted_ = 0;    // the field of view that it is widening to
    int number_ = 0;      // number of times it was widened
};
