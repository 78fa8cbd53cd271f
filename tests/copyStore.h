#pragma once
#include "tests/Folder.h"

/// Copies a player's store as it would be left if the phone killed the game now.
inline void copyStore(const Folder& from, const Folder& to) {
    for (const char* file : {"store.db", "store.db-wal", "store.db.saved"})
        if (std::filesystem::exists(from / file))
            std::filesystem::copy_file(from / file, to / file, std::filesystem::copy_options::overwrite_existing);
}
