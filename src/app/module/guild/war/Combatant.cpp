/*
 * Builds the line-ups of both sides and answers questions about single entries: whether two are
 * the same, how much life is left, who can be attacked. Results come from the arguments, the clock
 * and the constants, and nothing is kept between calls. The test for a gate rests on the line-up
 * of its field and on the test for defenders.
 */
#include "app/module/guild/war/Combatant.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/Const.h"
#include "app/config/table/Tables.h"
#include "app/module/guild/GuildHelpers.h"

namespace game::guild {

namespace {

// Others keep their order: A, B, player, C becomes player, A, B, C. The two spare places are for
// the guardian and the gate that defendersIn appends.
std::vector<Combatant> playerFirst(const std::vector<GuildFighter>& fighters) {
    std::vector<Combatant> list;
    list.reserve(fighters.size() + 2);
    for (const GuildFighter& fighter : fighters)
        list.insert(isPlayer(fighter.username) ? list.begin() : list.end(), fighter);
    return list;
}

}  // namespace

std::vector<Combatant> defendersIn(const GuildTerritory& land, PvpField field) {
    std::vector<Combatant> list = playerFirst(land.def_role_list);
    // An npc_id of 0 means that the field has none. A fallen guardian drops out here, while a
    // destroyed gate stays listed.
    if (const GuildNpc guardian = land.guides(field); guardian.npc_id && !guardian.destroyed())
        list.emplace_back(guardian);
    if (const GuildNpc gate = land.gates(field); gate.npc_id) list.emplace_back(gate);
    return list;
}

std::vector<Combatant> attackersIn(const GuildTerritory& land) {
    return playerFirst(land.atk_role_list);
}

bool isSame(const Combatant& one, const Combatant& other) {
    // Without this test std::get below would throw for a fighter compared with an NPC.
    if (one.index() != other.index()) return false;
    if (const auto* npc = std::get_if<GuildNpc>(&one))
        return npc->npc_id == std::get<GuildNpc>(other).npc_id;
    return std::get<GuildFighter>(one).username == std::get<GuildFighter>(other).username;
}

double hpPercent(const Combatant& entry) {
    // The conversion to double comes before the division, so 1 of 3 gives 33.3 and not 0. Life
    // below zero ends as 0 through the max.
    const auto percent = [](const auto& who) {
        return who.max_hp > 0 ? 100 * double(who.cur_hp) / double(who.max_hp) : 100;
    };
    return std::max(std::visit(percent, entry), 0.0);
}

LocalTime arrivalOf(const GuildFighter& fighter) {
    return fighter.enter_time + ixo.data->constants().GH_PVP_MOVETIME;
}

bool isValidDefenser(const Combatant& entry) {
    if (const auto* npc = std::get_if<GuildNpc>(&entry)) return !npc->isGate() && !npc->destroyed();
    const auto& fighter = std::get<GuildFighter>(entry);
    // The later of the two times counts: arrival at 100 and revival at 130 make him valid from
    // 130.
    return ixo.time->nowtime() >= std::max(arrivalOf(fighter), fighter.revive_time);
}

bool isRoleAttackable(const GuildTerritory& land, const Combatant& entry, WarSide side) {
    if (land.side == side) return false;
    const auto* npc = std::get_if<GuildNpc>(&entry);
    if (!npc || !npc->isGate()) return isValidDefenser(entry);
    // The gate is itself in this list but doesn't block itself, because isValidDefenser is false
    // for gates.
    return !npc->destroyed() &&
           std::ranges::none_of(defendersIn(land, npc->field()), isValidDefenser);
}

}  // namespace game::guild
