#include "game/platform/consent/QvnGDPRUtils.h"

namespace {

/// What the game tells players about their data. They can have it deleted, or not collected, only where the law
/// requires it.
class DataPages final : public Component {
public:
    static auto fields() {
        return Fields{child("DataManagentCon/Btn_DeleteData", &DataPages::delete_),
                      child("DataManagentCon/Btn_DontCollect", &DataPages::dontCollect_)};
    }
    void onCreate() override {
        for (const Ref<Object>& wish : {delete_, dontCollect_})
            wish->setActive(QvnGDPRUtils::checkIsGDPREnforcedCountry());
    }

private:
    Ref<Object> delete_, dontCollect_;
};

const Registered<DataPages> registered{"DataPages"};

}  // namespace
