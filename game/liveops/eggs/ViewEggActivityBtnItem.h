/*
 * Declares a tab that shows one box and keeps a copy of it, so that others can read which box the
 * tab stands for.
 */
#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "game/activities/BoxEggActivityVarSystem.h"

/// The tab of a box of the egg machine.
class ViewEggActivityBtnItem : public Component {
public:
    static auto fields() {
        return Fields{child("raised", &ViewEggActivityBtnItem::btnSp), child("icon", &ViewEggActivityBtnItem::sign_),
                      child("text", &ViewEggActivityBtnItem::name_),
                      child("cornerSp", &ViewEggActivityBtnItem::cornerSp)};
    }

    // Replaced as a whole by SetCurBtnDesc; later changes to the caller's box do not reach it.
    BoxEggActivityVarItem boxEggActivityVarItem;

    void SetCurBtnDesc(const BoxEggActivityVarItem& box);

private:
    Ref<Sprite> btnSp, sign_;
    Ref<Label> name_;
    Ref<Object> cornerSp;
};
