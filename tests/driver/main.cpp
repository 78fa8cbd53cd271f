/*
 * Runs a script of stage commands, from the file in the first argument or from standard input, on
 * a single stage, so commands build on earlier ones. The second argument is the folder for
 * pictures. The first command that fails ends the run with exit code 1.
 */
#include <fstream>
#include <iostream>

#include "tests/driver/Stage.h"

/// Splits a line at its blanks. A quoted text is one word, in single quotes if it contains double ones; `#` begins a
/// comment.
static std::vector<Word> wordsOf(std::string_view line) {
    std::vector<Word> words;
    for (std::size_t at = 0; at < line.size();) {
        if (line[at] == ' ' || line[at] == '\t' || line[at] == '\r') {
            ++at;
            continue;
        }
        // Only at the start of a word: in `a#b` or within quotes it is plain text.
        if (line[at] == '#') break;
        const char mark = line[at];
        const bool quoted = mark == '"' || mark == '\'';
        const std::size_t first = at + (quoted ? 1 : 0);
        // An unclosed quote runs to the end of the line. For `see "a b"`, first is 5 and last is
        // 8, and reading goes on at 9.
        const std::size_t last =
            std::min(quoted ? line.find(mark, first) : line.find_first_of(" \t\r", first), line.size());
        words.push_back({std::string(line.substr(first, last - first)), quoted});
        at = last + (quoted ? 1 : 0);
    }
    return words;
}

int main(int count, char** arguments) {
    const std::string name = count > 1 ? arguments[1] : "standard input";
    std::ifstream file;
    if (count > 1) {
        file.open(name);
        if (!file) {
            std::cerr << name << " cannot be read\n";
            return 1;
        }
    }
    std::istream& script = count > 1 ? file : std::cin;

    Stage stage(count > 2 ? arguments[2] : ".");
    std::string line;
    for (int number = 1; std::getline(script, line); ++number) {
        const auto words = wordsOf(line);
        if (words.empty()) continue;
        const std::string fault = stage.run(words);
        std::cout.flush();
        if (fault.empty()) continue;
        std::cerr << name << ":" << number << ": " << line << "\n    " << fault << "\n";
        return 1;
    }
}
