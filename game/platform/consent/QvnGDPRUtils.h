#pragma once
#include <functional>
#include <string_view>

#include "engine/object/Component.h"

/// Asks players for their consent where the law wants it. No country is known to: nothing is asked, and the settings
/// hide what belongs to it.
class QvnGDPRUtils : public Component {
public:
    static constexpr const char* gameObjectName = "QvnGDPRUtils";

    static QvnGDPRUtils* Instance();
    /// Makes the one instance, if there is none.
    static void Initialize();

    std::function<void(bool)> onAgreeCallBack;

    void onCreate() override;
    void Init() {}
    static bool checkIsGDPREnforcedCountry() { return false; }
    static bool checkIfGDPRAgreedPolicyUpdates() { return false; }
    static bool checkIfGDPRAgreedAdStayInformed() { return false; }
    static void setGDPRAgreedAdStayInformed(bool) {}
    static void showGDPRDialog(std::string_view) {}
    void onGDPRAgree(bool) {}
};
