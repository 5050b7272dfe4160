#include "server/game/guild/GuildWars.h"

#include <cmath>
#include <utility>

#include "app/combat/Setups.h"
#include "app/combat/attributes/RoleAttrib.h"
#include "app/combat/record/Wire.h"
#include "app/config/Const.h"
#include "app/config/battle/CombatRules.h"
#include "app/config/battle/Monster.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/guild/GuildBuildingRules.h"
#include "app/config/guild/GuildWarRules.h"
#include "app/config/guild/GuildWelfareRules.h"
#include "app/config/guild/gh_pvp.h"
#include "proto/guild_war.pb.h"
#include "server/game/Trade.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/social/Mail.h"

namespace server {

namespace {

namespace combat = game::combat;
using combat::Winner;
using game::BattleType;

constexpr int ATTACKER = combat::PLAYERS_GROUP, ATTACKED = ATTACKER + 1;

// ---- Gates and guardians

struct Post {
    int64_t npc;
    const char* attribute;  ///< the guild's, which says how strong it is
};
constexpr Post POSTS[] = {
    {game::PVP_NPC_FRONT_GATE, "gf_field_south_npc"},
    {game::PVP_NPC_FRONT, "gf_field_south_monster"},
    {game::PVP_NPC_BACK_GATE, "gf_field_north_npc"},
    {game::PVP_NPC_BACK, "gf_field_north_monster"},
    {game::PVP_NPC_BASE_GATE, "gf_field_main_npc"},
    {game::PVP_NPC_BASE, "gf_field_main_monster"},
};
/// Places in the parameter of such an attribute.
constexpr size_t LIFE = 1, ATTACK = 3;

const game::GuildAttribute& attributeFor(int64_t npc) {
    return *game::guildAttribute(std::ranges::find(POSTS, npc, &Post::npc)->attribute);
}

/// Null when there is none, or it has fallen.
const pb::GroupGuard* standing(const GuildWar& war, PvpField field, bool gate) {
    for (const pb::GroupGuard& guard : war.guards()) {
        const game::GuildNpc npc{guard.npc_id()};
        if (npc.field() == field && npc.isGate() == gate && guard.cur_hp() > 0) return &guard;
    }
    return nullptr;
}

bool gateStands(const GuildWar& war, PvpField field) { return standing(war, field, true); }

/// A stage on which the guard stands alone, as strong as the guild has made it.
game::StageRow stageOf(const game::Tables& tables, const pb::GroupGuard& guard) {
    const auto& monster = rowOf<game::MonsterRow>(tables, guard.npc_id());
    const double attack =
        guildParameter(tables, attributeFor(guard.npc_id()), int(guard.npc_lv())).at(ATTACK);
    const double harder = monster.Physics_At > 0 ? 100 * attack / monster.Physics_At : 0;
    game::StageRow stage;
    stage.Monster_List = {{guard.npc_id()}};
    stage.Att_Aid = {100 * double(guard.max_hp()) / monster.HP, harder, harder};
    return stage;
}

// ---- Teams and their wounds

const std::string& nameOf(const Warrior& warrior) { return warrior.shown().username(); }

/// He is still in the guild for which he came.
bool isLoyal(const Role& role, const Warrior& warrior) {
    return guildIdOf(role) == warrior.shown().groupid();
}

/// Whoever has emptied his formation since he came stands there alone.
combat::Team warTeamOf(const Role& role) {
    combat::Team team = teamOf(role, BattleType::GUILD_PVP);
    if (team.role_list.empty())
        team.role_list.push_back({.idx = 1, .role = recordOf(role, LEADER)});
    return team;
}

combat::Team woundedTeam(World& world, const Warrior& warrior, int group,
                         combat::StageOptions& wounds) {
    combat::Team team = warTeamOf(world.role(nameOf(warrior)));
    for (const combat::Team::Member& member : team.role_list)
        if (const auto left = warrior.life().find(member.role.id); left != warrior.life().end())
            wounds.adjustments[combat::guidOf(group, member.idx)].hp = left->second;
    return team;
}

/// What a fight has done to one side.
struct Losses {
    double full = 0, before = 0, left = 0;

    double suffered() const { return std::max(before - left, 0.0); }
};

Losses lossesOf(const combat::BattleRecord& record, int group) {
    Losses losses;
    for (const combat::Preview& unit : record.preview) {
        if (combat::groupOf(unit.guid) != group) continue;
        losses.full += unit.max_hp;
        losses.before += unit.comming_hp;
        losses.left += std::max(unit.left_hp, 0.0);
    }
    return losses;
}

void keepWounds(Warrior& warrior, const combat::BattleRecord& record, int group) {
    for (const combat::Preview& unit : record.preview)
        if (combat::groupOf(unit.guid) == group)
            (*warrior.mutable_life())[unit.id] = std::max(unit.left_hp, 0.0);
    const Losses losses = lossesOf(record, group);
    warrior.mutable_shown()->set_max_hp(int64_t(losses.full));
    warrior.mutable_shown()->set_cur_hp(int64_t(losses.left));
}

void setOut(const World& world, Warrior& warrior, PvpField to) {
    pb::GroupFighter& shown = *warrior.mutable_shown();
    shown.set_last_field_id(shown.field_id());
    shown.set_field_id(int(to));
    shown.set_enter_time(world.now());
}

void carryOff(const World& world, Warrior& loser) {
    setOut(world, loser, PvpField::REVIVE);
    loser.mutable_shown()->set_revive_time(world.now() + world.tables.constants().GH_PVP_LIVETIME);
    loser.mutable_shown()->set_cur_hp(loser.shown().max_hp());
    loser.mutable_score()->set_killed_num(loser.score().killed_num() + 1);
    loser.clear_life();
    loser.clear_streak();
}

// ---- Points

int64_t powerOf(World& world, const Warrior& warrior) {
    return formationOf(world.role(nameOf(warrior)), BattleType::GUILD_PVP).power();
}

/// For the share of its life that an opponent of some power has lost.
int64_t damagePoints(const game::Tables& tables, int64_t power, const Losses& losses) {
    if (losses.suffered() <= 0) return 0;
    const auto* worth = tables.all<game::gh_pvp_jifenRow>().first(
        [&](const auto& row) { return row.zl_fd.holds(power); });
    const auto* share = tables.all<game::gh_pvp_xRow>().first([&](const auto& row) {
        return row.section.holds(int64_t(100 * losses.suffered() / losses.full));
    });
    return worth && share ? worth->cent * share->percent / 100 : 0;
}

/// For a run of wins, and for ending the loser's.
int64_t streakPoints(const game::Tables& tables, int64_t own, int64_t ended) {
    int64_t forOwn = 0, forEnded = 0;
    for (const game::gh_pvp_kRow& row : tables.all<game::gh_pvp_kRow>()) {
        if (row.times <= own) forOwn = row.l_kill;
        if (row.times <= ended) forEnded = row.zj_kill;
    }
    return forOwn + forEnded;
}

/// Books one side's fight, and gives its points. `beaten` is the player whom it has defeated.
int64_t credit(const World& world, Warrior& warrior, int64_t foesPower, const Losses& foesLosses,
               const Warrior* beaten) {
    pb::GroupFightRank& score = *warrior.mutable_score();
    int64_t points = damagePoints(world.tables, foesPower, foesLosses);
    if (beaten) {
        warrior.set_streak(warrior.streak() + 1);
        score.set_kill_num(score.kill_num() + 1);
        points += streakPoints(world.tables, warrior.streak(), beaten->streak());
    }
    score.set_total_damage(score.total_damage() + int64_t(foesLosses.suffered()));
    score.set_contribution(score.contribution() + points);
    return points;
}

// ---- Pushes

void tellMove(World& world, const GuildWar& war, const Warrior& moved, bool himToo) {
    pb::GroupFightChangeFieldNotify notify;
    *notify.mutable_role_info() = moved.shown();
    for (const Warrior& listener : war.fighters())
        if (himToo || &listener != &moved)
            world.tell(nameOf(listener), "guild.pvp.move.notify", notify);
}

/// After the attacker's reply, or his screen would give the outcome away. The one who was attacked
/// gets `more` on top.
void tellFight(World& world, const GuildWar& war, const pb::GroupFightBattleNotify& news,
               const Warrior* attacked = nullptr, const pb::GroupFightBattleNotify& more = {}) {
    for (const Warrior& listener : war.fighters()) {
        if (!world.role(nameOf(listener)).online()) continue;
        pb::GroupFightBattleNotify notify = news;
        if (&listener == attacked) notify.MergeFrom(more);
        world.after(0, [name = nameOf(listener), notify](World& later) {
            later.tell(name, "guild.pvp.battle.notify", notify);
        });
    }
}

void addLife(pb::GroupFightBattleNotify& news, const Warrior& warrior) {
    pb::GroupFightLife& life = *news.add_char_list();
    life.set_username(nameOf(warrior));
    life.set_cur_hp(warrior.shown().cur_hp());
    life.set_max_hp(warrior.shown().max_hp());
}

void addVictory(pb::GroupFightBattleNotify& news, const GuildWar& war, const Warrior& winner,
                const Warrior& loser) {
    const auto campOf = [&](const Warrior& warrior) { return defends(war, warrior) ? 1 : 2; };
    pb::GroupFightStreak& streak = *news.mutable_series_killinfo();
    streak.set_win_series_kill_num(winner.streak());
    streak.set_win_camp(campOf(winner));
    streak.set_win_nickname(winner.shown().nickname());
    streak.set_lose_series_kill_num(loser.streak());
    streak.set_lose_camp(campOf(loser));
    streak.set_lose_nickname(loser.shown().nickname());
    if (!defends(war, loser) || loser.shown().status() != statusOf(GuildOffice::MASTER)) return;
    news.mutable_mdinfo()->set_master_nickname(loser.shown().nickname());
    news.mutable_mdinfo()->set_atker_nickname(winner.shown().nickname());
}

void addDeath(pb::GroupFightBattleNotify& news, const World& world, Warrior& loser) {
    carryOff(world, loser);
    *news.mutable_change_field_notify()->mutable_role_info() = loser.shown();
}

/// The attacker's reply, as the one who was attacked sees it.
pb::GroupFightBattleNotify mirrored(const World& world, const Warrior& attacker,
                                    const pb::GroupFightBattleResp& resp) {
    pb::GroupFightBattleNotify notify;
    *notify.mutable_rcd() = resp.rcd();
    notify.set_atker_nickname(attacker.shown().nickname());
    notify.set_atker_icon(attacker.shown().image());
    notify.set_atker_evolve(attacker.shown().evolve());
    notify.set_battle_time(world.now());
    notify.set_self_battle_contribution(resp.enemy_battle_contribution());
    notify.set_enemy_battle_contribution(resp.self_battle_contribution());
    notify.set_self_series_kill_times(resp.enemy_series_kill_times());
    notify.set_atker_series_kill_times(resp.self_series_kill_times());
    return notify;
}

// ---- Fights

combat::FightContext contextOf(const World& world) {
    return {.tables = world.tables,
            .total_time = game::roundTime(world.tables, BattleType::GUILD_PVP)};
}

combat::BattleRecord played(const std::unique_ptr<combat::Simulation>& fight) {
    combat::playToEnd(*fight);
    return fight->get_rcd();
}

pb::GroupFightBattleResp replyTo(const World& world, Warrior& attacker,
                                 const combat::BattleRecord& record, int64_t points) {
    attacker.set_next_fight(world.now() + world.tables.constants().GH_PVP_FIGHTTIME);
    pb::GroupFightBattleResp resp;
    resp.set_next_fight_time(attacker.next_fight());
    *resp.mutable_rcd() = combat::toMessage(record);
    resp.set_self_battle_contribution(points);
    resp.set_self_series_kill_times(attacker.streak());
    return resp;
}

// ---- Beginning and end

void muster(World& world, GuildWar& war, const Guild& guild, int highestLevel) {
    for (const Role* member : membersOf(world, guild))
        if (member->madeUp() && member->level() <= highestLevel) enlist(war, *member);
}

Letter letterOf(const World& world, const GuildWar& war, const Warrior& warrior, bool won) {
    constexpr int64_t HELD = 8, TAKEN = 11, NOT_TAKEN = 12;
    const int64_t rank = rankOf(war, warrior);
    if (!defends(war, warrior))
        return {.tempid = won ? TAKEN : NOT_TAKEN,
                .params = {findGuild(world, war.guild())->name(), rank}};
    if (!won)
        return {.title = "Guild War: Overrun",
                .content = "The Great Gate fell. Thank you for standing in it.",
                .sender = "The War Room"};
    const Guild* foe = war.attackers().empty() ? nullptr : findGuild(world, war.attackers(0));
    return {.tempid = HELD, .params = {foe ? foe->name() : "all comers"}};
}

/// Real attackers share the spoils evenly; made-up ones leave them where they are.
void payRewards(World& world, const GuildWar& war) {
    Guild& owner = guildOf(world, war.guild());
    const bool fell = !gateStands(war, PvpField::BASE);
    owner.set_gates_fell(fell);
    std::vector<const Warrior*> players;
    for (const Warrior& warrior : war.fighters())
        if (!world.role(nameOf(warrior)).madeUp()) players.push_back(&warrior);
    const auto raiders =
        std::ranges::count_if(players, [&](const Warrior* each) { return !defends(war, *each); });
    const game::WarSpoils spoils =
        warSpoils(world.tables, owner.artifacts().artifact_val(), diamondPool(world, owner));

    for (const Warrior* warrior : players) {
        Role& role = world.role(nameOf(*warrior));
        const bool won = defends(war, *warrior) != fell;
        Letter letter = letterOf(world, war, *warrior, won);
        if (const auto* row =
                territoryReward(world.tables, int(war.level()), rankOf(war, *warrior)))
            letter.reward = won ? row->reward_list_win : row->reward_list_lost;
        if (won && fell) {
            const int64_t points = spoils.points / raiders;
            owner.mutable_artifacts()->set_artifact_val(owner.artifacts().artifact_val() - points);
            Trade(role).give(game::ITEM_GUILD_DKP, points);
            if (spoils.diamonds >= raiders)
                letter.reward.push_back({game::ITEM_DIAMOND_ID, spoils.diamonds / raiders});
        }
        sendMail(role, letter);
    }
}

}  // namespace

// ---- Wars

const GuildWar* findWar(const World& world, int64_t territory) {
    const auto& wars = world.state<saved::GuildWars>().wars();
    return wars.count(territory) ? &wars.at(territory) : nullptr;
}

GuildWar& warFor(World& world, const Guild& owner, int highestLevel) {
    GuildWar& war = (*world.state<saved::GuildWars>().mutable_wars())[owner.id()];
    if (war.has_guild()) return war;
    war.set_guild(owner.id());
    war.set_level(owner.level());
    war.set_begin(defenceTime(world, owner));
    for (const Post& post : POSTS) {
        const game::GuildAttribute& attribute = attributeFor(post.npc);
        pb::GroupGuard& guard = *war.add_guards();
        guard.set_npc_id(post.npc);
        guard.set_npc_lv(attributeOf(owner, attribute).level());
        guard.set_max_hp(int64_t(parameterOf(world, owner, attribute).at(LIFE)));
        guard.set_cur_hp(guard.max_hp());
    }
    muster(world, war, owner, highestLevel);
    return war;
}

bool isRaging(const World& world, const GuildWar& war) {
    const int64_t since = world.now() - war.begin();
    return since >= 0 && since < world.tables.constants().GH_PVP_TIME &&
           gateStands(war, PvpField::BASE);
}

void referee(World& world, GuildWar& war) {
    if (war.over()) return;
    const auto hasLeft = [&](const Warrior& warrior) {
        return !isLoyal(world.role(nameOf(warrior)), warrior);
    };
    for (Warrior& warrior : *war.mutable_fighters()) {
        if (!hasLeft(warrior)) continue;
        setOut(world, warrior, PvpField::NONE);
        tellMove(world, war, warrior, false);
    }
    eraseIf(*war.mutable_fighters(), hasLeft);

    const bool disbanded = !findGuild(world, war.guild());
    war.set_over(disbanded || (world.now() >= war.begin() && !isRaging(world, war)));
    if (war.over() && !disbanded) payRewards(world, war);
}

int64_t diamondPool(const World& world, const Guild& guild) {
    const int64_t level = attributeOf(guild, mainAtt(game::GuildBuilding::WELFARE)).level();
    return guildWelfare(world.tables, int(level), guild.members_size(), false);
}

// ---- Who takes part

const Warrior* findWarrior(const GuildWar& war, const std::string& username) {
    const auto found = std::ranges::find(war.fighters(), username, nameOf);
    return found == war.fighters().end() ? nullptr : &*found;
}

Warrior* findWarrior(GuildWar& war, const std::string& username) {
    return const_cast<Warrior*>(findWarrior(std::as_const(war), username));
}

const Warrior* partOf(const Role& role, int64_t territory) {
    const GuildWar* war = findWar(role.world, territory);
    const Warrior* own = war ? findWarrior(*war, role.username()) : nullptr;
    return own && isLoyal(role, *own) ? own : nullptr;
}

Warrior& enlist(GuildWar& war, const Role& role) {
    const pb::RoleGroupData& own = role.data().group_data();
    const auto introduce = [&](auto& entry) {
        entry.set_username(role.username());
        entry.set_nickname(role.nickname());
        entry.set_groupid(own.groupid());
        entry.set_groupname(own.name());
        entry.set_status(own.status());
    };
    Warrior& warrior = *war.add_fighters();
    pb::GroupFighter& shown = *warrior.mutable_shown();
    introduce(shown);
    introduce(*warrior.mutable_score());
    shown.set_vip_lv(role.data().vip_info().vip_level());
    shown.set_level(role.level());
    shown.set_image(role.data().leader().id());
    shown.set_evolve(role.data().leader().evolve());

    const combat::Team team = warTeamOf(role);
    double life = 0;
    for (const combat::Team::Member& member : team.role_list)
        life += combat::calc_role_attrib(role.tables(), member.role, team.account)
                    .attrib_list[game::Attrib::MAXHP];
    shown.set_max_hp(int64_t(life));
    shown.set_cur_hp(shown.max_hp());
    return warrior;
}

void declareWar(World& world, GuildWar& war, const Guild& attacker, int highestLevel) {
    war.add_attackers(attacker.id());
    muster(world, war, attacker, highestLevel);
}

bool defends(const GuildWar& war, const Warrior& warrior) {
    return warrior.shown().groupid() == war.guild();
}

PvpField fieldOf(const Warrior& warrior) { return PvpField(warrior.shown().field_id()); }

bool isTravelling(const World& world, const Warrior& warrior) {
    return world.now() < warrior.shown().enter_time() + world.tables.constants().GH_PVP_MOVETIME;
}

bool isDead(const World& world, const Warrior& warrior) {
    return world.now() < warrior.shown().revive_time();
}

std::vector<const Warrior*> ranking(const GuildWar& war, bool defenders) {
    std::vector<const Warrior*> side;
    for (const Warrior& warrior : war.fighters())
        if (defends(war, warrior) == defenders) side.push_back(&warrior);
    std::ranges::stable_sort(side, std::greater(),
                             [](const Warrior* each) { return each->score().contribution(); });
    return side;
}

int rankOf(const GuildWar& war, const Warrior& warrior) {
    const auto side = ranking(war, defends(war, warrior));
    return int(std::ranges::find(side, &warrior) - side.begin()) + 1;
}

// ---- Moving

bool mayEnter(const GuildWar& war, const Warrior& warrior, PvpField field) {
    const bool shut = gateStands(war, PvpField::FRONT) && gateStands(war, PvpField::BACK);
    if (field == PvpField::BASE && shut && !defends(war, warrior)) return false;
    return field == PvpField::REVIVE || gateStands(war, field);
}

void march(World& world, GuildWar& war, Warrior& warrior, PvpField field) {
    setOut(world, warrior, field);
    tellMove(world, war, warrior, false);
}

void revive(World& world, GuildWar& war, Warrior& warrior) {
    pb::GroupFighter& shown = *warrior.mutable_shown();
    shown.set_buy_revive_times(shown.buy_revive_times() + 1);
    shown.clear_revive_time();
    shown.clear_enter_time();
    tellMove(world, war, warrior, true);
}

// ---- Fighting

std::vector<Warrior*> foesOf(const World& world, GuildWar& war, const Warrior& warrior) {
    std::vector<Warrior*> foes;
    for (Warrior& other : *war.mutable_fighters())
        if (defends(war, other) != defends(war, warrior) && fieldOf(other) == fieldOf(warrior) &&
            !isTravelling(world, other) && !isDead(world, other))
            foes.push_back(&other);
    return foes;
}

int64_t guardToFight(const World& world, GuildWar& war, const Warrior& warrior) {
    if (defends(war, warrior)) return 0;
    const pb::GroupGuard* guard = standing(war, fieldOf(warrior), false);
    if (!guard && foesOf(world, war, warrior).empty())
        guard = standing(war, fieldOf(warrior), true);
    return guard ? guard->npc_id() : 0;
}

pb::GroupFightBattleResp attack(World& world, GuildWar& war, Warrior& attacker, Warrior& foe) {
    combat::StageOptions wounds;
    const combat::Team left = woundedTeam(world, attacker, ATTACKER, wounds);
    const combat::Team right = woundedTeam(world, foe, ATTACKED, wounds);
    combat::BattleRecord record =
        played(combat::create_role_list_group_pvp(contextOf(world), left, right, wounds));
    record.result.guid = {nameOf(attacker), nameOf(foe)};
    record.result.nickname = {attacker.shown().nickname(), foe.shown().nickname()};
    keepWounds(attacker, record, ATTACKER);
    keepWounds(foe, record, ATTACKED);

    const bool won = record.result.winner == Winner::SIDE_1;
    const bool lost = record.result.winner == Winner::SIDE_2;
    const int64_t points = credit(world, attacker, powerOf(world, foe), lossesOf(record, ATTACKED),
                                  won ? &foe : nullptr);
    pb::GroupFightBattleResp resp = replyTo(world, attacker, record, points);
    resp.set_enemy_battle_contribution(credit(world, foe, powerOf(world, attacker),
                                              lossesOf(record, ATTACKER),
                                              lost ? &attacker : nullptr));
    resp.set_enemy_nickname(foe.shown().nickname());
    resp.set_enemy_series_kill_times(foe.streak());

    pb::GroupFightBattleNotify news;
    addLife(news, attacker);
    addLife(news, foe);
    if (won || lost) {
        addVictory(news, war, won ? attacker : foe, won ? foe : attacker);
        addDeath(news, world, won ? foe : attacker);
    }
    tellFight(world, war, news, &foe, mirrored(world, attacker, resp));
    return resp;
}

pb::GroupFightBattleResp attack(World& world, GuildWar& war, Warrior& attacker, int64_t npc) {
    pb::GroupGuard& guard = *std::ranges::find(*war.mutable_guards(), npc, &pb::GroupGuard::npc_id);
    combat::StageOptions wounds;
    wounds.adjustments[combat::Adjustment::ENEMIES].hp = double(guard.cur_hp());
    const combat::Team team = woundedTeam(world, attacker, ATTACKER, wounds);
    const combat::BattleRecord record = played(combat::create_role_list_group_pve(
        contextOf(world), team, stageOf(world.tables, guard), wounds));
    keepWounds(attacker, record, ATTACKER);
    const Losses losses = lossesOf(record, ATTACKED);
    guard.set_cur_hp(std::min(guard.max_hp(), int64_t(std::ceil(losses.left))));

    const pb::GroupFightBattleResp resp =
        replyTo(world, attacker, record,
                credit(world, attacker, powerOf(world, attacker), losses, nullptr));
    pb::GroupFightBattleNotify news;
    addLife(news, attacker);
    pb::GroupFightLife& life = *news.add_char_list();
    life.set_npc_id(npc);
    life.set_cur_hp(guard.cur_hp());
    life.set_max_hp(guard.max_hp());
    if (record.result.winner == Winner::SIDE_2) addDeath(news, world, attacker);
    tellFight(world, war, news);
    return resp;
}

}  // namespace server
