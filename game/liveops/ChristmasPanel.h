#pragma once

/// The panel of the Christmas login activity.
class ChristmasPanel {
public:
    /// A reward can be claimed now.
    static bool CheckIsHaveReward();
    /// Opens the panel by itself, if there is something to claim and no tutorial in the way.
    static void CheckDataAndOpenUI();
};
