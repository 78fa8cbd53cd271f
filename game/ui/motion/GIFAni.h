#pragma once
#include "engine/widget/Sprite.h"

/// Plays numbered pictures as an animation: `spriteName="fire"` and `maxIndex="3"` show fire1, fire2 and fire3. Kept
/// for others: no template of the game uses it.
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
    int startIndex = 1, maxIndex = 9;  ///< the first number, and the number of pictures
    float frameTime = 0.1f;            ///< seconds for each picture
    bool runOverDestroy = false;       ///< hides itself after the last picture
    bool m_bRunning = true;

    /// Finds the pictures by the name and the numbers.
    void init();
    void setSpriteNull();

    void onBegin() override { init(); }
    void onFrame() override;

    /// Starts again with other numbers and the same pictures.
    void runAni(int startIndex, int step, bool playOnce);

private:
    void show();

    std::vector<PictureName> names_;
    float curTime_ = 0;
    int spriteIndex_ = 0;  // pictures shown so far
    int subValue_ = 0;     // the number of the current picture
};
