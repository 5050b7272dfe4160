/*
 * Plays the part of the made-up players in the team competition: they found teams, answer
 * applications and invitations, seek places with real captains, and fight. Hooks drive the routine
 * work, every ten minutes for the teams and once a day for the fights, while answerSoon and
 * inviteSoon react to players after a short delay. Teams are reached through openCompetition,
 * which may itself start or close a season first. It also calls foundMadeUpTeams and
 * playMadeUpFights, so these two work without it.
 */
#include "server/game/arena/competition/MadeUpTeams.h"

#include <algorithm>

#include "app/config/Const.h"
#include "server/game/Hooks.h"
#include "server/game/Role.h"
#include "server/game/World.h"
#include "server/game/arena/competition/Seasons.h"

namespace server::competition {

namespace {

constexpr double THINKING_TIME = 3;
constexpr int APPLICANTS = 4;  ///< wait at a real captain's door

auto& teamsOf(World& world) { return *openCompetition(world).mutable_teams(); }

bool hasMadeUpCaptain(World& world, const Team& team) {
    return world.role(team.members(0)).madeUp();
}

/// Made-up players who could join, those nearest the captain's level first.
std::vector<Role*> candidatesFor(World& world, const Team& team) {
    std::vector<Role*> players = world.roles();
    std::erase_if(players,
                  [&](const Role* role) { return !role->madeUp() || !canJoin(team, *role); });
    const int level = world.role(team.members(0)).level();
    // For a captain of level 50, players of levels 47, 52 and 60 come as 52, 47, 60. Equal
    // distances keep the order of the world's roles.
    std::ranges::stable_sort(players, {},
                             [level](const Role* role) { return std::abs(role->level() - level); });
    return players;
}

// canJoin is asked again before each admission, because the player admitted just before may have
// taken the last place or the job.
void fillUp(World& world, Team& team) {
    for (Role* player : candidatesFor(world, team))
        if (canJoin(team, *player)) admit(team, *player);
}

void acceptInvitations(Role& player) {
    // A copy, since dropInvitation changes the list that the loop would otherwise walk. An
    // invitation is used up even when its team is gone or can't take him.
    const auto invitations = std::as_const(player).data().teamfight_data().invited_teamfight_list();
    for (const int64_t id : invitations) {
        dropInvitation(id, player);
        Team* team = findTeam(player.world, id);
        if (team && canJoin(*team, player)) admit(*team, player);
    }
}

// The loop ends because the first applicant is taken off the list whether or not he can join.
void acceptApplicants(World& world, Team& team) {
    while (!team.applicants().empty()) {
        Role& applicant = world.role(team.applicants(0));
        dropApplicant(team, applicant);
        if (canJoin(team, applicant)) admit(team, applicant);
    }
}

/// Of as many jobs as there are, so that any first choice leaves a second.
void attractApplicants(World& world, Team& team) {
    Team waiting;
    *waiting.mutable_members() = team.applicants();
    for (Role* player : candidatesFor(world, team)) {
        if (team.applicants_size() >= APPLICANTS) return;
        if (hasJobOf(waiting, *player) || std::ranges::count(team.tried(), player->username()))
            continue;
        // Whoever has applied is remembered until forgetTheDay, so a captain who turns him down
        // doesn't see him again the same day.
        team.add_tried(player->username());
        waiting.add_members(player->username());
        addApplicant(team, *player);
    }
}

void answerPlayers(World& world) {
    for (Role* player : world.roles())
        if (player->madeUp()) acceptInvitations(*player);
    for (Team& team : teamsOf(world)) {
        if (hasMadeUpCaptain(world, team))
            acceptApplicants(world, team);
        else if (!isFull(team))
            attractApplicants(world, team);
    }
}

/// A made-up captain whom a real player has joined finds the third member, and enters the season.
void leadTeams(World& world) {
    // Without this check the hook would open the first season by itself, through openCompetition.
    if (!hasBegun(world)) return;
    // Waiting applicants are let in first; made-up players only fill the places that are left.
    answerPlayers(world);
    for (Team& team : teamsOf(world)) {
        // A standing marks a team that is in the season already.
        if (team.has_standing() || !hasMadeUpCaptain(world, team)) continue;
        if (hasRealMember(world, team)) fillUp(world, team);
        if (isFull(team) && takesEntries(world)) enterSeason(team);
    }
}

const Hooks madeUpTeamHooks{
    Every{10 * MINUTE, leadTeams},
    Daily{20 * HOUR,
          [](World& world) {
              // openCompetition comes first, as it may pay out a season that is over, and then
              // there is nothing left to fight for.
              if (hasBegun(world) && !openCompetition(world).paid()) playMadeUpFights(world);
          }},
};

}  // namespace

void foundMadeUpTeams(World& world) {
    static constexpr const char* NAMES[] = {
        "Wicks",   "Moths",   "Teapots", "Gulls", "Embers", "Otters",  "Kites", "Pickles", "Comets",
        "Anchors", "Badgers", "Muffins", "Tides", "Sparks", "Turnips", "Owls",  "Pebbles", "Rafts",
    };
    // Players whom it has already, and players who stay without a team behind it.
    static constexpr std::pair<int, int> SIZES[] = {{3, 0}, {3, 0}, {1, 3}, {3, 0}, {3, 0}, {2, 2}};
    // One round of SIZES uses up at least 20 players: 15 in six teams and 5 left spare. Sorting by
    // level puts neighbours in level together, and a player who can't join the team being filled
    // is passed over for good. The founding stops early when the players run out.
    std::vector<Role*> players = world.population();
    std::erase_if(players, [&](const Role* role) {
        return role->level() < world.tables.constants().Team_Fight_Level;
    });
    std::ranges::stable_sort(players, {}, &Role::level);
    auto next = players.begin();
    for (size_t i = 0; i < std::size(NAMES) && next != players.end(); ++i) {
        const auto [members, spare] = SIZES[i % std::size(SIZES)];
        Team& team = foundTeam(**next++, NAMES[i]);
        for (; team.members_size() < members && next != players.end(); ++next)
            if (canJoin(team, **next)) admit(team, **next);
        next += std::min<ptrdiff_t>(spare, players.end() - next);
    }
}

void playMadeUpFights(World& world) {
    for (Team* team : ranking(world)) {
        const std::vector<Team*> targets = targetsOf(world, *team);
        // Member i takes target i, so that teammates challenge different teams. A real member's
        // target is left out: if the second of three is real, the first and third targets are
        // challenged.
        for (int i = 0; i < team->members_size() && i < std::ssize(targets); ++i)
            if (world.role(team->members(i)).madeUp()) challenge(world, *team, *targets[size_t(i)]);
    }
}

void answerSoon(World& world) { world.after(THINKING_TIME, answerPlayers); }

void inviteSoon(Role& player) {
    saved::Competitor& own = player.state<saved::Competitor>();
    if (own.invited_day() == player.world.clock.dayId()) return;
    // The day is noted before a host is sought, so a day without a fitting team counts too.
    own.set_invited_day(player.world.clock.dayId());
    // The timer keeps the username and looks the role up when it fires, instead of holding a
    // reference across the delay.
    player.world.after(THINKING_TIME, [username = player.username()](World& world) {
        Role& guest = world.role(username);
        const auto distance = [&](const Team* team) {
            return std::abs(world.role(team->members(0)).level() - guest.level());
        };
        std::vector<const Team*> hosts;
        for (const Team& team : teamsOf(world))
            if (hasMadeUpCaptain(world, team) && canJoin(team, guest)) hosts.push_back(&team);
        if (!hosts.empty()) invite(*std::ranges::min(hosts, {}, distance), guest);
    });
}

}  // namespace server::competition
