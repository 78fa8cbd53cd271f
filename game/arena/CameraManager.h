#pragma once
#include "engine/draw/world/Camera.h"

/// Carries the match camera after the player's hero, and sees farther once that has learned to. Each frame begins here:
/// first the network hands over what came, then everybody plays on with it.
class CameraManager : public Component {
public:
    static constexpr int order = -100;
    static auto fields() { return Fields{field("camera", &CameraManager::m_camera_)}; }

    /// That of the scene, or none.
    static CameraManager* now();

    /// The hero learned to see farther: a quarter more than at first, then half as much again.
    void setSniper();
    /// Back to the first view.
    void resetCamera();

    void onBegin() override;
    void onFrame() override;
    void onLateFrame() override;

private:
    void follow(vec3 hero);

    Ref<Camera> m_camera_;
    Ref<Object> followed_;
    float sizeInit_ = 0;  // the angle of view at the start
    float wanted_ = 0;    // the one that it widens to
    int number_ = 0;      // steps taken
};
