#pragma once
#include "game/core/Singleton.h"
#include "game/core/text/Record.h"

/// The offer as the profile sync tells it.
struct DoubleRechargeData {
    int rechargeIsActive = 0;  ///< 1: it runs
    int panelIsActive = 0;     ///< 1: its panel may open by itself
    std::string starttime, endtime;
    WIRE(rechargeIsActive, panelIsActive, starttime, endtime)
};

/// For some days, purchases bring more diamonds.
class DoubleRecharge : public Shared<DoubleRecharge> {
public:
    static constexpr const char* RECHARGE_ACTIVITY_KEY = "rechargeActivityKey";  ///< the day on which its panel opened

    std::optional<DoubleRechargeData> doubleRechargeDataConfig;  ///< none before the server spoke of it

    bool IsDoubleRechargeOpen() const {
        return doubleRechargeDataConfig && doubleRechargeDataConfig->rechargeIsActive == 1;
    }
    bool IsDoubleRechagePanelOpen() const {
        return doubleRechargeDataConfig && doubleRechargeDataConfig->panelIsActive == 1;
    }
};
