#pragma once
#include "game/data/props/PropVarDataManger.h"
#include "game/ui/UIManager.h"
#include "tests/Finger.h"
#include "tests/copyStore.h"
#include "tests/unit/visits/Visit.h"

/// A player with a given account on the server, whose game can be killed in the middle of whatever it does.
class Guest {
public:
    using Json = GameServer::Json;
    static constexpr const char* device = "testphone_ModelT1";

    /// `clock` makes the phone's clock at each start.
    explicit Guest(const GameServer& server, const Json& account,
                   std::function<std::unique_ptr<Clock>()> clock = &Visit::usualClock)
        : server_(server), clock_(std::move(clock)) {
        server.setAccount(device, account);
        start();
    }
    Visit& visit() { return *visit_; }

    void open(UIType panel) {
        UIManager::goHome();
        UIManager::CreateUI(panel);
        wait(0.7);
    }
    void wait(double seconds) { visit_->wait(seconds); }
    void tap(std::string_view path) { EXPECT_EQ(finger::tap(visit_->game, path), "") << path; }

    /// Waits as well, but lets the server answer meanwhile.
    void play(float seconds) { visit_->pass(seconds); }
    /// Taps some button of the front panel, if it has any, and returns its path.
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

    /// The phone kills the game and starts it again.
    void restart() {
        auto left = std::make_unique<LearntPlayer>();
        copyStore(*player_, *left);
        visit_.reset();
        player_ = std::move(left);
        start();
    }

    /// Once the server has been told everything, it must agree with the game on what the player has.
    void expectAgreement() {
        ASSERT_TRUE(visit_->untilAnswered());
        ASSERT_EQ(visit_->sync(), AccountSync::synced);
        ASSERT_TRUE(visit_->untilAnswered());
        expectSame();
    }
    /// The same without a sync, which would repair what a reply has failed to bring.
    void expectBrought() {
        play(1);
        ASSERT_TRUE(visit_->untilAnswered());
        expectSame(false);
    }
    void expectSame(bool isSynced = true) {
        const Json there = server_.account(profile().UserId())["profile"];
        EXPECT_EQ(profile().CoinNum(), there["gamedata"]["coin"]);
        EXPECT_EQ(profile().DiamondNum(), there["gamedata"]["diamond"]);
        for (const auto& [prop, count] :
             PropVarDataManger::GetPropItemsFromPropStr(there["propAllStr"].get<std::string>()))
            if (isSynced || prop > 400) EXPECT_EQ(held(prop), count) << "of prop " << prop;
        for (const std::string_view hero : split(there["gamedata"]["skinList"].get_ref<const std::string&>(), ','))
            EXPECT_TRUE(profile().getIsUnlockSkinId(std::stoi(std::string(hero)))) << hero;
    }
    static int held(int prop) {
        const PropVarDataItem* item = PropVarDataManger::Instance()->GetPropVarDataItemOfPropId(prop);
        return item ? item->propNum : 0;
    }

private:
    void start() {
        visit_.emplace(*player_, &server_, clock_());
        EXPECT_TRUE(visit_->untilAnswered());
    }

    const GameServer& server_;
    const std::function<std::unique_ptr<Clock>()> clock_;
    std::unique_ptr<LearntPlayer> player_ = std::make_unique<LearntPlayer>();
    std::optional<Visit> visit_;
};
