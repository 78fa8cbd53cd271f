#pragma once
#include <string>

#include "engine/object/Object.h"

class AudioSource;

/// The parts of the scene "Main" that code finds by role instead of by path. The scene itself says which they are.
struct SceneParts {
    // Parents of what a match makes
    Ref<Object> ArrowObjects, ObstacleObjects, ExpObjects, HPObjects, SkillObjectParent, ChestObjs, AIObjects,
        BabyObjects;
    // The pickups
    TemplateName ExpObj, HPObj, Exp2Obj, HP2Obj, SkillObj, ChestObj;
    // Parts of the scene and of the interface
    Ref<Object> ExpArticle;   ///< the experience bar
    Ref<Object> SkillObject;  ///< the offer of skills
    Ref<Object> moveJoy, arrowJoy;
    Ref<Object> GuideUI, GameUI, StartUI;
    Ref<Object> UIRoot;       ///< of the match's own display
    Ref<Object> UITipsPanel;  ///< above everything: toasts
    Ref<Object> camera, cameraShakeAni, skyPanel;
    Ref<AudioSource> music;
    Ref<Object> rankObject, rank5V5Object, teamkilling5V5;
    Ref<Object> quitGameBtn, quitBtnLabel;
    Ref<Object> screenshadow1;  ///< what one sees in the dark arena
    Ref<Object> maskPanel, guideTransfer, guidWall;
    Ref<Object> Background, wall, BG;
};
