#include <gtest/gtest.h>

#include "game/core/debug/Debugger.h"
#include "tests/unit/visits/Asker.h"

namespace {

/// In all other tests, too, each reply of the tests' server comes in another form than the one before.
TEST_F(Asker, EachReplyIsUnderstoodInEveryForm) {
    std::string told;  // errors in the log
    Debugger::shared().ifLog = true;
    visit.game.log().listen([&told](Log::Level level, std::string_view line) {
        const bool isOfPanel = line.starts_with("there is no panel");  // does not exist yet
        const bool isOfServer = line.ends_with("status 500");          // a strict one fails now and then
        if (level == Log::Level::error && !isOfPanel && !isOfServer) told.append(line).append("\n");
    });
    server.setForm("compact");
    const auto questions = find();
    const Json forms = server.forms();
    for (const char* kind : {"alike", "poorer"})
        for (const std::string form : forms[kind])
            for (const auto& [way, types] : questions) {
                SCOPED_TRACE(form + ", " + testing::PrintToString(types));
                server.setForm(form);
                const FaultCatcher faults;
                told.clear();
                way();
                EXPECT_EQ(faults.all(), "");
                EXPECT_EQ(kind == std::string_view("alike") ? told : "", "")
                    << "if it was refused because it is answered only once, Asker.h needs a way that renews it";
            }
}

}  // namespace
