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
#include "game/combat/SlotMachine.h"
#include "game/core/GameValues.h"
#include "game/core/NativeDataManager.h"
#include "game/data/UserDataManager.h"
#include "game/data/skills/LoadSkill.h"
#include "game/data/skills/Weapon.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/HPController.h"
#include "game/hero/LevelManager.h"
#include "game/hero/skills/SkillController.h"
#include "game/match/GameLogic.h"
#include "game/match/HomeReferee.h"
#include "game/match/Match.h"
#include "game/match/boards/UIRootController.h"
#include "game/match/panels/GameOverpanelManager.h"
#include "game/net/TempNetData.h"
#include "game/ui/UIManager.h"
#include "tests/Folder.h"
#include "tests/doubles/ScriptedPhone.h"
#include "tests/tournament/Newcomer.h"
#include "tests/tournament/Pairs.h"
#include "tests/tournament/Tally.h"
#include "tests/tournament/Traits.h"

// Plays offline matches in a row with the bots' own mind in the player's hero, as fast as it goes:
//
//     matches 200 1               200 matches, the first with seed 1, each in the next arena and with another hero
//     matches 200 1 low           all in that arena: low, high, hot or dark
//     matches 200 1 low hungry    the player's hero runs for food, as newcomers do, instead of strolling like a bot
//
//     matches pairs 1             as many as it takes until each two skills that offers can bring together have met in
//                                 a hero that fell, quit or was replaced while its shots were still on their way. For
//                                 the build that watches memory: ./tests/matches takes that one
//
// Prints a line for each match; then what each skill and each hero is worth; when the offers came; and the skills that
// wait in the offers but were never seen at work. The same seed prints the same. Fails when a match does not end, or
// when it leaves objects or memory behind.

namespace {

constexpr std::array<std::string_view, 5> arenas{"", "low", "high", "hot", "dark"};

/// The referee of offline matches, who also keeps statistics.
class Bookkeeper final : public HomeReferee {
public:
    explicit Bookkeeper(Tally& tally) : tally_(tally) {}

    void hit(const Hit& hit) override {
        const bool lived = hit.target.health().getHP() > 0;
        if (hit.by) noteWork(*hit.by, hit.weapon);
        HomeReferee::hit(hit);
        if (!lived || hit.target.health().getHP() > 0) return;
        tally_.count(hit.by.get(), hit.target);
        if (hit.target.IsSelf()) end = hit.by ? "beaten by " + describe(*hit.by) : "killed by something";
    }
    void ended(PlayerEvent& fallen) override {
        const bool hasSecondLife = fallen.IsSelf() && fallen.skills().knows(Relive_Skill);
        HomeReferee::ended(fallen);
        if (hasSecondLife && PlayerEvent::own()) tally_.worked(Relive_Skill);
    }
    std::string end;  ///< how the player's hero ended

private:
    /// Credits the skill behind a hit. Several skills bring the same spikes and blades, and a gift box throws the
    /// weapon that the hero had before.
    void noteWork(const PlayerEvent& hero, ESkillType weapon) {
        constexpr std::array<std::array<int, 3>, 2> alike{
            {{Change_Radial, Special_Nail, Get_Nail}, {Get_Bodyguard, Get_Bodyguard1, Get_Bodyguard33}}};
        const int used = hero.arrows().weapon().type == ChangeTop_gift ? ChangeTop_gift : weapon;
        const auto family = std::ranges::find(alike, used, [](const auto& skills) { return skills[0]; });
        for (const int skill : family == alike.end() ? std::array{used, 0, 0} : *family)
            if (hero.skills().knows(skill)) tally_.worked(skill);
        const HPController& health = hero.health();
        if (hero.skills().knows(Special_HPLessHitAdd) && health.getHP() < health.getMaxHP())
            tally_.worked(Special_HPLessHitAdd);
    }
    static std::string describe(const PlayerEvent& hero) {
        const auto* row = LoadSkill::getSkinItemConfigOfKey(hero.skinId);
        return fmt::format("{} {}", row->name, hero.skills().level);
    }
    Tally& tally_;
};

/// How the heroes of a match live.
enum class Pace { usual, hungry, brief };

class Tournament {
public:
    Tournament() : phone_(ScriptedPhone::in(game_)) {
        phone_.online = false;
        game_.part<Panels>().setScreen({1280, 720});
        game_.provide<HomeReferee>(std::make_unique<Bookkeeper>(tally_));
        Store(player_.path() / "store.db").setInt("guide", 1);  // the tutorial is finished
        startGame(game_, player_.path());
        while (game_.world().sceneName() != "Main") game_.step();
        rest();
        UserDataManager::Instance()->setIsFirstGame();
        GameValues::Instance()->isTestPlayer = true;
        SkillManager::Instance()->SkillObject->get<SlotMachine>()->ready.add(*SkillManager::Instance(),
                                                                             [this] { choose(); });
        LevelManager::Instance()->levelGained.add(*LevelManager::Instance(), [this] {
            const PlayerEvent* own = PlayerEvent::own();
            if (own && own->skills().knows(ArenaHeigh_LevelUpHPMax)) tally_.worked(ArenaHeigh_LevelUpHPMax);
        });
        for (const SkinItemConfig& hero : LoadSkill::getSkinConfigList())
            if (hero.skinType == 1 || hero.skinType == 2) heroes_.push_back(&hero);
    }

    /// Returns false if the match did not end.
    bool play(std::int64_t seed, EArenaType arena, Pace pace) {
        game_.random().reseed(static_cast<std::uint64_t>(seed));
        const SkinItemConfig& hero = *heroes_[static_cast<std::size_t>(seed) % heroes_.size()];
        UserDataManager::Instance()->setSkinId(hero.id);
        game_.part<Store>().setInt("KEY_AI_ABTEST", static_cast<int>(seed / 4 % 2) + 1);
        referee().end = "left";
        skills_.clear();

        const std::uint64_t first = game_.steps();
        Match::Instance()->playOffline(arena, "Fox");
        TempNetData::Instance()->mReviveTimes = 0;  // one life is enough
        TempNetData::Instance()->width = 0;         // so that `traitsOf` notices the first wider view, too
        for (const auto& [key, skills] : SkillManager::Instance()->m_skillWeight)
            for (const int skill : skills) tally_.waits(skill);
        if (pace == Pace::hungry) PlayerEvent::own()->object().add<Newcomer>();
        int level = 1, score = 0;
        double seconds = 0;
        while (TempNetData::Instance()->isInGame) {
            constexpr double patience = 60;
            const double longest = pace != Pace::brief ? 600 : seed % 2 == 0 ? 4 : 20;  // every other one quits early
            seconds = static_cast<double>(game_.steps() - first) / Game::stepsPerSecond;
            if (seconds > longest + patience) return false;
            if (seconds > longest && PlayerEvent::own()) GameLogic::shared().UIRootController()->OnQuitGameBtnClick();
            if (pace == Pace::brief)
                game_.world().eachRunning<PlayerEvent>([](const PlayerEvent& one) { one.gear<ShortLife>(); });
            game_.step();
            level = LevelManager::Instance()->getLevel();
            score = LevelManager::Instance()->totalCount;
        }
        steps_ += game_.steps() - first;
        std::cout << fmt::format("{:5} {:4} {:14} {:4.0f} s  level {:2} {:6} points  {:28} {}\n", seed, arenas[arena],
                                 hero.name, seconds, level, score, referee().end, fmt::join(skills_, ", "));
        GameValues::Instance()->ObstacleObjects->destroyChildren();  // the map lies there until the next one
        for (const GameOverpanelManager* result : game_.world().findAll<GameOverpanelManager>())
            UIManager::close(*result);  // its content depends on the arena
        rest();
        return true;
    }

    std::string table() const { return tally_.text(); }
    Pairs& pairs() { return game_.part<Pairs>(); }
    std::uint64_t steps() const { return steps_; }
    std::size_t objects() { return game_.world().objectCount(); }

private:
    void rest() {
        constexpr int calm = 120;  // steps until everything that fades or flies is gone
        for (int step = 0; step < calm; ++step) game_.step();
        phone_.heard = decltype(phone_.heard)();  // `{}` would keep the memory of the longest match
        phone_.calls = decltype(phone_.calls)();
    }
    Bookkeeper& referee() { return static_cast<Bookkeeper&>(game_.part<HomeReferee>()); }
    /// Chooses the skill that was tried least, so that each gets its turn, and at once, so that any change comes from
    /// the skill.
    void choose() {
        SkillManager& manager = *SkillManager::Instance();
        const SlotMachine& offer = *manager.SkillObject->get<SlotMachine>();
        const PlayerEvent* own = PlayerEvent::own();
        if (!own || own->getIsDead()) return;
        constexpr std::array cards{0, 1, 2};
        for (const int card : cards) tally_.offered(offer.skill(card));
        const int card = std::ranges::min(cards, {}, [&](int one) { return tally_.timesChosen(offer.skill(one)); });
        const int skill = offer.skill(card);
        tally_.chosen(skill);
        tally_.offerCame(skills_.size(), game_.time() - GameValues::Instance()->enterGameTime);
        skills_.push_back(nameOf(skill));

        const auto before = traitsOf(*own);
        manager.choose(card);
        const bool didSomething = isReSpin(skill) ? manager.SkillObject->isShown() : before != traitsOf(*own);
        const Weapon* weapon = Weapon::find(static_cast<ESkillType>(skill));
        const bool hasToHit = weapon && weapon->take != Weapon::Take::never;
        if (didSomething && !hasToHit) tally_.worked(skill);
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

/// Bytes that are in use now.
static std::size_t memoryInUse() {
    const auto heap = mallinfo2();
    return heap.uordblks + heap.hblkhd;
}

static bool playPairs(std::int64_t seed) {
    constexpr int most = 400;
    Tournament tournament;
    std::size_t left = tournament.pairs().left();
    std::cerr << fmt::format("{} pairs\n", left);
    for (int i = 0; i < most && left > 0; ++i, ++seed) {
        if (!tournament.play(seed, static_cast<EArenaType>(eLow + seed % 4), Pace::brief)) return false;
        left = tournament.pairs().left();
        std::cerr << fmt::format("{} left\n", left);
    }
    std::cerr << tournament.pairs().text();
    return left == 0;
}

int main(int count, char** arguments) {
    const std::span words(arguments, static_cast<std::size_t>(count));
    int matches = 0;
    std::int64_t seed = 0;
    const auto arena = count > 3 ? std::ranges::find(arenas, std::string_view(words[3])) : arenas.begin();
    const Pace pace = count > 4 && std::string_view(words[4]) == "hungry" ? Pace::hungry : Pace::usual;
    if (count == 3 && std::string_view(words[1]) == "pairs" && parse(words[2], seed)) return playPairs(seed) ? 0 : 1;
    if (count < 3 || !parse(words[1], matches) || !parse(words[2], seed) || arena == arenas.end()) {
        std::cerr << "matches HOW_MANY SEED [low|high|hot|dark [hungry]], or matches pairs SEED\n";
        return 1;
    }

    Tournament tournament;
    const auto began = std::chrono::steady_clock::now();
    constexpr int settled = 40;  // matches until most kinds of things have been loaded once
    std::size_t objects = 0, memory = 0;
    for (int i = 0; i < matches; ++i, ++seed) {
        const auto place = arena == arenas.begin() ? static_cast<EArenaType>(eLow + seed % 4)
                                                   : static_cast<EArenaType>(arena - arenas.begin());
        if (!tournament.play(seed, place, pace)) {
            std::cerr << "match " << seed << " does not end\n";
            return 1;
        }
        if (i == settled) objects = tournament.objects(), memory = memoryInUse();
    }
    const std::chrono::duration<double> took = std::chrono::steady_clock::now() - began;
    std::cout << tournament.table();

    const double played = static_cast<double>(tournament.steps()) / Game::stepsPerSecond;
    std::cerr << fmt::format("{:.0f} times faster than real time\n", played / took.count());
    if (matches <= settled) return 0;
    const long left = static_cast<long>(tournament.objects()) - static_cast<long>(objects);
    const long grown = (static_cast<long>(memoryInUse()) - static_cast<long>(memory)) / 1024;
    std::cerr << fmt::format("since match {}: {:+} objects, {:+} KB\n", settled, left, grown);
    constexpr long room = 3 * 1024;  // memory that is kept for the fullest match so far
    return left > 0 || grown > room ? 1 : 0;
}
