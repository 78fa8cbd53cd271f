#pragma once
#include "game/core/Singleton.h"
#include "game/core/text/Record.h"
#include "game/data/Version.h"

/// What the server says about a newer version of the game.
struct UpdateTipsContent {
    std::string channelDownload;  ///< the page for the download
    std::string clientVersion, title, content;
    int quantum = 0;  ///< 1: not for stores without a number of their own
    WIRE(channelDownload, clientVersion, title, content, quantum)
};

/// The news that open by themselves in the lobby: first a newer version, at most once per version, and otherwise the
/// notice board.
class UpdateTipsManager : public Singleton<UpdateTipsManager> {
public:
    /// Called each time the lobby opens.
    void OnStart();
    /// There is no new version to show: opens the notice board, if it has news and was not loaded before.
    void showNotices() { run(openNotices()); }

    const std::optional<UpdateTipsContent>& ReturnData() const { return returnData_; }

    /// The number of the store from which the game was installed.
    static int GetChannel();
    static Version GetCurVersion();

private:
    Routine LoadUpdateTips();
    void decide();
    Routine openNotices();

    std::optional<UpdateTipsContent> returnData_;
};
