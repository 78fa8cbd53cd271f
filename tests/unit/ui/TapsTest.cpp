#include <gtest/gtest.h>

#include "engine/widget/controls/TouchArea.h"
#include "game/match/Match.h"
#include "tests/unit/ui/FullGame.h"

namespace {

/// What is drawn on a button but not to be tapped, and the amounts beside a "+", which may take taps on them.
constexpr std::array exceptions{
    "/redot", "/light", "/lid", "/tips/", "buy/title", "home_gold/text", "home_diamond/text", "Tips/tips1"};

/// Compares what is drawn with what takes taps.
class Taps {
public:
    explicit Taps(Panels& panels) : panels_(panels), seen_(seenWidgets()) {
        const auto cover = std::ranges::find(seen_.rbegin(), seen_.rend(), "cover", &Seen::kind);
        seen_.erase(seen_.begin(), cover.base());  // a dialog keeps taps from what is behind it
    }
    /// Where a button is drawn, a tap must press it, or another that is drawn there. Where only a text is drawn, it
    /// must press nothing. Otherwise this tells where that tap goes.
    std::string fault(const Seen& seen) const {
        constexpr float fingertip = 60;  // nobody aims at anything smaller
        const bool isText = !seen.text.empty(), isOnButton = presses(seen.object->getInParents<TouchArea>());
        const vec2 size = seen.area.size();
        if (!(isText || isOnButton) || std::max(size.x, size.y) < fingertip * panels_.zoom()) return "";
        const float high = isText ? 0 : 0.4f;  // the box of a text is higher than its letters
        for (const vec2 part : {vec2(0), vec2(-0.4f, 0), vec2(0.4f, 0), vec2(0, -high), vec2(0, high)}) {
            const vec2 at = seen.area.centre() + size * part;
            if (!Rect::around(vec2(0), panels_.screen()).contains(at)) continue;
            const TouchArea* hit = panels_.at(at);
            if (presses(hit) ? !isDrawn(*hit, at) : isOnButton) return presses(hit) ? hit->object().path() : "nothing";
        }
        return "";
    }
    const std::vector<Seen>& seen() const { return seen_; }

private:
    static bool presses(const TouchArea* area) { return area && area->clicks(); }
    bool isDrawn(const TouchArea& button, vec2 at) const {
        return std::ranges::any_of(seen_, [&](const Seen& one) {
            return one.area.contains(at) && one.object->getInParents<TouchArea>() == &button;
        });
    }

    Panels& panels_;
    std::vector<Seen> seen_;
};

struct TapsTest : testing::TestWithParam<ivec2> {};

TEST_P(TapsTest, AButtonTakesTapsWhereItIsDrawn) {
    FullGame full(GetParam());
    Panels& panels = full.visit.game.part<Panels>();
    full.browse([&](const std::string& page) {
        const Taps taps(panels);
        for (const Seen& seen : taps.seen()) {
            const std::string name = seen.object->path();
            const auto isPartOfName = [&](const char* part) { return name.find(part) != name.npos; };
            if (std::ranges::any_of(exceptions, isPartOfName)) continue;
            const std::string fault = taps.fault(seen);
            if (!fault.empty()) ADD_FAILURE() << page << ": a tap on " << name << " presses " << fault;
        }
    });
    // Thumbs drift while their owner watches the fight.
    Match::Instance()->playOffline(eLow, "Fox");
    full.visit.wait(0.5);
    for (const auto& [stick, side] : {std::pair("move", -0.3f), {"aim", 0.3f}})
        for (const float high : {-0.45f, 0.0f, 0.2f}) {
            const TouchArea* hit = panels.at(vec2(GetParam()) * vec2(side, high));
            EXPECT_EQ(hit ? hit->object().name() : "nothing", stick) << "at the height " << high;
        }
}

INSTANTIATE_TEST_SUITE_P(Screens, TapsTest, testing::Values(ivec2(1280, 720), ivec2(2400, 1080), ivec2(1024, 768)));

}  // namespace
