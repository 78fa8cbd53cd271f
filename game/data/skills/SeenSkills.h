#pragma once

/// Skill texts that the player has seen, by their number.
class SeenSkills {
public:
    bool getIsCollect(int index) const;
    void setNewCollect(int index);
    int getCollectNumber() const;
    void addCollectNumber();
    int getCollectPercent() const;
};
