/*
 * Receives messages from the native side of the phone, each a name with a text, and passes them to
 * the part of the game concerned. onCreate subscribes, hear holds messages back until the game has
 * begun and then looks up the method for the name in a table. Touches take a separate path and go
 * out as an event to whoever listens.
 */
#include "game/boot/DeviceListener.h"

#include <algorithm>

#include "engine/device/NativeLayer.h"
#include "engine/widget/Touches.h"
#include "game/core/EventDispatcher.h"
#include "game/core/NativeDataManager.h"
#include "game/core/debug/Debugger.h"
#include "game/lobby/LoginPanelManager.h"
#include "game/platform/GamePurchaseManager.h"
#include "game/team/share/ShareHelper.h"
#include "game/ui/UIManager.h"

static const Registered<DeviceListener> registered{"DeviceListener"};

void DeviceListener::onCreate() {
    // The callback holds a Ref and tests it, so a message that arrives after this object is gone
    // is dropped instead of calling into it.
    game().part<NativeLayer>().listen(
        [who = Ref<DeviceListener>(this)](std::string_view message, std::string_view text) {
            if (who) who->hear(message, text);
        });
    game().part<Touches>().touched.add(*this, [] { EventDispatcher::shared().InvokeEvent(eEventOnTouch); });
}

/// A link or an old purchase may come before the game has begun: with its first frame it has tables and a lobby.
void DeviceListener::hear(std::string_view message, std::string_view text) {
    // Both texts are copied into strings, because the views may no longer be valid when the
    // delayed call runs. That call passes through this check again.
    if (!hasBegun_)
        return after(0, [this, message = std::string(message), text = std::string(text)] { hear(message, text); });
    struct Message {
        std::string_view name;
        void (DeviceListener::*take)(std::string_view);
    };
    // Names must match exactly, including upper and lower case. A new message needs an entry here
    // and a method that takes the text, even if it ignores it.
    static constexpr Message messages[]{
        {"payCallBack", &DeviceListener::payCallBack},
        {"sendPurchaseInfo", &DeviceListener::sendPurchaseInfo},
        {"openInvite", &DeviceListener::openInvite},
        {"clickedNotify", &DeviceListener::clickedNotify},
        {"onSettingsPushUpdate", &DeviceListener::onSettingsPushUpdate},
        {"onFamilyGamesPushUpdate", &DeviceListener::onFamilyGamesPushUpdate},
        {"registerIronCallBack", &DeviceListener::registerIronCallBack},
        {"RegisterZosdkCallBack", &DeviceListener::RegisterZosdkCallBack},
        {"SendFeedbackMessage", &DeviceListener::SendFeedbackMessage},
        {"showFeedbackSuccess", &DeviceListener::showFeedbackSuccess},
    };
    const auto known = std::ranges::find(messages, message, &Message::name);
    // An unknown name is logged and otherwise ignored, so it does not stop the game.
    if (known == std::end(messages)) return game().log().error("unknown message of the phone: " + std::string(message));
    (this->*known->take)(text);
}

void DeviceListener::payCallBack(std::string_view arg) { GamePurchaseManager::shared().payCallback(arg); }

void DeviceListener::sendPurchaseInfo(std::string_view purchaseInfo) {
    Debugger::Log("客户端收到内购 sendPurchaseInfo" + std::string(purchaseInfo));
    GamePurchaseManager::shared().sendPurchaseInfo(purchaseInfo);
}

void DeviceListener::openInvite(std::string_view msg) { ShareHelper::openInvite(msg); }

void DeviceListener::clickedNotify(std::string_view state) {
    // The text is used for the log only; what is saved does not depend on it.
    Debugger::Log("notify -- Notify touch! id:" + std::string(state));
    saved().setUmengBarTouchUpload();
}

static void refreshCards() {
    // If no lobby is found under UI_Start, there are no cards to refresh and the message has no
    // effect.
    if (auto* lobby = UIManager::find<LoginPanelManager>(UI_Start)) lobby->refreshInnerPushUI();
}

// Both updates ignore their text and refresh the same cards.
void DeviceListener::onSettingsPushUpdate(std::string_view) { refreshCards(); }
void DeviceListener::onFamilyGamesPushUpdate(std::string_view) { refreshCards(); }
