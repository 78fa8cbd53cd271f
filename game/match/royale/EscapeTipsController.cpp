#include "engine/widget/Label.h"
#include "engine/widget/Tweens.h"
#include "game/core/text/Fill.h"
#include "game/match/boards/MiniMapManager.h"
#include "game/net/battle/EscapeConfig.h"
#include "game/net/online/Royale.h"
#include "game/net/online/Whereabouts.h"
#include "game/ui/text/LanguageManager.h"

namespace {

/// Warns of the gas: says how long it will still wait, or that it is coming. The small map shows what will be safe.
class EscapeTipsController final : public Component {
public:
    static auto fields() {
        return Fields{child(".", &EscapeTipsController::label_), child(".", &EscapeTipsController::tween_)};
    }

    void onBegin() override {
        constexpr float often = 0.5f;
        colour_ = label_->tint();
        every(0, often, &EscapeTipsController::refreshCurrentTipsString);
    }

private:
    void refreshCurrentTipsString();
    void show(const std::string& warning, bool isUrgent);

    Ref<Label> label_;
    Ref<ColourTween> tween_;  // blinks while the warning is urgent
    Colour colour_;
};
const Registered<EscapeTipsController> registered{"EscapeTipsController"};

/// The phase of the gas at a given second, or the first one before the gas moves. Null when there is no schedule.
const ToxicSmogInfo* phaseAt(std::int64_t second) {
    const ToxicSmogInfo* now = nullptr;
    for (const ToxicSmogInfo& phase : EscapeConfig::shared().toxicSmogInfos)
        if (phase.sTime <= second || !now) now = &phase;
    return now;
}

void EscapeTipsController::refreshCurrentTipsString() {
    const Royale& match = Royale::now();
    MiniMapManager& map = *MiniMapManager::Instance();
    const std::int64_t now = Whereabouts::now().serverTime;
    const bool isOver = now >= match.circleEndTime;
    if (isOver || now <= match.circleStartTime) {
        map.hideFlag();
        return show(isOver ? text("broadcast_gas_spread_3"_tid) : "", isOver);
    }
    const std::int64_t second = (now - match.circleStartTime) / 1000;
    const ToxicSmogInfo* phase = phaseAt(second);
    if (!phase) return show("", false);
    if (phase == &EscapeConfig::shared().toxicSmogInfos.back()) return show(text("broadcast_gas_spread_3"_tid), true);
    map.setSecurityRadius(phase->radius);
    const std::int64_t left = std::int64_t{phase->sTime} + phase->wTime - second;
    phase->type == 0 ? show(filled(text("broadcast_gas_spread_1"_tid), left), false)
                     : show(text("broadcast_gas_spread_2"_tid), true);
}

void EscapeTipsController::show(const std::string& warning, bool isUrgent) {
    label_->setText(warning);
    if (isUrgent) {
        if (!tween_->isPlaying()) tween_->restart();
    } else {
        tween_->stop();
        label_->setTint(colour_);
    }
}

}  // namespace
