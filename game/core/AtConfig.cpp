/*
 * Keeps one list of readers, which each AtConfig joins when it is constructed, and passes a
 * configuration to them in that order.
 */
#include "game/core/AtConfig.h"

#include "engine/object/Game.h"

/// Filled while the program starts.
static auto& readers() {
    // Made on first use, so constants in other source files can join however early they are
    // constructed.
    static std::vector<std::function<void(const Json&)>> all;
    return all;
}

AtConfig::AtConfig(std::function<void(const Json&)> take) { readers().push_back(std::move(take)); }

void AtConfig::handOn(const Json& configuration) {
    for (const auto& take : readers()) take(configuration);
}

void AtConfig::tellUnfit(const record::Missed& missed) {
    for (const auto name : missed.unfit) Game::current().log().error("configuration: unusable " + std::string(name));
}
