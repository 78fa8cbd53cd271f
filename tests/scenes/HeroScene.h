#pragma once
#include "engine/object/World.h"
#include "game/combat/SkillManager.h"
#include "game/core/GameValues.h"
#include "tests/scenes/Scene.h"

/// A scene in which heroes can live: its file has a "Camera", an "Arena" for them and their shots, and a "UI" for their
/// names.
inline GameValues& putHeroScene(Game& game, const std::string& file) {
    putScene(game, file);
    GameValues& scene = *GameValues::Instance();
    scene.UIRoot = game.world().find("UI");
    scene.camera = game.world().find("Camera");
    scene.GameUI = scene.AIObjects = scene.ArrowObjects = game.world().find("Arena");
    SkillManager::Instance()->initCSV();
    return scene;
}
