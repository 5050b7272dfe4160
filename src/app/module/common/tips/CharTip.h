#pragma once

#include "app/module/common/tips/BaseTip.h"

namespace game::common {

/// Who a hero or pet is, and how strong if the player has it.
class CharTip : public BaseTip {
public:
    explicit CharTip(TipContent content);

private:
    void sync(const IconData& data) override;
};

}  // namespace game::common
