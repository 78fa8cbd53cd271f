#pragma once
#include "game/hero/PlayerEvent.h"

/// Boxing gloves: their hero dashes to where it aims, and blades shoot out of its fists. No skill brings them yet.
class GloveSwing final : public Component {
public:
    /// One swing now, and so many more after it.
    void begin(int more = 0);

    void onCreate() override { setEnabled(false); }
    void onFixedStep() override;
    void onDestroy() override { drop(); }

private:
    void strike();
    void drop();

    int step_ = 0, left_ = 0;
    std::vector<Ref<Object>> blades_;
};
