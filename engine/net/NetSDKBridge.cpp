/*
 * Routes calls by loop name to HTTP or socket loops held in two maps, while a single worker thread
 * pumps them. Orders and HTTP posts reach a loop under the bridge's recursive lock and then wake
 * the worker. The worker copies the loop pointers, releases the lock and pumps, so callbacks run
 * without it and may call the bridge again. Destroying a loop only moves it to a leaving list; the
 * next HTTP update pumps it a last time and frees it.
 */
#include "engine/net/NetSDKBridge.h"

#include <cmath>
#include <utility>

#include "engine/base/Log.h"
#include "engine/net/Libraries.h"
#include "engine/net/SocketLoop.h"

namespace {

std::int64_t systemUnixTime() {
    using namespace std::chrono;
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

// Values outside the enumeration, like HTTP_GET itself, end up as a get.
HttpLoop::Method methodOf(HttpReqType type) {
    switch (type) {
        case HTTP_POST: return HttpLoop::Method::post;
        case HTTP_PUT: return HttpLoop::Method::put;
        case HTTP_DELETE: return HttpLoop::Method::remove;
        default: return HttpLoop::Method::get;
    }
}

// The copy lets the caller pump without the lock: callbacks may add or remove map entries without
// disturbing the iteration. The pointers stay valid because loops are freed only on the pumping
// thread.
template <class Loops>
auto pointersTo(const Loops& loops) {
    std::vector<decltype(loops.begin()->second.get())> all;
    for (const auto& [name, loop] : loops) all.push_back(loop.get());
    return all;
}

}  // namespace

NetSDKBridge::NetSDKBridge(NetSDKSettings settings) : settings_(std::move(settings)) { checks_.run(); }

// Defined here because the header only declares SocketLoop, and destroying its unique_ptr needs
// the complete type.
NetSDKBridge::~NetSDKBridge() = default;

// Loops receive the name when they are constructed, so a later call does not pass a new name to
// existing ones.
void NetSDKBridge::start(std::string gameName) {
    std::scoped_lock hold(lock_);
    gameName_ = std::move(gameName);
}

void NetSDKBridge::createTaskLoop(std::string_view taskLoopType, std::string_view taskLoopName) {
    std::scoped_lock hold(lock_);
    // A name is unique across both kinds, so a second creation is ignored even if it asks for the
    // other kind.
    if (http_.contains(taskLoopName) || sockets_.contains(taskLoopName)) return;
    const std::string name(taskLoopName);
    if (taskLoopType == "OT_ActiveHttpTaskLoop") {
        http_[name] = std::make_unique<HttpLoop>(gameName_);
    } else if (taskLoopType == "OT_RepeatedHttpTaskLoop") {
        http_[name] = std::make_unique<HttpLoop>(gameName_, true);
    } else if (taskLoopType == "OT_BridgeWsTaskLoop") {
        const auto unixTime = settings_.unixTime ? settings_.unixTime : systemUnixTime;
        sockets_[name] = std::make_unique<SocketLoop>(name, unixTime);
    } else {
        fault("no such kind of task loop: " + std::string(taskLoopType));
    }
}

void NetSDKBridge::destroyTaskLoop(std::string_view taskLoopName) {
    std::scoped_lock hold(lock_);
    // Must come before the extraction, since the order finds the loop through the maps.
    quitTaskLoop(taskLoopName);
    // The copy is needed: onApplicationQuit passes a view of the map's own key, which dies with
    // the extracted node before the second map is searched.
    const std::string name(taskLoopName);
    if (auto http = http_.extract(name)) leavingHttp_.push_back(std::move(http.mapped()));
    if (auto socket = sockets_.extract(name)) leavingSockets_.push_back(std::move(socket.mapped()));
}

void NetSDKBridge::with(std::string_view name, const std::function<void(HttpLoop&)>& toHttp,
                        const std::function<void(SocketLoop&)>& toSocket) const {
    // Held during the call as well as the lookup, or another thread could destroy the loop and the
    // worker free it in between. The lookups lock again, which the recursive mutex permits.
    std::scoped_lock hold(lock_);
    if (auto* loop = http(name)) toHttp(*loop);
    if (auto* loop = socket(name)) toSocket(*loop);
}

void NetSDKBridge::order(std::string_view name, const std::function<void(HttpLoop&)>& toHttp,
                         const std::function<void(SocketLoop&)>& toSocket) {
    with(name, toHttp, toSocket);
    // Comes after the order, so that a worker roused from its sleep finds it already in place.
    wake();
}

void NetSDKBridge::runTaskLoop(std::string_view taskLoopName) { order(taskLoopName, &HttpLoop::run, &SocketLoop::run); }

void NetSDKBridge::quitTaskLoop(std::string_view taskLoopName) {
    order(taskLoopName, &HttpLoop::quit, &SocketLoop::quit);
}

void NetSDKBridge::pauseTaskLoop(std::string_view taskLoopName) {
    order(taskLoopName, &HttpLoop::pause, &SocketLoop::pause);
}

void NetSDKBridge::resumeTaskLoop(std::string_view taskLoopName) {
    order(taskLoopName, &HttpLoop::resume, &SocketLoop::resume);
}

void NetSDKBridge::clearTaskQueueCache(std::string_view taskLoopName) {
    order(taskLoopName, &HttpLoop::clear, &SocketLoop::clear);
}

bool NetSDKBridge::taskloopIsActive(std::string_view taskLoopName) const {
    bool active = false;
    const auto ask = [&](const auto& loop) { active = loop.isActive(); };
    with(taskLoopName, ask, ask);
    return active;
}

void NetSDKBridge::getTaskLoopQueueSize(std::string_view taskLoopName, int& size) const {
    size = 0;
    const auto ask = [&](const auto& loop) { size = static_cast<int>(loop.size()); };
    with(taskLoopName, ask, ask);
}

std::string NetSDKBridge::postHttpTask(std::string_view taskLoopName, HttpReqType httpReqType, const std::string& url,
                                       const std::string& content, HttpCallback callback) {
    return post(taskLoopName, httpReqType, url, content, std::move(callback), false);
}

std::string NetSDKBridge::postImmediateHttpTask(std::string_view taskLoopName, HttpReqType httpReqType,
                                                const std::string& url, const std::string& content,
                                                HttpCallback callback) {
    return post(taskLoopName, httpReqType, url, content, std::move(callback), true);
}

std::string NetSDKBridge::post(std::string_view taskLoopName, HttpReqType httpReqType, const std::string& url,
                               const std::string& content, HttpCallback callback, bool first) {
    // One atomic counter serves all loops, so ids are unique within this bridge; the first is "1".
    const std::string id = std::to_string(++lastRequest_);
    HttpLoop::Request request{methodOf(httpReqType), url, content, settings_.replyTime};
    auto answer = [id, callback = std::move(callback)](HttpLoop::Reply reply) {
        if (!callback) return;
        // Taken before the body is moved: the braces below are evaluated from left to right, so
        // the string would already be moved from when its length is needed.
        const auto length = static_cast<std::int32_t>(reply.body.size());
        callback({id, reply.ok, reply.status, std::move(reply.error), std::move(reply.body), length, reply.date});
    };
    std::scoped_lock hold(lock_);
    // For an unknown name the request goes to the loop that never runs, and its failure is
    // delivered by updatehttp like other answers.
    HttpLoop* const loop = http(taskLoopName);
    (loop ? *loop : nowhere_).send(std::move(request), std::move(answer), first);
    wake();
    return id;
}

// An open connection is kept; the loop reads the address each time it connects.
void NetSDKBridge::setWsUrl(std::string_view taskLoopName, const std::string& url) {
    std::scoped_lock hold(lock_);
    if (auto* loop = socket(taskLoopName)) loop->setUrl(url);
}

// Comparisons are strict: with 10, 8 and 20, the rise is reported at 11 unsent messages, the
// maximum at 21 and the drop at 7. Negative values count as 0, and a drop of 0 is never reached.
void NetSDKBridge::setWsThreshold(std::string_view taskLoopName, int rise, int drop, int max) {
    std::scoped_lock hold(lock_);
    if (auto* loop = socket(taskLoopName)) loop->setThresholds(rise, drop, max);
}

// With a respTimeout of 10000, the loop pings after more than 5 seconds of silence and gives the
// connection up after more than 10.
void NetSDKBridge::setWsTimeout(std::string_view taskLoopName, int connectTimeout, int respTimeout) {
    using std::chrono::milliseconds;
    std::scoped_lock hold(lock_);
    if (auto* loop = socket(taskLoopName)) loop->setTimes(milliseconds(connectTimeout), milliseconds(respTimeout));
}

// The loop keeps the bare pointer and does not own it. A pump may still be using the former
// listener after this returns, so that one must outlive the pump.
void NetSDKBridge::setWsCallBackListener(std::string_view taskLoopName, SocketListener* listener) {
    std::scoped_lock hold(lock_);
    if (auto* loop = socket(taskLoopName)) loop->setListener(listener);
}

void NetSDKBridge::postWsTask(std::string_view taskLoopName, const std::string& content, bool isBinary) {
    std::scoped_lock hold(lock_);
    if (auto* loop = socket(taskLoopName)) loop->send(content, isBinary);
}

void NetSDKBridge::updatehttp() {
    std::unique_lock hold(lock_);
    const auto loops = pointersTo(http_);
    hold.unlock();
    for (auto* loop : loops) loop->pump();
    checks_.pump();
    // Only after the loops above were pumped, because their callbacks may have destroyed loops
    // that the copied pointers still refer to.
    bury();
    nowhere_.pump();  // last, since callbacks of the others may have sent something to a loop that is gone
}

void NetSDKBridge::updateweb() {
    std::unique_lock hold(lock_);
    const auto loops = pointersTo(sockets_);
    hold.unlock();
    for (auto* loop : loops) loop->pump();
}

void NetSDKBridge::rest(std::chrono::milliseconds most) {
    std::unique_lock hold(lock_);
    const auto loops = pointersTo(http_);
    hold.unlock();
    // Socket loops are not included, so `most` also limits how late they are pumped when only
    // their sockets have news.
    const std::vector<const HttpLoop*> beside(loops.begin(), loops.end());
    checks_.rest(most, beside);
}

/// Frees destroyed loops after their last callbacks. Socket loops too, since `updateweb` may not be called for a long
/// time.
void NetSDKBridge::bury() {
    // Both lists are emptied under the lock, so a callback that destroys another loop adds to a
    // fresh list, which waits for the next updatehttp. The loops taken here are freed on return.
    std::unique_lock hold(lock_);
    const auto http = std::exchange(leavingHttp_, {});
    const auto sockets = std::exchange(leavingSockets_, {});
    hold.unlock();
    for (const auto& loop : http) loop->pump();
    for (const auto& loop : sockets) loop->pump();
}

void NetSDKBridge::onApplicationPause(bool isPause) {
    // Nothing records who paused a loop, so resuming also wakes one that was paused by name.
    std::scoped_lock hold(lock_);
    for (const auto& [name, loop] : http_) isPause ? loop->pause() : loop->resume();
    for (const auto& [name, loop] : sockets_) isPause ? loop->pause() : loop->resume();
    wake();
}

void NetSDKBridge::onApplicationQuit() {
    std::unique_lock hold(lock_);
    while (!http_.empty()) destroyTaskLoop(http_.begin()->first);
    while (!sockets_.empty()) destroyTaskLoop(sockets_.begin()->first);
    // The lock must be released first: bury unlocks just one level of the recursive mutex, so the
    // last callbacks would otherwise run with it held.
    hold.unlock();
    updatehttp();
}

void NetSDKBridge::networkChect(const std::string& delayServerUrl, const std::string& reportServerUrl,
                                const std::string& reportToken) {
    // The time starts at the call, so it includes the wait until the worker takes up the request.
    // A reply after 84.6 ms is reported as "delay=85", a failed one as "delay=-1".
    const auto begin = std::chrono::steady_clock::now();
    checks_.send({.url = delayServerUrl}, [=, this](const HttpLoop::Reply& reply) {
        const std::chrono::duration<double, std::milli> passed = std::chrono::steady_clock::now() - begin;
        const std::string delay = reply.ok ? std::to_string(std::lround(passed.count())) : "-1";
        checks_.send({.method = HttpLoop::Method::post,
                      .url = reportServerUrl,
                      .body = "delay=" + delay + "&token=" + percentEncoded(reportToken)},
                     {});
    });
}

// This and the three methods below pump without the lock, so they belong on the worker, where no
// loop can be freed meanwhile.
void NetSDKBridge::_updateHttp(std::string_view taskLoopName) {
    if (auto* loop = http(taskLoopName)) loop->pump();
}

void NetSDKBridge::_updateHttpOfNew(std::string_view taskLoopName) {
    if (auto* loop = http(taskLoopName)) loop->begin();
}

void NetSDKBridge::_updateHttpOfOld(std::string_view taskLoopName) {
    if (auto* loop = http(taskLoopName)) loop->goOn();
}

void NetSDKBridge::_updateWs(std::string_view taskLoopName) {
    if (auto* loop = socket(taskLoopName)) loop->pump();
}

// The lock ends with the lookup. To use the result, a caller must hold the lock itself or be the
// worker.
HttpLoop* NetSDKBridge::http(std::string_view name) const {
    std::scoped_lock hold(lock_);
    const auto found = http_.find(name);
    return found == http_.end() ? nullptr : found->second.get();
}

SocketLoop* NetSDKBridge::socket(std::string_view name) const {
    std::scoped_lock hold(lock_);
    const auto found = sockets_.find(name);
    return found == sockets_.end() ? nullptr : found->second.get();
}
