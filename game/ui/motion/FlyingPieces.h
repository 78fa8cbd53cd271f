#pragma once
#include <functional>

#include "engine/object/Name.h"

class Component;
class Object;

/// Lets pieces of a prize, the children of a template, burst out where something lies and fly to where they belong:
/// diamonds into the purse. Of a small prize there are as many as it counts. `arrived` is called for each; nothing
/// hangs on it but what one sees.
void flyPieces(const Component& owner, TemplateName pieces, const Object& from, Object& to, int count,
               std::function<void()> arrived = {});
