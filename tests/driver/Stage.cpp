#include "tests/driver/Stage.h"

#include <cstdio>
#include <fstream>
#include <thread>

#include "engine/base/Parse.h"
#include "engine/device/ImageFile.h"
#include "engine/device/Mixer.h"
#include "engine/device/Sticks.h"
#include "engine/net/OpenMark.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/store/Store.h"
#include "engine/widget/TextInput.h"
#include "engine/widget/Touches.h"
#include "game/arena/map/MapRandomer.h"
#include "game/boot/Start.h"
#include "game/combat/AIManager.h"
#include "game/core/Debugger.h"
#include "game/core/GameValues.h"
#include "game/core/Player.h"
#include "game/data/UserDataManager.h"
#include "game/hero/LevelManager.h"
#include "game/hero/SkillController.h"
#include "game/hero/makeHero.h"
#include "game/match/Match.h"
#include "game/platform/StoreDataManager.h"
#include "game/ui/UIManager.h"
#include "tests/Entries.h"
#include "tests/Hunt.h"
#include "tests/doubles/ScriptedPhone.h"
#include "tests/driver/Switches.h"
#include "tests/driver/setField.h"
#include "tools/sounds/Wav.h"

struct Stage::Command {
    std::string_view name;
    std::size_t words;  // at least, its name included
    std::string (Stage::*act)(const std::vector<Word>&);
    enum When { before, after, always } when;
    std::string_view usage;
};

const Stage::Command Stage::commands[]{
    {"screen", 2, &Stage::screen, Command::before, "screen 1280x720, or with a camera in it: screen 2400x1080 notch"},
    {"seed", 2, &Stage::seed, Command::before, "seed 7"},
    {"date", 3, &Stage::date, Command::before, "date 2025-03-01 12:00"},
    {"language", 2, &Stage::language, Command::before, "language en"},
    {"set", 3, &Stage::set, Command::before, "set KEY VALUE"},
    {"server", 1, &Stage::server, Command::before, "server [URL]"},
    {"rooms", 3, &Stage::rooms, Command::before, "rooms spread 5"},
    {"company", 2, &Stage::company, Command::before, "company hunt circle"},
    {"account", 3, &Stage::account, Command::always, "account profile.activityList.0.activityIsActive 1"},
    {"switch", 3, &Stage::setSwitch, Command::always, "switch kq_test_marquee on"},
    {"network", 2, &Stage::network, Command::always, "network off"},
    {"phone", 3, &Stage::phone, Command::always, "phone getResultCardData '{\"title\": \"More!\"}'"},
    {"fall", 2, &Stage::fall, Command::after, "fall rivals"},
    {"fault", 3, &Stage::fault, Command::always, "fault 37 late 8000 [TIMES]"},
    {"shop", 2, &Stage::shop, Command::always, "shop pays"},
    {"videos", 2, &Stage::videos, Command::always, "videos watched"},
    {"vanish", 1, &Stage::vanish, Command::after, "vanish"},
    {"comeback", 1, &Stage::comeBack, Command::after, "comeback"},
    {"sleep", 2, &Stage::sleep, Command::after, "sleep 5"},
    {"shared", 1, &Stage::shared, Command::after,
     "shared, which prints what was handed to other apps since the last time"},
    {"link", 2, &Stage::link, Command::after, "link 1001_501"},
    {"boot", 1, &Stage::boot, Command::before, "boot"},
    {"quit", 1, &Stage::quit, Command::after, "quit"},
    {"wait", 2, &Stage::wait, Command::after, "wait 2.5"},
    {"until", 3, &Stage::until, Command::after, "until \"text\" 10"},
    {"tap", 2, &Stage::tap, Command::after, "tap PATH"},
    {"drag", 4, &Stage::drag, Command::after, "drag PATH 0 200"},
    {"scroll", 4, &Stage::scroll, Command::after, "scroll PATH 0 200"},
    {"type", 3, &Stage::type, Command::after, "type PATH \"Bob\""},
    {"stick", 3, &Stage::stick, Command::after, "stick MoveJoy 0.3 0.4"},
    {"mouse", 4, &Stage::mouse, Command::after, "mouse over 640 360, or: press, move, release"},
    {"key", 2, &Stage::key, Command::after, "key Escape"},
    {"see", 1, &Stage::see, Command::after, "see [PATH]"},
    {"open", 2, &Stage::open, Command::after, "open UI_EmailPanel, or the name of its template"},
    {"tick", 4, &Stage::tick, Command::after, "tick DataManager KqToolsManager.printAll yes"},
    {"hunt", 1, &Stage::hunt, Command::after, "hunt, which asks how the hunt for the beast stands and opens its panel"},
    {"entries", 1, &Stage::entries, Command::after, "entries, which shows all that the lobby can have"},
    {"match", 3, &Stage::match, Command::after, "match dark 5"},
    {"rival", 3, &Stage::rival, Command::after, "rival 3 0 [HERO \"NAME\"]"},
    {"learn", 2, &Stage::learn, Command::after, "learn 9"},
    {"level", 2, &Stage::level, Command::after, "level 10"},
    {"heroes", 1, &Stage::heroes, Command::after, "heroes"},
    {"get", 2, &Stage::get, Command::always, "get KEY"},
    {"picture", 2, &Stage::picture, Command::after, "picture FILE.png"},
    {"listen", 2, &Stage::listen, Command::after, "listen FILE.wav, and later: listen off"},
};

std::string Stage::run(const std::vector<Word>& words) {
    const auto command = std::ranges::find(commands, std::string_view(words[0].text), &Command::name);
    if (command == std::end(commands)) return "there is no command \"" + words[0].text + "\"";
    if (words.size() < command->words) return "it is written: " + std::string(command->usage);
    if (command->when == Command::before && game_) return "that comes before boot";
    if (command->when == Command::after && !game_) return "the game is not running: boot comes first";
    std::string fault = (this->*command->act)(words);
    if (fault.empty()) return "";
    std::scoped_lock hold(errorsLock_);
    for (const std::string& error : errors_) fault += "\n    the log said: " + error;
    return fault;
}

// Before the game starts

std::string Stage::screen(const std::vector<Word>& words) {
    hasNotch_ = words.size() > 2 && words[2].text == "notch";
    return std::sscanf(words[1].text.c_str(), "%dx%d", &size_.x, &size_.y) == 2 ? "" : "no size: " + words[1].text;
}

std::string Stage::seed(const std::vector<Word>& words) {
    return parse(words[1].text, seed_) ? "" : "no number: " + words[1].text;
}

std::string Stage::date(const std::vector<Word>& words) {
    auto& [year, month, day, hour, minute] = date_;
    const std::string text = words[1].text + " " + words[2].text;
    return std::sscanf(text.c_str(), "%d-%d-%d %d:%d", &year, &month, &day, &hour, &minute) == 5 ? ""
                                                                                                 : "no date: " + text;
}

std::string Stage::language(const std::vector<Word>& words) {
    language_ = words[1].text;
    return "";
}

std::string Stage::set(const std::vector<Word>& words) {
    Store store(player_ / "store.db");
    const auto& [text, quoted] = words[2];
    std::int64_t whole = 0;
    double real = 0;
    if (quoted)
        store.setText(words[1].text, text);
    else if (parse(text, whole))
        store.setInt(words[1].text, whole);
    else if (parse(text, real))
        store.setFloat(words[1].text, real);
    else
        return "neither a number nor a quoted text: " + text;
    return store.save() ? "" : "the store takes nothing";
}

/// Without an address it is the one of the tests, which then runs as long as the stage.
std::string Stage::server(const std::vector<Word>& words) {
    server_ = words.size() > 1 ? words[1].text : ownServer_.emplace().http();
    return "";
}

/// What the rooms of the tests' server are like; see rooms.py.
std::string Stage::rooms(const std::vector<Word>& words) {
    int value = 0;
    if (!ownServer_) return "the server of the tests comes first";
    if (!parse(words[2].text, value)) return "no number: " + words[2].text;
    ownServer_->setRooms({{words[1].text, value}});
    return "";
}

/// Whom the player meets in each of them: one hero for each word, which says what it does.
std::string Stage::company(const std::vector<Word>& words) {
    constexpr std::array names{"Al", "Cy", "Dee", "Flo", "Gus", "Ida", "Jo", "Kim"};
    constexpr std::array skins{7, 12, 4, 2};
    if (!ownServer_) return "the server of the tests comes first";
    Json heroes = Json::array();
    for (std::size_t i = 0; i + 1 < words.size(); ++i)
        heroes.push_back(
            {{"name", names[i % names.size()]}, {"skin", skins[i % skins.size()]}, {"does", words[i + 1].text}});
    ownServer_->setRooms({{"company", heroes}});
    return "";
}

/// What the tests' server knows of the player; see accounts.py.
std::string Stage::account(const std::vector<Word>& words) {
    const auto& [text, quoted] = words[2];
    int value = 0;
    if (!ownServer_) return "the server of the tests comes first";
    if (!quoted && !parse(text, value)) return "neither a number nor a quoted text: " + text;
    GameServer::Json fields = quoted ? GameServer::Json(text) : GameServer::Json(value);
    for (auto names = split(words[1].text, '.'); !names.empty(); names.pop_back())
        fields = GameServer::Json::object({{std::string(names.back()), fields}});
    if (game_)
        ownServer_->setAccount(Player::deviceId(), fields);
    else
        account_.push_back(std::move(fields));
    return "";
}

/// One of the developers' switches, by its name in code.
std::string Stage::setSwitch(const std::vector<Word>& words) {
    switches_[words[1].text] = words[2].text != "off";
    return game_ ? setSwitches() : "";
}

std::string Stage::setSwitches() const {
    for (const auto& [name, isOn] : switches_)
        if (!::setSwitch(name, isOn)) return "there is no switch " + name;
    return "";
}

std::string Stage::network(const std::vector<Word>& words) {
    network_ = words[1].text != "off";
    if (game_) game_->part<ScriptedPhone>().online = network_;
    return "";
}

/// What a method of the maker's own code on the phone answers: "yes" without quotes for one that says yes or no.
std::string Stage::phone(const std::vector<Word>& words) {
    const auto& [text, quoted] = words[2];
    answers_[words[1].text] = quoted ? NativeLayer::Value(text) : NativeLayer::Value(text == "yes");
    if (game_) game_->part<ScriptedPhone>().answers = answers_;
    return "";
}

/// In the match, the own hero falls, or all the others do.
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

/// The next reply of the tests' server to such a request goes wrong, or its next "frame" or "socket"; faults.py knows
/// the ways.
std::string Stage::fault(const std::vector<Word>& words) {
    int milliseconds = 0, times = 1;
    if ((words.size() > 3 && !parse(words[3].text, milliseconds)) || (words.size() > 4 && !parse(words[4].text, times)))
        return "it is written: fault 37 late 8000 2";
    if (!ownServer_) return "the server of the tests does not run";
    ownServer_->fault(words[1].text, words[2].text, times, milliseconds);
    return "";
}

/// How purchases at the phone's shop end from now on: "pays", "cancels", "fails" or "doubts" them. There is one only if
/// it is named before the game starts.
std::string Stage::shop(const std::vector<Word>& words) {
    shop_ = words[1].text;
    return "";
}

/// Whether the player sees free videos to their end: "watched" or "skipped". There are none while that is "off".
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

/// It knows nobody any more.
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

/// The player opens an invitation outside of the game; the phone passes on what stands behind the address.
std::string Stage::link(const std::vector<Word>& words) {
    game_->part<ScriptedPhone>().tell("openInvite", words[1].text);
    step();
    return "";
}

// The game

std::string Stage::boot(const std::vector<Word>&) {
    const auto& [year, month, day, hour, minute] = date_;
    game_ = std::make_unique<Game>(std::make_unique<SetClock>(year, month, day, hour, minute), seed_);
    std::string why;
    app_ = App::open(*game_, Screen::Kind::offscreen, size_, "stage", why);
    if (!app_) return why;
    ScriptedPhone& phone = ScriptedPhone::in(*game_);
    game_->provide<Sound>(std::make_unique<Mixer>());  // which `listen` hears
    phone.id += std::to_string(seed_);                 // another player
    phone.language = language_;
    phone.online = network_;
    phone.notch = hasNotch_;
    phone.answers = answers_;
    phone.hasShop = !shop_.empty();
    answerFor(phone);
    if (ownServer_) ownServer_->setDate(game_->clock().unixMilliseconds());
    for (const auto& fields : std::exchange(account_, {})) ownServer_->setAccount(Player::deviceId(), fields);
    Debugger::shared().ifLog = true;
    if (std::string fault = setSwitches(); !fault.empty()) return fault;
    phone.apps = {Sharing::App::system};
    if (!server_.empty())
        std::ofstream(player_ / "settings.txt")
            << "server = " << server_ << "\ninvitation page = https://vantra.example/join/\n";
    game_->log().listen([this](Log::Level level, std::string_view line) {
        constexpr std::size_t enough = 5;
        std::scoped_lock hold(errorsLock_);
        if (level != Log::Level::error) return;
        if (toldByTick_ && std::ranges::find(*toldByTick_, line) == toldByTick_->end()) toldByTick_->emplace_back(line);
        if (!errors_.empty() && errors_.back() == line) return;
        if (errors_.size() == enough) errors_.erase(errors_.begin());
        errors_.emplace_back(line);
    });
    startGame(*game_, player_.path());
    // The first picture is that of "Main".
    constexpr double longest = 60;
    while (game_->world().sceneName() != "Main") {
        if (game_->time() > longest) return "the game does not get to \"Main\"";
        step();
    }
    steps(0.1);
    return "";
}

std::string Stage::quit(const std::vector<Word>&) {
    app_->take({Event::quit});
    app_.reset();
    game_.reset();
    return "";
}

/// The server has its turn in each step, too, so that a busy machine plays more slowly instead of another match.
void Stage::step() {
    using namespace std::chrono_literals;
    const auto before = std::chrono::steady_clock::now();
    for (const auto& tell : std::exchange(told_, {})) tell();
    game_->step();
    if (ownServer_) ownServer_->takeTurn();
    if (!recording_.empty()) record();
    if (OpenMark::any()) std::this_thread::sleep_until(before + 1000ms / Game::stepsPerSecond);
}

void Stage::record() {
    constexpr std::size_t moments = Mixer::rate / Game::stepsPerSecond;
    heard_.resize(heard_.size() + moments);
    static_cast<Mixer&>(game_->part<Sound>()).mix(std::span(heard_).last(moments));
}

void Stage::steps(double seconds) {
    for (long left = std::lround(seconds * Game::stepsPerSecond); left > 0; --left) step();
}

std::string Stage::wait(const std::vector<Word>& words) {
    double seconds = 0;
    if (!parse(words[1].text, seconds)) return "no number: " + words[1].text;
    steps(seconds);
    return "";
}

/// A text in quotes, or the end of a path; what shows nothing of its own only by its whole path.
const Object* Stage::find(const Word& word) const {
    if (word.quoted) return findText(word.text);
    if (const Object* seen = findWidget(word.text)) return seen;
    if (const Object* whole = game_->world().find(word.text)) return whole;
    // What cannot be seen is found all the same, so that it is told why.
    const auto end = word.text.find('/');
    const Object* top = end == word.text.npos ? nullptr : game_->world().find(word.text.substr(0, end));
    return top ? top->child(word.text.substr(end + 1)) : nullptr;
}

std::string Stage::until(const std::vector<Word>& words) {
    const std::string& awaited = words[1].text;
    double longest = 0;
    if (!parse(words[2].text, longest)) return "no number: " + words[2].text;
    const double last = game_->time() + longest;
    while (!findText(awaited) && !findWidget(awaited)) {
        if (game_->time() >= last) return "it did not come: " + awaited;
        step();
    }
    return "";
}

std::string Stage::tap(const std::vector<Word>& words) {
    const std::string fault = finger::tap(*game_, find(words[1]));
    return fault.empty() ? "" : words[1].text + " " + fault;
}

/// What a finger or the wheel does on a widget, by so many pixels.
std::string Stage::move(const std::vector<Word>& words, std::string (*by)(Game&, const Object*, vec2)) {
    vec2 way{0};
    if (!parse(words[2].text + " " + words[3].text, way)) return "no way to go: " + words[2].text + " " + words[3].text;
    const std::string fault = by(*game_, find(words[1]), way);
    return fault.empty() ? "" : words[1].text + " " + fault;
}

std::string Stage::type(const std::vector<Word>& words) {
    if (std::string fault = tap(words); !fault.empty()) return fault;
    TextInput* input = game_->part<Touches>().focus();
    if (!input) return words[1].text + " takes no text";
    input->setValue("");
    app_->take({.kind = Event::text, .typed = words[2].text});
    app_->take({.kind = Event::keyDown, .key = Key::enter});
    step();
    return "";
}

std::string Stage::stick(const std::vector<Word>& words) {
    const std::string& name = words[1].text;
    if (name != Sticks::move && name != Sticks::aim) return "there is no stick " + name;
    Sticks& sticks = game_->part<Sticks>();
    if (words[2].text == "off") {
        sticks.letGo(name);
        return "";
    }
    if (words.size() < 4) return "it is written: stick MoveJoy 0.3 0.4";
    vec2 way{0};
    if (!parse(words[2].text + " " + words[3].text, way))
        return "no way to lean: " + words[2].text + " " + words[3].text;
    sticks.lean(name, way);
    return "";
}

/// Points are those of a picture: from its upper left corner, in pixels.
std::string Stage::mouse(const std::vector<Word>& words) {
    constexpr std::pair<std::string_view, Event::Kind> kinds[]{
        {"over", Event::hover}, {"press", Event::press}, {"move", Event::move}, {"release", Event::release}};
    const auto kind =
        std::ranges::find(kinds, std::string_view(words[1].text), &std::pair<std::string_view, Event::Kind>::first);
    vec2 at{0};
    if (kind == std::end(kinds) || !parse(words[2].text + " " + words[3].text, at))
        return "it is written: mouse press 640 360";
    const vec2 half = vec2(size_) * 0.5f;
    app_->take({.kind = kind->second, .finger = Event::mouse, .at = {at.x - half.x, half.y - at.y}});
    return "";
}

std::string Stage::key(const std::vector<Word>& words) {
    constexpr std::pair<std::string_view, Key> keys[]{{"Escape", Key::escape}, {"Enter", Key::enter}, {"W", Key::w},
                                                      {"A", Key::a},           {"S", Key::s},         {"D", Key::d}};
    const auto known =
        std::ranges::find(keys, std::string_view(words[1].text), &std::pair<std::string_view, Key>::first);
    if (known == std::end(keys)) return "there is no key " + words[1].text;
    app_->take({.kind = Event::keyDown, .key = known->second});
    step();
    app_->take({.kind = Event::keyUp, .key = known->second});
    return "";
}

// What there is to see

/// Any panel, whether something in the game leads there or not.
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
    Promotions::Instance()->run(lookAtHunt());
    return "";
}

/// Sets a field of the running game, as an editor would, and prints what the game then logs as errors: that is how
/// developers' tools answer. `setField` says how it is written.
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
    const Object* top = words.size() > 1 ? game_->world().find(words[1].text) : nullptr;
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
    if (arena == names.end() || !parse(words[2].text, map)) return "it is written: match dark 5";
    constexpr int tries = 200;
    const std::string nickname = UserDataManager::Instance()->NickName();
    for (int i = 0; i < tries; ++i) {
        Match::Instance()->playOffline(static_cast<EArenaType>(eLow + (arena - names.begin())),
                                       nickname.empty() ? "Fox" : nickname);
        if (MapRandomer::Instance()->getCurrentMapId() == map) return "";
    }
    return "that arena has no map " + words[2].text;
}

/// A rival that does nothing stands there, seen from the own hero. One that is told by hero and name joins the others;
/// for any other they all leave.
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

/// The own hero eats at once what it still lacks.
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

std::string Stage::picture(const std::vector<Word>& words) {
    const std::filesystem::path file = pictures_ / words[1].text;
    std::error_code there;
    std::filesystem::create_directories(file.parent_path(), there);
    return writeImage(file, app_->picture()) ? "" : "it cannot be written: " + file.string();
}

/// What a player would hear from now on, until "off".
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
