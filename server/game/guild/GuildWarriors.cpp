/*
 * Keeps the list of a war's fighters and the state each of them carries: his side, his field, when
 * he set out and when he comes back to life. No timer runs here; travel and death are worked out
 * by comparing stored times with world.now(), so they end by themselves without a write. enlist
 * adds an entry, march and carryOff send a warrior off through setOut, and revive clears both
 * times. march doesn't ask whether the move is allowed, as mayEnter answers that separately.
 */
#include "server/game/guild/GuildWarriors.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "app/combat/attributes/RoleAttrib.h"
#include "app/config/Const.h"
#include "proto/guild_war.pb.h"
#include "server/game/heroes/Formations.h"

namespace server {

namespace {

void setOut(const World& world, Warrior& warrior, PvpField to) {
    pb::GroupFighter& shown = *warrior.mutable_shown();
    // The old field must be saved before it is overwritten. enter_time holds the departure; he
    // arrives GH_PVP_MOVETIME later.
    shown.set_last_field_id(shown.field_id());
    shown.set_field_id(int(to));
    shown.set_enter_time(world.now());
}

void tellMove(World& world, const GuildWar& war, const Warrior& moved, bool himToo) {
    pb::GroupFightChangeFieldNotify notify;
    *notify.mutable_role_info() = moved.shown();
    for (const Warrior& listener : war.fighters())
        if (himToo || &listener != &moved)
            world.tell(nameOf(listener), "guild.pvp.move.notify", notify);
}

}  // namespace

// ---- Who takes part

const Warrior* findWarrior(const GuildWar& war, const std::string& username) {
    const auto found = std::ranges::find(war.fighters(), username, nameOf);
    return found == war.fighters().end() ? nullptr : &*found;
}

Warrior* findWarrior(GuildWar& war, const std::string& username) {
    // as_const picks the const overload, where a plain call would recurse without end. Casting
    // back is allowed because the war came in as non-const.
    return const_cast<Warrior*>(findWarrior(std::as_const(war), username));
}

const Warrior* partOf(const Role& role, int64_t territory) {
    const GuildWar* war = findWar(role.world, territory);
    const Warrior* own = war ? findWarrior(*war, role.username()) : nullptr;
    return own && isLoyal(role, *own) ? own : nullptr;
}

Warrior& enlist(GuildWar& war, const Role& role) {
    const pb::RoleGroupData& own = role.data().group_data();
    // Generic, because the fighter's card and his score are different message types with the same
    // setters.
    const auto introduce = [&](auto& entry) {
        entry.set_username(role.username());
        entry.set_nickname(role.nickname());
        entry.set_groupid(own.groupid());
        entry.set_groupname(own.name());
        entry.set_status(own.status());
    };
    // Always appends, so the caller must know that he isn't on the list yet.
    Warrior& warrior = *war.add_fighters();
    pb::GroupFighter& shown = *warrior.mutable_shown();
    introduce(shown);
    introduce(*warrior.mutable_score());
    shown.set_vip_lv(role.data().vip_info().vip_level());
    shown.set_level(role.level());
    shown.set_image(role.data().leader().id());
    shown.set_evolve(role.data().leader().evolve());

    const game::combat::Team team = warTeamOf(role);
    // Sums the full life of his heroes, so that the bar is right before his first fight;
    // afterwards keepWounds sets it. life() stays empty, which means unhurt.
    double life = 0;
    for (const game::combat::Team::Member& member : team.role_list)
        life += game::combat::calc_role_attrib(role.tables(), member.role, team.account)
                    .attrib_list[game::Attrib::MAXHP];
    shown.set_max_hp(int64_t(life));
    shown.set_cur_hp(shown.max_hp());
    return warrior;
}

void muster(World& world, GuildWar& war, const Guild& guild, int highestLevel) {
    // A member exactly at highestLevel still comes.
    for (const Role* member : membersOf(world, guild))
        if (member->madeUp() && member->level() <= highestLevel) enlist(war, *member);
}

const std::string& nameOf(const Warrior& warrior) { return warrior.shown().username(); }

bool isLoyal(const Role& role, const Warrior& warrior) {
    return guildIdOf(role) == warrior.shown().groupid();
}

bool defends(const GuildWar& war, const Warrior& warrior) {
    // Whoever isn't of the owner's guild counts as an attacker, so several attacking guilds form
    // one side.
    return warrior.shown().groupid() == war.guild();
}

game::combat::Team warTeamOf(const Role& role) {
    game::combat::Team team = teamOf(role, game::BattleType::GUILD_PVP);
    if (team.role_list.empty())
        team.role_list.push_back({.idx = 1, .role = recordOf(role, LEADER)});
    return team;
}

std::vector<const Warrior*> ranking(const GuildWar& war, bool defenders) {
    std::vector<const Warrior*> side;
    for (const Warrior& warrior : war.fighters())
        if (defends(war, warrior) == defenders) side.push_back(&warrior);
    // Stable, so equal contributions keep the order of joining: 50, 80, 50 gives the second, the
    // first, then the third.
    std::ranges::stable_sort(side, std::greater(),
                             [](const Warrior* each) { return each->score().contribution(); });
    return side;
}

int rankOf(const GuildWar& war, const Warrior& warrior) {
    const auto side = ranking(war, defends(war, warrior));
    // Searches by address, so the warrior must be an element of this war's list; a copy would come
    // out one past the last.
    return int(std::ranges::find(side, &warrior) - side.begin()) + 1;
}

// ---- Moving

PvpField fieldOf(const Warrior& warrior) { return PvpField(warrior.shown().field_id()); }

bool isTravelling(const World& world, const Warrior& warrior) {
    // Having set out at 1000 with a move time of 30, he is travelling up to 1029 and there at
    // 1030.
    return world.now() < warrior.shown().enter_time() + world.tables.constants().GH_PVP_MOVETIME;
}

bool mayEnter(const GuildWar& war, const Warrior& warrior, PvpField field) {
    // One fallen side gate is enough to open the base to attackers.
    const bool shut = standingGate(war, PvpField::FRONT) && standingGate(war, PvpField::BACK);
    if (field == PvpField::BASE && shut && !defends(war, warrior)) return false;
    // A field whose gate has fallen is closed to both sides; the cemetery needs no gate.
    return field == PvpField::REVIVE || standingGate(war, field);
}

void march(World& world, GuildWar& war, Warrior& warrior, PvpField field) {
    setOut(world, warrior, field);
    tellMove(world, war, warrior, false);
}

// ---- Falling

bool isDead(const World& world, const Warrior& warrior) {
    // False when no revive time is set. Once it has passed he lives again, but his field remains
    // the cemetery until he marches.
    return world.now() < warrior.shown().revive_time();
}

void carryOff(const World& world, Warrior& loser) {
    setOut(world, loser, PvpField::REVIVE);
    loser.mutable_shown()->set_revive_time(world.now() + world.tables.constants().GH_PVP_LIVETIME);
    // The full bar goes with clearing life() below, after which his team enters its next fight
    // without wounds.
    loser.mutable_shown()->set_cur_hp(loser.shown().max_hp());
    loser.mutable_score()->set_killed_num(loser.score().killed_num() + 1);
    loser.clear_life();
    loser.clear_streak();
}

void revive(World& world, GuildWar& war, Warrior& warrior) {
    pb::GroupFighter& shown = *warrior.mutable_shown();
    // Only counts the purchase; no price is taken here.
    shown.set_buy_revive_times(shown.buy_revive_times() + 1);
    shown.clear_revive_time();
    // carryOff set this too, and without clearing it he would still count as travelling if he
    // revives within the move time.
    shown.clear_enter_time();
    tellMove(world, war, warrior, true);
}

}  // namespace server
