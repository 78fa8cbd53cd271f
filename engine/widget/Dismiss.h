#pragma once

class Object;

/// Destroys a panel at once, as a closed one should be: nothing in it goes on or is found. Only its last picture stays
/// for a moment and fades.
void dismiss(Object& panel);
