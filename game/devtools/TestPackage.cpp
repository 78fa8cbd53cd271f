/*
 * Compares a set of debug and analytics settings with their release values once, when the
 * component begins, and lists the deviations on a label. Some values are read live from shared
 * objects, the others are the component's own fields as entered in the scene. If nothing deviates,
 * the label's object is hidden.
 */
#include "engine/object/World.h"
#include "engine/widget/Label.h"
#include "game/core/Settings.h"
#include "game/core/debug/Debugger.h"
#include "game/platform/KqTK.h"

namespace {

/// A final check before a release: lists all settings that developers have left on. Values that it cannot check itself
/// are set where it is placed in a scene.
class TestPackage final : public Component {
public:
    static auto fields() {
        using Me = TestPackage;
        return Fields{field("testPackage", &Me::testPackage),
                      field("debuggerIfLog", &Me::debuggerIfLog),
                      field("kqlogLogAnalytics", &Me::kqlogLogAnalytics),
                      field("kqDebugTestTrue", &Me::kqDebugTestTrue),
                      field("USE_TEST_CDN_URL", &Me::USE_TEST_CDN_URL),
                      field("KqTkUseAnalytics", &Me::KqTkUseAnalytics),
                      field("KqDebugTEST_CAN_CREATE_NEW_ID", &Me::KqDebugTEST_CAN_CREATE_NEW_ID)};
    }
    void onBegin() override;

private:
    Ref<Label> testPackage;
    bool debuggerIfLog = false, kqDebugTestTrue = false;  // the expected values
    // onBegin judges these four by the entered value alone, so they have to be kept in step with
    // the real settings by hand.
    bool kqlogLogAnalytics = false, USE_TEST_CDN_URL = false, KqTkUseAnalytics = true,
         KqDebugTEST_CAN_CREATE_NEW_ID = false;
};

const Registered<TestPackage> registered{"TestPackage"};

void TestPackage::onBegin() {
    const std::string varnoKey = Settings::shared().text("analytics release app");
    // In each pair true means wrong, so a setting that must be on is negated, as KqTkUseAnalytics
    // is.
    const std::pair<bool, std::string_view> checks[]{
        {KqTK::TK_KEY() != varnoKey, "统计帐号不对"},
        {game().world().find("Reporter") != nullptr, "reporter没删除"},
        {Debugger::shared().ifLog != debuggerIfLog, "debuggeriflog没关"},
        {kqlogLogAnalytics, "统计日志没关"},
        {KqDebug::shared().TEST_TRUE != kqDebugTestTrue, "kqDebugTEST_TRUE没关"},
        {USE_TEST_CDN_URL, "kqdebug.USE_TEST_CDN_URL 测试cdnURL 开关没关"},
        {!KqTkUseAnalytics, "统计事件没开"},
        {KqDebugTEST_CAN_CREATE_NEW_ID, "KqDebugTEST_CAN_CREATE_NEW_ID没关"}};
    std::string wrong;
    for (const auto& [isWrong, what] : checks)
        if (isWrong) wrong.append("有错:").append(what).append("\n");
    // Appends to the label's text, so a heading entered in the scene stays above the list.
    testPackage->setText(testPackage->text() + wrong);
    testPackage->object().setActive(!wrong.empty());
}

}  // namespace
