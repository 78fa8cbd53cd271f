#pragma once
#include "game/core/Singleton.h"

/// Records of one battle frame.
struct KqNetBattleData {
    int heroCount = 0, pointCount = 0, spikesCount = 0, circularCount = 0, toxicCount = 0, protocol_data_len = 0;

    void clear() { *this = {}; }
};

/// Counts what goes over the battle socket, for the developer panel. The network worker counts, the panel reads.
class KqNetData : public Shared<KqNetData> {
public:
    static KqNetData& getInstance() { return shared(); }

    std::atomic<int> allSystem = 0;           ///< times that the worker looked for something to send
    std::atomic<int> allEffectiveSystem = 0;  ///< times that it found something
    std::atomic<int> allTrueSendSystem = 0, allDiscard = 0;
    // Frames: received, as far as each of two steps, and thrown away
    std::atomic<int> allReceiveSystem = 0, allReceiveSystemFirstLogic = 0, allReceiveSystemSecondLogic = 0,
                     allReceiveDiscard = 0;
    // Frames that came several at once
    std::atomic<int> receive2Count = 0, receive3Count = 0, receive4Count = 0, receive5Count = 0, receiveOtherCount = 0;
    KqNetBattleData battleData;  ///< the worker's

    /// The first call begins the time that all is measured against.
    void setStart();
    std::string getMessage() const;

private:
    std::atomic<std::int64_t> startTime = 0;  // Unix milliseconds; 0 before
};
