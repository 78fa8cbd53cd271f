// Makes the game's sounds from their scores, as WAV files; tools/make-sounds turns those into the files that the game
// ships.
//   sounds ASSETS/Sound OUT [NAME...]: the scores, the folder to write to, and only these sounds.
#include <cmath>
#include <iostream>
#include <set>

#include "tools/sounds/Render.h"
#include "tools/sounds/Wav.h"
#include "tools/table/Table.h"

namespace {

constexpr double music = -20;       // loudness of a piece of music, in decibels below the maximum
constexpr double musicHeard = -23;  // how loud it is in the game, which plays it at a lower volume

// Always returns false, so that callers can report and fail in one statement.
bool told(const Table::Row& row, const std::string& message) {
    fault(row.line() + ": " + message);
    return false;
}

bool readInstruments(const std::filesystem::path& file, Instruments& out) {
    using enum Instrument::Wave;
    const std::map<std::string_view, Instrument::Wave> waves{
        {"sine", sine}, {"triangle", triangle}, {"square", square}, {"saw", saw},
        {"wood", wood}, {"bell", bell},         {"pluck", pluck},   {"noise", noise}};
    bool good = true;
    const Table table(file);
    for (const Table::Row& row : table.rows()) {
        // Creates the instrument with its defaults, or goes on with the one that an earlier row of
        // the same name began.
        Instrument& one = out[std::string(row["instrument"])];
        const auto wave = waves.find(row["wave"]);
        if (wave == waves.end())
            good = told(row, "there is no wave " + std::string(row["wave"]));
        else
            one.wave = wave->second;
        // Within a row, reading stops at the first bad cell; `&=` still looks at every row, so one
        // run reports mistakes in several.
        good &= row.read("volume", one.volume) && row.read("attack", one.attack) && row.read("decay", one.decay) &&
                row.read("sustain", one.sustain) && row.read("release", one.release) &&
                row.read("colour", one.colour) && row.read("cut", one.cut) && row.read("room", one.room);
    }
    return good && table.isThere();
}

bool readEffects(const std::filesystem::path& file, std::map<std::string, Score, std::less<>>& out) {
    bool good = true;
    std::string name;
    const Table table(file);
    for (const Table::Row& row : table.rows()) {
        // A row without a name adds another part to the sound above it.
        if (!row["sound"].empty()) name = row["sound"];
        float at = 0, length = 0.1f, volume = 1;
        good &= row.read("at", at) && row.read("length", length) && row.read("volume", volume);
        // Without a second pitch the note does not glide.
        const auto from = pitchOf(row["from"]), to = row["to"].empty() ? from : pitchOf(row["to"]);
        if (from && to)
            out[name].parts.push_back({std::string(row["instrument"]), {at, length, *from, *to, volume}});
        else
            good = told(row, "a pitch is a note or a number");
    }
    return good && table.isThere();
}

bool makeAll(const std::filesystem::path& from, const std::filesystem::path& out, const std::set<std::string>& only) {
    Instruments instruments;
    std::map<std::string, Score, std::less<>> effects;
    if (!readInstruments(from / "instruments.tsv", instruments) || !readEffects(from / "effects.tsv", effects))
        return false;
    bool good = true;
    const Table sounds(from / "sounds.tsv");
    for (const Table::Row& row : sounds.rows()) {
        const std::string name(row["sound"]);
        // Without names on the command line, all sounds are made.
        if (!only.empty() && !only.contains(name)) continue;
        bool loops = false;
        float played = 1, louder = 0;
        good &= row.read("loops", loops) && row.read("played", played) && row.read("louder", louder);
        // An effect goes before a piece of music of the same name, whose file is then not even
        // opened.
        const auto effect = effects.find(name);
        const auto score = effect != effects.end() ? effect->second : readMusic(from / "music" / (name + ".txt"));
        if (!score) return false;
        // `render()` looks instruments up without checking that they exist, so an unknown one must
        // be stopped here.
        for (const Score::Part& part : score->parts)
            if (!instruments.contains(part.instrument)) return told(row, "there is no instrument " + part.instrument);
        // What the game plays more quietly is made louder by as much: with `played` 0.5 and
        // `louder` 0, the level is -23 + 6 = -17 decibels. `played` has to be above 0 for the
        // logarithm.
        const double level = loops ? music : musicHeard + louder - 20 * std::log10(played);
        // A file that cannot be written fails the run, but the remaining sounds are still made.
        good &= writeWav(out / (name + ".wav"), render(*score, instruments, loops, level));
    }
    return good;
}

}  // namespace

int main(int count, char** words) {
    if (count < 3) {
        std::cerr << "usage: sounds ASSETS/Sound OUT [NAME...]\n";
        return 2;
    }
    // The exit code is 0 if all went well and 1 if not; 2 is kept for a wrong call. With just two
    // arguments the set of names is empty.
    return makeAll(words[1], words[2], {words + 3, words + count}) ? 0 : 1;
}
