#pragma once
#include "game/core/Singleton.h"

/// The number of records in a battle frame.
struct KqNetBattleData {
    int heroCount = 0, pointCount = 0, spikesCount = 0, circularCount = 0, toxicCount = 0, protocol_data_len = 0;

    void clear() { *this = {}; }
};

/// Counters for the traffic of the battle socket, which the developer panel shows. Kept for others: the game itself
/// counts nothing here.
class KqNetData : public Shared<KqNetData> {
public:
    static KqNetData& getInstance() { return shared(); }

    std::atomic<int> allSystem = 0;           ///< how often the worker looked for something to send
    std::atomic<int> allEffectiveSystem = 0;  ///< how often it found something
    std::atomic<int> allTrueSendSystem = 0, allDiscard = 0;
    // Frames that were received, that reached each of two processing steps, and that were discarded
    std::atomic<int> allReceiveSystem = 0, allReceiveSystemFirstLogic = 0, allReceiveSystemSecondLogic = 0,
                     allReceiveDiscard = 0;
    // Frames that arrived several at a time
    std::atomic<int> receive2Count = 0, receive3Count = 0, receive4Count = 0, receive5Count = 0, receiveOtherCount = 0;
    KqNetBattleData battleData;  ///< used only by the worker

    /// The first call starts the period over which averages are calculated.
    void setStart();
    std::string getMessage() const;

private:
    std::atomic<std::int64_t> startTime = 0;  // Unix milliseconds; 0 before the first call
};
