/*
 * Shows the notices that NetForNotice has stored as a row of tabs, with the sheet of the chosen
 * one beside them. onBegin fills the tabs and switches the first one on. The listener that addTab
 * hangs on a tab then calls InitNoticeTabContent, which replaces the sheet held in currentContent.
 * The purse is apart from that path: PlayFlyAnim shows it and a timer hides it.
 * JumpToConcretePanel is static and touches none of this state.
 */
#include "game/news/UINoticePanel.h"

#include <algorithm>

#include "engine/object/Template.h"
#include "engine/widget/Dismiss.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/controls/Toggle.h"
#include "game/data/news/NetForNotice.h"
#include "game/match/Entrance.h"
#include "game/news/Caption.h"
#include "game/news/NoticeSheet.h"
#include "game/news/UINoticeActivePanel.h"
#include "game/ui/Promotions.h"
#include "game/ui/UIManager.h"
#include "game/ui/shop/PhoneShop.h"

static const Registered<UINoticePanel> registered{"UINoticePanel"};

Fields UINoticePanel::fields() {
    // The tabs lie inside the signpost, and the sheet's container inside the board, so hiding or
    // moving the outer object takes the inner one along. currentContent has no path here because
    // its object is only copied in when a tab opens.
    return Fields{child("signpost/view/tabs", &UINoticePanel::tabs_),
                  child("signpost", &UINoticePanel::post_),
                  child("board", &UINoticePanel::board_),
                  child("board/notice", &UINoticePanel::scaleContainer),
                  child("board/nothing", &UINoticePanel::nothing_),
                  child("purse", &UINoticePanel::coinAndDiamondObj),
                  child("corner", &UINoticePanel::corner_)};
}

void UINoticePanel::onBegin() {
    // A list that was not stored counts as an empty one, so both cases show the same "nothing"
    // sheet.
    const auto singleNoticeList = NetForNotice::stored().tabs.value_or(std::vector<SingleNoticePanelData>());
    nothing_->setActive(singleNoticeList.empty());
    post_->setActive(!singleNoticeList.empty());
    corner_->setActive(!singleNoticeList.empty());  // the empty sheet has its own button home
    // The signpost is hidden now, so the board moves to x 0 and keeps its height.
    if (singleNoticeList.empty()) board_->transform().setPosition({0, board_->transform().position().y, 0});
    tabs_->show(singleNoticeList, [this](Object& cell, const SingleNoticePanelData& notice) { addTab(cell, notice); });
    // This has to follow show(): addTab has hung the listener on the cell by then, and switching
    // the tab on is what opens the first sheet.
    if (!singleNoticeList.empty()) tabs_->cell(0)->get<Toggle>()->setOn(true);
}

void UINoticePanel::addTab(Object& cell, const SingleNoticePanelData& notice) {
    // The scroll stands for text and also for a type that is not known here.
    const PictureName icon = notice.tabType == SingleNoticePanelData::gifts     ? "gift"_picture
                             : notice.tabType == SingleNoticePanelData::picture ? "framed_picture"_picture
                                                                                : "scroll"_picture;
    cell.at<Sprite>("icon").setPicture(icon);
    caption(cell.at<Label>("Label_Confirm"), notice.tabDocName);
    // The notice is captured by value because the list in onBegin is local and gone by the time a
    // player taps a tab.
    cell.get<Toggle>()->changed.add(*this, [this, notice, &cell](bool isOpen) {
        constexpr Colour white, brown = Colour::hex(0x6b4420);
        cell.at<Label>("Label_Confirm").setTint(isOpen ? white : brown);
        cell.at<Label>("Label_Confirm").setOutline(isOpen ? 1.5f : 0);
        // A tab that is switched off changes only its own look. The tab that is switched on
        // replaces the sheet, so it does not matter which of the two is told first.
        if (isOpen) InitNoticeTabContent(notice);
    });
}

/// Fades the old sheet out, and unfolds the new one below its pins.
void UINoticePanel::InitNoticeTabContent(const SingleNoticePanelData& notice) {
    // The first tab finds no sheet to dismiss.
    if (currentContent) dismiss(*currentContent);
    // Until pinUp has run, currentContent still refers to the old sheet, so the content may be
    // filled in only afterwards.
    const auto pinUp = [&](TemplateName sheet) {
        currentContent = game().part<Templates>().copy(sheet, scaleContainer.get());
        currentContent->at<Label>("title").setText(notice.subDocName);
    };
    if (notice.tabType == SingleNoticePanelData::gifts) {
        pinUp("prefab/news/Gifts"_template);
        // A notice without its content still opens, with its title and an empty AnnounceActive;
        // the other sheets do the same with AnnounceContent.
        currentContent->get<UINoticeActivePanel>()->show(notice.id, notice.announceActive.value_or(AnnounceActive()));
    } else if (notice.tabType == SingleNoticePanelData::picture || notice.tabType == SingleNoticePanelData::text) {
        const bool isPicture = notice.tabType == SingleNoticePanelData::picture;
        pinUp(isPicture ? "prefab/news/Picture"_template : "prefab/news/Text"_template);
        currentContent->get<NoticeSheet>()->show(notice.announceContent.value_or(AnnounceContent()));
    }
}

// The purse

void UINoticePanel::PlayFlyAnim(int prop, int count, const Object& from) {
    constexpr float enough = 4;
    coinAndDiamondObj->object().show();
    coinAndDiamondObj->gain(prop, count, from);
    // Gifts claimed in quick succession share one timer, which starts anew with the latest. With
    // gifts at 0 and 3 seconds the purse hides at 7; without the cancel, the first timer would
    // hide it at 4, in the middle of the second gift.
    cancel(&UINoticePanel::hidePurse);
    after(enough, &UINoticePanel::hidePurse);
}

void UINoticePanel::hidePurse() { coinAndDiamondObj->object().hide(); }

// Ways to leave the panel

namespace {
// Makes a function without parameters out of a panel's type, so that it fits into the table of
// plain function pointers below.
template <UIType type>
void openPanel() {
    UIManager::CreateUI(type);
}
void enterTeam5v5() {
    // Without UI_Start nothing is started, and the jump ends with the board closed.
    if (UIManager::GetUI(UI_Start)) Entrance::find("Team5v5")->start();
}
void enterParty() { Entrance::find("TeamBattle")->start(); }
void openFirstCharge() { Promotions::Instance()->openFirstCharge(); }
void openHeroSale() { PhoneShop::open(UI_BuyHeroPanel); }
}  // namespace

void UINoticePanel::JumpToConcretePanel(std::string_view key) {
    // Keys are compared exactly, including upper and lower case, and several may share a way, as
    // "Hero" and "PWhero" do.
    static constexpr std::pair<std::string_view, void (*)()> ways[]{{"Hero", openPanel<UI_ChooseHeroPanel>},
                                                                    {"PWhero", openPanel<UI_ChooseHeroPanel>},
                                                                    {"5v5", enterTeam5v5},
                                                                    {"Team", enterParty},
                                                                    {"FirstCharge", openFirstCharge},
                                                                    {"Gold", openPanel<UI_GlodCoinStore>},
                                                                    {"Diamond_1", openPanel<UI_DiamondStore>},
                                                                    {"Diamond_2", openPanel<UI_DiamondStore>},
                                                                    {"SummerHero", openHeroSale}};
    // The board closes before the key is looked up, so an unknown key closes it too and then opens
    // nothing.
    UIManager::PopUI();
    const auto* way = std::ranges::find(ways, key, &std::pair<std::string_view, void (*)()>::first);
    if (way != std::end(ways)) way->second();
}
