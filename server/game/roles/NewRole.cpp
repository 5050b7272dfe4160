/*
 * Fills the data of a new role in an order that matters: the heroes come before updateAllowances,
 * which goes by the leader's level, and the stamina limit comes before the stamina that is filled
 * up to it.
 */
#include "server/game/roles/NewRole.h"

#include "server/game/campaign/Stages.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/roles/Allowances.h"
#include "server/game/roles/RaisedRoles.h"
#include "server/game/roles/Stamina.h"

namespace server {

namespace {

constexpr size_t FIRST_PETS = 2;
constexpr int64_t FIRST_COINS = 5000, FIRST_DIAMONDS = 200;

void addHeroes(Role& role, int64_t leader) {
    using enum game::BattleType;
    *role.data().mutable_leader() = newLeader(rowOf<game::CharacterRow>(role.tables(), leader));
    std::vector<int64_t> team;
    for (const game::CharacterRow* pet : allPets(role.tables())) {
        // The first two pets of the table join; a shorter table gives fewer.
        if (team.size() == FIRST_PETS) break;
        *role.data().add_pet_list() = newPet(*pet);
        team.push_back(pet->ID);
    }
    for (const game::BattleType type :
         {CLIMB_TOWER, PVP, DEVIL_TRIALS, CAT_COIN, WORLD_BOSS, CAT_EXP, CAT_RUN, CAT_DIAMOND})
        savedFormation(role, type).set_first_flag(1);
    lineUp(role, team);
}

}  // namespace

void setUpNewRole(Role& role, int64_t leader) {
    pb::RoleData& data = role.data();
    // The username ends with the number of the role's place, a single digit: '3' - '0' is 3.
    data.set_rid(role.username().back() - '0');
    data.mutable_ext_info()->set_create_stamp(role.now());
    data.mutable_guid_mng()->set_next_mail_guid(1);
    data.mutable_wealth()->set_z(FIRST_COINS);
    data.mutable_wealth()->set_diamond(FIRST_DIAMONDS);
    addHeroes(role, leader);
    updateAllowances(role);
    data.mutable_php()->set_val(data.php().limit());
    recoverStamina(role);
    openFirstStage(role);
}

}  // namespace server
