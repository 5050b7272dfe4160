/*
 * Checks the roles of a world beyond the single player who logs in: made-up players, roles raised
 * or enriched for trying things out, and what others can see of them. Many tests compare a stored
 * or sent power with one that is calculated anew from the tables, because heroes, bonds and
 * formations all feed into it. Served provides the world, the session and the role ann.
 */
#include <set>

#include "Served.h"
#include "app/combat/attributes/RoleAttrib.h"
#include "app/config/Function.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/config/heroes/BondRules.h"
#include "proto/lookup.pb.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/campaign/Stages.h"
#include "server/game/guild/Guilds.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/roles/RaisedRoles.h"
#include "server/game/roles/Snapshots.h"

namespace server {
namespace {

using namespace game;
using Players = Served;

TEST_F(Players, ThePopulationIsMadeOnDemandAndBelievable) {
    EXPECT_EQ(world.roles().size(), 1u);
    const std::vector<Role*> players = world.population();
    ASSERT_EQ(players.size(), 100u);
    // The second call must return the same roles and not make another hundred.
    EXPECT_EQ(world.population(), players);

    std::set<std::string> names;
    std::set<int64_t> leaders, guids;
    for (const Role* player : players) {
        SCOPED_TRACE(player->nickname());
        // insert() returns false in second for a duplicate, so names, and further down the guids
        // of equipment, have to be unique among all players and not just within one.
        EXPECT_TRUE(names.insert(player->nickname()).second);
        leaders.insert(player->data().leader().id());
        const combat::Team team = teamOf(*player);
        EXPECT_GE(team.role_list.size(), 4u);
        // The snapshot's power must be the sum over the team, with each hero calculated from the
        // tables.
        int64_t power = 0;
        for (const combat::Team::Member& member : team.role_list) {
            const CharacterRecord& hero = member.role;
            const RoleAttrib attrib = combat::calc_role_attrib(world.tables, hero, team.account);
            power += attrib.power;
            EXPECT_LE(hero.level, player->level());
            for (const auto& equip : hero.equip_list) {
                EXPECT_TRUE(equip || player->level() < 40) << "only beginners still look for some";
                // Empty places are legal below level 40, and there is nothing to look up for them.
                if (!equip) continue;
                EXPECT_TRUE(guids.insert(equip->guid).second);
                EXPECT_TRUE(canWear(*world.tables.find<EquipRow>(equip->id), attrib.conf->Job_Type,
                                    hero.level));
            }
        }
        EXPECT_EQ(snapshotOf(*player).power(), power);
    }
    EXPECT_GE(leaders.size(), 20u) << "all jobs, sexes and forms";
    EXPECT_GT(players.front()->level(), 85);
    EXPECT_LT(players.back()->level(), 20);

    // An older world may have players and no guilds.
    world.state<saved::Guilds>().Clear();
    // The roles must forget their guilds too, or they would keep a groupid that leads nowhere. The
    // next call of population() finds the players present and has to add just the guilds.
    for (Role* player : players) player->data().clear_group_data();
    EXPECT_NE(world.population().front()->data().group_data().groupid(), 0);
}

TEST_F(Players, AMadeUpPlayerIsTheSameInEveryWorldAndNobodyLogsInAsHim) {
    World other;
    other.tables = world.tables;
    const Role& cyd = world.addPlayer("Cyd", 140);
    EXPECT_EQ(cyd.level(), 140);
    // The same name and level give the same player in a world with the same tables, so nothing may
    // depend on chance or on who was there before.
    EXPECT_EQ(snapshotOf(cyd).DebugString(), snapshotOf(other.addPlayer("Cyd", 140)).DebugString());
    EXPECT_THROW(world.addPlayer("Ann", 1), Refused);
    EXPECT_EQ(logIn(session, "islander1").result(), "BLOCKED");
}

TEST_F(Players, AreLookedUp) {
    const Role& cyd = world.addPlayer("Cyd", 40);
    pb::GetRoleBaseReq req;
    req.set_username(cyd.username());
    const auto base = ask<pb::GetRoleBaseResp>(session, "role.get.base", req);
    EXPECT_EQ(base.nickname(), "Cyd");
    EXPECT_EQ(base.leader().level(), 40);
    ASSERT_EQ(base.pets_size(), 4);
    EXPECT_FALSE(base.has_groupicon());

    pb::GetRolePetReq pet;
    pet.set_username(cyd.username());
    pet.set_petid(base.pets(0).id());
    EXPECT_GT(ask<pb::GetRolePetResp>(session, "role.get.pet", pet).pet().power(), 0);
    // No pet of this player has the id 7, so the request must be refused and not answered with an
    // empty pet.
    pet.set_petid(7);
    EXPECT_NE(ask<pb::GetRolePetResp>(session, "role.get.pet", pet).result(), "OK");
    req.set_username("nobody");
    EXPECT_NE(ask<pb::GetRoleBaseResp>(session, "role.get.base", req).result(), "OK");

    const pb::RoleSnaps snaps =
        ask<pb::RoleSnapsResp>(session, "get.snaps", pb::RoleSnapsReq()).snaps();
    // The list has an entry for each of the three places; those without a role are sent without
    // data, so the index tells the place.
    ASSERT_EQ(snaps.snap_list_size(), 3);
    EXPECT_EQ(snaps.snap_list(0).data().nickname(), "Ann");
    EXPECT_FALSE(snaps.snap_list(1).has_data());
}

TEST_F(Players, ARaisedRoleHasAllFunctionsAndACampaignBehindIt) {
    int raised = 0;
    const Hooks hooks{OnRaised{[&](Role&) { ++raised; }}};
    raise(ann, ALL_OPEN_LEVEL, Job::THIEF);
    EXPECT_EQ(raised, 1);
    EXPECT_EQ(ann.data().leader().id(), 13000000);
    for (const FunctionRow& function : world.tables.all<FunctionRow>()) {
        if (!function.Condition) continue;
        // A condition without a role part counts as one with default values.
        EXPECT_LE(function.Condition->role.value_or(UnlockCondition::Role()).lvl, ann.level());
        const int64_t event = function.Condition->event;
        // Dropping the last four digits of an event gives the main_id to look for, so 50010001
        // would become 5001. An event of 0 asks for nothing.
        EXPECT_TRUE(!event || std::ranges::any_of(ann.data().event_list().events(), [&](auto& e) {
            return e.main_id() == event / 10000 && e.is_comp();
        }));
    }
    EXPECT_EQ(findStage(ann, 50010001)->star(), ALL_STARS);
    for (const pb::Chapter& chapter : ann.data().pve().chapter_list())
        EXPECT_NE(chapter.campsite(), 0);
}

TEST_F(Players, ARichRoleHasSomeOfEverything) {
    enrich(ann);
    const pb::RoleData& data = ann.data();
    EXPECT_EQ(size_t(data.pet_list_size()), allPets(world.tables).size());
    EXPECT_GT(data.equip_list_size(), 200);
    EXPECT_GT(data.card_list_size(), 20);
    EXPECT_GT(data.item_list_size(), 200);
    // Enriching adds possessions but must leave the level and the VIP level as they were.
    EXPECT_EQ(ann.level(), 1);
    EXPECT_EQ(data.vip_info().vip_level(), 0);
}

TEST_F(Players, ABondThatIsCompletedAddsPowerAndIsPushed) {
    const int64_t pet = ann.data().pet_list(0).id();
    const int64_t before = petOf(ann, pet).power();
    // Giving the members of the pet's first bond completes it. The changes to its power and to the
    // formation's must reach the client as pushes, without a request.
    for (const int64_t member : bondsOf(world.tables, pet).at(0)->ID_List) Trade(ann).give(member);
    EXPECT_TRUE(petOf(ann, pet).fate_list().fates(0).enable());
    EXPECT_GT(petOf(ann, pet).power(), before);
    EXPECT_EQ(push<pb::FateUpdatedNotify>("fate.notify").targets(0).id(), pet);
    EXPECT_EQ(push<pb::ZhenxingPowerNotify>("zhengxing.power.notify").zhenxings(0).power(),
              formationOf(ann).power());
}

TEST_F(Players, APowerThatWasSavedWithOtherTablesIsRightAfterALogin) {
    const int64_t power = ann.data().pet_list(0).power(), formation = formationOf(ann).power();
    // Both stored values are made wrong by one, as if other tables had been in use. The login has
    // to calculate them again and not send what was saved.
    ann.data().mutable_pet_list(0)->set_power(power - 1);
    savedFormation(ann, BattleType::PVE).set_power(formation - 1);
    // The role data is copied, as the reply it belongs to is gone at the end of this statement.
    const pb::RoleData sent = select(session).role_data();
    EXPECT_EQ(sent.pet_list(0).power(), power);
    EXPECT_EQ(sent.zhenxing_list().pve().power(), formation);
}

TEST_F(Players, TheCampaignsFormationStandsInUntilAnotherIsSet) {
    // No PVP formation is saved yet, so the three heroes of the campaign are used.
    EXPECT_EQ(teamOf(ann, BattleType::PVP).role_list.size(), 3u);
    pb::Zhenxing& arena = savedFormation(ann, BattleType::PVP);
    arena.set_first_flag(0);
    // With the leader alone in the arena formation, its power must equal the leader's own.
    // updatePower() has to run first, since the change is made directly in the saved data.
    arena.add_role_list(LEADER);
    updatePower(ann);
    EXPECT_EQ(teamOf(ann, BattleType::PVP).role_list.at(0).idx, 1);
    EXPECT_EQ(snapshotOf(ann).pvp_power(), ann.data().leader().power());
}

}  // namespace
}  // namespace server
