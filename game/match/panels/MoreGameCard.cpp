/*
 * Fills the card once, when the result opens, from JSON that the device layer supplies. If no card
 * may be shown, the object is hidden and no timer starts. Otherwise a timer slides the two lines
 * in turn, and a tap passes the parsed data back to the device layer.
 */
#include "engine/motion/Tween.h"
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/InnerPushManager.h"

namespace {

/// Now and then shows a card for another game of the maker on the result. Its two lines take turns.
class MoreGameCard final : public Component {
public:
    static auto fields() {
        using Me = MoreGameCard;
        return Fields{child("card", &Me::obj_moreGame), child("card/icon", &Me::icon_),
                      child("card/lines/Label_info", &Me::shown_), child("card/lines/Label_info2", &Me::next_)};
    }
    static auto actions() { return Actions{action("more", &MoreGameCard::innerPushGameClick)}; }

    void onCreate() override {
        // The card's data is read only when the push manager agrees, since `&&` stops at the first
        // false.
        const bool mayShow = InnerPushManager::Instance()->isCanShowResultInnerPush() && takeCard();
        obj_moreGame->setActive(mayShow);
        if (!mayShow) return;
        icon_->setFile(innerPushData_.icon_image_path);
        shown_->setText(innerPushData_.title);
        next_->setText(innerPushData_.subtitle);
        place(*next_, -apart);
        constexpr float rest = 2;
        // The first change comes after 2 seconds, the next ones every 2.5: half a second of
        // sliding, then 2 of rest.
        every(rest, rest + way, &MoreGameCard::takeTurns);
    }

private:
    static constexpr float apart = 55, way = 0.5f;

    /// A game that the player already has is not offered.
    bool takeCard() {
        const auto json = record::parse(DeviceHelper::getResultInnerCardData());
        if (!json || !record::isObject(*json)) return false;
        record::readWhatFits(*json, innerPushData_);
        return !DeviceHelper::isAppExsit(innerPushData_.pkg_name) &&
               !DeviceHelper::isApplicationExsit(innerPushData_.getJsonString());
    }
    static void place(const Label& line, float height) { line.transform().setPosition({0, height, 0}); }
    void takeTurns() {
        moveTo(shown_->object(), {0, apart, 0}, way);
        // The line that left last time still stands at 55, so it must go back to -55 to enter from
        // below again. The swap then makes it the shown one.
        place(*next_, -apart);
        moveTo(next_->object(), vec3(0), way);
        std::swap(shown_, next_);
    }
    void innerPushGameClick() { DeviceHelper::clickResultInnerCard(innerPushData_.getJsonString()); }

    innerPushGameData innerPushData_;
    Ref<Object> obj_moreGame;
    Ref<Sprite> icon_;
    Ref<Label> shown_, next_;
};
const Registered<MoreGameCard> registered{"MoreGameCard"};

}  // namespace
