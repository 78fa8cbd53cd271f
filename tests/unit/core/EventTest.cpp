/*
 * Checks how the shared event dispatcher calls, removes and outlives its listeners. A panel in the
 * game's world writes down each call as text, so a single string shows both the order and the
 * number of calls.
 */
#include "game/core/EventDispatcher.h"

#include <gtest/gtest.h>

#include "engine/object/World.h"
#include "game/core/debug/Debugger.h"

namespace {

struct Panel : Component {
    std::string heard;
    void first() { heard += "1"; }
    void second() { heard += "2"; }
    // Removes itself while the dispatcher is still calling, so the list of listeners changes
    // during the walk through it.
    void once() {
        heard += "once ";
        EventDispatcher::shared().RemoveEventListener(eEventTest, *this, &Panel::once);
    }
};

struct EventTest : testing::Test {
    Game game{std::make_unique<SetClock>(2026, 1, 1)};
    EventDispatcher& bus = EventDispatcher::shared();
    Panel& panel = game.world().add<Panel>("panel");
};

TEST_F(EventTest, CallsListenersInTheirOrderAsOftenAsTheyWereAdded) {
    EXPECT_FALSE(bus.InvokeEvent(eEventTest));
    for (const auto handler : {&Panel::first, &Panel::second, &Panel::first})
        bus.AddEventListener(eEventTest, panel, handler);
    EXPECT_TRUE(bus.InvokeEvent(eEventTest));
    // `exchange` also empties the text, so the next check sees new calls only.
    EXPECT_EQ(std::exchange(panel.heard, ""), "121");
    // Of first, second, first the last goes, which leaves "12"; removing the earliest would give
    // "21".
    bus.RemoveEventListener(eEventTest, panel, &Panel::first);  // removes the one that was added last
    bus.InvokeEvent(eEventTest);
    EXPECT_EQ(panel.heard, "12");
}

TEST_F(EventTest, ListenersMayLeaveOrEndAtAnyTime) {
    Panel& other = game.world().add<Panel>("other");
    bus.AddEventListener(eEventTest, panel, &Panel::once);
    bus.AddEventListener(eEventTest, other, &Panel::first);
    bus.InvokeEvent(eEventTest);
    bus.InvokeEvent(eEventTest);
    EXPECT_EQ(panel.heard, "once ");
    EXPECT_EQ(other.heard, "11");
    other.object().destroy();
    // One listener removed itself and the other ended with its object, so nobody is left to
    // answer.
    EXPECT_FALSE(bus.InvokeEvent(eEventTest));
}

TEST_F(EventTest, LogsTheRemovalOfAListenerThatWasNotThere) {
    Debugger::shared().ifLog = true;
    game.log().turnOn(true);
    std::string told;
    game.log().listen([&](Log::Level, std::string_view line) { told += line; });
    bus.RemoveEventListener(eEventRefreshAvoidAdIcon, panel, &Panel::first);
    // Lines are joined without a break, so a second message would fail this, too.
    EXPECT_EQ(told, "EventDispatch Warnning... [eEventRefreshAvoidAdIcon] is already Remove!");
}

}  // namespace
