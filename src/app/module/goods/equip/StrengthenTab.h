#pragma once

#include <vector>

#include "app/model/goods/EquipRecord.h"
#include "app/module/goods/equip/EquipTab.h"

namespace game::equip {

/// The selected piece gains levels for coins, and at its highest level a star for materials.
class StrengthenTab : public EquipTab {
public:
    explicit StrengthenTab(EquipUIController& screen);

    void redraw() override;
    void selectionChanged() override { endFlashes(); }

private:
    void showStarPanel(const EquipRecord& piece);

    void strengthen(bool all);
    void tryStar();
    void raiseStar(int64_t hero, const EquipRecord& piece);
    void change();
    void recommend();
    void share();

    /// The attributes that have grown pop, and sparks fly from the icon.
    void flashGrowth(const EquipRecord& before, const EquipRecord& now);
    void flash(engine::Node& line);
    void endFlashes();
};

}  // namespace game::equip
