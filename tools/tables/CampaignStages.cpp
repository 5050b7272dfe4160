// The stages of the campaign and of its ruins.
#include <algorithm>
#include <map>

#include "Fights.h"
#include "Rows.h"
#include "Stages.h"
#include "app/config/Equip.h"
#include "app/config/Fortress_Yiji.h"
#include "app/config/Item.h"
#include "app/config/ItemIds.h"
#include "app/config/TableReader.h"

namespace game {

namespace {

/// What a designer decides about a stage; the rest follows from its place on the map. The first
/// fight for a stage may have a row of its own, which leaves out what stays the same.
struct CampaignRow {
    static constexpr const char* TABLE = "Campaign";
    int64_t Stage_ID = 0;
    Waves Monsters;
    std::vector<int64_t> Helpers;  // monsters on the player's side
    std::vector<ItemCount> First_Reward;
    int64_t Begin_Talk = 0;
    std::vector<int64_t> Opening_Talk;  // by wave
    int64_t Win_Talk = 0;
    std::vector<int64_t> Z_Event;
    std::vector<double> Att_Aid;  // in place of the strength that suits its level
    COLUMNS(CampaignRow, Stage_ID, Monsters, Helpers, First_Reward, Begin_Talk, Opening_Talk,
            Win_Talk, Z_Event, Att_Aid)
};

constexpr int64_t FIRST_TIME = 1000;  // in the id of a stage
bool isFirstTime(int64_t stage) { return stage / FIRST_TIME % 10 == 1; }

const Waves& monstersOf(const Tables& tables, int64_t stage) {
    const CampaignRow& plan = *tables.find<CampaignRow>(stage);
    return plan.Monsters.empty() ? monstersOf(tables, stage - FIRST_TIME) : plan.Monsters;
}

/// Where a stage lies, and the leader's level there: it rises from where the area opens to where
/// the next one does.
struct Place {
    Place(const Tables& tables, int64_t stage)
        : area(size_t(stage / 10'000 % 1000) - 1), inArea(int(stage % FIRST_TIME)) {
        constexpr int LAST_RISE = 9;
        const Table<FortressRow>& areas = tables.all<FortressRow>();
        for (size_t before = 0; before < area; ++before)
            number += int(areas[before].STAGE_LIST.size());
        const double from = areas[area].ENTER_LEVEL;
        const double to = area + 1 < areas.size() ? areas[area + 1].ENTER_LEVEL : from + LAST_RISE;
        level = from + (to - from) * (inArea - 1) / double(areas[area].STAGE_LIST.size());
    }
    size_t area;     // from 0
    int inArea;      // from 1
    int number = 0;  // of stages in earlier areas
    double level = 0;
};

/// A stage drops what names it as its source, or else what the stage before it drops.
class Drops {
public:
    explicit Drops(const Tables& tables) {
        for (const ItemRow& item : tables.all<ItemRow>())
            if (item.KIND != ItemKind::COUNTER) add(item.ID, item.GET);
        for (const EquipRow& equip : tables.all<EquipRow>()) add(equip.ID, equip.GET);
    }
    const std::vector<ItemCount>& of(int64_t stage) const {
        const auto after = drops_.upper_bound(stage);
        return (after == drops_.begin() ? after : std::prev(after))->second;
    }

private:
    void add(int64_t id, const Sources& sources) {
        for (const auto* stages : {&sources.stage, &sources.stage_yiji})
            for (const int64_t stage : *stages) drops_[stage].push_back({id});
    }
    std::map<int64_t, std::vector<ItemCount>> drops_;
};

/// Later stages are a little harder for the players who come to them, and bosses always are.
Strength strengthAt(double level, bool boss) {
    const double hardship = std::min(1.0, level / 50);
    if (boss) return {level, 56, 0.5 + 0.2 * hardship, 3 + int(4 * hardship)};
    return {level, 38, 0.35 + 0.2 * hardship, 2 + int(4 * hardship)};
}

/// From the caves on, bosses lose their temper every fifteen seconds.
std::vector<ScriptedMonster> temper(const StageRow& stage, double level) {
    constexpr double CALM_UNTIL = 20;
    constexpr int64_t BY_THE_CLOCK = 1;
    if (!stage.Boss_Image.boss || level < CALM_UNTIL) return {};
    return {{stage.Monster_List.back().at(size_t(stage.Boss.back().at(0)) - 1), BY_THE_CLOCK}};
}

StageRow campaignStage(const Tables& tables, const CampaignRow& plan, const Drops& drops) {
    constexpr int64_t FIRST_NAME = 100'060'101;
    constexpr int LAST_MAP = 10;
    const int64_t id = plan.Stage_ID;
    const Place place(tables, id);
    StageRow stage;
    placeMonsters(tables, stage, monstersOf(tables, id));
    fitMonsters(tables, stage, strengthAt(place.level, stage.Boss_Image.boss));
    if (!plan.Att_Aid.empty()) stage.Att_Aid = plan.Att_Aid;
    stage.Stage_ID = id;
    stage.Stage_Name = FIRST_NAME + 100 * int64_t(place.area) + place.inArea - 1;
    stage.Belong_Fortress = tables.all<FortressRow>()[place.area].ID;
    stage.Stamina = 6;
    stage.Hero_Exp = 46 + int(4 * place.level);
    stage.Orun = 580 + 5 * (place.number + place.inArea) + 30 * int(place.level);
    stage.Show_Drop = drops.of(isFirstTime(id) ? id - FIRST_TIME : id);
    stage.First_Reward = plan.First_Reward;
    stage.Map = std::min(int(place.area) + 1, LAST_MAP);
    stage.BGM = stage.Boss_Image.boss ? "Boss" : "Battle";
    stage.Ai = temper(stage, place.level);
    if (!plan.Helpers.empty()) stage.Yuanzhu_List = {placeHelpers(tables, plan.Helpers)};
    stage.Z_Event = plan.Z_Event;
    stage.Begin_Talk = plan.Begin_Talk;
    stage.Opening_Talk = plan.Opening_Talk;
    stage.Win_Talk = plan.Win_Talk;
    return stage;
}

/// The stages of a ruin are fought like some of its area, but by players who know the area well.
Stage_YijiRow ruinStage(const Tables& tables, const FortressRow& area, const Fortress_YijiRow& ruin,
                        size_t index, const Drops& drops) {
    constexpr int64_t FIRST_NAME = 100'061'601, FIRST_NOTE = 100'061'801;
    constexpr int64_t WHETSTONE = 163010007, THREAD = 163010008;
    const int64_t text = 10 * (ruin.ID % 10'000) + int64_t(index);
    const bool last = index + 1 == ruin.STAGE_LIST.size();
    const StageRow& like =
        *tables.find<StageRow>(last ? area.STAGE_LIST.back() : area.STAGE_LIST[2 * index + 2]);
    const double level = Place(tables, area.STAGE_LIST.back()).level + double(index) / 2;

    Stage_YijiRow stage;
    copyMonsters(stage, like);
    fitMonsters(tables, stage, strengthAt(level, stage.Boss_Image.boss));
    stage.Stage_ID = ruin.STAGE_LIST[index];
    stage.Stage_Name = FIRST_NAME + text;
    stage.Describe = FIRST_NOTE + text;
    stage.Belong_Fortress = ruin.ID;
    stage.Front_Stage_ID = index ? ruin.STAGE_LIST[index - 1] : 0;
    stage.Stamina = 12;
    stage.Hero_Exp = 2 * (50 + int(4 * level));
    stage.Orun = 1'000 + 80 * int(level);
    stage.Show_Drop = {{WHETSTONE, 1 + int(level) / 15}, {THREAD, 1 + int(level) / 15}};
    for (const ItemCount& find : drops.of(stage.Stage_ID)) stage.Show_Drop.push_back({find.id, 1});
    stage.First_Reward = {{ITEM_DIAMOND_ID, 10}, {ITEM_TALENT_ID, 1}};
    stage.Map = like.Map;
    stage.BGM = "Ruin";
    return stage;
}

const Maker ruins("Stage_Yiji", [](const Tables& tables) {
    const Drops drops(tables);
    std::vector<Stage_YijiRow> stages;
    for (const FortressRow& area : tables.all<FortressRow>())
        for (const int64_t id : area.Yiji) {
            const Fortress_YijiRow& ruin = *tables.find<Fortress_YijiRow>(id);
            for (size_t i = 0; i < ruin.STAGE_LIST.size(); ++i)
                stages.push_back(ruinStage(tables, area, ruin, i, drops));
        }
    return stageTable(stages);
});

}  // namespace

std::vector<StageRow> campaignStages(const Tables& tables) {
    const Drops drops(tables);
    std::vector<StageRow> stages;
    for (const CampaignRow& plan : tables.all<CampaignRow>())
        stages.push_back(campaignStage(tables, plan, drops));
    return stages;
}

}  // namespace game
