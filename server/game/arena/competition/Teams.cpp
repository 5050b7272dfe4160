/*
 * Founds, fills and ends the competition's teams, and turns them into messages for the client.
 * Membership is kept twice, as a name in the team and as an id in the role's `teamfight_data`, and
 * so are applications, so the functions that change one side change the other too; invitations
 * stand only with the guest. Founder and newcomer both pass through `seat`. Seating and dismissing
 * clear the formation, because it names members by their index, and `lineUpOf` then falls back to
 * a plain row.
 */
#include "server/game/arena/competition/Teams.h"

#include <algorithm>

#include "app/config/Const.h"
#include "app/config/arena/CompetitionRules.h"
#include "app/config/arena/Team_Fight_Skill.h"
#include "app/config/heroes/TeamRules.h"
#include "server/game/Role.h"
#include "server/game/World.h"
#include "server/game/roles/Snapshots.h"

namespace server::competition {

namespace {

// What the client gets as position, which differs from the guid: the third member has guid 3 but
// position 2.
constexpr int64_t CAPTAIN = 1, MEMBER = 2;

pb::TeamFightRole& standingOf(Role& role) { return *role.data().mutable_teamfight_data(); }

/// False when it wasn't there.
template <class List, class Value>
bool drop(List& list, const Value& value) {
    // Takes out the first match only and keeps the order of the rest. Members depend on that,
    // since their index gives their guid and the first is the captain.
    const auto found = std::ranges::find(list, value);
    if (found == list.end()) return false;
    list.erase(found);
    return true;
}

void tellMembers(World& world, const Team& team, const pb::TeamFightNotify& notify) {
    for (const std::string& member : team.members())
        world.tell(member, "competition.notify", notify);
}

void seat(Team& team, Role& newcomer) {
    pb::TeamFightRole& own = standingOf(newcomer);
    // Has to run before the `Clear` below, which wipes the very list it walks through; otherwise
    // the name would linger among other teams' applicants. Ids of teams that are gone are passed
    // over.
    for (const int64_t asked : own.applicant_tfids())
        if (Team* other = findTeam(newcomer.world, asked))
            drop(*other->mutable_applicants(), newcomer.username());
    own.Clear();
    own.set_teamfight_id(team.id());
    // Decided before the name is added: only a role that finds the team empty becomes captain.
    own.set_postion(team.members().empty() ? CAPTAIN : MEMBER);
    team.add_members(newcomer.username());
    team.clear_formation();
}

}  // namespace

Team* findTeam(World& world, int64_t id) {
    // A role without a team has id 0, so the lookup by member ends here with null.
    if (id == 0) return nullptr;
    auto& teams = *world.state<saved::Competition>().mutable_teams();
    const auto team = std::ranges::find(teams, id, &Team::id);
    return team == teams.end() ? nullptr : &*team;
}

Team* findTeam(const Role& member) { return findTeam(member.world, teamIdOf(member)); }

int64_t teamIdOf(const Role& role) { return role.data().teamfight_data().teamfight_id(); }

bool isFull(const Team& team) { return team.members_size() >= game::COMPETITION_TEAM_SIZE; }

bool hasRealMember(World& world, const Team& team) {
    return std::ranges::any_of(
        team.members(), [&](const std::string& member) { return !world.role(member).madeUp(); });
}

bool hasJobOf(const Team& team, const Role& role) {
    return std::ranges::any_of(team.members(), [&](const std::string& name) {
        const Role& member = role.world.role(name);
        return game::haveSameJob(role.tables(), member.data().leader().id(),
                                 role.data().leader().id());
    });
}

bool canJoin(const Team& team, const Role& role) {
    return role.level() >= role.tables().constants().Team_Fight_Level && !teamIdOf(role) &&
           !isFull(team) && !hasJobOf(team, role);
}

// ---- Coming and going

Team& foundTeam(Role& captain, const std::string& name) {
    saved::Competition& competition = captain.world.state<saved::Competition>();
    // Counting up, rather than using the number of teams, keeps a disbanded team's id from going
    // to a new one, so an old invitation to it finds nothing. The count starts from 0, so the
    // first id is 1 and 0 stays free for "no team".
    competition.set_last_id(competition.last_id() + 1);
    Team& team = *competition.add_teams();
    team.set_id(competition.last_id());
    team.set_name(name);
    // Skills are taken in table order until there are COMPETITION_SKILLS of them; a shorter table
    // gives fewer.
    for (const auto& row : captain.tables().all<game::Team_Fight_SkillRow>())
        if (team.skills_size() < game::COMPETITION_SKILLS) team.add_skills(row.Skill);
    seat(team, captain);
    return team;
}

void admit(Team& team, Role& newcomer) {
    // Seated first, so that the newcomer gets the notice as well.
    seat(team, newcomer);
    pb::TeamFightNotify notify;
    notify.mutable_new_join_role()->set_username(newcomer.username());
    notify.mutable_new_join_role()->set_nickname(newcomer.nickname());
    tellMembers(newcomer.world, team, notify);
}

void dismiss(Team& team, Role& member, const Role* captain) {
    pb::TeamFightNotify notify;
    notify.mutable_tfkick_role()->set_kicked_username(member.username());
    if (captain) notify.mutable_tfkick_role()->set_opr_username(captain->username());
    // Sent while he is still on the list, so that he hears of it himself.
    tellMembers(member.world, team, notify);
    drop(*team.mutable_members(), member.username());
    // Those behind him move up: when the second of three goes, the third's guid changes from 3 to
    // 2, and a kept formation would name the wrong member.
    team.clear_formation();
    standingOf(member).Clear();
}

void disband(Team& team, const Role& captain) {
    World& world = captain.world;
    pb::TeamFightNotify notify;
    notify.set_disband(1);
    // The captain's own data is cleared like the others', but he gets no notice.
    for (const std::string& member : team.members()) {
        standingOf(world.role(member)).Clear();
        if (member != captain.username()) world.tell(member, "competition.notify", notify);
    }
    // Otherwise these roles would keep an application to a team that can't be found any more.
    for (const std::string& applicant : team.applicants())
        drop(*standingOf(world.role(applicant)).mutable_applicant_tfids(), team.id());
    auto& teams = *world.state<saved::Competition>().mutable_teams();
    // Comes last, since `team` refers into this list and can't be used from here on.
    teams.erase(std::ranges::find(teams, team.id(), &Team::id));
}

// ---- Applications and invitations

void addApplicant(Team& team, Role& applicant) {
    // A second application changes nothing and sends no second notice.
    if (std::ranges::count(team.applicants(), applicant.username())) return;
    team.add_applicants(applicant.username());
    team.set_new_applicant(true);
    standingOf(applicant).add_applicant_tfids(team.id());
    pb::TeamFightNotify notify;
    notify.set_applicant_username(applicant.username());
    // Only the captain is told, as the first member; the team must not be empty.
    applicant.world.tell(team.members(0), "competition.notify", notify);
}

bool dropApplicant(Team& team, Role& applicant) {
    // Both sides are cleared, but the result comes from the team's list alone.
    drop(*standingOf(applicant).mutable_applicant_tfids(), team.id());
    return drop(*team.mutable_applicants(), applicant.username());
}

void invite(const Team& team, Role& guest) {
    // A repeated invitation replaces the old one and moves to the end, so that the list doesn't
    // hold the team twice.
    dropInvitation(team.id(), guest);
    standingOf(guest).add_invited_teamfight_list(team.id());
    pb::TeamFightNotify notify;
    notify.set_invited_teamfight_id(team.id());
    guest.tell("competition.notify", notify);
}

bool dropInvitation(int64_t team, Role& guest) {
    return drop(*standingOf(guest).mutable_invited_teamfight_list(), team);
}

// ---- As the client sees them

google::protobuf::RepeatedField<int64_t> lineUpOf(const Team& team) {
    // A copy, so filling it leaves the saved formation empty. Three members give 1, 2, 3, and then
    // zeros up to TEAM_PLACES.
    auto places = team.formation();
    if (!places.empty()) return places;
    for (int i = 0; i < team.members_size(); ++i) places.Add(guidOfMember(i));
    places.Resize(game::TEAM_PLACES, 0);
    return places;
}

pb::TeamFightMember describe(const Role& role) {
    const pb::Snapshot snap = snapshotOf(role);
    pb::TeamFightMember member;
    member.set_username(role.username());
    member.set_nickname(snap.nickname());
    member.set_vip(snap.vip_level());
    member.set_image(snap.image());
    member.set_level(snap.level());
    member.set_evolve(snap.evolve());
    member.set_star(snap.star());
    member.set_power(snap.leader_power());
    *member.mutable_equip_list() = snap.equip_list();
    *member.mutable_reincarnat_lev() = snap.reincarnat_lev();
    return member;
}

pb::TeamFightInfo describe(World& world, const Team& team) {
    pb::TeamFightInfo info;
    info.set_teamfight_id(team.id());
    info.set_name(team.name());
    *info.mutable_skill_list() = team.skills();
    *info.mutable_zhenxing_role_list() = lineUpOf(team);
    info.set_history_top_paiwei(team.best_tier());
    info.set_paiwei(team.standing().tier());
    info.set_top_paiwei(team.standing().top_tier());
    info.set_jifen(team.standing().points());
    for (int i = 0; i < team.members_size(); ++i) {
        pb::TeamFightMember& member = *info.add_tfrole_list();
        // This replaces the whole message, so guid and position have to be set after it.
        member = describe(world.role(team.members(i)));
        member.set_guid(guidOfMember(i));
        member.set_postion(i == 0 ? CAPTAIN : MEMBER);
    }
    return info;
}

int64_t powerOf(World& world, const Team& team) {
    int64_t power = 0;
    for (const std::string& member : team.members())
        power += std::as_const(world.role(member)).data().leader().power();
    return power;
}

}  // namespace server::competition
