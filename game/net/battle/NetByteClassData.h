#pragma once
#include <optional>
#include <span>

#include "game/core/mode/ModeRules.h"
#include "game/net/ScoreData.h"
#include "game/net/battle/HerosList.h"

/// Everything that a frame of the battle socket can contain; most frames have only some of it.
struct BattleFrame {
    std::shared_ptr<HerosList> room;              ///< the current content of the room
    std::optional<std::vector<ScoreData>> ranks;  ///< the complete ranking, in order
    std::optional<int> timeFlag;                  ///< in timed matches: see `NetDataCache::TimeFlag`
    struct Last {
        int alive = 0, rank = 0;
    };
    std::optional<Last> last;  ///< in modes where the last one standing wins

    /// The server has ended the player's part in the match.
    bool isOver() const { return room && room->codeData.code != 0; }
};

/// Parses the messages that the server sends over the battle socket.
class NetByteClassData {
public:
    /// Empty if the frame is incomplete or inconsistent, so that no partial frame is ever used. The format depends on
    /// the mode.
    static std::optional<BattleFrame> read(std::span<const std::uint8_t> frame, const ModeRules& mode);
};
