/*
 * Decides which news opens by itself in the lobby. OnStart either asks the server about a newer
 * version or goes straight to the notices; the reply is kept in returnData_, which decide judges
 * and the update panel reads later. Panels are not opened directly but handed to Openings, so
 * their conditions are checked when their turn comes.
 */
#include "game/news/UpdateTipsManager.h"

#include "game/core/KqProcessFlag.h"
#include "game/core/NativeDataManager.h"
#include "game/core/SingletonMade.h"
#include "game/core/debug/Debugger.h"
#include "game/data/news/NetForNotice.h"
#include "game/platform/DeviceHelper.h"
#include "game/ui/Openings.h"
#include "game/ui/UIManager.h"

// An explicit instantiation like this may stand in only one source file of the program.
template class Singleton<UpdateTipsManager>;
static constexpr int otherStore = 17;

int UpdateTipsManager::GetChannel() {
    // Store 18 keeps its number, while 19 or 25 becomes 17.
    constexpr int last = 18;  // later stores count as `otherStore` here
    const int channel = NetForNotice::GetChannel();
    return channel > last ? otherStore : channel;
}
Version UpdateTipsManager::GetCurVersion() { return Version(DeviceHelper::getVersionName()); }

void UpdateTipsManager::OnStart() {
    if (!DeviceHelper::isNetworkReady() || !KqProcessFlag::shared().canRunUpdateTips()) return showNotices();
    // Counted before the request goes out, so a request that fails counts as well.
    KqProcessFlag::shared().AddValueOfKey(KqProcessFlag::KEY_ONLY_ONE_UPDATE_TIPS);
    if (KqDebug::shared().kq_test_loadUpdateTips && KqDebug::shared().kq_test_protocol_UpdateTips2)
        run(LoadUpdateTips());
}

Routine UpdateTipsManager::LoadUpdateTips() {
    struct Question {
        int userId, channelId;
        std::string_view language;
        WIRE(userId, channelId, language)
    };
    constexpr int somebody = 1, nobody = -1;
    const int user = Player::shared().id;
    // The id -1 is sent as 1, so the question also works before there is a user.
    const auto reply = co_await ask<UpdateTipsContent>(
        NetConfig::HttpTaskType_UpdateTips2,
        Question{user == nobody ? somebody : user, GetChannel(), NetForNotice::GetLanguageAbbr()});
    if (!reply) co_return showNotices();
    // Stored before decide(), which reads it from there. A failed request leaves the earlier reply
    // in place.
    returnData_ = *reply;
    decide();
}

/// Shows a version only if it is newer than the last one that was shown or, the first time, than this game. It counts
/// as shown once its panel is open.
void UpdateTipsManager::decide() {
    if (GetChannel() == otherStore && returnData_->quantum == 1) return showNotices();
    const Version newest(returnData_->clientVersion);
    if (!newest.isKnown()) return Debugger::LogError("no version: " + returnData_->clientVersion);
    const Version told(saved().GetLatestUpdateTipVersion());
    // An equal version is not news. If nothing was saved yet and both the game and the server say
    // 1.4.5, then 1.4.5 is saved as the mark, and a later 1.4.6 is shown.
    if (newest <= (told.isKnown() ? told : GetCurVersion())) {
        if (!told.isKnown()) saved().SaveLatestUpdateTipVersion(newest.VersionWithDot());
        return showNotices();
    }
    // The version is captured by value, as the function may run long after decide() has returned.
    // It is saved only if the panel really opened.
    Openings::Instance()->wait(Openings::notices, [newest] {
        if (!UIManager::CreateUI(UI_UpdateTips2)) return false;
        saved().SaveLatestUpdateTipVersion(newest.VersionWithDot());
        return true;
    });
}

Routine UpdateTipsManager::openNotices() {
    if (!UIManager::GetUI(UI_Start) || !NetForNotice::Instance()->isStart || !DeviceHelper::isNetworkReady()) co_return;
    const auto board = co_await NetForNotice::Instance()->LoadNoticeData();
    if (board != NetForNotice::hasNews) co_return;
    Openings::Instance()->wait(Openings::notices, [] {
        // isSeen is read at the moment of opening, because the player may have looked at the board
        // while this was waiting.
        return !NetForNotice::Instance()->isSeen && UIManager::CreateUI(UI_NoticePanel) != nullptr;
    });
}
