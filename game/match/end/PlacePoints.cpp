#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "game/activities/Festival.h"
#include "game/data/ActivityConstant.h"
#include "game/match/end/Earnings.h"
#include "game/net/battle/NetDataCache.h"

namespace {

/// While a festival counts timed matches, shows on the board how many points each place earns. The last line is the
/// player's own.
class PlacePoints final : public Component {
public:
    static auto fields() { return Fields{field("rows", &PlacePoints::rows_)}; }

    void onCreate() override {
        const Festival* festival = Festival::counting(ActivityConstant::MATCH_TIME_ID);
        const bool isOn = festival && festival->isOnTimedBoard;
        int place = 0;
        for (Object* row : rows_->children()) {
            Object& points = row->at("points");
            points.setActive(isOn);
            if (!isOn) continue;
            points.at<Sprite>("scoreSprite").setPicture(festival->medal);
            own_ = Ref<Label>(&points.at<Label>("scoreLabel"));
            own_->setNumber(Earnings::pointsOfPlace(++place));
        }
    }
    void onFrame() override {
        if (own_) own_->setNumber(Earnings::pointsOfPlace(NetDataCache::Instance()->getOwnRank().rank));
    }

private:
    Ref<Object> rows_;
    Ref<Label> own_;
};
const Registered<PlacePoints> registered{"PlacePoints"};

}  // namespace
