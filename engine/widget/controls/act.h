#pragma once
#include "engine/object/Name.h"

class Object;

/// Runs an action on the nearest component above an object that has it. The action gets the object.
void act(Object& object, ActionName action);
