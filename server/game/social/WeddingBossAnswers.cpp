// The boss of a wedding. It is there for a day, and everybody in the church fights it once.
#include <algorithm>

#include "app/combat/attributes/StageBoss.h"
#include "app/config/challenge/BossRules.h"
#include "app/config/social/Marriage_PumoPM.h"
#include "proto/fights.pb.h"
#include "server/game/Answers.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/battle/Fights.h"
#include "server/game/roles/Snapshots.h"
#include "server/game/social/Churches.h"
#include "server/game/social/Mail.h"

namespace server {

namespace {

// STAGE is the boss's stage and also the template of the letter to whoever strikes the last blow.
constexpr int64_t STAGE = 50'910'018, RANK_LETTER = 23;

// Reaches 0 when the boss has fallen and not less, since strike cuts each blow to what is left.
int64_t lifeLeft(const Church& church) { return church.boss().boss_attr().boss_curhp(); }

/// From 1; 0 for somebody who hasn't fought.
int64_t rankOf(const Church& church, const Role& role) {
    // strike keeps the blows sorted by damage, highest first, so the position is the rank.
    for (int i = 0; i < church.blows_size(); ++i)
        if (church.blows(i).role().username() == role.username()) return i + 1;
    return 0;
}

// A rank that no bracket holds gets no letter.
void payRank(const Church& church, Role& role) {
    const int64_t rank = rankOf(church, role);
    const auto* bracket = role.tables().all<game::Marriage_PumoPMRow>().first(
        [rank](const auto& row) { return row.PaiMing.holds(rank); });
    if (bracket)
        sendMail(role, {.tempid = RANK_LETTER, .params = {rank}, .reward = bracket->Reward});
}

// Callers must have checked that the role has no blow here yet, as each call adds one. The damage
// is cut to the life left: 500 against 300 is recorded as 300.
void strike(Church& church, Role& role, int64_t damage) {
    damage = std::min(damage, lifeLeft(church));
    church.mutable_boss()->mutable_boss_attr()->set_boss_curhp(lifeLeft(church) - damage);
    pb::DamageRank::Cell& cell = *church.add_blows();
    *cell.mutable_role() = baseInfoOf(role);
    cell.set_damage(damage);
    cell.set_time(role.now());
    // Equal blows keep their order, so the earlier one ranks higher. The sort may put another blow
    // where cell points, which is why the code below uses damage instead.
    std::stable_sort(church.mutable_blows()->begin(), church.mutable_blows()->end(),
                     [](const auto& a, const auto& b) { return a.damage() > b.damage(); });

    pb::WedBFightNotify notify;
    *notify.mutable_data()->mutable_role_damage() = blowOf(role, damage);
    notify.mutable_data()->set_is_dead(lifeLeft(church) == 0);
    tellChurch(role.world, church, "marriage.boss.notify", notify);
    if (lifeLeft(church) > 0) return;
    sendMail(role, {.tempid = STAGE});
    // Comes after the blow is added and sorted, so the one who felled the boss is paid for the
    // right rank too.
    payBossRanks(role.world, church);
}

pb::WeddingBossGetResp fetch(Role& role, const pb::WeddingBossGetReq& req) {
    const Church& church = attend(role, req.roomid());
    pb::WeddingBossGetResp resp;
    *resp.mutable_bossdata() = church.boss();
    *resp.mutable_wbrank()->mutable_list() = church.blows();
    // 0 tells the client that this role hasn't fought yet.
    resp.mutable_wbrank()->set_rank(rankOf(church, role));
    return resp;
}

pb::WeddingBossAttrResp tellLife(Role& role, const pb::WeddingBossAttrReq& req) {
    pb::WeddingBossAttrResp resp;
    *resp.mutable_boss_attr() = attend(role, req.roomid()).boss().boss_attr();
    return resp;
}

void beforeFight(Role& role, int64_t stage) {
    if (stage != STAGE) return;
    const auto& churches = std::as_const(role.world).state<saved::Churches>().churches();
    // The hook is given a stage and no church, so one church with a living boss that this role
    // hasn't fought is enough. settle checks the church that the request names.
    require(std::ranges::any_of(churches,
                                [&role](const auto& entry) {
                                    const auto& [id, church] = entry;
                                    return belongsInChurch(role, id) && !church.ranks_paid() &&
                                           rankOf(church, role) == 0;
                                }),
            "There is no boss for you here.");
}

/// A fight during which the boss has fallen or gone home still earns its chest and the last rank.
pb::WeddingBossFightResp settle(Role& role, const pb::WeddingBossFightReq& req) {
    // Done first, so the fight is closed even if the church has gone and the function returns
    // early.
    endPreparedFight(role, STAGE);
    pb::WeddingBossFightResp resp;
    // Asked before attend, which would refuse a closed church with an error; the client gets a
    // flag instead.
    if (!findChurch(role.world, req.roomid())) {
        resp.set_room_distory(1);
        return resp;
    }
    Church& church = attend(role, req.roomid());
    require(rankOf(church, role) == 0, "You have already fought here.");
    const int64_t dealt = dealtIn(req.rcd());
    if (church.ranks_paid()) {
        *church.add_blows()->mutable_role() = baseInfoOf(role);
        // Paid at once, because payBossRanks has already run and won't run again. The blow was
        // added at the end without damage or sorting: after 12 others it ranks 13th.
        payRank(church, role);
    } else {
        // A won fight takes all the life that is left, whatever damage was counted, as others may
        // have struck the boss meanwhile.
        strike(church, role, isWon(req.rcd()) ? lifeLeft(church) : dealt);
    }
    // Chests go by the damage dealt in the fight itself, not by the part that strike recorded.
    // Every chest whose range holds it is given.
    for (const auto& chest : game::getMarriageBossDamageData(role.tables(), STAGE))
        if (chest.damage.holds(dealt)) Trade(role, resp).give(chest.reward);
    return resp;
}

void sendBossesHome(World& world) {
    std::vector<int64_t> due;
    // Bosses that outlived their day. The church itself stays open; later fights there take the
    // late path in settle.
    for (const auto& [id, church] : std::as_const(world).state<saved::Churches>().churches())
        if (!church.ranks_paid() && church.boss().end_time() <= world.now()) due.push_back(id);
    for (const int64_t id : due) payBossRanks(world, *findChurch(world, id));
}

const Answers weddingBossAnswers{{"marriage.boss.fetch", fetch},
                                 {"marriage.boss.attri", tellLife},
                                 {"marriage.boss.fight", settle}};

const Hooks weddingBossHooks{BeforeFight{beforeFight}, Every{MINUTE, sendBossesHome}};

}  // namespace

// Expects a church fresh from openChurch: it doesn't clear earlier blows or ranks_paid.
void wakeBoss(World& world, Church& church) {
    const auto [monster, life] = game::combat::bossOf(world.tables, STAGE);
    pb::WorldBoss& boss = *church.mutable_boss();
    boss.set_boss_stage_id(STAGE);
    boss.set_boss_id(monster);
    boss.mutable_boss_attr()->set_boss_curhp(life);
    boss.mutable_boss_attr()->set_boss_maxhp(life);
    boss.set_begin_time(world.now());
    boss.set_end_time(world.now() + DAY);
    boss.set_boss_guid(world.nextGuid());
}

// Leaves the boss at least 1 life, so a made-up guest can't strike the last blow. With a full life
// of 90,000, level 50 deals 15,000, but just 9,999 if 10,000 are left. At 1 or 0 left nothing
// happens.
void strikeMadeUp(Church& church, Role& guest) {
    // A guest of level 100 takes a third of its life.
    const int64_t damage = std::min(church.boss().boss_attr().boss_maxhp() * guest.level() / 300,
                                    lifeLeft(church) - 1);
    if (damage > 0 && !church.ranks_paid() && rankOf(church, guest) == 0)
        strike(church, guest, damage);
}

void payBossRanks(World& world, Church& church) {
    if (church.ranks_paid()) return;
    // Falling, the end of the day and the closing of the church all lead here; this flag lets the
    // first of them pay and turns the others into nothing.
    church.set_ranks_paid(true);
    for (const pb::DamageRank::Cell& blow : church.blows())
        payRank(church, world.role(blow.role().username()));
}

}  // namespace server
