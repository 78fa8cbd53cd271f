#pragma once
#include "engine/object/Component.h"

/// Shows pictures one after the other on its object's sprite.
class FrameAnimation final : public Component {
public:
    static auto fields() {
        return Fields{field("pictures", &FrameAnimation::pictures_), field("pause", &FrameAnimation::pause_),
                      field("loops", &FrameAnimation::loops_), field("plays", &FrameAnimation::plays_)};
    }

    /// From the first picture.
    void play();
    void stop() { plays_ = false; }
    /// Also false after the last picture, if it does not loop.
    bool isPlaying() const { return plays_; }

    void onFrame() override;

private:
    void show();

    std::vector<PictureName> pictures_;
    float pause_ = 0.1f;  // seconds that each is shown
    bool loops_ = true, plays_ = true;
    std::size_t at_ = 0;
    float passed_ = 0;
};
