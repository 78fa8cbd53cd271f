#pragma once
#include "game/core/Singleton.h"

/// The steps of a new player's first game.
enum eGuideStep { None, StepFirst, StepSecond, StepThird, StepFourth };

/// Leads a new player through the first game.
class GuideManager : public Singleton<GuideManager> {
public:
    eGuideStep guideStep = None;
};
