// The stages that a guild's members fight together.
#include "app/config/Fortress_gh.h"
#include "proto/guild_hall.pb.h"
#include "server/game/Answers.h"
#include "server/game/Guilds.h"

namespace server {

namespace {

constexpr int64_t IN_PROGRESS = 1;

/// A new guild stands before the first stage.
pb::GroupPve& campaignOf(Role& role) {
    pb::GroupPve& campaign = *guildOf(role).mutable_pve();
    if (!campaign.fortress_list().empty()) return campaign;
    const game::Fortress_ghRow& first = role.tables().all<game::Fortress_ghRow>()[0];
    pb::GroupPve::Fortress& area = *campaign.add_fortress_list();
    area.set_fortress_id(first.ID);
    pb::GroupStage& stage = *area.add_stage_list();
    stage.set_stage_id(first.STAGE_LIST.at(0));
    stage.set_status(IN_PROGRESS);
    return campaign;
}

pb::GroupPVEInfoResp fetch(Role& role) {
    pb::GroupPVEInfoResp resp;
    *resp.mutable_pve() = campaignOf(role);
    return resp;
}

const Answers guildCampaignAnswers{{"guild.pve.fetch", fetch}};

}  // namespace

}  // namespace server
