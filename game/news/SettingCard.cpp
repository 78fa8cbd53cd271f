#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/InnerPushManager.h"

namespace {

/// A card in the settings for another game of the maker, if the phone has one. The settings button then has a badge.
class SettingCard final : public Component {
public:
    static auto actions() { return Actions{action("clickInnerPush", &SettingCard::clickInnerPush)}; }

    void onCreate() override {
        const auto json = record::parse(DeviceHelper::getSettingInnerCardData());
        const bool isThere = DeviceHelper::canShowSettingInnerCard() && json && record::isObject(*json);
        object().setActive(isThere);
        if (!isThere) return;
        record::readWhatFits(*json, _setData);
        object().at<Sprite>("icon").setFile(_setData.icon_image_path);
        object().at<Label>("title").setText(_setData.title);
        object().at<Label>("subtitle").setText(_setData.subtitle);
        object().at("redot").setActive(_setData.show_red_dot_setting_card == "1");
    }

private:
    void clickInnerPush() { DeviceHelper::clickSettingInnerCard(_setData.getJsonString()); }

    innerPushSettingGameData _setData;
};
const Registered<SettingCard> registered{"SettingCard"};

}  // namespace
