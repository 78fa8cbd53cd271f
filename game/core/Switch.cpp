/*
 * Keeps a switch's state in the store under its name and the server's ruling under a second key,
 * which wins while it exists. Constructors enter the switches in one list, which `fix` and `parse`
 * search.
 */
#include "game/core/Switch.h"

#include <algorithm>

#include "engine/object/Game.h"
#include "engine/store/Store.h"
#include "game/core/text/Record.h"

static Store& store() { return Game::current().part<Store>(); }

/// Filled while the program starts.
static auto& switches() {
    // A local static is ready when the first constructor needs it, whatever the order in which
    // sources initialise.
    static std::vector<const Switch*> all;
    return all;
}

Switch::Switch(std::string_view name, bool isOnAtFirst, Master master)
    : name_(name), fixed_(name_ + " fixed"), isOnAtFirst_(isOnAtFirst), master_(master) {
    switches().push_back(this);
}

Switch::operator bool() const { return store().getInt(isFixed() ? fixed_ : name_, isOnAtFirst_) == 1; }
void Switch::set(bool isOn) const { store().setInt(name_, isOn); }
bool Switch::isFixed() const { return master_ == serverMayFix && store().has(fixed_); }

void Switch::fix(const Json& configuration) {
    for (const Switch* one : switches()) {
        const Json* told = record::member(configuration, one->name_);
        int isOn = 0;
        // A missing or unreadable member lifts an earlier ruling, and the player's own choice,
        // stored separately, counts again.
        if (told && record::read(*told, isOn))
            store().setInt(one->fixed_, isOn);
        else
            store().erase(one->fixed_);
    }
}

bool parse(std::string_view name, const Switch*& named) {
    const auto found = std::ranges::find(switches(), name, &Switch::name_);
    if (found != switches().end()) named = *found;
    return found != switches().end();
}
