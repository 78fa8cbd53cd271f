#pragma once
#include <atomic>
#include <chrono>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

#include "engine/net/HttpLoop.h"
#include "engine/net/SocketLoop.h"

enum HttpReqType { HTTP_GET = 0, HTTP_POST = 1, HTTP_PUT = 2, HTTP_DELETE = 3 };

struct HttpResponse {
    std::string szReqTaskGuid;     ///< the id that the post returned
    bool bSuc = false;             ///< a whole reply with a status of 200 to 299
    std::int64_t lResultCode = 0;  ///< the HTTP status, 0 when no whole reply came
    std::string szErrorStr;
    std::string aContent;
    std::int32_t nContentLen = 0;
};
using HttpCallback = std::function<void(const HttpResponse&)>;

struct NetSDKSettings {
    std::string versionName, versionCode;         ///< the app's, as the phone's store knows them
    std::chrono::milliseconds replyTime{15'000};  ///< all that a reply may take
    std::function<std::int64_t()> unixTime;       ///< milliseconds; the system's clock when absent
};

/// The front of the network: task loops by name, HTTP ones and socket ones, which a single worker thread pumps. Every
/// posted request calls back exactly once, from inside `updatehttp`; a socket loop speaks to its listener from inside
/// `updateweb`. The worker alone calls the two pumps; all else may be called from any thread, also from a callback.
/// An unknown loop name changes nothing, and a request to it fails.
class NetSDKBridge {
public:
    explicit NetSDKBridge(NetSDKSettings settings = {});
    virtual ~NetSDKBridge() = default;

    /// Once, before the loops are made. Servers hear the game's name.
    void start(std::string gameName);
    /// "OT_ActiveHttpTaskLoop" makes an HTTP loop, "OT_BridgeWsTaskLoop" a socket loop. It does not run yet.
    void createTaskLoop(std::string_view taskLoopType, std::string_view taskLoopName);
    /// Quits the loop. The next `updatehttp` delivers what that ends, and frees it.
    void destroyTaskLoop(std::string_view taskLoopName);
    void runTaskLoop(std::string_view taskLoopName);
    void quitTaskLoop(std::string_view taskLoopName);
    void pauseTaskLoop(std::string_view taskLoopName);
    void resumeTaskLoop(std::string_view taskLoopName);
    /// Drops messages that were not sent, and fails requests that were not begun.
    void clearTaskQueueCache(std::string_view taskLoopName);
    bool taskloopIsActive(std::string_view taskLoopName) const;
    /// Requests without a reply, or messages not sent.
    void getTaskLoopQueueSize(std::string_view taskLoopName, int& size) const;

    /// Returns the request's id, which its response carries.
    std::string postHttpTask(std::string_view taskLoopName, HttpReqType httpReqType, const std::string& url,
                             const std::string& content, HttpCallback callback);
    /// The same, ahead of all that wait.
    std::string postImmediateHttpTask(std::string_view taskLoopName, HttpReqType httpReqType, const std::string& url,
                                      const std::string& content, HttpCallback callback);

    void setWsUrl(std::string_view taskLoopName, const std::string& url);
    void setWsThreshold(std::string_view taskLoopName, int rise, int drop, int max);
    /// In milliseconds.
    void setWsTimeout(std::string_view taskLoopName, int connectTimeout, int respTimeout);
    void setWsCallBackListener(std::string_view taskLoopName, SocketListener* listener);
    void postWsTask(std::string_view taskLoopName, const std::string& content, bool isBinary);

    void updatehttp();
    void updateweb();

    /// Pauses every loop, or resumes what was paused.
    void onApplicationPause(bool isPause);
    /// Quits every loop and delivers their ends. The worker must have been joined.
    void onApplicationQuit();

    /// Measures once how long the one server takes to answer, and reports it to the other.
    void networkChect(const std::string& delayServerUrl, const std::string& reportServerUrl,
                      const std::string& reportToken);
    std::string getVersionName() const { return settings_.versionName; }
    std::string getVersionCode() const { return settings_.versionCode; }

    /// Pump a single loop: whole, its new requests, its old ones; a socket loop.
    virtual void _updateHttp(std::string_view taskLoopName);
    virtual void _updateHttpOfNew(std::string_view taskLoopName);
    virtual void _updateHttpOfOld(std::string_view taskLoopName);
    virtual void _updateWs(std::string_view taskLoopName);

private:
    template <class Loop>
    using Loops = std::map<std::string, std::unique_ptr<Loop>, std::less<>>;

    HttpLoop* http(std::string_view name) const;
    SocketLoop* socket(std::string_view name) const;
    /// Does it to the loop of that name, of whichever kind it is.
    void with(std::string_view name, const std::function<void(HttpLoop&)>& toHttp,
              const std::function<void(SocketLoop&)>& toSocket) const;
    std::string post(std::string_view taskLoopName, HttpReqType httpReqType, const std::string& url,
                     const std::string& content, HttpCallback callback, bool first);
    void bury();

    const NetSDKSettings settings_;
    HttpLoop nowhere_;  // never runs: fails what is sent to a loop that does not exist
    HttpLoop checks_;
    std::atomic<std::uint64_t> lastRequest_ = 0;

    // Guards what follows; not held while a loop is pumped. Only the worker frees a loop.
    mutable std::recursive_mutex lock_;
    std::string gameName_;
    Loops<HttpLoop> http_;
    Loops<SocketLoop> sockets_;
    std::vector<std::unique_ptr<HttpLoop>> leavingHttp_;
    std::vector<std::unique_ptr<SocketLoop>> leavingSockets_;
};

/// The bridge that the game holds.
class GameNetSDKBridge : public NetSDKBridge {
public:
    using NetSDKBridge::NetSDKBridge;
    void _updateWs(std::string_view) override {}
};
