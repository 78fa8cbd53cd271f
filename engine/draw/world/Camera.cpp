/*
 * Registers `Camera` under the name "camera" through one static object.
 */
#include "engine/draw/world/Camera.h"

static const Registered<Camera> registered{"camera"};
