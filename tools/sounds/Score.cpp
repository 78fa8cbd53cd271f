/*
 * Turns the text of a music file into notes with a volume, a pitch in Hz and times in seconds.
 * Reader takes one line at a time and keeps what later lines build on: a tempo sets the length of
 * a bar, a row of chords opens a section after the previous one, and a part is laid over the
 * section that is open. Both ways to write a part end in add(), which turns bars into seconds at
 * once, so the tempo and the chords must come before the parts that need them. After a mistake
 * reading goes on with the next line, but no score is returned.
 */
#include "tools/sounds/Score.h"

#include <cmath>
#include <map>
#include <set>

#include "engine/base/Assets.h"
#include "engine/base/Log.h"
#include "engine/base/Parse.h"

namespace {

constexpr int beatsInBar = 4;

/// Semitones above the root.
const std::map<std::string_view, std::vector<int>> chordKinds{
    {"", {0, 4, 7}},     {"m", {0, 3, 7}},    {"7", {0, 4, 7, 10}}, {"m7", {0, 3, 7, 10}}, {"maj7", {0, 4, 7, 11}},
    {"6", {0, 4, 7, 9}}, {"sus4", {0, 5, 7}}, {"sus2", {0, 2, 7}},  {"9", {0, 2, 4, 7}},   {"m9", {0, 2, 3, 7}}};

// Key 69 is 440 Hz and 12 keys double the pitch, so key 57 gives 220.
double hertz(int key) { return 440 * std::pow(2, (key - 69) / 12.0); }

/// Reads "C" to "B" with its sharp or flat: the semitones above C, and how many letters that took; 0: it is not a tone.
std::pair<int, std::size_t> toneOf(std::string_view name) {
    constexpr std::string_view letters = "C D EF G A B";
    // The place of a letter in the string is its semitone: F is at 5, B at 11. The blanks stand
    // for the keys between, so a blank must be refused before the search would find it.
    const std::size_t tone = name.empty() || name[0] == ' ' ? letters.npos : letters.find(name[0]);
    if (tone == letters.npos) return {0, 0};
    const int change = name.size() < 2 ? 0 : name[1] == '#' ? 1 : name[1] == 'b' ? -1 : 0;
    return {static_cast<int>(tone) + change, change ? 2 : 1};
}

std::vector<std::string_view> wordsOf(std::string_view text) {
    std::vector<std::string_view> words = split(text, ' ');
    std::erase(words, "");
    return words;
}

/// A chord whose notes lie within one octave, from low to high, so that one chord flows into the next.
struct Chord {
    int root = 0;
    // Semitones above C, from 0 to 11. The set sorts them, so Am holds 0, 4, 9 and its note "1" is
    // C, not the root.
    std::set<int> tones;

    /// The key of a note in the chord: "1" is the lowest note, higher numbers go up from there through the octaves, "r"
    /// is the root and "f" its fifth. None if it is not a note.
    std::optional<int> key(std::string_view name, int octave) const {
        const int base = 12 * (octave + 1);
        int number = 0;
        if (name == "r") return base + root;
        // Roots above E take the fifth below them, which keeps it in the same octave: G (7) gets 7
        // + 7 - 12 = 2, a D.
        if (name == "f") return base + root + 7 - (root > 4 ? 12 : 0);
        if (!parse(name, number) || number < 1) return {};
        const int count = static_cast<int>(tones.size()), at = number - 1;
        // With three tones, "5" has at = 4: the second tone, one octave up.
        return base + *std::next(tones.begin(), at % count) + 12 * (at / count);
    }
};

class Reader {
public:
    explicit Reader(const std::filesystem::path& file) : file_(file), text_(readFile(file).value_or("")) {}

    std::optional<Score> read() {
        if (text_.empty()) fail("cannot be read");
        for (std::string_view line : split(text_, '\n')) {
            ++line_;
            const auto words = wordsOf(line.substr(0, line.find("# ")));
            if (words.empty() || words[0] == "#") continue;
            if (words[0] == "tempo")
                readTempo(words);
            else if (words[0] == "chords")
                readChords(words);
            else
                readPart(words);
        }
        if (!sound_) return {};
        score_.length = (start_ + bars()) * bar_;
        // The score is moved out and the line count and sections are not reset, so a Reader serves
        // for one call.
        return std::move(score_);
    }

private:
    void fail(const std::string& message) {
        fault(file_.string() + ":" + std::to_string(line_) + ": " + message);
        sound_ = false;
    }
    double bars() const { return static_cast<double>(chords_.size()); }

    void readTempo(std::span<const std::string_view> words) {
        float tempo = 0;
        if (words.size() != 2 || !parse(words[1], tempo) || tempo <= 0)
            return fail("a tempo is a number of beats a minute");
        // At 120 beats a minute a bar lasts 60 * 4 / 120 = 2 seconds.
        bar_ = 60.0 * beatsInBar / tempo;
    }

    // Begins the next section of the music; each chord lasts a bar.
    void readChords(std::span<const std::string_view> words) {
        // Must happen before the chords are cleared, since their number is the length of the
        // section that ends here.
        start_ += bars();
        chords_.clear();
        for (std::string_view name : words.subspan(1)) {
            const auto [root, letters] = toneOf(name);
            const auto kind = chordKinds.find(name.substr(letters));
            if (!letters || kind == chordKinds.end()) return fail("there is no chord " + std::string(name));
            Chord chord{root, {}};
            // Adding 12 keeps the remainder from being negative for Cb, whose root is -1.
            for (int tone : kind->second) chord.tones.insert((root + tone + 12) % 12);
            chords_.push_back(std::move(chord));
        }
    }

    // Reads INSTRUMENT VOLUME, and then either its notes in bars, or an octave and a pattern that repeats in every bar.
    void readPart(std::span<const std::string_view> words) {
        float volume = 0;
        // Four words leave at least one step after the octave, so readPattern() never divides by
        // zero.
        if (words.size() < 4 || !parse(words[1], volume)) return fail("an instrument, its volume and notes are needed");
        part_ = {std::string(words[0]), {.volume = volume}};
        words[2] == "|" ? readNotes(words.subspan(3)) : readPattern(words.subspan(2));
    }

    void readNotes(std::span<const std::string_view> words) {
        double beat = 0;
        for (std::string_view word : words) {
            if (word == "|") {
                // The distance to the nearest multiple of four, with some room for rounding in
                // fractions of a beat.
                if (std::abs(std::remainder(beat, beatsInBar)) > 1e-6) return fail("a bar does not have four beats");
                continue;
            }
            const std::size_t colon = word.find(':');
            float beats = 1;
            if (colon != word.npos && !parse(word.substr(colon + 1), beats))
                return fail("no length: " + std::string(word));
            const std::string_view name = word.substr(0, colon);
            if (name != "-") {
                const auto pitch = pitchOf(name);
                if (!pitch) return fail("there is no note " + std::string(name));
                // In a section that starts at bar 4, beat 6 lies at 4 + 6 / 4 = 5.5 bars.
                add(start_ + beat / beatsInBar, beats / beatsInBar, *pitch);
            }
            beat += beats;
        }
        // The chords set the length of a section even for parts that spell out their notes. Fewer
        // beats are fine; the rest stays silent.
        if (beat > bars() * beatsInBar) fail("there are more bars than chords");
    }

    void readPattern(std::span<const std::string_view> words) {
        int octave = 0;
        if (!parse(words[0], octave)) return fail("an octave or | is needed after the volume");
        const auto steps = words.subspan(1);
        const double step = 1.0 / static_cast<double>(steps.size());
        for (std::size_t bar = 0; bar < chords_.size(); ++bar)
            for (std::size_t i = 0; i < steps.size(); ++i) {
                if (steps[i] == "." || steps[i] == "-") continue;
                // Each "." holds the note for another step, at most to the end of the bar, while
                // "-" is silence. In "1 . - 3" the first note lasts half a bar and the last starts
                // at three quarters.
                std::size_t end = i + 1;
                while (end < steps.size() && steps[end] == ".") ++end;
                for (std::string_view name : split(steps[i], '+')) {
                    const auto key = chords_[bar].key(name, octave);
                    if (!key) return fail("no note of a chord: " + std::string(name));
                    const double at = start_ + static_cast<double>(bar) + static_cast<double>(i) * step;
                    add(at, static_cast<double>(end - i) * step, hertz(*key));
                }
            }
    }

    // Times are in bars.
    void add(double at, double length, double pitch) {
        Score::Part part = part_;
        part.note = {at * bar_, length * bar_, pitch, pitch, part.note.volume};
        score_.parts.push_back(std::move(part));
    }

    std::filesystem::path file_;
    std::string text_;
    int line_ = 0;
    bool sound_ = true;
    // Seconds in a bar, and the bar at which the current section starts.
    double bar_ = 2, start_ = 0;
    std::vector<Chord> chords_;
    Score::Part part_;
    Score score_;
};

}  // namespace

std::optional<Score> readMusic(const std::filesystem::path& file) { return Reader(file).read(); }

std::optional<double> pitchOf(std::string_view name) {
    float number = 0;
    // Plain numbers are taken as Hz. Zero and negative ones fall through and give none, as they
    // begin with no letter of a tone.
    if (parse(name, number) && number > 0) return number;
    const auto [tone, letters] = toneOf(name);
    int octave = 0;
    if (!letters || !parse(name.substr(letters), octave)) return {};
    return hertz(12 * (octave + 1) + tone);
}
