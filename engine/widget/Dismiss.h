#pragma once

class Object;

/// Closes a panel. It is destroyed at once, so that nothing in it goes on or can be found; only its last picture stays
/// until what opens in its place can be seen, and fades.
void dismiss(Object& panel);
