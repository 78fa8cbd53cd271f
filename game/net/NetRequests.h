#pragma once
#include <set>

#include "engine/object/Component.h"
#include "game/net/HttpTask.h"
#include "game/net/NetBridge.h"

/// Sends HTTP requests and passes each reply to its handler. The network worker runs the requests; replies are queued
/// for the main thread, which does everything else here. Features use this through `ask`, see Ask.h.
class NetRequests : public virtual NetBridge {
public:
    using EventHandler = std::function<void(const NetData&)>;

    /// Sends a request to the server responsible for its type and returns the URL before encoding. If it changes
    /// something that an earlier one is still changing, such as the player's place in a queue, it waits for that one's
    /// answer. The same request is not sent again while it waits: its answer reaches both handlers or, before the
    /// network has started, only the first. Virtual, so that tests can replace the server.
    virtual std::string call(HttpTask task, std::string_view request, EventHandler handler);
    /// Posts to a URL that the caller has built and encoded.
    void postHttpTask(const std::string& url, const std::string& content, EventHandler handler,
                      std::optional<ReportHttpTaskType> kind = {});
    /// Sends a request ahead of all that are waiting, and returns its id. The callback is called on the network's
    /// thread.
    std::string postImmediateHttpTask(HttpReqType type, const std::string& url, const std::string& content,
                                      HttpCallback callback) {
        return m_NetSdkBridge.postImmediateHttpTask(NetConfig::HttpName, type, url, content, std::move(callback));
    }
    /// Sends a batch of measurements; the reply is ignored.
    std::string reportNetworkDelay(NetConfig::HttpTaskType type, int reportType, std::string_view param);
    /// The MD5 digest in the form that the report server expects: bytes below 16 have only one digit.
    static std::string MD5Encrypt32(std::string_view password);

    static std::string getHttpTail(NetConfig::HttpTaskType type);

protected:
    /// Delivers the replies that have arrived, then sends the requests that were waiting for them or for the loop.
    /// Called once per frame.
    void handleHttp();

private:
    struct Pending {
        std::string url;      // before encoding
        std::string encoded;  // as sent
        HttpTask task;
        EventHandler handler;
    };
    /// A request that is awaiting its reply.
    struct Sent {
        EventHandler handler;
        std::optional<NetConfig::HttpTaskType> type;
        std::optional<ReportHttpTaskType> kind;
        std::int64_t time;
        std::string url;
        bool isQuiet = false;
        std::int64_t date = Game::current().clock().unixSeconds();  // `time` stands still while the phone sleeps

        std::string name() const;
    };

    void postPending();
    static bool isOnItsWay(const Sent& request);
    std::string loopOf(const HttpTask& task);
    std::string sendHttpTask(std::string_view loop, const std::string& url, const std::string& body);
    void onHttpCallback(const HttpResponse& response);
    void handleHttpRecvData();
    void InvokeNetMsg(NetData reply);
    void tellFailure(const Sent& request, const NetData& reply);

    std::vector<Pending> pending_;
    std::unordered_map<std::string, Sent> sent_;  // by request id
    std::set<std::string> told_;                  // failures since the last success; each is logged only once
    int refused_ = 0;                             // number of requests that failed because there is no server

    std::mutex m_httpRecvDataLock;
    std::vector<NetData> m_listHttpRecvDatas;
};
