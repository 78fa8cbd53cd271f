#pragma once
#include <string_view>

#include "engine/object/Component.h"

/// Receives messages from the phone: results of the shop, invitations, opened notifications. Each method handles the
/// message of the same name. It also announces every touch to the game.
class DeviceListener : public Component {
public:
    void onCreate() override;
    void onBegin() override { hasBegun_ = true; }

    void payCallBack(std::string_view arg);
    void sendPurchaseInfo(std::string_view purchaseInfo);
    void openInvite(std::string_view msg);
    void clickedNotify(std::string_view state);
    void onSettingsPushUpdate(std::string_view state);
    void onFamilyGamesPushUpdate(std::string_view state);

    // Phones send these too, but the game ignores them.
    void registerIronCallBack(std::string_view = {}) {}
    void RegisterZosdkCallBack(std::string_view = {}) {}
    void SendFeedbackMessage(std::string_view) {}
    void showFeedbackSuccess(std::string_view) {}

private:
    void hear(std::string_view message, std::string_view text);

    bool hasBegun_ = false;
};
