#include <gtest/gtest.h>

#include <random>

#include "game/activities/AllActivityVarSystem.h"
#include "game/activities/BoxEggActivityVarSystem.h"
#include "game/data/PropVarDataManger.h"
#include "game/ui/UIManager.h"
#include "tests/Finger.h"
#include "tests/unit/visits/Visit.h"

namespace {

using Json = GameServer::Json;
using Lines = std::vector<std::string>;

/// Who plays at the fair: festivals with their shops, and the egg machine.
class Guest {
public:
    explicit Guest(const GameServer& server, const Json& account) : server_(server) {
        server.setAccount("testphone_ModelT1", account);
        start();
    }
    Visit& visit() { return *visit_; }

    void open(UIType panel) {
        UIManager::goHome();
        UIManager::CreateUI(panel);
        wait(0.7);
    }
    void wait(double seconds) {
        for (int steps = static_cast<int>(seconds * Game::stepsPerSecond); steps > 0; --steps) visit_->game.step();
    }
    void tap(std::string_view path) { EXPECT_EQ(finger::tap(visit_->game, path), "") << path; }

    /// The same while the server answers.
    void play(float seconds) {
        const double end = visit_->game.time() + seconds;
        EXPECT_TRUE(visit_->until([&] { return visit_->game.time() >= end; }));
    }
    /// A button of the panel in front, if there is one.
    std::string tapAnything(int which) {
        std::vector<std::string> buttons;
        for (const Seen& seen : seenWidgets(UIManager::GetUI(UIManager::GetStackTopUIType())))
            if ((seen.kind == "button" || seen.kind == "toggle") && aimAt(*seen.object).fault.empty())
                buttons.push_back(seen.object->path());
        if (buttons.empty()) return "nothing";
        const std::string& button = buttons[static_cast<std::size_t>(which) % buttons.size()];
        finger::tap(visit_->game, button);
        return button;
    }

    /// The phone ends the game and starts it again.
    void restart() {
        auto left = std::make_unique<LearntPlayer>();
        for (const char* file : {"store.db", "store.db-wal"})
            if (std::filesystem::exists(*player_ / file))
                std::filesystem::copy_file(*player_ / file, *left / file,
                                           std::filesystem::copy_options::overwrite_existing);
        visit_.reset();
        player_ = std::move(left);
        start();
    }

    /// What the player has is what the server has, as soon as it has heard of everything.
    void expectAgreement() {
        ASSERT_TRUE(visit_->untilAnswered());
        ASSERT_EQ(visit_->sync(), AccountSync::synced);
        ASSERT_TRUE(visit_->untilAnswered());
        const Json there = server_.account(profile().UserId())["profile"];
        EXPECT_EQ(profile().CoinNum(), there["gamedata"]["coin"]);
        EXPECT_EQ(profile().DiamondNum(), there["gamedata"]["diamond"]);
        for (const auto& [prop, count] :
             PropVarDataManger::GetPropItemsFromPropStr(there["propAllStr"].get<std::string>()))
            EXPECT_EQ(held(prop), count) << "of prop " << prop;
        for (const std::string_view hero : split(there["gamedata"]["skinList"].get_ref<const std::string&>(), ','))
            EXPECT_TRUE(profile().getIsUnlockSkinId(std::stoi(std::string(hero)))) << hero;
    }
    static int held(int prop) {
        const PropVarDataItem* item = PropVarDataManger::Instance()->GetPropVarDataItemOfPropId(prop);
        return item ? item->propNum : 0;
    }

private:
    void start() {
        visit_.emplace(*player_, &server_);
        EXPECT_TRUE(visit_->untilAnswered());
    }

    const GameServer& server_;
    std::unique_ptr<LearntPlayer> player_ = std::make_unique<LearntPlayer>();
    std::optional<Visit> visit_;
};

/// Everything at the fair that is paid, by a press on a button, and a purse that just suffices.
struct Deal {
    std::string name;
    UIType panel;
    std::string button;
    int request;
    int coins, diamonds;
    std::string props;
    bool hasVideo = false;
};
const Deal deals[]{
    {"pieces for points", UI_DoubleDenierPanel, "ExchangeItem1/SureButton", 211, 0, 0, "602:30"},
    {"a hero for points", UI_DoubleDenierPanel, "ExchangeItem0/SureButton", 211, 0, 0, "602:480"},
    {"an egg", UI_ActivityEggPanel, "buttons/OneEggBtn", 214, 0, 0, "500:1"},
    {"ten eggs", UI_ActivityEggPanel, "buttons/TenEggBtn", 214, 0, 0, "500:10"},
    {"an egg for coins", UI_ActivityEggPanel, "AdsEggBtn", 214, 100, 0, "500:0"},
    {"an egg for a video", UI_ActivityEggPanel, "AdsEggBtn", 214, 0, 0, "500:0", true},
};

Json account(const Deal& deal) {
    const Json money{{"coin", deal.coins}, {"diamond", deal.diamonds}, {"skinList", "1"}};
    return {{"festival", {{"christmas", "rich"}}},
            {"eggs", {{"weekend", "rich"}}},
            {"profile", {{"gamedata", money}}},
            {"goods", deal.props}};
}

struct FairTest : testing::Test {
    GameServer server;

    std::size_t asked(int request) const { return server.seen("what=request&key=" + std::to_string(request)).size(); }
    /// The player presses twice, and sees the video to its end if there is one.
    static void press(Guest& guest, const Deal& deal) {
        const ScriptedPhone& phone = guest.visit().phone;
        if (deal.hasVideo) guest.visit().phone.readyAds = {AdUnit::rewardedVideo};
        guest.open(deal.panel);
        guest.tap(deal.button);
        finger::tap(guest.visit().game, deal.button);  // which may not answer any more
        if (!deal.hasVideo) return;
        phone.tell({AdUnit::rewardedVideo, AdEvent::rewarded});
        phone.tell({AdUnit::rewardedVideo, AdEvent::closed});
    }
};

TEST_F(FairTest, WhateverBecomesOfAnAnswerThePlayerPaysOnceAndHasWhatItBrought) {
    bool isClosed = false;
    for (const Deal& deal : deals) {
        for (const char* fault : {"", "late", "doubled", "cut", "half", "500", "refused"}) {
            isClosed = !isClosed;
            SCOPED_TRACE(deal.name + ", " + fault + (isClosed ? ", closed" : ""));
            Guest guest(server, account(deal));
            const std::size_t before = asked(deal.request);
            if (*fault) server.fault(deal.request, fault, 1, 300);
            press(guest, deal);
            guest.wait(0.4);
            if (isClosed) UIManager::goHome();
            guest.expectAgreement();
            EXPECT_EQ(asked(deal.request), before + 1);
        }
    }
}

/// From the press up to the end of the reveal.
TEST_F(FairTest, WhoIsKilledAtAnyMomentLosesNothing) {
    constexpr float soon = 0.5f, answered = 1, revealing = 2.5f;
    for (const Deal& deal : deals)
        for (const float moment : {0.0f, soon, answered, revealing}) {
            SCOPED_TRACE(deal.name + " after " + std::to_string(moment));
            Guest guest(server, account(deal));
            press(guest, deal);
            guest.play(moment);
            guest.restart();
            guest.expectAgreement();
        }
}

TEST_F(FairTest, EggCoinsAreBoughtOnTheWay) {
    constexpr int price = 20;
    Guest guest(server, account({.diamonds = 10 * price, .props = "500:0"}));
    guest.open(UI_ActivityEggPanel);
    guest.tap("buttons/TenEggBtn");
    guest.wait(0.3);
    EXPECT_EQ(asked(214), 0u);
    guest.tap("buyEggNumsPanel/frame/buyBtn");
    ASSERT_TRUE(guest.visit().until([] { return findText("Ten more"); })) << "the draw begins by itself";
    EXPECT_LT(profile().DiamondNum(), 10 * price);
    EXPECT_EQ(asked(217), 1u);
    guest.expectAgreement();
}

/// A child at the fair: presses whatever it can reach there, while answers go wrong.
TEST_F(FairTest, NothingThatIsPressedCostsMoreThanItBrings) {
    const char* wanted = std::getenv("VANTRA_TAPS");
    const int taps = wanted ? std::atoi(wanted) : 150;
    std::mt19937 dice{11};
    const auto roll = [&](int sides) { return std::uniform_int_distribution(0, sides - 1)(dice); };
    for (int done = 0; done < taps;) {
        const Deal& rich = deals[roll(std::size(deals))];
        Guest guest(server, account(rich));
        std::string did;
        for (int i = 0; i < 50; ++i, ++done) {
            constexpr std::array requests{211, 214, 215, 217};
            constexpr std::array kinds{"late", "doubled", "cut", "half", "500", "refused", "dropped"};
            if (roll(4) == 0)
                server.fault(requests[static_cast<std::size_t>(roll(requests.size()))],
                             kinds[static_cast<std::size_t>(roll(kinds.size()))], 1, 200);
            const UIType top = UIManager::GetStackTopUIType();
            if (top != UI_DoubleDenierPanel && top != UI_ActivityEggPanel)
                guest.open(roll(2) == 0 ? UI_DoubleDenierPanel : UI_ActivityEggPanel);
            did += guest.tapAnything(roll(1 << 16)) + "\n";
            if (roll(3) == 0) guest.visit().phone.tell({AdUnit::rewardedVideo, AdEvent::rewarded});
            guest.visit().phone.tell({AdUnit::rewardedVideo, AdEvent::closed});
            guest.play(static_cast<float>(roll(roll(8) == 0 ? 14 : 2)));
        }
        for (const int request : {211, 214, 215, 217}) server.fault(request, "late", 0);
        guest.expectAgreement();
        ASSERT_FALSE(HasFailure()) << did;
    }
}

}  // namespace
