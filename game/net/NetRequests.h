#pragma once
#include "engine/object/Component.h"
#include "game/core/text/Record.h"
#include "game/net/NetBridge.h"

enum class ReportHttpTaskType : int;

/// A reply as its handler gets it, once, in the frame after it came.
struct NetData {
    bool _isSuccess = false;        ///< it came, and its text is JSON
    std::int64_t _errorCode = 200;  ///< the HTTP status; 0 when there was no whole reply
    std::string _data;
    std::string _key;  ///< the request's id
};

/// What is asked for, and the name under which its time is measured. Some types share their number: whoever sends one
/// of those names its kind, `{NetConfig::HttpTaskType_KICKOFF, ReportHttpTaskType::HttpTaskType_KICKOFF}`.
struct HttpTask {
    NetConfig::HttpTaskType type;
    std::optional<ReportHttpTaskType> kind;  ///< none: it is not measured

    HttpTask(NetConfig::HttpTaskType what);
    HttpTask(NetConfig::HttpTaskType what, ReportHttpTaskType measuredAs) : type(what), kind(measuredAs) {}
};

/// Sends requests over HTTP and hands each reply to whoever asked. The network worker moves them on; replies wait in
/// a list for the main thread, where everything else here belongs. Features use it by `ask`, see Ask.h.
class NetRequests : public virtual NetBridge {
public:
    using EventHandler = std::function<void(const NetData&)>;

    /// Asks the server that a type belongs to; the answer is the URL as it reads, before its texts are encoded. A
    /// request that waits for the loop is not queued twice: the handler of the second is dropped. Virtual, so that a
    /// test can stand between the game and its server.
    virtual std::string call(HttpTask task, std::string_view request, EventHandler handler);
    /// Posts a URL that the caller formed, with its texts encoded.
    void postHttpTask(const std::string& url, const std::string& content, EventHandler handler,
                      std::optional<ReportHttpTaskType> kind = {});
    /// Goes out ahead of all that wait; the callback is called by the network's own thread. The answer is its id.
    std::string postImmediateHttpTask(HttpReqType type, const std::string& url, const std::string& content,
                                      HttpCallback callback) {
        return m_NetSdkBridge.postImmediateHttpTask(NetConfig::HttpName, type, url, content, std::move(callback));
    }
    /// Sends a batch of measurements; nobody waits for the reply.
    std::string reportNetworkDelay(NetConfig::HttpTaskType type, int reportType, std::string_view param);
    /// The digest as the report server writes it: a byte below 16 gives one digit.
    static std::string MD5Encrypt32(std::string_view password);

    static std::string getHttpTail(NetConfig::HttpTaskType type);

protected:
    /// Sends what waited for the loop, then hands out the replies that came. Once a frame.
    void handleHttp();

private:
    struct Pending {
        std::string url;      // as it reads
        std::string encoded;  // as it is sent
        HttpTask task;
        EventHandler handler;
    };
    /// A request without its reply.
    struct Sent {
        EventHandler handler;
        std::optional<NetConfig::HttpTaskType> type;
        std::optional<ReportHttpTaskType> kind;
        std::int64_t time;
        std::string url;

        std::string name() const;
    };

    void postPending();
    std::string sendHttpTask(std::string_view loop, const std::string& url, const std::string& body);
    void onHttpCallback(const HttpResponse& response);
    void handleHttpRecvData();
    void deliver(NetData reply);
    static void tellFailure(const Sent& request, const NetData& reply);

    std::vector<Pending> pending_;
    std::unordered_map<std::string, Sent> sent_;  // by request id
    int refused_ = 0;                             // requests for which there is no server

    std::mutex m_httpRecvDataLock;
    std::vector<NetData> m_listHttpRecvDatas;
};
