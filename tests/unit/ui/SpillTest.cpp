/*
 * Searches for texts that don't fit, on three screen sizes and in each of the game's languages.
 * One test walks through the pages of the full game and lets Reader compare the areas of what is
 * drawn, one fills labels of single templates with matching rows of the text table, and one shows
 * the banner of each learned skill. They switch the language through the shared LanguageManager
 * before they measure. Faults are gathered in a string that must be empty at the end, so one run
 * lists them together instead of stopping at the first.
 */
#include <fmt/core.h>
#include <gtest/gtest.h>

#include <map>

#include "engine/base/Assets.h"
#include "engine/base/Parse.h"
#include "engine/object/Template.h"
#include "engine/widget/layout/ScrollView.h"
#include "game/core/Language.h"
#include "game/data/skills/SkillTables.h"
#include "game/ui/UIManager.h"
#include "game/ui/text/LanguageManager.h"
#include "game/ui/tips/TipsManager.h"
#include "tests/unit/ui/FullGame.h"

namespace {

/// The area of the screen that a text covers.
Rect inkOf(const Label& label) {
    // Starts inside out, so that the first caret sets both corners. The loop includes the place
    // after the last character, which gives even an empty text one caret.
    Rect ink{vec2(1e9f), vec2(-1e9f)};
    for (std::size_t i = 0; i <= label.text().size(); ++i) {
        const vec2 foot = label.caret(i), head = foot + vec2(0, label.drawnSize());
        ink = {glm::min(ink.min, foot), glm::max(ink.max, head)};
    }
    return {label.transform().toWorld(vec3(ink.min, 0)), label.transform().toWorld(vec3(ink.max, 0))};
}

/// Looks at the game as a reader would: lists texts that leave the screen, overlap or are too small.
struct Reader {
    Game& game;
    // Grows by one line for each fault and is kept from page to page and language to language.
    std::string said;

    void look(std::string_view where) {
        struct Text {
            const Label* label;
            Rect ink;
        };
        std::vector<Text> texts;
        std::vector<Rect> buttons;
        const Panels& panels = game.part<Panels>();
        const Rect screen = Rect::around(vec2(0), panels.screen());
        // The widgets come from back to front, which is why a cover can simply drop what was
        // collected before it.
        for (const Seen& seen : seenWidgets()) {
            const Label* label = seen.object->get<Label>();
            if (seen.kind == "cover") texts.clear(), buttons.clear();  // hides everything behind it
            // Noted before the check for a text, as a button needn't have a label of its own.
            if (seen.kind == "button") buttons.push_back(seen.area);
            if (!label || seen.text.empty()) continue;
            // For a text in a list this is cut down next. A list that follows a sideways drag is
            // cut to the screen on both axes, any other only in height, so a line that is too wide
            // for an upright list is still reported.
            Rect ink = inkOf(*label);
            // The rest of a long list can be scrolled into view.
            if (const ScrollView* list = seen.object->getInParents<ScrollView>())
                ink = ink.cut(list->follows({1, 0}) ? screen
                                                    : Rect{{ink.min.x, screen.min.y}, {ink.max.x, screen.max.y}});
            const auto say = [&](const std::string& what) {
                said.append(where).append(": \"" + seen.text + "\" at " + seen.object->path() + " " + what + "\n");
            };
            constexpr float smallest = 15;
            // Dividing by the zoom makes the limit the same on each screen: a label drawn 20 high
            // at a world scale of 1.2 counts as 20 * 1.2 / 1.5 = 16 where the zoom is 1.5, and
            // passes.
            const float size = label->drawnSize() * label->transform().worldScale().y / panels.zoom();
            if (size < smallest) say("is only " + std::to_string(size) + " high");
            if (ink.cut(screen) != ink) say("leaves the screen");
            if (seen.object->path().starts_with("Tips/")) continue;  // toasts may pass over other texts
            for (const Text& other : texts) {
                // A slight touch is allowed: an overlap of 40 by 2 passes, one of 40 by 4 is
                // reported.
                const vec2 both = ink.cut(other.ink).size();
                if (both.x > 1 && both.y > 3) say("lies on \"" + other.label->text() + "\"");
            }
            // Added after the comparison, so that a text never meets itself. Toasts don't get
            // here, so they are left out of the check against buttons too.
            texts.push_back({label, ink});
        }
        // Waits until the widgets are through, since a button may be drawn after the text it
        // meets. A text that lies wholly inside a button is taken for its caption; only one that
        // crosses the edge is a fault.
        for (const Text& text : texts)
            for (const Rect& button : buttons) {
                const Rect both = text.ink.cut(button);
                if (both.size().x > 2 && both.size().y > 5 && both != text.ink)
                    said.append(where).append(": \"" + text.label->text() + "\" runs into a button\n");
            }
    }
};

struct SpillTest : testing::TestWithParam<ivec2> {};

TEST_P(SpillTest, EveryTextOfEveryPanelFitsInEveryLanguage) {
    FullGame full(GetParam());
    Reader reader{full.visit.game, {}};
    for (const Language& language : languages) {
        LanguageManager::Instance()->setLanguageType(language.code);
        // Setting the language comes first, as this call brings the texts that are already on the
        // screen up to date with it.
        LanguageManager::Instance()->updateUILanguage();
        full.browse([&](const std::string& page) { reader.look(std::string(language.tag) + " " + page); });
    }
    EXPECT_EQ(reader.said, "");
}
/// A row of the table of texts: for what it is, and the texts by language.
struct Row {
    std::string id, note;
    std::map<std::string, std::string, std::less<>> texts;
    bool has(std::string_view part) const { return id.find(part) != id.npos; }
};

// Needs a running game, whose assets hold the table. The first line names the columns, and the
// names from the fourth column on become the keys of Row::texts.
std::vector<Row> rowsOfTexts() {
    const std::string table = Game::current().part<Assets>().text("CSV/language").value();
    const auto lines = split(table, '\n');
    const auto names = split(lines.at(0), '\t');
    constexpr std::size_t heads = 4;  // how the table is read
    std::vector<Row> rows;
    for (std::size_t i = heads; i < lines.size(); ++i) {
        const auto cells = split(lines[i], '\t');
        // Leaves out lines with another number of cells than the heading, such as the empty one
        // after a final line break.
        if (cells.size() != names.size()) continue;
        Row& row = rows.emplace_back(Row{std::string(cells[1]), std::string(cells[2]), {}});
        for (std::size_t cell = 3; cell < cells.size(); ++cell) row.texts[std::string(names[cell])] = cells[cell];
    }
    return rows;
}

/// A label that code fills in while the game runs, and the texts that it may show.
struct Place {
    const char* what;
    TemplateName where;
    // A path below the copied template, or "." for the label on its root.
    const char* label;
    // Picks the rows that this place may show. It is a plain function pointer, so a lambda given
    // here can't capture anything.
    bool (*shows)(const Row&);
};

bool isSkillTitle(const Row& row) { return row.has("_content_title_"); }
bool isSkillText(const Row& row) { return row.has("_content_des_"); }
bool isToast(const Row& row) { return row.note.starts_with("toast"); }
bool isPoints(const Row& row) {
    // These have to equal the whole id, while the checks for skills look for a part of it.
    constexpr std::array ids{"activity_score", "weekend_activity_score", "double_egg_score", "new_year_score_desc"};
    return std::ranges::find(ids, row.id) != ids.end();
}

TEST_P(SpillTest, TextsThatCodeFillsInFitInEveryLanguage) {
    constexpr float smallest = 15;
    const std::array places{
        Place{"a card's title", "prefab/skills/SkillCard"_template, "title", isSkillTitle},
        Place{"a card", "prefab/skills/SkillCard"_template, "text", isSkillText},
        Place{"a hint's title", "prefab/skills/SkillIcon"_template, "tips/name", isSkillTitle},
        Place{"a hint", "prefab/skills/SkillIcon"_template, "tips/info", isSkillText},
        Place{"a line's title", "prefab/skills/SkillLine"_template, "name", isSkillTitle},
        Place{"a line", "prefab/skills/SkillLine"_template, "info", isSkillText},
        Place{"the back of a hero's card, its title", "prefab/Skins/skill_info"_template, "name", isSkillTitle},
        Place{"the back of a hero's card", "prefab/Skins/skill_info"_template, "info", isSkillText},
        Place{"a notice", "prefab/Skins/item_skill"_template, "notice/Label", isSkillText},
        Place{"a result", "prefab/match/Earned"_template, "row/points/name", isPoints},
        Place{"a result without points", "prefab/match/Earned"_template, "row/points/full",
              [](const Row& row) { return row.id == "full_of_score"; }},
        Place{"a toast", "prefab/Tips/tips1"_template, ".", isToast}};
    const LearntPlayer player;
    Visit visit{player};
    Panels& panels = visit.game.part<Panels>();
    panels.setScreen(GetParam());
    UIManager::CreateUI(UI_Start);
    visit.game.step();
    const std::vector<Row> rows = rowsOfTexts();
    std::string said;
    for (const Place& place : places) {
        Object* shown = visit.game.part<Templates>().copy(place.where, UIManager::GetUI(UI_Start));
        ASSERT_TRUE(shown) << place.what;
        Label& label = std::string_view(place.label) == "." ? *shown->get<Label>() : shown->at<Label>(place.label);
        // Relative to the root of the template, so the zoom of the screen drops out: a label at
        // 1.2 under a root at 1.5 gives 0.8, and a text 20 high counts as 16.
        const float scale = label.transform().worldScale().y / shown->transform().worldScale().y;
        int seen = 0;
        for (const Language& language : languages) {
            LanguageManager::Instance()->setLanguageType(language.code);
            for (const Row& row : rows) {
                if (!place.shows(row)) continue;
                ++seen;
                // Throws if the table has no column of that name, which ends the test.
                const std::string& text = row.texts.at(std::string(language.name));
                label.setText(text);
                // Read anew for each text, since the drawn size may depend on it. The height is
                // free of the zoom, but the width includes it, because it is compared with the
                // real screen.
                const float size = label.drawnSize() * scale, width = label.textSize().x * scale * panels.zoom();
                if (size < smallest || width > panels.screen().x)
                    said += fmt::format("{}, {}: \"{}\" is {:.1f} high and {:.0f} wide\n", language.tag, place.what,
                                        text, size, width);
            }
        }
        // A filter that matches no row, perhaps after ids were renamed, would otherwise let the
        // place pass unread.
        EXPECT_GT(seen, 0) << place.what;
        shown->destroy();
    }
    EXPECT_EQ(said, "");
}

/// The banner of a learned skill breaks a long text into two lines, but never a word. The boards of rooms cover none.
TEST_P(SpillTest, BannersOfSkillsBreakBetweenWordsAndCanBeReadBesideABoard) {
    const LearntPlayer player;
    Visit visit{player};
    Panels& panels = visit.game.part<Panels>();
    panels.setScreen(GetParam());
    GameConfigs::shared().width = GetParam().x;
    GameConfigs::shared().height = GetParam().y;
    UIManager::CreateUI(UI_Start);
    const auto show = [&](TemplateName name) {
        return visit.game.part<Templates>().copy(name, UIManager::GetUI(UI_Start));
    };
    const Object* timed = show("UIPanels/BattleRankingList/rankTimer"_template);
    const Object* open = show("UIPanels/BattleRankingList/rankExpandMap"_template);
    // Gives both boards time to reach their places before their edges are read.
    visit.wait(1);
    // The left edge of whichever board reaches further in, measured from the middle of the screen.
    const float free = std::min(timed->at<Sprite>("board/rows/row/points/plate").areaOnScreen().min.x,
                                open->at<Sprite>("board").areaOnScreen().min.x);
    std::string said;
    for (const Language& language : languages) {
        LanguageManager::Instance()->setLanguageType(language.code);
        for (const auto& [id, skill] : SkillTables::shared().m_SkillList) {
            Object* banner = show("prefab/Tips/tips"_template);
            TipsController& tip = *banner->get<TipsController>();
            tip.setSkill(id);
            const std::string first = tip.label->text(), rest = tip.label1->text();
            // A first line without a blank isn't judged, as some scripts are written without them,
            // nor is one with a full-width colon. Otherwise a blank must lie at the break: "walk a
            // |little" passes, "walk a lit|tle" doesn't.
            const bool hasBlanks = first.find(' ') != first.npos && first.find("：") == first.npos;
            if (tip.label1->object().isActive() && hasBlanks && !first.ends_with(' ') && !rest.starts_with(' '))
                said += fmt::format("{}: \"{}|{}\"\n", language.tag, first, rest);
            // The banner is taken as centred, so it reaches half its width to the right: 500 at a
            // zoom of 1.5 ends at 375, which is a fault if a board begins at 370.
            if (const float end = tip.label->size().x * panels.zoom() / 2; end > free)
                said += fmt::format("{}: \"{}\" reaches {:.0f}, and boards {:.0f}\n", language.tag, first, end, free);
            banner->destroy();
        }
    }
    EXPECT_EQ(said, "");
}

// A usual, a long and a squarish screen: 16:9, 20:9 and 4:3.
INSTANTIATE_TEST_SUITE_P(Screens, SpillTest, testing::Values(ivec2(1280, 720), ivec2(2400, 1080), ivec2(1024, 768)));

}  // namespace
