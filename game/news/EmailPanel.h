#pragma once
#include <set>

#include "engine/widget/controls/Button.h"
#include "engine/widget/layout/Cells.h"
#include "engine/widget/layout/ScrollView.h"
#include "game/news/EmailUiItem.h"
#include "game/ui/shop/PurseBar.h"

/// The mailbox: the list of letters on the left, and beside it the open letter with its gift.
class EmailPanel : public Component {
public:
    static Fields fields();
    static auto actions() {
        return Actions{
            action("close", &EmailPanel::CloseThis),        action("take", &EmailPanel::OnClickAccept),
            action("delete", &EmailPanel::OnClickDelete),   action("delete all", &EmailPanel::OnClickDeleteAll),
            action("sure", &EmailPanel::OnClickSureDelete), action("keep", &EmailPanel::keep)};
    }

    void onBegin() override;

    /// Negative when the first version is older. An empty second one is older than any.
    static int CompareVersion(std::string_view version1, std::string_view version2);

    void CloseThis();
    void OnClickAccept();
    void OnClickDelete();
    void OnClickDeleteAll();
    void OnClickSureDelete();

private:
    void InitEmailList();
    void layOut();
    void refresh();
    void read(EmailUiItem& row);
    void ChangeToNoEmailSelect();
    void RefreshEmailContent(const EmailItem& mail);
    void showGift(const EmailItem& mail);
    Routine GetReward(int mail);
    void showWon(std::string_view gift) const;
    void askToDelete(std::vector<int> mails, TextId question);
    Routine DeleteEmail(std::vector<int> mails);
    void keep() { deleteTip->hide(); }

    Ref<Cells> mails_;
    Ref<Object> deleteAllBtn, deleteBtn, haveAccept, rewardRoot, deleteTip;
    Ref<Object> nothing_, halo_, stamp_, track_, all_, list_, page_;
    Ref<Button> acceptBtn;
    Ref<Label> emailTitle, emailContent, hint_, deleteQuestion_;
    Ref<ScrollView> letter_;
    Ref<PurseBar> purse_;

    std::vector<int> curEmails;  // the mails in the list
    int reading_ = none;
    static constexpr int none = -1;
    std::set<int> asked_;       // mails whose gifts were asked for
    std::vector<int> deletes_;  // the mails that the open question would delete
    std::set<int> going_;       // those that are being deleted: pale until the server has answered
};
