/*
 * Checks and saves line-ups, and carries fights from preparation to settlement. A stage fight
 * spans two requests: `prepareFight` puts the stage, the time and the drops into the role's one
 * `PreparedFight`, and `endPreparedFight` takes them out again. The client's record is then read
 * for victory, stars, damage and slain monsters, and `trainParty` pays the pets. A fight between
 * two teams needs no preparation: `fightOut` plays it to the end at once.
 */
#include "server/game/battle/Fights.h"

#include <algorithm>
#include <map>
#include <set>

#include "app/combat/Setups.h"
#include "app/config/battle/CombatRules.h"
#include "app/config/battle/FightStars.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/TeamRules.h"
#include "app/config/heroes/growth/ExpRules.h"
#include "proto/server_fights.pb.h"
#include "server/game/Deeds.h"
#include "server/game/Hooks.h"
#include "server/game/Refused.h"
#include "server/game/World.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"

namespace server {

namespace {

namespace combat = game::combat;

bool isOwn(const pb::BattleRecord::Unit& unit) {
    return combat::groupOf(int(unit.guid())) == combat::PLAYERS_GROUP;
}

/// Gives how much of it the pet has taken.
int64_t train(Role& role, pb::Pet& pet, int64_t exp) {
    const int aptitude = rowOf<game::CharacterRow>(role.tables(), pet.id()).Qualifications;
    const int before = totalLevel(pet);
    const game::ExpTaken taken =
        game::takePetExp(role.tables(), {before, pet.exp()}, exp, aptitude, role.level());
    setTotalLevel(pet, taken.now.level);
    pet.set_exp(taken.now.exp);
    // Experience that brings no new level reports nothing; a step from 7 to 9 reports a rise of 2
    // that ends at 9.
    if (taken.now.level > before)
        report(role, {Deed::PET_LEVEL, pet.id(), taken.now.level - before, taken.now.level});
    return taken.exp;
}

}  // namespace

pb::Zhenxing keepLineUp(Role& role, game::BattleType type,
                        const google::protobuf::RepeatedField<int64_t>& places) {
    require(places.size() <= TEAM_PLACES, "The team has too many places.");
    std::set<int64_t> members;
    for (const int64_t hero : places) {
        // 0 is an empty place and may occur repeatedly, so it must not reach the set, which
        // refuses whatever comes twice.
        if (hero == 0) continue;
        require(hero == LEADER || findPet(role, hero), "You have no such companion.");
        require(members.insert(hero).second, "Nobody can stand in two places.");
    }
    // The leader counts like a pet here. All checks come before the first write, so a refused
    // line-up leaves the saved one as it was.
    require(std::ssize(members) <= game::openPlaces(role.tables(), role.level()).open,
            "Your team can't be that large yet.");

    pb::Zhenxing& formation = savedFormation(role, type);
    *formation.mutable_role_list() = places;
    formation.mutable_role_list()->Resize(TEAM_PLACES, 0);
    formation.set_first_flag(0);
    updatePower(role);
    // Read after `updatePower`, so that the copy carries the new power.
    return savedFormation(role, type);
}

pb::Zhenxing takeLineUp(Role& role, game::BattleType type,
                        const google::protobuf::RepeatedField<int64_t>& places) {
    // Refuses an empty list as well as one of zeros only: 0 < 0 and 3 < 3 both fail.
    require(std::ranges::count(places, 0) < places.size(), "Somebody has to fight.");
    return keepLineUp(role, type, places);
}

void prepareFight(Role& role, int64_t stage, pb::Drops drops) {
    // A hook may refuse, so they run before the previous preparation is overwritten.
    for (const BeforeFight* hook : Hooks::all<BeforeFight>()) hook->call(role, stage);
    saved::PreparedFight& fight = role.state<saved::PreparedFight>();
    fight.set_stage_id(stage);
    fight.set_begun(role.now());
    *fight.mutable_drops() = std::move(drops);
}

int64_t preparedStage(const Role& role) { return role.state<saved::PreparedFight>().stage_id(); }

EndedFight endPreparedFight(Role& role, int64_t stage) {
    // 0 is what the state holds when nothing is prepared; without the first test, a request for
    // stage 0 would match it.
    require(stage != 0 && preparedStage(role) == stage, "This fight is over already.");
    // Leaves an empty state behind, so settling the same fight again is refused above.
    const saved::PreparedFight fight = std::exchange(role.state<saved::PreparedFight>(), {});
    return {fight.drops(), fight.begun(), fight.begun() >= role.world.clock.today()};
}

combat::BattleRecord fightOut(const game::Tables& tables, const combat::Team& left,
                              const combat::Team& right) {
    // The time limit is that of PVP for every caller; the `type` of the other overload only picks
    // the formations.
    const auto fight = combat::create_role_list_pvp(
        {.tables = tables, .total_time = game::roundTime(tables, game::BattleType::PVP)}, left,
        right);
    combat::playToEnd(*fight);
    return fight->get_rcd();
}

combat::BattleRecord fightOut(const Role& left, const Role& right, game::BattleType type) {
    combat::BattleRecord record = fightOut(left.tables(), teamOf(left, type), teamOf(right, type));
    record.result.guid = {left.username(), right.username()};
    record.result.nickname = {left.nickname(), right.nickname()};
    return record;
}

int starsOf(const pb::BattleRecord& rcd) {
    const auto fallen = std::ranges::count_if(rcd.preview(), [](const auto& unit) {
        return isOwn(unit) && combat::isCharacter(combat::UnitType(unit.type())) &&
               unit.left_hp() <= 0;
    });
    return game::fightStars(int(fallen));
}

bool isWon(const pb::BattleRecord& rcd) {
    return rcd.result().winner() == int(combat::Winner::SIDE_1);
}

int64_t dealtIn(const pb::BattleRecord& rcd) {
    // Converting a double beyond the range of int64_t is undefined, hence the cap: 1e20 becomes
    // 1e15, while 2.7 becomes 2. A missing, negative or NaN value gives 0.
    constexpr double MOST = 1e15;
    const double dealt = rcd.result().hit().empty() ? 0 : rcd.result().hit(0);
    return dealt > 0 ? int64_t(std::min(dealt, MOST)) : 0;
}

void reportSlain(Role& role, const pb::BattleRecord& rcd) {
    // Grouped by id, so three fallen monsters of one kind make one report with count 3. Those that
    // came in without life aren't counted.
    std::map<int64_t, int> slain;
    for (const pb::BattleRecord::Unit& unit : rcd.preview())
        if (!isOwn(unit) && unit.comming_hp() > 0 && unit.left_hp() <= 0) ++slain[unit.id()];
    for (const auto& [monster, count] : slain) report(role, {Deed::MONSTER_SLAIN, monster, count});
}

google::protobuf::RepeatedPtrField<pb::Pet> trainParty(Role& role, Trade& trade,
                                                       game::BattleType type, int64_t exp) {
    std::vector<int64_t> pets;
    const auto places = formationOf(role, type).role_list();
    for (int place = 0; place < places.size(); ++place) {
        if (places[place] == 0 || places[place] == LEADER) continue;
        pb::Pet& pet = petOf(role, pets.emplace_back(places[place]));
        // Each pet is offered the full `exp`; it isn't shared out. In a line-up of leader, empty
        // place and pet, the pet's gain is noted for place 3.
        const int64_t gain = train(role, pet, exp);
        trade.notePartyExp(place + 1, gain, pet.exp());
    }
    updatePower(role);

    google::protobuf::RepeatedPtrField<pb::Pet> party;
    // Copied only now, so that the reply has the pets as they are after `updatePower`.
    for (const int64_t pet : pets) *party.Add() = petOf(role, pet);
    return party;
}

}  // namespace server
