#pragma once
#include "game/core/SceneParts.h"
#include "game/core/Singleton.h"

class Label;

/// The root of the running game in the scene "Main": starts all managers in a fixed order, then measures the frame rate
/// and handles the back key.
class DataManager : public Component, public SceneParts {
public:
    static Fields fields();

    void onCreate() override;
    void onBegin() override;
    void onFrame() override;

private:
    void startManagers();
    void takeNames();
    void placeBanners();
    void onResize();
    void fistActiveGame();
    void beginDay();
    void keepOverLoads();
    void reportABTest();
    void measureFrames();
    void mindBackKey();

    Ref<Label> level_;
    Ref<Object> nianShouKill_, joyparent_, eventSystem_;
    float mapSize_ = 40;
    float quitTime_ = 2;               // seconds in which the back key must be pressed again
    float m_UpdateShowDeltaTime_ = 1;  // seconds between two measurements
    double touchTime_ = 0;             // time of the last press; 0 for none
    double m_LastUpdateShowTime_ = 0;
    std::uint64_t m_FrameUpdate_ = 0;  // number of pictures shown at the last measurement
};
