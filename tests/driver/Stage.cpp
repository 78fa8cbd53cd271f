/*
 * Plays the game by written commands. run finds the first word in a table, checks the number of
 * words and whether a game exists, and calls the method named there, which returns an empty text
 * or the reason why it failed. Commands before boot mostly keep settings in fields, from which
 * boot builds the game, its app and its phone. From then on game time advances in step, which
 * boot, wait and until repeat and which typing and keys call between their events. An app, a phone
 * and a mixer belong to each game, so quit followed by boot makes new ones.
 */
#include "tests/driver/Stage.h"

#include <cstdio>
#include <fstream>
#include <thread>

#include "engine/base/Letters.h"
#include "engine/base/Parse.h"
#include "engine/device/Mixer.h"
#include "engine/device/Sticks.h"
#include "engine/net/OpenMark.h"
#include "engine/object/World.h"
#include "engine/store/Store.h"
#include "engine/widget/Panels.h"
#include "engine/widget/Touches.h"
#include "engine/widget/controls/TextInput.h"
#include "game/boot/Start.h"
#include "game/core/Player.h"
#include "game/core/debug/Debugger.h"
#include "tests/doubles/ScriptedPhone.h"
#include "tests/driver/Switches.h"

struct Stage::Command {
    std::string_view name;
    std::size_t words;  // the fewest that it takes, including its name
    // All commands share this signature. The words include the command's name at index 0, so
    // arguments start at 1.
    std::string (Stage::*act)(const std::vector<Word>&);
    // Whether the command needs a game: before is refused once there is one, after is refused
    // until there is one, and always is accepted in both states. Commands of the last kind must
    // cope with game_ being null.
    enum When { before, after, always } when;
    std::string_view usage;
};

// A new command needs a row here and a method. The number counts the name too, so "drag PATH 0
// 200" has 4, and run relies on it: the methods read that many words without checking again.
// Optional words are not counted, and the method has to look for them itself.
const Stage::Command Stage::commands[]{
    {"screen", 2, &Stage::screen, Command::before, "screen 1280x720, or with a camera in it: screen 2400x1080 notch"},
    {"seed", 2, &Stage::seed, Command::before, "seed 7"},
    {"date", 3, &Stage::date, Command::before, "date 2025-03-01 12:00"},
    {"language", 2, &Stage::language, Command::before, "language en"},
    {"set", 3, &Stage::set, Command::before, "set KEY VALUE"},
    {"server", 1, &Stage::server, Command::before, "server [URL]"},
    {"rooms", 3, &Stage::rooms, Command::always, "rooms spread 5"},
    {"company", 2, &Stage::company, Command::before, "company hunt circle"},
    {"account", 3, &Stage::account, Command::always, "account profile.activityList.0.activityIsActive 1"},
    {"switch", 3, &Stage::setSwitch, Command::always, "switch kq_test_marquee on"},
    {"network", 2, &Stage::network, Command::always, "network off"},
    {"phone", 3, &Stage::phone, Command::always, "phone getResultCardData '{\"title\": \"More!\"}'"},
    {"fall", 2, &Stage::fall, Command::after, "fall own, or: fall rivals"},
    {"fault", 3, &Stage::fault, Command::always, "fault 37 late 8000 [TIMES]"},
    {"shop", 2, &Stage::shop, Command::always, "shop pays"},
    {"videos", 2, &Stage::videos, Command::always, "videos watched"},
    {"vanish", 1, &Stage::vanish, Command::after, "vanish"},
    {"comeback", 1, &Stage::comeBack, Command::after, "comeback"},
    {"sleep", 2, &Stage::sleep, Command::after, "sleep 5"},
    {"lose", 1, &Stage::lose, Command::after, "lose, which takes the graphics context away, as phones do"},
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
    {"stick", 3, &Stage::stick, Command::after, "stick MoveJoy 0.3 0.4, and later: stick MoveJoy off"},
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
    {"outcome", 1, &Stage::outcome, Command::after, "outcome, which tells how the last match ended"},
    {"get", 2, &Stage::get, Command::always, "get KEY"},
    {"picture", 2, &Stage::picture, Command::after, "picture FILE.png"},
    {"compare", 2, &Stage::compare, Command::after, "compare FILE.png, which must look the same"},
    {"listen", 2, &Stage::listen, Command::after, "listen FILE.wav, and later: listen off"},
};

// Needs at least one word. The checks go from the name to the number of words to the state of the
// game, so a misspelt command is reported as such even at the wrong time.
std::string Stage::run(const std::vector<Word>& words) {
    const auto command = std::ranges::find(commands, std::string_view(words[0].text), &Command::name);
    if (command == std::end(commands)) return "there is no command \"" + words[0].text + "\"";
    if (words.size() < command->words) return "it is written: " + std::string(command->usage);
    if (command->when == Command::before && game_) return "that comes before boot";
    if (command->when == Command::after && !game_) return "the game is not running: boot comes first";
    std::string fault;
    try {
        fault = (this->*command->act)(words);
    } catch (const std::runtime_error& refusal) {  // of the tests' server, which does not know what it was told
        fault = refusal.what();
    }
    // Errors in the log do not make a command fail. They are only added to the report of one that
    // failed for its own reason.
    if (fault.empty()) return "";
    // The log's listener writes this list under the same lock. The lines are not removed here, so
    // a later failure can show them again.
    std::scoped_lock hold(errorsLock_);
    for (const std::string& error : errors_) fault += "\n    the log said: " + error;
    return fault;
}

// Before the game starts

std::string Stage::screen(const std::vector<Word>& words) {
    // Decided anew each time, so a second screen command without the word takes the notch away.
    hasNotch_ = words.size() > 2 && words[2].text == "notch";
    // Both numbers have to be read: "1280" alone gives 1 and is refused.
    return std::sscanf(words[1].text.c_str(), "%dx%d", &size_.x, &size_.y) == 2 ? "" : "no size: " + words[1].text;
}

std::string Stage::seed(const std::vector<Word>& words) {
    return parse(words[1].text, seed_) ? "" : "no number: " + words[1].text;
}

std::string Stage::date(const std::vector<Word>& words) {
    // References into date_, so that sscanf fills the fields directly. The two words are joined
    // first because one pattern reads them both, and boot takes the five numbers from there.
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
    // Writes straight into the file that the game will open, which is why this is allowed only
    // before boot.
    Store store(player_ / "store.db");
    const auto& [text, quoted] = words[2];
    std::int64_t whole = 0;
    double real = 0;
    // Quotes decide first, so "7" in quotes is stored as a text. A bare 7 is tried as a whole
    // number before a real one, or else it would be stored as a float; 0.5 ends up as a float.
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

/// Without an address, starts the tests' server, which then runs as long as the stage.
std::string Stage::server(const std::vector<Word>& words) {
    // With an address ownServer_ stays as it is. If it was empty, rooms, company and account are
    // refused, since they can only change a server that the stage has started.
    server_ = words.size() > 1 ? words[1].text : ownServer_.emplace().http();
    return "";
}

/// Changes a setting of the rooms of the tests' server; see rooms.py.
std::string Stage::rooms(const std::vector<Word>& words) {
    int value = 0;
    if (!ownServer_) return "the server of the tests comes first";
    if (!parse(words[2].text, value)) return "no number: " + words[2].text;
    ownServer_->setRooms({{words[1].text, value}});
    return "";
}

/// Sets whom the player meets in each room: one hero for each word, which says what that hero does.
std::string Stage::company(const std::vector<Word>& words) {
    constexpr std::array names{"Al", "Cy", "Dee", "Flo", "Gus", "Ida", "Jo", "Kim"};
    // Names and skins are repeated separately when there are more heroes than entries: the fifth
    // hero has the fifth name but skin 7 again, and the ninth starts the names anew.
    constexpr std::array skins{7, 12, 4, 2};
    if (!ownServer_) return "the server of the tests comes first";
    Json heroes = Json::array();
    // Word 0 is the command, so "company hunt circle" makes two heroes, the first of which hunts.
    for (std::size_t i = 0; i + 1 < words.size(); ++i)
        heroes.push_back(
            {{"name", names[i % names.size()]}, {"skin", skins[i % skins.size()]}, {"does", words[i + 1].text}});
    ownServer_->setRooms({{"company", heroes}});
    return "";
}

/// Changes what the tests' server knows of the player; see accounts.py.
std::string Stage::account(const std::vector<Word>& words) {
    const auto& [text, quoted] = words[2];
    int value = 0;
    if (!ownServer_) return "the server of the tests comes first";
    if (!quoted && !parse(text, value)) return "neither a number nor a quoted text: " + text;
    GameServer::Json fields = quoted ? GameServer::Json(text) : GameServer::Json(value);
    // Wraps the value from the last name outwards. For "a.b" and 1 it makes {"b": 1} and then
    // {"a": {"b": 1}}. A number in the path, such as the 0 in activityList.0, becomes a key like
    // any other and not a place in a list.
    for (auto names = split(words[1].text, '.'); !names.empty(); names.pop_back())
        fields = GameServer::Json::object({{std::string(names.back()), fields}});
    // The server files the fields under the device's id, which boot settles by giving the phone
    // its id. Until then they wait in account_, in the order given.
    if (game_)
        ownServer_->setAccount(Player::deviceId(), fields);
    else
        account_.push_back(std::move(fields));
    return "";
}

/// Sets one of the developers' switches by its name in code.
std::string Stage::setSwitch(const std::vector<Word>& words) {
    // Any word but "off" turns the switch on. Before boot it is only remembered, and a name that
    // does not exist is reported by boot.
    switches_[words[1].text] = words[2].text != "off";
    return game_ ? setSwitches() : "";
}

std::string Stage::setSwitches() const {
    // Applies the whole map and stops at the first unknown name. The leading :: is needed to reach
    // the free function, which the member of the same name would hide.
    for (const auto& [name, isOn] : switches_)
        if (!::setSwitch(name, isOn)) return "there is no switch " + name;
    return "";
}

// The game

std::string Stage::boot(const std::vector<Word>&) {
    // The order matters: the phone and the sound must be in place before startGame, and so must
    // the settings file and the log's listener. A reason returned on the way leaves the rest
    // undone.
    const auto& [year, month, day, hour, minute] = date_;
    game_ = std::make_unique<Game>(std::make_unique<SetClock>(year, month, day, hour, minute), seed_);
    std::string why;
    app_ = App::open(*game_, Screen::Kind::offscreen, size_, "stage", why);
    if (!app_) return why;
    // Brings a Speaker as the game's sound, which the next line replaces. It has to come first,
    // because record relies on the sound being a Mixer.
    ScriptedPhone& phone = ScriptedPhone::in(*game_);
    game_->provide<Sound>(std::make_unique<Mixer>());  // which `listen` records
    phone.id += std::to_string(seed_);                 // another player for each seed
    phone.language = language_;
    phone.online = network_;
    phone.notch = hasNotch_;
    phone.answers = answers_;
    // The game sees a shop only if the shop command has been given before boot. Ads follow the
    // same rule with the videos command.
    phone.hasShop = !shop_.empty();
    phone.hasAds = !videos_.empty();
    answerFor(phone);
    // Gives the server the date of the game's clock, so that both agree on what day it is.
    if (ownServer_) ownServer_->setDate(game_->clock().unixMilliseconds());
    for (const auto& fields : std::exchange(account_, {})) ownServer_->setAccount(Player::deviceId(), fields);
    Debugger::shared().ifLog = true;
    if (std::string fault = setSwitches(); !fault.empty()) return fault;
    phone.apps = {Sharing::App::system};
    // The stream is a temporary that closes at the end of the statement, so the file is complete
    // before startGame gets the folder.
    if (!server_.empty())
        std::ofstream(player_ / "settings.txt")
            << "server = " << server_ << "\ninvitation page = https://vantra.example/join/\n";
    // Set before startGame so that errors during the start are caught too. It keeps the last five
    // errors for run to report.
    game_->log().listen([this](Log::Level level, std::string_view line) {
        constexpr std::size_t enough = 5;
        std::scoped_lock hold(errorsLock_);
        if (level != Log::Level::error) return;
        // Comes before the check for repeats below, so that a line equal to the last error still
        // reaches toldByTick_. That list holds each line once.
        if (toldByTick_ && std::ranges::find(*toldByTick_, line) == toldByTick_->end()) toldByTick_->emplace_back(line);
        // An error repeated in every step would otherwise push the other four out of the list.
        if (!errors_.empty() && errors_.back() == line) return;
        if (errors_.size() == enough) errors_.erase(errors_.begin());
        errors_.emplace_back(line);
    });
    startGame(*game_, player_.path());
    // The game has started once it shows "Main".
    constexpr double longest = 60;
    // The limit is in game time, so a slow machine does not use it up sooner.
    while (game_->world().sceneName() != "Main") {
        if (game_->time() > longest) return "the game does not get to \"Main\"";
        step();
    }
    steps(0.1);
    return "";
}

std::string Stage::quit(const std::vector<Word>&) {
    // The game hears of the end while it is still whole. Then the app goes before the game on
    // which it was opened. Once game_ is null, the commands that come before boot are accepted
    // again.
    app_->take({Event::quit});
    app_.reset();
    game_.reset();
    return "";
}

/// The server gets its turn in each step, too, so that a busy machine plays more slowly, but the same match.
/// Panels are refreshed as in the game's window, since what they show also depends on what they showed before.
void Stage::step() {
    using namespace std::chrono_literals;
    const auto before = std::chrono::steady_clock::now();
    // The list is taken out before it is walked, so a function that adds another one does not
    // disturb the loop. The new one runs in the next step.
    for (const auto& tell : std::exchange(told_, {})) tell();
    game_->step();
    game_->part<Panels>().refresh();
    if (ownServer_) ownServer_->takeTurn();
    // Follows the step, so that sounds started in it are already in the part recorded for it.
    if (!recording_.empty()) record();
    // Waits for the rest of the step, so that the game runs in real time while OpenMark::any()
    // holds; at 50 steps a second each would take 20 ms. Otherwise steps follow each other as fast
    // as they can.
    if (OpenMark::any()) std::this_thread::sleep_until(before + 1000ms / Game::stepsPerSecond);
}

void Stage::record() {
    // What one step lasts in sound: at a rate of 48000 and 60 steps a second it would be 800.
    constexpr std::size_t moments = Mixer::rate / Game::stepsPerSecond;
    heard_.resize(heard_.size() + moments);
    // Mixes only into the part just added. The span is made after the resize, which may have moved
    // the data. The cast is right because boot provides a Mixer.
    static_cast<Mixer&>(game_->part<Sound>()).mix(std::span(heard_).last(moments));
}

// Rounds to whole steps, so a time shorter than half a step, or a negative one, does nothing.
void Stage::steps(double seconds) {
    for (long left = std::lround(seconds * Game::stepsPerSecond); left > 0; --left) step();
}

std::string Stage::wait(const std::vector<Word>& words) {
    double seconds = 0;
    if (!parse(words[1].text, seconds)) return "no number: " + words[1].text;
    steps(seconds);
    return "";
}

/// Finds an object by a quoted text or by the end of its path. One that shows nothing itself needs its whole path.
const Object* Stage::find(const Word& word) const {
    // A quoted word is looked up only as a text, so a button whose name looks like its label can
    // be told apart.
    if (word.quoted) return findText(word.text);
    if (const Object* seen = findWidget(word.text)) return seen;
    if (const Object* whole = game_->world().find(word.text)) return whole;
    // Hidden objects are found as well, so that the caller can report why they cannot be used.
    const auto end = word.text.find('/');
    // Splits at the first slash: for "Canvas/Shop/Close" it finds Canvas in the world and asks it
    // for the child "Shop/Close". A name without a slash has no such parent and gives null.
    const Object* top = end == word.text.npos ? nullptr : game_->world().find(word.text.substr(0, end));
    return top ? top->child(word.text.substr(end + 1)) : nullptr;
}

std::string Stage::until(const std::vector<Word>& words) {
    const std::string& awaited = words[1].text;
    double longest = 0;
    if (!parse(words[2].text, longest)) return "no number: " + words[2].text;
    // A moment in game time, counted from now.
    const double last = game_->time() + longest;
    // Looks before it steps, so something already there costs no time, and with 0 seconds it is
    // looked for just once.
    while (!findText(awaited) && !findWidget(awaited)) {
        if (game_->time() >= last) return "it did not come: " + awaited;
        step();
    }
    return "";
}

/// Lists the buttons that can be tapped, for the message about one that is missing.
static std::string buttonsInReach() {
    std::string names;
    for (const Seen& seen : seenWidgets())
        if (seen.kind == "button" && aimAt(*seen.object).fault.empty())
            names.append(names.empty() ? ", but " : ", ").append(seen.object->name());
    return names;
}

std::string Stage::tap(const std::vector<Word>& words) {
    const Object* target = find(words[1]);
    if (!target) return words[1].text + " is not there" + buttonsInReach();
    const std::string fault = finger::tap(*game_, target);
    return fault.empty() ? "" : words[1].text + " " + fault;
}

/// Drags or scrolls a widget by so many pixels.
std::string Stage::move(const std::vector<Word>& words, std::string (*by)(Game&, const Object*, vec2)) {
    // Both numbers are read as one vector, so "0 200" is 0 across and 200 along the other axis.
    // Drag and scroll differ only in the function passed as by.
    vec2 way{0};
    if (!parse(words[2].text + " " + words[3].text, way)) return "no way to go: " + words[2].text + " " + words[3].text;
    const std::string fault = by(*game_, find(words[1]), way);
    return fault.empty() ? "" : words[1].text + " " + fault;
}

std::string Stage::type(const std::vector<Word>& words) {
    // The path is word 1 here as well, so tap can take the same words. The tap is what gives the
    // field the focus.
    if (std::string fault = tap(words); !fault.empty()) return fault;
    // Null if the tap hit something that is not a field for text.
    TextInput* input = game_->part<Touches>().focus();
    if (!input) return words[1].text + " takes no text";
    // The new text replaces the old one. With an empty text the loop is skipped, and the field is
    // just cleared and confirmed.
    input->setValue("");
    for (std::size_t from = 0, to = 0; from < words[2].text.size(); from = to) {  // letter by letter, as fingers do
        // Cuts after whole letters, so one of several bytes, such as é in UTF-8, arrives in a
        // single event.
        to = letterAfter(words[2].text, from);
        app_->take({.kind = Event::text, .typed = words[2].text.substr(from, to - from)});
        step();
    }
    app_->take({.kind = Event::keyDown, .key = Key::enter});
    step();
    return "";
}

std::string Stage::stick(const std::vector<Word>& words) {
    const std::string& name = words[1].text;
    if (name != Sticks::move && name != Sticks::aim) return "there is no stick " + name + ", but MoveJoy and ArrowJoy";
    Sticks& sticks = game_->part<Sticks>();
    // Comes before the count of words, since letting go needs only three while leaning needs four.
    // The table can therefore only demand three.
    if (words[2].text == "off") {
        sticks.letGo(name);
        return "";
    }
    if (words.size() < 4) return "it is written: stick MoveJoy 0.3 0.4";
    vec2 way{0};
    if (!parse(words[2].text + " " + words[3].text, way))
        return "no way to lean: " + words[2].text + " " + words[3].text;
    // Only sets the stick, without a step. How long it leans is up to the wait that follows and a
    // later "off".
    sticks.lean(name, way);
    return "";
}

/// Points are given as in a picture: in pixels from its upper left corner.
std::string Stage::mouse(const std::vector<Word>& words) {
    constexpr std::pair<std::string_view, Event::Kind> kinds[]{
        {"over", Event::hover}, {"press", Event::press}, {"move", Event::move}, {"release", Event::release}};
    const auto kind =
        std::ranges::find(kinds, std::string_view(words[1].text), &std::pair<std::string_view, Event::Kind>::first);
    vec2 at{0};
    if (kind == std::end(kinds) || !parse(words[2].text + " " + words[3].text, at))
        return "it is written: mouse press 640 360";
    // Moves the origin to the middle and turns the y axis upwards. On a screen of 1280x720 the
    // point 640 360 becomes 0 0, and the upper left corner becomes -640 360.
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
    // The step between the two events lets the game see the key held down. The release is handed
    // over without a step of its own.
    step();
    app_->take({.kind = Event::keyUp, .key = known->second});
    return "";
}
