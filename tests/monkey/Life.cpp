/*
 * Gives a new role a past, so that play starts amid friends, proposals, a guild, a team and mail.
 * beginLife() runs the steps in order and lets the whim decide which of them happen. Marriages go
 * through the server's own requests by way of ask(), which throws on a refusal, whereas guilds,
 * teams and gifts call the server's functions directly. The other people are drawn from the
 * world's population, so the world must be peopled beforehand.
 */
#include "monkey/Life.h"

#include <stdexcept>
#include <vector>

#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/LeaderIds.h"
#include "app/config/social/Marriage_Jiezhi.h"
#include "app/model/guild/GuildData.h"
#include "app/model/heroes/CharacterRecord.h"
#include "app/model/social/MarriageData.h"
#include "proto/marriage.pb.h"
#include "server/game/Trade.h"
#include "server/game/arena/competition/Seasons.h"
#include "server/game/guild/Guilds.h"
#include "server/game/guild/MadeUpGuilds.h"
#include "server/game/influence/InfluenceWar.h"
#include "server/game/roles/RaisedRoles.h"
#include "server/game/social/Mail.h"
#include "tests/app/OtherPlayers.h"

using server::Role;

namespace {

/// Asks as a player who has no client here, while a new role is set up: no frame may pass.
template <class Response, class... Request>
void ask(Role& who, const char* keyword, const Request&... request) {
    // A session of its own for each request, so that several roles can speak in turn. Any answer
    // but "OK" throws with the keyword, which shows the step that failed.
    server::Session session(who.world);
    session.play(who);
    const std::string result = server::ask<Response>(session, keyword, request...).result();
    if (result != "OK") throw std::logic_error(std::string(keyword) + ": " + result);
}

/// No growth is to be too dear for her.
void fillBag(Role& role) {
    // Raises the counts of items she already has and adds no new kinds.
    for (pb::Item& item : *role.data().mutable_item_list()) item.set_num(5'000);
}

// ---- love --------------------------------------------------------------------------------------

void propose(Role& from, const Role& to, Whim& whim) {
    const auto& rings = from.tables().all<game::Marriage_JiezhiRow>();
    const int64_t ring = rings[whim.below(rings.size())].ID;
    // Given before the request, so that the proposer owns the ring it names.
    server::Trade(from).give(ring);
    pb::ProPoseReq req;
    req.add_user_name(to.username());
    req.set_ringid(ring);
    ask<pb::ProPoseResp>(from, "marriage.propose", req);
}

// The answer is sent by the one who was asked, and names the one who proposed.
void marry(Role& one, Role& other, Whim& whim) {
    propose(one, other, whim);
    pb::ProPoseReplyReq yes;
    yes.set_user_name(one.username());
    yes.set_result(game::MarriageMessage::YES);
    ask<pb::ProPoseReplyResp>(other, "marriage.propose.ack", yes);
}

// For a couple already married: one asks, the other agrees, and only then is the guest invited.
void inviteToWedding(Role& one, Role& other, const Role& guest) {
    ask<pb::WeddingAskResp>(one, "marriage.start");
    pb::WeddingAskReplyReq yes;
    yes.set_result(game::MarriageMessage::YES);
    ask<pb::WeddingAskReplyResp>(other, "marriage.start.ack", yes);
    pb::WeddingInviteReq req;
    req.add_user_name(guest.username());
    ask<pb::WeddingInviteResp>(one, "marriage.friend.invite", req);
}

std::vector<Role*> singles(const Role& role, bool likeHer) {
    // With likeHer the role's own sex is wanted, otherwise the other: for a man and true, false ==
    // true gives false, so men are sought.
    const bool female = game::isFemale(role.data().leader().id()) == likeHer;
    std::vector<Role*> found;
    for (Role* const player : role.world.population())
        if (game::isFemale(player->data().leader().id()) == female &&
            player->data().marrydata().status() == game::MarriageRecord::SINGLE)
            found.push_back(player);
    return found;
}

// Needs at least four singles of each sex; at() throws when there are fewer.
void findLove(Role& role, Whim& whim) {
    const std::vector<Role*> alike = singles(role, true), others = singles(role, false);
    for (size_t i = 0; i < 4; ++i) {
        befriend(role, *alike.at(i));
        befriend(role, *others.at(i));
    }
    // Half the time she is married and it ends here. Otherwise a proposal from others[0] is left
    // for her to answer, and another couple marries and invites her to the wedding.
    if (whim.oneIn(2)) return marry(*others[0], role, whim);
    propose(*others[0], role, whim);
    // So far both are friends of hers only, not of each other.
    befriend(*others[1], *alike[1]);
    marry(*others[1], *alike[1], whim);
    inviteToWedding(*others[1], *alike[1], role);
}

// ---- company -----------------------------------------------------------------------------------

std::vector<Role*> playersWithoutGuild(server::World& world) {
    // Called for its effect alone, and before the memberships are read below. The vector after it
    // is a copy, so erasing from it leaves the world's population untouched.
    allGuilds(world);
    std::vector<Role*> free = world.population();
    std::erase_if(free, [](const Role* player) { return server::guildIdOf(*player) != 0; });
    return free;
}

void leadGuild(Role& role, Whim& whim) {
    const std::vector<Role*> free = playersWithoutGuild(role.world);
    server::Guild& guild = server::foundGuild(role, "Moths", 4);
    guild.set_level(30);
    const int64_t hour = int64_t(1 + whim.below(3));
    guild.mutable_defence()->set_today_fight_idx(hour);
    guild.mutable_defence()->set_next_fight_idx(hour);
    for (size_t i = 0; i < free.size() && i < 6; ++i) server::admit(guild, *free[i]);
    // The second member becomes the deputy, so there must be two; with nobody free to admit there
    // may be none.
    if (guild.members_size() > 1) guild.set_deputy(guild.members(1).username());
    server::updateMembers(role.world, guild);
    server::attractApplicants(role.world, guild);

    guild.mutable_artifacts()->set_artifact_val(500'000);
    // Slots 1 to 3 get artifacts of level 10, 20 and 30, and the first is lent to her.
    for (int slot = 1; slot <= 3; ++slot) {
        pb::GroupArtifactCell& artifact = *guild.mutable_artifacts()->add_artifact_list();
        artifact.set_guid(role.world.nextGuid());
        artifact.set_id(game::GuildData::getArtifactId(slot));
        artifact.set_pos(slot);
        artifact.set_level(10 * slot);
        if (slot == 1) server::lend(role, artifact, role);
    }
}

void joinGuild(Role& role, Whim& whim) {
    const std::vector<const server::Guild*> guilds = allGuilds(role.world);
    // The list holds guilds as const, so the chosen one is looked up again by its id.
    server::welcome(server::guildOf(role.world, whim.anyOf(guilds)->id()), role);
}

void compete(Role& role, Whim& whim) {
    namespace competition = server::competition;
    competition::openCompetition(role.world);
    competition::Team& team = competition::foundTeam(role, "Newts");
    // canJoin() is asked anew for each player, after the earlier ones have been admitted.
    for (Role* const player : role.world.population())
        if (competition::canJoin(team, *player)) competition::admit(team, *player);
    // While entries are open, two teams in three enter; the others are left for the player to
    // enter.
    if (competition::takesEntries(role.world) && !whim.oneIn(3)) competition::enterSeason(team);
}

}  // namespace

void beginLife(Role& role, Whim& whim) {
    // Comes before the gifts, so that what is given later keeps its own number.
    fillBag(role);
    server::fillTeam(role);
    server::Trade(role).give(game::ITEM_VIP_SCORE_ID, int64_t(whim.between(1'000, 200'000)));
    // One letter made from a template and its parameters, and one with its own words and a reward.
    sendMail(role, {.tempid = 1, .params = {"the Old Kraken"}});
    sendMail(role, {.title = "Lost and found",
                    .content = "These were under the harbour bench.",
                    .reward = {{game::ITEM_COIN_ID, 500}, {game::ITEM_DIAMOND_ID, 5}}});
    findLove(role, whim);
    // One role in eight stays without a guild; of the rest a quarter join one and the others lead,
    // which makes 7 in 32 and 21 in 32.
    if (!whim.oneIn(8)) whim.oneIn(4) ? joinGuild(role, whim) : leadGuild(role, whim);
    if (!whim.oneIn(4)) compete(role, whim);
    // Refused once the war has begun.
    if (!whim.oneIn(4)) role.world.attempt([&] { server::enlist(role); });
}
