#pragma once

#include "app/config/Const.h"
#include "app/module/common/lists/CellList.h"
#include "app/module/heroes/character/foster/GrowthPanel.h"

namespace game::character {

/// What a hero needs for the rebirth, and the button that begins it.
class PrepareView : public GrowthPanel {
public:
    explicit PrepareView(Controller& host);

private:
    void fill() override;
    void fillNeed(View& row, const RebirthNeed& need) const;
    /// What the player is told while the rebirth can't be had; else empty.
    std::string obstacle() const;
    void reincarnate();

    common::CellList<RebirthNeed>* needs_;
};

}  // namespace game::character
