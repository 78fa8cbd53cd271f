/*
 * Builds the addresses of requests, sends them over the bridge's loops and brings each reply back
 * to the handler that waits for it. `call` puts a request into `pending_`; `postPending` moves it
 * to `sent_`, under the id that the bridge returns, once HTTP is active and nothing about the same
 * `Thing` is still on its way. `onHttpCallback` only queues a reply, and `handleHttp` later passes
 * it to `InvokeNetMsg`, which finds the request by that id. The queue of replies is the only state
 * behind a lock, so `pending_` and `sent_` must stay with the main thread.
 */
#include "game/net/NetRequests.h"

#include <algorithm>
#include <ranges>

#include "engine/base/Letters.h"
#include "engine/net/Digest.h"
#include "engine/net/Libraries.h"
#include "game/core/Day.h"
#include "game/core/Notices.h"
#include "game/core/Player.h"
#include "game/core/debug/Debugger.h"
#include "game/core/text/JsonCheck.h"
#include "game/net/NetUtil.h"
#include "game/net/ProtocolDataManage.h"
#include "game/net/ReportServer.h"
#include "game/platform/DeviceHelper.h"

namespace {
/// The address for a type of request. Presence, invitations and the marquee have their own server.
std::string addressOf(NetConfig::HttpTaskType type) {
    const auto& config = NetConfig::shared();
    switch (type) {
        case NetConfig::HttpTaskType_SENDUSER_ALIVE:
        // All these addresses end with an open `content=`, because `call` appends the request and
        // then a tail that begins with `&`.
        case NetConfig::HttpTaskType_SENDINVITEMATE: return config.messageServerHttpUrl + "/msg-up/operation?content=";
        case NetConfig::HttpTaskType_MESSAGE_LIST: return config.messageServerHttpUrl + "/msg-down/operation?content=";
        case NetConfig::HttpTaskType_Marquee: return config.messageServerHttpUrl + "/gamep?content=";
        default: return config.HttpUrl + "/vantra/operation?content=";
    }
}

/// What a request changes on the server. Each request has a connection of its own, so on an uneven line the later one
/// may arrive first. Those about one thing therefore wait for each other, and the newest is heard last.
enum class Thing { none, name, party, team, royale, ranked };

Thing thingOf(std::optional<NetConfig::HttpTaskType> type) {
    // Requests from `postHttpTask` have no type. Like the types not listed below, they neither
    // wait for others nor hold any up.
    if (!type) return Thing::none;
    switch (*type) {
        case NetConfig::HttpTaskType_REGISTER: return Thing::name;
        case NetConfig::HttpTaskType_CREATE_TEAM:
        case NetConfig::HttpTaskType_JOIN_TEAM:
        case NetConfig::HttpTaskType_TEAM_START: return Thing::party;
        case NetConfig::HttpTaskType_CREATE_5V5TEAM:
        case NetConfig::HttpTaskType_JOIN_5V5TEAM:
        // Starting and cancelling must share one thing: if a cancel overtook its start, the server
        // would hear the start last.
        case NetConfig::HttpTaskType_START_PAIR_5V5:
        case NetConfig::HttpTaskType_CANCEL_PAIR_5V5: return Thing::team;
        case NetConfig::HttpTaskType_BattleRoyale:
        case NetConfig::HttpTaskType_CancelBattleRoyale: return Thing::royale;
        case NetConfig::HttpTaskType_Qualifying_CreateTeam:
        case NetConfig::HttpTaskType_Qualifying_StartMatchTeam:
        case NetConfig::HttpTaskType_Qualifying_CancelMatchTeam: return Thing::ranked;
        default: return Thing::none;
    }
}

// Nests when a third caller joins, as `both(both(a, b), c)`, so the handlers still run in the
// order of the calls. Empty handlers are skipped.
NetRequests::EventHandler both(NetRequests::EventHandler first, NetRequests::EventHandler second) {
    return [first = std::move(first), second = std::move(second)](const NetData& reply) {
        for (const auto& handler : {first, second})
            if (handler) handler(reply);
    };
}
}  // namespace

std::string NetRequests::call(HttpTask task, std::string_view request, EventHandler handler) {
    const std::string address = addressOf(task.type), tail = getHttpTail(task.type);
    // The unencoded URL identifies the request in comparisons and logs; only the encoded form
    // built below is sent.
    const std::string url = address + std::string(request) + tail;
    const Thing thing = thingOf(task.type);
    const auto isLatest = [&](const Pending& one) {
        return one.url == url || (thing != Thing::none && thingOf(one.task.type) == thing);
    };
    // Searches from the newest, since only the last word on a thing may be shared. With join and
    // cancel waiting, another join finds the cancel first and is queued again, so the server ends
    // with the join. Merged into the first join, it would be undone by the cancel.
    const auto latest = std::ranges::find_if(pending_ | std::views::reverse, isLatest);
    if (latest == pending_.rend() || latest->url != url)
        pending_.push_back({url, address + percentEncoded(request) + tail, task, std::move(handler)});
    else if (isHttpActive())
        latest->handler = both(std::move(latest->handler), std::move(handler));
    // Tries at once, so that a request with nothing to wait for does not lose a frame.
    postPending();
    return url;
}

std::string NetRequests::getHttpTail(NetConfig::HttpTaskType type) {
    return "&key=" + std::to_string(type) + "&protocolVer=" + std::to_string(NetConfig::httpProtocolVer) +
           "&user=" + std::to_string(Player::shared().id) + "&checkout=" + std::string(NetConfig::checkout);
}

/// Even on a bad line a request arrives within a few seconds, though its answer may be lost.
bool NetRequests::isOnItsWay(const Sent& request) {
    constexpr std::int64_t longest = 3000;  // milliseconds
    // An unanswered request blocks its successors for three seconds only: sent at 10,000, it still
    // counts at 12,999 but no longer at 13,000.
    return NetUtil::GetTimeStamp() < request.time + longest;
}

void NetRequests::postPending() {
    if (!isHttpActive()) return;
    // The list is emptied first, because requests that must go on waiting are put back into it
    // during the loop, in their old order.
    for (auto& one : std::exchange(pending_, {})) {
        const Thing thing = thingOf(one.task.type);
        const auto isBefore = [thing](const auto& sent) {
            return thingOf(sent.second.type) == thing && isOnItsWay(sent.second);
        };
        // `sent_` already holds what this loop has just sent. Of two waiting requests about one
        // thing, the first therefore goes out and holds back the second.
        if (thing != Thing::none && std::ranges::any_of(sent_, isBefore)) {
            pending_.push_back(std::move(one));
            continue;
        }
        const auto id = sendHttpTask(loopOf(one.task), one.encoded, "");
        sent_[id] = {std::move(one.handler),  one.task.type,      one.task.kind,
                     NetUtil::GetTimeStamp(), std::move(one.url), one.task.isQuiet};
        ProtocolDataManage::putStartProtocol(one.task.type, id);
    }
}

void NetRequests::postHttpTask(const std::string& url, const std::string& content, EventHandler handler,
                               std::optional<ReportHttpTaskType> kind) {
    // Goes out at once, without passing through `pending_`. The missing type also keeps it out of
    // the protocol statistics.
    const auto id = sendHttpTask(NetConfig::HttpName, url, content);
    sent_[id] = {std::move(handler), {}, kind, NetUtil::GetTimeStamp(), url};
}

std::string NetRequests::reportNetworkDelay(NetConfig::HttpTaskType type, int reportType, std::string_view param) {
    const auto& config = NetConfig::shared();
    const std::string url = config.ReportUrl +
                            "/vantraAgent/report?appId=vantra&protocolVer=" + std::to_string(reportType) +
                            "&hardid=" + percentEncoded(DeviceHelper::getDeviceId()) + "&version=1&sign=";
    const std::string body = "content=" + percentEncoded(param) + getHttpTail(type);
    const auto id = sendHttpTask(NetConfig::HttpName_2, url + MD5Encrypt32(config.reportKey), body);
    constexpr bool isQuiet = true;
    // The URL is kept with `***` in place of the signature, so that neither the log nor the
    // returned text contains it. Without a handler, `InvokeNetMsg` stops after noting success or
    // failure.
    sent_[id] = {nullptr, type, {}, NetUtil::GetTimeStamp(), url + "***", isQuiet};
    Debugger::Log(url + "*** " + body + " " + id);
    return url + "***";
}

std::string NetRequests::MD5Encrypt32(std::string_view password) {
    std::string sign;
    for (const auto byte : md5(password)) {
        // Room for two digits and the closing zero. The bytes 0x0A and 0xF3 give "A" and "F3", so
        // the whole text has 16 to 32 characters.
        std::array<char, 3> digits;
        std::snprintf(digits.data(), digits.size(), "%X", byte);
        sign += digits.data();
    }
    return sign;
}

/// A repeated question has a loop of its own, so that its connection brings only its own answers.
std::string NetRequests::loopOf(const HttpTask& task) {
    std::string name(NetConfig::HttpName);
    if (!task.isRepeated) return name;
    name += "_" + std::to_string(task.type);
    // The loop is made when its type is first asked for, and again if it is no longer active.
    if (!m_NetSdkBridge.taskloopIsActive(name)) {
        createTaskLoop(NetConfig::RepeatedTastType, name);
        runTaskLoop(name);
    }
    return name;
}

std::string NetRequests::sendHttpTask(std::string_view loop, const std::string& url, const std::string& body) {
    // Without a configured server the address consists of its path alone and so begins with a
    // slash.
    const bool hasServer = !url.starts_with('/');
    if (hasServer)
        return m_NetSdkBridge.postHttpTask(loop, HTTP_POST, url, body,
                                           [this](const HttpResponse& response) { onHttpCallback(response); });
    const auto id = "refused " + std::to_string(++refused_);
    // The refusal takes the same way as a real reply. It must not reach `InvokeNetMsg` yet: the
    // caller enters the request in `sent_` only after this returns, and a reply with an unknown id
    // is dropped.
    onHttpCallback({.szReqTaskGuid = id, .szErrorStr = "no server is configured"});
    return id;
}

void NetRequests::onHttpCallback(const HttpResponse& response) {
    // On failure the error text takes the place of the content, where `tellFailure` looks for the
    // reason.
    NetData reply{response.bSuc, response.lResultCode, response.bSuc ? response.aContent : response.szErrorStr,
                  response.szReqTaskGuid, response.date};
    std::scoped_lock hold(m_httpRecvDataLock);
    m_listHttpRecvDatas.push_back(std::move(reply));
}

void NetRequests::handleHttp() {
    // Replies come first: each one removes its request from `sent_`, so a successor can leave in
    // the same frame.
    handleHttpRecvData();
    postPending();
}

void NetRequests::handleHttpRecvData() {
    std::vector<NetData> replies;
    {
        // The lock is released before any handler runs. A handler may send a request, and a
        // refused one locks this mutex again in `onHttpCallback`, which would block for ever.
        std::scoped_lock hold(m_httpRecvDataLock);
        replies.swap(m_listHttpRecvDatas);
    }
    for (NetData& reply : replies) InvokeNetMsg(std::move(reply));
}

void NetRequests::InvokeNetMsg(NetData reply) {
    // Taken out before the handler runs, so that a new request from the handler is not held back
    // by the one just answered. `found` keeps the request alive until the end.
    const auto found = sent_.extract(reply._key);
    if (!found) return;
    const Sent& request = found.mapped();
    const bool isJson = JsonCheck::IsJson(reply._data);
    if (!reply._isSuccess || !isJson) {
        // Must come before the data is cleared below, since the log quotes its beginning.
        tellFailure(request, reply);
    } else {
        // After a success, a failure that was already logged counts as news again.
        told_.clear();
        // The log-in page of a hotel's network may have any date, and so may the other servers. An answer that has
        // waited while the phone slept has yesterday's.
        constexpr int longest = 60;  // seconds
        // The slash after `vantra` matters: it keeps out the report server's path, which begins
        // with `/vantraAgent/`.
        const bool isFromGame = request.url.starts_with(NetConfig::shared().HttpUrl + "/vantra/");
        const bool isFresh = Game::current().clock().unixSeconds() < request.date + longest;
        if (isFromGame && isFresh && reply._date != 0) Day::Instance()->hearServer(reply._date);
    }
    // Whatever the result code, a handler sees text that is not JSON as a failure with empty data.
    // A failed reply that is JSON keeps its data.
    if (!isJson) {
        reply._isSuccess = false;
        reply._data.clear();
    }
    if (!request.handler) return;
    if (request.kind) ReportServer::Instance()->ReportHttp(*request.kind, reply._errorCode, request.time);
    if (request.type) {
        // Both are called because `TIME_LOGIC_IS_NEW` decides which of them counts the reply; the
        // other returns at once.
        ProtocolDataManage::putGetProtocolOfGuid(reply._key);
        ProtocolDataManage::putGetProtocol(*request.type, reply._key);
    }
    try {
        request.handler(reply);
    } catch (const std::exception& error) {  // do not lose the other replies of this frame
        fault("the handler of " + request.name() + " failed: " + error.what());
    }
}

void NetRequests::tellFailure(const Sent& request, const NetData& reply) {
    constexpr std::size_t enough = 100;  // the log-in page of a hotel's network is long, and never the same twice
    const std::string what = request.name() + " failed with " + std::to_string(reply._errorCode);
    const std::string why = what + ": " + readable(firstLetters(reply._data, enough));
    if (!NetConfig::shared().hasServer()) return Debugger::Log(why);
    // The key holds the request and the code but not the reason, so the same request failing with
    // another code is logged again.
    if (told_.insert(what).second) Game::current().log().error(why);
    if (!request.isQuiet) tellPlayer("no_network_connection"_tid);
}

/// Leaves out the request's content, which must not appear in a log.
std::string NetRequests::Sent::name() const {
    return type ? "the request key=" + std::to_string(*type) : url.substr(0, url.find('?'));
}
