#pragma once
#include "engine/object/Signal.h"
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "game/data/props/PropVarDataManger.h"

/// A place where a prize is revealed, `prefab/eggs/MakeEggItem`: an egg shakes and bursts, and the prize hops out. A
/// prize that the player cannot use then turns into what was given instead. This is only for show: the player already
/// owns it.
class ViewMakeEggItem : public Component {
public:
    static Fields fields();
    static constexpr float pause = 0.9f;  ///< between two eggs, and from the first crack to the prize

    int index = 0;  ///< the place in the row, since eggs burst one after the other

    /// The prize that was given can now be seen.
    Signal<const PropVarDataItem&> shown;

    void SetCurProp(PropVarDataItem prize, PropVarDataItem given, int place);
    /// Shows a reward of the New-Year beast: at once, without an egg, and always as it is.
    void NianSetCurProp(PropVarDataItem prize, PropVarDataItem given, int place);
    /// Shows an unopened egg.
    void reset();
    /// Shows nothing.
    void resetNian();

    /// The size of the burst for a kind of prop, from 1 to 3.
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
