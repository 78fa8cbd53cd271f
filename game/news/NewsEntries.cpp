#include "engine/widget/Busy.h"
#include "game/data/news/NetForNotice.h"
#include "game/data/sync/AccountSync.h"
#include "game/news/PostOffice.h"
#include "game/ui/LeadsTo.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/Openings.h"
#include "game/ui/UIManager.h"

namespace {

/// Fetches new mails before it opens the mailbox.
class MailEntry final : public LeadsTo {
    bool hasNews() const override { return LocalEmailManager::Instance()->HaveNewEmail(); }
    void open() override { run(SyncEmails()); }
    Routine SyncEmails() {
        if (!hasNetwork()) co_return;
        AccountSync::Instance()->introduce();
        const Busy asked(*object().get<Button>());
        const Openings::Hold opening;
        const auto mails = co_await PostOffice::fetch();
        co_await seconds(2 * Game::stepTime);  // saving a full mailbox takes a frame of its own
        if (!opening.isAwaited()) co_return;   // the new mails will still be there later
        if (!mails) co_return tellNoAnswer();
        LocalEmailManager::Instance()->setHaveNewEmail(false);
        UIManager::CreateUI(UI_EmailPanel);
    }
};
const Registered<MailEntry> mail{"MailEntry"};

/// Fetches new notices before it opens the board. After that, the board no longer opens by itself.
class NoticeEntry final : public LeadsTo {
    void open() override { run(look()); }
    Routine look() {
        if (!hasNetwork()) co_return;
        const Busy asked(*object().get<Button>());
        const Openings::Hold opening;
        NetForNotice::Instance()->isStart = false;
        const auto board = co_await NetForNotice::Instance()->LoadNoticeData();
        if (!opening.isAwaited()) co_return;
        if (board == NetForNotice::lost) co_return tellNoAnswer();
        NetForNotice::Instance()->isSeen = true;
        UIManager::CreateUI(UI_NoticePanel);
    }
};
const Registered<NoticeEntry> notices{"NoticeEntry"};

}  // namespace
