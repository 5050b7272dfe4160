#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "app/config/table/Values.h"
#include "app/model/PlayerBrief.h"
#include "app/model/TimeData.h"

namespace game {

enum class WarSide { DEFENDERS = 1, ATTACKERS };

/// The places of a territory. The player is in NONE until he has picked one.
enum class PvpField { NONE, REVIVE, FRONT, BACK, BASE };
/// None for NONE.
TextName pvpFieldName(PvpField field);

constexpr int64_t PVP_NPC_FRONT_GATE = 43100054, PVP_NPC_BACK_GATE = 43100055,
                  PVP_NPC_BASE_GATE = 43100056;
/// The guardians.
constexpr int64_t PVP_NPC_FRONT = 43100057, PVP_NPC_BACK = 43100058, PVP_NPC_BASE = 43100059;

/// A player in a territory.
struct GuildFighter : PlayerBrief {
    int64_t groupid = 0;
    std::string groupname;
    int status = 0;
    int64_t max_hp = 0;
    int64_t cur_hp = 0;
    PvpField field_id = PvpField::NONE;
    PvpField last_field_id = PvpField::NONE;  ///< unused
    LocalTime enter_time;                     ///< when he set out for this field
    LocalTime revive_time;                    ///< dead until then
    int buy_revive_times = 0;
};

/// A gate or a guardian. One that the territory hasn't got has no `max_hp`.
struct GuildNpc {
    int64_t npc_id = 0;
    int npc_lv = 0;
    int64_t max_hp = 0;
    int64_t cur_hp = 0;

    bool isGate() const { return npc_id >= PVP_NPC_FRONT_GATE && npc_id <= PVP_NPC_BASE_GATE; }
    PvpField field() const;
    bool destroyed() const { return max_hp > 0 && cur_hp <= 0; }
};

/// A line of a war's ranking.
struct GuildWarRank {
    std::string username;
    std::string nickname;
    int64_t groupid = 0;  ///< unused
    std::string groupname;
    int status = 0;  ///< unused
    int kill_num = 0;
    int killed_num = 0;
    int64_t total_damage = 0;
    int64_t contribution = 0;
};

/// The land of a guild at war, as the player sees it from his field.
struct GuildTerritory {
    int64_t guild = 0;  ///< whose it is
    std::string groupname;
    int grouplevel = 3;  ///< unless the server says otherwise
    LocalTime begin_time;
    WarSide side = WarSide::ATTACKERS;  ///< the player's
    PvpField field = PvpField::NONE;
    std::vector<GuildFighter> def_role_list;  ///< those in the player's field, like the next
    std::vector<GuildFighter> atk_role_list;
    std::vector<GuildNpc> npc_list;

    /// Each is empty where there is none.
    GuildNpc npcs(int64_t id) const;
    GuildNpc gates(PvpField where) const;
    GuildNpc guides(PvpField where) const;
    /// Null for somebody who isn't in the player's field.
    GuildFighter* findRole(const std::string& username);

    /// First in his side's list.
    void insertRole(const GuildFighter& fighter);
    void removeRole(const GuildFighter& fighter);

private:
    std::vector<GuildFighter>& sideOf(const GuildFighter& fighter) {
        return fighter.groupid == guild ? def_role_list : atk_role_list;
    }
};

}  // namespace game
