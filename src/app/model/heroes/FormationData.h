#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "app/config/battle/BattleType.h"

namespace game {

struct CharacterRecord;

/// A team: who stands where.
struct Formation {
    std::vector<int64_t> role_list;  ///< by place: 0 nobody, LEADER, or a pet
    int64_t power = 0;
    int first = 0;  ///< above 0: the player hasn't set this team yet, the campaign's stands in
};

/// Who stands beside the leader, by place, without the empty ones.
std::vector<int64_t> companionsIn(const std::vector<int64_t>& role_list);
/// Their records, as far as they are among these.
std::vector<CharacterRecord> companionsIn(const Formation& team,
                                          const std::vector<CharacterRecord>& pets);

/// The player's teams, one for each group of occasions to fight.
class FormationData {
public:
    Formation pve;
    Formation climb_tower;
    Formation pvp;
    Formation devil_trials;
    Formation cat_coin;
    Formation cat_exp;
    Formation cat_run;
    Formation cat_diamond;
    Formation world_boss;
    std::optional<Formation> group_fight;
    std::optional<Formation> comp_fight;

    bool ignoreNotify = false;  ///< the player doesn't mind to fight with empty places

    /// The team that goes into a fight; none where none was set for the guild war or a competition.
    std::optional<Formation> getFormationByType(BattleType type) const;
    /// The server has taken a team. The one for the guild war is kept on the device too.
    void syncFormation(BattleType type, Formation formation);
    void updatePower(BattleType type, int64_t power);

    /// The place in the campaign's team, from 1, or 0.
    int pveTeamPosForMember(int64_t character) const;
    int pveTeamPosOfLeader() const;  ///< unused
    bool checkInPveList(int64_t character) const { return pveTeamPosForMember(character) > 0; }
    bool checkInTowerList(int64_t character) const;

private:
    Formation* slot(BattleType type);
};

}  // namespace game
