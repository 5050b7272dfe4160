/*
 * Looks up the gates, guardians and fighters of a territory at war. One table ties each field to
 * its name and NPC ids: lookups by field index it, and the lookup from an NPC searches it.
 * Fighters stand in two lists, and a fighter's guild decides which one an insertion or removal
 * touches.
 */
#include "app/model/guild/GuildTerritory.h"

#include <algorithm>

namespace game {

namespace {

struct Field {
    PvpField field;
    TextName name;
    int64_t gate = 0, guardian = 0;
};
// The rows keep the order of PvpField, whose values index them: BASE is 4 and reads the fifth row.
constexpr Field FIELDS[] = {
    {PvpField::NONE},
    {PvpField::REVIVE, "guildwar.field_resting_place"},
    {PvpField::FRONT, "guildwar.field_south_gate", PVP_NPC_FRONT_GATE, PVP_NPC_FRONT},
    {PvpField::BACK, "guildwar.field_north_gate", PVP_NPC_BACK_GATE, PVP_NPC_BACK},
    {PvpField::BASE, "guildwar.field_heart", PVP_NPC_BASE_GATE, PVP_NPC_BASE},
};

}  // namespace

TextName pvpFieldName(PvpField field) { return FIELDS[size_t(field)].name; }

PvpField GuildNpc::field() const {
    // An npc_id of 0 matches the zeros of the first row, so it gives NONE and not REVIVE.
    for (const Field& place : FIELDS)
        if (npc_id == place.gate || npc_id == place.guardian) return place.field;
    return PvpField::NONE;
}

GuildNpc GuildTerritory::npcs(int64_t id) const {
    const auto found = std::ranges::find(npc_list, id, &GuildNpc::npc_id);
    return id && found != npc_list.end() ? *found : GuildNpc();
}

GuildNpc GuildTerritory::gates(PvpField where) const { return npcs(FIELDS[size_t(where)].gate); }

GuildNpc GuildTerritory::guides(PvpField where) const {
    return npcs(FIELDS[size_t(where)].guardian);
}

// The pointer leads into one of the two lists, so it holds only until that list changes.
GuildFighter* GuildTerritory::findRole(const std::string& username) {
    for (auto* list : {&def_role_list, &atk_role_list})
        for (GuildFighter& fighter : *list)
            if (fighter.username == username) return &fighter;
    return nullptr;
}

void GuildTerritory::insertRole(const GuildFighter& fighter) {
    // Removing by username first keeps a fighter from standing twice in his side's list.
    removeRole(fighter);
    sideOf(fighter).insert(sideOf(fighter).begin(), fighter);
}

void GuildTerritory::removeRole(const GuildFighter& fighter) {
    std::erase_if(sideOf(fighter),
                  [&](const GuildFighter& other) { return other.username == fighter.username; });
}

}  // namespace game
