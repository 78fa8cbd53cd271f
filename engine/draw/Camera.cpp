/*
 * Ties the type Camera to the name "camera" through a static object.
 */
#include "engine/draw/Camera.h"

static const Registered<Camera> registered{"camera"};
