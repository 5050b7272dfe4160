// The teams of the competition: finding, founding and leading one.
#include <algorithm>

#include "app/config/Const.h"
#include "app/config/arena/CompetitionRules.h"
#include "app/config/arena/Team_Fight_Skill.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/NameRules.h"
#include "engine/base/Utf8.h"
#include "server/game/Answers.h"
#include "server/game/Role.h"
#include "server/game/Trade.h"
#include "server/game/World.h"
#include "server/game/arena/competition/MadeUpTeams.h"
#include "server/game/arena/competition/Seasons.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"

namespace server::competition {

namespace {

// ACCEPT is the request type that takes up an invitation or an application; other types turn it
// down. IN_SEASON is the errcode shared by leaving, kicking and disbanding.
constexpr int64_t PAGE = 10, ACCEPT = 0, IN_SEASON = 1;
constexpr const char* SAME_JOB = "The team already has somebody of that calling.";

/// Refuses with that `errcode` unless the condition holds.
template <class Response>
void check(bool condition, Response resp, int64_t errcode) {
    // The response was passed by value, so the code lands in a copy. When the condition holds, the
    // caller's own response remains without an error and can go out as the success.
    resp.set_errcode(errcode);
    // Callers count on not getting past a failed check: apply, for one, dereferences the team
    // right after checking that it exists.
    if (!condition) refuseWith(resp);
}

void requireLevel(const Role& role) {
    // Opening comes before anything else is read, here and in teamWith, so handlers that begin
    // with either needn't open the competition themselves.
    openCompetition(role.world);
    require(role.level() >= role.tables().constants().Team_Fight_Level,
            "The competition is for players of a higher level.");
}

Team& teamWith(const Role& member) {
    openCompetition(member.world);
    Team* team = findTeam(member);
    require(team, "You are in no team.");
    return *team;
}

Team& teamLedBy(const Role& captain) {
    Team& team = teamWith(captain);
    // The captain is whoever stands at index 0 of the members, so the order of that list matters
    // and must be kept when it is changed.
    require(team.members(0) == captain.username(), "Only the team's captain can do that.");
    return team;
}

/// Calls with the index of each entry of a page, and gives the number of pages.
int64_t eachOnPage(int64_t page, int64_t entries, const std::function<void(int)>& call) {
    // Clamping keeps the product small and the index from going negative, whatever page was asked
    // for. For 23 entries, page 3 starts at 20 and calls with 20, 21 and 22. A page far too high
    // becomes entries + 1, which starts past the end and makes no calls.
    const int64_t first = (std::clamp<int64_t>(page, 1, entries + 1) - 1) * PAGE;
    for (int64_t i = first; i < std::min(first + PAGE, entries); ++i) call(int(i));
    // Rounds up, so 23 entries make (23 + 9) / 10 = 3 pages. An empty list still counts as one
    // page.
    return std::max<int64_t>((entries + PAGE - 1) / PAGE, 1);
}

// ---- Without a team

pb::TeamFightListResp list(Role& role, const pb::TeamFightListReq& req) {
    // Pointers are sorted instead of the teams, so the order of the world's own list isn't
    // disturbed.
    std::vector<const Team*> teams;
    for (const Team& team : openCompetition(role.world).teams())
        if (!req.has_teamfight_id() || team.id() == req.teamfight_id()) teams.push_back(&team);
    // False sorts before true, so teams with room come first, and among those the ones that still
    // lack the player's calling. Being stable, the sort otherwise keeps the world's order, and
    // pages don't shuffle between requests while nothing changes.
    std::ranges::stable_sort(teams, {}, [&](const Team* team) {
        return std::pair(isFull(*team), hasJobOf(*team, role));
    });
    pb::TeamFightListResp resp;
    resp.set_total_page(eachOnPage(req.page(), std::ssize(teams), [&](int i) {
        *resp.add_teamfight_list() = describe(role.world, *teams[size_t(i)]);
    }));
    return resp;
}

pb::TeamFightCreateResp create(Role& role, const pb::TeamFightCreateReq& req) {
    constexpr int64_t NAME_TAKEN = 1, NO_NAME = 2;
    requireLevel(role);
    require(!teamIdOf(role), "You are already in a team.");
    pb::TeamFightCreateResp resp;
    // A name that is too long gets the same code as an invalid one. The length is counted in
    // characters of UTF-8, not in bytes.
    check(game::validateNameString(req.name()) == game::NameCheck::VALID &&
              engine::utf8Length(req.name()) <= game::LONGEST_TEAM_NAME,
          resp, NO_NAME);
    check(!std::ranges::count(openCompetition(role.world).teams(), req.name(), &Team::name), resp,
          NAME_TAKEN);
    // Paid after the checks, so a refused name costs nothing.
    Trade(role, resp).take(game::ITEM_DIAMOND_ID, role.tables().constants().Team_Fight_Create_Cost);
    *resp.mutable_teamfight_info() = describe(role.world, foundTeam(role, req.name()));
    *resp.mutable_teamfight_data() = role.data().teamfight_data();
    answerSoon(role.world);
    return resp;
}

pb::TeamFightApplicantResp apply(Role& role, const pb::TeamFightApplicantReq& req) {
    constexpr int64_t FULL = 1, GONE = 2, HAS_TEAM = 3;
    requireLevel(role);
    Team* team = findTeam(role.world, req.teamfight_id());
    pb::TeamFightApplicantResp resp;
    check(!teamIdOf(role), resp, HAS_TEAM);
    // Must stand before the next two checks, which dereference the team. An unknown id gives null
    // here.
    check(team, resp, GONE);
    check(!isFull(*team), resp, FULL);
    require(!hasJobOf(*team, role), SAME_JOB);
    addApplicant(*team, role);
    // The new application is already in the list, hence <= and not <: with a limit of 5, the fifth
    // passes and the sixth is refused.
    require(role.data().teamfight_data().applicant_tfids_size() <= game::COMPETITION_APPLICATIONS,
            "You have applied to enough teams.");
    *resp.mutable_teamfight_data() = role.data().teamfight_data();
    answerSoon(role.world);
    return resp;
}

pb::TeamFightInviteListResp invitations(Role& role) {
    pb::TeamFightInviteListResp resp;
    // A copy, because dropInvitation takes entries out of the role's list while this loop runs.
    // Invitations from teams that no longer exist are cleared away in passing.
    const auto invited = role.data().teamfight_data().invited_teamfight_list();
    for (const int64_t id : invited) {
        if (const Team* team = findTeam(role.world, id))
            *resp.add_teamfight_list() = describe(role.world, *team);
        else
            dropInvitation(id, role);
    }
    return resp;
}

/// An invitation that can't be taken up is used up too, so this returns its refusals.
pb::TeamFightHandleInviteResp answerInvitation(Role& role,
                                               const pb::TeamFightHandleInviteReq& req) {
    constexpr int64_t HAS_TEAM = 1, WITHDRAWN = 2, FULL = 3, JOB_TAKEN = 4;
    requireLevel(role);
    Team* team = findTeam(role.world, req.teamfight_id());
    // dropInvitation stands on the left so that it runs even when the team is gone. The other way
    // round, such an invitation would stay in the list. The result is true only if there was an
    // invitation and the team still exists.
    const bool invited = dropInvitation(req.teamfight_id(), role) && team;
    pb::TeamFightHandleInviteResp resp;
    // The order of the cases matters: a missing team counts as not invited, so isFull and hasJobOf
    // are never reached with a null pointer. Turning an invitation down sets no code at all.
    if (req.type() == ACCEPT)
        resp.set_errcode(teamIdOf(role)          ? HAS_TEAM
                         : !invited              ? WITHDRAWN
                         : isFull(*team)         ? FULL
                         : hasJobOf(*team, role) ? JOB_TAKEN
                                                 : 0);
    if (req.type() == ACCEPT && resp.errcode() == 0) {
        admit(*team, role);
        *resp.mutable_teamfight_info() = describe(role.world, *team);
    }
    *resp.mutable_teamfight_data() = role.data().teamfight_data();
    return resp;
}

// ---- Members

pb::TeamFightInviteResp invitePlayer(Role& role, const pb::TeamFightInviteReq& req) {
    constexpr int64_t HAS_TEAM = 1;
    // Any member may invite, not just the captain.
    const Team& team = teamWith(role);
    Role& guest = role.world.role(req.username());
    check(!teamIdOf(guest), pb::TeamFightInviteResp(), HAS_TEAM);
    // The level that counts is the guest's, not that of the member who invites.
    requireLevel(guest);
    require(!isFull(team), "The team is full.");
    require(!hasJobOf(team, guest), SAME_JOB);
    invite(team, guest);
    answerSoon(role.world);
    return {};
}

pb::TeamFightApplicantListResp applicants(Role& role, const pb::TeamFightApplicantListReq& req) {
    Team& team = teamLedBy(role);
    // Opening the list, on whichever page, marks the applications as seen. The captain's login
    // notice depends on this flag.
    team.set_new_applicant(false);
    pb::TeamFightApplicantListResp resp;
    resp.set_total_page(eachOnPage(req.page(), team.applicants_size(), [&](int i) {
        *resp.add_tf_applicant_role_list() = describe(role.world.role(team.applicants(i)));
    }));
    return resp;
}

pb::TeamFightHandleApplicantResp answerApplicant(Role& role,
                                                 const pb::TeamFightHandleApplicantReq& req) {
    constexpr int64_t HAS_TEAM = 1, WITHDRAWN = 2;
    Team& team = teamLedBy(role);
    Role& applicant = role.world.role(req.username());
    pb::TeamFightHandleApplicantResp resp;
    // Done for either answer, since turning somebody down consists of nothing else. The result is
    // kept because an acceptance needs to know whether the application was still there.
    const bool applied = dropApplicant(team, applicant);
    if (req.type() == ACCEPT) {
        // Asked before the application itself, so a player who has meanwhile joined a team is
        // reported as such even if the application is gone too.
        check(!teamIdOf(applicant), resp, HAS_TEAM);
        check(applied, resp, WITHDRAWN);
        require(canJoin(team, applicant), "The team has no place for this player.");
        admit(team, applicant);
    }
    *resp.mutable_teamfight_info() = describe(role.world, team);
    return resp;
}

pb::TeamFightExitResp leave(Role& role) {
    Team& team = teamWith(role);
    require(team.members(0) != role.username(), "A captain can only disband the team.");
    pb::TeamFightExitResp resp;
    // A team has a standing while it takes part in a season. Until then members may come and go;
    // with it, leaving, kicking, disbanding and a new formation are refused.
    check(!team.has_standing(), resp, IN_SEASON);
    dismiss(team, role);
    *resp.mutable_teamfight_data() = role.data().teamfight_data();
    return resp;
}

pb::TeamFightKickResp kick(Role& role, const pb::TeamFightKickReq& req) {
    Team& team = teamLedBy(role);
    Role& member = role.world.role(req.username());
    // Comparing addresses rules out captains kicking themselves, and comparing team ids rules out
    // members of other teams and players without one.
    require(&member != &role && teamIdOf(member) == team.id(), "That is none of your members.");
    pb::TeamFightKickResp resp;
    check(!team.has_standing(), resp, IN_SEASON);
    // Unlike in leave, the captain is passed along as the one who sends the member away.
    dismiss(team, member, &role);
    *resp.mutable_teamfight_info() = describe(role.world, team);
    answerSoon(role.world);
    return resp;
}

pb::TeamFightDisbandResp dissolve(Role& role) {
    Team& team = teamLedBy(role);
    check(!team.has_standing(), pb::TeamFightDisbandResp(), IN_SEASON);
    disband(team, role);
    return {};
}

// ---- Getting ready

pb::TeamFightSelectSkillResp selectSkills(Role& role, const pb::TeamFightSelectSkillReq& req) {
    Team& team = teamLedBy(role);
    // The size is tested first, so entries 0 and 1 are read only when the list has the expected
    // length.
    require(
        req.skill_list_size() == game::COMPETITION_SKILLS && req.skill_list(0) != req.skill_list(1),
        "A team has two different skills.");
    // The rows themselves aren't needed. Every id is looked up before any is stored, so that the
    // lookup can turn down an unknown one.
    for (const int64_t skill : req.skill_list())
        rowOf<game::Team_Fight_SkillRow>(role.tables(), skill);
    *team.mutable_skills() = req.skill_list();
    pb::TeamFightSelectSkillResp resp;
    *resp.mutable_teamfight_info() = describe(role.world, team);
    return resp;
}

pb::TeamFightSetZhenXingResp setFormation(Role& role, const pb::TeamFightSetZhenXingReq& req) {
    constexpr int64_t REFUSED = 1;
    Team& team = teamLedBy(role);
    const auto& places = req.zhenxing_role_list();
    // Guid 0 is an empty place and may occur often. Any other must belong to a member, from LEADER
    // up to but not including guidOfMember(size), and may stand in one place only.
    const auto fits = [&](int64_t guid) {
        return guid == 0 || (guid >= LEADER && guid < guidOfMember(team.members_size()) &&
                             std::ranges::count(places, guid) == 1);
    };
    pb::TeamFightSetZhenXingResp resp;
    // The leader has to be placed, while other members may be left out. Each of these failures
    // gives the same code.
    check(!team.has_standing() && places.size() == TEAM_PLACES &&
              std::ranges::count(places, LEADER) && std::ranges::all_of(places, fits),
          resp, REFUSED);
    *team.mutable_formation() = places;
    *resp.mutable_teamfight_info() = describe(role.world, team);
    return resp;
}

pb::TeamFightEnterSeasonResp start(Role& role) {
    constexpr int64_t NOT_FULL = 1, NOT_NOW = -1;
    Team& team = teamLedBy(role);
    pb::TeamFightEnterSeasonResp resp;
    check(isFull(team), resp, NOT_FULL);
    check(takesEntries(role.world), resp, NOT_NOW);
    // The applications left over are dropped next. That loop takes entry 0 each time and ends
    // because dropApplicant shortens the list.
    enterSeason(team);
    while (!team.applicants().empty()) dropApplicant(team, role.world.role(team.applicants(0)));
    *resp.mutable_teamfight_seaon() = describeSeason(role, team);
    return resp;
}

const Answers teamAnswers{
    {"competition.get.list", list},
    {"competition.create", create},
    {"competition.apply", apply},
    {"competition.invite.list", invitations},
    {"competition.handle.invite", answerInvitation},
    {"competition.invite", invitePlayer},
    {"competition.team.apply", applicants},
    {"competition.handle.apply", answerApplicant},
    {"competition.exit", leave},
    {"competition.kick", kick},
    {"competition.dissolve", dissolve},
    {"competition.select.skill", selectSkills},
    {"competition.set", setFormation},
    {"competition.start", start},
};

}  // namespace

}  // namespace server::competition
