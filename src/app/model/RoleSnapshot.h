#pragma once

#include <string>
#include <vector>

#include "app/model/PlayerBrief.h"
#include "app/model/TimeData.h"
#include "app/model/goods/EquipRecord.h"

namespace game {

/// A player in short, as rankings, invitations and the choice of a role show them.
struct RoleSnapshot {
    struct Artifact {
        int64_t guid = 0;  ///< unused
        int64_t id = 0;
        int level = 0;
        bool is_show = false;
        ServerTime expire;
    };

    int64_t image = 0;  ///< the leader's character id
    int level = 0;
    int star = 0;
    int evolve = 0;
    std::vector<int> reincarnat_lev;
    EquipSlots equip_list;
    std::vector<Artifact> artifact_list;
    int64_t power = 0;         ///< of the team
    int64_t leader_power = 0;  ///< of the leader alone; 0 where it isn't told
    std::string nickname;
    int vip_level = 0;
    int64_t pvp_power = 0;
    std::vector<int64_t> pvp_roles;
    int64_t group_id = 0;  ///< unused
    std::string group_name;
    int group_icon = 0;
};

inline PlayerBrief briefOf(const std::string& username, const RoleSnapshot& player) {
    return {.username = username,
            .nickname = player.nickname,
            .image = player.image,
            .vip = player.vip_level,
            .level = player.level,
            .reincarnat_lev = player.reincarnat_lev,
            .evolve = player.evolve};
}

/// A player in a ranking or a fight of others.
struct RoleBaseInfo {
    std::string username;
    RoleSnapshot snap;
};

}  // namespace game
