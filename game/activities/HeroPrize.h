#pragma once

/// Where a hero or its pieces can be won without money, as the tables of the festivals and the server's gifts say.
struct HeroPrize {
    enum Place { nowhere, shop, eggs, week, christmas } place = nowhere;
    int festival = 0;   ///< of a shop, or of a box of the egg machine
    bool isOn = false;  ///< false: the festival has to come back first

    static HeroPrize of(int hero);
};
