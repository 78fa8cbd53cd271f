#pragma once
#include <string_view>

#include "engine/object/Component.h"

/// Takes what the phone has to tell: the results of the shop, invitations, opened notices. The phone calls these by
/// name, on the game's thread, on the scene's object for it.
class DeviceListener : public Component {
public:
    void payCallBack(std::string_view arg);
    void sendPurchaseInfo(std::string_view purchaseInfo);
    void openInvite(std::string_view msg);
    void clickedNotify(std::string_view state);
    void onSettingsPushUpdate(std::string_view state);
    void onFamilyGamesPushUpdate(std::string_view state);

    // Phones tell these too, and nothing follows.
    void registerIronCallBack() {}
    void RegisterZosdkCallBack() {}
    void SendFeedbackMessage(std::string_view) {}
    void showFeedbackSuccess(std::string_view) {}
};
