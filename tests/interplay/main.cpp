#include <fcntl.h>
#include <fmt/format.h>
#include <poll.h>
#include <sys/wait.h>
#include <unistd.h>

#include <iostream>
#include <map>
#include <random>

#include "engine/base/Parse.h"
#include "engine/widget/Touches.h"
#include "engine/widget/controls/TextInput.h"
#include "game/core/GameValues.h"
#include "game/data/UserDataManager.h"
#include "game/hero/LevelManager.h"
#include "game/hero/PlayerEvent.h"
#include "game/lobby/SettingPanelManager.h"
#include "game/match/Tutorial.h"
#include "game/match/online/BattleStartNet.h"
#include "game/net/NetManager.h"
#include "game/net/online/Whereabouts.h"
#include "game/ui/UIManager.h"
#include "game/ui/text/LanguageManager.h"
#include "tests/Finger.h"
#include "tests/interplay/Visitor.h"

// Brings a player to each place of the game, lets each thing happen there that can happen at any time, and looks
// whether the game still is as it should be: the player gets home, an ordinary match can be played, scores and purse
// are right.
//
//     interruptions                      every place with every interruption, each pair in a process of its own
//     interruptions "gift box"           only places with these words in their name
//     interruptions "gift box" link      only these interruptions; a single pair also tells its way through the panels
//     interruptions some 3               each place with three interruptions, which differ from place to place
//     interruptions twice 500            so many times some place with two interruptions one after the other
//
// Prints a row for each place, with a cross for each interruption that does harm; then what was wrong, and where.

namespace {

using Json = Visitor::Json;

/// Something that the player does, or that happens on the way. A text is a button to tap.
struct Step : std::function<void(Visitor&)> {
    using Base = std::function<void(Visitor&)>;
    Step(const char* button) : Base([=](Visitor& one) { one.press(button); }) {}
    template <std::invocable<Visitor&> Act>
    Step(Act act) : Base(act) {}
};
struct State {
    const char* name;
    std::vector<Step> way;
    Json account = Json::object();
    bool isNewcomer = false;
};
struct Interruption {
    const char* name;
    std::function<void(Visitor&)> happens;
    bool isHarmless = false;  ///< a moment later the player is where it would be anyway
};

void await(Visitor& one, const char* what, const std::function<bool()>& so) {
    if (!one.until(so)) throw std::runtime_error(std::string(what) + " does not come");
}

// Steps

Step front(UIType panel) {
    return [=](Visitor& one) {
        await(one, panelKinds()[panel].name.data(), [=] { return UIManager::GetStackTopUIType() == panel; });
    };
}
Step sees(const char* widget) {
    return [=](Visitor& one) { await(one, widget, [=] { return findWidget(widget) != nullptr; }); };
}
Step rooms(const Json& settings) {
    return [=](Visitor& one) { one.server.setRooms(settings); };
}
/// The answers to this request come late: the player sees what waits for them.
Step late(int request, int times = 1) {
    return [=](Visitor& one) { one.server.fault(request, "late", times, 700); };
}
Step wait(double seconds) {
    return [=](Visitor& one) { one.pass(seconds); };
}
const Step starts = [](Visitor& one) { one.restart(true); };
const Step seeks = [](Visitor& one) {
    await(one, "the search", [] { return BattleStartNet::Instance()->isSeeking(); });
};
const Step fights = [](Visitor& one) {
    await(one, "the match",
          [] { return PlayerEvent::own() && Whereabouts::now().isInRoom() && Whereabouts::now().serverTime != 0; });
    one.pass(1);
};
const Step falls = [](Visitor& one) { one.fall(); };
const Step timeIsOver = [](Visitor& one) { one.endRooms(); };
const Step grows = [](Visitor&) {
    LevelManager& own = *LevelManager::Instance();
    while (own.getLevel() < 10) own.addExp(own.m_expList.at(own.getLevel()) - own.CurrentExp());
};
const Step hasVideos = [](Visitor& one) { one.phone().readyAds = {AdUnit::rewardedVideo}; };
const Step watches = [](Visitor& one) {
    one.phone().tell({AdUnit::rewardedVideo, AdEvent::rewarded});
    one.phone().tell({AdUnit::rewardedVideo, AdEvent::closed});
    one.pass(0.5);
};
const Step hasFriend = [](Visitor& one) {
    await(one, "the party", [] { return UIManager::GetStackTopUIType() == UI_Team; });
    one.server.callFriend("join", profile().UserId());
    await(one, "the friend", [] { return findText("Ada") != nullptr; });
};
const Step entersCode = [](Visitor& one) {
    one.press("join/input");
    one.game().part<Touches>().focus()->type(one.server.callFriend("host"));
    one.press("join/enter");
};
const Step isTaught = [](Visitor& one) {
    await(one, "the lesson", [] { return Tutorial::now() && PlayerEvent::own(); });
};
const Step eats = [](Visitor& one) { one.learn([] { return GameValues::Instance()->arrowJoy->isActive(); }); };
const Step hits = [](Visitor& one) { one.learn([] { return !GameValues::Instance()->arrowJoy->isActive(); }); };
const Step leaves = [](Visitor& one) {
    one.learn();
    await(one, "the first match", [] { return Whereabouts::now().isAtHome(); });
};

/// Takes what a gift box holds, with or without the video that would bring more.
const Step take = [](Visitor& one) {
    await(one, "the gift box",
          [&] { return one.tap("scaleContainer/take").empty() || one.tap("receiveLabel").empty(); });
};

constexpr int never = 1'000'000;
constexpr auto match = "matches/offline", skill = "SkillOffer/skill2", start = "right/buttons/start";

std::vector<State> states() {
    const Json poor{{"profile", {{"gamedata", {{"coin", 10}, {"diamond", 60}}}}}};
    const Json fair{{"festival", {{"christmas", "rich"}}}, {"eggs", {{"weekend", "rich"}}}};
    return {
        {"lobby", {}},
        {"start", {late(40), starts}},
        {"start, before the sync is over", {late(40), starts, front(UI_Start)}},
        {"name being typed", {"name/input"}},
        {"settings", {"settings/gear"}},
        {"data pages",
         {"settings/gear", [](Visitor&) { UIManager::find<SettingPanelManager>(UI_SettingPanel)->ShowDataPages(); }}},
        {"arenas", {"arena/card"}},
        {"heroes", {"row/SkinButton"}},

        {"lesson: eat", {isTaught}, Json::object(), true},
        {"lesson: shoot", {isTaught, eats}, Json::object(), true},
        {"lesson: leave", {isTaught, eats, hits}, Json::object(), true},
        {"guided match", {isTaught, leaves}, Json::object(), true},
        {"guided match with a skill", {isTaught, leaves, "SkillOffer/skill1"}, Json::object(), true},
        {"guided match, level 10",
         {isTaught, leaves, "SkillOffer/skill1", wait(1), grows, front(UI_GuideEnd)},
         Json::object(),
         true},

        {"skill offer", {match, wait(2)}},
        {"match", {match, skill, wait(1)}},
        {"fallen", {match, skill, grows, falls, front(UI_RelivePanel)}, poor},
        {"fallen, in the store", {match, skill, grows, falls, front(UI_RelivePanel), "bg/coins", "Buy", wait(1)}, poor},
        {"gift box", {match, skill, grows, falls, "bg/Return", front(UI_GIFT_BOX)}},
        {"gift box, video watched",
         {hasVideos, match, skill, grows, falls, "bg/Return", "scaleContainer/Button_Play", watches}},
        {"result", {match, skill, grows, falls, "bg/Return", take, front(UI_GameOver)}},

        {"way into an open room", {late(12), "online/everybody", seeks}},
        {"open room", {"online/everybody", fights}},
        {"open room, fallen", {"online/everybody", fights, falls, front(UI_RelivePanel)}},
        {"open room, result", {"online/everybody", fights, falls, "bg/Return", take, front(UI_GameOver)}},
        {"open room, again",
         {"online/everybody", fights, falls, "bg/Return", take, front(UI_GameOver), late(12), "buttons/again"}},
        {"way into a timed room", {late(12), "online/timed", seeks}},
        {"timed room", {"online/timed", fights}},
        {"timed room, fallen", {"online/timed", fights, falls, wait(0.5)}},
        {"timed room, gift box", {"online/timed", fights, timeIsOver, front(UI_GIFT_BOX)}},
        {"timed room, result", {"online/timed", fights, timeIsOver, take, front(UI_SingleLimitedResultView)}},
        {"timed room, again",
         {"online/timed", fights, timeIsOver, take, front(UI_SingleLimitedResultView), late(12), "buttons/again"}},

        {"royale queue", {rooms({{"gathers", never}}), "online/battleRoyale", front(UI_BattleRoyalePanel)}},
        {"royale", {"online/battleRoyale", fights}},
        {"royale, result", {"online/battleRoyale", fights, falls, front(UI_BattleRoyaleEndPanel)}},

        {"ranked", {"online/ranked", front(UI_QualifyingReady)}},
        {"ranked, searching", {rooms({{"finds_mates", never}}), "online/ranked", start, sees("right/buttons/cancel")}},
        {"ranked, choosing a hero",
         {rooms({{"finds_rivals", never}}), "online/ranked", start, front(UI_QualifyingSelect)}},
        {"ranked match", {"online/ranked", start, fights}},
        {"ranked result", {"online/ranked", start, fights, timeIsOver, front(UI_QualifyingSettlement)}},

        {"5v5", {"online/team5v5", front(UI_Team5V5Panel)}},
        {"5v5, searching", {rooms({{"finds_mates", never}}), "online/team5v5", start, wait(1)}},
        {"5v5, before the match", {rooms({{"finds_rivals", never}}), "online/team5v5", start, front(UI_Team5V5Pre)}},
        {"5v5 match", {"online/team5v5", start, fights}},
        {"5v5 result", {"online/team5v5", start, fights, timeIsOver, take, front(UI_Team5V5Over)}},

        {"way to a party", {"online/party", front(UI_CreateTeam)}},
        {"party, captain", {"online/party", front(UI_CreateTeam), wait(0.5), "make", front(UI_Team)}},
        {"party, member", {"online/party", front(UI_CreateTeam), wait(0.5), entersCode, front(UI_Team)}},
        {"party match",
         {rooms({{"open_time", 15}}), "online/party", front(UI_CreateTeam), wait(0.5), "make", hasFriend, start,
          fights}},
        {"party result",
         {rooms({{"open_time", 3}}), "online/party", front(UI_CreateTeam), wait(0.5), "make", hasFriend, start, take,
          front(UI_RoomOver)}},

        {"store", {"home_diamond/diamondButton", wait(0.5)}},
        {"purchase unanswered", {"firstCharge", "all/buy", wait(0.3)}},
        {"festival", {front(UI_DoubleDenierPanel)}, fair},
        {"festival, tapped at once", {late(215, 6), starts, "row/festival", front(UI_DoubleDenierPanel)}, fair},
        {"match, festival's answer late", {late(215, 6), starts, match, wait(1)}, fair},
        {"eggs", {"turnToEgg", front(UI_ActivityEggPanel)}, fair},
        {"egg reveal", {"turnToEgg", "buttons/OneEggBtn", wait(1.5)}, fair},
        {"seven gifts", {front(UI_SevenLoginActivity)}, {{"gifts", {{"week", "rich"}}}}},
        {"seven gifts, tapped at once",
         {starts, "row/gifts", front(UI_SevenLoginActivity)},
         {{"gifts", {{"week", "rich"}}}}},
        {"christmas", {"row/christmas", front(UI_ChristmasPanel)}, {{"gifts", {{"christmas", "rich"}}}}},
        {"letters, claim unanswered",
         {"settings/mail", "Weekend is here!", late(252), "acceptButton"},
         {{"mail", "live"}}},
        {"notices", {"settings/notices", front(UI_NoticePanel)}, {{"board", "live"}}},
        {"notices, tapped at once",  // they open by themselves after the first match
         {match, skill, falls, front(UI_GameOver), late(82, 2), "buttons/home", "settings/notices",
          front(UI_NoticePanel)},
         {{"board", "live"}}},
    };
}

// Interruptions

void openLink(Visitor& one, std::string_view link) {
    one.phone().tell("openInvite", link);
    one.pass(3);
}
void accept(Visitor& one) {
    one.server.callFriend("invite", profile().UserId());
    if (one.until([] { return findWidget("moveContainer2/accept"); }, 12)) one.tap("moveContainer2/accept");
    one.pass(3);
}
void loseNetwork(Visitor& one, double seconds) {
    NetManager::Instance()->patience = std::chrono::milliseconds(500);
    one.phone().online = false;
    one.server.freeze(true);
    one.isCutOff = one.wasCutOff = true;
    one.pass(seconds);
}
void findNetwork(Visitor& one) {
    one.server.freeze(false);
    one.isCutOff = false;
    one.phone().online = true;
    NetManager::Instance()->patience = std::chrono::seconds(10);
    one.pass(1);
}
void switchFestivals(Visitor& one, const char* how) {
    one.sync({{"festival", {{"weekend", how}, {"christmas", how}, {"new_year", how}}},
              {"eggs", {{"weekend", how}, {"christmas", how}}},
              {"gifts", {{"week", how}, {"christmas", how}, {"hunt", how}}}});
    one.pass(2);
}
void speak(Visitor& one) {
    constexpr int russian = 30;
    LanguageManager::Instance()->setLanguageType(russian);
    LanguageManager::Instance()->updateUILanguage();
    one.pass(0.5);
}
/// Twice at the same place: the second tap may hit what the first has uncovered.
void tapTwice(Visitor& one) {
    const auto all = seenWidgets();
    const auto isInReach = [](const Seen& seen) { return seen.kind == "button" && aimAt(*seen.object).fault.empty(); };
    const auto front = std::ranges::find_if(all | std::views::reverse, isInReach);
    if (front == std::ranges::rend(all)) return;
    const vec2 place = aimAt(*front->object).at;
    one.tap(place);
    one.tap(place);
    one.pass(1);
}

const Interruption interruptions[]{
    {"nothing", [](Visitor&) {}, true},
    {"friend's link", [](Visitor& one) { openLink(one, one.server.callFriend("share")); }},
    {"dead link",
     [](Visitor& one) {
         const bool fights = Whereabouts::now().isInGame && !UIManager::GetUI(UI_GIFT_BOX);
         openLink(one, "1001_99");
         if (fights && !Whereabouts::now().isInGame) one.wrong.insert("a link to a team that is gone ends the match");
     }},
    {"invitation", accept},
    {"pause", [](Visitor& one) { one.sleep(1); }, true},
    {"sleep", [](Visitor& one) { one.sleep(2 * 3600); }},
    {"midnight", [](Visitor& one) { one.sleep(13 * 3600); }},
    {"back", [](Visitor& one) { one.pressBack(); }},
    {"back x5",
     [](Visitor& one) {
         for (int i = 0; i < 5 && !one.game().isQuitting(); ++i) one.pressBack(), one.pass(0.4);
         if (one.game().isQuitting()) one.restart();
     }},
    {"network gone for 20 s", [](Visitor& one) { loseNetwork(one, 20), findNetwork(one); }},
    {"festivals begin", [](Visitor& one) { switchFestivals(one, "rich"); }},
    {"festivals end", [](Visitor& one) { switchFestivals(one, "finished"); }},
    {"money",
     [](Visitor& one) {
         one.sync({{"profile", {{"gamedata", {{"coin", 777}, {"diamond", 99}}}}}});
         one.fewest = {777, 99};
         one.pass(1);
     }},
    {"language", speak, true},
    {"purchase",
     [](Visitor& one) {
         one.fewest.diamonds = profile().DiamondNum() + 60;
         one.phone().tell("payCallBack", one.server.buy(Player::deviceId(), "diamonds_60").dump());
         one.pass(1);
     }},
    {"kill", [](Visitor& one) { one.restart(); }},
    {"double tap", tapTwice},
    {"network gone", [](Visitor& one) { loseNetwork(one, 3); }},  // the last, since the server cannot do any more
};

struct Pair {
    const State* state;
    const Interruption *interruption, *second = nullptr;
    int process = 0, output = -1;
    // What came of it
    std::string front;  ///< the panel that the interruption led to
    int objects = 0;    ///< that were there in the end
    std::vector<std::string> faults;

    std::string name() const {
        return fmt::format("{} + {}{}{}", state->name, interruption->name, second ? " + " : "",
                           second ? second->name : "");
    }
};

/// Returns the panel in front after the interruption and the number of objects, then what was wrong, a line each.
std::string play(const Pair& pair) {
    const Interruption& interruption = *pair.interruption;
    Visitor one(pair.state->isNewcomer, pair.state->account);
    std::string phase = "before: ", front = "-";
    std::size_t objects = 0;
    try {
        for (const Step& step : pair.state->way) step(one);
        phase = "";
        interruption.happens(one);
        if (interruption.isHarmless) one.pass(12);  // longer than the clock of any panel runs
        if (pair.second) one.pass(0.5), pair.second->happens(one);
        front = panelKinds()[UIManager::GetStackTopUIType()].name;
        one.goHome();
        one.compareScores();
        one.playMatch();
        objects = one.objects();
        one.comparePurse();
    } catch (const std::exception& problem) {
        one.wrong.insert(phase + problem.what());
    }
    return fmt::format("{}\n{}\n{}", front, objects, fmt::join(one.wrong, "\n"));
}

void begin(Pair& pair, bool isAlone) {
    int ends[2];
    if (pipe2(ends, O_CLOEXEC) != 0) std::abort();
    pair.output = ends[0];
    pair.process = fork();
    if (pair.process == 0) {
        constexpr unsigned longest = 120;  // seconds
        setpgid(0, 0);
        if (!isAlone && !std::freopen("/dev/null", "w", stderr)) std::abort();
        alarm(longest);
        const std::string told = play(pair);
        _exit(write(ends[1], told.data(), told.size()) == static_cast<ssize_t>(told.size()) ? 0 : 1);
    }
    close(ends[1]);
}

void end(Pair& pair) {
    std::string told;
    char part[4096];
    for (ssize_t size; (size = read(pair.output, part, sizeof part)) > 0;)
        told.append(part, static_cast<std::size_t>(size));
    close(pair.output);
    int status = 0;
    waitpid(pair.process, &status, 0);
    if (status != 0) {
        kill(-pair.process, SIGKILL);  // its server
        pair.faults = {WIFSIGNALED(status) && WTERMSIG(status) == SIGALRM ? "it hangs" : "it crashes"};
        return;
    }
    const auto lines = split(told, '\n');
    pair.front = lines[0];
    parse(lines[1], pair.objects);
    for (const std::string_view fault : lines | std::views::drop(2))
        if (!fault.empty()) pair.faults.emplace_back(fault);
}

/// Compares a pair with a visit to the same place that nothing interrupted.
void compare(Pair& pair, const Pair& calm) {
    constexpr int few = 12;  // a festival's entry in the lobby, or a badge
    if (pair.objects > calm.objects + few) pair.faults.emplace_back("objects are left over");
    if (pair.interruption->isHarmless && pair.front != calm.front)
        pair.faults.push_back(fmt::format("leads to {} instead of {}", pair.front, calm.front));
}

/// Plays all pairs, a few at once.
void play(std::vector<Pair>& pairs) {
    constexpr std::size_t atOnce = 3;
    std::vector<Pair*> running;
    for (std::size_t next = 0; next < pairs.size() || !running.empty();) {
        for (; running.size() < atOnce && next < pairs.size(); ++next) {
            begin(pairs[next], pairs.size() == 1);
            running.push_back(&pairs[next]);
        }
        std::vector<pollfd> outputs;
        for (const Pair* pair : running) outputs.push_back({pair->output, POLLIN, 0});
        poll(outputs.data(), outputs.size(), -1);
        for (std::size_t i = outputs.size(); i-- > 0;) {
            if (outputs[i].revents == 0) continue;
            end(*running[i]);
            running.erase(running.begin() + static_cast<std::ptrdiff_t>(i));
            std::cerr << (pairs.size() > 1 ? "." : "");
        }
    }
    std::cerr << "\n";
}

/// Prints a row for each place, and then what was wrong and where.
bool tell(std::vector<Pair>& pairs) {
    std::map<std::string, std::vector<std::string>> wrong;
    const Pair* calm = nullptr;
    std::cout << "Columns, unless only some were wanted:";
    for (const Interruption& one : interruptions)
        std::cout << " " << one.name << (&one == std::end(interruptions) - 1 ? "\n" : ",");
    for (Pair& pair : pairs) {
        if (pair.interruption == interruptions) calm = &pair;
        if (calm && !pair.second && calm->state == pair.state && calm->faults.empty() && pair.faults.empty())
            compare(pair, *calm);
        if (&pair == pairs.data() || pair.state != (&pair)[-1].state)
            std::cout << fmt::format("\n{:34}", pair.state->name);
        std::cout << (pair.faults.empty() ? " ." : " X");
        for (const std::string& fault : pair.faults) wrong[fault].push_back(pair.name());
    }
    std::cout << "\n";
    for (const auto& [fault, where] : wrong)
        std::cout << fmt::format("\n{}\n    {}\n", fault, fmt::join(where, "\n    "));
    return wrong.empty();
}

}  // namespace

int main(int count, char** arguments) {
    const std::vector<std::string_view> words(arguments + 1, arguments + count);
    constexpr int all = std::size(interruptions);
    int sample = all;
    const bool isSample = words.size() == 2 && words[0] == "some" && parse(words[1], sample);
    const auto isWanted = [&](std::size_t word, std::string_view name) {
        return isSample || words.size() <= word || name.find(words[word]) != name.npos;
    };
    {
        Visitor one(false, Visitor::Json::object());
        one.playMatch();
        Visitor::usual = one.now;
    }
    const std::vector<State> places = states();
    std::vector<Pair> pairs;
    int first = 0;  // the interruption with which the sample of a place begins
    for (const State& place : places) {
        for (int i = 0; i < all; ++i)
            if (isWanted(0, place.name) && isWanted(1, interruptions[i].name) && (i - first + all) % all < sample)
                pairs.push_back({&place, &interruptions[i]});
        first = (first + sample) % all;
    }
    if (int times = 0; words.size() == 2 && words[0] == "twice" && parse(words[1], times)) {
        std::mt19937 dice{std::random_device()()};
        const auto any = [&](const auto& list, std::size_t last = 0) {
            return &list[dice() % (std::size(list) - last)];
        };
        for (; times > 0; --times) pairs.push_back({any(places), any(interruptions, 1), any(interruptions)});
        std::ranges::stable_sort(pairs, {}, &Pair::state);
    }
    play(pairs);
    return tell(pairs) ? 0 : 1;
}
