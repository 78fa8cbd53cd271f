#pragma once

/// Remembers which skill texts the player has seen, by their ids.
class SeenSkills {
public:
    // Kept for others: the game itself calls none of these
    bool getIsCollect(int index) const;
    int getCollectNumber() const;
    void addCollectNumber();
    void setNewCollect(int index);
    int getCollectPercent() const;
};
