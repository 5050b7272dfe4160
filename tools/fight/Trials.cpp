/*
 * Raises players in a server world, lets their teams fight stages in the combat simulation and
 * averages how that goes. A fight draws its team from a store kept by level, which is filled on
 * demand because a player must be raised, equipped with pets and trained first. The team then goes
 * into a simulation that runs to its end, and the measures of a fight are summed from the previews
 * in that simulation's record. The means come from repeating this with successive seeds.
 */
#include "tools/fight/Trials.h"

#include <random>

#include "app/config/Resources.h"
#include "app/config/battle/CombatRules.h"
#include "app/config/heroes/LeaderIds.h"
#include "app/config/table/TableFiles.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/roles/RaisedRoles.h"

namespace game::combat {

namespace {

// The 20 players are 5 jobs times the 4 entries of EFFORTS in addPlayer(), so these numbers must
// change together.
constexpr int PLAYERS_OF_A_LEVEL = 20, JOBS = 5;

/// A pet of each job but the leader's own, in the order in which they join.
std::vector<int64_t> companions(const Tables& tables, Job leader, int player) {
    constexpr int BEST_USUAL_APTITUDE = 15;
    // Seeded by the player alone, without the level, so that the same pets are drawn at every
    // level.
    std::mt19937 dice{unsigned(player)};
    std::vector<int64_t> team;
    for (const Job job : {Job::WARRIOR, Job::ARCHER, Job::MINISTER, Job::MAGE, Job::THIEF}) {
        std::vector<const CharacterRow*> pets = server::allPets(tables);
        std::erase_if(pets, [&](const CharacterRow* pet) {
            return pet->Job_Type != job || pet->Qualifications > BEST_USUAL_APTITUDE;
        });
        // The remainder needs at least one pet of this job to have passed the filter above.
        if (job != leader) team.push_back(pets[dice() % pets.size()]->ID);
    }
    return team;
}

// The player's number, from 0 to 19, settles job and effort: player 7 gets Job(1 + 2) and
// EFFORTS[1], which is 0.4.
const server::Role& addPlayer(server::World& world, int level, int player) {
    constexpr double EFFORTS[] = {0.5, 0.4, 0.6, 0.5};
    const Job job = Job(1 + player % JOBS);
    const std::string name = "trial" + std::to_string(level) + "x" + std::to_string(player);
    server::Role& role = world.addRole(name, name, leaderId(Job::GENERAL, Sex::WOMAN), true);
    server::raise(role, level, job);
    std::vector<int64_t> team = companions(world.tables, job, player);
    if (level < 4) team.resize(2);  // the story brings the others soon
    for (const int64_t pet : team)
        if (!server::findPet(role, pet))
            *role.data().add_pet_list() = server::newPet(*world.tables.find<CharacterRow>(pet));
    server::lineUp(role, team);
    // Only now, since lineUp() takes the pets alone while train() is given the leader too.
    team.push_back(server::LEADER);
    server::train(role, team, EFFORTS[player / JOBS]);
    return role;
}

/// What a player does where auto fight isn't allowed.
void tapWhatIsReady(Simulation& fight) {
    for (Unit* unit : fight.group(PLAYERS_GROUP))
        if (unit->comboSkill() && unit->SP().cur >= unit->SP().max) fight.do_combo(*unit, true);
    const Unit* hero = fight.master() ? fight.unit(fight.master()->g_guid()) : nullptr;
    // The condition is asked again before each button, so a tap that brings the hero into a QTE
    // ends the round of taps, as does the first button without a skill.
    for (int button = 1; hero && !hero->in_qte() && hero->skillOnButton(button); ++button)
        if (!hero->cooldowns().find(hero->skillOnButton(button))) fight.do_QTE({button});
}

std::vector<Preview> ownUnits(Simulation& fight) {
    // A copy, so that dropping the other side's units leaves the fight's record whole.
    std::vector<Preview> units = fight.get_rcd().preview;
    std::erase_if(units, [](const Preview& unit) { return groupOf(unit.guid) != PLAYERS_GROUP; });
    return units;
}

}  // namespace

double Trials::Fought::damage() const {
    double dealt = 0;
    for (const Preview& unit : ownUnits(*fight)) dealt += unit.hit_value;
    return dealt;
}

// Weighs units by their size: one with 100 of 100 and one with 0 of 300 leave 0.25, not 0.5.
double Trials::Fought::life() const {
    double left = 0, whole = 0;
    for (const Preview& unit : ownUnits(*fight)) {
        left += unit.left_hp;
        whole += unit.max_hp;
    }
    return left / whole;
}

// In the form that Terms takes, so that the next fight can begin with what this one cost.
std::vector<Wounds> Trials::Fought::wounds() const {
    std::vector<Wounds> all;
    for (const Preview& unit : ownUnits(*fight))
        all.push_back({.char_id = unit.id,
                       .cost_hp = Wounds::costOf(unit.max_hp, unit.left_hp),
                       .left_sp = unit.left_sp});
    return all;
}

Trials::Trials() { world_.tables = Tables(tableFiles(resourceFolders())); }

// Seeds count from 1 and repeat after 20: seeds 1 and 21 both give place 0. The reference holds
// until a later call for the same level adds players.
const Trials::Player& Trials::player(int level, int seed) {
    std::vector<Player>& players = players_[level];
    const size_t place = size_t(seed - 1) % PLAYERS_OF_A_LEVEL;
    // Fills the places before it as well, since a player's number is the size of the list at that
    // moment.
    while (players.size() <= place) {
        const server::Role& role = addPlayer(world_, level, int(players.size()));
        players.push_back({server::teamOf(role), server::formationOf(role).power()});
    }
    return players[place];
}

// Takes three successive players, who have different jobs even where the places wrap round: seed
// 20 gives places 19, 0 and 1.
Team Trials::group(int level, int seed) {
    constexpr int PLAYERS = 3;
    Team leaders;
    for (int slot = 1; slot <= PLAYERS; ++slot) {
        const Team& team = player(level, seed + slot - 1).team;
        for (const Team::Member& member : team.role_list)
            if (tables().get<CharacterRow>(member.role.id).AI_Type == AiType::LEADER)
                leaders.role_list.push_back({slot, member.role, team.account});
    }
    return leaders;
}

Trials::Fought Trials::fight(const StageRow& stage, int level, int seed, const Terms& terms) {
    // A copy, as group() may put another team in its place; the power stays that of the single
    // player's team.
    auto [team, power] = player(level, seed);
    if (terms.type == BattleType::FORM_TEAM) team = group(level, seed);
    const FightContext context{.tables = tables(),
                               .dice = Dice(uint64_t(seed)),
                               .dt = CLIENT_STEP,
                               .total_time = roundTime(tables(), terms.type),
                               .keepFrames = terms.keepFrames};
    Fought fought{create_role_list_pve(context, team, stage,
                                       {.mychars = terms.wounds, .max_power = double(power)})};
    fought.power = power;

    Simulation& fight = *fought.fight;
    fight.set_auto_fight(true);
    fought.winner = playToEnd(fight, [&] {
        // Asked at each call, because the request for auto fight above isn't granted everywhere.
        if (!fight.get_auto_fight()) tapWhatIsReady(fight);
        fought.seconds += CLIENT_STEP;
    });
    return fought;
}

// Needs at least one seed. With 20 seeds each player of the level fights once, so all jobs and
// efforts weigh the same.
Trials::Outcome Trials::outcome(const StageRow& stage, int level, int seeds, int firstSeed) {
    Outcome mean;
    const double weight = 1.0 / seeds;
    for (int seed = firstSeed; seed < firstSeed + seeds; ++seed) {
        const Fought fought = fight(stage, level, seed, {});
        const auto& [simulation, winner, seconds, power] = fought;
        // A truth counts as 1 or 0, so 3 wins in 4 fights add up to 0.75.
        mean.won += weight * (winner == Winner::SIDE_1);
        mean.timedOut += weight * (simulation->cur_time() >= simulation->total_time());
        mean.seconds += weight * seconds;
        mean.life += weight * fought.life();
        mean.power += weight * double(power);
    }
    return mean;
}

}  // namespace game::combat
