/*
 * Drives the lobby by simulated taps and checks what is shown, which panels open and what reaches
 * the profile or the server. The tests of LobbyTest run without a server, while those of
 * OnlineLobbyTest make a GameServer fail, stall or hold back answers to chosen requests. A test
 * prepares the profile or a fault first, then taps by path, lets game time pass and looks at the
 * widgets, the panel in front or the number of requests. The game goes on only while a test steps
 * it, so input sent between two steps counts as simultaneous.
 */
#include <gtest/gtest.h>

#include "engine/widget/Panels.h"
#include "engine/widget/controls/TextInput.h"
#include "engine/widget/layout/Grid.h"
#include "game/core/Day.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameValues.h"
#include "game/core/Language.h"
#include "game/core/NativeDataManager.h"
#include "game/lobby/LoginPanelManager.h"
#include "game/match/Match.h"
#include "game/net/TempNetData.h"
#include "game/ui/Openings.h"
#include "game/ui/UIManager.h"
#include "game/ui/text/LanguageManager.h"
#include "game/ui/tips/TeamTipsSelected.h"
#include "tests/Entries.h"
#include "tests/Finger.h"
#include "tests/unit/visits/Visit.h"

namespace {

/// A player without a server, in the lobby.
struct LobbyTest : testing::Test {
    const LearntPlayer player;
    Visit visit{player};
    Game& game = visit.game;

    void wait(float seconds) {
        // The product is cut to whole steps, so a wait shorter than one step does nothing.
        for (int left = static_cast<int>(seconds * Game::stepsPerSecond); left > 0; --left) {
            game.step();
            game.part<Panels>().refresh();
        }
    }
    // An empty result means that the tap went through; otherwise the text says what hindered it,
    // which is why the tests compare it with "".
    std::string tap(std::string_view path) { return finger::tap(game, path); }
    // The lobby panel must be open, for the result of find is dereferenced at once.
    static LoginPanelManager& lobby() { return *UIManager::find<LoginPanelManager>(UI_Start); }
};

// A lobby at rest costs little: only the hero and the air around it are redrawn, but no text.

/// The panels that show any text, and how often each was filled.
std::map<const Panel*, std::uint32_t> filled() {
    std::map<const Panel*, std::uint32_t> panels;
    // Labels of one panel write the same revision under the same key, so each panel appears once.
    // Two such maps differ when a panel was refilled, and also when a panel with text came or
    // went.
    for (const Seen& seen : seenWidgets())
        if (seen.kind == "label")
            if (const Panel* panel = seen.object->getInParents<Panel>()) panels[panel] = panel->batch().revision();
    return panels;
}

TEST_F(LobbyTest, NoTextIsRedrawnWhileThePlayerDoesNothing) {
    wait(1);
    const auto before = filled();
    // Two empty maps would be equal, too, and prove nothing.
    ASSERT_FALSE(before.empty());
    wait(2);
    EXPECT_EQ(filled(), before);
    // The counter-check: new coins must change a revision, or the equality above could come from a
    // counter that stands still.
    profile().setCoinNum(1234);
    wait(0.1f);
    EXPECT_NE(filled(), before);
}

TEST_F(LobbyTest, TheLobbyDoesNotShimmerThroughAPageThatFades) {
    UIManager::CreateUI(UI_Team);
    wait(0.5f);
    UIManager::PopAll();
    // PopAll closes the team panel and the lobby below it, and no step runs before the count. Just
    // one of the two may stay behind to fade, or the lower one would be seen through the upper.
    EXPECT_EQ(std::ranges::count(GameValues::Instance()->UIRoot->children(), "(closed)", &Object::name), 1);
}

TEST_F(LobbyTest, ThePromptInAnEmptyFieldIsNotTakenAsAName) {
    EXPECT_EQ(tap("name/input"), "");
    wait(0.5f);
    EXPECT_TRUE(findText("Enter your name"));
    EXPECT_EQ(profile().NickName(), "");
}

TEST_F(LobbyTest, OnlyAWholeNameCanBeForbidden) {
    const std::string refused = "敏感词";
    wait(0.5f);
    // "Nazir" passes through "Nazi" at its fourth letter, so a name may be judged only when it is
    // submitted. Submitting "Nazir" stores it as typed, while "Nazi" is replaced by the refusal
    // text.
    for (const auto& [typed, taken] : {std::pair<std::string, std::string>{"Nazir", "Nazir"}, {"Nazi", refused}}) {
        EXPECT_EQ(tap("name/input"), "");
        TextInput& field = *lobby().name().inputItem;
        // The second round would otherwise append its letters to the "Nazir" of the first.
        field.setValue("");
        for (const char letter : typed) {
            field.type(std::string(1, letter));
            wait(0.1f);
            EXPECT_NE(profile().NickName(), "Nazi") << "not even for a moment";
        }
        // Typing alone must not alter the text, not even a forbidden one.
        EXPECT_EQ(field.value(), typed);
        field.edit(TextInput::Edit::submit);
        EXPECT_EQ(profile().NickName(), taken);
    }
}

TEST_F(LobbyTest, APanelTakesNeitherTheLettersNorTheFingersThatWereMeantForTheLobby) {
    wait(0.5f);
    EXPECT_EQ(tap("name/input"), "");
    // The callback tells Openings whether the panel did open. The tap above left the name field in
    // focus, and that alone must hold the notices back.
    Openings::Instance()->wait(Openings::notices, [] { return UIManager::CreateUI(UI_SettingPanel) != nullptr; });
    wait(2);
    EXPECT_EQ(UIManager::GetStackTopUIType(), UI_Start) << "it waits until the name is finished";
    // A panel opened directly does not wait, so it has to take the focus away; otherwise further
    // letters would still go to the field behind it.
    UIManager::CreateUI(UI_TeamEasyTips);
    EXPECT_FALSE(game.part<Touches>().focus());
    UIManager::goHome();

    const vec2 gear = aimAt(*findWidget("settings/settingButton")).at;
    // The finger goes down on the gear and stays there while another panel opens above. Lifting it
    // at the same place must then not count as a tap on the gear.
    game.part<Touches>().press(0, gear);
    wait(1);
    EXPECT_EQ(UIManager::GetStackTopUIType(), UI_Start) << "it waits until the finger is lifted";
    UIManager::CreateUI(UI_TeamEasyTips);
    wait(0.2f);
    game.part<Touches>().release(0, gear);
    EXPECT_FALSE(UIManager::GetUI(UI_SettingPanel));
    // Takes back the request that was still waiting for its turn, so that it cannot open a panel
    // later.
    Openings::Instance()->forget(Openings::notices);
}

// Hasty fingers

/// Taps twice before the game takes a step.
void tapTwice(Game& game, std::string_view path) {
    const Object* target = findWidget(path);
    // A failed ASSERT leaves only this function, so the calling test goes on to its own checks.
    ASSERT_TRUE(target) << path;
    // The place is worked out once, before the first tap, so the second one lands there whatever
    // the first has opened.
    const Aim aim = aimAt(*target);
    ASSERT_EQ(aim.fault, "") << path;
    Touches& touches = game.part<Touches>();
    for (int i = 0; i < 2; ++i) {
        touches.press(0, aim.at);
        touches.release(0, aim.at);
    }
    game.step();
}
int panels(UIType type) {
    int open = 0;
    // Counts by closing: each round removes one panel of the type until none is found. Afterwards
    // none is left, and the callers can expect the lobby in front again.
    for (; UIManager::GetUI(type); UIManager::RemoveUI(type)) ++open;
    return open;
}

TEST_F(LobbyTest, TwoTapsAtOnceOpenOnePanel) {
    wait(1);
    for (const auto& [button, panel] :
         {std::pair{"settings/settingButton", UI_SettingPanel}, std::pair{"SkinButton", UI_ChooseHeroPanel},
          std::pair{"chooseSkinButton", UI_ChooseHeroPanel}}) {
        tapTwice(game, button);
        wait(0.5f);
        EXPECT_EQ(panels(panel), 1) << button;
        EXPECT_EQ(UIManager::GetStackTopUIType(), UI_Start);
        wait(0.5f);
    }
    EXPECT_EQ(tap("settings/settingButton"), "");
    wait(0.5f);
    tapTwice(game, "moveContainer1/close");
    wait(1);
    EXPECT_FALSE(UIManager::GetUI(UI_SettingPanel));
    EXPECT_TRUE(UIManager::GetUI(UI_Start)) << "the second tap closes nothing else";
}

/// Two fingers press and release two buttons without a step in between.
TEST_F(LobbyTest, OnlyOneOfTwoButtonsPressedAtOnceCounts) {
    wait(1);
    // Both places are found before the first press, while both buttons can still be reached.
    const vec2 start = aimAt(*findWidget("matches/offline")).at, gear = aimAt(*findWidget("settings/settingButton")).at;
    Touches& touches = game.part<Touches>();
    // The start button is pressed and released first, so it wins: the match begins and the lobby
    // goes. The gear, pressed before the first finger was lifted, must have no effect.
    touches.press(0, start);
    touches.press(1, gear);
    touches.release(0, start);
    touches.release(1, gear);
    wait(3);
    EXPECT_FALSE(UIManager::GetUI(UI_Start));
    EXPECT_FALSE(UIManager::GetUI(UI_SettingPanel)) << "over the match";
}

/// On screens of every shape, also with a notch in the left edge.
TEST_F(LobbyTest, EveryEntryCanBeReached) {
    for (const ivec2 screen : {ivec2(1280, 720), ivec2(2400, 1080), ivec2(1024, 768)})
        for (const bool hasNotch : {false, true}) {
            SCOPED_TRACE(std::to_string(screen.x) + (hasNotch ? " with a notch" : ""));
            visit.phone.notch = hasNotch;
            game.part<Panels>().setScreen(screen);
            // The lobby is built up again after the change of screen, and the entries are shown
            // before the wait, so that they are at rest when they are aimed at.
            UIManager::goHome();
            game.step();
            showAllEntries(lobby().object());
            wait(0.6f);
            const auto entries = lobby().object().allInChildren<ILayerOutItem>();
            // Guards the loop below, which would pass without checking anything if no entries were
            // found.
            EXPECT_GT(entries.size(), 20u);
            for (const ILayerOutItem* entry : entries)
                EXPECT_EQ(aimAt(entry->object()).fault, "") << entry->object().path();
        }
}

/// Only heroes beaten in the arena before it open the next one.
TEST_F(LobbyTest, TheArenasCardSaysWhatOpensTheNextOneAndWhere) {
    profile().setArenaUnlock(eHeigh);
    profile().arenaData().arenaList[eHeigh].killoffline = 20;
    profile().SaveArenaData();
    // With 20 heroes beaten in the newest arena, the card of the lower one names the task and the
    // place, while the card of the arena itself shows the progress.
    for (const auto& [arena, shown] : {std::pair{eLow, "Beat 200 heroes in the Highlands"}, {eHeigh, "20 / 200"}}) {
        profile().setArenaType(arena);
        UIManager::goHome();
        wait(0.1f);
        EXPECT_TRUE(findText(shown)) << shown;
    }
}

/// Timed matches take place there even before it opens.
TEST_F(LobbyTest, ANewArenaIsAnnouncedUntilThePlayerLooksAtIt) {
    profile().setArenaUnlock(eHeigh);
    // One match already played there must not count as having looked at the arena.
    profile().arenaData().arenaList[eHeigh].gameNumber = 1;
    UIManager::goHome();
    wait(1);
    EXPECT_TRUE(findText("New arena: Highlands!"));
    EXPECT_EQ(tap("arena/card"), "");
    wait(0.5f);
    // Only leafing to the new arena and going back ends the announcement.
    EXPECT_EQ(tap("arenaContainer/right"), "");
    EXPECT_EQ(tap("arenaContainer/back"), "");
    EXPECT_FALSE(findText("New arena: Highlands!"));
}

TEST_F(LobbyTest, AHeroForPlayingOnTwoDaysIsCelebrated) {
    // The count has to be set before the day begins. At 2 the new day brings the hero, who must be
    // both shown and unlocked in the profile.
    NativeDataManager::Instance()->settotalStartUpGame(2);
    Day::Instance()->begun();
    wait(1);
    EXPECT_TRUE(findText("New hero!") && findText("Lion"));
    EXPECT_TRUE(profile().getIsUnlockSkinId(15));
}

/// Not every online mode is offered each day.
TEST_F(LobbyTest, HiddenModesLeaveNoGap) {
    wait(0.5f);
    const Object& column = lobby().object().at("unlockobj/matches/online");
    // Calls still pending in these rows could change which buttons are shown while the loop tries
    // its own choices.
    for (auto* row : lobby().object().allInChildren<LoginTopButtonLayoutLogic>()) row->cancelAll();
    // Each bit of the number stands for one button, so every choice except the empty one is tried.
    // For example, 5 is 101 in binary and shows the buttons 0 and 2.
    for (unsigned shown = 1; shown < 1u << column.children().size(); ++shown) {
        for (std::size_t i = 0; i < column.children().size(); ++i) column.children()[i]->setActive(shown >> i & 1u);
        game.step();
        float area = 0, top = 0;
        constexpr float width = 308, gap = 6;
        for (const Object* way : column.children()) {
            if (!way->isActive()) continue;
            const vec2 size = way->get<Sprite>()->size();
            // Each button is counted with one gap to the side and one above. Without holes these
            // areas fill the column exactly: a button 308 wide and 100 high gives 314 * 106, and
            // two halves 151 wide give 157 + 157 = 314 for the same row.
            area += (size.x + gap) * (size.y + gap);
            // Positions are centres measured from the bottom of the column, so adding half the
            // height gives the upper edge.
            top = std::max(top, way->transform().position().y + size.y / 2 + gap);
        }
        EXPECT_NEAR(area, top * (width + gap), 1) << "shown: " << shown;
    }
}

// Servers that refuse, stall or repeat

struct OnlineLobbyTest : testing::Test {
    const LearntPlayer player;
    const GameServer server;
    // Declared last and therefore destroyed first, because it uses the player and the server
    // above.
    std::optional<Visit> visit;

    void start() {
        visit.emplace(player, &server);
        profile().setNickName("Ada");
        ASSERT_TRUE(visit->untilSynced());
        UIManager::find<LoginPanelManager>(UI_Start)->name().inputItem->setValue("Ada");
    }
};

TEST_F(OnlineLobbyTest, AFailedStartOfAnOnlineMatchIsReported) {
    start();
    constexpr int name = 10, profileSync = 40, room = 12;
    for (const auto& [request, fault] :
         {std::pair{profileSync, "500"}, std::pair{profileSync, "not json"}, std::pair{name, "dropped"},
          std::pair{room, "dropped"}, std::pair{room, "500"}}) {
        SCOPED_TRACE(std::to_string(request) + " " + fault);
        server.fault(request, fault);
        EXPECT_EQ(finger::tap(visit->game, "online/everybody"), "");
        EXPECT_TRUE(findWidget("connecting/text"));
        EXPECT_TRUE(visit->until([] { return findText("Something went wrong. Try again soon.") != nullptr; }));
        // The message may appear in the same step in which the connection is given up; one more
        // step lets the connecting text go.
        visit->game.step();
        EXPECT_FALSE(findWidget("connecting/text"));
        EXPECT_EQ(UIManager::GetStackTopUIType(), UI_Start);
        // The message has to vanish first, or the next round would find the old one and pass at
        // once.
        visit->pass(4);
    }
}

TEST_F(OnlineLobbyTest, MailAndNoticesOpenWhereverTheirButtonsAre) {
    start();
    for (const auto& [button, panel] :
         {std::pair{"settings/mail", UI_EmailPanel}, {"settings/notices", UI_NoticePanel}}) {
        // Leads away from the first view of the lobby, so the button is tried on the arena's page.
        EXPECT_EQ(finger::tap(visit->game, "arena/card"), "");
        visit->pass(0.5);
        EXPECT_EQ(finger::tap(visit->game, button), "");
        EXPECT_TRUE(visit->until([panel] { return UIManager::GetStackTopUIType() == panel; })) << button;
        UIManager::goHome();
        visit->pass(0.5);
    }
}

TEST_F(OnlineLobbyTest, ASecondTapWaitsForTheRoomOfTheFirst) {
    start();
    constexpr int room = 12;
    // The answer is held back until release, so the second tap surely falls while the first
    // request is still open.
    server.fault(room, "held");
    EXPECT_EQ(finger::tap(visit->game, "online/everybody"), "");
    ASSERT_TRUE(visit->until([&] { return server.asked(room) == 1; }));
    EXPECT_TRUE(findWidget("connecting/text"));
    EXPECT_EQ(finger::tap(visit->game, "online/everybody"), "");
    server.release(room);
    // UI_Null means that no panel is open: the match has begun.
    EXPECT_TRUE(visit->untilTop(UI_Null));
    EXPECT_EQ(server.asked(room), 1u);
}

TEST_F(OnlineLobbyTest, WhoGivesUpARoomIsInTheLobbyAgain) {
    start();
    // Without a socket the pairing cannot finish, which leaves time to give up by a tap on the
    // ground.
    server.fault("socket", "missing");
    EXPECT_EQ(finger::tap(visit->game, "online/everybody"), "");
    ASSERT_TRUE(visit->until([] { return Whereabouts::now().gameState == E_Game_Paring; }));
    EXPECT_EQ(finger::tap(visit->game, "connecting/ground"), "");
    EXPECT_EQ(Whereabouts::now().gameState, E_Game_In_Start) << "or it would not follow a new day";
}

TEST_F(OnlineLobbyTest, AnImpatientPlayerStartsOfflineAndStaysThere) {
    start();
    server.fault(40, "late", 1, 300);
    for (int impatient = 0; impatient < 3; ++impatient) EXPECT_EQ(finger::tap(visit->game, "online/everybody"), "");
    EXPECT_EQ(finger::tap(visit->game, "matches/offline"), "");
    // Counted after the offline start but before the late sync ends, since its end is the moment
    // when a remembered online tap could still ask for a room.
    const std::size_t before = server.asked(12);
    EXPECT_TRUE(visit->until([&] { return !AccountSync::Instance()->localSyncDataIng; }));
    visit->pass(2);
    EXPECT_EQ(UIManager::GetStackTopUIType(), UI_Null);
    EXPECT_TRUE(GameValues::Instance()->player);
    EXPECT_EQ(server.asked(12), before) << "nobody looks for a room any more";
}

TEST_F(OnlineLobbyTest, PanelsThatOpenByThemselvesWaitForAQuietLobby) {
    start();
    int opened = 0;
    // Counts the attempts to open, so the test sees when a waiting panel gets its turn even if
    // nothing can be shown.
    const auto offer = [&] {
        ++opened;
        return UIManager::CreateUI(UI_SettingPanel) != nullptr;
    };
    server.fault(12, "late", 1, 1500);
    EXPECT_EQ(finger::tap(visit->game, "online/everybody"), "");
    Openings::Instance()->wait(Openings::notices, offer);
    ASSERT_TRUE(visit->until([] { return TempNetData::Instance()->isInGame.load(); }));
    for (int again = 0; again < 2; ++again) Openings::Instance()->wait(Openings::ranked, offer);
    visit->pass(1);
    EXPECT_EQ(opened, 0) << "on the way into a room, or over its match";
    Match::Instance()->resetAndPause();
    UIManager::goHome();
    ASSERT_TRUE(visit->until([&] { return opened == 1; }));
    // The first panel is still open during this second, so the next one has to wait until PopUI
    // closes it.
    visit->pass(1);
    EXPECT_EQ(opened, 1) << "one after the other";
    UIManager::PopUI();
    EXPECT_TRUE(visit->until([&] { return opened == 2; }));
}

TEST_F(OnlineLobbyTest, APlayerWithAnOldVersionIsAskedToUpdate) {
    start();
    visit->phone.cloud["section_update"] = R"({"version":"99.0","url":"https://example.org/new"})";
    EXPECT_EQ(finger::tap(visit->game, "online/everybody"), "");
    visit->pass(0.5);
    EXPECT_EQ(finger::tap(visit->game, "UpdateTips(Clone)/frame/yes"), "");
    EXPECT_EQ(visit->phone.take("page"), std::vector<std::string>{"page https://example.org/new"});
    // Pressing yes opens the page but leaves the dialog standing, so it can still be declined.
    EXPECT_EQ(finger::tap(visit->game, "UpdateTips(Clone)/frame/no"), "");
    EXPECT_EQ(UIManager::GetStackTopUIType(), UI_Start);
    EXPECT_EQ(server.asked(12), 0u);
}

}  // namespace
