#pragma once

class Object;

/// Closes a panel. It is destroyed at once, so that nothing in it goes on or can be found; only its last picture stays
/// for a moment and fades.
void dismiss(Object& panel);
