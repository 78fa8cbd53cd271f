/*
 * Plays a player who takes gifts, reads and deletes mails and opens notices in the lobby while the
 * tests' server delays, spoils, repeats or refuses its answers. A Guest puts its account on the
 * server and starts a game; helpers lead to a panel, faults are set by request number, and the
 * game's coins, diamonds and mails are then compared with what the server holds. The server lives
 * for a whole test and counts requests through all of its rounds, so the counts are compared with
 * an earlier reading. A fault has to be set before the tap that sends its request.
 */
#include <gtest/gtest.h>

#include "engine/widget/controls/Button.h"
#include "game/core/KqProcessFlag.h"
#include "game/core/NativeDataManager.h"
#include "game/core/debug/Debugger.h"
#include "game/data/news/LocalEmailManager.h"
#include "game/data/news/NetForNotice.h"
#include "game/match/Match.h"
#include "game/news/UINoticePanel.h"
#include "tests/unit/visits/Guest.h"

namespace {

using Json = GameServer::Json;

/// A gift that the lobby announces, with the way to the button that takes it and the request that this sends.
struct Present {
    std::string name;
    // Brings the guest to the place where the button can be tapped.
    void (*find)(Guest& guest);
    std::string button;
    int request;
    // What the player owns once the gift is there. The account starts with nothing, so gift and
    // total are the same.
    int coins, diamonds;
};

// Also used to return to the lobby in the middle of a test, since Guest::open goes home first.
void openLobby(Guest& guest) {
    NetForNotice::Instance()->isStart = false;  // keeps the notices from opening by themselves
    guest.open(UI_Start);
}
void readMail(Guest& guest) {
    openLobby(guest);
    guest.tap("settings/mail");
    // The list may have to come from the server first, so the letter is awaited before it is
    // tapped.
    ASSERT_TRUE(guest.visit().until([] { return findText("Weekend is here!"); }));
    guest.wait(0.3);
    EXPECT_EQ(finger::tap(guest.visit().game, findText("Weekend is here!")), "");
    guest.wait(0.3);
}
void readNotice(Guest& guest) {
    openLobby(guest);
    guest.tap("settings/notices");
    ASSERT_TRUE(guest.visit().until([] { return findWidget("Award(Clone)/take") != nullptr; }));
    // Opening the notices can itself send request 83. Its answer is awaited here so that a caller
    // who counts requests afterwards sees only those of the button.
    ASSERT_TRUE(guest.visit().untilAnswered());
    guest.wait(0.5);
}
// This panel is opened directly, without a way through the lobby.
void readThanks(Guest& guest) {
    guest.open(UI_newMoneySystem);
    guest.wait(5);
}
const Present presents[]{{"a mail's gift", readMail, "acceptButton", 252, 500, 30},
                         {"a notice's gift", readNotice, "Award(Clone)/take", 83, 800, 30},
                         {"thanks", readThanks, "frame/take", 38, 0, 200}};

struct NewsTest : testing::Test {
    GameServer server;
    // Every Guest writes this account to the server again, so each round starts with no gift
    // taken. In "500:0" prop 500 has the count 0; being above 400, it is compared in
    // Guest::expectSame even without a sync.
    const Json account{
        {"mail", "live"},
        {"mails", Json::array()},
        {"board", "live"},
        {"taken", Json::array()},
        {"is_thanked", false},
        {"profile", {{"gamedata", {{"coin", 0}, {"diamond", 0}, {"skinList", "1"}}}, {"propAllStr", "500:0"}}}};

    // Keeps the order and any duplicates of the stored mails, so a comparison finds lost, doubled
    // and misplaced ones alike.
    static std::vector<int> mails() {
        std::vector<int> ids;
        for (const EmailItem& mail : LocalEmailManager::Instance()->GetLocalEmail()) ids.push_back(mail.id);
        return ids;
    }
    /// The gift was paid exactly once, and the player has it.
    static void expect(Guest& guest, const Present& present) {
        // Agreement alone would also hold if both sides had counted a gift twice, so the totals
        // are checked as well.
        guest.expectAgreement();
        EXPECT_EQ(profile().CoinNum(), present.coins);
        EXPECT_EQ(profile().DiamondNum(), present.diamonds);
    }
};
using Ids = std::vector<int>;

// Runs 3 gifts with 9 replies each, the empty name standing for an undisturbed one. Whatever
// happens, two quick taps make one request, and game and server agree in the end.
TEST_F(NewsTest, AGiftIsPaidOnceWhateverHappensToTheReply) {
    bool isClosed = false;
    for (const Present& present : presents)
        for (const char* fault : {"", "late", "doubled", "cut", "half", "bare", "quoted", "500", "refused"}) {
            // Flips in every round. As 9 is odd, a fault that meets a closed panel with one gift
            // meets an open one with the next: "late" is open for the mail and closed for the
            // notice.
            isClosed = !isClosed;
            SCOPED_TRACE(present.name + ", " + fault + (isClosed ? ", closed" : ""));
            Guest guest(server, account);
            present.find(guest);
            // Read after the way to the button, because that way may have sent the same request
            // already.
            const std::size_t before = server.asked(present.request);
            if (*fault) server.fault(present.request, fault, 1, 300);
            guest.tap(present.button);
            finger::tap(guest.visit().game, present.button);  // the button may be gone by now
            // The panel may be closed only after the request has reached the server; closing it
            // earlier would test a gift that was never asked for.
            ASSERT_TRUE(guest.visit().until([&] { return server.asked(present.request) > before; }));
            if (isClosed) UIManager::goHome();
            ASSERT_TRUE(guest.visit().untilAnswered());
            EXPECT_EQ(server.asked(present.request), before + 1);
            // Has to come before expectAgreement(), whose sync would hide that the reply itself
            // brought nothing.
            if (!*fault) guest.expectBrought();
            guest.expectAgreement();
            // The string_view makes this compare the text and not two pointers. Only a refusal
            // goes on, since the gift is then still to be had and a second try must bring it.
            if (fault != std::string_view("refused")) continue;
            UIManager::goHome();
            present.find(guest);
            guest.tap(present.button);
            ASSERT_TRUE(guest.visit().untilAnswered());
            expect(guest, present);
        }
}

// The server has the request, but its answer is held until the game has been killed and started
// again. The new game can learn of the gift only from the server's account.
TEST_F(NewsTest, AKillBeforeTheReplyDoesNotLoseTheGift) {
    for (const Present& present : presents) {
        SCOPED_TRACE(present.name);
        Guest guest(server, account);
        present.find(guest);
        const std::size_t before = server.asked(present.request);
        server.fault(present.request, "held");
        guest.tap(present.button);
        ASSERT_TRUE(guest.visit().until([&] { return server.asked(present.request) > before; }));
        guest.restart();
        server.release(present.request);
        expect(guest, present);
        if (present.request != 252) continue;
        readMail(guest);  // this phone does not know yet that the gift was taken
        guest.tap(present.button);
        // The mark shows that the gift counts as taken, and the totals checked next must not have
        // grown.
        ASSERT_TRUE(guest.visit().until([] { return findWidget("haveAccept/mark") != nullptr; }));
        expect(guest, present);
    }
}

TEST_F(NewsTest, NoMailIsLostOrDoubled) {
    for (const char* fault : {"late", "doubled", "cut", "half", "500", "refused", "dropped", "repeated"}) {
        SCOPED_TRACE(fault);
        Guest guest(server, account);
        server.fault(251, fault, 1, 300);
        // The first visit to the mailbox meets the fault, the second gets a usable answer.
        // Together they must leave each mail exactly once.
        for (int i = 0; i < 2; ++i) {
            openLobby(guest);
            guest.tap("settings/mail");
            ASSERT_TRUE(guest.visit().untilAnswered());
            guest.wait(0.2);
        }
        // The parentheses around the list are needed: the macro would otherwise split its
        // arguments at the commas between the braces.
        EXPECT_EQ(mails(), (Ids{5, 4, 3, 2, 1}));
    }
}

/// Whatever else the player reads meanwhile, and even if the mailbox has been closed.
TEST_F(NewsTest, ADeletionAffectsOnlyTheMailsThatThePlayerWasAskedAbout) {
    Guest guest(server, account);
    readMail(guest);
    guest.tap("ContentBg/deleteButton");
    guest.wait(0.3);
    // Holding the answer leaves time to read another mail and to close the mailbox while the
    // deletion is still open.
    server.fault(253, "held");
    guest.tap("deleteTip/frame/ok_button");
    EXPECT_FALSE(findWidget("acceptButton")->get<Button>()->isEnabled()) << "its gift goes with it";
    const Object* other = findText("New hero: Tiger");
    const Object& isNew = other->parent()->at("noReadIcon");
    EXPECT_TRUE(isNew.isShown());
    EXPECT_EQ(finger::tap(guest.visit().game, other), "");
    guest.wait(0.1);
    EXPECT_FALSE(isNew.isShown());
    // Nothing is removed before the server has answered, so all five are still there.
    EXPECT_EQ(mails().size(), 5u);
    guest.tap("RetrunButton");
    server.release(253);
    ASSERT_TRUE(guest.visit().untilAnswered());
    // Only mail 5 is gone, the one that was open when the player was asked, although another was
    // read later.
    EXPECT_EQ(mails(), (Ids{4, 3, 2, 1}));

    server.fault(253, "dropped");
    guest.open(UI_EmailPanel);
    guest.tap("deleteAllButton");
    guest.wait(0.3);
    guest.tap("deleteTip/frame/ok_button");
    ASSERT_TRUE(guest.visit().untilAnswered());
    guest.wait(0.1);
    // The answer to this deletion is lost, so the four remaining mails have to stay.
    EXPECT_EQ(mails().size(), 4u);
    EXPECT_FALSE(Visit::toasts().empty()) << "no button ends in silence";
}

/// With its letter, a gift is gone.
TEST_F(NewsTest, AGiftThatWasTakenComesThoughItsMailIsDeletedAtOnce) {
    for (const auto& [fault, times] : {std::pair{"held", 1}, {"cut", 1}, {"down", 1}, {"down", 3}}) {
        SCOPED_TRACE(fault + std::to_string(times));
        Guest guest(server, account);
        const auto deleteAll = [&] {
            guest.tap("deleteAllButton");
            guest.tap("deleteTip/frame/ok_button");
            guest.play(0.5);
            // Matters for the "held" round, where the answer is let go only after the deletion was
            // confirmed.
            server.release(252);
            guest.play(1);
        };
        readMail(guest);
        server.fault(252, fault, times);
        guest.tap("acceptButton");
        EXPECT_EQ(finger::tap(guest.visit().game, findText("Thank you for playing")), "");
        guest.tap("acceptButton");  // this gift waits for the answer about the one before
        guest.play(1);              // an answer that is lost later keeps the mails, too
        deleteAll();
        // With three failures the first deletion finds a gift that has not come and must keep all
        // five mails; the second one succeeds.
        if (times > 1) {
            EXPECT_EQ(mails().size(), 5u) << "the gift did not come";
            deleteAll();
        }
        EXPECT_EQ(mails(), Ids());
        guest.expectAgreement();
        // The gifts of both mails, added up: 800 coins and 50 diamonds.
        EXPECT_EQ(profile().CoinNum(), 500 + 300);
        EXPECT_EQ(profile().DiamondNum(), 30 + 20);
    }
}

/// Then the player may try again or, if the server never gives it, still delete the mail.
TEST_F(NewsTest, AMailWhoseGiftIsRefusedStaysOnceIfThereIsAGift) {
    // With -1 and -1009 the first deletion leaves all 5 mails and the second removes one. With
    // -1008 and -1010 the mail goes at once, and the second pass must not take another.
    for (const auto& [code, left] : {std::pair{-1, 5u}, {-1009, 5u}, {-1008, 4u}, {-1010, 4u}}) {
        SCOPED_TRACE(code);
        Guest guest(server, account);
        readMail(guest);
        server.refuse(252, code, 2);
        guest.tap("acceptButton");
        for (const std::size_t expected : {left, 4u}) {
            finger::tap(guest.visit().game, "ContentBg/deleteButton");  // the mail may be gone by now
            finger::tap(guest.visit().game, "deleteTip/frame/ok_button");
            guest.play(1);
            EXPECT_EQ(mails().size(), expected);
        }
        // A refusal that was not used up would otherwise reach into the next round.
        server.fault(252, "refused", 0);
    }
}

// Entries of the lobby

const std::pair<std::string_view, UIType> entries[]{{"settings/mail", UI_EmailPanel},
                                                    {"settings/notices", UI_NoticePanel}};

// Presses each entry three times: with a normal answer, with a lost one and without a network. The
// two failures have different messages, and a lost answer leaves the player in the lobby.
TEST_F(NewsTest, AnEntryOpensItsPanelOrSaysWhyNot) {
    Guest guest(server, account);
    for (const auto& [button, panel] : entries) {
        SCOPED_TRACE(button);
        const auto press = [&, entry = button] {
            openLobby(guest);
            guest.wait(3);  // until earlier toasts have gone
            guest.tap(entry);
            EXPECT_TRUE(guest.visit().untilAnswered());
            guest.wait(0.2);
        };
        press();
        EXPECT_EQ(UIManager::GetStackTopUIType(), panel);
        server.fault(panel == UI_EmailPanel ? 251 : 82, "dropped");
        press();
        EXPECT_EQ(UIManager::GetStackTopUIType(), UI_Start);
        EXPECT_EQ(Visit::toasts(), std::vector<std::string>{"Something went wrong. Try again soon."});
        guest.visit().phone.online = false;
        press();
        EXPECT_EQ(Visit::toasts(), std::vector<std::string>{"No network connection"});
        // The same guest goes on with the next entry, which needs the network again.
        guest.visit().phone.online = true;
    }
}

TEST_F(NewsTest, NothingOpensOverAMatch) {
    for (const auto& [button, panel] : entries) {
        SCOPED_TRACE(button);
        Guest guest(server, account);
        openLobby(guest);
        const int request = panel == UI_EmailPanel ? 251 : 82;
        server.fault(request, "held");
        // The match starts between this tap and its answer, so the answer arrives when the lobby
        // is no longer on show.
        guest.tap(button);
        Match::Instance()->playOffline(eLow, "Bo");
        server.release(request);
        ASSERT_TRUE(guest.visit().untilAnswered());
        guest.wait(1);
        EXPECT_EQ(UIManager::GetStackTopUIType(), UI_Null);
        // Only the panel is held back. The mails are stored and still count as new, so the player
        // can find them after the match.
        if (panel == UI_EmailPanel) EXPECT_EQ(mails().size(), 5u) << "it is in there all the same";
        if (panel == UI_EmailPanel)
            EXPECT_TRUE(LocalEmailManager::Instance()->HaveNewEmail()) << "but nobody has seen it";
    }
}

TEST_F(NewsTest, ANoticeLeadsToWhatItIsAbout) {
    // The last key is one that the game does not know, and it must lead back to the lobby.
    constexpr std::pair<std::string_view, UIType> ways[]{
        {"Hero", UI_ChooseHeroPanel},    {"PWhero", UI_ChooseHeroPanel}, {"Gold", UI_GlodCoinStore},
        {"Diamond_1", UI_DiamondStore},  {"Diamond_2", UI_DiamondStore}, {"SummerHero", UI_BuyHeroPanel},
        {"FirstCharge", UI_FirstCharge}, {"Team", UI_CreateTeam},        {"5v5", UI_Team5V5Panel},
        {"a later one", UI_Start}};
    Guest guest(server, account);
    profile().setNickName("Bo");
    guest.visit().phone.hasShop = true;
    for (const auto& [key, panel] : ways) {
        SCOPED_TRACE(key);
        openLobby(guest);
        // The jump starts with the notices open, as it would for a player, so it also has to get
        // them out of the way.
        UIManager::CreateUI(UI_NoticePanel);
        guest.wait(0.1);
        UINoticePanel::JumpToConcretePanel(key);
        EXPECT_TRUE(guest.visit().until([awaited = panel] { return UIManager::GetStackTopUIType() == awaited; }));
    }
}

TEST_F(NewsTest, WhoOpensTheGiftsOfAPastEventIsTold) {
    constexpr int isOver = 501, gifts = 3;
    Guest guest(server, account);
    openLobby(guest);
    // Only the notices are opened and no gift is tapped, so the refusals must meet requests that
    // the panel sends by itself.
    server.refuse(83, isOver, gifts);
    guest.tap("settings/notices");
    EXPECT_TRUE(guest.visit().until([] { return findText("This event is over") != nullptr; }));
}

// What the lobby shows by itself

TEST_F(NewsTest, ANewVersionIsAnnouncedOnceBeforeTheNotices) {
    struct Case {
        std::string told, newest;
        int quantum;
        UIType opens;
        std::string toldAfter;
    };
    // A version is announced only if it is newer than the one told before, as 1.1.0 is after
    // 1.0.57 although its last part is smaller. An older one such as 1.0.55 leaves the saved
    // version alone, a quantum of 1 prevents the announcement, and "soon" opens nothing.
    const Case cases[]{{"", "1.0.57", 0, UI_UpdateTips2, "1.0.57"},
                       {"1.0.57", "1.0.57", 0, UI_NoticePanel, "1.0.57"},
                       {"", "1.0.56", 0, UI_NoticePanel, "1.0.56"},
                       {"1.0.57", "1.0.55", 0, UI_NoticePanel, "1.0.57"},
                       {"1.0.57", "1.1.0", 0, UI_UpdateTips2, "1.1.0"},
                       {"", "1.0.57", 1, UI_NoticePanel, ""},
                       {"", "soon", 0, UI_Start, ""}};
    for (const auto& [told, newest, quantum, opens, toldAfter] : cases) {
        SCOPED_TRACE(newest + " after " + told);
        Json fields = account;
        fields["newest"] = {{"clientVersion", newest}, {"quantum", quantum}, {"title", "A new version"}};
        Guest guest(server, fields);
        KqDebug::shared().kq_test_loadUpdateTips = true;
        KqProcessFlag::shared().getKqProcessItemOfKey(KqProcessFlag::KEY_ONLY_ONE_UPDATE_TIPS).clear();
        // The rows that expect an empty version afterwards also show that this old number is not
        // taken for one.
        NativeDataManager::Instance()->save("key_latest_updatetip_version", 1999);  // as older games have saved it
        if (!told.empty()) NativeDataManager::Instance()->SaveLatestUpdateTipVersion(told);
        // Opened without openLobby(), which would keep the notices from coming by themselves.
        guest.open(UI_Start);
        guest.play(2);
        EXPECT_EQ(UIManager::GetStackTopUIType(), opens);
        EXPECT_EQ(NativeDataManager::Instance()->GetLatestUpdateTipVersion(), toldAfter);
        if (opens != UI_UpdateTips2) continue;
        // Closing the announcement has to bring up the notices that were waiting behind it.
        guest.tap("frame/close");
        guest.play(2);
        EXPECT_EQ(UIManager::GetStackTopUIType(), UI_NoticePanel);
    }
}

/// It does so when the player comes to the lobby for the second time.
TEST_F(NewsTest, TheBoardOpensByItselfOnlyWhileItIsNew) {
    Guest guest(server, account);
    // The restart at the end of each round keeps the stored data, so the second game knows that
    // the board has been shown and stays in the lobby.
    for (const UIType opens : {UI_NoticePanel, UI_Start}) {
        guest.open(UI_Start);
        guest.play(2);
        EXPECT_EQ(UIManager::GetStackTopUIType(), opens);
        guest.restart();
    }
    // The entry in the settings still opens the board after it has stopped opening by itself.
    guest.tap("settings/notices");
    EXPECT_TRUE(guest.visit().until([] { return findText("Gifts for the weekend") != nullptr; }));
}

}  // namespace
