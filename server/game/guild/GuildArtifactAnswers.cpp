// Forging, lending and wearing a guild's artifacts.
#include <utility>

#include "app/config/Const.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/guild/ArtifactRules.h"
#include "app/config/guild/GuildBuildingRules.h"
#include "app/model/guild/GuildData.h"
#include "proto/guild_hall.pb.h"
#include "server/game/Answers.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/guild/Guilds.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"

namespace server {

namespace {

// The one code for refusals by allot and equip; it doesn't tell which condition failed.
constexpr int64_t NOT_POSSIBLE = 1;

// The pointer leads into the list itself, so what is changed through it is kept. It is null when
// nothing fits.
template <class List, class Test>
auto* firstOf(List& list, Test test) {
    const auto found = std::find_if(list.begin(), list.end(), test);
    return found == list.end() ? nullptr : &*found;
}

template <class List>
auto* withGuid(List& list, int64_t guid) {
    return firstOf(list, [guid](const auto& artifact) { return artifact.guid() == guid; });
}

// Wants the artifact's id in the tables, not the guid of the forged piece.
int seatOf(const Role& role, int64_t artifact) {
    return rowOf<game::Gh_EquipRow>(role.tables(), artifact).Seat;
}

// The role has its own list of borrowed artifacts, apart from the guild's cells; the guid links
// the two. Null means that nothing with this guid is lent to the role.
pb::GroupArtifact* lentTo(Role& role, int64_t guid) {
    return withGuid(*role.data().mutable_group_data()->mutable_artifact_list(), guid);
}

pb::GroupArtifactInfoResp fetch(const Role& role) {
    pb::GroupArtifactInfoResp resp;
    *resp.mutable_artifact() = guildOf(role).artifacts();
    return resp;
}

// Null stands for an artifact not forged yet and is priced from level 0. Without a value from the
// building there is no discount.
int priceOf(const Role& role, int64_t id, const pb::GroupArtifactCell* forged) {
    const std::vector<double> discount =
        parameterOf(role.world, guildOf(role), mainAtt(game::GuildBuilding::PVE));
    return artifactCost(role.tables(), id, forged ? int(forged->level()) : 0, forged,
                        discount.empty() ? 0 : discount.front());
}

pb::GroupArtifactLvupResp levelUp(Role& role, const pb::GroupArtifactLvupReq& req) {
    using Response = pb::GroupArtifactLvupResp;
    enum { NO_OFFICE = 1, TOO_DEAR, OUT_OF_DATE, DEFENDING };
    Guild& guild = guildOf(role);
    // Offices are compared by rank, so a higher one includes the rights of those below it.
    requireCode<Response>(officeOf(guild, role.username()) >= guild_right::FORGE_ARTIFACTS,
                          NO_OFFICE);
    // Forging rests for a while before and after the defence too, not only during it.
    requireCode<Response>(!isDefending(role.world, guild, game::ARTIFACT_REST_BEFORE * MINUTE,
                                       game::ARTIFACT_REST_AFTER * MINUTE),
                          DEFENDING);
    // The position must survive the cast to int: 4294967297 would become 1 and is refused.
    // Position and id must also belong together, and an id of 0 is never accepted.
    require(req.id() && req.pos() == int(req.pos()) &&
                req.id() == game::GuildData::getArtifactId(int(req.pos())),
            "There is no such artefact.");
    auto& slots = *guild.mutable_artifacts()->mutable_artifact_list();
    auto* cell = firstOf(slots, [&](const auto& slot) { return slot.pos() == req.pos(); });
    // An empty slot may be forged at once. Otherwise the client must name the piece that lies
    // there now, and it must not be lent out or at its highest level: with a limit of 10, level 9
    // can still rise.
    requireCode<Response>(!cell || (cell->guid() == req.guid() && !isLent(role.world, *cell) &&
                                    cell->level() < role.tables().constants().GH_SHENQI_LEVEL),
                          OUT_OF_DATE);

    Response resp;
    // Worked out before the level goes up, so the price is that of the present level.
    const int price = priceOf(role, req.id(), cell);
    // This refusal also carries the present amount, so it fills in its own answer instead of going
    // through requireCode.
    if (guild.artifacts().artifact_val() < price) {
        resp.set_errcode(TOO_DEAR);
        resp.set_cur_artifact_val(guild.artifacts().artifact_val());
        refuseWith(resp);
    }
    Trade(role, resp).take(game::ITEM_GUILD_DKP, price);
    if (cell) {
        cell->set_level(cell->level() + 1);
    } else {
        cell = slots.Add();
        // The new piece gets its guid here, by which later requests for lending and wearing name
        // it.
        cell->set_guid(role.world.nextGuid());
        cell->set_id(req.id());
        cell->set_pos(req.pos());
    }
    pb::GroupArtifactChangeNotify change;
    *change.mutable_artifactcell() = *resp.mutable_artifactcell() = *cell;
    tellMembers(role.world, guild, "guild.artifact.change.notify", change, &role);
    return resp;
}

pb::GroupArtifactAllotResp allot(Role& role, const pb::GroupArtifactAllotReq& req) {
    using Response = pb::GroupArtifactAllotResp;
    Guild& guild = guildOf(role);
    auto* cell = withGuid(*guild.mutable_artifacts()->mutable_artifact_list(), req.guid());
    // The order matters: the cell is tested for null before isLent looks into it.
    requireCode<Response>(officeOf(guild, role.username()) >= guild_right::LEND_ARTIFACTS &&
                              findMember(guild, req.username()) && cell &&
                              !isLent(role.world, *cell),
                          NOT_POSSIBLE);
    // A member can borrow only one artifact for each seat. Loans that have run out don't count,
    // even if they haven't been recalled yet.
    for (const pb::GroupArtifactCell& other : guild.artifacts().artifact_list())
        if (isLent(role.world, other) && other.allotinfo().username() == req.username())
            requireCode<Response>(seatOf(role, other.id()) != seatOf(role, cell->id()),
                                  NOT_POSSIBLE);
    lend(role, *cell, role.world.role(req.username()));
    Response resp;
    *resp.mutable_artifactcell() = *cell;
    return resp;
}

pb::GroupArtifactEquipResp equip(Role& role, const pb::GroupArtifactEquipReq& req) {
    // This pointer is used again after takeOff, which must therefore leave the loan in the role's
    // list.
    pb::GroupArtifact* artifact = lentTo(role, req.guid());
    // The time is tested here as well, because endLoans runs only once a minute and a loan can run
    // out in between.
    requireCode<pb::GroupArtifactEquipResp>(artifact && artifact->expire() > role.now(),
                                            NOT_POSSIBLE);
    // Has to be read before the wearer is overwritten, so that the answer can show the former one
    // too.
    const int64_t before = artifact->equiped_charid();
    // The client names the leader by the hero's id, while the state uses LEADER. An id of 0 means
    // nobody.
    const int64_t wearer = req.id() == role.data().leader().id() ? LEADER : req.id();
    // Taken off first whoever wears it, so the artifact is never worn by two heroes.
    takeOff(role, req.guid());
    artifact->set_equiped_charid(wearer);
    // With no new wearer the request only takes the artifact off.
    if (wearer)
        withHero(role, wearer, [&](auto& hero) {
            auto& worn = *hero.mutable_artifact_data()->add_equip_artifact_list();
            worn.set_guid(req.guid());
            worn.set_is_show(req.is_show());
        });
    updatePower(role);

    pb::GroupArtifactEquipResp resp;
    *resp.mutable_gartifactinfo() = *artifact;
    if (wearer) putHero(resp, role, wearer);
    // The former wearer has changed as well: a leader goes into the answer like the new wearer, a
    // pet into a field of its own.
    if (before == LEADER) putHero(resp, role, LEADER);
    if (const pb::Pet* pet = findPet(role, before)) *resp.mutable_old_equiped_pet() = *pet;
    return resp;
}

pb::GroupArtifactShowResp toggleLook(Role& role, const pb::GroupArtifactShowReq& req) {
    pb::Leader& leader = *role.data().mutable_leader();
    // Only what the leader wears is searched, so an artifact worn by a pet is refused. Just the
    // look changes, and the power isn't counted again.
    auto* worn =
        withGuid(*leader.mutable_artifact_data()->mutable_equip_artifact_list(), req.guid());
    require(worn, "Your leader doesn't wear this.");
    worn->set_is_show(!worn->is_show());
    pb::GroupArtifactShowResp resp;
    *resp.mutable_leader() = leader;
    return resp;
}

pb::GroupArtifactCheckResp markSeen(Role& role, const pb::GroupArtifactCheckReq& req) {
    pb::GroupArtifactCheckResp resp;
    // An artifact that is no longer lent to the role gives an empty answer and no error.
    if (pb::GroupArtifact* artifact = lentTo(role, req.guid())) {
        artifact->set_is_check(0);
        *resp.mutable_gartifactinfo() = *artifact;
    }
    return resp;
}

void endLoans(World& world) {
    // Due is a cell that still carries a loan which no longer holds. Cells that were never lent
    // have nothing to recall.
    const auto isDue = [&](const auto& cell) {
        return cell.has_allotinfo() && !isLent(world, cell);
    };
    std::vector<int64_t> lenders;
    // The first pass only reads, through a const world, and collects the ids. Just the guilds with
    // a due loan are then opened for change, and nothing is changed while the map is being walked.
    for (const auto& [id, guild] : std::as_const(world).state<saved::Guilds>().guilds())
        if (std::ranges::any_of(guild.artifacts().artifact_list(), isDue)) lenders.push_back(id);
    for (const int64_t id : lenders)
        for (auto& cell : *guildOf(world, id).mutable_artifacts()->mutable_artifact_list())
            if (isDue(cell)) recall(world, cell);
}

const Answers artifactAnswers{
    {"guild.artifact.fetch", fetch},     {"guild.artifact.lvup", levelUp},
    {"guild.artifact.allot", allot},     {"guild.artifact.equip", equip},
    {"guild.artifact.show", toggleLook}, {"guild.artifact.check", markSeen},
};

const Hooks artifactHooks{Every{MINUTE, endLoans}};

}  // namespace

}  // namespace server
