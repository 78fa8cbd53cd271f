#pragma once
#include "game/liveops/lights/KqLightLine.h"

/// The lights around the egg machine. They blink slowly at rest, faster and faster when a draw begins, and flash when
/// it has succeeded. Then the objects in `rewardList` appear one after the other. All lines of bulbs below this object
/// belong to it.
class KqLightManager : public Component {
public:
    static Fields fields();

    static constexpr PictureName SP_YELLO = "light"_picture, SP_PURPLE = "purseLight"_picture,
                                 SP_BLUE = "蓝灯泡"_picture;
    static constexpr int LightType_YELLOW = 0, LightType_PURPLE = 1, LightType_ALL_HIDE = -1, LightType_ALL_SHOW = -2;
    static constexpr int MAX_LIGHT_TYPE = 2;
    static constexpr float MIN_SPEED = 1, MAX_SPEED = 0.01f;  ///< the slowest and the fastest pause, in seconds

    /// The pictures of the two colours.
    struct Colours {
        PictureName Cur_Light_Type1 = SP_YELLO, Cur_Light_Type2 = SP_PURPLE;
    };
    static Colours& colours();
    /// The manager that was shown last, or null when it is gone.
    static KqLightManager* instance();

    // Called by the egg machine
    void setLightType(bool isDouble);
    void runEffectAddSpeed();  ///< a draw begins
    void runEffectReset();     ///< the draw has failed
    void runEffectOfFlash();   ///< the draw has succeeded

    // Set in the template
    TemplateName YelloGO;    ///< the template of a bulb
    Ref<Object> rewardList;  ///< its children appear after a successful draw
    bool runEffect = false;  ///< false: the lights do not change
    int effectType = 1;      ///< 1 steady, 2 adjustable, 3 slowing down or speeding up, 4 by a pattern
    bool effect4_move = false;
    int effect4_change_show_type = 1;
    int itemWidth = 36;  ///< the distance between two bulbs
    float effect1_max_time = 0.5f, effect2_speed = 0.5f, effect2_change_speed = 0.1f;

    // Set one of these to change the pause once
    bool effect2_addSpeed = false, effect2_addHalfSpeed = false, effect2_subSpeed = false, effect2_subHalfSpeed = false;
    bool effect3_add = false, effect3_sub = false;
    bool effect3_stop = false;
    int effect4_cur_show_type = 0;
    bool showReward = false, hideReward = false;

    void each(void (KqLightItem::*what)()) const;
    void refreshAllLight() const;
    void showRewardList() { run(reveal()); }
    void hideAllRewardList() const;
    void runEffect3Add() { run(slowDown()); }
    void runEffect3Sub() { run(speedUp()); }

    void onCreate() override;
    void onEnable() override;
    void onFrame() override;

private:
    bool isDue(float pause);
    void runEffectLogic();
    void runEffectLogic2();
    void runEffectLogic3();
    void runEffectLogic4();
    void changePause(float to) { effect2_speed = std::clamp(to, MAX_SPEED, MIN_SPEED); }
    Routine slowDown();
    Routine speedUp();
    Routine settle();
    Routine reveal();

    std::vector<KqLightLine*> allLine;
    float curTimer = 0;
};
