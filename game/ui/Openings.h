#pragma once
#include <functional>
#include <map>

#include "game/core/Singleton.h"

/// Panels that open by themselves: gifts, offers, festivals, a season's end. What they show is known at any time, also
/// in a match or on the way into one; so they wait here for a lobby that is in front and from which nothing is being
/// entered:
///
///     Openings::Instance()->wait(Openings::gift, [] { return UIManager::CreateUI(UI_ChristmasPanel) != nullptr; });
///
/// Whatever asks the server first does so before it waits here, since the player may be gone when the answer comes.
class Openings : public Singleton<Openings> {
public:
    /// What matters more comes first. Each kind waits once: a later one takes the place of the earlier.
    enum Kind { match, ranked, gift, festival, offer, notices };

    /// `open` is called once, in such a lobby, and says whether a panel has opened; if not, the next one comes at once.
    void wait(Kind kind, std::function<bool()> open) { waiting_[kind] = std::move(open); }
    /// It has become pointless.
    void forget(Kind kind) { waiting_.erase(kind); }

    /// The lobby calls this in each frame in which nothing is being entered.
    void openNext();
    /// The lobby is in front, and it was so just now. A panel that the player has asked for opens only then, since its
    /// answer may come late.
    bool isLobbyFree() const;

    /// A button waits for its answer, which will open a panel: `const Openings::Hold asked;`. Nothing else opens
    /// meanwhile.
    class Hold {
    public:
        Hold() { ++Instance()->held_; }
        ~Hold() {
            if (Openings* openings = Instance()) --openings->held_;
        }
        Hold(const Hold&) = delete;
        Hold& operator=(const Hold&) = delete;
    };

private:
    std::map<Kind, std::function<bool()>> waiting_;
    int held_ = 0;
    std::uint64_t freeSince_ = 0, freeUntil_ = 0;  // steps of the game
};
