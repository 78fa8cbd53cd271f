/*
 * Sends the registration request with an extra member and tells the developer what comes back. All
 * four tests go through `call`, which builds the request and reports a failure itself, so their
 * handlers run only after a success. They differ in the name they send and in what they do with
 * the reply.
 */
#include "game/devtools/NewPlayerCardTestProtocol.h"

#include "engine/object/World.h"
#include "game/core/text/JsonObject.h"
#include "game/data/UserDataManager.h"
#include "game/devtools/tell.h"
#include "game/lobby/LoginPanelManager.h"
#include "game/lobby/NameField.h"
#include "game/net/NetManager.h"
#include "game/net/ProtocolDataManage.h"
#include "game/platform/DeviceHelper.h"

/// Passes on the data of the reply, or null. Reports a missing reply.
template <class Heard>
static void call(std::string_view nickname, Heard heard) {
    JsonObject request;
    request.encode("userId", profile().UserId())
        .encode("hardid", DeviceHelper::getDeviceId())
        .encode("oldHardid", DeviceHelper::getUniqueIdentifier())
        .encode("nickName", nickname)
        .encode("我给你发了个不认识的", "我看我会不会收到");
    // The handler is copied into the callback, which may run after `call` has returned.
    NetManager::Instance()->call(NetConfig::HttpTaskType_REGISTER, request.getJsonString(),
                                 [heard](const NetData& reply) {
                                     // Recorded before the check, so that failed replies are
                                     // included.
                                     ProtocolDataManage::putGetProtocol(NetConfig::HttpTaskType_REGISTER, reply._key);
                                     if (!reply._isSuccess) return tell("协议错误");
                                     // Parsing without exceptions: unreadable text gives a value
                                     // in which `contains` finds nothing, so handlers that look
                                     // for "data" stop there.
                                     heard(Json::parse(reply._data, nullptr, false));
                                 });
}

static constexpr std::string_view testName = "测试名字";

void NewPlayerCardTestProtocol::GetHasActivity() {
    call(testName, [](const Json& reply) {
        if (!reply.contains("data")) return;
        tell("收到了是否支持新活动");
        // The chain ends with this second request; nothing is bought.
        GetNewPlayerActivity();
    });
}

void NewPlayerCardTestProtocol::GetNewPlayerActivity() {
    call(testName, [](const Json&) { tell("收到了新活动信息"); });
}

void NewPlayerCardTestProtocol::BuyNewPlayerActivity() {
    call(testName, [](const Json&) { tell("购买新活动成功 "); });
}

void NewPlayerCardTestProtocol::testLoginLogic() {
    const std::string name = "testkq_" + std::to_string(Game::current().random().whole(1, 10000));
    if (const LoginPanelManager* lobby = Game::current().world().find<LoginPanelManager>())
        lobby->name().inputItem->setValue(name);
    // The name is stored before the request goes out, and stays even if that fails or no lobby was
    // found.
    profile().setNickName(name);
    call(name, [](const Json& reply) {
        tell("不是特别重要的随机名字");
        if (!reply.contains("data")) return;
        tell(textOf(reply));
        // The check for "data" above has made sure that the reply is an object, so its members
        // have keys.
        for (const auto& [key, value] : reply.items()) tell(key + " : " + textOf(value));
        tell("输出完成");
    });
}
