#pragma once
#include <string>

#include "engine/object/Component.h"
#include "engine/object/Routine.h"

/// Asks the server whether the match in a room is over. If so, ends it here too.
class RoomNet : public Component {
public:
    void startGameOverRequest() { run(request()); }

private:
    Routine request();
};

/// The room of an online match: asks the server for its end.
class RoomManager : public Component {
public:
    // Kept for others: the ranking board writes these, but the game itself does not read them
    std::string MVPName;
    int MVPScore = 0;
    int myRank = 0, myScore = 0;

    class RoomNet& RoomNet() const {
        return *roomNet_;
    }

    void onBegin() override;

private:
    class RoomNet* roomNet_ = nullptr;  // on the same object
};
