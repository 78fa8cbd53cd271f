#include "engine/object/World.h"
#include "game/ui/text/LanguageManager.h"
#include "tests/scenes/Scene.h"

/// Pages that nothing in the game opens yet, but a designer may use: one about the player's data, the sign of a long
/// load, a line of news, and a banner that a warning takes away.
int main(int count, char** arguments) {
    return showScene(count, arguments, [](Game& game) {
        LanguageManager::Instance()->OnStart();
        putScene(game, "pages.xml");
        for (const char* button : {"Btn_DeleteData", "Btn_DontCollect"})  // as in countries whose law requires them
            game.world().find("Page")->at(std::string("data/DataManagentCon/") + button).show();
    });
}
