/*
 * Instantiates `Singleton` for the class whose lookups stand in the header.
 */
#include "game/arena/ResourcesManager.h"

#include "game/core/SingletonMade.h"

template class Singleton<ResourcesManager>;
