#pragma once
#include <optional>

#include "game/core/Singleton.h"

/// A request, with the times when it was sent and when its reply was handled.
struct ProtocolDataItem {
    int protocol_id = 0;        ///< its type
    std::string index;          ///< its request id
    std::int64_t sendTime = 0;  ///< in ticks of 100 nanoseconds
    std::int64_t getTime = 0;   ///< 0 until there is a reply
};

/// All requests of one type. Answered requests are only counted, so that memory use does not grow.
class ProtocolDataSystem {
public:
    explicit ProtocolDataSystem(int key) : protocolKey(key) {}

    int protocolKey;
    std::unordered_map<std::string, ProtocolDataItem> allSend;  ///< requests awaiting a reply, by id
    std::vector<ProtocolDataItem> allNotHas;                    ///< replies to unknown requests

    void put(std::string_view guid);
    /// Records a reply and returns its request; empty if no such request is awaiting a reply.
    std::optional<ProtocolDataItem> take(const std::string& guid);

    /// Reply times in ticks; `minTime` is -1 if there are none.
    struct Times {
        std::int64_t maxTime = 0, minTime = -1, allTime = 0, aveTime = 0;
    };
    const Times& check() const { return times_; }
    std::string getMessage() const;

private:
    Times times_;
    int answered_ = 0;
};

/// Keeps track of requests: which ones are still unanswered, and how long the server took for the others.
class ProtocolDataManage : public Shared<ProtocolDataManage> {
public:
    bool TIME_LOGIC_IS_NEW = true;  ///< find the request by its id alone, whatever its type

    std::vector<ProtocolDataSystem> listSystem;  ///< in the order of first use

    static void putStartProtocol(int type, std::string_view guid);
    static void putGetProtocolOfGuid(std::string_view guid);
    /// The older way, which also needs the type. Does nothing while the newer one is on.
    static void putGetProtocol(int type, std::string_view guid);
    /// Converts ticks to seconds, rounding up.
    static int GetTimeBig(std::int64_t ticks);

    /// A report for the developer panel, with colour tags.
    static std::string printMessage();
    int GetAllOnlySendCount() const;     ///< requests without a reply
    int getAllOnlyNotSendCount() const;  ///< replies without a request

private:
    ProtocolDataSystem& systemOf(int type);
};
