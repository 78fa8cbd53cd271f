#pragma once
#include <string>

#include "engine/object/Object.h"

class AudioSource;

/// The parts of the scene "Main" that code finds by role instead of by path. The scene file assigns them.
struct SceneParts {
    // Parents of the objects that a match creates
    Ref<Object> ArrowObjects, ObstacleObjects, ExpObjects, HPObjects, SkillObjectParent, ChestObjs, AIObjects,
        BabyObjects;
    // Templates of the pickups
    TemplateName ExpObj, HPObj, Exp2Obj, HP2Obj, SkillObj, ChestObj;
    // Parts of the scene and of the interface
    Ref<Object> ExpArticle;   ///< the experience bar
    Ref<Object> SkillObject;  ///< the choice of new skills
    Ref<Object> moveJoy, arrowJoy;
    Ref<Object> GuideUI, GameUI, StartUI;
    Ref<Object> UIRoot;       ///< root of the in-match display
    Ref<Object> UITipsPanel;  ///< the top layer, for toasts
    Ref<Object> camera, cameraShakeAni, skyPanel;
    Ref<AudioSource> music;
    Ref<Object> rankObject, rank5V5Object, teamkilling5V5;
    Ref<Object> quitGameBtn, quitBtnLabel;
    Ref<Object> screenshadow1;  ///< the darkness around the hero in the dark arena
    Ref<Object> maskPanel, guideTransfer, guidWall;
    Ref<Object> Background, wall, BG;
};
