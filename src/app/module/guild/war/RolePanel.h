#pragma once

#include <optional>

#include "app/extension/mvc/View.h"
#include "app/module/guild/war/Combatant.h"

namespace game::guild {

/// The card of somebody in the player's field, with the button that attacks him.
class RolePanel : public View {
public:
    RolePanel();

    /// `side` is true for one of the defenders.
    void showRole(std::shared_ptr<const GuildTerritory> land, Combatant entry, bool side);
    void hideRole();
    /// Null while it is hidden.
    const Combatant* role() const { return role_ ? &*role_ : nullptr; }
    bool side() const { return side_; }

private:
    bool attackable() const { return role_ && isRoleAttackable(*land_, *role_, side_); }
    void attack();

    std::shared_ptr<const GuildTerritory> land_;
    std::optional<Combatant> role_;
    bool side_ = false;
};

}  // namespace game::guild
