#include <fmt/format.h>
#include <malloc.h>

#include <chrono>
#include <iostream>

#include "engine/base/Parse.h"
#include "engine/object/World.h"
#include "engine/store/Store.h"
#include "engine/widget/Panels.h"
#include "game/boot/Start.h"
#include "game/combat/SkillManager.h"
#include "game/core/GameValues.h"
#include "game/core/NativeDataManager.h"
#include "game/data/LoadSkill.h"
#include "game/data/UserDataManager.h"
#include "game/hero/HPController.h"
#include "game/hero/LevelManager.h"
#include "game/hero/SkillController.h"
#include "game/match/GameLogic.h"
#include "game/match/HomeReferee.h"
#include "game/match/Match.h"
#include "game/match/UIRootController.h"
#include "game/net/TempNetData.h"
#include "tests/Folder.h"
#include "tests/doubles/ScriptedPhone.h"
#include "tests/tournament/Tally.h"

// Plays offline matches in a row with the bots' own mind in the player's hero, as fast as it goes:
//
//     matches 200 1         200 matches, the first with seed 1, each in the next arena and with another hero
//     matches 200 1 low     all in that arena: low, high, hot or dark
//
// Prints a line for each match, then how often those win who have a skill or are some hero. The same seed prints the
// same. Fails when a match does not end, or when it leaves objects or memory behind.

namespace {

constexpr std::array<std::string_view, 5> arenas{"", "low", "high", "hot", "dark"};

/// The usual referee, who also keeps the books.
class Bookkeeper final : public HomeReferee {
public:
    explicit Bookkeeper(Tally& tally) : tally_(tally) {}

    void hit(const Hit& hit) override {
        const bool lived = hit.target.health().getHP() > 0;
        HomeReferee::hit(hit);
        if (!lived || hit.target.health().getHP() > 0) return;
        tally_.count(hit.by.get(), hit.target);
        if (hit.target.IsSelf()) end = hit.by ? "beaten by " + describe(*hit.by) : "killed by something";
    }
    std::string end;  ///< of the player's hero

private:
    static std::string describe(const PlayerEvent& hero) {
        const auto* row = LoadSkill::getSkinItemConfigOfKey(hero.skinId);
        return fmt::format("{} {}", row->name, hero.skills().level);
    }
    Tally& tally_;
};

class Tournament {
public:
    Tournament() : phone_(ScriptedPhone::in(game_)) {
        phone_.online = false;
        game_.part<Panels>().setScreen({1280, 720});
        game_.provide<HomeReferee>(std::make_unique<Bookkeeper>(tally_));
        Store(player_.path() / "store.db").setInt("guide", 1);  // the lessons are behind it
        startGame(game_, player_.path());
        while (game_.world().sceneName() != "Main") game_.step();
        rest();
        UserDataManager::Instance()->setIsFirstGame();
        GameValues::Instance()->isTestPlayer = true;
        SkillManager::Instance()->SkillObject->get<SlotMachine>()->ready.add(*SkillManager::Instance(),
                                                                             [this] { noteOffer(); });
        for (const SkinItemConfig& hero : LoadSkill::getSkinConfigList())
            if (hero.skinType == 1 || hero.skinType == 2) heroes_.push_back(&hero);
    }

    /// Answers false when the match did not end.
    bool play(std::int64_t seed, EArenaType arena) {
        game_.random().reseed(static_cast<std::uint64_t>(seed));
        const SkinItemConfig& hero = *heroes_[static_cast<std::size_t>(seed) % heroes_.size()];
        UserDataManager::Instance()->setSkinId(hero.id);
        game_.part<Store>().setInt("KEY_AI_ABTEST", static_cast<int>(seed / 4 % 2) + 1);
        referee().end = "left";
        skills_.clear();

        const std::uint64_t first = game_.steps();
        Match::Instance()->playOffline(arena, "Fox");
        TempNetData::Instance()->mReviveTimes = 0;  // one life is enough
        int level = 1, score = 0;
        double seconds = 0;
        while (TempNetData::Instance()->isInGame) {
            constexpr double longest = 600, patience = 60;
            seconds = static_cast<double>(game_.steps() - first) / Game::stepsPerSecond;
            if (seconds > longest + patience) return false;
            if (seconds > longest && PlayerEvent::own()) GameLogic::shared().UIRootController()->OnQuitGameBtnClick();
            game_.step();
            level = LevelManager::Instance()->getLevel();
            score = LevelManager::Instance()->totalCount;
        }
        steps_ += game_.steps() - first;
        std::cout << fmt::format("{:5} {:4} {:14} {:4.0f} s  level {:2} {:6} points  {:28} {}\n", seed, arenas[arena],
                                 hero.name, seconds, level, score, referee().end, fmt::join(skills_, ", "));
        GameValues::Instance()->ObstacleObjects->destroyChildren();  // the map lies there until the next one
        rest();
        return true;
    }

    std::string table() const { return tally_.text(); }
    std::uint64_t steps() const { return steps_; }
    std::size_t objects() { return game_.world().objectCount(); }

private:
    void rest() {
        constexpr int calm = 120;  // until what faded or flew is gone
        for (int step = 0; step < calm; ++step) game_.step();
        phone_.heard.clear();
        phone_.calls.clear();
    }
    Bookkeeper& referee() { return static_cast<Bookkeeper&>(game_.part<HomeReferee>()); }
    void noteOffer() {
        const SlotMachine& offer = *SkillManager::Instance()->SkillObject->get<SlotMachine>();
        for (int card = 0; card < 3; ++card) tally_.offered(offer.skill(card));
        tally_.chosen(offer.skill(0));
        skills_.push_back(nameOf(offer.skill(0)));
    }

    const Folder player_;
    Tally tally_;
    Game game_{std::make_unique<SetClock>(2026, 3, 1)};
    ScriptedPhone& phone_;
    std::vector<const SkinItemConfig*> heroes_;
    std::vector<std::string> skills_;
    std::uint64_t steps_ = 0;
};

}  // namespace

int main(int count, char** arguments) {
    const std::span words(arguments, static_cast<std::size_t>(count));
    int matches = 0;
    std::int64_t seed = 0;
    const auto arena = count > 3 ? std::ranges::find(arenas, std::string_view(words[3])) : arenas.begin();
    if (count < 3 || !parse(words[1], matches) || !parse(words[2], seed) || arena == arenas.end()) {
        std::cerr << "matches HOW_MANY SEED [low|high|hot|dark]\n";
        return 1;
    }

    Tournament tournament;
    const auto began = std::chrono::steady_clock::now();
    constexpr int settled = 40;  // matches until most kinds of things were there once
    std::size_t objects = 0, memory = 0;
    for (int i = 0; i < matches; ++i, ++seed) {
        const auto place = arena == arenas.begin() ? static_cast<EArenaType>(eLow + seed % 4)
                                                   : static_cast<EArenaType>(arena - arenas.begin());
        if (!tournament.play(seed, place)) {
            std::cerr << "match " << seed << " does not end\n";
            return 1;
        }
        if (i == settled) objects = tournament.objects(), memory = mallinfo2().uordblks;
    }
    const std::chrono::duration<double> took = std::chrono::steady_clock::now() - began;
    std::cout << tournament.table();

    const double played = static_cast<double>(tournament.steps()) / Game::stepsPerSecond;
    std::cerr << fmt::format("{:.0f} times faster than real time\n", played / took.count());
    if (matches <= settled) return 0;
    const long left = static_cast<long>(tournament.objects()) - static_cast<long>(objects);
    const long grown = (static_cast<long>(mallinfo2().uordblks) - static_cast<long>(memory)) / 1024;
    std::cerr << fmt::format("since match {}: {:+} objects, {:+} KB\n", settled, left, grown);
    constexpr long caches = 1024;  // of what came later than that
    return left > 0 || grown > caches ? 1 : 0;
}
