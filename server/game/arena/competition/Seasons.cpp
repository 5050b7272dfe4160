/*
 * Runs the team competition: it works out the season from the clock, keeps standings and tiers,
 * fights challenges and hands out claims. openCompetition is the gate to the saved state: it
 * starts the first season, pays out a finished one and begins the next, in that order. After a
 * challenge, score changes the challengers' points and sets the tiers of all ranked teams anew,
 * and keep stores the fight for real members. The daily hooks reset the counters on which limits
 * and fight rewards rest.
 */
#include "server/game/arena/competition/Seasons.h"

#include <algorithm>
#include <array>
#include <map>
#include <random>

#include "app/combat/Field.h"
#include "app/combat/Setups.h"
#include "app/combat/attributes/RoleAttrib.h"
#include "app/combat/record/Wire.h"
#include "app/config/arena/CompetitionRules.h"
#include "app/config/arena/Team_Fight_Date.h"
#include "app/config/battle/CombatRules.h"
#include "server/game/Hooks.h"
#include "server/game/Refused.h"
#include "server/game/Role.h"
#include "server/game/World.h"
#include "server/game/arena/competition/MadeUpTeams.h"
#include "server/game/arena/competition/SeasonEnd.h"
#include "server/game/heroes/Formations.h"
#include "server/game/social/Mail.h"

namespace server::competition {

namespace {

namespace combat = game::combat;
using game::TeamRewardKind;

constexpr size_t TARGETS = 4;
constexpr int KEPT_FIGHTS = 20;
constexpr int64_t FIGHTS_LETTER = 18;

// ---- Fights

/// Each made-up team has its good seasons, so that others win every time.
double formOf(World& world, const Team& team) {
    constexpr double LEAST = 0.5, MOST = 2;
    const int64_t day = world.state<saved::Competition>().begin() / DAY;
    // The seed is the season's first day and the team's id, so a team's form stays the same all
    // season and changes with the next. A power of 1000 counts as something between 500 and 2000.
    std::mt19937 luck(uint32_t(day * 1000 + team.id()));
    return double(powerOf(world, team)) * std::uniform_real_distribution(LEAST, MOST)(luck);
}

std::vector<combat::ReadyHero> heroesOf(World& world, const Team& team) {
    std::vector<combat::ReadyHero> heroes;
    for (int place = 0; place < team.formation_size(); ++place) {
        // A formation entry is 0 for an empty place, or LEADER plus the member's index: LEADER + 2
        // is the third member. Members fight with their leader only, not with their pets.
        if (team.formation(place) == 0) continue;
        const Role& member = world.role(team.members(int(team.formation(place) - LEADER)));
        const game::CharacterRecord leader = recordOf(member, LEADER);
        const game::RoleAttrib grown =
            combat::calc_role_attrib(world.tables, leader, accountOf(member));
        combat::ReadyHero hero{place + 1, leader.id, leader.star, grown.equips,
                               grown.cur_skill_list};
        for (int id = 1; id <= game::Attrib::ATTRIB_MAG_UP; ++id)
            hero.attrib_list.push_back({id, grown.attrib_list[id] * 10000});
        heroes.push_back(std::move(hero));
    }
    return heroes;
}

/// The captain bears them.
combat::TeamSkills skillsOf(const Team& team, int side) {
    // The captain is member 0, so his formation entry is LEADER itself.
    const auto place = std::ranges::find(team.formation(), LEADER) - team.formation().begin();
    return {combat::guidOf(side, int(place) + 1), {team.skills().begin(), team.skills().end()}};
}

combat::BattleRecord fightOut(World& world, const Team& left, const Team& right) {
    const auto fight = combat::create_role_list_teamfight(
        {.tables = world.tables,
         .total_time = game::roundTime(world.tables, game::BattleType::COMPETITION)},
        heroesOf(world, left), heroesOf(world, right),
        std::array{skillsOf(left, 1), skillsOf(right, 2)});
    combat::playToEnd(*fight);
    combat::BattleRecord record = fight->get_rcd();
    // The result names the teams: the captain's username stands for the side, with the team's name
    // beside it.
    record.result.guid = {left.members(0), right.members(0)};
    record.result.nickname = {left.name(), right.name()};
    return record;
}

/// For the real members of the team on one side, 1 or 2. In a player's copy that side has his name,
/// by which the result screen knows it.
void keep(World& world, const Team& team, int side, const pb::TeamFightRecord& record,
          combat::BattleRecord fought) {
    for (const std::string& name : team.members()) {
        Role& member = world.role(name);
        if (member.madeUp()) continue;
        auto& fights = *member.state<saved::CompetitionFights>().mutable_fights();
        // The oldest fight makes room, so at most 20 are kept.
        if (fights.size() >= KEPT_FIGHTS) fights.erase(fights.begin());
        saved::CompetitionFights::Fight& fight = *fights.Add();
        *fight.mutable_record() = record;
        // The member's own side is left out of his record; the opponents' description stays.
        side == 1 ? fight.mutable_record()->clear_ltf() : fight.mutable_record()->clear_rtf();
        // fought is this function's own copy, so writing a name into it doesn't reach the caller.
        // The next member overwrites it.
        fought.result.guid[size_t(side - 1)] = name;
        fight.set_rcd(combat::toMessage(fought).SerializeAsString());
    }
}

/// By points; the last tier is for the leading team, once points lead no further.
void updateTiers(World& world) {
    bool leading = true;
    for (Team* team : ranking(world)) {
        Team::Standing& standing = *team->mutable_standing();
        int tier = 1;
        std::optional<int> goal;
        while ((goal = game::nextTierPoints(world.tables, tier)) && standing.points() >= *goal)
            ++tier;
        // exchange stands first in the condition so that it runs for the leading team even when a
        // goal is left; otherwise the second team could pass as the leader.
        if (std::exchange(leading, false) && !goal) ++tier;
        standing.set_tier(tier);
        standing.set_top_tier(std::max(standing.top_tier(), tier));
        team->set_best_tier(std::max(team->best_tier(), tier));
    }
}

/// Gives by how much the points have changed.
int64_t score(World& world, Team& challengers, const Team& defenders, bool won) {
    Team::Standing& standing = *challengers.mutable_standing();
    const game::FightPoints stake =
        game::teamFightPoints(world.tables, standing.tier(), defenders.standing().tier());
    // A loss stops at zero points: with 5 points and a stake of 12, the change is max(-12, -5) =
    // -5. The defenders' points stay as they are.
    const int64_t change = std::max<int64_t>(won ? stake.win : -stake.loss, -standing.points());
    standing.set_points(standing.points() + change);
    standing.set_fights(standing.fights() + 1);
    updateTiers(world);
    return change;
}

// ---- Rewards

int progressOf(const Role& role, TeamRewardKind kind) {
    if (kind == TeamRewardKind::FIGHTS) return role.state<saved::Competitor>().fights();
    const Team* team = findTeam(role);
    return team ? team->standing().top_tier() : 1;
}

// ---- The clock

void beginSeason(World& world, const Season& season) {
    saved::Competition& competition = world.state<saved::Competition>();
    competition.set_begin(season.begin);
    competition.set_paid(false);
    for (Team& team : *competition.mutable_teams()) {
        team.clear_standing();
        if (isFull(team) && !hasRealMember(world, team)) enterSeason(team);
    }
    for (Role* role : world.roles()) {
        if (role->madeUp()) continue;
        role->state<saved::Competitor>().clear_claimed_tier();
        role->state<saved::CompetitionFights>().Clear();
    }
}

void renewFights(Role& role) {
    const int fights = progressOf(role, TeamRewardKind::FIGHTS);
    if (fights == 0) return;
    // Yesterday's unclaimed rewards are mailed before the counters are cleared, since claim works
    // them out from those counters.
    if (auto reward = claim(role, TeamRewardKind::FIGHTS); !reward.empty())
        sendMail(role, {.tempid = FIGHTS_LETTER, .params = {fights}, .reward = std::move(reward)});
    role.state<saved::Competitor>().clear_fights();
    role.state<saved::Competitor>().clear_claimed_fights();
}

void forgetTheDay(saved::Competition& competition) {
    for (Team& team : *competition.mutable_teams()) {
        team.clear_tried();
        if (team.has_standing()) team.mutable_standing()->clear_fights();
    }
}

const Hooks seasonHooks{
    OnNewDay{renewFights},
    Daily{MIDNIGHT,
          [](World& world) {
              // hasBegun keeps midnight from founding the competition. In one that has begun,
              // openCompetition may turn the season here.
              if (hasBegun(world)) forgetTheDay(openCompetition(world));
          }},
};

}  // namespace

// The last row fixes the start and length of the seasons, and the cycle repeats from there without
// end. With ShowDay 7 and LastTime 6, day 15 after the start has passed = 2: the season began on
// day 14, is over on day 20, and the next begins on day 21.
Season currentSeason(const World& world) {
    std::vector<const game::Team_Fight_DateRow*> rows;
    for (const auto& row : world.tables.all<game::Team_Fight_DateRow>()) rows.push_back(&row);
    require(!rows.empty(), "No season is planned.");
    const game::Team_Fight_DateRow& last = *rows.back();
    // StartTime is written in decimal digits: year, month, day, and the hour in the last two.
    const int date = int(last.StartTime / 100);
    const int64_t first =
        world.clock.at({date / 10000, date / 100 % 100, date % 100, int(last.StartTime % 100)});
    const int64_t length = last.ShowDay * DAY;
    // Before the first start this is 0, so the first season is given although it still lies ahead.
    const int64_t passed = std::max<int64_t>(world.now() - first, 0) / length;
    const int64_t begin = first + passed * length;
    // The ids go round the table starting at its last row: with 5 rows, passed = 0 takes index 4,
    // 1 takes index 0, and 2 takes index 1.
    return {rows[(rows.size() - 1 + size_t(passed)) % rows.size()]->SeasonID, begin,
            begin + last.LastTime * DAY, begin + length};
}

bool takesEntries(const World& world) {
    const Season season = currentSeason(world);
    return world.now() >= season.begin + game::COMPETITION_ENTRY_DELAY && world.now() < season.over;
}

// Reads the saved state without opening the competition, so that hooks can ask without starting
// it.
bool hasBegun(const World& world) { return world.state<saved::Competition>().has_begin(); }

saved::Competition& openCompetition(World& world) {
    const Season season = currentSeason(world);
    saved::Competition& competition = world.state<saved::Competition>();
    if (!competition.has_begin()) {
        foundMadeUpTeams(world);
        beginSeason(world, season);
        // The made-up teams catch up on the days before the first opening: 3 days and 5 hours into
        // the season they play 3 rounds. forgetTheDay then clears the fights counted meanwhile, so
        // today starts at none.
        const int64_t days = (std::min(world.now(), season.over) - season.begin) / DAY;
        for (int day = 0; day < days; ++day) playMadeUpFights(world);
        forgetTheDay(competition);
    }
    const bool past = competition.begin() != season.begin;
    // Payment comes before beginSeason, which clears the standings that it needs. If several
    // seasons went by unopened, the saved one is paid once and the current one begins directly.
    if (!competition.paid() && (past || world.now() >= season.over)) payOut(world);
    if (past) beginSeason(world, season);
    return competition;
}

// ---- The teams in it

void enterSeason(Team& team) {
    // Merely asking for the mutable standing creates it, and has_standing is what puts a team in
    // the ranking.
    team.mutable_standing();
    *team.mutable_formation() = lineUpOf(team);
}

// Reads the saved state directly, since openCompetition itself gets here through payOut. The
// pointers lead to the saved teams, so changes through them last. Teams with equal points keep
// their saved order.
std::vector<Team*> ranking(World& world) {
    std::vector<Team*> teams;
    for (Team& team : *world.state<saved::Competition>().mutable_teams())
        if (team.has_standing()) teams.push_back(&team);
    std::ranges::stable_sort(teams, std::greater(),
                             [](const Team* team) { return team->standing().points(); });
    return teams;
}

int rankOf(World& world, const Team* team) {
    const std::vector<Team*> teams = ranking(world);
    const auto place = std::ranges::find(teams, team);
    return place == teams.end() ? 0 : int(place - teams.begin()) + 1;
}

std::vector<Team*> targetsOf(World& world, const Team& team) {
    const int64_t power = powerOf(world, team);
    // Sorted by distance in points, then in power. For a team with 100 points and power 500,
    // rivals with (110, 900), (90, 550) and (130, 500) get the keys (10, 400), (10, 50) and (30,
    // 0), so the second comes first. A multimap keeps rivals with equal keys.
    std::multimap<std::pair<int64_t, int64_t>, Team*> byDistance;
    for (Team* other : ranking(world))
        if (other != &team)
            byDistance.insert({{std::abs(other->standing().points() - team.standing().points()),
                                std::abs(powerOf(world, *other) - power)},
                               other});
    std::vector<Team*> targets;
    for (const auto& [distance, other] : byDistance)
        if (targets.size() < TARGETS) targets.push_back(other);
    return targets;
}

pb::BattleRecord challenge(World& world, Team& challengers, const Team& defenders) {
    // Between two made-up teams form decides: no fight is simulated or kept, and the caller gets
    // an empty record.
    if (!hasRealMember(world, challengers) && !hasRealMember(world, defenders)) {
        score(world, challengers, defenders, formOf(world, challengers) > formOf(world, defenders));
        return {};
    }
    const combat::BattleRecord fought = fightOut(world, challengers, defenders);
    const bool won = fought.result.winner == combat::Winner::SIDE_1;
    // Both teams are described before score runs, so the record shows them as they went into the
    // fight, with the change in points beside them.
    pb::TeamFightRecord record;
    *record.mutable_ltf() = describe(world, challengers);
    *record.mutable_rtf() = describe(world, defenders);
    record.set_ltf_jifen(score(world, challengers, defenders, won));
    record.set_rcd_guid(world.nextGuid());
    record.set_create_time(world.now());
    record.set_win(won ? 1 : 2);
    keep(world, challengers, 1, record, fought);
    keep(world, defenders, 2, record, fought);
    return combat::toMessage(fought);
}

pb::TeamFightSeason describeSeason(const Role& member, const Team& team) {
    const saved::Competitor& own = member.state<saved::Competitor>();
    pb::TeamFightSeason season;
    *season.mutable_myteamfight_info() = describe(member.world, team);
    for (const Team* target : targetsOf(member.world, team))
        *season.add_target_teamfight_list() = describe(member.world, *target);
    // The reply gives fights left, not fights used. If a day allowed 5, a team of three would have
    // 15, and 11 after 4 fights.
    season.set_max_my_fight_times(game::COMPETITION_FIGHTS_A_DAY);
    season.set_my_fight_times(game::COMPETITION_FIGHTS_A_DAY - own.fights());
    season.set_max_team_fight_times(game::COMPETITION_FIGHTS_A_DAY * team.members_size());
    season.set_team_fight_times(season.max_team_fight_times() - team.standing().fights());
    season.set_got_fight_times_reward_idx(own.claimed_fights());
    season.set_got_top_paiwei_reward_idx(own.claimed_tier());
    return season;
}

// ---- Claims

std::vector<game::ItemCount> unclaimed(const Role& role, TeamRewardKind kind) {
    const saved::Competitor& own = role.state<saved::Competitor>();
    const int claimed = kind == TeamRewardKind::FIGHTS ? own.claimed_fights() : own.claimed_tier();
    const int progress = progressOf(role, kind);
    std::vector<game::ItemCount> reward;
    for (const auto& row : role.tables().all<game::Team_Fight_RewardRow>())
        if (row.Type == kind &&
            game::teamRewardState(row, progress, claimed) == game::TeamRewardState::CLAIMABLE)
            reward.insert(reward.end(), row.Reward.begin(), row.Reward.end());
    return reward;
}

// Moves the claimed mark up to the present progress, so one claim covers every row that was
// claimable. The caller must deliver what is returned, as it no longer counts as unclaimed. With
// nothing to claim, the mark stays where it was.
std::vector<game::ItemCount> claim(Role& role, TeamRewardKind kind) {
    std::vector<game::ItemCount> reward = unclaimed(role, kind);
    if (reward.empty()) return reward;
    const int progress = progressOf(role, kind);
    saved::Competitor& own = role.state<saved::Competitor>();
    kind == TeamRewardKind::FIGHTS ? own.set_claimed_fights(progress)
                                   : own.set_claimed_tier(progress);
    return reward;
}

}  // namespace server::competition
