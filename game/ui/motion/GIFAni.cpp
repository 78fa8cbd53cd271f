/*
 * Steps through numbered pictures on a timer: the names are prepared once, each frame adds to the
 * elapsed time, and a running index is mapped to a picture.
 */
#include "game/ui/motion/GIFAni.h"

#include "game/core/text/Fill.h"

static const Registered<GIFAni> registered{"GIFAni"};

void GIFAni::init() {
    names_.clear();
    for (int i = 0; i < maxIndex; ++i)
        names_.push_back(PictureName::fromOutside(spriteName + std::to_string(startIndex + i)));
}

void GIFAni::onFrame() {
    if (!m_bRunning || maxIndex <= 0) return;
    curTime_ += Game::stepTime;
    if (curTime_ <= frameTime) return;
    // The surplus over `frameTime` is dropped, so a picture changes at most once per frame.
    curTime_ = 0;
    ++spriteIndex_;
    show();
}

void GIFAni::show() {
    if (spriteIndex_ < 0) return sprite->setPicture(PictureName::fromOutside(spriteName + "-1"));
    // With `startIndex` 1 and `maxIndex` 3, index 4 gives step 1 and the number 2, so the sequence
    // repeats.
    const int step = spriteIndex_ % maxIndex;
    subValue_ = startIndex + step;
    // `runAni` can raise `maxIndex` without extending `names_`. A step beyond the list is logged,
    // and the previous picture stays.
    if (step < static_cast<int>(names_.size()))
        sprite->setPicture(names_[static_cast<std::size_t>(step)]);
    else
        game().log().info(
            filled("GIFAni Update names:{0}\n{1}:{2}:{3}:{4}", step, subValue_, startIndex, maxIndex, spriteIndex_));
    if (runOverDestroy && spriteIndex_ >= maxIndex) setSpriteNull();
}

void GIFAni::runAni(int first, int step, bool playOnce) {
    runOverDestroy = playOnce;
    spriteIndex_ = first;
    maxIndex = step;
    startIndex = 1;
    sprite->setNaturalSize();
}

void GIFAni::setSpriteNull() { object().hide(); }
