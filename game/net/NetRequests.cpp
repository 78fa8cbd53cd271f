#include "game/net/NetRequests.h"

#include "engine/net/Digest.h"
#include "engine/net/Libraries.h"
#include "game/core/Debugger.h"
#include "game/core/JsonCheck.h"
#include "game/core/JsonObject.h"
#include "game/data/UserDataManager.h"
#include "game/net/NetUtil.h"
#include "game/net/ProtocolDataManage.h"
#include "game/net/ReportServer.h"
#include "game/platform/DeviceHelper.h"
#include "game/ui/TipsManager.h"

namespace {
constexpr std::string_view gamePath = "/vantra/operation?content=";

/// Presence, invitations and the marquee live on a server of their own.
std::string_view messagePathOf(NetConfig::HttpTaskType type) {
    switch (type) {
        case NetConfig::HttpTaskType_SENDUSER_ALIVE:
        case NetConfig::HttpTaskType_SENDINVITEMATE:
            return "/msg-up/operation?content=";
        case NetConfig::HttpTaskType_MESSAGE_LIST:
            return "/msg-down/operation?content=";
        case NetConfig::HttpTaskType_Marquee:
            return "/gamep?content=";
        default:
            return {};
    }
}

/// Requests of the background: the player is not told when they fail.
bool isQuiet(std::optional<NetConfig::HttpTaskType> type) {
    static constexpr std::array quiet{NetConfig::HttpTaskType_SENDUSER_ALIVE, NetConfig::HttpTaskType_MESSAGE_LIST,
                                      NetConfig::HttpTaskType_Marquee,        NetConfig::HttpTaskType_UpdateTips2,
                                      NetConfig::HttpTaskType_Report_Http,    NetConfig::HttpTaskType_Report_Websocket};
    return type && std::ranges::find(quiet, *type) != quiet.end();
}
}  // namespace

std::string NetRequests::call(NetConfig::HttpTaskType type, const JsonObject& param, std::string_view content,
                              EventHandler handler) {
    const auto& config = NetConfig::shared();
    const auto messagePath = messagePathOf(type);
    const auto text = param.getJsonString();
    if (text.empty()) return {};
    if (!messagePath.empty())
        return queue(type, config.messageServerHttpUrl, messagePath, text, content, std::move(handler));
    return queue(type, config.HttpUrl, gamePath, text, content, std::move(handler));
}

std::string NetRequests::call(NetConfig::HttpTaskType type, Serialize& param, EventHandler handler) {
    return queue(type, NetConfig::shared().HttpUrl, gamePath, param.encode(), {}, std::move(handler));
}

std::string NetRequests::queue(NetConfig::HttpTaskType type, std::string_view base, std::string_view path,
                               const std::string& content, std::string_view body, EventHandler handler) {
    const std::string start = std::string(base) + std::string(path), tail = getHttpTail(type);
    const std::string url = start + content + tail;
    if (std::ranges::find(pending_, url, &Pending::url) == pending_.end())
        pending_.push_back({url, start + percentEncoded(content) + tail, std::string(body), type, std::move(handler)});
    postPending();
    return url;
}

std::string NetRequests::getHttpTail(NetConfig::HttpTaskType type) {
    return "&key=" + std::to_string(type) + "&protocolVer=" + std::to_string(NetConfig::httpProtocolVer) +
           "&user=" + std::to_string(UserDataManager::Instance()->UserId()) +
           "&checkout=" + std::string(NetConfig::checkout);
}

void NetRequests::postPending() {
    if (!isHttpActive()) return;
    for (auto& one : std::exchange(pending_, {})) {
        const auto id = sendHttpTask(NetConfig::HttpName, one.encoded, one.body);
        sent_[id] = {std::move(one.handler), one.type, NetUtil::GetTimeStamp(), std::move(one.url)};
        ProtocolDataManage::putStartProtocol(one.type, id);
    }
}

void NetRequests::postHttpTask(const std::string& url, const std::string& content, EventHandler handler) {
    const auto id = sendHttpTask(NetConfig::HttpName, url, content);
    sent_[id] = {std::move(handler), std::nullopt, NetUtil::GetTimeStamp(), std::string(url)};
}

std::string NetRequests::reportNetworkDelay(NetConfig::HttpTaskType type, int reportType, std::string_view param) {
    const auto& config = NetConfig::shared();
    const std::string url = config.ReportUrl +
                            "/vantraAgent/report?appId=vantra&protocolVer=" + std::to_string(reportType) +
                            "&hardid=" + percentEncoded(DeviceHelper::getDeviceId()) + "&version=1&sign=";
    const std::string body = "content=" + percentEncoded(param) + getHttpTail(type);
    const auto id = sendHttpTask(NetConfig::HttpName_2, url + MD5Encrypt32(config.reportKey), body);
    sent_[id] = {nullptr, type, NetUtil::GetTimeStamp(), url + "***"};
    Debugger::Log(url + "*** " + body + " " + id);
    return url + "***";
}

std::string NetRequests::MD5Encrypt32(std::string_view password) {
    std::string sign;
    for (const auto byte : md5(password)) {
        std::array<char, 3> digits;
        std::snprintf(digits.data(), digits.size(), "%X", byte);
        sign += digits.data();
    }
    return sign;
}

std::string NetRequests::sendHttpTask(std::string_view loop, const std::string& url, const std::string& body) {
    const bool hasServer = !url.starts_with('/');
    if (hasServer)
        return m_NetSdkBridge.postHttpTask(loop, HTTP_POST, url, body,
                                           [this](const HttpResponse& response) { onHttpCallback(response); });
    const auto id = "refused " + std::to_string(++refused_);
    onHttpCallback({.szReqTaskGuid = id, .szErrorStr = "no server is configured"});
    return id;
}

void NetRequests::onHttpCallback(const HttpResponse& response) {
    NetData reply{response.bSuc, response.lResultCode, response.bSuc ? response.aContent : response.szErrorStr,
                  response.szReqTaskGuid};
    std::scoped_lock hold(m_httpRecvDataLock);
    m_listHttpRecvDatas.push_back(std::move(reply));
}

void NetRequests::handleHttp() {
    postPending();
    handleHttpRecvData();
}

void NetRequests::handleHttpRecvData() {
    std::vector<NetData> replies;
    {
        std::scoped_lock hold(m_httpRecvDataLock);
        replies.swap(m_listHttpRecvDatas);
    }
    for (NetData& reply : replies) {
        if (!JsonCheck::IsJson(reply._data)) {
            reply._isSuccess = false;
            reply._data.clear();
        }
        const auto request = sent_.find(reply._key);
        if (request == sent_.end()) continue;
        if (!reply._isSuccess && !isQuiet(request->second.type) && NetConfig::shared().hasServer())
            TipsManager::Instance()->showTipOfTID("no_network_connection");
        InvokeNetMsg(reply);
    }
}

void NetRequests::InvokeNetMsg(const NetData& reply) {
    const Sent& request = sent_.at(reply._key);
    const std::string url = request.url;
    if (const auto handler = request.handler) {
        try {
            handler(reply);
        } catch (const std::exception& error) {  // the other replies of this frame must not be lost with it
            fault("the handler of " + url + " failed: " + error.what());
        }
    }
    sent_.erase(reply._key);
}

void NetRequests::finishRequest(const NetData& reply, ReportHttpTaskType kind) {
    const auto request = sent_.find(reply._key);
    if (request == sent_.end()) return;
    ReportServer::Instance()->ReportHttp(kind, reply._errorCode, request->second.time);
    RemoveRegisterHttpTime(reply._key);
    if (request->second.type) ProtocolDataManage::putGetProtocol(*request->second.type, reply._key);
}

void NetRequests::RemoveRegisterHttpTime(const std::string& keyName) {
    ProtocolDataManage::putGetProtocolOfGuid(keyName);
}
