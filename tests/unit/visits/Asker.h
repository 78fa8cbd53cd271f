#pragma once
#include "game/core/GameConfigs.h"
#include "game/match/Entrance.h"
#include "game/match/Match.h"
#include "game/match/end/RankedResult.h"
#include "game/match/panels/GiftBoxPanelManager.h"
#include "game/modes/SeasonReward.h"
#include "game/ui/Openings.h"
#include "game/ui/UIManager.h"
#include "tests/Fair.h"
#include "tests/Finger.h"
#include "tests/Hunt.h"
#include "tests/unit/visits/InRoom.h"

/// Finds out what makes the game send requests, by opening every panel and pressing every button in it. A request that
/// takes more than that, or is answered only once, needs an entry in `ways`.
struct Asker : InRoom {
    using Way = std::function<void()>;
    std::map<std::string, Way> ways{
        {"a match and its end", [this] { playToTheEnd(); }},
        {"a ranked season", [this] { playRanked(); }},
        {"a mail, its gift and its end", [this] { readMail(); }},
        {"a gift of the notice board", [this] { takeNotice(); }},
        {"a side of five", [this] { gather("Team5v5", {"right/buttons/start"}); }},
        {"a party",
         [this] {
             gather("TeamBattle", {"make", "corner/close"});
         }},
        {"the last one standing", [this] { gather("BattleRoyale", {}); }},
        {"gifts of a newcomer, of Christmas and for a beast", [this] { takeGifts(); }},
        {"a goal", [this] { reachGoal(); }},
        {"goods for points", [this] { visitFair("602:30", UI_DoubleDenierPanel, {"ExchangeItem1/SureButton"}); }},
        {"an egg", [this] { visitFair("500:1", UI_ActivityEggPanel, {"buttons/OneEggBtn"}); }},
        {"egg coins", [this] {
             visitFair("500:0", UI_ActivityEggPanel, {"buttons/OneEggBtn", "frame/ways/buyBtn"});
         }}};

    virtual void step() { visit.game.step(); }
    void settle() {
        for (int i = 0; i < 15; ++i) step();
        EXPECT_TRUE(visit.untilAnswered());
    }
    void open(UIType panel) {
        BattleStartNet::Instance()->cancelAll();
        Match::Instance()->resetAndPause();
        UIManager::PopAll();
        UIManager::CreateUI(panel);
        settle();
    }
    void press(UIType panel, const std::string& button) {
        open(panel);
        finger::tap(visit.game, button);
        settle();
    }
    /// Opens a panel of the fair with everything on offer, and presses these buttons there.
    void visitFair(const std::string& goods, UIType panel, const std::vector<std::string>& buttons) {
        server.setAccount(DeviceHelper::getDeviceId(), {{"festival", {{"christmas", "rich"}}},
                                                        {"eggs", {{"weekend", "rich"}}},
                                                        {"profile", {{"gamedata", {{"diamond", 100}}}}},
                                                        {"goods", goods}});
        visit.sync();
        open(panel);
        for (const std::string& button : buttons) {
            finger::tap(visit.game, button);
            for (int turning = 0; turning < 30; ++turning) step();  // until a crank has turned
            settle();
        }
    }
    void reachGoal() {
        server.setAccount(DeviceHelper::getDeviceId(), {{"goals", Json::array({1})}});
        open(UI_Start);
        Object& cell = hangGoal(visit.game, 1);
        finger::tap(visit.game, &cell.at("GetRewardButton"));
        settle();
        cell.destroy();
    }
    void playToTheEnd() {
        open(UI_Start);
        enter(eOneUnlimitedRoomNew);
        if (!visit.until([] { return PlayerEvent::own() || !BattleStartNet::Instance()->isSeeking(); })) return;
        if (!PlayerEvent::own()) return;  // the server refused the player
        match.playerLevel = 10;
        GameConfigs::GameOver(GameConfigs::GameOverType::GameOver);
        const auto isOver = [] { return UIManager::GetUI(UI_GIFT_BOX) || UIManager::GetUI(UI_GameOver); };
        EXPECT_TRUE(visit.until(isOver));
        if (GiftBoxPanelManager* box = UIManager::find<GiftBoxPanelManager>(UI_GIFT_BOX)) box->OnCloseClick();
        EXPECT_TRUE(visit.until([] { return UIManager::GetUI(UI_GameOver) != nullptr; }));
    }

    /// Enters a mode by its entrance in the lobby, and goes on with these buttons.
    void gather(std::string_view entrance, std::initializer_list<std::string_view> buttons) {
        server.setRooms({{"finds_mates", 0}, {"finds_rivals", 0}, {"counts_down", 0}, {"gathers", 1}});
        open(UI_Start);
        profile().setNickName("Bo");
        Entrance::find(entrance)->start();
        EXPECT_TRUE(visit.until([] { return !BattleStartNet::Instance()->isSeeking(); }));
        keepAsking();
        for (const std::string_view button : buttons) {
            finger::tap(visit.game, button);
            settle();
        }
        keepAsking();
    }
    /// Each mode asks for its state again and again, and for another one once a rival is looked for.
    void keepAsking() {
        constexpr int awhile = 3 * Game::stepsPerSecond;
        for (int i = 0; i < awhile; ++i) step();
        settle();
    }
    /// Taps these texts one after the other, each where the last tap has led.
    void tapOn(std::initializer_list<std::string_view> texts) {
        for (const std::string_view text : texts) {
            finger::tap(visit.game, findText(text));
            settle();
        }
    }
    void readMail() {
        server.setAccount(DeviceHelper::getDeviceId(), {{"mail", "live"}, {"mails", Json::array()}});
        press(UI_Start, "settings/mail");
        tapOn({"Weekend is here!", "Take it"});
        finger::tap(visit.game, "ContentBg/deleteButton");
        tapOn({"OK"});
    }
    void takeNotice() {
        server.setAccount(DeviceHelper::getDeviceId(), {{"board", "live"}, {"taken", Json::array()}});
        press(UI_Start, "settings/notices");
        tapOn({"Take it"});
    }
    void takeGifts() {
        server.setAccount(DeviceHelper::getDeviceId(),
                          {{"gifts", {{"week", "rich"}, {"christmas", "rich"}, {"hunt", "rich"}}}});
        open(UI_Start);
        AccountSync::Instance()->syncUserData();
        settle();
        press(UI_SevenLoginActivity, "item_1/button_ok");
        press(UI_Start, "entries/row/christmas");
        tapOn({"Take it"});
        open(UI_Start);
        Openings::Instance()->run(lookAtHunt());
        settle();
        finger::tap(visit.game, "reward2/noReceiveIcon");
        settle();
    }

    /// Claims the reward of a ranked season, enters the queue of the next one and leaves it.
    void playRanked() {
        constexpr int never = 100'000;
        server.setRooms({{"finds_mates", 0}, {"finds_rivals", never}});
        server.setAccount(Player::deviceId(), {{"profile", {{"canReceiveSeasonReward", 1}}}});
        open(UI_Start);
        profile().setNickName("Bo");
        claimSeasonReward();
        settle();
        Entrance::find("Ranked")->start();
        settle();
        finger::tap(visit.game, "right/buttons/start");
        settle();
        settle();
        RankedResult::Instance()->run(RankedResult::Instance()->settle());
        for (int i = 0; i < Game::stepsPerSecond + 10; ++i) step();  // the first request comes after a second
        UIManager::goHome();
        settle();
    }

    /// The types of request that have arrived since the last call.
    std::set<int> heard() {
        std::set<int> types;
        for (const Json& request : server.seen("what=request&after=" + std::to_string(heard_))) {
            types.insert(request["key"].get<int>());
            ++heard_;
        }
        return types;
    }
    /// Ways that together cause every type of request, each with the types that no earlier way has caused.
    std::vector<std::pair<Way, std::vector<int>>> find() {
        std::vector<std::pair<Way, std::vector<int>>> found;
        std::set<int> known;
        heard();  // skips the requests of the start
        const auto look = [&](const Way& way) {
            way();
            std::vector<int> fresh;
            std::ranges::copy_if(heard(), std::back_inserter(fresh),
                                 [&](int type) { return known.insert(type).second; });
            if (!fresh.empty()) found.emplace_back(way, fresh);
        };
        for (const auto& [name, way] : ways) look(way);
        for (const PanelKind& kind : panelKinds()) {
            if (kind.panelTemplate.empty()) continue;
            look([this, &kind] { open(kind.type); });
            std::vector<std::string> buttons;
            for (const Seen& seen : seenWidgets(UIManager::GetUI(kind.type)))
                if (seen.kind == "button" && aimAt(*seen.object).fault.empty()) buttons.push_back(seen.object->path());
            for (const std::string& button : buttons) look([this, &kind, button] { press(kind.type, button); });
        }
        return found;
    }

private:
    std::size_t heard_ = 0;
};
