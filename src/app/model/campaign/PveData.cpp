/*
 * Answers questions about the player's way through campaign and ruins, and applies what replies
 * change. Stages sit in areas within chapters, or directly in ruins, and are found by id through
 * nested searches. Lookups by stage try the campaign first and then the ruins, and syncStage()
 * follows the same order. Most changes post an event after the record is updated, so listeners
 * already see the new state. Pointers handed out lead into the vectors and shouldn't be kept
 * across a change to them.
 */
#include "app/model/campaign/PveData.h"

#include <algorithm>
#include <utility>

#include "app/Registry.h"
#include "app/config/campaign/Fortress.h"
#include "app/config/campaign/Stage.h"
#include "app/config/table/Tables.h"
#include "app/events/CampaignEvents.h"
#include "app/events/EventManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"

namespace game {

namespace {

template <class Records>
auto* findById(Records& records, int64_t id) {
    const auto found = std::find_if(records.begin(), records.end(),
                                    [id](const auto& record) { return record.id == id; });
    return found == records.end() ? nullptr : &*found;
}

/// The first that is found in one of the groups.
template <class Groups, class Find>
auto* findAmong(Groups& groups, Find find) {
    // The type is taken from `find` without calling it, so an empty list of groups is fine and
    // gives null.
    decltype(find(groups[0])) found = nullptr;
    for (auto& group : groups)
        if (!found) found = find(group);
    return found;
}

template <class Chapters>
auto* findFortress(Chapters& chapters, int64_t id) {
    return findAmong(chapters, [id](auto& chapter) { return findById(chapter.fortresses, id); });
}

/// A stage of the campaign.
template <class Chapters>
auto* findStage(Chapters& chapters, int64_t id) {
    return findAmong(chapters, [id](auto& chapter) {
        return findAmong(chapter.fortresses,
                         [id](auto& fortress) { return findById(fortress.stages, id); });
    });
}

template <class Ruins>
auto* findRuinStage(Ruins& ruins, int64_t id) {
    return findAmong(ruins, [id](auto& ruin) { return findById(ruin.stage_list, id); });
}

// The chest waits once the stage was passed, as long as it wasn't taken and the table names a
// reward. A stage without a row has none.
bool holdsChest(const StageRecord& stage) {
    const StageRow* row = ixo.data->find<StageRow>(stage.id);
    return stage.pass_num > 0 && stage.reward == 0 && row && !row->First_Reward.empty();
}

}  // namespace

// Walks the stages in order and stops at the first one not passed, or at an area whose level the
// leader lacks. With everything passed and open it ends on the last stage.
PveData::Process PveData::getCurrentProcess() const {
    Process last;
    for (int chapter = 1; chapter <= int(chapters.size()); ++chapter)
        for (const FortressRecord& fortress : chapters[chapter - 1].fortresses) {
            const FortressRow* row = ixo.data->find<FortressRow>(fortress.id);
            if (row && row->ENTER_LEVEL > ixo.user->leader.level) {
                // `last` still names the stage before this area. If stage 2 ends the previous area
                // and this one needs level 20, a leader of level 15 gets stage 2 with `enterLevel`
                // 20; before the very first area the stage is 0.
                last.enterLevel = row->ENTER_LEVEL;
                return last;
            }
            for (const StageRecord& stage : fortress.stages) {
                // Set before the test, so that the result names the open stage itself.
                last = {stage.id, fortress.id, chapter, {}};
                if (stage.pass_num == 0) return last;
            }
        }
    return last;
}

// ---- The campaign

std::vector<const StageRecord*> PveData::stagesOf(int chapter, int64_t fortress) const {
    std::vector<const StageRecord*> stages;
    for (int i = 1; i <= int(chapters.size()); ++i) {
        // Zero matches everything: (2, 0) gives all stages of chapter 2, and (0, 0) the whole
        // campaign.
        if (chapter && i != chapter) continue;
        for (const FortressRecord& area : chapters[i - 1].fortresses)
            if (!fortress || area.id == fortress)
                for (const StageRecord& stage : area.stages) stages.push_back(&stage);
    }
    return stages;
}

int PveData::getTotalStarCount(int chapter, int64_t fortress) const {
    int stars = 0;
    for (const StageRecord* stage : stagesOf(chapter, fortress)) stars += stage->star;
    return stars;
}

bool PveData::hasUngetChest(int chapter, int64_t fortress) const {
    const auto stages = stagesOf(chapter, fortress);
    return std::any_of(stages.begin(), stages.end(),
                       [](auto* stage) { return holdsChest(*stage); });
}

std::vector<int> PveData::getChestInfo(int64_t fortress) const {
    const FortressRecord* area = getArea(fortress);
    return area ? area->phase_reward : std::vector<int>();
}

int64_t PveData::getCampsite(int chapter) const {
    return chapter >= 1 && chapter <= int(chapters.size()) ? chapters[chapter - 1].campsite : 0;
}

const FortressRecord* PveData::getArea(int64_t fortress) const {
    return findFortress(chapters, fortress);
}

const StageRecord* PveData::getLevel(int64_t stage) const {
    const StageRecord* found = findStage(chapters, stage);
    return found ? found : getRuinLevel(stage);
}

int PveData::getStarCount(int64_t stage) const {
    const StageRecord* found = getLevel(stage);
    return found ? found->star : 0;
}

int PveData::passedTimes(int64_t stage) const {
    const StageRecord* found = getLevel(stage);
    return found ? found->pass_num : 0;
}

// ---- Ruins

int RuinRecord::stars() const {
    int stars = 0;
    for (const StageRecord& stage : stage_list) stars += stage.star;
    return stars;
}

const RuinRecord* PveData::getRuin(int64_t ruin) const { return findById(ruins, ruin); }

const RuinRecord* PveData::newRuin() const {
    // Looks only at the last ruin, which relies on addNewRuin() appending.
    return !ruins.empty() && ruins.back().is_enter == RUIN_NEW ? &ruins.back() : nullptr;
}

bool PveData::isRuinRewardGot(int64_t ruin) const {
    const RuinRecord* found = getRuin(ruin);
    return found && found->reward_flag > 0;
}

const StageRecord* PveData::getRuinLevel(int64_t stage) const {
    return findRuinStage(ruins, stage);
}

bool PveData::isRuinLevelPassed(int64_t stage) const {
    const StageRecord* found = getRuinLevel(stage);
    return found && found->pass_num > 0;
}

bool PveData::isRuinLevelAvailable(int64_t stage) const {
    const Stage_YijiRow* row = ixo.data->find<Stage_YijiRow>(stage);
    if (!row) return false;
    // The first stage of a ruin has no predecessor and opens as soon as the player has the ruin.
    return row->Front_Stage_ID ? isRuinLevelPassed(row->Front_Stage_ID)
                               : getRuin(row->Belong_Fortress) != nullptr;
}

// ---- What replies change

bool PveData::syncStage(const StageRecord& stage, bool quiet, bool quietRuin) {
    StageRecord* known = findStage(chapters, stage.id);
    if (!known) return syncRuinStage(stage, quietRuin);
    // The whole record is replaced, and the old one is kept for the event so that listeners can
    // compare, for example to notice a first victory.
    const StageRecord old = std::exchange(*known, stage);
    if (!quiet) ixo.evt->post(PVE_STAGE_SYNCED, {old, stage});
    return true;
}

bool PveData::syncRuinStage(const StageRecord& stage, bool quiet) {
    StageRecord* known = findRuinStage(ruins, stage.id);
    if (!known) return false;
    const StageRecord old = std::exchange(*known, stage);
    if (!quiet) ixo.evt->post(PVE_RUIN_STAGE_SYNCED, {old, stage});
    return true;
}

void PveData::syncChestStatus(int64_t stageOrFortress, int star) {
    // The id may name a stage or an area, and stages are tried first. `star` matters only for an
    // area, where it names the chest.
    if (StageRecord* stage = findStage(chapters, stageOrFortress)) {
        stage->reward = 1;
        ixo.evt->post(PVE_STAGE_CHEST_SYNCED, {*stage});
    } else if (FortressRecord* fortress = findFortress(chapters, stageOrFortress)) {
        fortress->phase_reward.push_back(star);
        ixo.evt->post(PVE_FORTRESS_CHEST_SYNCED);
    }
}

void PveData::addNewRuin(RuinRecord ruin) {
    // A ruin already known keeps its progress; syncRuin() is the one that overwrites it.
    if (!getRuin(ruin.id)) ruins.push_back(std::move(ruin));
}

bool PveData::syncRuin(RuinRecord ruin) {
    RuinRecord* known = findById(ruins, ruin.id);
    if (known) *known = std::move(ruin);
    // True if the ruin was known; an unknown one isn't added.
    return known;
}

void PveData::setRuinRewardGot(int64_t ruin) {
    RuinRecord* found = findById(ruins, ruin);
    if (!found) return;
    found->reward_flag = 1;
    ixo.evt->post(PVE_RUIN_REWARD, {*found});
}

void PveData::setCampsite(int chapter, int64_t campsite) {
    // Chapters count from 1, and a number outside the list is ignored.
    if (chapter >= 1 && chapter <= int(chapters.size())) chapters[chapter - 1].campsite = campsite;
}

}  // namespace game
