#pragma once
#include <gtest/gtest.h>

#include <fstream>

#include "engine/object/Game.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/widget/Panels.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/Touches.h"
#include "engine/widget/controls/Button.h"
#include "tests/Folder.h"

/// A game with one panel, touches on it, and a listener that records the clicks of its buttons.
struct Page : testing::Test {
    struct Ear : Component {};

    Game game;
    Panels& panels = game.part<Panels>();
    Touches& touches = game.part<Touches>();
    Ear& ear = game.world().add<Ear>("ear");
    Panel& panel = game.world().add<Panel>("panel");
    std::string heard;

    /// Puts a template with this content on the panel.
    Object& build(std::string_view content) {
        const Folder folder;
        std::ofstream(folder / "Widget.xml") << content;
        std::vector<Problem> problems;
        const auto made = Template::read(folder / "Widget.xml", problems);
        for (const Problem& problem : problems) ADD_FAILURE() << problem.text();
        return made->copy(game.world(), &panel.object());
    }
    /// A button whose clicks are recorded by its name.
    Button& button(std::string_view name, vec2 at, vec2 size = vec2(100), Object* parent = nullptr) {
        Object& object = (parent ? *parent : panel.object()).addChild(name);
        object.transform().setPosition(vec3(at, 0));
        object.add<Sprite>().setSize(size);
        Button& made = object.add<Button>();
        made.clicked.add(ear, [this](Object& sender) { heard += sender.name() + " "; });
        return made;
    }
    void tap(vec2 at, int finger = 0) {
        for (int i = 0; i < 20; ++i) game.step();  // as long as between two taps that mean two things
        touches.press(finger, at);
        touches.release(finger, at);
    }
    std::string take() { return std::exchange(heard, {}); }
};
