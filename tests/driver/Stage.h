#pragma once
#include <filesystem>
#include <string>
#include <vector>

#include "engine/app/App.h"
#include "engine/device/NativeLayer.h"
#include "tests/Finger.h"
#include "tests/Folder.h"
#include "tests/server/GameServer.h"

class ScriptedPhone;

/// A word of a stage command; quoted ones mean a text, others a name or a number.
struct Word {
    std::string text;
    bool quoted = false;
};

/// Plays the real game without a window, as a player would, one command after the other. Simulated time runs as fast as
/// the machine allows, but never ahead of real time while the game waits for a server.
class Stage {
public:
    /// Pictures are written into this folder.
    explicit Stage(const std::filesystem::path& pictures = ".") : pictures_(pictures) {}

    /// Runs a command. Returns why it failed, or an empty text.
    std::string run(const std::vector<Word>& words);

private:
    struct Command;
    static const Command commands[];

    // Before the game starts
    std::string screen(const std::vector<Word>& words);
    std::string seed(const std::vector<Word>& words);
    std::string date(const std::vector<Word>& words);
    std::string language(const std::vector<Word>& words);
    std::string set(const std::vector<Word>& words);
    std::string server(const std::vector<Word>& words);
    std::string rooms(const std::vector<Word>& words);
    std::string company(const std::vector<Word>& words);
    std::string account(const std::vector<Word>& words);
    std::string setSwitch(const std::vector<Word>& words);
    std::string network(const std::vector<Word>& words);
    std::string phone(const std::vector<Word>& words);
    std::string fall(const std::vector<Word>& words);
    std::string fault(const std::vector<Word>& words);
    std::string shop(const std::vector<Word>& words);
    std::string videos(const std::vector<Word>& words);
    std::string vanish(const std::vector<Word>& words);
    std::string comeBack(const std::vector<Word>& words);
    std::string sleep(const std::vector<Word>& words);
    std::string lose(const std::vector<Word>& words);
    std::string shared(const std::vector<Word>& words);
    std::string link(const std::vector<Word>& words);
    // The game
    std::string boot(const std::vector<Word>& words);
    std::string quit(const std::vector<Word>& words);
    std::string wait(const std::vector<Word>& words);
    std::string until(const std::vector<Word>& words);
    std::string tap(const std::vector<Word>& words);
    std::string drag(const std::vector<Word>& words) { return move(words, &finger::drag); }
    std::string scroll(const std::vector<Word>& words) { return move(words, &finger::scroll); }
    std::string move(const std::vector<Word>& words, std::string (*by)(Game&, const Object*, vec2));
    std::string type(const std::vector<Word>& words);
    std::string stick(const std::vector<Word>& words);
    std::string mouse(const std::vector<Word>& words);
    std::string key(const std::vector<Word>& words);
    // A match set up to be looked at
    std::string match(const std::vector<Word>& words);
    std::string rival(const std::vector<Word>& words);
    std::string learn(const std::vector<Word>& words);
    // What there is to see
    std::string see(const std::vector<Word>& words);
    std::string open(const std::vector<Word>& words);
    std::string tick(const std::vector<Word>& words);
    std::string hunt(const std::vector<Word>& words);
    std::string entries(const std::vector<Word>& words);
    std::string level(const std::vector<Word>& words);
    std::string heroes(const std::vector<Word>& words);
    std::string outcome(const std::vector<Word>& words);
    std::string get(const std::vector<Word>& words);
    std::string picture(const std::vector<Word>& words);
    std::string compare(const std::vector<Word>& words);
    std::string listen(const std::vector<Word>& words);

    const Object* find(const Word& word) const;
    std::string setSwitches() const;
    Image seen();
    void step();
    void answerFor(ScriptedPhone& phone);
    void record();
    void steps(double seconds);

    std::filesystem::path pictures_;
    ivec2 size_{1280, 720};
    std::int64_t seed_ = 1;
    std::string language_ = "en", server_;
    bool network_ = true;
    bool hasNotch_ = false;
    std::map<std::string, NativeLayer::Value, std::less<>> answers_;  // of the phone
    std::map<std::string, bool> switches_;                            // developers' ones
    std::string shop_, videos_;  // how the phone's shop and its ads behave; empty if there are none
    std::array<int, 5> date_{2025, 3, 1, 12, 0};
    std::optional<GameServer> ownServer_;
    std::vector<GameServer::Json> account_;  // what the server is to know of the player from the start
    std::mutex errorsLock_;
    std::vector<std::string> errors_;  // the latest errors in the game's log, which may explain why a command fails
    std::optional<std::vector<std::string>> toldByTick_;  // what the game logs while `tick` runs
    std::vector<std::function<void()>> told_;             // what the phone says in the next step
    std::filesystem::path recording_;                     // the file for the sound that is being recorded
    std::vector<vec2> heard_;
    Folder player_;  // kept from one boot to the next

    std::unique_ptr<Game> game_;
    std::unique_ptr<App> app_;  // shows the game, so it is destroyed first
};
