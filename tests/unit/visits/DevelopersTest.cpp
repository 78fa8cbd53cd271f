/*
 * Plays a game against a test server, works its developers' tools by tapping them, and checks
 * labels, saved values, logged errors and counts of requests. Tests on the DevelopersTest fixture
 * set their debug switches first, because start() writes the settings, starts the game and enters
 * an offline match. After that, open(), press() and text() lead through the test panel, while
 * until() and wait() step the game so that answers can arrive. The error listener fills `told`,
 * which take() hands over and empties. The last two tests take the opposite side: the tools stay
 * out of a player's game, and a checklist names what is unfit for release.
 */
#include <gtest/gtest.h>

#include "engine/base/Assets.h"
#include "engine/base/Files.h"
#include "engine/object/Template.h"
#include "engine/widget/controls/TextInput.h"
#include "game/combat/AIManager.h"
#include "game/combat/Flight.h"
#include "game/core/GameValues.h"
#include "game/core/Settings.h"
#include "game/core/debug/Debugger.h"
#include "game/core/debug/KqLog.h"
#include "game/devtools/KqCreateTestUser.h"
#include "game/devtools/NetworkOverlay.h"
#include "game/devtools/SwitchFiles.h"
#include "game/devtools/kqNode.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/skills/SkillController.h"
#include "game/match/Match.h"
#include "game/match/end/GameOverGiftManager.h"
#include "game/net/battle/KqNetLogic.h"
#include "game/platform/AdsManager.h"
#include "game/platform/KqOptimization.h"
#include "game/ui/UIManager.h"
#include "tests/Finger.h"
#include "tests/unit/visits/Visit.h"

namespace {

/// An offline match in a game started by developers.
struct DevelopersTest : testing::Test {
    // Declared before `game`, as is the server, so both outlive it: members are destroyed in
    // reverse order.
    const LearntPlayer player;
    const GameServer server;
    Game game{std::make_unique<SetClock>(2026, 3, 1, 12, 0)};
    ScriptedPhone& phone = ScriptedPhone::in(game);
    std::string told;  // errors of the log

    // Each test calls this itself instead of relying on SetUp, so that it can set switches and
    // serve files beforehand. The argument is appended below the server's line, so every setting
    // in it needs a line of its own.
    void start(const std::string& settings = "") {
        // The stream is a temporary: it is flushed and closed at the semicolon, before startGame()
        // gets the folder.
        std::ofstream(player / "settings.txt") << "server = " << server.http() << "\n" << settings;
        // Listens from before the start, so errors logged while the game starts are collected too.
        game.log().listen([this](Log::Level level, std::string_view line) {
            if (level == Log::Level::error) told.append(line).append("\n");
        });
        startGame(game, player.path());
        while (game.world().sceneName() != "Main") game.step();
        game.step();
        // The match begins only once the account's sync is over. ASSERT leaves just start() on
        // failure, so the calling test would still go on, without a match.
        ASSERT_TRUE(until([] { return !AccountSync::Instance()->localSyncDataIng; }));
        Match::Instance()->playOffline(eLow, "Fox");
        AIManager::Instance()->StopAI();  // the hero stands idle for minutes
        wait(0.5);
    }
    template <class So>
    bool until(So so) {
        return playUntil(game, &server, so);
    }
    // Counts the game's own time, which moves on as it is stepped.
    void wait(double seconds) {
        for (const double end = game.time() + seconds; game.time() < end;) game.step();
    }
    // Emptying `told` here means that a check sees only the errors logged since the previous
    // take().
    std::string take() { return std::exchange(told, {}); }
    /// Presses a button of the panel and returns what it shows after that.
    std::string press(const std::string& button) {
        // tap() returns an empty text on success; anything else fails the test and is shown beside
        // the button's path.
        EXPECT_EQ(finger::tap(game, button), "") << button;
        const Object* label = findWidget(button + "/Label");
        return label ? label->get<Label>()->text() : "";
    }
    // Unlike press(), this needs the label to exist.
    std::string text(const std::string& button) { return findWidget(button + "/Label")->get<Label>()->text(); }
    // Pages count from 1 and stand six to a list. The presses of fun7 bring the list to its
    // beginning, from which fun9 is counted. Page 8 gives 7 / 6 = 1 press of fun9 and then 7 % 6 +
    // 1 = 2, so fun2; page 12 gives one press of fun9 and then fun6.
    void open(int page) {
        Object& list = game.world().find<kqNode>()->object().at("testLogin/functionList");
        if (!list.isActive()) press("kqNode/testLogin");
        for (int i = 0; i < 3; ++i) press("functionList/fun7");
        for (int i = 0; i < (page - 1) / 6; ++i) press("functionList/fun9");
        press("functionList/fun" + std::to_string((page - 1) % 6 + 1));
    }
    // Returns -1 for a key that isn't stored, which is how page 12 recognises erased values.
    std::int64_t saved(const char* key) { return game.part<Store>().getInt(key, -1); }
};

// All pages are visited in one match, so counts and switches carry over from page to page. Checks
// therefore use a baseline or empty the records first.
TEST_F(DevelopersTest, EveryTestPageDoesWhatItSays) {
    // open() looks for kqNode in the world, and a plain start() doesn't put one there, as the
    // checklist test shows.
    KqDebug::shared().SHOW_LOG_KQ_PANEL = true;
    // Page 8 loads this file and expects its 7.
    server.setFile("/test.txt", R"({"AD_INSERT_AD_OF_GAME_OVER_COUNT":7})");
    start("test configuration = " + server.http() + "/test.txt\n");
    phone.readyAds = {AdUnit::interstitial};
    // True if this press alone showed exactly one ad: the records are emptied just before it. The
    // ad is then reported closed, so that it doesn't stay open for the steps that follow.
    const auto showsAd = [&](const char* button) {
        wait(31);  // ads keep a minimum interval
        phone.take();
        press(button);
        phone.tell({AdUnit::interstitial, AdEvent::closed});
        return phone.take("ad show interstitial").size() == 1;
    };

    open(1);
    EXPECT_TRUE(showsAd("buttongroup/fun1"));
    press("buttongroup/fun2");
    // Looks the widget up anew at each call, so it reads the present tint.
    const auto alpha = [] { return findWidget("kqNode/bg")->get<Sprite>()->tint().a; };
    const float before = alpha();
    press("buttongroup/fun3");
    EXPECT_EQ(alpha(), 1);
    press("buttongroup/fun3");
    EXPECT_EQ(alpha(), 0.7f) << before;
    // The 31 seconds spent in showsAd() have already given the report time to appear.
    EXPECT_NE(findWidget("view/Label")->get<Label>()->text(), "") << "the report comes every ten seconds";

    open(2);
    EXPECT_EQ(text("buttongroup/fun3"), "");
    // Brings the number to 0, so that the single press of fun1 must show 1.
    press("buttongroup/fun2");
    EXPECT_EQ(KqCreateTestUser::getTestUserIDOfInt(), 0);
    press("buttongroup/fun1");
    EXPECT_EQ(text("buttongroup/fun3"), "1");

    open(3);
    PlayerEvent& own = *PlayerEvent::own();
    own.skills().switchSkillType(Change_LaserCannon, ELearnSkillType::eLevel);
    // Fires once and returns for how many steps a flying shot of the player's own is in the world.
    // Shots of others are ignored.
    const auto beamLasts = [&] {
        const auto isThere = [&] {
            const auto shots = game.world().findAll<Shot>();
            return std::ranges::any_of(shots, [&](const Shot* one) { return one->owner == &own && one->isFlying; });
        };
        own.arrows().fire();
        // Without waiting for the shot to appear, the next wait could end at once and measure
        // nothing.
        EXPECT_TRUE(until(isThere));
        const std::uint64_t begin = game.steps();
        EXPECT_TRUE(until([&] { return !isThere(); }));
        return game.steps() - begin;
    };
    // Must be measured before the presses below. Comparing two measurements keeps the test free of
    // the beam's absolute length: two presses make it ten steps shorter.
    const auto usual = beamLasts();
    press("buttongroup/fun2");
    press("buttongroup/fun2");
    EXPECT_EQ(beamLasts(), usual - 10);
    press("buttongroup/fun1");
    EXPECT_EQ(text("buttongroup/fun3"), "25");

    open(4);
    // Drops what the earlier pages left in the phone's records, so the counts below belong to this
    // page.
    phone.take();
    press("buttongroup/fun1");
    press("buttongroup/fun1");
    EXPECT_EQ(text("buttongroup/fun3"), "3:1");
    EXPECT_EQ(phone.take("event TKE_GAME_BUY_COUNT").size(), 2u);
    press("buttongroup/fun2");
    EXPECT_EQ(phone.take("event TEST_TKE_GAME_BUY").size(), 1u);

    open(5);
    EXPECT_TRUE(showsAd("buttongroup/fun1"));
    EXPECT_TRUE(showsAd("buttongroup/fun2"));
    press("buttongroup/fun3");
    EXPECT_TRUE(findWidget("ADScene/switch"));
    press("buttongroup/fun4");
    EXPECT_FALSE(findWidget("ADScene/switch"));

    // Nothing is expected of these two pages except that their button can be tapped, which press()
    // checks.
    for (const int idle : {6, 7}) {
        open(idle);
        press("buttongroup/fun1");
    }

    open(8);
    press("buttongroup/fun1");
    // The file comes from the server, so its 7 arrives some steps after the press.
    EXPECT_TRUE(until([] { return AdsManager::Instance()->insertScreenIntervalNew == 7; }));
    take();
    press("buttongroup/fun2");
    EXPECT_NE(take().find("aaaaa:kqname"), std::string::npos);
    press("buttongroup/fun3");
    // A missing file reads as an empty text, so it fails the check like a wrong content would.
    EXPECT_NE(game.part<Files>().read("kqConfigData/vantra_1.0.txt").value_or("").find("GAME_OVER_COUNT\":3"),
              std::string::npos);
    press("buttongroup/fun4");
    // Checks only that the file exists, not what is in it.
    EXPECT_TRUE(game.part<Files>().read("cdn/vantra_taptap_every_day.txt"));

    open(9);
    press("buttongroup/fun1");
    // Expects exactly one request of type 37 since the server started, so nothing earlier in this
    // test may cause one.
    EXPECT_TRUE(until([&] { return server.asked(37) == 1; }));

    open(10);
    press("buttongroup/fun2");
    press("buttongroup/fun2");
    EXPECT_EQ(KqNetLogic::Instance().MAX_BREAK_NUM, 2);
    press("buttongroup/fun1");
    EXPECT_EQ(text("buttongroup/fun3"), "0");
    take();
    press("buttongroup/fun4");
    // The logged text means "total time elapsed".
    EXPECT_NE(take().find("共经过时间"), std::string::npos);

    open(11);
    // The start has already synced, so the checks below count from here.
    const std::size_t configurations = server.asked(63), syncs = server.asked(40);
    // The label read after the tap shows the new state: "don't send 63", and further down "send
    // 63". Request 40 goes out in both states, 63 only in the second.
    EXPECT_EQ(press("buttongroup/fun1"), "不发63");
    press("buttongroup/fun2");
    EXPECT_TRUE(until([&] { return server.asked(40) == syncs + 1; }));
    EXPECT_EQ(server.asked(63), configurations);
    EXPECT_EQ(press("buttongroup/fun1"), "发63");
    press("buttongroup/fun2");
    EXPECT_TRUE(until([&] { return server.asked(63) == configurations + 1 && server.asked(40) == syncs + 2; }));
    press("buttongroup/fun3");
    EXPECT_TRUE(until([&] { return server.asked(40) == syncs + 3; }));

    open(12);
    // These two checks make sure that there is something to erase; otherwise the -1 below would
    // prove nothing.
    EXPECT_GT(saved("key_game_config_version"), 0);
    EXPECT_EQ(saved("skinIdlock1"), 1);
    press("buttongroup/fun1");
    press("buttongroup/fun2");
    EXPECT_EQ(saved("key_game_config_version"), -1);
    EXPECT_EQ(saved("skinIdlock1"), -1);

    // Puts the list away, then lets the hero fall to show that the match can still end after all
    // these pages.
    press("functionList/fun8");
    EXPECT_FALSE(findWidget("functionList/fun1"));
    PlayerEvent::own()->playFellGround();
    EXPECT_TRUE(until([] { return UIManager::GetStackTopUIType() != UI_Null; })) << "the match goes on to its end";
}

/// The written file is put at the address from which the store loads it.
TEST_F(Online, AWrittenSwitchFileDecidesAboutTheConfiguration) {
    // A copy of the tables, so that the row written below doesn't touch the real ones. Without
    // further options copy() takes the files directly in CSV, not those in its subfolders.
    const Folder assets;
    std::filesystem::copy(Assets().root() / "CSV", assets / "CSV");
    std::ofstream(assets / "CSV/client_channel_cdn_config.tsv")
        << "header\n\tandroid\t\t1\t" << server.http() << "/switches/android.json\t\t2\n";
    // Has to come after the table is written and before the first sync, so that the switches are
    // looked for on the test server.
    game.provide(std::make_unique<Assets>(assets.path()));
    // Writes a switch file, serves what was written, syncs once and returns how many requests of
    // type 63 that sync caused.
    const auto configurations = [&](int readType) {
        KqCdnData switches;
        switches.mainCdnType = "GP";
        switches.protocol_63_read_type = readType;
        EXPECT_TRUE(SwitchFiles::writeFileLogic(switches));
        // The file's name follows mainCdnType: "GP" leads to vantra_gp, where page 8 of the test
        // panel writes vantra_taptap.
        const auto written = game.part<Files>().read("cdn/vantra_gp_every_day.txt");
        server.setFile("/switches/android.json", written.value_or(""));
        const std::size_t before = server.asked(63);
        int result = 0;
        AccountSync::Instance()->checkAccountSync([&](int how) { result = how; });
        // Also keeps `result` alive until the callback, which holds a reference to it, has been
        // called.
        EXPECT_TRUE(until([&] { return result == AccountSync::synced; }));
        return server.asked(63) - before;
    };
    EXPECT_EQ(configurations(KqCdnConfig::PROTOCOL_63_READ_TYPE_EVERY), 1u);
    // Depends on the order: the call above has already fetched the configuration once in this
    // game, and this sync does without it.
    EXPECT_EQ(configurations(KqCdnConfig::PROTOCOL_63_READ_TYPE_EVERY_DAY_ONE), 0u);
}

TEST_F(DevelopersTest, ATypedNumberTeachesThatSkill) {
    Debugger::shared().ifShowSkill = true;
    KqLog& log = KqLog::shared();
    log.TEST_BATTLE_CREATE_ROLE = log.TEST_BATTLE_CREATE_ROLE_OF_SELF = true;
    start();
    // Compares the whole log, so one more line, such as one about a bot, would fail.
    EXPECT_EQ(take(), "创建角色 通过 GameValues.createPlayerFox\n") << "and nothing of the bots";
    const auto typed = [&](const char* number) {
        findWidget("corner/input")->get<TextInput>()->setValue(number);
        press("input/learn");
    };
    // A text that is no number comes first, to show that the field still works for the 41 after
    // it.
    typed("no number");
    typed("41");
    EXPECT_TRUE(PlayerEvent::own()->skills().knows(41));
    EXPECT_EQ(findWidget("corner/input")->get<TextInput>()->value(), "");
    // The switch now offers "show", as the input has just been hidden.
    EXPECT_EQ(press("corner/switch"), "显示");
    EXPECT_FALSE(findWidget("corner/input"));
}

TEST_F(DevelopersTest, AnotherServerIsUsedUntilTheGameEnds) {
    const GameServer other;
    Debugger::shared().isShowServerList = true;
    start("test server 2 = " + other.http() + " ws://battles\n");
    press("ServerList(Clone)/list");
    // The entry is found by its text, the address given in the settings.
    EXPECT_EQ(finger::tap(game, other.http()), "");
    EXPECT_EQ(NetConfig::shared().HttpUrl, other.http());
    EXPECT_EQ(NetConfig::shared().SocketUrl, "ws://battles");
    AccountSync::Instance()->syncUserData();
    // start() synced with the fixture's own server, so the one request here comes from the sync
    // above.
    EXPECT_TRUE(until([&] { return other.asked(40) == 1; }));
}

TEST_F(DevelopersTest, TheServerSendsNewsAndGiftBoxes) {
    KqDebug::shared().kq_test_marquee = true;
    start();
    GiftBoxData box;
    // Read before the box is asked for, as its 40 coins are added to the profile when it arrives.
    const int before = profile().CoinNum();
    GameOverGiftManager::Instance()->loadGiftBox(true, [&](bool isSuccess, const GiftBoxData& gift) {
        EXPECT_TRUE(isSuccess);
        box = gift;
    });
    EXPECT_TRUE(until([&] { return box.coinRewardNum == 40; }));
    EXPECT_EQ(profile().CoinNum(), before + 40);
    EXPECT_EQ(server.seen("key=60")[0]["content"]["pairType"], 6);
    UIManager::CreateUI(UI_Start);
    EXPECT_TRUE(until([] { return findText("Vantra") != nullptr; }));
    EXPECT_EQ(server.seen("key=35").back()["content"]["lan"], "EN");
}

// Collects the tools' names from their source files, so a newly registered tool is covered without
// a change here. The sources must therefore lie beside the assets when the test runs.
TEST_F(DevelopersTest, PlayersNeverMeetDevelopersTools) {
    std::set<std::string, std::less<>> tools;
    for (const auto& file : std::filesystem::directory_iterator(Assets().root() / "CSV/../../game/devtools")) {
        const std::string source = readFile(file.path()).value_or("");
        constexpr std::string_view mark = "Registered<";
        for (auto at = source.find(mark); at != source.npos; at = source.find(mark, at + 1)) {
            // Takes the text between the brackets: "Registered<kqNode>" yields "kqNode".
            const auto name = at + mark.size();
            tools.insert(source.substr(name, source.find('>', name) - name));
        }
    }
    // A scan that finds too little would let every check for an empty text below pass without
    // meaning.
    EXPECT_GT(tools.size(), 12u);
    // Names of the tools now in the world, each followed by a space; empty if there are none.
    const auto met = [&] {
        std::string names;
        for (const Component* one : game.world().findAll<Component>())
            if (tools.contains(one->type().name)) names.append(one->type().name).append(" ");
        return names;
    };
    start();
    EXPECT_FALSE(game.world().find<NetworkOverlay>());
    EXPECT_EQ(met(), "") << "in a match";
    PlayerEvent::own()->playFellGround();
    EXPECT_TRUE(until([] { return UIManager::GetStackTopUIType() != UI_Null; }));
    EXPECT_EQ(met(), "") << "at its end";
    UIManager::PopAll();
    UIManager::CreateUI(UI_Start);
    wait(1);
    EXPECT_EQ(met(), "") << "in the lobby";
    // The counter-check: with a tool put into the world on purpose, met() has to name its
    // components.
    game.part<Templates>().copy("prefab/devtools/SkillInput"_template);
    EXPECT_EQ(met(), "UITestMissButton UITestInput ");
}

TEST_F(DevelopersTest, TheChecklistAcceptsTheReleaseAndNamesEachFault) {
    start();
    EXPECT_FALSE(game.world().find<kqNode>());
    // Runs the checklist on a fresh copy of its template and returns the lines it shows, or
    // nothing if its label is hidden. A field given here is set to its wrong value on that copy
    // only, so it doesn't carry over to the next call.
    const auto check = [&](const char* field = nullptr) {
        Object& package = *game.part<Templates>().copy("prefab/devtools/TestPackage"_template);
        if (field) {
            const ComponentType& type = *ComponentType::named("TestPackage");
            const auto known = std::ranges::find(type.fields, field, &Field::name);
            // Analytics have to be on in a release, so the wrong value is false for this field and
            // true for the others.
            const bool isOn = std::string_view(field) != "KqTkUseAnalytics";
            // `field` must be the name of a field of TestPackage, and that component must stand
            // second in the template.
            known->give(*package.components()[1], &isOn);
        }
        // The field is set before this step, so the checklist works with the changed value.
        game.step();
        const Label& wrong = package.at<Label>("wrong");
        // Copied, because the label goes away with the package.
        const std::string lines = wrong.object().isActive() ? wrong.text() : "";
        package.destroy();
        return lines;
    };
    // The baseline: since nothing is wrong at first, each text below comes from the one change
    // before it.
    EXPECT_EQ(check(), "");
    EXPECT_EQ(check("kqlogLogAnalytics"), "有错:统计日志没关\n");
    EXPECT_EQ(check("USE_TEST_CDN_URL"), "有错:kqdebug.USE_TEST_CDN_URL 测试cdnURL 开关没关\n");
    EXPECT_EQ(check("KqTkUseAnalytics"), "有错:统计事件没开\n");
    EXPECT_EQ(check("KqDebugTEST_CAN_CREATE_NEW_ID"), "有错:KqDebugTEST_CAN_CREATE_NEW_ID没关\n");

    Settings::shared().set("analytics app", "that of tests");
    EXPECT_EQ(check(), "有错:统计帐号不对\n");
    // Unlike the fields, settings and debug switches outlast a check, so each is put back before
    // the next fault is tried.
    Settings::shared().set("analytics app", Settings::shared().text("analytics release app"));
    Object& viewer = game.world().addObject("Reporter");
    EXPECT_EQ(check(), "有错:reporter没删除\n");
    viewer.destroy();
    Debugger::shared().ifLog = true;
    EXPECT_EQ(check(), "有错:debuggeriflog没关\n");
    KqDebug::shared().TEST_TRUE = true;
    EXPECT_EQ(check(), "有错:debuggeriflog没关\n有错:kqDebugTEST_TRUE没关\n") << "all that is wrong, a line each";
    // Only the first of the two faults is undone, so the second has to remain alone.
    Debugger::shared().ifLog = false;
    EXPECT_EQ(check(), "有错:kqDebugTEST_TRUE没关\n");
}

}  // namespace
