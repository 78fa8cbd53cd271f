#pragma once
#include <cstdint>

#include "engine/object/Component.h"

/// Drives the copy of a hero that another player moves.
class EnemyMove : public Component {
public:
    std::int64_t entityId = 0;  ///< as the server knows it
};
