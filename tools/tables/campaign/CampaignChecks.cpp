/*
 * Checks the finished tables of the campaign, its towns and its tasks for broken references and
 * broken rules. Four check groups walk through the rows in table order: stages, the map with its
 * ruins, towns with their talks, and tasks. Each takes a reporter for the row at hand, which looks
 * ids up in other tables and records conditions that don't hold. A fault doesn't stop the walk, so
 * later lines must cope with rows that have already failed.
 */
#include <algorithm>
#include <span>

#include "app/config/battle/Ai.h"
#include "app/config/battle/Monster.h"
#include "app/config/campaign/CampaignRules.h"
#include "app/config/campaign/Fortress_Yiji.h"
#include "app/config/campaign/Yiji_Refresh.h"
#include "app/config/goods/Item.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/goods/equip/Equip.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/Job_baoxiang.h"
#include "app/config/heroes/Joblevel_task.h"
#include "app/config/story/NPC.h"
#include "app/config/story/Talk.h"
#include "app/config/town/Camp.h"
#include "app/config/town/TaskTargets.h"
#include "app/config/town/TownRules.h"
#include "tools/tables/Check.h"

using namespace game;

namespace {

constexpr int64_t ARENA = 50'960'001;  // nobody waits there

/// What every fight needs, whichever table it stands in.
template <class Row>
void checkFights(Check& check) {
    constexpr size_t WAVES = 3, PLACES = 10;
    // Map ids are reduced to their layout before they are compared, so several maps may share an
    // entry. A new layout has to be added here before any stage can use it.
    static const std::set<int> MAPS = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 14, 51, 52, 53};
    for (const Row& row : check.rows<Row>()) {
        // This row has no monsters to check and would fail the rules on waves below.
        if (row.Stage_ID == ARENA) continue;
        const auto at = check.at(row);
        at.template refers<CharacterRow>("Boss_Image", row.Boss_Image.character);
        at.template refers<MonsterRow>("Monster_List", row.Monster_List);
        at.holds(!row.Monster_List.empty() && row.Monster_List.size() <= WAVES, "Monster_List",
                 "one to three waves");
        // Boss and Blood run parallel to Monster_List: the entry at an index belongs to the wave
        // at that index.
        at.holds(row.Boss.size() == row.Monster_List.size() &&
                     row.Blood.size() == row.Monster_List.size(),
                 "Boss", "one entry for each wave");
        for (size_t wave = 0; wave < row.Monster_List.size(); ++wave) {
            const auto& monsters = row.Monster_List[wave];
            // A wave may be left out altogether, but not the last one: {{}, {a}} passes and {{a},
            // {}} does not. A wave that has slots needs somebody in at least one of them, since 0
            // marks an empty place.
            const bool leftOut = monsters.empty() && wave + 1 < row.Monster_List.size();
            at.holds(leftOut || (monsters.size() <= PLACES &&
                                 std::ranges::any_of(monsters, std::identity())),
                     "Monster_List", "a wave of up to ten");
            // If Boss is too short, which was reported above, an empty list stands in for the
            // missing entry. Slots count from 1, so slot 4 is monsters[3]; the bounds are tested
            // before that read.
            for (const int slot : wave < row.Boss.size() ? row.Boss[wave] : std::vector<int>())
                at.holds(slot > 0 && slot <= int(monsters.size()) && monsters[slot - 1], "Boss",
                         "nobody in slot " + std::to_string(slot));
        }
        // fitMonsters() fills eight values, and fitPower() adds the combat power as a ninth.
        at.holds(row.Att_Aid.size() == 8 || row.Att_Aid.size() == 9, "Att_Aid",
                 "eight values, or nine with a power");
        at.holds(MAPS.contains(layoutOfMap(row.Map)), "Map", "no such battlefield");
    }
}

const CheckGroup stageChecks([](Check& check) {
    checkFights<StageRow>(check);
    checkFights<Stage_YijiRow>(check);
    checkFights<Stage_ghRow>(check);
    checkFights<Stage_LeyuanRow>(check);
    checkFights<Stage_CatlabRow>(check);
    checkFights<Stage_InfluenceRow>(check);
    // Only the main stage table is checked for its area, helpers, scripts and talks; the five
    // others get the common checks alone.
    for (const StageRow& row : check.rows<StageRow>()) {
        const auto at = check.at(row);
        at.refers<FortressRow>("Belong_Fortress", row.Belong_Fortress);
        for (const auto& group : row.Yuanzhu_List)
            for (const MonsterAtSlot& helper : group)
                at.refers<MonsterRow>("Yuanzhu_List", helper.monster);
        for (const ScriptedMonster& scripted : row.Ai) at.refers<AiRow>("Ai", scripted.ai);
        at.refers<TalkRow>("Begin_Talk", row.Begin_Talk);
        at.refers<TalkRow>("Opening_Talk", row.Opening_Talk);
        at.refers<TalkRow>("Ending_Talk", row.Ending_Talk);
        at.refers<TalkRow>("Win_Talk", row.Win_Talk);
        at.refers<TalkRow>("Lost_Talk", row.Lost_Talk);
    }
});

void checkChests(const Check::At& at, const std::vector<StarChest>& chests, size_t stages) {
    constexpr size_t STARS = 5;
    at.holds(std::ranges::is_sorted(chests, {}, &StarChest::star), "PHASE_REWARD",
             "the stars must rise");
    for (const StarChest& chest : chests) {
        at.template refers<ItemRow, EquipRow, Job_baoxiangRow>("PHASE_REWARD", chest.reward);
        // A stage yields up to five stars, so ten stages allow a chest at 50 but not at 51. An
        // area without chests passes.
        at.holds(chest.star > 0 && size_t(chest.star) <= STARS * stages, "PHASE_REWARD",
                 "more stars than there are to win");
    }
}

/// Readers compare areas and stages by their ids, so both must grow along the road.
const CheckGroup mapChecks([](Check& check) {
    // These are carried from area to area and not reset at a new chapter, so ids have to grow over
    // the whole campaign.
    int64_t lastArea = 0, lastStage = 0;
    int lastLevel = 0;
    for (const FortressRow& row : check.rows<FortressRow>()) {
        const auto at = check.at(row);
        at.holds(row.ID > lastArea, "ID", "areas must follow the road");
        // Equal levels are fine; only a drop is reported.
        at.holds(row.ENTER_LEVEL >= lastLevel, "ENTER_LEVEL", "lower than in the area before");
        at.holds(defaultCampsite(check.tables, row.Chapter), "Chapter", "no campsite");
        at.refers<StageRow>("STAGE_LIST", row.STAGE_LIST);
        at.refers<Fortress_YijiRow>("Yiji", row.Yiji);
        checkChests(at, row.PHASE_REWARD, row.STAGE_LIST.size());
        for (const int64_t id : row.STAGE_LIST) {
            // The first stage of an area is compared with the last one of the area before. A stage
            // listed twice fails as well, because the id must be strictly greater.
            at.holds(id > lastStage, "STAGE_LIST", "stages must follow the road");
            lastStage = id;
            // A stage without a row was already reported by the reference check above, so it is
            // skipped here.
            if (const StageRow* stage = check.rows<StageRow>().find(id)) {
                // The link is kept on both sides: the area lists the stage, and the stage must
                // name that same area.
                at.holds(stage->Belong_Fortress == row.ID, "STAGE_LIST",
                         std::to_string(id) + " belongs elsewhere");
                at.holds(!stage->Show_Drop.empty(), "STAGE_LIST",
                         std::to_string(id) + " drops nothing");
            }
        }
        // Taken over even after a fault, so the next area is measured against this one. Levels 10,
        // 30, 20, 25 give one fault, at 20.
        lastArea = row.ID;
        lastLevel = row.ENTER_LEVEL;
    }
    for (const Fortress_YijiRow& row : check.rows<Fortress_YijiRow>()) {
        const auto at = check.at(row);
        // A ruin has to be found from the map; a row that no area leads to is reported.
        at.holds(placeOfRuin(check.tables, row.ID).has_value(), "ID", "in no area");
        at.refers<Stage_YijiRow>("STAGE_LIST", row.STAGE_LIST);
        at.refers<TalkRow>("Open_Talk", row.Open_Talk);
        checkChests(at, {row.PHASE_REWARD}, row.STAGE_LIST.size());
    }
});

const CheckGroup townChecks([](Check& check) {
    constexpr double ROAD = 2400;
    for (const CampRow& row : check.rows<CampRow>())
        for (const FixedNpc& somebody : row.NPC) {
            const auto at = check.at(row);
            at.refers<NPCRow>("NPC", somebody.npc);
            at.holds(somebody.x > 0 && somebody.x < ROAD, "NPC", "stands beside the road");
            // The digits above the last four carry the campsite: an id ending in 0120005 belongs
            // to Camp_ID 12.
            at.holds(somebody.npc / 10'000 % 1000 == row.Camp_ID, "NPC", "of another chapter");
        }
    for (const NPCRow& row : check.rows<NPCRow>()) {
        const auto at = check.at(row);
        at.refers<CharacterRow>("C_ID", row.C_ID);
        // Somebody without random talk needs no Talk_Para; with it, the value must not be 0.
        at.holds(row.Random_Talk_ID == 0 || row.Talk_Para, "Talk_Para", "never speaks");
    }
    const Table<TalkRow>& talks = check.rows<TalkRow>();
    for (const TalkRow& row : talks) {
        const auto at = check.at(row);
        at.refers<NPCRow>("NAME_ID", row.NAME_ID);
        at.refers<TalkRow>("FOLLOW_TALK_ID", row.FOLLOW_TALK_ID);
        // Ids that climb at each step can't come round again, so every chain ends. In 5, 8, 6 the
        // fault is reported at 8.
        at.holds(row.FOLLOW_TALK_ID == 0 || row.FOLLOW_TALK_ID > row.ID, "FOLLOW_TALK_ID",
                 "a conversation must end");
    }
    // There is no row to report on when it is missing, so the fault names table, id and column by
    // hand.
    if (!talks.find(DEFAULT_TALK))
        check.fault("Talk", std::to_string(DEFAULT_TALK), "ID", "the code needs this row");
});

void checkTarget(const Check::At& at, const TaskTarget& target, TaskType task) {
    // Tasks of a calling know other targets than the rest. The explicit span gives both branches
    // one type, whatever the lengths of the two arrays.
    const std::span<const std::string_view> known =
        task == TaskType::JOB ? std::span<const std::string_view>(CALLING_TARGETS) : LISTED_TARGETS;
    at.holds(std::ranges::count(known, target.type) > 0, "TAG", "no target " + target.type);
    // Only these three types have an id that is looked up in a table. An item may be a plain item,
    // equipment or a card.
    if (target.type == "stage") at.refers<StageRow>("TAG", target.id);
    if (target.type == "monster") at.refers<MonsterRow>("TAG", target.id);
    if (target.type == "item") at.refers<ItemRow, EquipRow, CardRow>("TAG", target.id);
}

// Without a campsite nobody stands anywhere, so a task that names somebody but has no valid CAMP
// is reported.
bool standsIn(const CampRow* camp, int64_t npc) {
    return camp && std::ranges::count(camp->NPC, npc, &FixedNpc::npc) > 0;
}

const CheckGroup taskChecks([](Check& check) {
    for (const TaskRow& row : check.rows<TaskRow>()) {
        const auto at = check.at(row);
        const auto targets = taskTargets(row);
        // A task without targets would leave the player nothing to fulfil.
        at.holds(!targets.empty(), "TAG_1", "nothing to do");
        for (const TaskTarget& target : targets) checkTarget(at, target, row.TYPE);
        for (const TaskNote* note : taskNotes(row)) {
            at.refers<StageRow>("NOTE", note->stage);
            for (const TextId text : {note->des, note->info, note->string}) at.text("NOTE", text);
        }
        at.refers<TalkRow>("TALK", row.TALK);
        at.refers<TalkRow>("Ending_Talk", row.Ending_Talk);
        at.refers<CampRow>("CAMP", row.CAMP);
        at.refers<TaskRow>("FOLLOW_ID", row.FOLLOW_ID);
        at.refers<TaskRow>("FRONT_ID", row.FRONT_ID);
        // Either may be 0 for nobody. Both are reported under Accept_NPC, and the id in the
        // message tells which one is meant.
        for (const int64_t npc : {row.Accept_NPC, row.Submit_NPC})
            at.holds(npc == 0 || standsIn(check.rows<CampRow>().find(row.CAMP), npc), "Accept_NPC",
                     std::to_string(npc) + " doesn't stand in the task's campsite");
    }
    for (const Joblevel_taskRow& row : check.rows<Joblevel_taskRow>())
        check.at(row).refers<TaskRow>("Task_ID", row.Task_ID);
});

}  // namespace
