#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "game/activities/AllActivityVarSystem.h"
#include "game/match/panels/UIRoomOverController.h"
#include "game/net/battle/NetDataCache.h"

namespace {

/// While a festival counts timed matches: the points that each place earns stand beside it on the board. The last line
/// is the player's own.
class PlacePoints final : public Component {
public:
    static auto fields() { return Fields{field("rows", &PlacePoints::rows_)}; }

    void onCreate() override {
        const AllActivityVarItem& festival =
            AllActivityVarSystem::Instance()->GetAllActivityVarItemOfActivityGameType(ActivityConstant::MATCH_TIME_ID);
        const bool isWeekend = festival.activityId == ActivityConstant::WEEKEND_ACTIVITY_TYPE;
        const bool isOn =
            festival.IsActivityOpen() && (isWeekend || festival.activityId == ActivityConstant::DOUBLE_ACTIVITY_TYPE);
        int place = 0;
        for (Object* row : rows_->children()) {
            Object& points = row->at("points");
            points.setActive(isOn);
            points.at<Sprite>("scoreSprite").setPicture(isWeekend ? "601"_picture : "602"_picture);
            points.at<Label>("scoreLabel").setNumber(UIRoomOverController::pointsOf(++place));
            if (isOn) own_ = points.at<Label>("scoreLabel");
        }
    }
    void onFrame() override {
        if (own_) own_->setNumber(UIRoomOverController::pointsOf(NetDataCache::Instance()->getOwnRank().rank));
    }

private:
    Ref<Object> rows_;
    Ref<Label> own_;
};
const Registered<PlacePoints> registered{"PlacePoints"};

}  // namespace
