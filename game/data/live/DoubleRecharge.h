#pragma once
#include "game/core/Singleton.h"
#include "game/core/text/Record.h"

/// The offer, from the profile sync.
struct DoubleRechargeData {
    int rechargeIsActive = 0;  ///< 1: it is running
    int panelIsActive = 0;     ///< 1: its panel may open by itself
    std::string starttime, endtime;
    WIRE(rechargeIsActive, panelIsActive, starttime, endtime)
};

/// For some days, purchases bring more diamonds.
class DoubleRecharge : public Shared<DoubleRecharge> {
public:
    static constexpr const char* RECHARGE_ACTIVITY_KEY = "rechargeActivityKey";  ///< when its panel last opened

    std::optional<DoubleRechargeData> doubleRechargeDataConfig;  ///< empty until the server has sent it

    bool IsDoubleRechargeOpen() const {
        return doubleRechargeDataConfig && doubleRechargeDataConfig->rechargeIsActive == 1;
    }
    /// Whether an order that is reported now may have been paid for during the offer.
    bool mayCount() const;
    bool IsDoubleRechagePanelOpen() const {
        return doubleRechargeDataConfig && doubleRechargeDataConfig->panelIsActive == 1;
    }
};
