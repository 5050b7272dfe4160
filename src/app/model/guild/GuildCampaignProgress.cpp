/*
 * Measures a guild's progress through its campaign from the reached stages in GuildCampaign and
 * the tables of areas and stages. Wounds are weighed against each monster's full life, which is
 * worked out once and kept in the campaign's lives. Fallen stages add up to held areas, and these
 * decide which areas are locked. The stages open for booty follow from the same records.
 */
#include "app/model/guild/GuildCampaignProgress.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/battle/Monster.h"
#include "app/config/campaign/Stage.h"
#include "app/config/heroes/Attribute.h"
#include "app/config/table/Tables.h"
#include "app/model/heroes/AttribCalculator.h"

namespace game {

namespace {

using Stage = GuildCampaign::Stage;

bool hasFallen(const Stage& stage) {
    // The two states settle it without a look at the monsters. Otherwise all must be dead; the
    // check for an empty list is needed because all_of is true for one.
    return stage.status == STAGE_HELD || stage.status == STAGE_SMOULDERING ||
           (!stage.monsters.empty() && std::ranges::all_of(stage.monsters, &Wounds::isDead));
}

/// 0 for a monster that this client doesn't know.
double lifeOf(const GuildCampaign& campaign, const Stage_ghRow& stage, int64_t monster) {
    // The stage is part of the key because its Att_Aid goes into the life: the same monster may
    // have another life elsewhere.
    const std::pair key(stage.Stage_ID, monster);
    if (const auto known = campaign.lives.find(key); known != campaign.lives.end())
        return known->second;
    // This 0 isn't kept in lives, so the monster is looked up again the next time.
    if (!ixo.data->find<MonsterRow>(monster)) return 0;
    const double life =
        ixo.calculator->mcalculate(monster, stage.Att_Aid).attrib_list[Attrib::MAXHP];
    return campaign.lives.emplace(key, life).first->second;
}

double progressOf(const GuildCampaign& campaign, const Stage& stage) {
    if (stage.status == STAGE_HELD) return 100;
    const Stage_ghRow* row = ixo.data->find<Stage_ghRow>(stage.stage_id);
    if (!row) return 0;
    double dealt = 0, total = 0;
    // Life is added up over the monsters, not averaged by monster: with lives of 100 and 300, of
    // which 50 and 300 are left, 50 of 400 are gone, which gives 12.5.
    for (const Wounds& monster : stage.monsters) {
        const double life = lifeOf(campaign, *row, monster.monster_id);
        // An unknown monster counts neither as dealt nor as total.
        if (life == 0) continue;
        dealt += life - monster.leftOf(life);
        total += life;
    }
    // Without any known life there is nothing to divide by. Equal sums give exactly 100, which
    // getOpenStages compares against.
    return total > 0 ? 100 * (dealt / total) : 0;
}

}  // namespace

const Stage* findGuildStage(const GuildCampaign& campaign, int64_t stage) {
    for (const GuildCampaign::Fortress& area : campaign.fortress_list)
        for (const Stage& record : area.stage_list)
            if (record.stage_id == stage) return &record;
    return nullptr;
}

double getStageProcess(const GuildCampaign& campaign, int64_t stage) {
    const Stage* record = findGuildStage(campaign, stage);
    return record ? progressOf(campaign, *record) : 0;
}

int getFortressProcess(const GuildCampaign& campaign, int64_t area) {
    const auto record =
        std::ranges::find(campaign.fortress_list, area, &GuildCampaign::Fortress::fortress_id);
    if (record == campaign.fortress_list.end()) return 0;
    return int(std::ranges::count_if(record->stage_list, hasFallen));
}

bool isAreaHeld(const GuildCampaign& campaign, const Fortress_ghRow& area) {
    // An area without stages would otherwise pass, with 0 fallen of 0.
    return !area.STAGE_LIST.empty() &&
           getFortressProcess(campaign, area.ID) >= int(area.STAGE_LIST.size());
}

bool isAreaLocked(const GuildCampaign& campaign, const Fortress_ghRow& area) {
    // Goes by the order of the table. With the first area held and the second not, the third is
    // locked, while the second is open, since the loop ends on reaching it.
    for (const Fortress_ghRow& earlier : ixo.data->all<Fortress_ghRow>()) {
        if (earlier.ID == area.ID) break;
        if (!isAreaHeld(campaign, earlier)) return !isAreaHeld(campaign, area);
    }
    return false;
}

int enabledStages(const GuildCampaign& campaign, const Fortress_ghRow& area) {
    int enabled = 0;
    for (const int64_t id : area.STAGE_LIST) {
        // Counted before the checks, so the stage that stops the loop can be tapped too: after one
        // held stage and one in progress the result is 2, however many follow.
        ++enabled;
        const Stage* stage = findGuildStage(campaign, id);
        if (!stage || stage->status == STAGE_IN_PROGRESS) break;
        // A stage that isn't held and has no monsters recorded stops the count as well.
        if (stage->status != STAGE_HELD && stage->monsters.empty()) break;
    }
    return enabled;
}

std::vector<int64_t> getOpenStages(const GuildCampaign& campaign) {
    std::vector<int64_t> open;
    bool lastIsFought = false;
    for (const GuildCampaign::Fortress& area : campaign.fortress_list)
        for (const Stage& stage : area.stage_list) {
            open.push_back(stage.stage_id);
            lastIsFought = stage.status == STAGE_IN_PROGRESS && progressOf(campaign, stage) < 100;
            // Leaves this area only. The next area's stages overwrite the flag, so in the end it
            // speaks of the last stage looked at.
            if (lastIsFought) break;
        }
    if (open.empty() || lastIsFought) return open;
    // The list isn't empty here, so back() is allowed. The last stage reached is no longer fought
    // over, and its successor in the table, if it has one, opens too.
    const Stage_ghRow* last = ixo.data->find<Stage_ghRow>(open.back());
    if (last && last->Follow_Stage_ID > 0) open.push_back(last->Follow_Stage_ID);
    return open;
}

std::vector<int64_t> bootyOnOffer(const GuildCampaign& campaign) {
    std::vector<int64_t> items;
    for (const int64_t stage : getOpenStages(campaign))
        if (const Stage_ghRow* row = ixo.data->find<Stage_ghRow>(stage))
            for (const ItemCount& item : row->Show_Drop)
                if (!std::ranges::count(items, item.id)) items.push_back(item.id);
    return items;
}

}  // namespace game
