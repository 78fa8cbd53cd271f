#pragma once
#include <string_view>

#include "engine/object/Component.h"

/// Takes what the phone has to tell: the results of the shop, invitations, opened notices. Each method is a message of
/// that name. It also tells everybody when a finger comes down.
class DeviceListener : public Component {
public:
    void onCreate() override;

    void payCallBack(std::string_view arg);
    void sendPurchaseInfo(std::string_view purchaseInfo);
    void openInvite(std::string_view msg);
    void clickedNotify(std::string_view state);
    void onSettingsPushUpdate(std::string_view state);
    void onFamilyGamesPushUpdate(std::string_view state);

    // Phones send these too; the game does nothing about them.
    void registerIronCallBack(std::string_view = {}) {}
    void RegisterZosdkCallBack(std::string_view = {}) {}
    void SendFeedbackMessage(std::string_view) {}
    void showFeedbackSuccess(std::string_view) {}

private:
    void hear(std::string_view message, std::string_view text);
};
