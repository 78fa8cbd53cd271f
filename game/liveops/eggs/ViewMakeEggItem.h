#pragma once
#include "engine/object/Signal.h"
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "game/data/props/PropVarDataManger.h"

/// A place in which a prize is revealed, `prefab/eggs/MakeEggItem`: an egg shakes and bursts, and the prize hops out.
/// One that the player could not use turns into what was given instead. By then the player has either.
class ViewMakeEggItem : public Component {
public:
    static Fields fields();
    static constexpr float pause = 0.9f;  ///< between two eggs, and from the first crack to the prize

    int index = 0;  ///< of several, which burst one after the other

    /// The player sees now what was given.
    Signal<const PropVarDataItem&> shown;

    void SetCurProp(PropVarDataItem prize, PropVarDataItem given, int place);
    /// The New-Year beast gives without an egg: the prize shows at once, and is never something else.
    void NianSetCurProp(PropVarDataItem prize, PropVarDataItem given, int place);
    /// An egg that waits.
    void reset();
    /// Nothing at all.
    void resetNian();

    /// How great the burst is for a kind of prop: 1 to 3.
    static int GetRewardLevel(int type);

private:
    void SetShowEffect();
    void burst();
    void RefreshCurRewardEffect();
    void SetCoverProp();
    void SetPropToGold();
    void showPrize();
    void showEffect(int level);
    void ShowIcon();
    void SetOldEffect() { showEffect(0); }

    PropVarDataItem propVarItem, exchangeVarItem;
    Ref<Object> propGo, pieceSp, eggopen, egg_, heroLight_;
    Ref<Sprite> propSp;
    Ref<Label> propNum;
};
