/*
 * Finds the members of the influence war, ranks the factions and turns members' ore into
 * experience for their faction. All of it reads and writes the saved war behind kept, so a change
 * to a member or faction found here is a change to the saved war. donate takes ore and points
 * without checking them and has to follow a yes from mayDonate. What is given counts twice: as the
 * faction's experience, and through givenBy as its rank in standings, which plunder looks at too.
 */
#include "server/game/influence/InfluenceWar.h"

#include <algorithm>

#include "app/config/Const.h"
#include "app/config/influence/InfluenceRules.h"
#include "app/config/influence/Influence_Upgrade.h"
#include "server/game/heroes/Formations.h"
#include "server/game/roles/Snapshots.h"

namespace server {

namespace {

constexpr int KEPT_LOG = 60;

}  // namespace

InfluenceWar::InfluenceWar(World& world)
    : kept(world.state<saved::InfluenceWar>()), world_(world), now_(world.now()) {}

std::string influenceRoomOf(Role& role) {
    if (!isEnlisted(role)) return "";
    // The war can be missing although the player is enlisted, which gives no room. Once there is a
    // war, find must know each enlisted player, as its result is used unchecked.
    const auto war = InfluenceWar::of(role.world);
    return war ? game::influenceWorldId(war->id(), war->find(role.username())->faction()) : "";
}

// ---- Members and factions

InfluenceWar::Member* InfluenceWar::find(const std::string& username) const {
    for (Member& member : *kept.mutable_members())
        if (member.username() == username) return &member;
    return nullptr;
}

InfluenceWar::Faction& InfluenceWar::factionOf(const Member& member) const {
    return *kept.mutable_factions(member.faction() - 1);
}

int64_t InfluenceWar::powerOf(const Member& member) const {
    return formationOf(roleOf(member)).power();
}

pb::IFSnap InfluenceWar::snapOf(const Member& member) const {
    const pb::Snapshot player = snapshotOf(roleOf(member));
    pb::IFSnap snap;
    snap.set_pos(member.pos());
    snap.set_username(member.username());
    snap.set_nickname(player.nickname());
    snap.set_image(player.image());
    snap.set_evolve(player.evolve());
    snap.set_star(player.star());
    snap.set_index(member.faction());
    snap.set_total_mine(int64_t(member.ore()));
    *snap.mutable_reincarnat_lev() = player.reincarnat_lev();
    snap.set_pve_power(powerOf(member));
    return snap;
}

int64_t InfluenceWar::givenBy(int faction) const {
    int64_t given = 0;
    for (const Member& member : kept.members())
        if (member.faction() == faction) given += member.given();
    return given;
}

std::vector<int> InfluenceWar::standings() const {
    std::vector factions{1, 2, 3};
    // A tie keeps the lower number first: gifts of 300, 500 and 500 give 2, 3, 1.
    std::ranges::stable_sort(factions, std::greater(), [this](int each) { return givenBy(each); });
    return factions;
}

void InfluenceWar::log(int id, const std::vector<int64_t>& values) {
    pb::IFLogLine& line = *kept.add_log();
    line.set_id(id);
    line.set_time(now_);
    line.mutable_value()->Add(values.begin(), values.end());
    if (kept.log_size() > KEPT_LOG) kept.mutable_log()->erase(kept.log().begin());
}

// ---- Donations

int InfluenceWar::pointsLeft(const Member& member) const {
    return game::dailyDonationPoints(world_.tables, kept.rule_of_the_day()) - member.points_used();
}

bool InfluenceWar::mayDonate(const Member& member, int kind) const {
    // A kind that costs no ore is refused, and so is any gift once the faction has reached the top
    // level.
    const int ore = game::donationOre(world_.tables, factionOf(member).level(), kind);
    return ore > 0 && ore <= member.ore() &&
           game::donationPoints(world_.tables, kind) <= pointsLeft(member) &&
           factionOf(member).level() < game::topFactionLevel(world_.tables);
}

void InfluenceWar::donate(Member& member, int kind) {
    const game::Tables& tables = world_.tables;
    Faction& faction = factionOf(member);
    const int ore = game::donationOre(tables, faction.level(), kind);
    member.set_ore(member.ore() - ore);
    member.set_given(member.given() + ore);
    member.set_points_used(member.points_used() + game::donationPoints(tables, kind));
    faction.set_exp(faction.exp() + ore);
    // One gift can bring several levels, and the rest carries over: 90 experience and a gift of 50
    // make 140; if 100 are needed, 40 remain and are held against the next level's need.
    while (faction.level() < game::topFactionLevel(tables)) {
        const int64_t needed = tables.get<game::Influence_UpgradeRow>(faction.level()).Exp;
        if (faction.exp() < needed) return;
        faction.set_exp(faction.exp() - needed);
        faction.set_level(faction.level() + 1);
        addBox(member.faction(), kept.world_mines(0).id());
        log(int(game::WorldRule::LEVEL_REACHED), {member.faction(), faction.level()});
    }
    // Reached only at the top level, where surplus experience is dropped.
    faction.set_exp(0);
}

}  // namespace server
