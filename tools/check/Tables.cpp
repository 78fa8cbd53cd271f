#include "tools/check/Tables.h"

#include <regex>

#include "engine/base/Assets.h"
#include "engine/base/Letters.h"
#include "engine/draw/text/Font.h"
#include "engine/object/Game.h"
#include "game/activities/Festival.h"
#include "game/core/Language.h"
#include "game/data/ActivityConstant.h"
#include "game/data/skills/LoadSkill.h"
#include "game/hero/skills/SkillEffect.h"

namespace {

/// Whether a cell contains a value of that kind. An empty one stands for the default.
bool isOf(std::string_view kind, const std::string& cell) {
    static const std::regex whole("-?[0-9]+"), real("-?[0-9]+(\\.[0-9]+)?"), list("-?[0-9]+([;.]-?[0-9]+)*");
    if (cell.empty() || kind.empty() || kind == "text") return true;
    if (kind == "template") return Assets().find(cell, ".xml").has_value();
    if (kind == "sound") return Assets().find("Sound/" + cell, ".ogg").has_value();
    if (kind == "component") return ComponentType::named(cell) != nullptr;
    return std::regex_match(cell, kind == "int" ? whole : kind == "real" ? real : list);
}

/// A column whose numbers are rows of another table.
struct Reference {
    std::string_view table, column, to, known;
};
constexpr Reference references[]{
    {"integral_config", "exchangePropId", "prop_config", "propId"},
    {"integral_config", "propId", "prop_config", "propId"},
    {"box_config", "propId", "prop_config", "propId"},
    {"box_config", "boxType", "box_limit_config", "boxId"},
    {"box_limit_config", "boxId", "box_config", "boxType"},  // every box has something in it
    {"skin_piece_config", "pieceId", "prop_config", "propId"},
    {"skin_piece_config", "skinId", "skin", "id"},
    {"hero_skin_config", "hero", "skin", "id"},
    {"skill", "ContentID", "skillcontent", "id"},
    {"pet", "type", "skill", "type"},
    {"skillmask", "key", "skill", "type"},
};

/// Whether a column is called like the field that it fills: "once" fills `isOnce`.
bool isCalled(std::string column, const std::string& field) {
    if (column == field) return true;
    if (!column.empty()) column.front() = static_cast<char>(std::toupper(column.front()));
    return field == "is" + column || field == "has" + column;
}

/// The placeholders in a text, "{0}" and the like, in order.
std::vector<std::string> placesIn(const std::string& text) {
    static const std::regex place("\\{[0-9]\\}");
    std::vector<std::string> all(std::sregex_token_iterator(text.begin(), text.end(), place), {});
    std::ranges::sort(all);
    return all;
}

/// The numbers of the skills whose names appear in the code of the game.
std::set<int> skillsIn(const std::filesystem::path& game) {
    const auto names = game / "data/skills/ESkillType.h";
    std::string code;
    for (const char* ending : {".h", ".cpp"})
        for (const auto& file : filesIn(game, ending))
            if (file != names) code += readFile(file).value_or("");
    std::set<int> known;
    static const std::regex numbered("(\\w+) = (\\d+)");
    const std::string list = readFile(names).value_or("");
    for (std::sregex_iterator one(list.begin(), list.end(), numbered), end; one != end; ++one)
        if (code.find((*one)[1].str()) != code.npos) known.insert(std::stoi((*one)[2]));
    return known;
}

}  // namespace

Tables::Tables(std::filesystem::path assets, std::vector<Problem>& problems)
    : assets_(std::move(assets)), problems_(problems) {}

Sheet Tables::read(std::string_view name) const { return Sheet(assets_ / "CSV" / (std::string(name) + ".tsv")); }

void Tables::tell(const Sheet& table, std::size_t line, std::string message) {
    problems_.push_back({table.file.string(), static_cast<int>(line) + 1, std::move(message)});
}

void Tables::check() {
    for (const auto& file : filesIn(assets_ / "CSV", ".tsv")) {
        const Sheet table(file);
        if (!table.endsWell)
            tell(table, table.lines.size() - 1, "the last line has no line feed, so the game loses it");
        if (table.lines.size() < 2) tell(table, 0, "the table has no rows");
        checkKinds(table);
        checkNumbers(table);
        if (file.stem() == "language") checkTexts(table);
    }
    checkColumns();
    checkCounts();
    checkReferences();
    checkProps();
    checkFestivals();
    checkSkills();
    checkOffers();
}

void Tables::checkKinds(const Sheet& table) {
    const auto& names = table.lines.front();
    const auto kinds = table.tellsKinds() ? table.lines[Sheet::kindLine] : std::vector<std::string>();
    const bool isList = names.size() == 1;  // a list of words, any number of them in a line
    for (const std::size_t row : table.rows()) {
        const auto& cells = table.lines[row];
        if (cells.size() != names.size() && !isList)
            tell(table, row, std::to_string(cells.size()) + " cells instead of " + std::to_string(names.size()));
        for (std::size_t c = 0; c < std::min(cells.size(), kinds.size()); ++c)
            if (!isOf(kinds[c], cells[c])) tell(table, row, names[c] + " is no " + kinds[c] + ": " + cells[c]);
    }
}

/// Of two rows with the same number the game would only ever see one. A weapon may have more, for some heroes alone.
void Tables::checkNumbers(const Sheet& table) {
    const int number = table.tellsKinds() ? 1 : 0, heroes = table.column("heroes");
    std::set<std::pair<std::string, std::string>> known;
    for (const std::size_t row : table.rows())
        if (const std::string cell = table.cell(row, number);
            !cell.empty() && isOf("int", cell) && !known.emplace(cell, table.cell(row, heroes)).second)
            tell(table, row, cell + " is there twice");
}

/// The game counts the rows of these tables, and never reads the numbers that stand there for us.
void Tables::checkCounts() {
    for (const auto& [name, column] : {std::pair("exp", 0), std::pair("expb", 0), std::pair("skillcontent", 1)}) {
        const Sheet table = read(name);
        for (std::size_t count = 0; const std::size_t row : table.rows())
            if (const std::string cell = table.cell(row, column); cell != std::to_string(++count))
                tell(table, row, "this is row " + std::to_string(count) + ", not '" + cell + "'");
    }
}

/// The game reads columns by their numbers. Two that change places would go unnoticed if their headings were not
/// compared with the fields that the code fills: `column(4, &SkillData::ModiHit)`.
void Tables::checkColumns() {
    static const std::regex column("\\b(?:column|optional|key|reader<\\w+>)\\((\\d+), (?:\\w+<)?&(\\w+)::(\\w+)");
    std::vector<Sheet> tables;
    for (const auto& file : filesIn(assets_ / "CSV", ".tsv")) tables.emplace_back(file);
    for (const auto& file : filesIn(assets_.parent_path() / "game", ".cpp")) {
        const std::string code = readFile(file).value_or("");
        std::map<std::string, std::map<int, std::string>> records;  // the fields of each, by their columns
        for (std::sregex_iterator one(code.begin(), code.end(), column), end; one != end; ++one)
            records[(*one)[2]][std::stoi((*one)[1])] = (*one)[3];
        for (const auto& record : std::views::values(records)) checkHeadings(tables, record);
    }
}

/// The table of a record is the one that knows most of its fields, in whatever order. Variants of a table know as many.
void Tables::checkHeadings(const std::vector<Sheet>& tables, const std::map<int, std::string>& record) {
    const auto known = [&record](const Sheet& table) {
        return std::ranges::count_if(std::views::values(record), [&table](const std::string& field) {
            return std::ranges::any_of(table.lines.front(),
                                       [&](const auto& heading) { return isCalled(heading, field); });
        });
    };
    const auto most = std::ranges::max(tables | std::views::transform(known));
    for (const Sheet& table : tables)
        for (const auto& [column, field] : record)
            if (const std::string heading = table.cell(0, column); known(table) == most && !isCalled(heading, field))
                tell(table, 0, "the game takes the column '" + heading + "' for " + field);
}

void Tables::checkTexts(const Sheet& table) {
    const int id = table.column("id"), english = table.column("English");
    for (const std::size_t row : table.rows()) {
        if (const auto [name, isNew] = texts_.insert(table.cell(row, id)); !isNew)
            tell(table, row, "the text '" + *name + "' is there twice");
        for (const Language& language : languages) {
            const std::string text = table.cell(row, table.column(language.name));
            if (text.empty()) {
                tell(table, row, "no " + std::string(language.name));
                continue;
            }
            if (placesIn(text) != placesIn(table.cell(row, english)))
                tell(table, row, std::string(language.name) + " has other places for values than English");
            checkGlyphs(text, language.tag, table, row);
        }
    }
}

void Tables::checkGlyphs(std::string_view text, std::string_view language, const Sheet& table, std::size_t line) {
    Font& font = Game::current().part<Fonts>().of(language);
    for (std::size_t at = 0; at < text.size();) {
        const auto [code, length] = firstLetter(text.substr(at));
        at += length;
        if (font.has(code)) continue;
        std::array<char, 16> hex;
        std::snprintf(hex.data(), hex.size(), "U+%04X", static_cast<unsigned>(code));
        tell(table, line, "no letter " + std::string(hex.data()) + " in the font of " + std::string(language));
    }
}

void Tables::checkReferences() {
    for (const Reference& one : references) {
        const Sheet table = read(one.table), other = read(one.to);
        std::set<std::string> known;
        for (const std::size_t row : other.rows()) known.insert(other.cell(row, other.column(one.known)));
        for (const std::size_t row : table.rows())
            if (const std::string number = table.cell(row, table.column(one.column));
                !number.empty() && !known.contains(number))
                tell(table, row, std::string(one.column) + " " + number + " has no row in " + std::string(one.to));
    }
}

/// Whatever a player is given arrives with its name. Heroes have theirs elsewhere.
void Tables::checkProps() {
    const Sheet props = read("prop_config");
    const int id = props.column("propId"), type = props.column("propType");
    for (const std::size_t row : props.rows()) {
        const std::string name = "exchange_item_" + props.cell(row, id);
        if (props.cell(row, type) != std::to_string(ActivityConstant::SKIN_ROLE_TYPE) && !hasText(name))
            tell(props, row, "there is no text '" + name + "'");
    }
}

/// Goods and eggs of a festival that the code does not know would appear as those of the weekend.
void Tables::checkFestivals() {
    for (const auto& [name, column] :
         {std::pair("integral_config", "activityType"), std::pair("box_limit_config", "boxId")}) {
        const Sheet table = read(name);
        for (const std::size_t row : table.rows())
            if (const std::string number = table.cell(row, table.column(column));
                !Festival::find(std::atoi(number.c_str())))
                tell(table, row, std::string(column) + " " + number + " has no row in game/activities/Festival.cpp");
    }
}

/// Every skill must do something: its row says what, or there is code that uses its name.
void Tables::checkSkills() {
    const auto factors = [](const SkillData& skill) {
        return std::tie(skill.ModiHit, skill.ModiDefence, skill.ModiSpeed, skill.ModiDistance, skill.ModiArrowSpeed,
                        skill.ModiHitInter, skill.ModiHP, skill.repel, skill.arrowScale);
    };
    const SkillData neutral;
    const std::set<int> inCode = skillsIn(assets_.parent_path() / "game");
    const Sheet table = read("skill");
    for (const std::size_t row : table.rows()) {
        const int number = std::atoi(table.cell(row, table.column("type")).c_str());
        const auto skill = LoadSkill::shippedSkills().find(number);
        if (skill == LoadSkill::shippedSkills().end()) continue;  // the game has told why
        if (inCode.contains(number) || isReSpin(number) || SkillEffect::of(number)) continue;
        if (table.cell(row, table.column("family")) == "weapons")
            tell(table, row, "weapon " + std::to_string(number) + " has no `take` in weapon.tsv, so nobody learns it");
        else if (factors(skill->second) == factors(neutral))
            tell(table, row,
                 "skill " + std::to_string(number) + " does nothing: no factor in its row, and no code that knows it");
    }
    LoadSkill::getSkillMask("CSV/skillmask");  // tells which names no skill has
}

/// Every skill that heroes are offered must be there.
void Tables::checkOffers() {
    for (const auto& file : filesIn(assets_ / "CSV", ".tsv")) {
        if (file.filename() != "skillweight.tsv") continue;
        const Sheet weights(file);
        for (const std::string& cell : weights.lines.front() | std::views::drop(1))
            if (!LoadSkill::shippedSkills().contains(std::atoi(cell.c_str())))
                tell(weights, 0, "there is no skill " + cell + ", so its card would be empty");
    }
}
