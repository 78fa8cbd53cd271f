#include "engine/object/World.h"
#include "engine/widget/Sprite.h"
#include "tests/scenes/Scene.h"

/// `scene-arena night.png 1 1280x720 Night` also shows the hidden object of that name.
int main(int count, char** arguments) {
    return showScene(std::min(count, 4), arguments, [&](Game& game) {
        putScene(game, "arena.xml");
        if (count > 4)
            if (Object* hidden = game.world().find(arguments[4])) hidden->show();
        // Food all over the place.
        Random chance(7);
        for (int i = 0; i < 90; ++i) {
            Object& food = game.world().addObject("food");
            food.transform().setPosition({chance.real(-9, 9), 0, chance.real(-6, 8)});
            Sprite& gem = food.add<Sprite>();
            gem.setPicture(i % 5 ? "gem"_picture : "heart"_picture);
            gem.setSize(vec2(0.42f));
            gem.setPivot({0.5f, 0.1f});
            gem.setStands(true);
        }
    });
}
