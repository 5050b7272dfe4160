#pragma once

#include <optional>

#include "app/extension/mvc/View.h"
#include "app/module/guild/war/Combatant.h"

namespace game::guild {

/// The card of somebody in the player's field, with the button that attacks him.
class RolePanel : public View {
public:
    RolePanel();

    void showRole(std::shared_ptr<const GuildTerritory> land, Combatant entry, WarSide side);
    void hideRole();
    /// Null while it is hidden.
    const Combatant* role() const { return role_ ? &*role_ : nullptr; }
    WarSide side() const { return side_; }

private:
    bool attackable() const { return role_ && isRoleAttackable(*land_, *role_, side_); }
    void attack();

    std::shared_ptr<const GuildTerritory> land_;
    std::optional<Combatant> role_;
    WarSide side_ = WarSide::ATTACKERS;
};

}  // namespace game::guild
