// The stages that a guild's members fight together.
#include <cmath>
#include <utility>

#include "app/combat/Setups.h"
#include "app/combat/attributes/MonsterAttrib.h"
#include "app/combat/record/Wire.h"
#include "app/config/Const.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/guild/Fortress_gh.h"
#include "app/config/guild/Gh_Damage.h"
#include "app/config/guild/GuildCampaignRules.h"
#include "app/model/guild/GuildCampaignProgress.h"
#include "proto/fights.pb.h"
#include "proto/guild_hall.pb.h"
#include "proto/login.pb.h"
#include "server/game/Answers.h"
#include "server/game/Deeds.h"
#include "server/game/Dice.h"
#include "server/game/Hooks.h"
#include "server/game/battle/Fights.h"
#include "server/game/guild/Guilds.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/roles/Snapshots.h"

namespace server {

namespace {

namespace combat = game::combat;
using game::Stage_ghRow;
using enum game::GuildStageStatus;
using Monster = pb::GroupStage::Monster;

constexpr int64_t LOCK = 5 * MINUTE;  ///< others keep out of a fight for so long at most
// Much shorter than LOCK, so a made-up member's place is still kept for him when his fight is
// played out.
constexpr double MADE_UP_FIGHT = 40;  ///< seconds
// The stage's monsters are known by their guid less this number. What reach takes off, wound adds
// again to find them in a report, so both must use the same value.
constexpr int IDX_BELOW_GUID = 100;

// ---- Stages

void reach(pb::GroupPve& campaign, const Stage_ghRow& row) {
    auto& areas = *campaign.mutable_fortress_list();
    // Stages of one area follow each other, so a new area is opened only when the row belongs to
    // another one than the last. The test for an empty list has to come first, as there is no last
    // area to look at then.
    if (areas.empty() || areas.rbegin()->fortress_id() != row.Belong_Fortress)
        areas.Add()->set_fortress_id(row.Belong_Fortress);
    pb::GroupStage& stage = *areas.rbegin()->add_stage_list();
    stage.set_stage_id(row.Stage_ID);
    stage.set_status(STAGE_IN_PROGRESS);
    for (int wave = 0; wave < std::ssize(row.Monster_List); ++wave)
        for (int slot = 0; const int64_t id : row.Monster_List[size_t(wave)]) {
            // The slot is counted before empty places are skipped, so monsters keep the number of
            // their place. A wave of {7, 0, 9} yields slots 1 and 3, not 1 and 2.
            const int guid = combat::guidOf(combat::PLAYERS_GROUP + 1 + wave, ++slot);
            if (id <= 0) continue;
            Monster& monster = *stage.add_monsters();
            monster.set_idx(guid - IDX_BELOW_GUID);
            monster.set_monster_id(id);
        }
}

/// The last stage that the guild has reached; no other can be fought.
pb::GroupStage& frontOf(const World& world, Guild& guild) {
    pb::GroupPve& campaign = *guild.mutable_pve();
    // The campaign begins when it is first asked for, so even a mere look at the front may write
    // to the guild. Callers that must not begin it have to test has_pve() beforehand.
    if (campaign.fortress_list().empty()) reach(campaign, world.tables.all<Stage_ghRow>()[0]);
    return *campaign.mutable_fortress_list()->rbegin()->mutable_stage_list()->rbegin();
}

/// Also across the end of an area; null after the last.
const Stage_ghRow* stageAfter(const game::Tables& tables, const Stage_ghRow& row) {
    // Zero marks the last stage of an area; the first stage of the following area comes next then.
    if (row.Follow_Stage_ID) return tables.find<Stage_ghRow>(row.Follow_Stage_ID);
    const auto* next = tables.find<game::Fortress_ghRow>(
        rowOf<game::Fortress_ghRow>(tables, row.Belong_Fortress).FOLLOW_FORTRESS_ID);
    return next ? tables.find<Stage_ghRow>(next->STAGE_LIST.at(0)) : nullptr;
}

/// Who has last gone into the front stage and not come back; his lock may have run out.
const pb::GroupChallenge& challengeOf(const Guild& guild) {
    const auto& list = guild.pve().cur_challenge_list();
    // The default instance has stage 0, no time and no name, so callers can compare its fields
    // without asking whether anybody is there.
    return list.empty() ? pb::GroupChallenge::default_instance() : list[0];
}

bool isFighting(const Role& role, int64_t stage) {
    const Guild* guild = findGuild(role.world, guildIdOf(role));
    // Stage 0 is ruled out because it is also what challengeOf gives when nobody fights. The
    // lock's end is not looked at here.
    return guild && challengeOf(*guild).stage_id() == stage && stage != 0 &&
           challengeOf(*guild).role().username() == role.username();
}

/// Tells the members of a stage, and gives what they were told.
pb::GroupStageChange announce(World& world, const Guild& guild, const pb::GroupStage& stage) {
    pb::GroupStageNotify notify;
    pb::GroupStageChange& change = *notify.add_stage_list();
    *change.mutable_stage() = stage;
    // The challenge is sent along only if it is for this very stage. After endFight has cleared
    // it, the same call tells members of the stage without a challenger.
    if (challengeOf(guild).stage_id() == stage.stage_id())
        *change.mutable_cur_challenge_info() = challengeOf(guild);
    tellMembers(world, guild, "guild.pve.notify", notify);
    return change;
}

// ---- Fights

pb::GroupStageChange beginFight(Role& role) {
    Guild& guild = guildOf(role);
    const pb::GroupStage& stage = frontOf(role.world, guild);
    // There is one challenge at most, so the list is emptied before the new one is added. Whoever
    // held the place before is no longer fighting for isFighting, and his result will be refused.
    guild.mutable_pve()->clear_cur_challenge_list();
    pb::GroupChallenge& challenge = *guild.mutable_pve()->add_cur_challenge_list();
    challenge.set_stage_id(stage.stage_id());
    *challenge.mutable_role() = baseInfoOf(role);
    challenge.set_challenge_time(role.now());
    challenge.set_expire(role.now() + LOCK);
    return announce(role.world, guild, stage);
}

/// Keeps the monsters' wounds, which never heal, and gives the share of their life that they took.
double wound(const game::Tables& tables, pb::GroupStage& stage, const pb::BattleRecord& rcd) {
    // The config row is needed for Att_Aid, without which the monsters' full life can't be worked
    // out.
    const Stage_ghRow& row = rowOf<Stage_ghRow>(tables, stage.stage_id());
    double dealt = 0, total = 0;
    for (Monster& monster : *stage.mutable_monsters()) {
        const double life = combat::get_monster_attrib(tables, monster.monster_id(), row.Att_Aid)
                                .attrib_list[game::Attrib::MAXHP];
        // Dead monsters count towards the total too, so the share is always one of the whole stage
        // and doesn't swell as fewer are left.
        total += life;
        const auto unit = std::ranges::find(rcd.preview(), monster.idx() + IDX_BELOW_GUID,
                                            &pb::BattleRecord::Unit::guid);
        // A negative cost_hp marks a dead monster, which can't be wounded again. One that the
        // report doesn't mention keeps its wounds as they were.
        if (monster.cost_hp() < 0 || unit == rcd.preview().end()) continue;
        // NaN would pass through the clamp below unchanged, since it compares false with
        // everything, and would then be saved with the stage.
        require(std::isfinite(unit->left_hp()) && std::isfinite(unit->left_sp()),
                "The report of this fight makes no sense.");
        const double before = std::min(monster.cost_hp(), life);
        // Wounds can only grow, up to the full life. With a life of 1000 and 300 lost before, a
        // report of 500 left makes 500 lost and 200 dealt; 900 left would heal, so it stays at 300
        // with 0 dealt; -50 left makes 1000 lost and 700 dealt.
        const double lost = std::clamp(life - unit->left_hp(), before, life);
        dealt += lost - before;
        // The dead get the mark instead of their full life, as endFight tells by the sign whether
        // the stage is won.
        monster.set_cost_hp(unit->left_hp() <= 0 ? game::Wounds::DEAD : lost);
        monster.set_left_sp(unit->left_sp());
    }
    return dealt / total;
}

// Gives two separate rewards for the same share, which runs from 0 to 1: one by the band that it
// falls into, one in proportion. A stage without a matching row gives nothing for that part.
void payFight(const game::Tables& tables, int64_t stage, double share, Trade& trade) {
    // The share is cut to a whole percent before the bands are searched, so 0.257 counts as 25.
    // The first band that holds it wins.
    if (const auto* band = tables.all<game::gh_damage_rewardRow>().first([&](const auto& row) {
            return row.StageID == stage && row.damagepercent.holds(int64_t(100 * share));
        }))
        trade.give(band->reward);
    // Points are rounded up, so the smallest wound earns something: with a cent of 50, a share of
    // 0.257 makes 12.85 and gives 13.
    if (const auto* points = tables.all<game::Gh_DamageRow>().first(
            [&](const auto& row) { return row.StageID == stage; }))
        trade.give(game::ITEM_GUILD_DKP, int64_t(std::ceil(points->cent * share)));
}

void conquer(World& world, Guild& guild, pb::GroupStage& stage) {
    const Stage_ghRow& row = rowOf<Stage_ghRow>(world.tables, stage.stage_id());
    // After the last stage no new front is made, and this status is then what keeps prepare and
    // sendMadeUpMembers from starting another fight there.
    stage.set_status(STAGE_SMOULDERING);
    for (const game::ItemCount& item : row.Show_Drop) {
        pb::GroupBootyCell& booty = bootyOf(guild, item.id);
        // Every item of the drop list adds the same number of pieces, whatever count the row has
        // for it. What is still in store from earlier stages stays.
        booty.set_num(booty.num() + game::GUILD_BOOTY_EACH);
    }
    if (const Stage_ghRow* next = stageAfter(world.tables, row)) {
        reach(*guild.mutable_pve(), *next);
        // Since reach has just added a stage, frontOf now means the new one and no longer the
        // stage that was won.
        announce(world, guild, frontOf(world, guild));
    }
}

// Shared by players and made-up members. The caller has to check isFighting first, because the
// report is applied to the front stage without asking whose it is.
pb::GroupStageChange endFight(Role& role, const pb::BattleRecord& rcd, Trade trade) {
    Guild& guild = guildOf(role);
    pb::GroupStage& stage = frontOf(role.world, guild);
    // The place is freed before anything is announced, so that members aren't told of a challenger
    // who is already done.
    guild.mutable_pve()->clear_cur_challenge_list();
    payFight(role.tables(), stage.stage_id(), wound(role.tables(), stage, rcd), trade);
    // Has to come after wound, which puts the death marks on the monsters.
    if (std::ranges::all_of(stage.monsters(), [](const Monster& m) { return m.cost_hp() < 0; }))
        conquer(role.world, guild, stage);
    // This is still the stage that was fought, even if conquer has added another: a
    // RepeatedPtrField holds pointers, so its elements don't move when it grows.
    return announce(role.world, guild, stage);
}

// ---- Answers

pb::GroupPVEInfoResp fetch(Role& role) {
    // Called only for its effect: it begins the campaign if need be, so that the reply has a stage
    // to show.
    frontOf(role.world, guildOf(role));
    pb::GroupPVEInfoResp resp;
    *resp.mutable_pve() = guildOf(role).pve();
    return resp;
}

pb::GroupPVEFightReadyResp prepare(Role& role, const pb::GroupPVEFightReadyReq& req) {
    using Response = pb::GroupPVEFightReadyResp;
    enum { NOT_REACHED = 1, NO_FIGHTS_LEFT, TAKEN };
    Guild& guild = guildOf(role);
    const pb::GroupStage& front = frontOf(role.world, guild);
    // A lower id than the front's passes here and is refused as taken two checks later, so the
    // client can tell the two cases apart.
    requireCode<Response>(req.stage_id() <= front.stage_id(), NOT_REACHED);
    // Only checked here; the fight is taken off in settle, so a fight that is never reported costs
    // nothing.
    requireCode<Response>(role.data().group_data().pve_challenge_times() > 0, NO_FIGHTS_LEFT);
    requireCode<Response>(req.stage_id() == front.stage_id() && front.status() == STAGE_IN_PROGRESS,
                          TAKEN);
    // Who holds the place himself may start again before his lock ends, and beginFight then gives
    // him a new one.
    requireCode<Response>(
        challengeOf(guild).expire() <= role.now() || isFighting(role, req.stage_id()), TAKEN);

    Response resp;
    resp.set_zhenxing_id(req.zhenxing_id());
    *resp.mutable_zhenxing() =
        takeLineUp(role, game::BattleType(req.zhenxing_id()), req.zhenxing_roleid());
    *resp.mutable_stage() = beginFight(role);
    return resp;
}

/// A fight that has outlasted its lock counts, unless somebody else has gone in since. One that has
/// outlasted midnight takes none of the new day's.
pb::GroupPVEFightResp settle(Role& role, const pb::GroupPVEFightReq& req) {
    constexpr int64_t TOO_LATE = 1;
    // A challenge is made for the front stage and cleared before the front moves on, so a match
    // here also means that the stage in the request is the one endFight will wound.
    requireCode<pb::GroupPVEFightResp>(isFighting(role, req.stage_id()), TOO_LATE);
    pb::RoleGroupData& own = *role.data().mutable_group_data();
    // Must be read before endFight, which clears the challenge and its time with it.
    if (challengeOf(guildOf(role)).challenge_time() >= role.world.clock.today())
        own.set_pve_challenge_times(own.pve_challenge_times() - 1);
    pb::GroupPVEFightResp resp;
    *resp.mutable_stage() = endFight(role, req.rcd(), Trade(role, resp));
    reportSlain(role, req.rcd());
    report(role, {Deed::GUILD_STAGE, req.stage_id()});
    *resp.mutable_role_group_data() = own;
    return resp;
}

pb::GroupPVETimesResetResp buyFights(Role& role) {
    using Response = pb::GroupPVETimesResetResp;
    enum { NO_RESETS_LEFT = 1, NOT_NEEDED };
    pb::RoleGroupData& own = *role.data().mutable_group_data();
    requireCode<Response>(own.pve_reset_challenge_times() > 0, NO_RESETS_LEFT);
    // The purchase below fills the fights up to the maximum instead of adding to them, so any that
    // were left would be lost.
    requireCode<Response>(own.pve_challenge_times() <= 0, NOT_NEEDED);
    Response resp;
    // The purchases made so far are what the price depends on. With 5 resets a day and 3 left, 2
    // have been bought. This must be worked out before the count goes down.
    const int bought = int(own.max_pve_reset_challenge_times() - own.pve_reset_challenge_times());
    Trade(role, resp).take(game::ITEM_DIAMOND_ID, guildFightsPrice(role.tables(), bought));
    own.set_pve_reset_challenge_times(own.pve_reset_challenge_times() - 1);
    own.set_pve_challenge_times(own.max_pve_challenge_times());
    resp.set_pve_challenge_times(own.pve_challenge_times());
    resp.set_pve_reset_challenge_times(own.pve_reset_challenge_times());
    return resp;
}

// ---- By the clock

void finishMadeUpFight(Role& helper, int64_t stage) {
    // Somebody may have taken the place since, or the helper may have left the guild; there is
    // nothing to finish then.
    if (!isFighting(helper, stage)) return;
    combat::StageOptions options;
    // The fight starts with the wounds of all earlier ones, or a made-up member would meet the
    // monsters in full health.
    for (const Monster& monster : frontOf(helper.world, guildOf(helper)).monsters())
        options.npc_save.push_back({.idx = int(monster.idx()),
                                    .cost_hp = monster.cost_hp(),
                                    .left_sp = monster.left_sp()});
    const auto fight =
        combat::create_role_list_group_pve({.tables = helper.tables()}, teamOf(helper),
                                           rowOf<Stage_ghRow>(helper.tables(), stage), options);
    combat::playToEnd(*fight);
    // From here it goes the way of a player's report: same wounds, same rewards, same
    // announcement. The count of fights left is not touched, as only settle does that.
    endFight(helper, combat::toReport(fight->get_rcd()), Trade(helper));
}

/// Only while a real member is there, and has begun the campaign: it isn't over before he comes.
void sendMadeUpMembers(World& world) {
    eachGuild(world, [&](Guild& guild) {
        std::vector<Role*> members = membersOf(world, guild);
        // Has to be asked before frontOf is called, which would begin the campaign.
        if (!guild.has_pve() || std::ranges::none_of(members, &Role::online)) return;
        // Done after the search for somebody online, which needs the whole list of members.
        std::erase_if(members, [](const Role* member) { return !member->madeUp(); });
        const pb::GroupStage& front = frontOf(world, guild);
        // The opposite of the test in prepare, so made-up members respect a lock just as players
        // do.
        if (members.empty() || front.status() != STAGE_IN_PROGRESS ||
            challengeOf(guild).expire() > world.now())
            return;
        Role& helper = *members[size_t(rollDice(int(members.size())))];
        beginFight(helper);
        // Takes the name and the stage's id by value and looks both up again later, since
        // references to the role or the stage might not hold until then.
        world.after(MADE_UP_FIGHT, [name = helper.username(), id = front.stage_id()](World& later) {
            finishMadeUpFight(later.role(name), id);
        });
    });
}

void raiseFlags(World& world) {
    eachGuild(world, [](Guild& guild) {
        // Asking for mutable_pve() would create the campaign, and sendMadeUpMembers would then
        // take it for begun.
        if (!guild.has_pve()) return;
        for (pb::GroupPve::Fortress& area : *guild.mutable_pve()->mutable_fortress_list())
            for (pb::GroupStage& stage : *area.mutable_stage_list())
                if (stage.status() == STAGE_SMOULDERING) stage.set_status(STAGE_HELD);
    });
}

void renewFights(Role& role) {
    // Made-up members need no allowance, because their fights don't pass through prepare or
    // settle.
    if (role.madeUp()) return;
    // There are as many resets a day as there are prices in the table, so each purchase has its
    // price.
    const int64_t resets = std::ssize(role.tables().constants().GROUP_PVE_CHANGE_MONEY);
    pb::RoleGroupData& own = *role.data().mutable_group_data();
    // The counts are set and not added to, so unused fights don't carry over. The maxima are kept
    // with them because buyFights works with both.
    own.set_pve_challenge_times(game::GUILD_FIGHTS_A_DAY);
    own.set_max_pve_challenge_times(game::GUILD_FIGHTS_A_DAY);
    own.set_pve_reset_challenge_times(resets);
    own.set_max_pve_reset_challenge_times(resets);
}

/// Who starts the game anew has left his fight; who has only lost the line fights on.
void leaveFight(Role& role, const pb::LoginResp& resp) {
    const Guild* held = findGuild(role.world, guildIdOf(role));
    // Without a challenge the name is empty and matches nobody, so no separate test is needed.
    if (resp.req_type() != "SELECT_ROLE" || !held ||
        challengeOf(*held).role().username() != role.username())
        return;
    Guild& guild = guildOf(role);
    guild.mutable_pve()->clear_cur_challenge_list();
    announce(role.world, guild, frontOf(role.world, guild));
}

const Answers guildCampaignAnswers{
    {"guild.pve.fetch", fetch},
    {"guild.pve.prepare", prepare},
    {"guild.pve.battle", settle},
    {"guild.pve.reset", buyFights},
};

// A guild gets one made-up fight an hour at most. Stages won during the day go on smouldering
// until midnight.
const Hooks guildCampaignHooks{OnNewRole{renewFights}, OnNewDay{renewFights}, OnLogin{leaveFight},
                               Daily{MIDNIGHT, raiseFlags}, Every{HOUR, sendMadeUpMembers}};

}  // namespace

}  // namespace server
