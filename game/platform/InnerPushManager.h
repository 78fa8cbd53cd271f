#pragma once
#include <string>

#include "game/core/Singleton.h"
#include "game/core/text/Record.h"

/// A card that advertises another game of the maker, as sent by the phone. Fields that only the phone understands are
/// returned to it unchanged.
struct innerPushGameData {
    int jump_type = 0;
    std::string pro_name, title, jump_url;
    int reward_counts = 0;
    std::string show_card_red_dot;  ///< "1": yes
    std::string pkg_name;
    int pro_type = 0;
    std::string subtitle;
    int pro_id = 0;
    std::string icon_image_path;  ///< path of a file on the phone
    WIRE(jump_type, pro_name, title, jump_url, reward_counts, show_card_red_dot, pkg_name, pro_type, subtitle, pro_id,
         icon_image_path)

    std::string getJsonString() const { return record::encode(*this); }
};

/// The card shown in the settings.
struct innerPushSettingGameData : innerPushGameData {
    std::string show_red_dot_setting_card;  ///< "1": yes
    WIRE(jump_type, pro_name, title, jump_url, reward_counts, show_red_dot_setting_card, pkg_name, pro_type, subtitle,
         pro_id, icon_image_path)

    std::string getJsonString() const { return record::encode(*this); }
};

/// Decides on which result screens such a card is shown: two out of every four, chosen at random.
class InnerPushManager : public Singleton<InnerPushManager> {
public:
    /// Call this once for each result. Results for which the phone has no card are not counted.
    bool isCanShowResultInnerPush();
};
