/*
 * Turns the server's formation messages into Formation records. parseFormationList writes them
 * straight into ixo.user->formation, one field for each mode of play.
 */
#include "app/model/heroes/TeamParsing.h"

#include "app/model/UserInfoCache.h"
#include "app/model/parse/Take.h"
#include "proto/pve.pb.h"

namespace game {

Formation parseFormation(const pb::Zhenxing& message) {
    Formation team;
    TAKE(team, message, role_list, power);
    take(team.first, message.first_flag());
    return team;
}

void parseFormationList(const pb::ZhenxingList& teams) {
    FormationData& formation = ixo.user->formation;
    // The target is generic because group_fight is optional while others are plain teams; both can
    // be assigned a Formation.
    const auto read = [](auto& team, const pb::Zhenxing& message) {
        team = parseFormation(message);
    };
    read(formation.pve, teams.pve());
    read(formation.climb_tower, teams.climbtower());
    read(formation.devil_trials, teams.deviltrial());
    read(formation.pvp, teams.pvp());
    read(formation.cat_coin, teams.eden_cat());
    read(formation.world_boss, teams.worldboss());
    read(formation.cat_exp, teams.eden_expcat());
    read(formation.cat_run, teams.eden_runcat());
    read(formation.cat_diamond, teams.eden_diacat());
    // Cleared first, so that a list without a group fight leaves no team of an earlier one behind.
    formation.group_fight.reset();
    if (teams.has_group_fight()) read(formation.group_fight, teams.group_fight());
}

}  // namespace game
