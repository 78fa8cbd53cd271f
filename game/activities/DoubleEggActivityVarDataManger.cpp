/*
 * Holds the explicit instantiation of the singleton template for this class.
 */
#include "game/activities/DoubleEggActivityVarDataManger.h"

#include "game/core/SingletonMade.h"

template class Singleton<DoubleEggActivityVarDataManger>;
