/*
 * Shows the mailbox and lets the player read letters, take their gifts and delete them. The
 * letters belong to the mailbox; the panel keeps only ids and looks each one up again when needed,
 * because a letter can vanish at any time. Every change ends in `refresh`, which rebuilds the list
 * if the ids differ, updates the rows and fills or empties the open page. Claims and deletions are
 * coroutines that mark their letters as pending, refresh, wait for the server, then unmark them
 * and refresh again.
 */
#include "game/news/EmailPanel.h"

#include "engine/widget/Sprite.h"
#include "engine/widget/layout/Grid.h"
#include "game/core/GameValues.h"
#include "game/core/Notices.h"
#include "game/data/ActivityConstant.h"
#include "game/data/Version.h"
#include "game/data/heroes/HeroSkinManager.h"
#include "game/data/props/PropVarDataManger.h"
#include "game/news/PostOffice.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/UIManager.h"
#include "game/ui/heroes/HeroFeast.h"
#include "game/ui/text/LanguageManager.h"
#include "game/ui/tips/TipsManager.h"

static const Registered<EmailPanel> registered{"EmailPanel"};

static LocalEmailManager& mailbox() { return *LocalEmailManager::Instance(); }

Fields EmailPanel::fields() {
    using Me = EmailPanel;
    return Fields{child("emailBg/emailList/ScrowView/mails", &Me::mails_),
                  child("emailBg", &Me::all_),
                  child("emailBg/emailList", &Me::list_),
                  child("emailBg/deleteAllButton", &Me::deleteAllBtn),
                  child("emailBg/ContentBg", &Me::page_),
                  child("emailBg/ContentBg/emailTitle", &Me::emailTitle),
                  child("emailBg/ContentBg/letter", &Me::letter_),
                  child("emailBg/ContentBg/track", &Me::track_),
                  child("emailBg/ContentBg/letter/Content", &Me::emailContent),
                  child("emailBg/ContentBg/letter/RewardBg", &Me::rewardRoot),
                  child("emailBg/ContentBg/stamp", &Me::stamp_),
                  child("emailBg/ContentBg/nothing", &Me::nothing_),
                  child("emailBg/ContentBg/nothing/text", &Me::hint_),
                  child("emailBg/ContentBg/deleteButton", &Me::deleteBtn),
                  child("emailBg/ContentBg/halo", &Me::halo_),
                  child("emailBg/ContentBg/acceptButton", &Me::acceptBtn),
                  child("emailBg/ContentBg/haveAccept", &Me::haveAccept),
                  child("deleteTip", &Me::deleteTip),
                  child("deleteTip/frame/text", &Me::deleteQuestion_),
                  child("TitleBg", &Me::purse_)};
}

/// The letters appear one frame after the panel, so that neither frame takes too long.
void EmailPanel::onBegin() {
    // At this point `curEmails` is still empty, so this hides the list until the delayed `refresh`
    // has filled it.
    layOut();
    ChangeToNoEmailSelect();
    mailbox().changed.add(*this, &EmailPanel::refresh);
    after(Game::stepTime, &EmailPanel::refresh);
}

// The letters

void EmailPanel::InitEmailList() {
    mails_->show(curEmails, [this](Object& cell, int id) {
        EmailUiItem& row = *cell.get<EmailUiItem>();
        row.clicked.add(*this, &EmailPanel::read);
        // The lookup goes by id and not by position, since the mailbox may have changed after
        // `curEmails` was taken from it.
        const EmailItem* mail = mailbox().find(id);
        if (!mail) return;  // the mail was just deleted, and its row will go, too
        row.SetEmailData(*mail);
        row.RefrshEmailUi(*mail, id == reading_);
    });
}

/// Without letters the empty page moves to the middle. The list is hidden until it has rows, so that it appears whole.
void EmailPanel::layOut() {
    // The two checks use different sources on purpose: the mailbox may already hold letters while
    // `curEmails` has none yet. The list is then hidden, but the page stays at its usual place
    // instead of jumping to the middle for one frame.
    const bool isEmpty = mailbox().GetLocalEmail().empty();
    list_->setActive(!curEmails.empty());
    // Moving the common parent by the opposite of the page's offset centres the page: with the
    // page at x = 200, the parent goes to -200.
    const float x = isEmpty ? -page_->transform().position().x : 0;
    all_->transform().setPosition({x, all_->transform().position().y, 0});
}

void EmailPanel::refresh() {
    std::vector<int> ids;
    for (const EmailItem& mail : mailbox().GetLocalEmail()) ids.push_back(mail.id);
    // `ids` is copied into `curEmails`, and the previous list is what gets compared. The rows are
    // rebuilt only if a letter came, went or moved, so marking one as read keeps the scroll
    // position.
    if (std::exchange(curEmails, ids) != ids) {
        InitEmailList();
        mails_->object().getInParents<ScrollView>()->push(vec2(0));  // scrolls back if the list has become shorter
    }
    // Runs even if the ids are unchanged, because the read mark, the selection or a pending
    // deletion may differ. A row whose letter is gone is not redrawn.
    for (EmailUiItem* row : mails_->object().allInChildren<EmailUiItem>()) {
        if (const EmailItem* mail = mailbox().find(row->mail())) row->RefrshEmailUi(*mail, mail->id == reading_);
        row->transform().setAlpha(going_.contains(row->mail()) ? 0.5f : 1);
    }
    deleteAllBtn->setActive(!curEmails.empty());
    layOut();
    const EmailItem* mail = mailbox().find(reading_);
    // A letter that was deleted or has expired while open closes here, which also resets
    // `reading_`.
    mail && !mailbox().isOutOfDate(*mail) ? RefreshEmailContent(*mail) : ChangeToNoEmailSelect();
}

void EmailPanel::read(EmailUiItem& row) {
    // A second click on the open letter must not scroll it back to the top.
    if (reading_ == row.mail()) return;
    reading_ = row.mail();
    mailbox().markRead(reading_);
    refresh();
    // Comes after `refresh`, which has put the new text in place; otherwise the letter would open
    // where the previous one was scrolled to.
    letter_->resetPosition();
}

// The open letter

void EmailPanel::ChangeToNoEmailSelect() {
    reading_ = none;
    // The text and the gift are children of the letter, so they disappear with it and need no line
    // of their own.
    for (const Ref<Object>& part : {deleteBtn, haveAccept, halo_, stamp_, track_}) part->hide();
    for (Component* part : {static_cast<Component*>(emailTitle.get()), static_cast<Component*>(letter_.get()),
                            static_cast<Component*>(acceptBtn.get())})
        part->object().hide();
    nothing_->show();
    hint_->setText(text(curEmails.empty() ? "empty_email_box"_tid : "select_an_email"_tid));
}

void EmailPanel::RefreshEmailContent(const EmailItem& mail) {
    const bool canTake = mail.hasReward && !mail.hasReceive;
    nothing_->hide();
    deleteBtn->show();
    stamp_->show();
    emailTitle->object().show();
    letter_->object().show();
    halo_->setActive(canTake);
    acceptBtn->object().setActive(canTake);
    // Disabled while a claim or a deletion of this letter awaits its answer, so a second click
    // cannot start another claim.
    acceptBtn->setEnabled(!asked_.contains(mail.id) && !going_.contains(mail.id));
    haveAccept->setActive(mail.hasReward && mail.hasReceive);
    emailTitle->setText(mail.title);
    emailContent->setText(mail.content);
    showGift(mail);
}

static std::vector<PropVarDataItem> giftOf(const EmailItem& mail) {
    constexpr std::size_t slots = 4;
    auto props = PropVarDataManger::GetPropItemsFromPropStr(mail.reward);
    // Cuts the gift to the first four props. A shorter gift keeps its size, because `resize` never
    // gets more than the current count.
    props.resize(std::min(props.size(), slots));
    return props;
}
static constexpr std::string_view unknown = "weizhi";  // the icon for props that this version does not know

/// Places the gift below the text, but never higher than below a short one.
void EmailPanel::showGift(const EmailItem& mail) {
    constexpr float large = 115, small = 92, gap = 14, shortText = 136;
    const bool isLong = emailContent->textSize().y > shortText;
    emailContent->setAlign(isLong ? Align::left : Align::centre);
    rewardRoot->setActive(mail.hasReward);
    if (!mail.hasReward) return;
    // With the text at y = 0, a height of 100 counts as 136 and puts the gift at -150, while a
    // height of 200 puts it at -214.
    const float below = emailContent->transform().position().y - std::max(emailContent->textSize().y, shortText) - gap;
    rewardRoot->transform().setPosition({0, below, 0});
    const auto gift = giftOf(mail);
    for (std::size_t i = 0; i < rewardRoot->at("slots").children().size(); ++i) {
        Object& slot = *rewardRoot->at("slots").children()[i];
        slot.setActive(i < gift.size());
        if (i >= gift.size()) continue;
        const PropDicItem prop = gift[i].GetPropDicItem();
        const bool isPiece = prop.propType == ActivityConstant::SKIN_PROP_SP_TYPE;
        const bool isHero = prop.propType == ActivityConstant::SKIN_ROLE_TYPE;
        Sprite& icon = slot.at<Sprite>("Sprite");
        icon.setPicture("{prop_config.propSprite}"_pictures(prop.propSprite));
        icon.setSize(vec2(isPiece || isHero || prop.propSprite == unknown ? large : small));
        slot.at("pieceIcon").setActive(isPiece);
        // Both labels get the number, and the lines below choose which one is seen: pieces use
        // their own, and an unknown prop shows none.
        for (const char* number : {"propNum", "pieceNum"}) slot.at<Label>(number).setNumber(gift[i].propNum);
        slot.at("pieceNum").setActive(isPiece);
        slot.at("propNum").setActive(!isPiece && prop.propSprite != unknown);
    }
    // Must follow the loop, which decides how many slots are active and how large their icons are.
    rewardRoot->at<Grid>("slots").layOut();
}

// Taking the gift

int EmailPanel::CompareVersion(std::string_view version1, std::string_view version2) {
    const auto order = Version(std::string(version1)) <=> Version(std::string(version2));
    // An empty second version gives 1 whatever the first one is, so a letter that names no
    // required version passes the check in `OnClickAccept`.
    return version2.empty() || order > 0 ? 1 : order < 0 ? -1 : 0;
}

static bool isHaveWeiZhi(const EmailItem& mail) {
    return std::ranges::any_of(giftOf(mail),
                               [](const auto& one) { return one.GetPropDicItem().propSprite == unknown; });
}

void EmailPanel::OnClickAccept() {
    const EmailItem* mail = mailbox().find(reading_);
    if (!mail || !hasNetwork()) return;
    // Refuses before asking the server if this client cannot show one of the props or is older
    // than the letter demands. The server can still answer `oldVersion`, which `GetReward`
    // handles.
    if (isHaveWeiZhi(*mail) || CompareVersion(DeviceHelper::getVersionName(), mail->lastGetRewardVersion) < 0)
        return tellPlayer("email_reward_update_client"_tid);
    run(GetReward(mail->id));
}

// Takes the id and not the letter, because the letter may be gone from the mailbox by the time the
// answer arrives.
Routine EmailPanel::GetReward(int mail) {
    asked_.insert(mail);
    refresh();
    const auto gift = co_await PostOffice::claimGift(mail);
    // Unmarked before the answer is examined, so that the button works again after a failure, too.
    asked_.erase(mail);
    refresh();
    if (gift.code == PostOffice::noMail) co_return tellPlayer("email_not_exist"_tid);
    if (gift.code == PostOffice::oldVersion) co_return tellPlayer("email_reward_update_client"_tid);
    if (gift.code == PostOffice::noGift) co_return tellPlayer("reward_not_exist"_tid);
    // The specific codes come first; whatever else failed ends here as a missing answer.
    if (!gift) co_return tellNoAnswer();
    // Over the title, which the list shows, too: the player may already want to take the next letter's gift.
    const Transform& tips = GameValues::Instance()->UITipsPanel->transform();
    TipsManager::Instance()->showTipOnce(text("get_email_reward_success"_tid),
                                         tips.toLocal(emailTitle->transform().worldPosition()));
    // Shows what the server says it has given, not what the letter promised.
    showWon(gift->changeValue);
}

void EmailPanel::showWon(std::string_view gift) const {
    for (const PropVarDataItem& won : PropVarDataManger::GetPropItemsFromPropStr(gift)) {
        // The props fly from the mark of the accepted gift. If the player has meanwhile opened a
        // letter without that mark, they start from the panel itself.
        purse_->gain(won.propId, won.propNum, haveAccept->isShown() ? *haveAccept : object());
        const bool isHero = won.GetPropDicItem().propType == ActivityConstant::SKIN_ROLE_TYPE;
        const HeroSkinNexusItem* hero = isHero ? HeroSkinManager::Instance()->getSkinNexus(won.propId) : nullptr;
        if (hero && hero->_new) HeroFeast::celebrate(won.propId);  // not one that the player already had
    }
}

// Deleting

void EmailPanel::OnClickDelete() {
    if (reading_ != none) askToDelete({reading_}, "whether_delete_this_email"_tid);
}

void EmailPanel::OnClickDeleteAll() {
    if (!curEmails.empty()) askToDelete(curEmails, "whether_delete_all_emails"_tid);
}

void EmailPanel::askToDelete(std::vector<int> mails, TextId question) {
    // The ids are fixed when the question appears, so a letter that arrives while it is open is
    // not deleted along with the others.
    deletes_ = std::move(mails);
    deleteQuestion_->setText(text(question));
    deleteTip->show();
}

void EmailPanel::OnClickSureDelete() {
    // Without a network the question stays open and `deletes_` is kept, so the player can confirm
    // again.
    if (!hasNetwork()) return;
    deleteTip->hide();
    run(DeleteEmail(std::exchange(deletes_, {})));
}

// The ids are taken by value: they live in the coroutine and are still there after the wait,
// whatever happens to `deletes_` meanwhile.
Routine EmailPanel::DeleteEmail(std::vector<int> mails) {
    going_.insert(mails.begin(), mails.end());
    refresh();
    const bool isRemoved = co_await PostOffice::Instance()->remove(mails);
    // Done on failure as well, which gives the surviving rows their full colour back and enables
    // the gift button again.
    for (const int mail : mails) going_.erase(mail);
    refresh();
    if (!isRemoved) tellNoAnswer();
}

void EmailPanel::CloseThis() {
    UIManager::close(*this);
    mailbox().TrySyncNewEamil();
}
