// The guilds' war for territory.
#include <utility>

#include "app/config/Const.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/guild/GuildWarRules.h"
#include "app/model/guild/GuildTerritory.h"
#include "proto/guild_war.pb.h"
#include "server/game/Answers.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/guild/GuildWarFights.h"
#include "server/game/guild/MadeUpWarriors.h"
#include "server/game/heroes/Formations.h"

namespace server {

namespace {

constexpr int GUILDS_A_PAGE = 5, RANKS_A_PAGE = 10;
// How long before the war begins defenders may already come in; attackers have to wait for the
// beginning.
constexpr int64_t MUSTERING = game::MUSTERING_MINUTES * MINUTE;

bool isAttackedBy(const GuildWar& war, int64_t guild) {
    return std::ranges::count(war.attackers(), guild) > 0;
}

/// Refuses a role without a part, with the reply's own code for that.
template <class Response>
std::pair<GuildWar&, Warrior&> takePart(Role& role, int64_t territory, int64_t errcode) {
    // This refusal has to come first: the lookups below take for granted that both the war and the
    // warrior exist.
    requireCode<Response>(partOf(role, territory), errcode);
    GuildWar& war = role.world.state<saved::GuildWars>().mutable_wars()->at(territory);
    return {war, *findWarrior(war, role.username())};
}

// ---- Times and targets

pb::GroupDefence describeDefence(const World& world, const Guild& guild) {
    // Null if there is no war for this guild, in which case the counts are zero and the times
    // alone decide whether it is over.
    const GuildWar* war = findWar(world, guild.id());
    pb::GroupDefence defence;
    defence.set_groupid(guild.id());
    defence.set_groupname(guild.name());
    defence.set_grouplevel(guild.level());
    defence.set_deftime(defenceTime(world, guild));
    defence.set_attacker_count(war ? war->attackers_size() : 0);
    defence.set_max_attacker_count(game::MOST_ATTACKERS);
    // Before its hour a war is never over, even though it isn't raging yet. After that, the war
    // itself is asked if there is one, else the guild's hours.
    defence.set_is_over(world.now() >= defence.deftime() &&
                        !(war ? isRaging(world, *war) : isDefending(world, guild)));
    defence.set_total_join_count(war ? war->fighters_size() : 0);
    defence.set_artifact_val(guild.artifacts().artifact_val());
    defence.set_total_diamond(diamondPool(world, guild));
    return defence;
}

/// Those whom a guild has attacked today, the latest last.
google::protobuf::RepeatedPtrField<pb::GroupDefence> historyOf(const World& world, int64_t guild) {
    std::vector<pb::GroupDefence> history;
    for (const auto& [territory, war] : world.state<saved::GuildWars>().wars())
        if (const Guild* owner = findGuild(world, territory); owner && isAttackedBy(war, guild))
            history.push_back(describeDefence(world, *owner));
    // The order of the map means nothing, so the list is sorted by the hour of defence.
    std::ranges::sort(history, {}, &pb::GroupDefence::deftime);
    return {history.begin(), history.end()};
}

// A template because two different replies carry the same fields: the plain fetch and the answer
// to setTime.
template <class Response>
Response schedule(const Role& role) {
    const Guild& guild = guildOf(role);
    Response resp;
    *resp.mutable_groupfightinfo() = guild.defence();
    // Without a defence today, the index that the guild still has saved is left out of the reply;
    // the guild itself stays unchanged.
    if (!defenceTime(role.world, guild)) resp.mutable_groupfightinfo()->clear_today_fight_idx();
    *resp.mutable_fight_groupid_list() = historyOf(role.world, guild.id());
    return resp;
}

pb::GroupFightSetDefTimeResp setTime(Role& role, const pb::GroupFightSetDefTimeReq& req) {
    Guild& guild = governed(role, guild_right::SET_DEFENCE_TIME);
    // Hours are counted from 1, so the size of the table is itself a valid index.
    require(
        req.index() >= 1 && req.index() <= std::ssize(role.tables().constants().GH_PVP_OPENTIME),
        "There is no such hour.");
    // Only the next index is written, so a defence already set for today stays at its hour.
    guild.mutable_defence()->set_next_fight_idx(req.index());
    return schedule<pb::GroupFightSetDefTimeResp>(role);
}

/// The wars that are over come last.
pb::GroupFightDefListResp search(const Role& role, const pb::GroupFightDefListReq& req) {
    std::vector<pb::GroupDefence> found;
    // With an id in the request just that guild is looked for, and it may be the role's own.
    // Without one, all guilds but his own are listed. Guilds without a defence time are left out
    // in both cases.
    for (const Guild* guild : allGuilds(role.world))
        if (defenceTime(role.world, *guild) &&
            (req.has_groupid() ? guild->id() == req.groupid() : guild->id() != guildIdOf(role)))
            found.push_back(describeDefence(role.world, *guild));
    // False sorts before true, so wars still to be fought come first, each part by its hour. Being
    // stable, the sort keeps guilds of the same hour in the order of allGuilds.
    std::ranges::stable_sort(found, {}, [](const pb::GroupDefence& defence) {
        return std::pair(defence.is_over(), defence.deftime());
    });
    pb::GroupFightDefListResp resp;
    // A search by id has one result at most, so the page in the request is ignored.
    resp.set_total_page(copyPage(found, req.has_groupid() ? 1 : req.page(), GUILDS_A_PAGE,
                                 *resp.mutable_group_list()));
    return resp;
}

// ---- Entering and moving

using Arrival = pb::GroupFightEnterResp;
// These numbers go to the client as error codes and must stay as they are. Names without a number
// count on from the one before: CROWDED is 5, RECOVERING 8, NO_WAY 9 and NO_FORMATION 16.
enum ArrivalError {
    NO_GUILD = 1,
    NOT_AT_WAR,
    NO_ATTACKS_LEFT,
    TOO_YOUNG,
    CROWDED,
    ON_THE_WAY = 7,
    RECOVERING,
    NO_WAY,
    NOT_JOINED = 15,
    NO_FORMATION
};

// Shows the war from where this warrior stands: only fighters in his own field are listed, himself
// among them, parted into defenders and attackers. Who is in no field sees none.
Arrival describeField(const Role& role, const GuildWar& war, const Warrior& own) {
    Arrival resp;
    resp.set_field_id(own.shown().field_id());
    for (const Warrior& other : war.fighters())
        if (fieldOf(own) != PvpField::NONE && fieldOf(other) == fieldOf(own))
            *(defends(war, other) ? resp.add_def_role_list() : resp.add_atk_role_list()) =
                other.shown();
    *resp.mutable_npc_list() = war.guards();
    resp.set_begin_time(war.begin());
    resp.set_groupname(guildOf(role.world, war.guild()).name());
    resp.set_grouplevel(war.level());
    *resp.mutable_fight_groupid_list() = historyOf(role.world, guildIdOf(role));
    resp.set_gf_challenge_times(role.data().group_data().gf_challenge_times());
    resp.set_server_time(role.now());
    return resp;
}

/// The first of his guild to go there.
void openAttack(Role& role, GuildWar& war) {
    const Guild& own = guildOf(std::as_const(role));
    pb::RoleGroupData& allowance = *role.data().mutable_group_data();
    requireCode<Arrival>(allowance.gf_challenge_times() > 0, NO_ATTACKS_LEFT);
    requireCode<Arrival>(war.attackers_size() < game::MOST_ATTACKERS, CROWDED);
    // A guild can attack several others in a day, but not two whose wars begin at the same time.
    for (const pb::GroupDefence& earlier : historyOf(role.world, own.id()))
        require(earlier.deftime() != war.begin(), "Your guild is in another war at this hour.");
    // Only the member who opens the attack pays for it. Once his guild is among the attackers,
    // join lets the others in without coming here.
    allowance.set_gf_challenge_times(allowance.gf_challenge_times() - 1);
    declareWar(role.world, war, own, ANY_LEVEL);
}

// Makes all checks that need no war first, then gets the war, brings it up to date and enlists the
// role. The order of the checks decides which code the client sees when several fail.
void join(Role& role, int64_t territory) {
    World& world = role.world;
    const Guild *own = findGuild(world, guildIdOf(role)), *owner = findGuild(world, territory);
    // Also true if neither guild exists, but the next line refuses a role without a guild.
    const bool atHome = own == owner;
    requireCode<Arrival>(own, NO_GUILD);
    requireCode<Arrival>(defenceTime(world, *own), TOO_YOUNG);
    requireCode<Arrival>(owner && isDefending(world, *owner, atHome ? MUSTERING : 0), NOT_AT_WAR);
    // Defenders are needed at home, so nobody may attack elsewhere while his own guild's defence
    // is on.
    require(atHome || !isDefending(world, *own), "Your own guild needs you at its gates.");
    requireCode<Arrival>(!teamOf(role, game::BattleType::GUILD_PVP).role_list.empty(),
                         NO_FORMATION);

    GuildWar& war = warFor(world, *owner, atHome ? ANY_LEVEL : fairLevelAgainst(world, *own));
    // The war may have run out since it was last looked at, so over() can be relied on only after
    // this.
    referee(world, war);
    requireCode<Arrival>(!war.over(), NOT_AT_WAR);
    if (!atHome && !isAttackedBy(war, own->id())) openAttack(role, war);
    enlist(war, role);
}

/// Who has taken part may come back also after the end, and see how it went.
Arrival enter(Role& role, const pb::GroupFightEnterReq& req) {
    // Who already has a part skips all the conditions of join, including those about the hour and
    // the formation.
    if (!partOf(role, req.groupid())) join(role, req.groupid());
    const auto [war, own] = takePart<Arrival>(role, req.groupid(), NOT_JOINED);
    return describeField(role, war, own);
}

/// A player who was carried to the cemetery asks for the field that he is in.
Arrival changeField(Role& role, const pb::GroupFightChangeFieldReq& req) {
    const auto [war, own] = takePart<Arrival>(role, req.groupid(), NOT_JOINED);
    // Asking for the field he is already in moves nothing and is answered even when he is dead or
    // the war is over.
    if (req.field_id() != own.shown().field_id()) {
        requireCode<Arrival>(!war.over(), NOT_AT_WAR);
        requireCode<Arrival>(!isDead(role.world, own), RECOVERING);
        requireCode<Arrival>(!isTravelling(role.world, own), ON_THE_WAY);
        // The number must be within the known fields before it is turned into a PvpField for
        // mayEnter.
        requireCode<Arrival>(req.field_id() > 0 && req.field_id() <= int(PvpField::BASE) &&
                                 mayEnter(war, own, PvpField(req.field_id())),
                             NO_WAY);
        march(role.world, war, own, PvpField(req.field_id()));
    }
    return describeField(role, war, own);
}

// ---- Fighting

pb::GroupFightBattleResp fight(Role& role, const pb::GroupFightBattleReq& req) {
    using Response = pb::GroupFightBattleResp;
    // The codes count on from the given numbers: STRANGER is 3, FOE_GONE 6, FOE_DEAD 7 and
    // TOO_SOON 10.
    enum { OVER = 2, STRANGER, TRAVELLING, DEAD, FOE_GONE, FOE_DEAD, SHIELDED = 9, TOO_SOON };
    World& world = role.world;
    const auto [war, own] = takePart<Response>(role, req.groupid(), STRANGER);
    requireCode<Response>(isRaging(world, war), OVER);
    requireCode<Response>(!isDead(world, own), DEAD);
    requireCode<Response>(!isTravelling(world, own), TRAVELLING);
    // This refusal is built by hand because it also carries the time of the next fight, for which
    // requireCode has no place.
    if (role.now() < own.next_fight()) {
        Response refusal;
        refusal.set_errcode(TOO_SOON);
        refusal.set_next_fight_time(own.next_fight());
        refuseWith(refusal);
    }
    if (req.has_npc_id()) {
        const auto guard = std::ranges::find(war.guards(), req.npc_id(), &pb::GroupGuard::npc_id);
        requireCode<Response>(guard != war.guards().end() && guard->cur_hp() > 0, FOE_DEAD);
        // Guards can't be chosen freely: only the one that guardToFight names may be attacked, and
        // the others are shielded until then.
        requireCode<Response>(guardToFight(world, war, own) == req.npc_id(), SHIELDED);
        return attack(world, war, own, req.npc_id());
    }
    Warrior* foe = findWarrior(war, req.username());
    // A name that isn't in this war passes here with a null foe, and is refused below as gone
    // because null isn't among the foes.
    requireCode<Response>(!foe || !isDead(world, *foe), FOE_DEAD);
    requireCode<Response>(
        fieldOf(own) != PvpField::NONE && std::ranges::count(foesOf(world, war, own), foe),
        FOE_GONE);
    return attack(world, war, own, *foe);
}

pb::GroupFightBuyReviveResp buyRevival(Role& role, const pb::GroupFightBuyReviveReq& req) {
    using Response = pb::GroupFightBuyReviveResp;
    const auto [war, own] = takePart<Response>(role, req.groupid(), 1);
    // All refusals here share code 1: no part in the war, a war that isn't raging, and a warrior
    // who isn't dead.
    requireCode<Response>(isRaging(role.world, war) && isDead(role.world, own), 1);
    Response resp;
    // The price goes by the number of this purchase: after 2 revivals bought, the third is asked
    // for.
    Trade(role, resp)
        .take(game::ITEM_DIAMOND_ID,
              revivalPrice(role.tables(), int(own.shown().buy_revive_times()) + 1));
    revive(role.world, war, own);
    return resp;
}

// ---- Results

pb::GroupFightMyFightInfoResp ownScore(const Role& role, const pb::GroupFightMyFightInfoReq& req) {
    const Warrior* own = partOf(role, req.groupid());
    requireCode<pb::GroupFightMyFightInfoResp>(own, 1);
    pb::GroupFightMyFightInfoResp resp;
    pb::GroupFightScore& score = *resp.mutable_myfightinfo();
    score.set_kill_num(own->score().kill_num());
    score.set_killed_num(own->score().killed_num());
    score.set_total_damage(own->score().total_damage());
    // The rank is worked out anew for each request. The war needs no test for null, since a
    // warrior with a part in it was found above.
    score.set_rank(rankOf(*findWar(role.world, req.groupid()), *own));
    return resp;
}

pb::GroupFightContributionRankResp ranks(const Role& role,
                                         const pb::GroupFightContributionRankReq& req) {
    // The lists are open to everybody, also to roles without a part in the war.
    const GuildWar* war = findWar(role.world, req.groupid());
    requireCode<pb::GroupFightContributionRankResp>(war, 1);
    pb::GroupFightContributionRankResp resp;
    std::vector<pb::GroupFightRank> scores;
    // Any camp other than the defenders' gives the attackers.
    for (const Warrior* warrior :
         ranking(*war, game::WarSide(req.camp()) == game::WarSide::DEFENDERS)) {
        scores.push_back(warrior->score());
        // Counted while the whole ranking is copied, before it is cut into pages, so his rank is
        // told even if he is on another page. The list has just grown by him, so its size is his
        // rank from 1. It stays unset if he isn't on this side.
        if (scores.back().username() == role.username()) resp.set_myrank(std::ssize(scores));
    }
    resp.set_total_page(copyPage(scores, req.page(), RANKS_A_PAGE, *resp.mutable_list()));
    return resp;
}

// ---- By the clock

/// Writes nothing while there is peace.
void wageWars(World& world) {
    // Comes before the test for peace, so that a war begun here is taken care of in the same turn.
    besiegeRealGuilds(world);
    const auto isOver = [](const auto& entry) { return entry.second.over(); };
    if (std::ranges::all_of(std::as_const(world).state<saved::GuildWars>().wars(), isOver)) return;
    for (auto& [territory, war] : *world.state<saved::GuildWars>().mutable_wars()) {
        // The referee goes first, so that made-up warriors don't fight on in a war whose time has
        // run out.
        referee(world, war);
        if (!war.over()) letMadeUpFight(world, war);
    }
}

/// Before the new day's dailies, for a war during which the server was stopped.
void forgetWars(World& world) {
    if (std::as_const(world).state<saved::GuildWars>().wars().empty()) return;
    auto& wars = *world.state<saved::GuildWars>().mutable_wars();
    // Each war gets a last look from the referee before all are cleared, or one still open would
    // vanish without being brought to its end.
    for (auto& [territory, war] : wars) referee(world, war);
    // This daily clearing is also what makes historyOf a list of today's attacks only.
    wars.clear();
}

void renewAttacks(Role& role) {
    if (role.madeUp()) return;
    pb::RoleGroupData& own = *role.data().mutable_group_data();
    // Attacks left from the day before are overwritten, not added to.
    own.set_gf_challenge_times(game::GUILD_ATTACKS_A_DAY);
    own.set_max_gf_challenge_times(game::GUILD_ATTACKS_A_DAY);
}

const Answers guildWarAnswers{
    {"guild.pvp.fetch", schedule<pb::GroupFightInfoResp>},
    {"guild.pvp.settime", setTime},
    {"guild.pvp.search", search},
    {"guild.pvp.enter", enter},
    {"guild.pvp.move", changeField},
    {"guild.pvp.battle", fight},
    {"guild.pvp.revive", buyRevival},
    {"guild.pvp.my.info", ownScore},
    {"guild.pvp.rank.fetch", ranks},
};

// With times in seconds, wars are looked after every second and forgotten at 23:59:59.
const Hooks guildWarHooks{OnNewRole{renewAttacks}, OnNewDay{renewAttacks}, Every{1, wageWars},
                          Daily{DAY - 1, forgetWars}};

}  // namespace

}  // namespace server
