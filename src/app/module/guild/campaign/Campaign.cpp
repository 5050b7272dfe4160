/*
 * Gives the campaign's screens a common reading of the guild records, so that they agree on
 * progress, fights and wording.
 */
#include "app/module/guild/campaign/Campaign.h"

#include "app/Registry.h"
#include "app/config/text/FormatText.h"
#include "app/module/guild/GuildHelpers.h"

namespace game::guild {

// The empty campaign is static, since callers get a reference.
const GuildCampaign& campaign() {
    static const GuildCampaign NONE;
    return records().pve ? *records().pve : NONE;
}

// Expiry is judged at each call, so the result can turn null without a change in the records.
const GuildCampaign::Challenge* fighterIn(int64_t stage) {
    const GuildCampaign::Challenge* fight = records().getStageInBattle(stage);
    return fight && ixo.time->nowtime() < ixo.time->toLocal(fight->expire) ? fight : nullptr;
}

std::string chapterProgress(const Fortress_ghRow& chapter) {
    return ixo.text("guild.campaign_area_progress", getFortressProcess(campaign(), chapter.ID),
                    chapter.STAGE_LIST.size());
}

// 99.997 prints as 99.99%, while 100 stays 100.00%.
std::string exactPercent(double percent) {
    // A stage whose last monster lives must not be rounded up to 100.
    return formatText("%.2f%%", percent < 100 ? std::min(percent, 99.99) : percent);
}

std::string fightsLeft() {
    return ixo.text("guild.campaign_fights_left", membership().pve_challenge_times,
                    membership().max_pve_challenge_times);
}

}  // namespace game::guild
