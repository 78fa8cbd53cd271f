#pragma once
#include <functional>

#include "engine/object/Name.h"

class Component;
class Object;

/// Lets pieces of a prize, the children of a template, burst out of one object and fly to another, such as diamonds
/// into the purse. A small prize has only as many pieces as its number. `arrived` is called for each piece. This is
/// only for show.
void flyPieces(const Component& owner, TemplateName pieces, const Object& from, Object& to, int count,
               std::function<void()> arrived = {});
