#pragma once
#include "game/core/Singleton.h"
#include "game/net/Ask.h"

/// A newer version of the game, as the server presents it.
struct UpdateTipsContent {
    std::string channelDownload;  ///< the page where the player gets it
    std::string clientVersion, title, content;
    int quantum = 0;  ///< 1: not for the stores that have no number of their own
    WIRE(channelDownload, clientVersion, title, content, quantum)
};

/// What the lobby tells by itself: once in a run whether there is a newer version, each only once, and otherwise what
/// the notice board says.
class UpdateTipsManager : public Singleton<UpdateTipsManager> {
public:
    /// Each time the lobby opens.
    void OnStart();
    /// Nothing about a version: the notice board shows by itself, unless one has come in this run.
    void showNotices() { run(openNotices()); }

    const std::optional<UpdateTipsContent>& ReturnData() const { return returnData_; }

    /// The store from which the game came, by its number.
    static int GetChannel();
    static int GetCurVersion();

private:
    Routine LoadUpdateTips();
    void decide();
    Routine openNotices();

    std::optional<UpdateTipsContent> returnData_;
};
