#pragma once
#include "engine/store/Store.h"
#include "tests/Folder.h"

/// The folder of a player who has finished the tutorial. Without a server, a newcomer would be led into it at once.
struct LearntPlayer : Folder {
    LearntPlayer() { Store(*this / "store.db").setInt("guide", 1); }
};
