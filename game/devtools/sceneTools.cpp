// Tools that developers place in scenes of their own to examine things there.

#include "engine/device/Keys.h"
#include "engine/motion/Clips.h"
#include "engine/widget/Label.h"
#include "game/core/debug/ToolBox.h"
#include "game/devtools/tell.h"

namespace {

/// Plays the animation clips of a figure.
struct KqBossModel final : ToolBox<KqBossModel> {
    static Fields fields() {
        return Fields{ToolBox::fields(), field("aniString", &KqBossModel::aniString),
                      field("char01", &KqBossModel::char01)};
    }
    static std::span<const Tool> tools();

    // play and crossfadeAni use the clip entered here; "stand1" is only the start value.
    ClipName aniString = "stand1"_clip;
    Ref<Clips> char01;
};

std::span<const KqBossModel::Tool> KqBossModel::tools() {
    static constexpr Tool all[]{{"playAni", [](auto& own) { own.char01->play(own.aniString); }},
                                {"crossfadeAni", [](auto& own) { own.char01->crossFade(own.aniString, 0.1f); }},
                                {"showCurAni",
                                 [](auto& own) {
                                     // Asks first whether anything is playing, then whether it is
                                     // the clip "attack", whatever aniString holds.
                                     tell(" is playing" + written(own.char01->isPlaying()));
                                     tell("是不是攻击" + written(own.char01->isPlaying("attack"_clip)));
                                 },
                                 true}};
    return all;
}

/// Moves its object with the keyboard.
struct TestMove final : Component {
    static auto fields() { return Fields{field("speed", &TestMove::speed)}; }
    float speed = 5;

    void onFrame() override {
        // The keys move along fixed axes, whichever way the object faces. No entry has a y, so the
        // height stays the same.
        constexpr std::pair<Key, vec3> ways[]{
            {Key::a, {-1, 0, 0}}, {Key::d, {1, 0, 0}}, {Key::w, {0, 0, 1}}, {Key::s, {0, 0, -1}}};
        // Held keys add up: a and d cancel each other, while a and w give (-1, 0, 1), about 1.41
        // times the pace of one key.
        vec3 way{0};
        for (const auto& [key, side] : ways)
            if (game().part<Keys>().isHeld(key)) way += side;
        // The step time makes speed a rate: at 5 and a step of 0.02, one held key moves the object
        // by 0.1.
        transform().setPosition(transform().position() + way * speed * Game::stepTime);
    }
};

/// A panel that shows a line of text and can be closed.
struct TestPanelManager final : Component {
    static auto fields() { return Fields{field("label", &TestPanelManager::label)}; }
    static auto actions() { return Actions{action("OnCloseButton", &TestPanelManager::OnCloseButton)}; }
    Ref<Label> label;

    // Replaces the line shown before.
    void Log(std::string_view text) { label->setText(text); }
    // Destroys the whole object instead of hiding it, so a new panel has to be made to show text
    // again.
    void OnCloseButton() { object().destroy(); }
};

const Registered<KqBossModel> registeredModel{"KqBossModel"};
const Registered<TestMove> registeredMove{"TestMove"};
const Registered<TestPanelManager> registeredPanel{"TestPanelManager"};

}  // namespace
