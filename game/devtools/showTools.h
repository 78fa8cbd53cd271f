#pragma once

class Object;

/// Adds the tools that developers have switched on to the match display. Other players' games do not load them.
void showTools(Object& display);
