/*
 * Holds one way back for each `Comeback` object and the mode offered last; `lead` runs the first
 * way registered for that mode, or ends at once when there is none.
 */
#include "game/match/online/Comeback.h"

#include <algorithm>
#include <vector>

#include "game/core/Singleton.h"
#include "game/ui/UIManager.h"

/// Filled while the program starts.
static std::vector<const Comeback*>& ways() {
    // Being local, the list exists before the first constructor uses it, whatever order globals
    // start in.
    static std::vector<const Comeback*> all;
    return all;
}

Comeback::Comeback(EModeType mode, Routine (*way)()) : mode_(mode), lead_(way) { ways().push_back(this); }

namespace {
struct Offer : Shared<Offer> {
    EModeType mode = e5V5Limited;
};
}  // namespace

EModeType Comeback::offered() { return Offer::shared().mode; }

bool Comeback::offer(EModeType mode) {
    Offer::shared().mode = mode;
    return UIManager::CreateUI(UI_Team5V5Return) != nullptr;
}

Routine Comeback::lead() {
    const auto way = std::ranges::find(ways(), offered(), &Comeback::mode_);
    if (way != ways().end()) co_await (*way)->lead_();
}
