#include "tests/driver/Stage.h"

#include <fmt/core.h>

#include <cstdio>

#include "engine/base/Parse.h"
#include "engine/device/ImageFile.h"
#include "engine/net/OpenMark.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/store/Store.h"
#include "engine/widget/Panels.h"
#include "game/arena/map/MapRandomer.h"
#include "game/combat/AIManager.h"
#include "game/core/GameValues.h"
#include "game/data/UserDataManager.h"
#include "game/hero/LevelManager.h"
#include "game/hero/makeHero.h"
#include "game/hero/skills/SkillController.h"
#include "game/match/Match.h"
#include "game/match/end/Outcome.h"
#include "game/ui/Openings.h"
#include "game/ui/UIManager.h"
#include "tests/Entries.h"
#include "tests/Hunt.h"
#include "tests/driver/setField.h"
#include "tests/takeContextAway.h"
#include "tools/sounds/Wav.h"

// What can be seen and heard, and scenes made for that.

/// Opens any panel, whether or not something in the game leads there.
std::string Stage::open(const std::vector<Word>& words) {
    const std::string& name = words[1].text;
    const auto kind = std::ranges::find_if(panelKinds(), [&](const PanelKind& one) {
        return one.name == name || (one.panelTemplate == name && !name.empty());
    });
    if (kind != panelKinds().end()) return UIManager::CreateUI(kind->type) ? "" : name + " does not open";
    const auto path = TemplateName::fromOutside("UIPanels/" + name);
    return game_->part<Templates>().copy(path, GameValues::Instance()->UIRoot.get()) ? "" : "there is no panel " + name;
}

std::string Stage::hunt(const std::vector<Word>&) {
    Openings::Instance()->run(lookAtHunt());
    return "";
}

/// Sets a field in the running game, as an editor would, and prints the errors that the game then logs, since
/// developers' tools answer that way. `setField` explains the notation.
std::string Stage::tick(const std::vector<Word>& words) {
    const Object* object = find(words[1]);
    if (!object) return "there is no " + words[1].text;
    {
        std::scoped_lock hold(errorsLock_);
        toldByTick_.emplace();
    }
    std::string fault = setField(const_cast<Object&>(*object), words[2].text, words[3].text);
    constexpr int atLeast = 3, atMost = 3 * Game::stepsPerSecond;  // while a server is asked
    for (int i = 0; fault.empty() && (i < atLeast || (OpenMark::any() && i < atMost)); ++i) step();
    std::scoped_lock hold(errorsLock_);
    for (const std::string& line : *toldByTick_) std::puts(line.c_str());
    toldByTick_.reset();
    return fault;
}

std::string Stage::entries(const std::vector<Word>&) {
    const Object* lobby = UIManager::GetUI(UI_Start);
    if (!lobby) return "there is no lobby";
    showAllEntries(*lobby);
    return "";
}

std::string Stage::see(const std::vector<Word>& words) {
    const Object* top = words.size() > 1 ? find(words[1]) : nullptr;
    if (words.size() > 1 && !top) return "there is no " + words[1].text;
    for (const Seen& seen : seenWidgets(top)) {
        std::string text;
        for (char c : seen.text) text += c == '\n' ? "\\n" : std::string(1, c);
        const vec2 at = seen.area.centre(), size = seen.area.size();
        std::printf("%s %.*s \"%s\" %.0f %.0f %.0f %.0f\n", seen.object->path().c_str(),
                    static_cast<int>(seen.kind.size()), seen.kind.data(), text.c_str(), at.x, at.y, size.x, size.y);
    }
    return "";
}

/// Plays against bots in that arena, on the map of that number. The low arena has only the first two.
std::string Stage::match(const std::vector<Word>& words) {
    constexpr std::array names{"low", "high", "hot", "dark"};
    const auto arena = std::ranges::find(names, words[1].text);
    int map = 0;
    if (arena == names.end()) return "there is no arena " + words[1].text + ", but low, high, hot and dark";
    if (!parse(words[2].text, map)) return "no number: " + words[2].text;
    constexpr int tries = 200;
    const std::string nickname = UserDataManager::Instance()->NickName();
    for (int i = 0; i < tries; ++i) {
        Match::Instance()->playOffline(static_cast<EArenaType>(eLow + (arena - names.begin())),
                                       nickname.empty() ? "Fox" : nickname);
        if (MapRandomer::Instance()->getCurrentMapId() == map) return "";
    }
    return "that arena has no map " + words[2].text;
}

/// Puts an idle rival at this distance from the player's hero. With a hero and a name it joins the other rivals;
/// otherwise it replaces them.
std::string Stage::rival(const std::vector<Word>& words) {
    const PlayerEvent* own = PlayerEvent::own();
    vec2 way{0};
    if (!own || !parse(words[1].text + " " + words[2].text, way)) return own ? "no place" : "no match is on";
    const bool joins = words.size() > 4;
    int hero = 4;
    if (joins && !parse(words[3].text, hero)) return "no number: " + words[3].text;
    const std::string name = joins ? words[4].text : "Mika";
    if (!joins) AIManager::Instance()->clear();
    makeHero({.skinId = hero, .name = name, .place = own->transform().position() + vec3(way.x, 0, way.y)});
    return "";
}

std::string Stage::learn(const std::vector<Word>& words) {
    PlayerEvent* own = PlayerEvent::own();
    int skill = 0;
    if (!own || !parse(words[1].text, skill)) return own ? "no number: " + words[1].text : "no match is on";
    own->skills().switchSkillType(skill, ELearnSkillType::eLevel);
    return own->skills().knows(skill) ? "" : "there is no skill " + words[1].text;
}

/// Raises the player's hero to this level at once.
std::string Stage::level(const std::vector<Word>& words) {
    int level = 0;
    if (!PlayerEvent::own() || !parse(words[1].text, level))
        return PlayerEvent::own() ? "no number: " + words[1].text : "no match is on";
    LevelManager& own = *LevelManager::Instance();
    while (own.getLevel() < level) own.addExp(own.m_expList.at(own.getLevel()) - own.CurrentExp());
    return "";
}

std::string Stage::heroes(const std::vector<Word>&) {
    for (const PlayerEvent* hero : game_->world().findAll<PlayerEvent>()) {
        constexpr std::array kinds{"player", "bot", "enemy", "guide", "monster"};
        const Transform& at = hero->transform();
        std::printf("%s %s %.2f %.2f %.0f\n", hero->object().name().c_str(), kinds[hero->playerType],
                    at.worldPosition().x, at.worldPosition().z, at.worldAngles().y);
    }
    return "";
}

/// A line for each hero: its place, or 0 in a team; its kills, its score, and its name. Then the kills of both teams,
/// and the player's place and kills.
std::string Stage::outcome(const std::vector<Word>&) {
    const Outcome& match = Outcome::last();
    const bool hasTeams = !match.myScoreData.empty();
    for (const ScoreData& row : match.ranks)
        std::printf("%d %d %d %s\n", hasTeams ? 0 : row.rank, row.killed, row.score, row.name.c_str());
    std::printf("teams %d %d %s\n", match.myAllKills, match.enemyAllKills, match.hasWon() ? "won" : "lost");
    std::printf("own %d %d\n", match.own.rank, match.own.killed);
    return "";
}

std::string Stage::get(const std::vector<Word>& words) {
    const auto print = [&](const Store& store) {
        const std::string& key = words[1].text;
        constexpr std::int64_t none = std::numeric_limits<std::int64_t>::min();
        if (!store.has(key))
            std::puts("(none)");
        else if (const std::int64_t whole = store.getInt(key, none); whole != none)
            std::printf("%lld\n", static_cast<long long>(whole));
        else if (const double real = store.getFloat(key, NAN); !std::isnan(real))
            std::printf("%g\n", real);
        else
            std::printf("\"%s\"\n", store.getText(key).c_str());
    };
    if (game_)
        print(game_->part<Store>());
    else
        print(Store(player_ / "store.db"));
    return "";
}

/// What has just opened appears first: until then, the game's window still shows the picture before.
Image Stage::seen() {
    do step();
    while (game_->part<Panels>().isComing());
    return app_->picture();
}

std::string Stage::picture(const std::vector<Word>& words) {
    const Image now = seen();
    const std::filesystem::path file = pictures_ / words[1].text;
    std::error_code there;
    std::filesystem::create_directories(file.parent_path(), there);
    return writeImage(file, now) ? "" : "it cannot be written: " + file.string();
}

/// Each small part must look the same. Single pixels may differ, as graphics drivers draw edges in different ways.
std::string Stage::compare(const std::vector<Word>& words) {
    constexpr int part = 12, slight = 10;
    const Image now = seen();
    const std::optional<Image> before = readImage(pictures_ / words[1].text);
    if (!before || before->size != now.size) return "there is no such picture of this size: " + words[1].text;
    const auto difference = [&](int left, int top) {
        int sum = 0;
        for (int y = top; y < top + part; ++y)
            for (int x = left; x < left + part; ++x)
                for (int colour = 0; colour < 3; ++colour)
                    sum += std::abs(now.at(x, y)[colour] - before->at(x, y)[colour]);
        return sum / (part * part * 3);
    };
    for (int y = 0; y + part <= now.size.y; y += part)
        for (int x = 0; x + part <= now.size.x; x += part)
            if (difference(x, y) > slight) return fmt::format("it looks different at {} {}", x, y);
    return "";
}

/// Afterwards everything must look as before.
std::string Stage::lose(const std::vector<Word>&) {
    const Image before = app_->picture();
    takeContextAway();
    for (const Event& event : takeEvents(game_->part<Screen>())) app_->take(event);
    return app_->picture().pixels == before.pixels ? "" : "the picture has changed";
}

/// Records what a player would hear, until "off".
std::string Stage::listen(const std::vector<Word>& words) {
    if (words[1].text != "off") {
        recording_ = pictures_ / words[1].text;
        return "";
    }
    const std::vector<vec2> heard = std::exchange(heard_, {});
    const std::filesystem::path file = std::exchange(recording_, {});
    const std::span samples(reinterpret_cast<const float*>(heard.data()), heard.size() * 2);
    return !file.empty() && writeWav(file, samples, 2) ? "" : "nothing was recorded";
}
