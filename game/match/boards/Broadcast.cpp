/*
 * Queues announcements and shows them one at a time. The message on show stays at the front of the
 * list until its time is up, so the list also tells whether the routine is running.
 */
#include "game/match/boards/Broadcast.h"

#include "game/core/SingletonMade.h"
#include "game/hero/PlayerEvent.h"
#include "game/hero/look/KillTitles.h"

template class Singleton<Broadcast>;

static const Registered<Broadcast> registered{"Broadcast"};

static std::string titled(const PlayerEvent& hero) {
    return hero.object().name() + "[" + getTitleOfIndex(hero.killCount) + "]";
}

void Broadcast::AddMessage(const PlayerEvent& mainRole, const PlayerEvent& targetRole) {
    addItem(titled(mainRole) + "击杀了" + titled(targetRole));
}

void Broadcast::addItem(std::string text) {
    list.push_back(std::move(text));
    // A size of 1 means the list was empty and no routine runs. Otherwise the running one gets to
    // the new text itself.
    if (list.size() == 1) run(tell());
}

Routine Broadcast::tell() {
    constexpr float HIDE_ShowTime = 2.8f, MAX_ShowTime = 3;
    for (; !list.empty(); list.pop_front()) {
        lbl->setText(list.front());
        back->show();
        co_await seconds(HIDE_ShowTime);
        back->hide();
        // The short gap separates two messages, so three of them take 9 seconds.
        co_await seconds(MAX_ShowTime - HIDE_ShowTime);
    }
}

void Broadcast::clearData() {
    // Stops the routine first, since it would go on to pop from the emptied list. It can no longer
    // hide the banner either, so that is done below.
    stopRoutines();
    list.clear();
    if (back) back->hide();
}
