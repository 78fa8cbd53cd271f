/*
 * Checks that things move evenly on a display that is faster than the steps of the game. Display
 * steps the game as Pace demands, finds one tinted thing among the drawn vertices and compares its
 * place in each picture with the line between its last two steps. The test follows a coasting mail
 * list, a running hero and a name label.
 */
#include <gtest/gtest.h>

#include <glm/gtc/packing.hpp>

#include "engine/device/Sticks.h"
#include "engine/draw/world/Camera.h"
#include "engine/draw/world/Scenery.h"
#include "engine/object/Pace.h"
#include "engine/widget/Sprite.h"
#include "game/combat/AIManager.h"
#include "game/hero/look/HpSlider.h"
#include "game/match/Match.h"
#include "tests/unit/ui/FullGame.h"

namespace {

/// A display that shows 144 pictures a second, while the game goes in 60 steps. It follows one thing, which it tells
/// from all others by its colour.
class Display {
public:
    Display(Game& game, Drawable& one) : game_(game) {
        // The tint must be set before the refresh, as place finds only corners drawn in this
        // colour.
        one.setTint(mark);
        refresh();
        now_ = place(0);
        // A first step is needed so that before_ and now_ both hold real places when the pictures
        // begin.
        step();
    }
    /// Between two steps, every picture must show the thing on the straight line between its places there.
    void expectEven(double seconds) {
        constexpr double rate = 144;
        float farthest = 0, way = 0;
        for (int picture = 0; picture < seconds * rate; ++picture) {
            // At 60 steps for 144 pictures, many pictures have no step due and differ only in
            // pace_.back().
            for (int due = pace_.stepsAfter(1 / rate); due > 0; --due) {
                step();
                way += glm::distance(before_, now_);
            }
            // With 0 steps back this is now_, with 1 it is before_. From 100 to 110 pixels, 0.25
            // back gives 107.5.
            const vec2 due = glm::mix(now_, before_, pace_.back());
            farthest = std::max(farthest, glm::distance(place(pace_.back()), due));
        }
        EXPECT_LT(farthest, 1) << "pixels off its way";
        // A thing that stands still would pass the check above, so it must also have covered some
        // distance.
        EXPECT_GT(way, 20) << "pixels: it hardly moves";
    }

private:
    static constexpr Colour mark = Colour::hex(0x123456);
    static constexpr vec2 screen{1280, 720};

    void step() {
        game_.step();
        refresh();
        before_ = std::exchange(now_, place(0));
    }
    void refresh() {
        game_.part<Panels>().refresh();
        game_.world().eachRunning<Camera>([&](Camera& one) { game_.part<Scenery>().refresh(one.view(screen)); });
    }
    /// Where a picture shows it that is so many steps older than the last step.
    vec2 place(float back) const {
        vec2 sum(0);
        float count = 0;
        const auto look = [&](const Batch& batch, const View& view) {
            for (const Vertex& corner : batch.vertices()) {
                if (corner.colour != Batch::pack(mark)) continue;
                // way is the corner's movement in one step, packed as half floats; taking off back
                // times that gives its earlier place.
                const auto& [x, y, z, unused] = corner.way;
                const vec3 way(glm::unpackHalf1x16(x), glm::unpackHalf1x16(y), glm::unpackHalf1x16(z));
                sum += view.toScreen(corner.at - way * back);
                ++count;
            }
        };
        // The camera moves as well, so its view is taken back by the same part of a step. Panels
        // have a flat view without a camera.
        look(game_.part<Scenery>().batch(), game_.part<Scenery>().viewBefore(back));
        for (const Panel* panel : game_.part<Panels>().all())
            panel->visit([&](const Panel& part, int, int) { look(part.batch(), View::flat(screen)); });
        EXPECT_GT(count, 0) << "it cannot be seen";
        return sum / count;
    }

    Game& game_;
    Pace pace_;
    vec2 before_{0}, now_{0};
};

TEST(EvenTest, ARunningHeroItsNameAndACoastingListMoveEvenlyOnAFastDisplay) {
    FullGame full({1280, 720});
    Visit& visit = full.visit;
    {
        SCOPED_TRACE("a row of a list");
        bringMails(manyMails(40, 60));
        UIManager::CreateUI(UI_EmailPanel);
        visit.wait(1);
        const Object& row = *UIManager::GetUI(UI_EmailPanel)->at("emailBg/emailList/ScrowView/mails").children()[4];
        EXPECT_EQ(finger::drag(visit.game, &row, {0, 60}), "");
        Display(visit.game, *row.getInChildren<Label>()).expectEven(0.5);
        UIManager::goHome();
    }
    Match::Instance()->playOffline(eLow, "Fox");
    // Keeps the rivals from walking, so that only the hero's run moves them across the screen.
    AIManager::Instance()->StopAI();
    visit.wait(1);
    const Object& hero = PlayerEvent::own()->object();
    Object &rival = *AIManager::Instance()->m_AIList[0], &other = *AIManager::Instance()->m_AIList[1];
    rival.transform().setPosition(hero.transform().position() + vec3(2, 0, 1));
    HpSliderManager& bars = HpSliderManager::shared();
    const auto run = [&](const char* what, Drawable& part, float side) {
        SCOPED_TRACE(what);
        visit.game.part<Sticks>().lean(Sticks::move, {side, 0.3f});
        Display display(visit.game, part);
        display.expectEven(0.2);
        // side is 1 in the first run, which hides the name, and −1 in the second, which shows it
        // again. The followed part must stay on its way through either change.
        bars.setShown(other, side < 0);  // another name goes or comes
        display.expectEven(0.2);
    };
    run("a running hero", hero.at<Sprite>("pp/figure/lean/rig/body"), 1);
    run("a name that is passed", bars.find(rival)->object().at<Label>("Label_Name"), -1);
}

}  // namespace
