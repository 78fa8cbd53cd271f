#pragma once
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

// The world is left-handed with y up: the arena is the x–z plane, and angles are degrees.

using glm::ivec2;
using glm::mat4;
using glm::quat;
using glm::vec2;
using glm::vec3;
using glm::vec4;
