#pragma once

/// Remembers which skill texts the player has seen, by their ids.
class SeenSkills {
public:
    bool getIsCollect(int index) const;
    void setNewCollect(int index);
    int getCollectNumber() const;
    void addCollectNumber();
    int getCollectPercent() const;
};
