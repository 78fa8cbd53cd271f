#include <fcntl.h>
#include <fmt/format.h>
#include <poll.h>
#include <sys/wait.h>
#include <unistd.h>

#include <iostream>
#include <random>

#include "engine/base/Parse.h"
#include "game/ui/UIManager.h"
#include "tests/interplay/Inspection.h"
#include "tests/interplay/Place.h"

// Brings a player to each place of the game, lets each thing happen there that can happen at any time, and looks
// whether the game still is as it should be: the player gets home, an ordinary match can be played, scores and purse
// are right.
//
//     interruptions                           every place with every interruption, each pair in a process of its own
//     interruptions "gift box"                only the places with these words in their name
//     interruptions "gift box" link           only these interruptions
//     interruptions "gift box" link back      the second comes on top of the first
//     interruptions some 3                    each place with three interruptions, which differ from place to place
//     interruptions twice 500 [SEED]          so many times some place with two interruptions, one after the other
//
// A name that is given in full means nothing else. A single visit also tells its way through the panels. Prints a row
// for each place, with a cross for each interruption that does harm; then what was wrong, and where.

namespace {

struct Visit {
    const Place* place;
    const Interruption *interruption, *second = nullptr;
    int process = 0, output = -1;
    // What came of it
    std::string front;  ///< the panel that the interruption led to
    int objects = 0;    ///< that were there in the end
    std::vector<std::string> faults;

    std::string name() const {
        return fmt::format("\"{}\" \"{}\"{}", place->name, interruption->name,
                           second ? fmt::format(" \"{}\"", second->name) : "");
    }
};

/// Returns the panel in front after the interruption and the number of objects, then what was wrong, a line each.
std::string play(const Visit& visit) {
    constexpr double longerThanAnyClock = 12;  // of a panel
    Visitor one(visit.place->isNewcomer, visit.place->account);
    std::string phase = "before: ", front = "-";
    std::size_t objects = 0;
    try {
        for (const Step& step : visit.place->way) step(one);
        phase = "";
        visit.interruption->happens(one);
        if (visit.interruption->isHarmless && !visit.second) one.pass(longerThanAnyClock);
        if (visit.second) one.pass(0.5), visit.second->happens(one);
        front = panelKinds()[UIManager::GetStackTopUIType()].name;
        one.goHome();
        Inspection inspection(one);
        inspection.compareScores();
        inspection.playMatch();
        objects = inspection.objects();
        inspection.comparePurse();
    } catch (const std::exception& problem) {
        one.wrong.insert(phase + problem.what());
    }
    return fmt::format("{}\n{}\n{}", front, objects, fmt::join(one.wrong, "\n"));
}

void begin(Visit& visit, bool isAlone) {
    int ends[2];
    if (pipe2(ends, O_CLOEXEC) != 0) std::abort();
    visit.output = ends[0];
    visit.process = fork();
    if (visit.process == 0) {
        constexpr unsigned longest = 120;  // seconds
        setpgid(0, 0);
        if (!isAlone && !std::freopen("/dev/null", "w", stderr)) std::abort();
        alarm(longest);
        const std::string told = play(visit);
        _exit(write(ends[1], told.data(), told.size()) == static_cast<ssize_t>(told.size()) ? 0 : 1);
    }
    close(ends[1]);
}

void end(Visit& visit) {
    std::string told;
    char part[4096];
    for (ssize_t size; (size = read(visit.output, part, sizeof part)) > 0;)
        told.append(part, static_cast<std::size_t>(size));
    close(visit.output);
    int status = 0;
    waitpid(visit.process, &status, 0);
    if (status != 0) {
        kill(-visit.process, SIGKILL);  // its server
        visit.faults = {WIFSIGNALED(status) && WTERMSIG(status) == SIGALRM ? "it hangs" : "it crashes"};
        return;
    }
    const auto lines = split(told, '\n');
    visit.front = lines[0];
    parse(lines[1], visit.objects);
    for (const std::string_view fault : lines | std::views::drop(2))
        if (!fault.empty()) visit.faults.emplace_back(fault);
}

/// Plays all visits, a few at once.
void play(std::vector<Visit>& visits) {
    constexpr std::size_t atOnce = 3;
    std::vector<Visit*> running;
    for (std::size_t next = 0; next < visits.size() || !running.empty();) {
        for (; running.size() < atOnce && next < visits.size(); ++next) {
            begin(visits[next], visits.size() == 1);
            running.push_back(&visits[next]);
        }
        std::vector<pollfd> outputs;
        for (const Visit* visit : running) outputs.push_back({visit->output, POLLIN, 0});
        poll(outputs.data(), outputs.size(), -1);
        for (std::size_t i = outputs.size(); i-- > 0;) {
            if (outputs[i].revents == 0) continue;
            end(*running[i]);
            running.erase(running.begin() + static_cast<std::ptrdiff_t>(i));
            std::cerr << (visits.size() > 1 ? "." : "");
        }
    }
    std::cerr << "\n";
}

/// Compares a visit with one to the same place that nothing interrupted.
void compare(Visit& visit, const Visit& calm) {
    constexpr int few = 12;  // a festival's entry in the lobby, or a badge
    if (!calm.faults.empty() || !visit.faults.empty() || visit.second) return;
    if (visit.objects > calm.objects + few) visit.faults.emplace_back("objects are left over");
    if (visit.interruption->isHarmless && visit.front != calm.front)
        visit.faults.push_back(fmt::format("leads to {} instead of {}", visit.front, calm.front));
}

/// Prints a row for each place, and then what was wrong and where. Returns whether all is well.
bool tell(std::vector<Visit>& visits, const Interruption& nothing) {
    std::map<std::string, std::vector<std::string>> wrong;
    const Visit* calm = nullptr;
    const Place* last = nullptr;
    for (Visit& visit : visits) {
        if (visit.interruption == &nothing) calm = &visit;
        if (calm && calm->place == visit.place) compare(visit, *calm);
        if (std::exchange(last, visit.place) != visit.place) std::cout << fmt::format("\n{:34}", visit.place->name);
        std::cout << (visit.faults.empty() ? " ." : " X");
        for (const std::string& fault : visit.faults) wrong[fault].push_back(visit.name());
    }
    std::cout << "\n";
    for (const auto& [fault, where] : wrong)
        std::cout << fmt::format("\n{}\n    {}\n", fault, fmt::join(where, "\n    "));
    return wrong.empty();
}

/// Those with these words in their name, or the one that is named in full.
template <class One>
std::vector<const One*> named(const std::vector<One>& all, std::string_view words) {
    std::vector<const One*> found;
    for (const One& one : all) {
        if (words == one.name) return {&one};
        if (std::string_view(one.name).find(words) != std::string_view::npos) found.push_back(&one);
    }
    return found;
}

std::vector<Visit> sample(const std::vector<Place>& places, const std::vector<Interruption>& all, std::size_t each) {
    std::vector<Visit> visits;
    std::size_t next = 0;
    for (const Place& place : places)
        for (std::size_t i = 0; i < each; ++i) visits.push_back({&place, &all[next++ % all.size()]});
    return visits;
}

std::vector<Visit> twice(const std::vector<Place>& places, const std::vector<Interruption>& all, int times, int seed) {
    std::mt19937 dice{static_cast<unsigned>(seed)};
    const auto any = [&](const auto& list, std::size_t last = 0) { return &list[dice() % (list.size() - last)]; };
    std::vector<Visit> visits;
    for (; times > 0; --times) {
        Visit& visit = visits.emplace_back();
        visit.place = any(places);
        visit.interruption = any(all, 1);  // the last one leaves no server for another
        visit.second = any(all);
    }
    std::ranges::stable_sort(visits, {}, &Visit::place);
    return visits;
}

}  // namespace

int main(int count, char** arguments) {
    const std::vector<std::string_view> words(arguments + 1, arguments + count);
    const auto word = [&](std::size_t which) { return which < words.size() ? words[which] : std::string_view(); };
    const std::vector<Place> all = places();
    const std::vector<Interruption> events = interruptions();
    {
        Visitor one(false, Visitor::Json::object());
        Inspection inspection(one);
        inspection.playMatch();
        Inspection::usual = inspection.now;
    }
    std::vector<Visit> visits;
    int number = 0;
    if (word(0) == "some" && parse(word(1), number)) {
        visits = sample(all, events, static_cast<std::size_t>(number));
    } else if (word(0) == "twice" && parse(word(1), number)) {
        int seed = static_cast<int>(std::random_device()() % 1'000'000);
        parse(word(2), seed);
        std::cout << "To play the same again: twice " << number << " " << seed << "\n";
        visits = twice(all, events, number, seed);
    } else {
        for (const Place* place : named(all, word(0)))
            for (const Interruption* one : named(events, word(1)))
                for (const Interruption* second : words.size() > 2 ? named(events, word(2)) : std::vector{one})
                    visits.push_back({place, one, words.size() > 2 ? second : nullptr});
    }
    play(visits);
    return tell(visits, events.front()) ? 0 : 1;
}
