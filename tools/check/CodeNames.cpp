/*
 * Searches source text, line by line, for literals with a known suffix and for the paths given to
 * `at` and `child`. One Reader goes through all files and gathers the names, while its current
 * file and line serve as the place of whatever it finds. A literal with braces is expanded first,
 * with numbers or with cells of a table, and only the finished names are kept. Whether anything of
 * that name exists is left to the caller.
 */
#include "tools/check/CodeNames.h"

#include <regex>

#include "engine/base/Assets.h"
#include "engine/base/Parse.h"
#include "tools/check/Sheet.h"

namespace {

// Compared with the start of what follows the underscore, so "sound" also covers the plural in
// `"run{1-4}"_sounds`.
constexpr std::pair<std::string_view, Names> endings[]{{"tid", Names::text},
                                                       {"picture", Names::picture},
                                                       {"sound", Names::sound},
                                                       {"template", Names::asset},
                                                       {"clip", Names::clip}};

/// Collects the names in one source after the other.
class Reader {
public:
    // Both arguments are kept as references and must outlive the reader.
    Reader(const std::filesystem::path& tables, std::vector<Problem>& problems)
        : tables_(tables), problems_(problems) {}

    void read(const std::filesystem::path& file) {
        file_ = file;
        line_ = 0;
        const std::string content = readFile(file).value_or("");
        // A single mention anywhere in the file turns off the search for paths in all of it;
        // literals with a suffix are still read.
        const bool readsXml = content.find("pugixml") != content.npos;  // there, `child` is a part of an XML file
        for (std::string_view line : split(content, '\n')) {
            ++line_;
            readNames(line);
            if (!readsXml) readPaths(line);
        }
    }

    std::vector<CodeName> names;

private:
    void tell(std::string message) { problems_.push_back({file_.string(), line_, std::move(message)}); }

    void readNames(std::string_view line) {
        // Finds the closing quote first and goes back to the nearest one before it. In
        // `x("run"_tid)` these are at 6 and 2, which leaves the three characters from 3 on.
        // Unknown suffixes are passed over, and comments are read like code.
        for (auto end = line.find("\"_"); end != line.npos; end = line.find("\"_", end + 1)) {
            const auto begin = line.substr(0, end).rfind('"');
            const std::string_view after = line.substr(end + 2);
            const auto ending =
                std::ranges::find_if(endings, [&](const auto& one) { return after.starts_with(one.first); });
            if (begin != line.npos && ending != std::end(endings))
                add(ending->second, {std::string(line.substr(begin + 1, end - begin - 1)), file_, line_});
        }
    }

    void readPaths(std::string_view line) {
        // Static, since building a regex for every line would be slow. The path is the third
        // group, after the word and an optional type, as in `child<Label>("title")`.
        static const std::regex reach("\\b(at|child)(<\\w+>)?\\(\"([^\"]+)\"");
        if (line.find("(\"") == line.npos) return;  // a quick test that rules out nearly all lines
        for (std::cregex_iterator found(line.data(), line.data() + line.size(), reach), end; found != end; ++found)
            names.push_back({Names::path, (*found)[3], file_, line_});
    }

    /// A name or a part of one, and where it is written: in code, or in a row of a table.
    struct Written {
        std::string text;
        std::filesystem::path file;
        int line;
    };

    void add(Names kind, const Written& name) {
        // Without an opening brace, the search for the closing one starts at npos and fails too,
        // so one test covers plain names and unclosed braces.
        const auto open = name.text.find('{'), close = name.text.find('}', open);
        if (close == name.text.npos) {
            names.push_back({kind, name.text, name.file, name.line});
            return;
        }
        // Replaces the first pair of braces and leaves the others to the recursion: "a{1-2}b{1-2}"
        // becomes "a1b{1-2}" and "a2b{1-2}", then four names. If there are no parts, no name is
        // added. The place is that of the part put in last.
        for (Written& part : partsOf(name.text.substr(open + 1, close - open - 1))) {
            part.text = name.text.substr(0, open) + part.text + name.text.substr(close + 1);
            add(kind, part);
        }
    }

    /// Everything that an expression in braces can stand for: "1-4", "skill.icon" or "skin.prefabName|id".
    std::vector<Written> partsOf(const std::string& range) {
        int first = 0, last = 0;
        std::vector<Written> parts;
        // Both numbers must be read for this to be a range. The ends are included, and a range
        // that runs backwards gives nothing.
        if (std::sscanf(range.c_str(), "%d-%d", &first, &last) == 2) {
            for (int i = first; i <= last; ++i) parts.push_back({std::to_string(i), file_, line_});
            return parts;
        }
        const auto dot = range.find('.');
        const auto file = tables_ / (range.substr(0, dot) + ".tsv");
        if (dot == range.npos || !std::filesystem::exists(file)) {
            tell("{" + range + "} is neither a range, {1-4}, nor a column of a table, {skill.icon}");
            return parts;
        }
        const Sheet table(file);
        std::vector<int> columns;
        // The order of the columns is kept, because it decides which one is preferred below.
        for (std::string_view name : split(std::string_view(range).substr(dot + 1), '|')) {
            columns.push_back(table.column(name));
            if (columns.back() >= 0) continue;
            tell(file.string() + " has no column '" + std::string(name) + "'");
            return parts;
        }
        // Each row contributes its first column that names something: for "prefabName|id", the id
        // counts only where the prefabName is empty or usual. A cell such as "a;b" gives two
        // parts. Rows count from 0, but places from 1.
        for (const std::size_t row : table.rows())
            for (int column : columns)
                if (const std::string cell = cellOf(table, row, column); !cell.empty()) {
                    for (std::string_view part : split(cell, ';'))
                        parts.push_back({std::string(part), file, static_cast<int>(row) + 1});
                    break;
                }
        return parts;
    }

    /// Also empty if the cell contains the usual value of its column, which names nothing.
    static std::string cellOf(const Sheet& table, std::size_t line, int column) {
        const std::string cell = table.cell(line, column);
        // Only a table with the long header has a line of usual values; in others, that line is an
        // ordinary row.
        return table.tellsKinds() && cell == table.cell(Sheet::usualLine, column) ? std::string() : cell;
    }

    const std::filesystem::path& tables_;
    std::vector<Problem>& problems_;
    std::filesystem::path file_;
    int line_ = 0;
};

}  // namespace

std::vector<CodeName> namesInCode(const std::filesystem::path& sources, const std::filesystem::path& tables,
                                  std::vector<Problem>& problems) {
    Reader reader(tables, problems);
    for (const char* ending : {".h", ".cpp"})
        for (const auto& file : filesIn(sources, ending)) reader.read(file);
    // The names are a member of the reader, so they would be copied without the move.
    return std::move(reader.names);
}
