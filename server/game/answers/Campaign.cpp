#include <algorithm>

#include "app/config/CampaignRules.h"
#include "app/config/ItemIds.h"
#include "engine/base/Random.h"
#include "proto/pve.pb.h"
#include "server/game/Answers.h"
#include "server/game/GameServer.h"
#include "server/game/Trade.h"
#include "server/game/World.h"

namespace server {

namespace {

constexpr int ALL_STARS = 5;

pb::Stage& stageOf(pb::Campaign& campaign, int64_t id) {
    for (pb::Chapter& chapter : *campaign.mutable_chapter_list())
        for (pb::Fortress& area : *chapter.mutable_fortress_list())
            for (pb::Stage& stage : *area.mutable_stage_list())
                if (stage.id() == id) return stage;
    throw Refused{"You haven't been there."};
}

/// Experience, coins, and one of the things that the stage is known for.
pb::Drops drops(const game::StageRow& stage) {
    pb::Drops drops;
    const auto add = [&](int64_t id, int64_t count) {
        if (count <= 0) return;
        pb::Item& drop = *drops.add_drops();
        drop.set_id(id);
        drop.set_num(count);
    };
    add(game::ROLE_EXP_ID, stage.Stamina);
    add(game::ITEM_COIN_ID, stage.Orun);
    if (const auto& known = stage.Show_Drop; !known.empty()) {
        const game::ItemCount& drop = known[size_t(engine::random(0, int64_t(known.size()) - 1))];
        add(drop.id, std::max<int64_t>(drop.count, 1));
    }
    return drops;
}

pb::PVEClearResp sweep(Session& session, const pb::PVEClearReq& req) {
    constexpr int MOST = 10;
    const game::Tables& tables = session.server.tables;
    pb::RoleData& role = session.role().data;
    pb::Stage& stage = stageOf(*role.mutable_pve(), req.stage_id());
    const game::StageRow* row = game::findStage(tables, stage.id());
    if (!row || stage.star() < ALL_STARS) throw Refused{"This stage isn't mastered yet."};
    if (req.num() < 1 || req.num() > MOST) throw Refused{"That many times can't be."};

    pb::PVEClearResp resp;
    Trade trade(tables, role, *resp.mutable_rsync());
    trade.take(game::ITEM_PHYPOWER_ID, row->Stamina * req.num());
    for (int64_t run = 0; run < req.num(); ++run) {
        const pb::Drops& won = *resp.add_clear_list() = drops(*row);
        for (const pb::Item& drop : won.drops()) trade.give(drop.id(), drop.num());
    }
    resp.mutable_ext_drop();
    stage.set_pass_num(stage.pass_num() + req.num());
    stage.set_today_pass_num(stage.today_pass_num() + req.num());
    *resp.mutable_stage() = stage;
    *resp.mutable_leader() = role.leader();
    return resp;
}

const Answers campaignAnswers{
    {"pve.battle.clear", sweep},
    {"tower.giveup",
     [](Session& session) {
         session.role();
         return pb::ClimbTowerGiveupRewardResp();
     }},
};

}  // namespace

}  // namespace server
