#include "engine/widget/Busy.h"
#include "game/data/news/NetForNotice.h"
#include "game/news/PostOffice.h"
#include "game/ui/LeadsTo.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/Openings.h"
#include "game/ui/UIManager.h"

namespace {

/// The mailbox opens when the new mails have come.
class MailEntry final : public LeadsTo {
    bool hasNews() const override { return LocalEmailManager::Instance()->HaveNewEmail(); }
    void open() override { run(SyncEmails()); }
    Routine SyncEmails() {
        if (!hasNetwork()) co_return;
        const Busy asked(*object().get<Button>());
        const Openings::Hold opening;
        const auto mails = co_await PostOffice::fetch();
        co_await seconds(2 * Game::stepTime);  // a full mailbox is written down first, so that no frame is long
        if (!Openings::Instance()->isLobbyFree()) co_return;  // what came is in there later, too
        if (!mails) co_return tellNoAnswer();
        LocalEmailManager::Instance()->setHaveNewEmail(false);
        UIManager::CreateUI(UI_EmailPanel);
    }
};
const Registered<MailEntry> mail{"MailEntry"};

/// The notice board, with what the server has put up meanwhile. Whoever looks there need not be led there later.
class NoticeEntry final : public LeadsTo {
    void open() override { run(look()); }
    Routine look() {
        if (!hasNetwork()) co_return;
        const Busy asked(*object().get<Button>());
        const Openings::Hold opening;
        NetForNotice::Instance()->isStart = false;
        const auto board = co_await NetForNotice::Instance()->LoadNoticeData();
        if (!Openings::Instance()->isLobbyFree()) co_return;
        if (board == NetForNotice::lost) co_return tellNoAnswer();
        UIManager::CreateUI(UI_NoticePanel);
    }
};
const Registered<NoticeEntry> notices{"NoticeEntry"};

}  // namespace
