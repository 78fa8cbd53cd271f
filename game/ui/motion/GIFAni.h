#pragma once
#include "engine/widget/Sprite.h"

/// Shows numbered pictures one after the other: with `spriteName="fire"` and `maxIndex="3"` fire1, fire2 and fire3.
class GIFAni : public Component {
public:
    static auto fields() {
        return Fields{field("sprite", &GIFAni::sprite),         field("spriteName", &GIFAni::spriteName),
                      field("startIndex", &GIFAni::startIndex), field("maxIndex", &GIFAni::maxIndex),
                      field("frameTime", &GIFAni::frameTime),   field("runOverDestroy", &GIFAni::runOverDestroy),
                      field("m_bRunning", &GIFAni::m_bRunning)};
    }

    Ref<Sprite> sprite;
    std::string spriteName;
    int startIndex = 1, maxIndex = 9;  ///< the first number, and how many there are
    float frameTime = 0.1f;            ///< seconds that each is shown
    bool runOverDestroy = false;       ///< hides itself after the last
    bool m_bRunning = true;

    /// Takes the pictures from the name and the numbers.
    void init();
    /// Begins anew with other numbers; the pictures stay.
    void runAni(int startIndex, int step, bool playOnce);
    void setSpriteNull();

    void onBegin() override { init(); }
    void onFrame() override;

private:
    void show();

    std::vector<PictureName> names_;
    float curTime_ = 0;
    int spriteIndex_ = 0;  // pictures shown so far
    int subValue_ = 0;     // the number of the one that is shown
};
