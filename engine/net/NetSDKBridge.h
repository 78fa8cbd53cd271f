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

class SocketListener;
class SocketLoop;

enum HttpReqType { HTTP_GET = 0, HTTP_POST = 1, HTTP_PUT = 2, HTTP_DELETE = 3 };

struct HttpResponse {
    std::string szReqTaskGuid;     ///< the id that the post returned
    bool bSuc = false;             ///< a whole reply with a status of 200 to 299
    std::int64_t lResultCode = 0;  ///< the HTTP status, 0 when no whole reply came
    std::string szErrorStr;
    std::string aContent;
    std::int32_t nContentLen = 0;
    std::int64_t date = 0;  ///< the server's clock in Unix seconds; 0 when it did not say
};
using HttpCallback = std::function<void(const HttpResponse&)>;

struct NetSDKSettings {
    std::string versionName, versionCode;         ///< the app's, as the phone's store knows them
    std::chrono::milliseconds replyTime{15'000};  ///< time limit for a whole reply
    std::function<std::int64_t()> unixTime;       ///< milliseconds; the system's clock when absent
};

/// The game's access to the network: named task loops, for HTTP or for sockets, which a single worker thread pumps.
/// Every posted request calls back exactly once, from inside `updatehttp`; a socket loop calls its listener from inside
/// `updateweb`. Only the worker may call these two; everything else may be called from any thread, even from a
/// callback. Calls for an unknown loop do nothing, but requests to it fail.
class NetSDKBridge {
public:
    explicit NetSDKBridge(NetSDKSettings settings = {});
    virtual ~NetSDKBridge();

    /// Call this once, before creating loops. The name is sent to servers.
    void start(std::string gameName);
    /// "OT_ActiveHttpTaskLoop" creates an HTTP loop, "OT_RepeatedHttpTaskLoop" one for a single question that is asked
    /// again and again, and "OT_BridgeWsTaskLoop" a socket loop. It does not run yet.
    void createTaskLoop(std::string_view taskLoopType, std::string_view taskLoopName);
    /// Quits the loop. The next `updatehttp` delivers the last callbacks and frees it.
    void destroyTaskLoop(std::string_view taskLoopName);
    void runTaskLoop(std::string_view taskLoopName);
    void quitTaskLoop(std::string_view taskLoopName);
    void pauseTaskLoop(std::string_view taskLoopName);
    void resumeTaskLoop(std::string_view taskLoopName);
    /// Drops unsent messages, and fails requests that were not sent yet.
    void clearTaskQueueCache(std::string_view taskLoopName);
    bool taskloopIsActive(std::string_view taskLoopName) const;
    /// The number of requests without a reply, or of unsent messages.
    void getTaskLoopQueueSize(std::string_view taskLoopName, int& size) const;

    /// Returns the request's id, which its response carries.
    std::string postHttpTask(std::string_view taskLoopName, HttpReqType httpReqType, const std::string& url,
                             const std::string& content, HttpCallback callback);
    /// The same, but ahead of all waiting requests.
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
    /// Lets the worker sleep until `updatehttp` has something to do, but at most that long. New requests, orders to a
    /// loop and `wake` end the sleep.
    void rest(std::chrono::milliseconds most);
    void wake() { checks_.wake(); }

    /// Pauses every loop, or resumes the paused ones.
    void onApplicationPause(bool isPause);
    /// Quits every loop and delivers the last callbacks. The worker thread must have ended before.
    void onApplicationQuit();

    /// Measures once how long one server takes to answer, and reports the time to the other.
    void networkChect(const std::string& delayServerUrl, const std::string& reportServerUrl,
                      const std::string& reportToken);
    std::string getVersionName() const { return settings_.versionName; }
    std::string getVersionCode() const { return settings_.versionCode; }

    /// Each pumps a single loop: an HTTP loop as a whole, only its new requests or only its old ones; or a socket loop.
    virtual void _updateHttp(std::string_view taskLoopName);
    virtual void _updateHttpOfNew(std::string_view taskLoopName);
    virtual void _updateHttpOfOld(std::string_view taskLoopName);
    virtual void _updateWs(std::string_view taskLoopName);

private:
    template <class Loop>
    using Loops = std::map<std::string, std::unique_ptr<Loop>, std::less<>>;

    HttpLoop* http(std::string_view name) const;
    SocketLoop* socket(std::string_view name) const;
    /// Gives an order to the loop with that name, by the function that fits its kind.
    void order(std::string_view name, const std::function<void(HttpLoop&)>& toHttp,
               const std::function<void(SocketLoop&)>& toSocket);
    /// Calls the function that fits the kind of the loop with that name.
    void with(std::string_view name, const std::function<void(HttpLoop&)>& toHttp,
              const std::function<void(SocketLoop&)>& toSocket) const;
    std::string post(std::string_view taskLoopName, HttpReqType httpReqType, const std::string& url,
                     const std::string& content, HttpCallback callback, bool first);
    void bury();

    const NetSDKSettings settings_;
    HttpLoop nowhere_;  // never runs: requests to unknown loops are sent here to fail
    HttpLoop checks_;   // it always exists, so the worker sleeps with it
    std::atomic<std::uint64_t> lastRequest_ = 0;

    // Guards everything below; not held while a loop is pumped. Only the worker frees loops.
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
