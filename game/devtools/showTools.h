#pragma once

class Object;

/// Puts on the match's display what developers have switched on. Nobody else's game holds any of it.
void showTools(Object& display);
