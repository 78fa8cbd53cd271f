/*
 * Instantiates the singleton template for the weekend activity in one place.
 */
#include "game/activities/WeekendActivityVarManger.h"

#include "game/core/SingletonMade.h"

template class Singleton<WeekendActivityVarManger>;
