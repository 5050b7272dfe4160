// Fights for the stages of the campaign and the ruins.
#include <algorithm>

#include "app/config/campaign/CampaignRules.h"
#include "app/config/goods/ItemIds.h"
#include "proto/fights.pb.h"
#include "server/game/Answers.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/battle/Fights.h"
#include "server/game/campaign/Stages.h"
#include "server/game/story/Guides.h"

namespace server {

namespace {

using game::BattleType;
using game::StageRow;

/// The other stage tables, and the rows without an area, belong to the modes.
bool isOfCampaign(const Role& role, int64_t stage) {
    return game::placeOfStage(role.tables(), stage).has_value();
}

/// Refuses when the role may not fight there now.
pb::Stage& stageToFightOn(Role& role, int64_t id) {
    pb::Stage& stage = progressOf(role, id);
    require(passesLeft(role, stage).value_or(1) > 0, "No fights are left today.");
    return stage;
}

pb::FightReadyResp prepare(Role& role, const pb::FightReadyReq& req) {
    pb::FightReadyResp resp;
    resp.set_zhenxing_id(req.zhenxing_id());
    *resp.mutable_zhenxing() = (req.has_stage_id() ? takeLineUp : keepLineUp)(
        role, BattleType(req.zhenxing_id()), req.zhenxing_roleid());
    if (!req.has_stage_id()) return resp;

    const StageRow* row = game::findStage(role.tables(), req.stage_id());
    require(row, "There is no such stage.");

    pb::Drops drops;
    if (isOfCampaign(role, row->Stage_ID)) {
        StageRow fought = *row;  // tasks know a variant under the id of its stage
        fought.Stage_ID = stageToFightOn(role, row->Stage_ID).id();
        require(Trade(role).has(game::ITEM_PHYPOWER_ID) >= row->Stamina, "You are too tired.");
        drops = rollDrops(role, fought);
    }
    for (const pb::Item& drop : drops.drops())
        if (drop.id() != game::ROLE_EXP_ID) *resp.add_drops()->add_items() = drop;
    prepareFight(role, row->Stage_ID, std::move(drops));
    return resp;
}

/// Counts the victory, and opens the next stage. The first reward is that of the stage, also when
/// its variant was fought.
void advance(Role& role, int64_t fought, bool ofToday, pb::PVEResp& resp) {
    pb::Stage& stage = progressOf(role, fought);
    const auto& reward = game::findStage(role.tables(), stage.id())->First_Reward;
    if (stage.star() < ALL_STARS && resp.star() == ALL_STARS && !reward.empty())
        Trade(role, *resp.mutable_first_5star_rd()).give(reward);
    if (!ofToday) stage.set_today_pass_num(stage.today_pass_num() - 1);  // it takes none of them
    *resp.mutable_stage() = countVictories(role, stage, 1, int(resp.star()));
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
    const EndedFight fight = endPreparedFight(role, req.stage_id());
    pb::PVEResp resp;
    resp.set_win(isWon(req.rcd()));
    if (!resp.win()) return resp;

    const pb::PVEResp::Notify before = running(role);
    const StageRow& row = *game::findStage(role.tables(), req.stage_id());
    Trade trade(role, resp);
    trade.take(game::ITEM_PHYPOWER_ID, row.Stamina);
    for (const pb::Item& drop : fight.drops.drops()) trade.give(drop.id(), drop.num());
    *resp.mutable_pet_list() = trainParty(role, trade, BattleType::PVE, row.Hero_Exp);
    reportSlain(role, req.rcd());
    resp.set_star(starsOf(req.rcd()));
    advance(role, row.Stage_ID, fight.ofToday, resp);
    *resp.mutable_leader() = role.data().leader();

    offerGuide(role, Moment::MAP);
    const pb::PVEResp::Notify after = running(role);
    for (const int64_t event : after.events())
        if (!std::ranges::count(before.events(), event)) resp.mutable_notify()->add_events(event);
    for (const int64_t guide : after.guides())
        if (!std::ranges::count(before.guides(), guide)) resp.mutable_notify()->add_guides(guide);
    return resp;
}

void renewStages(Role& role) {
    for (pb::Chapter& chapter : *role.data().mutable_pve()->mutable_chapter_list())
        for (pb::Fortress& area : *chapter.mutable_fortress_list())
            for (pb::Stage& stage : *area.mutable_stage_list()) stage.clear_today_pass_num();
}

const Answers stageFightAnswers{{"pve.prepare", prepare}, {"pve.battle", settle}};

const Hooks stageFightHooks{OnLogin{[](Role& role, pb::LoginResp&) { layOutCampaign(role); }},
                            OnNewDay{renewStages}};

}  // namespace

}  // namespace server
