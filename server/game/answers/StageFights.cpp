/*
 * Runs the fights on campaign stages and ruins in two steps. prepare checks that the role may
 * fight, rolls the drops and leaves them with prepareFight; settle gets them back from
 * endPreparedFight when the record of the fight comes in. A victory then costs the stamina, pays
 * the drops and goes through advance, which counts it and opens the next stage. Both steps find
 * the stage's counters through progressOf, so its entry rules apply twice.
 */
#include <algorithm>

#include "app/config/CampaignRules.h"
#include "app/config/Fortress.h"
#include "app/config/ItemIds.h"
#include "proto/fights.pb.h"
#include "server/game/Answers.h"
#include "server/game/Deeds.h"
#include "server/game/Fights.h"
#include "server/game/Heroes.h"
#include "server/game/Hooks.h"
#include "server/game/Stages.h"
#include "server/game/Trade.h"

namespace server {

namespace {

using game::BattleType;
using game::StageRow;

bool isRuin(const Role& role, int64_t stage) {
    return role.tables().find<game::Stage_YijiRow>(stage);
}

/// The other stage tables, and the rows without an area, belong to the modes.
bool isOfCampaign(const Role& role, int64_t stage) {
    return game::placeOfStage(role.tables(), stage).has_value();
}

pb::Stage& ruinStage(Role& role, int64_t id) {
    pb::RelicList& ruins = *role.data().mutable_pve()->mutable_relic_list();
    for (pb::Relic& ruin : *ruins.mutable_relics()) {
        auto& stages = *ruin.mutable_stage_list();
        const auto stage = std::ranges::find(stages, id, &pb::Stage::id);
        if (stage == stages.end()) continue;
        // The first stage of a ruin has no predecessor. Testing for it first also keeps stage - 1
        // from pointing before the list.
        require(stage == stages.begin() || (stage - 1)->pass_num() > 0,
                "Finish the stage before it first.");
        // The limit is one number for all ruins, but it is compared with the count of each single
        // stage.
        require(stage->today_pass_num() < ruins.pass_limit(), "No fights are left today.");
        return *stage;
    }
    throw Refused{"You haven't found this ruin."};
}

/// Where the victories on a stage, or on its variant for the first time, are counted. Refuses when
/// the role may not fight there.
pb::Stage& progressOf(Role& role, int64_t id) {
    if (isRuin(role, id)) return ruinStage(role, id);
    pb::Stage* stage = findStage(role, id);
    // The id of a first-time variant is its stage's id plus FIRST_TIME. When the id itself isn't
    // among the role's stages, the plain stage is tried, so the variant shares its counters.
    if (!stage) stage = findStage(role, id - game::FIRST_TIME);
    require(stage && stage->isopen(), "You haven't come that far yet.");
    // The place is used without a test, so callers must have made sure of it with isOfCampaign, as
    // prepare and settle do.
    const int64_t area = game::placeOfStage(role.tables(), id)->area;
    require(rowOf<game::FortressRow>(role.tables(), area).ENTER_LEVEL <= role.level(),
            "Your level is too low for this area.");
    return *stage;
}

pb::FightReadyResp prepare(Role& role, const pb::FightReadyReq& req) {
    pb::FightReadyResp resp;
    resp.set_zhenxing_id(req.zhenxing_id());
    *resp.mutable_zhenxing() = (req.has_stage_id() ? takeLineUp : keepLineUp)(
        role, BattleType(req.zhenxing_id()), req.zhenxing_roleid());
    // Without a stage the request is about the line-up alone, and no fight is prepared.
    if (!req.has_stage_id()) return resp;

    const StageRow* row = game::findStage(role.tables(), req.stage_id());
    require(row, "There is no such stage.");

    // Stays empty for the stages of other modes, whose fights are still prepared below.
    pb::Drops drops;
    if (isOfCampaign(role, row->Stage_ID)) {
        StageRow fought = *row;  // tasks know a variant under the id of its stage
        fought.Stage_ID = progressOf(role, row->Stage_ID).id();
        // Stamina is just checked here. settle takes it, and only after a victory.
        require(Trade(role).has(game::ITEM_PHYPOWER_ID) >= row->Stamina, "You are too tired.");
        drops = rollDrops(role, fought);
    }
    // Role experience is left out of the list shown to the player but stays in the drops that
    // settle pays out.
    for (const pb::Item& drop : drops.drops())
        if (drop.id() != game::ROLE_EXP_ID) *resp.add_drops()->add_items() = drop;
    // Comes last because it moves the drops away. The fight is kept under the requested id,
    // variant or not, and settle has to name the same one.
    prepareFight(role, row->Stage_ID, std::move(drops));
    return resp;
}

/// Counts the victory, and opens the next stage.
void advance(Role& role, const StageRow& row, pb::PVEResp& resp) {
    pb::Stage& stage = progressOf(role, row.Stage_ID);
    // Compares with the stars from before this victory, so it must come before set_star. Once the
    // stored stars reach ALL_STARS, the reward isn't given again.
    if (stage.star() < ALL_STARS && resp.star() == ALL_STARS && !row.First_Reward.empty())
        Trade(role, *resp.mutable_first_5star_rd()).give(row.First_Reward);
    stage.set_pass_num(stage.pass_num() + 1);
    stage.set_today_pass_num(stage.today_pass_num() + 1);
    // Keeps the best result: 2 stars after an earlier 4 leave 4.
    stage.set_star(std::max(stage.star(), resp.star()));
    *resp.mutable_stage() = stage;

    // Taken from the progress and not from the row, so a variant is reported and followed up under
    // its stage's id.
    const int64_t id = stage.id();
    const bool ruin = isRuin(role, id);
    // Ruins need no opening, since ruinStage looks at the victories on the stage before.
    if (!ruin) openStageAfter(role, id);
    report(role, {ruin ? Deed::RUIN_WON : Deed::STAGE_WON, id, 1, resp.star()});
}

/// The stories and guides that are under way.
pb::PVEResp::Notify running(const Role& role) {
    pb::PVEResp::Notify ids;
    for (const pb::GameEvent& event : role.data().event_list().events())
        if (!event.is_comp()) ids.add_events(event.id());
    for (const pb::Guide& guide : role.data().guide_list().current()) ids.add_guides(guide.id());
    return ids;
}

/// A defeat costs nothing.
pb::PVEResp settle(Role& role, const pb::PVEReq& req) {
    require(isOfCampaign(role, req.stage_id()), "There is no such stage.");
    // Called before the winner is looked at, so a defeat uses up the prepared fight as well.
    const pb::Drops drops = endPreparedFight(role, req.stage_id());
    pb::PVEResp resp;
    resp.set_win(req.rcd().result().winner() == int(game::combat::Winner::SIDE_1));
    if (!resp.win()) return resp;

    // Must be noted before the trade, the reports and advance, so that whatever they set going
    // shows up as new in the comparison at the end.
    const pb::PVEResp::Notify before = running(role);
    const StageRow& row = *game::findStage(role.tables(), req.stage_id());
    Trade trade(role, resp);
    trade.take(game::ITEM_PHYPOWER_ID, row.Stamina);
    for (const pb::Item& drop : drops.drops()) trade.give(drop.id(), drop.num());
    *resp.mutable_pet_list() = trainParty(role, trade, BattleType::PVE, row.Hero_Exp);
    reportSlain(role, req.rcd());
    // advance reads the stars from the response, so they have to be set before it is called.
    resp.set_star(starsOf(req.rcd()));
    advance(role, row, resp);
    *resp.mutable_leader() = role.data().leader();

    // Only what has been added is told: with events 7 and 8 before and 8 and 9 after, the response
    // names 9 and says nothing of 7.
    const pb::PVEResp::Notify after = running(role);
    for (const int64_t event : after.events())
        if (!std::ranges::count(before.events(), event)) resp.mutable_notify()->add_events(event);
    for (const int64_t guide : after.guides())
        if (!std::ranges::count(before.guides(), guide)) resp.mutable_notify()->add_guides(guide);
    return resp;
}

const Answers stageFightAnswers{{"pve.prepare", prepare}, {"pve.battle", settle}};

const Hooks stageFightHooks{OnLogin{[](Role& role, pb::LoginResp&) { layOutCampaign(role); }}};

}  // namespace

}  // namespace server
