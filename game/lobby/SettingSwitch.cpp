#include "engine/widget/controls/Toggle.h"
#include "game/core/Switch.h"
#include "game/core/sound/AudioManager.h"

namespace {

/// Lets the player turn a `Switch`: `<SettingSwitch turns="music"/>`. It does not move while the server has fixed it.
class SettingSwitch final : public Component {
public:
    static auto fields() {
        return Fields{field("turns", &SettingSwitch::switch_), child("switch", &SettingSwitch::toggle_)};
    }
    void onCreate() override {
        toggle_->setOn(*switch_);
        toggle_->setEnabled(!switch_->isFixed());
        toggle_->changed.add(*this, [this](bool isOn) {
            AudioManager::Instance()->playButton();  // before the sound is switched off
            switch_->set(isOn);
        });
    }

private:
    const Switch* switch_ = nullptr;
    Ref<Toggle> toggle_;
};
const Registered<SettingSwitch> registered{"SettingSwitch"};

}  // namespace
