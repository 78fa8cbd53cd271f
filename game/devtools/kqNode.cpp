/*
 * Runs the developers' panel from a constant table of pages, in which a button is a text, an
 * action and a function for a changing text. Two indices hold the state: functionTypeIndex picks
 * the open page, and curPageIndex the part of the list on display. Clicks in the list change an
 * index and redraw, while clicks on the four tool buttons look up the open page and run its
 * action. onBegin connects the buttons and starts the timer that renews the report.
 */
#include "game/devtools/kqNode.h"

#include <algorithm>

#include "engine/net/Get.h"
#include "game/combat/Flight.h"
#include "game/core/Settings.h"
#include "game/data/sync/AccountSync.h"
#include "game/devtools/KqConfig.h"
#include "game/devtools/KqCreateTestUser.h"
#include "game/devtools/KqTools_ClearAllData.h"
#include "game/devtools/SwitchFiles.h"
#include "game/devtools/tell.h"
#include "game/match/online/BattleManager.h"
#include "game/net/ProtocolDataManage.h"
#include "game/net/battle/KqNetData.h"
#include "game/net/battle/KqNetLogic.h"
#include "game/platform/AdsManager.h"
#include "game/platform/KqOptimization.h"
#include "game/platform/KqTK.h"
#include "game/platform/channels/KqChannelCdnSupportManager.h"

static const Registered<kqNode> registered{"kqNode"};

Fields kqNode::fields() {
    return Fields{field("funTypeLbl", &kqNode::funTypeLbl_),
                  field("isLoopLogic", &kqNode::isLoopLogic_),
                  field("ADScene", &kqNode::adScene_),
                  child("testLogin", &kqNode::testButton_),
                  child("testLogin/functionList", &kqNode::list_),
                  child("bg", &kqNode::lblBg_),
                  child("bg/view/Label", &kqNode::lbl_),
                  child("buttongroup", &kqNode::groupOb_)};
}

// The pages

namespace {

/// A button on a page. Its text may change with each click. A button without a text is hidden.
struct Tool {
    // nullptr and "" differ: nullptr hides the button, while "" keeps it visible for a text that
    // comes from value.
    const char* text = nullptr;
    void (*press)(kqNode&) = nullptr;
    std::string (*value)() = nullptr;
};

// Tools left out of a page's braces are value-initialised, so a page with two entries shows two
// buttons.
struct Page {
    std::string_view name;
    std::array<Tool, 4> tools;
};

void showAd(kqNode&) { AdsManager::Instance()->ShowInterstitial(); }

// Returns a reference, so that += in the table changes the shared value itself.
int& beamTime() { return BeamTest::shared().TEST_JI_GUANG_QIANG_TIME; }

/// Converts a record to text and back.
void testJson(kqNode&) {
    // The second message appears only if decoding succeeds, so its absence shows that the text
    // could not be read back.
    const std::string json = record::encode(TestJsonItem{"aaaa", "kqname"});
    tell(json);
    if (const auto item = record::decode<TestJsonItem>(json)) item->printMessage();
}

// The order counts: a page's position is its index, and reportPage refers to "协议" by position. A
// page inserted before it would need a new reportPage.
constexpr Page pages[]{
    {"功能", {}},  // shown while no page is open
    {"协议", {{{"开始", showAd}, {"停止"}, {"透明", [](kqNode& panel) { panel.changeAlpha(); }}, {"reporter"}}}},
    {"帐号",
     {{{"加1", [](kqNode&) { KqCreateTestUser::setTestUserIDNext(); }},
       {"减1", [](kqNode&) { KqCreateTestUser::SetTestUserIDFront(); }},
       {"", nullptr, KqCreateTestUser::getTestUserIDOfString}}}},
    {"技能",
     {{{"加5", [](kqNode&) { beamTime() += 5; }},
       {"减5", [](kqNode&) { beamTime() -= 5; }},
       {"", nullptr, [] { return std::to_string(beamTime()); }}}}},
    {"统计",
     {{{"定单", [](kqNode& panel) { panel.order(KqTK::payBuyOfProductId); }},
       {"购买", [](kqNode& panel) { panel.order(KqTK::payBuyOfProductIdOfTest); }}}}},
    {"广告",
     {{{"获取", showAd},
       {"插屏", showAd},
       {"显示", [](kqNode& panel) { panel.showAds(true); }},
       {"隐藏", [](kqNode& panel) { panel.showAds(false); }}}}},
    {"测广告", {{{"信息"}, {"是否可播"}, {"java信息"}}}},
    {"测pyxo", {{{"产生事件"}}}},
    {"cdn",
     {{{"访问1 ", [](kqNode& panel) { panel.fetch(); }},
       {"读json ", testJson},
       {"写json ", [](kqNode&) { KqConfigItem().toFile(); }},
       {"写cdn ", [](kqNode&) { SwitchFiles::WriteCdnConfigFile(); }}}}},
    {"5v5", {{{"发送 ", [](kqNode&) { BattleManager::testUploadBattleResult(); }}}}},
    {"battle",
     {{{"减", [](kqNode&) { KqNetLogic::Instance().subNum(); }},
       {"加", [](kqNode&) { KqNetLogic::Instance().addNum(); }},
       {"", nullptr, [] { return std::to_string(KqNetLogic::Instance().MAX_BREAK_NUM); }},
       {"信息", [](kqNode&) { tell(KqNetData::getInstance().getMessage()); }}}}},
    {"协议63",
     {{{"", [](kqNode&) { KqOptimization::SetSendProtocol63(!KqOptimization::IsSendProtocol63()); },
        [] { return std::string(KqOptimization::IsSendProtocol63() ? "发63" : "不发63"); }},
       {"主动63", [](kqNode&) { AccountSync::Instance()->loadConfig(); }},
       {"主动40", [](kqNode&) { AccountSync::Instance()->syncUserData(); }},
       {"信息"}}}},
    {"清缓存",
     {{{"配置", [](kqNode&) { KqTools_ClearAllData::ClearGameConfig(); }},
       {"皮肤", [](kqNode&) { KqTools_ClearAllData::clearSkin(); }}}}},
};

constexpr int onePageCount = 6;  // in the list of pages
constexpr int reportPage = 1;

std::string numbered(std::string_view name, int number) { return std::string(name) + std::to_string(number); }

}  // namespace

void kqNode::onBegin() {
    constexpr float loopTime = 10;
    KqChannelCdnSupportManager::Instance()->getChannelList();
    testButton_->clicked.add(*this, &kqNode::testButtonLogic);
    for (Object* button : list_->children())
        if (Button* entry = button->get<Button>()) entry->clicked.add(*this, &kqNode::funPageFun);
    // Each handler captures i by value, to keep its own number after the loop has moved on. Tool 0
    // belongs to the object "fun1".
    for (int i = 0; i < 4; ++i)
        groupOb_->at<Button>(numbered("fun", i + 1)).clicked.add(*this, [this, i](Object&) { funLogic(i); });
    every(loopTime, loopTime, &kqNode::loopUpdateLogic);
    refresh();
}

// Leaves functionTypeIndex alone, so a page that was open returns when the panel is shown again.
// At index 0 the page has no tools, and no tool button appears.
void kqNode::testButtonLogic() {
    showFun_ = !showFun_;
    groupOb_->setActive(showFun_);
    list_->setActive(showFun_);
    refreshPageInfo();
    refreshAllBtn();
}

/// The first six buttons open a page; below them are the buttons for the previous list, closing and the next list.
void kqNode::funPageFun(const Object& button) {
    constexpr int back = 7, close = 8, on = 9;
    constexpr int listPages = (static_cast<int>(std::size(pages)) + onePageCount - 1) / onePageCount;
    // The number is the last character of the object's name, so the names of list buttons must end
    // in a single digit: "fun3" gives 3.
    const int number = button.name().back() - '0';
    if (number == back || number == on) {
        curPageIndex = std::clamp(curPageIndex + (number == on ? 1 : -1), 0, listPages - 1);
        return refreshPageInfo();
    }
    // Button 2 on the second list, where curPageIndex is 1, gives 2 + 6 * 1 = 8, the page "cdn".
    const int chosen = number == close ? 0 : number + onePageCount * curPageIndex;
    // Keeps the index within the table, because refreshAllBtn uses it unchecked.
    if (chosen >= std::ssize(pages)) return;
    functionTypeIndex = chosen;
    if (number == close) showFun_ = false;
    refresh();
}

void kqNode::refresh() {
    const bool isOpen = functionTypeIndex != 0;
    lblBg_->object().setActive(functionTypeIndex == reportPage);
    groupOb_->setActive(isOpen);
    list_->setActive(isOpen);
    refreshPageInfo();
    refreshAllBtn();
    tell("逻辑完成");
}

void kqNode::refreshPageInfo() {
    // Counts from 1, so page 0 is never offered. Places past the end get an empty text, which also
    // removes a name left from another list.
    for (int i = 1; i <= onePageCount; ++i) {
        const int page = onePageCount * curPageIndex + i;
        const bool isThere = page < std::ssize(pages);
        list_->at<Label>(numbered("fun", i) + "/Label").setText(isThere ? pages[page].name : "");
    }
}

void kqNode::refreshAllBtn() {
    const Page& page = pages[functionTypeIndex];
    funTypeLbl_->setText(page.name);
    for (int i = 0; i < 4; ++i) {
        const Tool& tool = page.tools[static_cast<std::size_t>(i)];
        // A value wins over a text. setButtonLbl also shows the button, so the line that hides
        // unused ones has to follow it.
        setButtonLbl(i, tool.value ? tool.value() : tool.text ? tool.text : "");
        groupOb_->at(numbered("fun", i + 1)).setActive(tool.text != nullptr);
    }
}

void kqNode::setButtonLbl(int button, std::string_view text) {
    Object& shown = groupOb_->at(numbered("fun", button + 1));
    shown.at<Label>("Label").setText(text);
    shown.show();
}

void kqNode::funLogic(int button) {
    const Page& page = pages[functionTypeIndex];
    if (const Tool& tool = page.tools[static_cast<std::size_t>(button)]; tool.press) tool.press(*this);
    // An action can change the text of another button, as "加5" does with the third one, so the
    // whole page is redrawn. Pages without a value are left alone, or the text that order writes
    // on the third button would vanish at once.
    if (std::ranges::any_of(page.tools, [](const Tool& tool) { return tool.value != nullptr; })) refreshAllBtn();
}

// Actions on the panel itself

void kqNode::changeAlpha() {
    constexpr float alphaValue = 0.7f;
    // The exact comparison works because this method itself sets 1. A tint with another alpha goes
    // to 1 first.
    lblBg_->setTint(Colour::hex(0, lblBg_->tint().a == 1 ? alphaValue : 1));
}

void kqNode::order(void (*pay)(std::string_view orderId, std::string_view productId)) {
    // The third button has no tool on the page "统计" and stays hidden until setButtonLbl shows it.
    // After the first order, sent as "1", it reads "2:1".
    constexpr int shownOn = 2;
    pay(std::to_string(orderIndex_++), "gold_skins_trial_card");
    setButtonLbl(shownOn, std::to_string(orderIndex_) + ":" + std::to_string(successOrderIndex_));
}

Routine kqNode::fetchConfiguration() {
    const std::string address = Settings::shared().text("test configuration");
    tell("cdnLogic");
    tell("URLLogic读取地址" + address);
    // The request lives in the coroutine's frame, so it survives the wait below.
    Get file(address);
    co_await file;
    const std::string text = file.reply().body;
    // An empty body ends the routine before KqConfigManager sees it, and only the two messages
    // above are logged.
    if (text.empty()) co_return;
    KqConfigManager::Check(text);
    tell(text);
}

void kqNode::loopUpdateLogic() {
    // The timer goes on in either case; this test saves rebuilding the text while the option is
    // off or the buttons are hidden.
    if (!isLoopLogic_ || !groupOb_->isShown()) return;
    tell("更新");
    lbl_->setText(ProtocolDataManage::printMessage());
}
