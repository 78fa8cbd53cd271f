#pragma once
#include <span>

#include "game/core/mode/ModeRules.h"
#include "game/net/ScoreData.h"
#include "game/net/battle/HerosList.h"

/// All that one frame of the battle socket brings; most of it is not in each.
struct BattleFrame {
    std::shared_ptr<HerosList> room;              ///< who and what there is in the room now
    std::optional<std::vector<ScoreData>> ranks;  ///< all of them, in their order
    std::optional<int> timeFlag;                  ///< of a timed match: see NetDataCache
    struct Last {
        int alive = 0, rank = 0;
    };
    std::optional<Last> last;  ///< where the last one standing wins

    /// The server has ended the player's part in the match.
    bool isOver() const { return room && room->codeData.code != 0; }
};

/// Reads what the server sends down the battle socket.
class NetByteClassData {
public:
    /// None when it is cut or contradicts itself: nobody sees half a frame. What the modes send differs.
    static std::optional<BattleFrame> read(std::span<const std::uint8_t> frame, const ModeRules& mode);
};
