/*
 * Shows an event on the notice board: an icon, lines of text and a row of gifts.
 * UINoticeActivePanel::show creates a UINoticeAwardItem for each award, and each item asks the
 * server by itself whether its gift was taken. A tap claims the gift with the same kind of
 * question. Whenever an item changes its button, it calls back showNext, so that the first gift
 * still open stands out.
 */
#include "game/news/UINoticeActivePanel.h"

#include "engine/object/Template.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/layout/Grid.h"
#include "game/data/ActivityConstant.h"
#include "game/data/Rewards.h"
#include "game/data/UserDataManager.h"
#include "game/net/NetManager.h"
#include "game/news/UINoticePanel.h"
#include "game/ui/Asking.h"
#include "game/ui/NoAnswer.h"

static const Registered<UINoticeAwardItem> registeredItem{"UINoticeAwardItem"};
static const Registered<UINoticeActivePanel> registered{"UINoticeActivePanel"};

// The lines

Fields UINoticeActivePanel::fields() {
    return Fields{child("view/icon", &UINoticeActivePanel::icon), child("view/lines", &UINoticeActivePanel::lines_),
                  child("view/gifts", &UINoticeActivePanel::gridObj)};
}

/// Places the lines below each other, whatever their length, and the gifts below them.
void UINoticeActivePanel::show(int tab, const AnnounceActive& activity) {
    constexpr float gap = 6, beforeGifts = 14;
    icon->setActive(activity.icon == AnnounceActive::megaphone || activity.icon == AnnounceActive::parcel);
    icon->get<Sprite>()->setPicture(activity.icon == AnnounceActive::megaphone ? "laba"_picture : "lihe"_picture);
    float below = 0;
    for (std::size_t i = 0; i < lines_->children().size(); ++i) {
        Object& line = *lines_->children()[i];
        line.setActive(i < activity.docNames.size());
        if (!line.isActive()) continue;
        Label& text = *line.get<Label>();
        // The text must be set before textSize() is read, because the next line's position depends
        // on its height.
        text.setText(activity.docNames[i]);
        line.transform().setPosition({0, below, 0});
        below -= text.textSize().y + gap;
    }
    Transform& gifts = gridObj->transform();
    // The gifts clear both the lines and the icon: with below at -26 and an icon 60 high they move
    // by -74. The move adds to their present position and the loop appends awards, so show()
    // expects a freshly made panel.
    gifts.setPosition(gifts.position() + vec3(0, std::min(below, -icon->get<Sprite>()->size().y) - beforeGifts, 0));
    for (const AnnounceActiveType& award : activity.announceActiveTypes)
        game()
            .part<Templates>()
            .copy("prefab/news/Award"_template, gridObj.get())
            ->get<UINoticeAwardItem>()
            ->Init(tab, activity.id, award);
    gridObj->get<Grid>()->layOut();
    showNext();
}

// Paints the first button that is still active orange and the later ones green. Gifts already
// taken have no active button and are passed over.
void UINoticeActivePanel::showNext() {
    bool isNext = true;
    for (const Object* gift : gridObj->children()) {
        const Object& take = gift->at("take");
        if (!take.isActive()) continue;
        take.get<Sprite>()->setPicture(isNext ? "button_orange"_picture : "button_green"_picture);
        const Colour shade = Colour::hex(isNext ? 0xb45c00 : 0x23822c);
        take.at<Label>("text").setShadowColour(shade);
        take.at<Label>("text").setOutlineColour(shade);
        isNext = false;
    }
}

// A gift

/// What the player got for a claim.
struct UINoticeAwardItem::NoticeReceiveData {
    int coin = 0, diamond = 0;
    int actBussId = 0, tabId = 0;
    WIRE(coin, diamond, actBussId, tabId)
};

struct UINoticeAwardItem::Question {
    int actBussId, userId;
    std::string labelType;
    int bussId;
    std::string clientVersion, deviceId;
    int type, tabId;
    WIRE(actBussId, userId, labelType, bussId, clientVersion, deviceId, type, tabId)
};

// The values are matched to the fields of Question by position, so both orders must change
// together. The award's id travels as actBussId and the activity's id as bussId; only type tells a
// look from a claim.
UINoticeAwardItem::Question UINoticeAwardItem::question(Asks what) const {
    return {
        id_,    Player::shared().id, "3", bussId_, DeviceHelper::getVersionName(), DeviceHelper::getDeviceId(), what,
        panelId};
}

Fields UINoticeAwardItem::fields() {
    return Fields{child("goods", &UINoticeAwardItem::itemList), child("take", &UINoticeAwardItem::receiveBtnObj),
                  child("taken", &UINoticeAwardItem::haveReceiveBtnObj)};
}

void UINoticeAwardItem::Init(int tab, int activity, const AnnounceActiveType& award) {
    panelId = tab;
    bussId_ = activity;
    id_ = award.id;
    // The two lists are paired by index, and the shorter one decides: three types with two numbers
    // fill two slots.
    const std::size_t count = std::min(award.rewardTypes.size(), award.rewardNums.size());
    for (std::size_t i = 0; i < itemList->children().size(); ++i) {
        Object& slot = *itemList->children()[i];
        slot.setActive(i < count);
        if (i >= count) continue;
        const int type = award.rewardTypes[i];
        slot.at<Sprite>("icon").setPicture(type == AnnounceActiveType::coins ? "gold"_picture : "diamond"_picture);
        // A type that is neither coins nor diamonds hides the icon, but its number still shows.
        slot.at("icon").setActive(type == AnnounceActiveType::coins || type == AnnounceActiveType::diamonds);
        slot.at<Label>("number").setNumber(award.rewardNums[i]);
    }
    run(look());
}

/// Asks the server whether the gift was taken before. A refusal is a normal answer here, so it is not logged as an
/// error.
Routine UINoticeAwardItem::look() {
    const Asking asked(*receiveBtnObj);
    // Turns the callback of call() into something the routine can wait for. The answer is kept
    // whole because look() needs its code.
    Later<Answer<Nothing>> state;
    NetManager::Instance()->call(NetConfig::HttpTaskType_NewNoticeReward, record::encode(question(forState)),
                                 [tell = state.teller()](const NetData& reply) { tell(Answer<Nothing>(reply)); });
    const auto answer = co_await state;
    if (answer.code == isTaken) ShowButton(true);
    // All gifts of an event hear that it is over, and the first one says so.
    if (answer.code == isOver && object().parent()->children().front() == &object())
        tellPlayer("board_expired_tips"_tid);
}

Routine UINoticeAwardItem::claimIt() {
    if (!hasNetwork()) co_return;
    const Asking asked(*receiveBtnObj);
    // Built before the wait and kept in the routine until the answer is in.
    const Question wanted = question(forGift);
    const auto gift = co_await claim<NoticeReceiveData>(NetConfig::HttpTaskType_NewNoticeReward, wanted,
                                                        [](const NoticeReceiveData& paid) {
                                                            profile().receiveCoins(paid.coin);
                                                            profile().receiveDiamonds(paid.diamond);
                                                        });
    if (gift.code == isOver) co_return tellPlayer("board_expired_tips"_tid);
    // A gift that was already taken is no failure: the button changes as after a success, but gift
    // is empty, so nothing flies below.
    if (!gift && gift.code != isTaken) co_return tellNoAnswer();
    ShowButton(true);
    UINoticePanel* board = gift ? object().getInParents<UINoticePanel>() : nullptr;
    if (!board) co_return;
    // An amount of 0 gets no animation. A gift of 100 coins and 0 diamonds sends off coins only.
    for (const auto& [prop, count] : {std::pair(ActivityConstant::PROP_COIN_ID, gift->coin),
                                      std::pair(ActivityConstant::PROP_DIAMOND_ID, gift->diamond)})
        if (count > 0) board->PlayFlyAnim(prop, count, *itemList);
}

void UINoticeAwardItem::ShowButton(bool isReceive) {
    receiveBtnObj->object().setActive(!isReceive);
    haveReceiveBtnObj->setActive(isReceive);
    itemList->transform().setAlpha(isReceive ? 0.5f : 1);
    // Comes after the button is switched, since showNext goes by which buttons are active. When
    // the first of three gifts is taken, the second turns orange.
    if (UINoticeActivePanel* all = object().getInParents<UINoticeActivePanel>()) all->showNext();
}
