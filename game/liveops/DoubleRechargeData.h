#pragma once
#include "game/core/Record.h"

/// Whether diamonds are doubled at the moment, as the profile sync tells it.
struct DoubleRechargeData {
    int rechargeIsActive = 0;  ///< 1: it runs
    int panelIsActive = 0;     ///< 1: its panel may open by itself
    std::string starttime, endtime;
    WIRE(rechargeIsActive, panelIsActive, starttime, endtime)
};
