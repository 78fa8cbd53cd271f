#pragma once
#include <functional>
#include <map>

#include "game/ui/UIManager.h"
#include "game/ui/WaitingSign.h"

/// Panels that open by themselves: gifts, offers, festivals, the end of a season. The reason to open one may come up at
/// any time, even during a match. So they wait here until the lobby is in front and no match is being entered:
///
///     Openings::Instance()->wait(Openings::gift, [] { return UIManager::CreateUI(UI_ChristmasPanel) != nullptr; });
///
/// If a panel needs the server, ask before calling `wait`, because the player may have left the lobby when the answer
/// comes.
class Openings : public Singleton<Openings> {
public:
    /// The most important first. Only one panel of each kind can wait: a later one replaces it.
    enum Kind { match, ranked, gift, festival, offer, recharge, notices };
    /// When offers may open: after a profile sync, and after leaving a result or a panel. After a sync, the day's gifts
    /// may greet the player first. `synced` follows, but not for newcomers, nor once those gifts have been shown.
    enum Moment { greeted, synced, matchLeft, storeLeft, heroesLeft, festivalLeft, offerLeft };

    /// Calls `open` once, when the lobby is free. It returns whether a panel has opened; if not, the next one is tried
    /// at once.
    void wait(Kind kind, std::function<bool()> open) { waiting_[kind] = std::move(open); }
    /// Removes a panel that is no longer wanted.
    void forget(Kind kind) { waiting_.erase(kind); }
    /// Asks each `Offer`, the most important first, until one will open.
    void offerAt(Moment now) const;

    /// Called by the lobby in each frame in which no match is being entered.
    void openNext();
    /// True while the lobby is in front, no match is being entered, and the player is not typing.
    bool isLobbyFree() const;

    /// Held by a button that waits for an answer and will then open a panel. Until then no other panel opens by itself:
    ///
    ///     const Openings::Hold opening;
    ///     const auto mails = co_await PostOffice::fetch();
    ///     if (!opening.isAwaited()) co_return;
    class Hold {
    public:
        Hold() { ++Instance()->held_; }
        ~Hold() {
            if (Openings* openings = Instance()) --openings->held_;
        }
        Hold(const Hold&) = delete;
        Hold& operator=(const Hold&) = delete;

        /// False when the player has opened or entered something else since the tap.
        bool isAwaited() const;

    private:
        const UIType asked_ = UIManager::GetStackTopUIType();
        WaitingSign sign_;
        const bool wasFree_ = Instance()->isLobbyFree();  // not while the arenas are looked through, for instance
    };

private:
    std::map<Kind, std::function<bool()>> waiting_;
    int held_ = 0;
    std::uint64_t freeSince_ = 0, freeUntil_ = 0;  // steps of the game
};

/// A panel that opens by itself at some of these moments. All of it stands beside the panel's code. Here `sale` is an
/// `OwnPanel` that comes once a day, since its `onBegin` calls `KqOptimization::setToday(lastSeen)`:
///
///     bool open(Openings::Moment now) {
///         if (now != Openings::synced || !isSaleOn() || KqOptimization::isToday(lastSeen)) return false;
///         Openings::Instance()->wait(Openings::offer, [] { return isSaleOn() && UIManager::CreateUI(sale); });
///         return true;
///     }
///     const Offer offer{Openings::offer, open};
///
/// `open` is asked at each moment until one offer returns true. The panel may then wait for the end of a match, so what
/// can end meanwhile is asked again.
struct Offer {
    Offer(Openings::Kind rank, bool (*open)(Openings::Moment now));
};
