#pragma once
#include "game/net/NetConfig.h"

/// One request: when it went out, and when its reply was handled.
struct ProtocolDataItem {
    int protocol_id = 0;        ///< its type
    std::string index;          ///< its request id
    std::int64_t sendTime = 0;  ///< in ticks, of which a second has ten million
    std::int64_t getTime = 0;   ///< 0 while there is no reply
};

/// All requests of one type. Those that were answered are only counted, so that a long evening takes no memory.
class ProtocolDataSystem {
public:
    explicit ProtocolDataSystem(int key) : protocolKey(key) {}

    int protocolKey;
    std::unordered_map<std::string, ProtocolDataItem> allSend;  ///< those without a reply, by request id
    std::vector<ProtocolDataItem> allNotHas;                    ///< replies to requests that nobody noted

    void put(std::string_view guid);
    /// Notes a reply and answers its request; none when there is no such request without a reply.
    std::optional<ProtocolDataItem> take(const std::string& guid);

    /// Reply times in ticks; none is -1.
    struct Times {
        std::int64_t maxTime = 0, minTime = -1, allTime = 0, aveTime = 0;
    };
    const Times& check() const { return times_; }
    std::string getMessage() const;

private:
    Times times_;
    int answered_ = 0;
};

/// The ledger of requests: which are still unanswered, and how long the server took for the others.
class ProtocolDataManage : public Shared<ProtocolDataManage> {
public:
    bool TIME_LOGIC_IS_NEW = true;  ///< a reply is found by its request id alone, whatever its type

    std::vector<ProtocolDataSystem> listSystem;  ///< in the order of first use

    static void putStartProtocol(int type, std::string_view guid);
    static void putGetProtocolOfGuid(std::string_view guid);
    /// The older way, by type: does nothing while the newer one is on.
    static void putGetProtocol(int type, std::string_view guid);
    /// Whole seconds of a span, a begun one counted as full.
    static int GetTimeBig(std::int64_t ticks);

    /// A report for the developer panel, with colour tags.
    static std::string printMessage();
    int GetAllOnlySendCount() const;     ///< requests without a reply
    int getAllOnlyNotSendCount() const;  ///< replies without a request

private:
    ProtocolDataSystem& systemOf(int type);
};
