#include <imgui.h>

#include <fstream>
#include <numeric>
#include <optional>
#include <thread>

#include "bench/Bench.h"
#include "engine/base/Assets.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/Workshop.h"
#include "engine/draw/text/Font.h"
#include "engine/draw/text/LaidTexts.h"
#include "engine/object/Game.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/store/Store.h"
#include "engine/widget/Label.h"
#include "engine/widget/Panels.h"
#include "engine/widget/layout/Cells.h"
#include "engine/widget/layout/ScrollView.h"
#include "game/boot/Start.h"
#include "game/data/ConditionManager.h"
#include "game/data/UserDataManager.h"
#include "game/liveops/lights/KqLightManager.h"
#include "game/ui/UIManager.h"
#include "tests/Fair.h"
#include "tests/Folder.h"
#include "tests/Gifts.h"
#include "tests/Mails.h"
#include "tests/doubles/ScriptedPhone.h"

namespace {

constexpr int rows = 50;  // of four widgets each

/// Dear ImGui builds everything again in every frame, which is the work that a kept panel saves.
class Peer {
public:
    Peer() {
        ImGui::CreateContext();
        ImGuiIO& io = ImGui::GetIO();
        io.IniFilename = nullptr;
        io.DisplaySize = {1280, 720};
        io.DeltaTime = Game::stepTime;
        unsigned char* pixels = nullptr;
        int width = 0, height = 0;
        io.Fonts->GetTexDataAsRGBA32(&pixels, &width, &height);
    }
    ~Peer() { ImGui::DestroyContext(); }
    Peer(const Peer&) = delete;
    Peer& operator=(const Peer&) = delete;

    void frame() {
        ImGui::NewFrame();
        ImGui::SetNextWindowPos({0, 0});
        ImGui::SetNextWindowSize({1280, 720 * 3});  // high enough that nothing is left out for being off the screen
        ImGui::Begin("page", nullptr, ImGuiWindowFlags_NoScrollbar);
        for (int row = 0; row < rows; ++row) {
            ImGui::PushID(row);
            ImGui::Button("Start the match");
            ImGui::SameLine();
            ImGui::Text("Hero number %d", row);
            ImGui::SameLine();
            ImGui::Checkbox("##on", &on_);
            ImGui::SameLine();
            ImGui::ProgressBar(0.4f, {200, 0});
            ImGui::PopID();
        }
        ImGui::End();
        ImGui::Render();
    }
    static int corners() { return ImGui::GetDrawData()->TotalVtxCount; }

private:
    bool on_ = true;
};

/// One row with the same widgets, as a player sees them.
std::string row(const std::string& y, std::string_view number) {
    return "<object template=\"prefab/widgets/Button\" position=\"-400 " + y +
           "\"><at path=\"text\"><label text=\"Start the match\"/></at></object>" +
           "<label name=\"hero\" position=\"-100 " + y + "\" text=\"Hero number " + std::string(number) + "\"/>" +
           "<object template=\"prefab/widgets/Toggle\" position=\"100 " + y + "\"><toggle on=\"yes\"/></object>" +
           "<object template=\"prefab/widgets/ProgressBar\" position=\"400 " + y +
           "\"><slider value=\"0.4\"/></object>";
}

std::string page() {
    std::string text = "<object name=\"Page\"><panel/>";
    for (int i = 0; i < rows; ++i) text += row(std::to_string(340 - i * 14), std::to_string(i));
    return text + "</object>";
}

/// A game that has already shown a lobby with at least a button, but nothing else of what is opened now.
struct Opening {
    Game game;
    Panels& panels = game.part<Panels>();
    std::unique_ptr<Template> page;
    Object* shown = nullptr;

    Opening() {
        game.part<Atlas>();
        Object& lobby = game.world().add<Panel>("lobby").object();
        game.part<Templates>().copy("prefab/widgets/Button"_template, &lobby)->at<Label>("text").setText("Play");
        panels.refresh();
        lobby.destroy();
        game.step();
    }
    void open(const std::filesystem::path& file) {
        std::vector<Problem> problems;
        if (!page) page = Template::read(file, problems);
        for (const Problem& problem : problems) fault(problem.text());
        shown = &page->copy(game.world());
        panels.refresh();
    }
    void close() {
        shown->destroy();
        game.step();
    }
    std::size_t corners() { return panels.all().front()->batch().vertices().size(); }
};

/// The least time in which a page opened for the first time. The machine is not always equally fast, so whatever is
/// compared with this takes turns with it.
class FirstOpening {
public:
    explicit FirstOpening(std::filesystem::path page) : page_(std::move(page)) {}
    void measure() {
        Opening opening;
        seconds_ = std::min(seconds_, Bench::seconds([&] { opening.open(page_); }));
    }
    double seconds() const { return seconds_; }

private:
    std::filesystem::path page_;
    double seconds_ = std::numeric_limits<double>::infinity();
};

/// The longest frame while a list with that many rows opens.
double longestOfList(const std::filesystem::path& folder, std::size_t count) {
    Opening opening;
    Game& game = opening.game;
    game.part<Assets>().alsoLookIn(folder);
    double longest = 0;
    Cells* cells = nullptr;
    const auto frame = [&](const std::function<void()>& what) {
        longest = std::max(longest, Bench::seconds([&] {
                               what();
                               game.step();
                               opening.panels.refresh();
                           }));
    };
    frame([&] {
        cells = &game.part<Templates>().copy("List"_template)->at<Cells>("rows");
        std::vector<std::string> names;
        for (std::size_t i = 0; i < count; ++i) names.push_back("Hero number " + std::to_string(i));
        cells->show(names, [](Object& cell, const std::string& name) { cell.at<Label>("hero").setText(name); });
    });
    while (!cells->isWhole()) frame([] {});
    return cells->object().children().size() == count ? longest : std::numeric_limits<double>::infinity();
}

/// A player's game in the lobby, running as on a display.
class Visitor {
public:
    Visitor() {
        Store(player_ / "store.db").setInt("guide", 1);
        ScriptedPhone::in(game_);
        startGame(game_, player_.path());
        game_.part<Panels>().setHurried(true);
        while (game_.world().sceneName() != "Main") frame();
        for (int i = 0; i < Game::stepsPerSecond; ++i) frame();
    }
    /// Opens a panel. For each of the frames that this takes, keeps the shortest time of all runs.
    void open(UIType panel, std::vector<double>& frames) {
        for (std::size_t i = 0; i < frames.size(); ++i) {
            const double taken = Bench::seconds([&] {
                if (i == 0) UIManager::CreateUI(panel);
                frame();
            });
            frames[i] = std::min(frames[i], taken);
            std::this_thread::sleep_for(std::chrono::duration<double>(Game::stepTime - taken));
        }
    }
    /// Whether everything in a panel is visible by now.
    bool sees(UIType panel) {
        const Object* shown = UIManager::GetUI(panel);
        return shown && !shown->get<Panel>()->isEmpty() && !game_.part<Workshop>().isBusy();
    }
    void frame() {
        game_.step();
        game_.part<Panels>().refresh();
        game_.part<Pages>().takeUploads();  // as the graphics card does
    }

private:
    const Folder player_;
    Game game_;
};

void ownAllHeroes() {
    for (const SkinItemConfig& hero : ConditionManager::Instance()->getSkinConfigItem())
        profile().setUnlockSkinId(hero.id, true);
}

/// Panels that open with a lot of content, each with what the lobby needs before.
constexpr struct {
    const char* name;
    UIType panel;
    void (*prepare)();
} large[]{
    {"that of the opening shop, to the same", UI_ChooseSkinPanel, [] {}},
    {"that of Christmas with its boxes, to the same", UI_ChristmasPanel, openGifts},
    {"that of the egg machine, to the same", UI_ActivityEggPanel, openFair},
    {"that of choosing among all heroes, to the same", UI_QualifyingSelect, ownAllHeroes},
    {"that of the festivals' shop, to the same", UI_DoubleDenierPanel, openFair},
    {"that of a mailbox of 200 mails, to the same", UI_EmailPanel, [] { bringMails(manyMails(200)); }},
};

/// The longest frame while one of them opens, to the first opening. The machine is noisy, so of five runs, the fastest
/// time of each frame counts.
double longestOf(Bench& bench, UIType panel, void (*prepare)(), FirstOpening first) {
    std::vector<double> frames(40, std::numeric_limits<double>::infinity());
    for (int run = 0; run < 5; ++run) {
        first.measure();
        Visitor player;
        prepare();
        for (int i = 0; i < Game::stepsPerSecond; ++i) player.frame();  // until the lobby shows their buttons
        player.open(panel, frames);
        bench.require(player.sees(panel), "a panel that is whole");
    }
    return std::ranges::max(frames) / first.seconds();
}

/// What it costs to open the choice among all heroes, until the last one is there, to the first opening; both divided
/// by the number of their widgets.
double costOfHero(Bench& bench, FirstOpening first) {
    constexpr std::size_t idle = 40;
    std::vector<double> frames(120, std::numeric_limits<double>::infinity());
    std::size_t widgets = 0;
    for (int run = 0; run < 5; ++run) {
        first.measure();
        Visitor player;
        ownAllHeroes();
        for (int i = 0; i < Game::stepsPerSecond; ++i) player.frame();
        player.open(UI_QualifyingSelect, frames);
        const Object* panel = UIManager::GetUI(UI_QualifyingSelect);
        bench.require(panel->at<Cells>("heroes/view/list").isWhole(), "all heroes");
        widgets = panel->allInChildren<Widget>().size();
    }
    const std::span later = std::span(frames).last(idle), opening = std::span(frames).first(frames.size() - idle);
    const double usual = std::accumulate(later.begin(), later.end(), 0.0) / idle;
    const double all =
        std::accumulate(opening.begin(), opening.end(), 0.0) - usual * static_cast<double>(opening.size());
    return all / static_cast<double>(widgets) / (first.seconds() / (rows * 4));
}

/// Before a mailbox opens, its mails are read in one frame and saved in the next. Returns the longer time.
double longestOfMails() {
    Visitor player;
    const std::string mails = manyMails(200);
    LocalEmailManager::Instance()->after(0, [&mails] { bringMails(mails); });
    const auto frame = [&player] { return Bench::seconds([&player] { player.frame(); }); };
    const double reading = frame(), writing = frame();
    return std::max(reading, writing);
}

/// Scrolls through a long list, and checks that no text is laid out again.
void scrollThrough(Bench& bench, UIType panel, void (*prepare)(), std::string_view list) {
    Visitor player;
    prepare();
    UIManager::CreateUI(panel);
    for (int i = 0; i < Game::stepsPerSecond || !player.sees(panel); ++i) player.frame();
    ScrollView& view = UIManager::GetUI(panel)->at<ScrollView>(list);
    const LaidTexts& texts = Game::current().part<LaidTexts>();
    const std::uint64_t laid = texts.laid();
    for (int i = 0; i <= Game::stepsPerSecond; ++i) {
        view.setScrolled({0, static_cast<float>(i) / Game::stepsPerSecond});
        player.frame();
    }
    bench.require(texts.laid() == laid, "scrolling rebuilds no text");
}

/// Compares the egg machine with blinking bulbs to the same one with still bulbs. The bulbs are in panels of their own,
/// so that texts are not drawn again with them.
void benchEggMachine(Bench& bench) {
    constexpr int blink = Game::stepsPerSecond / 2;
    Visitor player;
    openFair();
    UIManager::CreateUI(UI_ActivityEggPanel);
    for (int i = 0; i < 4 * blink || !player.sees(UI_ActivityEggPanel); ++i) player.frame();
    KqLightManager& lights = *KqLightManager::instance();
    const auto play = [&](bool blinks) {
        lights.runEffect = blinks;
        for (int i = 0; i < blink; ++i) player.frame();
    };
    std::map<const Panel*, std::uint32_t> texts;
    for (const Label* label : UIManager::GetUI(UI_ActivityEggPanel)->allInChildren<Label>())
        if (const Panel* panel = label->object().getInParents<Panel>(); label->isRunning())
            texts[panel] = panel->batch().revision();
    const std::uint32_t before = lights.object().get<Panel>()->batch().revision();
    bench.compare(
        "the egg machine with its bulbs blinking, to still ones", 1.5, [&] { play(true); }, [&] { play(false); });
    bench.require(lights.object().get<Panel>()->batch().revision() > before + 100, "bulbs that blink");
    for (const auto& [panel, revision] : texts)
        bench.require(panel->batch().revision() == revision, "no text made anew in " + panel->object().path());
}

}  // namespace

void benchWidget(Bench& bench) {
    const Folder folder;
    const auto file = folder / "Page.xml";
    std::ofstream(file) << page();
    Peer peer;
    const auto theirs = [&peer] { peer.frame(); };
    for (int i = 0; i < 10; ++i) peer.frame();
    bench.require(Peer::corners() > rows * 4 * 20, "a peer that draws every widget");

    std::optional<Opening> fresh;
    bench.compare(
        "opening a panel for the first time, to ImGui", 25, [&] { fresh->open(file); }, theirs, 21,
        [&] { fresh.reset(), fresh.emplace(); });
    bench.compare(
        "opening it again", 7, [&] { fresh->open(file); }, theirs, 201, [&] { fresh->close(); });
    bench.require(fresh->corners() > rows * 4 * 20, "an open panel with every widget");

    std::ofstream(folder / "Row.xml") << "<object name=\"Row\">" + row("0", "0") + "</object>";
    std::ofstream(folder / "List.xml")
        << "<object name=\"List\"><panel clip=\"0 0 1200 700\"/><scrollView/><object name=\"rows\" position=\"0 320\">"
           "<grid cell=\"0 50\" columns=\"1\"/><cells of=\"Row\"/></object></object>";
    FirstOpening first(file);
    double longest = std::numeric_limits<double>::infinity(), mails = longest;
    for (int run = 0; run < 5; ++run) {
        first.measure();
        longest = std::min(longest, longestOfList(folder.path(), 200));
        mails = std::min(mails, longestOfMails());
    }
    bench.report("the longest frame of a list of 200 rows, to that first opening", longest / first.seconds(), 2);
    bench.report("that of 200 mails that arrive, to the same", mails / first.seconds(), 2);
    for (const auto& [name, panel, prepare] : large)
        bench.report(name, longestOf(bench, panel, prepare, FirstOpening(file)), 2);
    bench.report("a widget of all heroes to choose from, to one of that page", costOfHero(bench, FirstOpening(file)),
                 1);
    scrollThrough(bench, UI_QualifyingSelect, ownAllHeroes, "heroes/view");
    scrollThrough(
        bench, UI_ChooseSkinPanel, [] {}, "cards/NormalScroll");
    scrollThrough(
        bench, UI_EmailPanel, [] { bringMails(manyMails(200)); }, "emailBg/emailList/ScrowView");

    const std::uint32_t filled = fresh->panels.all().front()->batch().revision();
    const auto frame = [&] {
        fresh->game.step();
        fresh->panels.refresh();
    };
    bench.compare("a step of the game with it open and unchanged", 0.1, frame, theirs, 1001);
    bench.require(fresh->panels.all().front()->batch().revision() == filled, "nothing rebuilt");
    fresh.reset();
    benchEggMachine(bench);
}
