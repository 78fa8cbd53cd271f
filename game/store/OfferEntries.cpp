#include "engine/widget/Label.h"
#include "game/activities/BuyHeroActivitiesDataManager.h"
#include "game/core/EventDispatcher.h"
#include "game/data/UserDataManager.h"
#include "game/data/live/NewPlayerCard.h"
#include "game/net/online/LobbyTerms.h"
#include "game/platform/AdsManager.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/consent/Advertisements.h"
#include "game/store/FreeDiamonds.h"
#include "game/store/StorePanelManager.h"
#include "game/ui/LeadsTo.h"
#include "game/ui/Promotions.h"
#include "game/ui/shop/PhoneShop.h"

namespace {

/// The button of an offer for real money. It is shown only where the phone has a shop.
class OfferEntry : public LeadsTo {
public:
    bool IsActive() const override { return DeviceHelper::hasShop(); }
    void open() override {
        if (PhoneShop::isOpen()) LeadsTo::open();
    }
};
const Registered<OfferEntry> offer{"OfferEntry"};

/// Offers the first purchase until it has been made.
class LayerOutItemFirstCharge final : public OfferEntry {
    bool IsActive() const override { return OfferEntry::IsActive() && !profile().HasFirstCharge(); }
    void open() override { Promotions::Instance()->openFirstCharge(); }
};
const Registered<LayerOutItemFirstCharge> firstCharge{"LayerOutItemFirstCharge"};

/// A hero on sale for some days, with the time left.
class LayerOutItemLimitBuyHero final : public OfferEntry {
public:
    static auto fields() { return Fields{OfferEntry::fields(), child("time/text", &LayerOutItemLimitBuyHero::_time)}; }
    bool IsActive() const override {
        return OfferEntry::IsActive() && BuyHeroActivitiesDataManager::Instance()->IsOpen();
    }
    void onBegin() override {
        EventDispatcher::shared().AddEventListener(eEventBuyHeroActivities_RefreshTime, *this,
                                                   &LayerOutItemLimitBuyHero::OnRefreshTime);
    }

private:
    void OnRefreshTime() {
        _time->object().parent()->show();
        _time->setText(BuyHeroActivitiesDataManager::Instance()->FormatTime());
    }

    Ref<Label> _time;
};
const Registered<LayerOutItemLimitBuyHero> heroSale{"LayerOutItemLimitBuyHero"};

/// Diamond packs at one price, for some weeks.
class OneDollarEntry final : public OfferEntry {
    bool IsActive() const override { return OfferEntry::IsActive() && LobbyTerms::now().summerActivity; }
};
const Registered<OneDollarEntry> oneDollar{"OneDollarEntry"};

/// The newcomer card, until it has been bought.
class NewPlayerEntry final : public OfferEntry {
    bool IsActive() const override {
        return OfferEntry::IsActive() && NewPlayerCard::Instance()->ActivityNewPlayerCardIsOpen();
    }
};
const Registered<NewPlayerEntry> newPlayer{"NewPlayerEntry"};

/// A reward for a video. The button is shown only while there is a video to watch.
class VideoEntry : public LeadsTo {
protected:
    bool IsActive() const override { return Advertisements::Instance()->IsRewardVideoAvailable(); }
};
const Registered<VideoEntry> video{"VideoEntry"};

/// Coins for a video, which only the first ones of a day bring.
class CoinVideoEntry final : public VideoEntry {
    bool IsActive() const override { return VideoEntry::IsActive() && AdsManager::Instance()->curVideoNum() > 0; }
};
const Registered<CoinVideoEntry> coinVideo{"CoinVideoEntry"};

class DiamondsEntry final : public LeadsTo {
    bool IsActive() const override { return LeadsTo::IsActive() && StoreFront::hasDiamonds(); }
};
const Registered<DiamondsEntry> diamonds{"DiamondsEntry"};

/// Opens the store at its weekly cards, until the player has had them all.
class WeekCardEntry final : public LeadsTo {
    bool IsActive() const override { return StoreFront::hasDiamonds() && FreeDiamonds::isCardLeft(); }
    void open() override {
        LeadsTo::open();
        if (StorePanelManager* store = StorePanelManager::opened()) store->DelayOpenActivityCard();
    }
};
const Registered<WeekCardEntry> weekCard{"WeekCardEntry"};

}  // namespace
