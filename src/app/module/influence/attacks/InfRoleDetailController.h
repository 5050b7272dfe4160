#pragma once

#include "app/module/influence/InfluenceHelpers.h"
#include "app/module/influence/Options.h"

namespace game::influence {

/// Another player of the war: his team, his ore and what an attack on his base would bring.
class InfRoleDetailController : public WarPopup {
    void viewDidLoad() override;
    void init() override;
    void tick() override;

    const RoleDetailOptions& role() const { return arguments(INF_ROLE_DETAIL); }
    bool isRival() const;
    void showPlayer();
    void showAttack();
    /// From an attack, but not from the purchase of one.
    bool isProtected() const;
    void attack();
};

}  // namespace game::influence
