#include <imgui.h>

#include <fstream>
#include <optional>

#include "bench/Bench.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/Font.h"
#include "engine/object/Game.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/widget/Panels.h"
#include "tests/Folder.h"

namespace {

constexpr int rows = 50;  // of four widgets each

/// Dear ImGui makes everything anew in every frame, which is the work that a kept panel saves.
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
        ImGui::SetNextWindowSize({1280, 720 * 3});  // nothing is left out because it cannot be seen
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

/// The same widgets, as a player sees them.
std::string page() {
    std::string text = "<object name=\"Page\"><panel/>";
    for (int row = 0; row < rows; ++row) {
        const std::string y = std::to_string(340 - row * 14);
        text += "<object template=\"prefab/widgets/Button\" position=\"-400 " + y +
                "\"><at path=\"text\"><label text=\"Start the match\"/></at></object>" +
                "<label name=\"hero\" position=\"-100 " + y + "\" text=\"Hero number " + std::to_string(row) + "\"/>" +
                "<object template=\"prefab/widgets/Toggle\" position=\"100 " + y + "\"><toggle on=\"yes\"/></object>" +
                "<object template=\"prefab/widgets/ProgressBar\" position=\"400 " + y +
                "\"><slider value=\"0.4\"/></object>";
    }
    return text + "</object>";
}

/// A game that has its pictures, but never showed a letter or read a template.
struct Opening {
    Game game;
    Panels& panels = game.part<Panels>();
    std::unique_ptr<Template> page;
    Object* shown = nullptr;

    Opening() {
        game.part<Atlas>();
        game.part<Fonts>();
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
        "opening a panel for the first time, to ImGui", 50, [&] { fresh->open(file); }, theirs, 21,
        [&] { fresh.reset(), fresh.emplace(); });
    bench.compare(
        "opening it again", 10, [&] { fresh->open(file); }, theirs, 201, [&] { fresh->close(); });
    bench.require(fresh->corners() > rows * 4 * 20, "an open panel with every widget");

    const std::uint32_t filled = fresh->panels.all().front()->batch().revision();
    const auto frame = [&] {
        fresh->game.step();
        fresh->panels.refresh();
    };
    bench.compare("a step of the game with it open and unchanged", 0.1, frame, theirs, 1001);
    bench.require(fresh->panels.all().front()->batch().revision() == filled, "nothing rebuilt");
}
