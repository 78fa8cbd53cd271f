#include "tests/driver/Stage.h"

#include <cstdio>
#include <thread>

#include "engine/base/Parse.h"
#include "engine/object/World.h"
#include "game/core/GameValues.h"
#include "game/data/UserDataManager.h"
#include "game/hero/PlayerEvent.h"
#include "game/platform/StoreDataManager.h"
#include "tests/doubles/ScriptedPhone.h"

// What happens around the player: the network, the phone, and others.

std::string Stage::network(const std::vector<Word>& words) {
    network_ = words[1].text != "off";
    if (game_) game_->part<ScriptedPhone>().online = network_;
    return "";
}

/// Sets what a method of the maker's own code on the phone returns: a quoted text, or yes or no.
std::string Stage::phone(const std::vector<Word>& words) {
    const auto& [text, quoted] = words[2];
    answers_[words[1].text] = quoted ? NativeLayer::Value(text) : NativeLayer::Value(text == "yes");
    if (game_) game_->part<ScriptedPhone>().answers = answers_;
    return "";
}

/// Makes the player's hero fall, or all others.
std::string Stage::fall(const std::vector<Word>& words) {
    const bool isOwn = words[1].text == "own";
    if (!GameValues::Instance()->OnNet) {
        for (PlayerEvent* hero : game_->world().findAll<PlayerEvent>())
            if (hero->IsSelf() == isOwn) hero->playFellGround();
        return "";
    }
    if (!ownServer_) return "the server of the tests does not run";
    for (const auto& room : ownServer_->rooms())
        for (const auto& hero : room["heroes"])
            if ((hero["user"] == UserDataManager::Instance()->UserId()) == isOwn)
                ownServer_->setRoom(
                    {{"room", room["number"]}, {"hero", hero["entity"]}, {"set", {{"entered", 0}, {"health", 0}}}});
    return "";
}

/// Makes the next reply of the tests' server to a type of request go wrong, or its next "frame" or "socket"; faults.py
/// lists the ways.
std::string Stage::fault(const std::vector<Word>& words) {
    int milliseconds = 0, times = 1;
    if ((words.size() > 3 && !parse(words[3].text, milliseconds)) || (words.size() > 4 && !parse(words[4].text, times)))
        return "it is written: fault 37 late 8000 2";
    if (!ownServer_) return "the server of the tests does not run";
    ownServer_->fault(words[1].text, words[2].text, times, milliseconds);
    return "";
}

/// Sets how purchases at the phone's shop end: it "pays", "cancels", "fails" or "doubts" them. The phone has a shop
/// only if this comes before the start of the game.
std::string Stage::shop(const std::vector<Word>& words) {
    shop_ = words[1].text;
    return "";
}

/// Sets whether the player watches videos to their end: "watched" or "skipped". With "off" there are no videos.
std::string Stage::videos(const std::vector<Word>& words) {
    videos_ = words[1].text == "off" ? "" : words[1].text;
    if (game_) answerFor(game_->part<ScriptedPhone>());
    return "";
}

/// The phone's shop and its ads answer between two steps, as on a phone.
void Stage::answerFor(ScriptedPhone& phone) {
    const auto answer = [this](std::function<void()> what) { told_.push_back(std::move(what)); };
    phone.readyAds.clear();
    if (!videos_.empty()) phone.readyAds = {AdUnit::rewardedVideo};
    phone.askedForVideo = [this, &phone, answer] {
        answer([this, &phone] {
            if (videos_ == "watched") phone.tell({AdUnit::rewardedVideo, AdEvent::rewarded});
            phone.tell({AdUnit::rewardedVideo, AdEvent::closed});
        });
    };
    phone.askedForPrices = [&phone, answer] {
        GameServer::Json prices = GameServer::Json::array();
        for (const DiamondItemData& row : StoreDataManager::Instance()->getDiamondDataList())
            prices.push_back({{"productId", row.id}, {"price", "$" + row.price + ".99"}});
        answer([&phone, prices] { phone.tell("sendPurchaseInfo", prices.dump()); });
    };
    phone.askedToBuy = [this, &phone, answer](std::string_view product) {
        answer([this, &phone, product = std::string(product)] {
            constexpr std::pair<std::string_view, int> ends[]{{"fails", 200}, {"doubts", 203}, {"cancels", 204}};
            const auto end = std::ranges::find(ends, shop_, &std::pair<std::string_view, int>::first);
            const bool isPaid = end == std::end(ends) && ownServer_;
            const auto told = isPaid ? ownServer_->buy(Player::deviceId(), product)
                                     : GameServer::Json{{"status", end == std::end(ends) ? 201 : end->second}};
            phone.tell("payCallBack", told.dump());
        });
    };
}

std::string Stage::vanish(const std::vector<Word>&) {
    if (!ownServer_) return "the server of the tests does not run";
    ownServer_->vanish();
    return "";
}

/// The server has forgotten all players.
std::string Stage::comeBack(const std::vector<Word>&) {
    if (!ownServer_) return "there was no server of the tests";
    ownServer_->comeBack();
    return "";
}

/// The player does something else on the phone for so many seconds.
std::string Stage::sleep(const std::vector<Word>& words) {
    double seconds = 0;
    if (!parse(words[1].text, seconds)) return "no number: " + words[1].text;
    app_->take({Event::background});
    std::this_thread::sleep_for(std::chrono::duration<double>(seconds));
    app_->take({Event::foreground});
    return "";
}

std::string Stage::shared(const std::vector<Word>&) {
    for (const std::string& line : game_->part<ScriptedPhone>().take("share")) std::puts(line.c_str());
    return "";
}

/// Opens an invitation outside of the game. The phone passes on the last part of its address.
std::string Stage::link(const std::vector<Word>& words) {
    game_->part<ScriptedPhone>().tell("openInvite", words[1].text);
    step();
    return "";
}
