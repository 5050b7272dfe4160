/*
 * Shows a fighter or a guardian as a card and starts the attack on him. The two kinds of Combatant
 * are first brought to one Card, so the drawing code needn't tell them apart. showRole stores the
 * territory, the entry and his side, and attackable judges reach from these three. Reach is judged
 * when the card opens, once a second after that, and again at the tap.
 */
#include "app/module/guild/war/RolePanel.h"

#include "app/Registry.h"
#include "app/config/battle/Monster.h"
#include "app/config/table/Tables.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/module/common/players/PlayerHead.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/services/guild/TerritoryWar.h"
#include "engine/scene/Director.h"

namespace game::guild {

namespace {

struct Card {
    std::string name, guild;
    int level = 0;
    IconData head = {};
    std::optional<int> vip = {};
};

Card cardOf(const GuildFighter& player) {
    return {player.nickname, player.groupname, player.level, headOf(player), player.vip};
}

/// One without a row goes by the name of its field.
Card cardOf(const GuildNpc& npc) {
    const auto* monster = ixo.data->find<MonsterRow>(npc.npc_id);
    return {monster ? ixo.string(monster->NAME_ID) : ixo.text(pvpFieldName(npc.field())),
            ixo.text("guildwar.is_guardian"),
            npc.npc_lv,
            {.id = monster ? monster->C_ID : 0, .qua = 0}};
}

}  // namespace

RolePanel::RolePanel() : View("View/Guild/pvp/PvpRolePanel.csb", engine::director().screen()) {
    setName("role");
    click("backdrop", [this] { hideRole(); });
    click("btn_attack", [this] { attack(); });
    // Who is on his way or dead comes within reach without any news from the server.
    every(1, [this] {
        // Runs while the card is hidden too: attackable tests role_ before it dereferences land_,
        // which is null until the first showRole.
        if (attackable()) ex::gray(get("btn_attack"), false);
    });
    hideRole();
}

void RolePanel::showRole(std::shared_ptr<const GuildTerritory> land, Combatant entry,
                         WarSide side) {
    const Card card = std::visit([](const auto& who) { return cardOf(who); }, entry);
    write(*this, "name", card.name);
    write(*this, "guild", card.guild);
    write(*this, "level", ixo.text("guildwar.short_level", card.level));
    write(*this, "lab_hp", formatText("%.2f%%", hpPercent(entry)));
    ex::set(get("hp"), op().percent(hpPercent(entry)));
    common::playerHeadIn(get("head"), card.head, card.vip);

    // These three must be set before the button is greyed, or attackable would judge the previous
    // entry.
    land_ = std::move(land);
    role_ = std::move(entry);
    side_ = side;
    ex::gray(get("btn_attack"), !attackable());
    setVisible(true);
}

void RolePanel::hideRole() {
    role_.reset();
    setVisible(false);
}

void RolePanel::attack() {
    // The entry may have gone out of reach since the button was last drawn, hence the second test.
    // An attack leaves the card open; a refusal shows a tip and closes it.
    if (attackable()) return std::visit([](const auto& who) { war::attack(who); }, *role_);
    ixo.game->showTip(ixo.text("guildwar.out_of_reach"));
    hideRole();
}

}  // namespace game::guild
