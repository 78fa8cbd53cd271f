#pragma once
#include "engine/object/Component.h"
#include "game/net/MessageRecords.h"

/// The offer of a first purchase.
class UIFirstChargePanel : public Component {
public:
    void setDataToPanel(const FirstChargeRewardRecvData& data) { data_ = data; }

private:
    FirstChargeRewardRecvData data_;
};
