#pragma once
#include <functional>
#include <string_view>

#include "engine/object/Component.h"

/// Asks players for their consent where the law requires it. No country is currently listed, so nothing is asked and
/// the settings hide the related options.
class QvnGDPRUtils : public Component {
public:
    static constexpr const char* gameObjectName = "QvnGDPRUtils";

    static QvnGDPRUtils* Instance();
    /// Creates the only instance if there is none yet.
    static void Initialize();

    std::function<void(bool)> onAgreeCallBack;

    void onCreate() override;
    void Init() {}
    static bool checkIsGDPREnforcedCountry() { return false; }

    // Kept for others: the game itself calls none of these
    static bool checkIfGDPRAgreedPolicyUpdates() { return false; }
    static bool checkIfGDPRAgreedAdStayInformed() { return false; }
    static void setGDPRAgreedAdStayInformed(bool) {}
    static void showGDPRDialog(std::string_view) {}
    void onGDPRAgree(bool) {}
};
