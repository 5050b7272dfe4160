// The world boss. It is there for an hour at noon; once it has fallen, the next day's is stronger.
// A day's boss is made when somebody first asks for it, and made-up players then catch up.
#include <algorithm>
#include <set>

#include "app/combat/attributes/StageBoss.h"
#include "app/config/battle/Monster.h"
#include "app/config/challenge/BossRules.h"
#include "app/config/challenge/Boss_Paiming.h"
#include "app/config/challenge/WorldBossRules.h"
#include "app/config/text/String.h"
#include "proto/challenge.pb.h"
#include "proto/common.pb.h"
#include "proto/fights.pb.h"
#include "proto/server_challenge.pb.h"
#include "server/game/Answers.h"
#include "server/game/Deeds.h"
#include "server/game/Dice.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/arena/Rankings.h"
#include "server/game/battle/Fights.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/roles/Snapshots.h"
#include "server/game/social/Mail.h"

namespace server {

namespace {

// Offsets into a day; wakeNextBoss turns them into begin_time and end_time through
// world.clock.today.
constexpr int64_t BEGINS = game::WORLD_BOSS_COMES * HOUR, ENDS = game::WORLD_BOSS_GOES * HOUR;
constexpr int64_t RANK_LETTER = 5;
/// Left to themselves, the made-up players take some two thirds of its life.
constexpr int64_t STRIKE_EVERY = 15, STRIKES_TO_KILL = 360;

/// Those who are told of every blow.
struct Watchers {
    // A set, so entering twice still brings one message for each blow.
    std::set<std::string> usernames;
};

// For reading only; whoever changes the boss asks world.state for it directly.
const saved::WorldBoss& stateOf(const World& world) { return world.state<saved::WorldBoss>(); }

// This is also 0 when there is no boss at all, so has_boss must be checked before a zero is read
// as a fallen boss.
int64_t lifeLeft(const World& world) { return stateOf(world).boss().boss_attr().boss_curhp(); }

// Whoever hasn't fought today gets an empty record with zero fights and damage. Looking doesn't
// add an entry to the map, so standings still sees an empty map as nobody having struck.
saved::WorldBoss::Fighter fighterOf(const Role& role) {
    const auto& fighters = stateOf(role.world).fighters();
    const auto found = fighters.find(role.username());
    return found == fighters.end() ? saved::WorldBoss::Fighter() : found->second;
}

std::vector<Standing> standings(World& world) {
    if (stateOf(world).fighters().empty()) return {};
    return standingsBy(world, [](const Role& role) { return fighterOf(role).damage(); });
}

// Pays for the places and closes the day. The boss is marked as settled first: catchUp and settle
// look at that mark before they strike, which keeps the ranks from being paid twice.
void payRanks(World& world) {
    world.state<saved::WorldBoss>().set_settled(true);
    const int64_t stage = stateOf(world).boss().boss_stage_id();
    int64_t place = 0;
    for (const Standing& each : standings(world)) {
        // Made-up players are skipped only after they are counted, so they hold their places. With
        // two of them in front, the first real player is paid for place 3.
        ++place;
        if (each.role->madeUp()) continue;
        Role& role = world.role(each.role->username());
        // A place that no bracket of this stage holds brings no letter, but its deed is still
        // reported.
        const auto* bracket = world.tables.all<game::Boss_PaimingRow>().first(
            [&](const auto& row) { return row.Stage_ID == stage && row.Paiming.holds(place); });
        if (bracket)
            sendMail(role, {.tempid = RANK_LETTER, .params = {place}, .reward = bracket->Item});
        report(role, {.kind = Deed::WORLD_BOSS_RANK, .value = place});
    }
}

// The letter's template has the same number as the boss's stage. If the monster's name has no
// text, the letter goes out with an empty one.
void payLastBlow(Role& role) {
    const pb::WorldBoss& boss = stateOf(role.world).boss();
    const auto* name = role.tables().find<game::StringRow>(
        rowOf<game::MonsterRow>(role.tables(), boss.boss_id()).NAME_ID);
    sendMail(role,
             {.tempid = boss.boss_stage_id(), .params = {name ? name->CONTENT : std::string()}});
}

void announce(const Role& role, int64_t damage) {
    pb::WBFightNotify notify;
    // Read from the state, so strike must lower the life before it announces the blow.
    notify.set_is_dead(lifeLeft(role.world) == 0);
    *notify.mutable_role_damage() = blowOf(role, damage);
    for (const std::string& watcher : role.world.live<Watchers>().usernames)
        role.world.tell(watcher, "worldboss.notify", notify);
}

// The one way in which the boss loses life. The caller must make sure that it isn't settled yet:
// at zero life, even an empty blow would go on to the payments below.
void strike(Role& role, int64_t damage) {
    World& world = role.world;
    saved::WorldBoss& state = world.state<saved::WorldBoss>();
    // Nobody is credited with more than was left: a blow of 1000 at 300 life counts as 300. So the
    // damage of all fighters adds up to the life lost.
    damage = std::min(damage, lifeLeft(world));
    state.mutable_boss()->mutable_boss_attr()->set_boss_curhp(lifeLeft(world) - damage);
    saved::WorldBoss::Fighter& fighter = (*state.mutable_fighters())[role.username()];
    fighter.set_damage(fighter.damage() + damage);
    announce(role, damage);
    if (lifeLeft(world) > 0) return;
    payLastBlow(role);
    payRanks(world);
}

/// The stronger of them come more often.
void strikeMadeUp(World& world) {
    const std::vector<Role*> players = world.population();
    // The inner roll sets how far down the list the outer one may reach, which favours the front.
    // With 10 players the outer roll has 1 to 5 sides: the first player comes up in about 46 of
    // 100 strikes, the fifth in 4, and the last five never.
    Role& player = *players[size_t(rollDice(1 + rollDice(int(players.size()) / 2)))];
    // A strike is half to one and a half times the usual one: with a full life of 3,600,000 the
    // usual is 10,000 and the strike 5,000 to 15,000. The floor of 1 matters when the life is
    // below 360 and the division gives 0.
    const int64_t usual = stateOf(world).boss().boss_attr().boss_maxhp() / STRIKES_TO_KILL;
    strike(player, std::max<int64_t>(usual * (500 + rollDice(1001)) / 1000, 1));
}

/// Lets happen what is due by now.
void catchUp(World& world) {
    // Asked anew before each strike, since a strike can kill the boss and settle it in the middle
    // of the loop.
    const auto over = [&] { return !stateOf(world).has_boss() || stateOf(world).settled(); };
    if (over()) return;
    const int64_t begin = stateOf(world).boss().begin_time(),
                  end = stateOf(world).boss().end_time();
    // How many strikes should have fallen since the beginning, with the clock stopped at the end.
    // At 100 seconds that is 100 / 15 = 6; before the beginning it is not above zero, so nothing
    // happens.
    const int64_t due = (std::min(world.now(), end) - begin) / STRIKE_EVERY;
    while (!over() && stateOf(world).strikes() < due) {
        // The count is kept in the state, so the next call goes on from here and repeats no
        // strike.
        world.state<saved::WorldBoss>().set_strikes(stateOf(world).strikes() + 1);
        strikeMadeUp(world);
    }
    // The boss goes home alive: the ranks are paid, but there is no letter for a last blow. If it
    // fell, strike has paid already and over() holds.
    if (!over() && world.now() >= end) payRanks(world);
}

void wakeNextBoss(World& world) {
    const auto bossOf = [&](int64_t number) {
        return game::combat::bossOf(world.tables, game::WORLD_BOSS_STAGE_PREFIX + number);
    };
    // A world that never had a boss has number 0 and starts at 1.
    int64_t number = std::max<int64_t>(stateOf(world).number(), 1);
    // Only a fallen boss makes way for a stronger one; a survivor comes again under its number
    // with full life. If 3 has fallen and there is no monster for 4, then 3 returns.
    if (stateOf(world).has_boss() && lifeLeft(world) == 0 && bossOf(number + 1).monster) ++number;
    const auto [monster, life] = bossOf(number);

    saved::WorldBoss next;
    next.set_number(number);
    pb::WorldBoss& boss = *next.mutable_boss();
    boss.set_boss_stage_id(game::WORLD_BOSS_STAGE_PREFIX + number);
    boss.set_boss_id(monster);
    boss.mutable_boss_attr()->set_boss_curhp(life);
    boss.mutable_boss_attr()->set_boss_maxhp(life);
    boss.set_begin_time(world.clock.today(BEGINS));
    boss.set_end_time(world.clock.today(ENDS));
    // The end of today, by which todaysBoss knows whether the boss in the state is still today's.
    boss.set_next_refresh_time(world.clock.today(DAY));
    boss.set_boss_guid(world.nextGuid());
    // The whole state is replaced, so the fighters, the count of strikes and the settled mark
    // start afresh, and with them everybody's fights for the day.
    world.state<saved::WorldBoss>() = std::move(next);
}

const pb::WorldBoss& todaysBoss(World& world) {
    // The old boss must be finished first: its missing strikes fall and its ranks are paid before
    // wakeNextBoss wipes its fighters. The second call gives a boss made late in the day the
    // strikes it has missed.
    catchUp(world);
    if (stateOf(world).boss().next_refresh_time() != world.clock.today(DAY)) {
        wakeNextBoss(world);
        catchUp(world);
    }
    return stateOf(world).boss();
}

// ---- Answers

pb::WorldBossGetResp fetch(const Role& role) {
    // The boss is asked for first, because that may begin a new day and clear the fights and the
    // damage reported below it.
    pb::WorldBossGetResp resp;
    *resp.mutable_world_boss() = todaysBoss(role.world);
    pb::RoleWorldBoss& own = *resp.mutable_role_wbinfo();
    own.set_challenge_times(game::WORLD_BOSS_FIGHTS_A_DAY - fighterOf(role).fights());
    own.set_max_challenge_times(game::WORLD_BOSS_FIGHTS_A_DAY);
    own.set_total_damage(fighterOf(role).damage());

    // One ranking serves both the player's own place and the list, which is cut to
    // DAMAGE_RANKING_PLACES.
    const std::vector<Standing> all = standings(role.world);
    resp.mutable_wbrank()->set_rank(placeOf(all, role));
    for (const Standing& each :
         std::span(all).first(std::min(all.size(), game::DAMAGE_RANKING_PLACES))) {
        pb::DamageRank::Cell& cell = *resp.mutable_wbrank()->add_list();
        *cell.mutable_role() = baseInfoOf(*each.role);
        cell.set_damage(each.value);
    }
    return resp;
}

pb::WorldBosstAttrResp tellLife(const Role& role) {
    pb::WorldBosstAttrResp resp;
    *resp.mutable_boss_attr() = todaysBoss(role.world).boss_attr();
    return resp;
}

pb::WorldBosstEnterResp enter(const Role& role) {
    role.world.live<Watchers>().usernames.insert(role.username());
    return {};
}

// Also runs at logout, so nobody has to leave properly. For someone who wasn't watching, it does
// nothing.
pb::WorldBosstLeaveResp leave(const Role& role) {
    role.world.live<Watchers>().usernames.erase(role.username());
    return {};
}

void beforeFight(Role& role, int64_t stage) {
    constexpr int64_t BOSSES = 10'000;
    // Other fights pass untouched. Stages are compared by their ten thousands: if the prefix were
    // 70000, stages 70000 to 79999 would be checked here.
    if (stage / BOSSES != game::WORLD_BOSS_STAGE_PREFIX / BOSSES) return;
    const pb::WorldBoss& boss = todaysBoss(role.world);
    require(stage == boss.boss_stage_id() && role.now() >= boss.begin_time() &&
                role.now() < boss.end_time(),
            "The boss is not at home.");
    require(lifeLeft(role.world) > 0, "The boss has fallen already.");
    // The count goes up in settle, when a fight is handed in, and not here.
    require(fighterOf(role).fights() < game::WORLD_BOSS_FIGHTS_A_DAY, "No fights are left today.");
}

/// A fight during which the boss has fallen or gone home still earns its chest.
pb::WorldBossFightResp settle(Role& role, const pb::WorldBossFightReq& req) {
    const pb::WorldBoss boss = todaysBoss(role.world);
    // Each boss has its own guid, so a fight begun against yesterday's is refused once today's has
    // taken its place.
    require(req.boss_guid() == boss.boss_guid(), "The boss is not at home.");
    endPreparedFight(role, boss.boss_stage_id());
    const int64_t fights = fighterOf(role).fights();
    (*role.world.state<saved::WorldBoss>().mutable_fighters())[role.username()].set_fights(fights +
                                                                                           1);

    const int64_t dealt = dealtIn(req.rcd());
    // After the boss is settled no blow may count, as the ranks have been paid. A won fight takes
    // all the life that is left, whatever the record says was dealt.
    if (!stateOf(role.world).settled())
        strike(role, isWon(req.rcd()) ? lifeLeft(role.world) : dealt);
    pb::WorldBossFightResp resp;
    // The chest goes by the damage of the whole fight, not by the part that strike credited.
    for (const auto& chest : game::getWorldBossDamageData(role.tables(), boss.boss_stage_id()))
        if (chest.damage.holds(dealt)) Trade(role, resp).give(chest.reward);
    report(role, {.kind = Deed::WORLD_BOSS, .value = dealt});
    return resp;
}

const Answers worldBossAnswers{
    {"worldboss.fetch", fetch},
    {"worldboss.attri", tellLife},
    {"worldboss.enter", enter},
    {"worldboss.leave", leave},
    {"worldboss.fight", settle},
    {"worldboss.active",
     [](const Role& role) {
         // Lets due strikes fall but makes no new boss, unlike todaysBoss.
         catchUp(role.world);
         return pb::Result();
     }},
};

// Between requests, the regular catchUp keeps the made-up players striking and pays the ranks when
// time is up.
const Hooks worldBossHooks{BeforeFight{beforeFight}, Every{STRIKE_EVERY, catchUp}, OnLogout{leave}};

}  // namespace

}  // namespace server
