// The stages of the campaign and of its ruins.
#include <algorithm>
#include <map>
#include <random>

#include "app/config/battle/Monster.h"
#include "app/config/campaign/CampaignRules.h"
#include "app/config/campaign/Fortress_Yiji.h"
#include "app/config/goods/Item.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/equip/Equip.h"
#include "app/config/table/TableReader.h"
#include "tools/tables/Rows.h"
#include "tools/tables/battle/StageMonsters.h"
#include "tools/tables/campaign/Areas.h"
#include "tools/tables/campaign/Stages.h"
#include "tools/tables/goods/Goods.h"

namespace game {

namespace {

/// What a designer decides about a stage; the rest, and every stage without a row, follows from its
/// place on the map. The first fight for a stage may have a row of its own, which leaves out what
/// stays the same.
struct StagePlan : StageRow {
    static constexpr const char* TABLE = "Campaign";
    Waves Monsters;
    std::vector<int64_t> Helpers;  // monsters on the player's side
    COLUMNS(StagePlan, Stage_ID, Monsters, Helpers, First_Reward, Begin_Talk, Opening_Talk,
            Ending_Talk, Win_Talk, Lost_Talk, Z_Event, Att_Aid, Map)
};

/// What `fight tune` has found to suit a stage: percent of its monsters' life and attack.
struct TuningPlan {
    static constexpr const char* TABLE = "Tuning";
    int64_t Stage_ID = 0;
    double Life = 0, Attack = 0;
    COLUMNS(TuningPlan, Stage_ID, Life, Attack)
};

/// Where a stage lies, and the leader's level there.
struct Place {
    Place(const Tables& tables, int64_t stage)
        : number(int(stage / 10'000 % 1000)),
          inArea(int(stage % FIRST_TIME)),
          area(tables.all<AreaPlan>()[size_t(number) - 1]),
          level(levelOfStage(tables, stage)) {
        const Table<AreaPlan>& areas = tables.all<AreaPlan>();
        lastArea = size_t(number) == areas.size();
        endsChapter = endsArea() && (lastArea || areas[size_t(number)].chapter() != area.chapter());
    }
    bool endsArea() const { return inArea == area.Stages; }
    bool beginsChapter() const { return inArea == 1 && area.ID % 10'000 == 1; }

    int number;  // of the area
    int inArea;  // from 1
    const AreaPlan& area;
    double level;
    bool lastArea = false, endsChapter = false;
};

/// Three waves of an area's foes. They take turns at leading a stage: its leader is in every wave.
/// Every wave has somebody in front, and one healer at most.
Waves drawWaves(const Tables& tables, const Place& place) {
    const std::vector<int64_t>& foes = place.area.Foes;
    const auto jobOf = [&](int64_t foe) { return tables.find<MonsterRow>(foe)->Job_Type; };
    const auto inFront = [&](int64_t foe) {
        return jobOf(foe) == Job::WARRIOR || jobOf(foe) == Job::THIEF;
    };
    const auto heals = [&](int64_t foe) { return jobOf(foe) == Job::MINISTER; };
    std::mt19937 dice(unsigned(campaignStageId(place.number, place.inArea)));
    Waves waves;
    for (const size_t size : {3U, place.inArea > 5 && !place.endsArea() ? 4U : 3U, 4U}) {
        std::vector<int64_t> wave = {foes.at(size_t(place.inArea) % foes.size())};
        while (wave.size() < size) {
            const int64_t foe = foes[dice() % foes.size()];
            const bool needsFront = std::ranges::none_of(wave, inFront);
            if (needsFront ? inFront(foe) : !heals(foe) || std::ranges::none_of(wave, heals))
                wave.push_back(foe);
        }
        waves.push_back(wave);
    }
    if (place.endsArea()) waves.back().back() = place.area.Boss;
    return waves;
}

Waves monstersOf(const Tables& tables, int64_t stage) {
    const StagePlan* plan = tables.find<StagePlan>(stage);
    if (plan && !plan->Monsters.empty()) return plan->Monsters;
    if (isFirstTime(stage)) return monstersOf(tables, usualStage(stage));
    return drawWaves(tables, Place(tables, stage));
}

/// A stage drops what names it as its source.
class Drops {
public:
    explicit Drops(const Tables& tables) {
        for (const ItemRow& item : tables.all<ItemRow>())
            if (item.KIND != ItemKind::COUNTER) add(item.ID, item.GET);
        for (const EquipRow& equip : tables.all<EquipRow>()) add(equip.ID, equip.GET);
    }
    /// Where nothing names it: what the stage in its place drops in an earlier area, or else what
    /// the stage before it drops.
    const std::vector<ItemCount>& of(int64_t stage) const {
        constexpr int64_t AREA = 10'000;
        for (int64_t like = stage; like > campaignStageId(2, 0); like -= AREA)
            if (const auto found = drops_.find(like); found != drops_.end()) return found->second;
        const auto after = drops_.upper_bound(stage);
        return (after == drops_.begin() ? after : std::prev(after))->second;
    }
    std::vector<ItemCount> ofRuin(int64_t stage) const {
        const auto found = drops_.find(stage);
        return found == drops_.end() ? std::vector<ItemCount>() : found->second;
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
    const double arms = partyArms(level);
    if (boss) return {level, 56, 0.5 + 0.2 * hardship, 3 + int(4 * hardship), arms};
    return {level, 38, 0.35 + 0.2 * hardship, 2 + int(4 * hardship), arms};
}

/// Puts monsters into a stage and makes them as strong as its plan says, or as it was tuned, or
/// else as should suit its level.
void populate(const Tables& tables, StageRow& stage, const Waves& waves, double level) {
    placeMonsters(tables, stage, waves);
    if (!stage.Att_Aid.empty()) return;
    fitMonsters(tables, stage, strengthAt(level, stage.Boss_Image.boss));
    if (const TuningPlan* tuned = tables.find<TuningPlan>(stage.Stage_ID))
        std::ranges::copy(std::array{tuned->Life, tuned->Attack, tuned->Attack},
                          stage.Att_Aid.begin());
}

StageRow planned(const Tables& tables, int64_t id) {
    const StagePlan* plan = tables.find<StagePlan>(id);
    if (!plan) return {.Stage_ID = id};
    StageRow stage = *plan;
    if (!plan->Helpers.empty()) stage.Yuanzhu_List = {placeHelpers(tables, plan->Helpers)};
    return stage;
}

/// From the caves on, bosses lose their temper every fifteen seconds. The last of a chapter has a
/// grander bar, and on the far isles loses it whenever he is hurt.
void crownBoss(StageRow& stage, const Place& place) {
    constexpr double CALM_UNTIL = 20;
    constexpr int64_t BY_THE_CLOCK = 1, BY_LIFE = 2;
    constexpr int CHAPTERS_BAR = 2, LAST_BAR = 3;
    if (place.endsChapter) stage.Blood.back() = place.lastArea ? LAST_BAR : CHAPTERS_BAR;
    if (place.level < CALM_UNTIL) return;
    const int64_t boss = stage.Monster_List.back().at(size_t(stage.Boss.back().at(0)) - 1);
    stage.Ai = {{boss, place.endsChapter && isFarMap(stage.Map) ? BY_LIFE : BY_THE_CLOCK}};
}

/// On the far isles some stages are ambushes, and a chapter begins when its opening has been seen.
void addFarIsle(StageRow& stage, const Place& place) {
    constexpr int AMBUSH = 5, ENCOUNTER = 8, STORY_TABLES_AHEAD = 24;
    if (place.inArea == AMBUSH) stage.Monster_POType = WaveEntrance::MONSTERS_WALK_IN;
    if (place.inArea == ENCOUNTER) stage.Monster_POType = WaveEntrance::BOTH_WALK_IN;
    if (place.beginsChapter())
        stage.Open_Con = {(place.area.chapter() + STORY_TABLES_AHEAD) * 10'000'000LL + 10'001,
                          place.area.ENTER_LEVEL};
}

StageRow campaignStage(const Tables& tables, int64_t id, int passed, const Drops& drops) {
    const Place place(tables, id);
    const int64_t usual = campaignStageId(place.number, place.inArea);
    StageRow stage = planned(tables, id);
    populate(tables, stage, monstersOf(tables, id), place.level);
    stage.Stage_Name = areaName(place.number) + place.inArea;
    stage.Belong_Fortress = place.area.ID;
    if (place.inArea > 1 && place.inArea <= place.area.Stages) stage.Front_Stage_ID = usual - 1;
    if (place.inArea < place.area.Stages) stage.Follow_Stage_ID = usual + 1;
    stage.Stamina = 6;
    stage.Hero_Exp = 46 + int(4 * place.level);
    stage.ADDITIONAL_REWARD = 5 * stage.Hero_Exp;
    stage.Orun = 585 + 5 * passed + 30 * int(place.level);
    stage.Show_Drop = drops.of(usual);
    const StagePlan* plan =
        tables.find<StagePlan>(usual);  // whatever the first fight's own row says
    stage.Map = plan && plan->Map ? plan->Map : place.area.Map;
    stage.BGM = stage.Boss_Image.boss ? "Boss" : "Battle";
    if (stage.Boss_Image.boss) crownBoss(stage, place);
    // The lesson that leads to the first fight of all knows the pop-up of usual stages.
    if (usual == campaignStageId(1, 1)) stage.Boss_Image.boss = false;
    if (isFarMap(stage.Map)) addFarIsle(stage, place);
    return stage;
}

/// The stages of a ruin are fought like some of its area, each with the area's boss at its end.
Waves ruinMonsters(const Tables& tables, const FortressRow& area, int64_t stage, size_t index) {
    if (tables.find<StagePlan>(stage)) return tables.find<StagePlan>(stage)->Monsters;
    Waves waves = monstersOf(tables, area.STAGE_LIST[2 * index]);
    waves.back().back() = monstersOf(tables, area.STAGE_LIST.back()).back().back();
    return waves;
}

Stage_YijiRow ruinStage(const Tables& tables, const FortressRow& area, const Fortress_YijiRow& ruin,
                        size_t index, const Drops& drops) {
    constexpr int64_t FIRST_NAME = 100'112'001, FIRST_NOTE = 100'112'005;
    const int64_t id = ruin.STAGE_LIST[index], number = ruin.ID % 10'000;
    const double level = levelOfStage(tables, id);

    Stage_YijiRow stage{planned(tables, id)};
    populate(tables, stage, ruinMonsters(tables, area, id, index), level);
    stage.Stage_Name = FIRST_NAME + 10 * number + int64_t(index);
    stage.Describe = FIRST_NOTE + 10 * number + int64_t(index);
    stage.Belong_Fortress = ruin.ID;
    stage.Front_Stage_ID = index ? ruin.STAGE_LIST[index - 1] : 0;
    stage.Follow_Stage_ID = id == ruin.STAGE_LIST.back() ? 0 : ruin.STAGE_LIST[index + 1];
    stage.Stamina = 12;
    stage.Hero_Exp = 80 + 40 * int(number);
    stage.ADDITIONAL_REWARD = 5 * stage.Hero_Exp;
    stage.Orun = 1'000 + 80 * int(level);
    stage.Show_Drop = {{WHETSTONE, 1 + int(level) / 15}, {THREAD, 1 + int(level) / 15}};
    for (const ItemCount& find : drops.ofRuin(id)) stage.Show_Drop.push_back({find.id, 1});
    stage.First_Reward = {{ITEM_DIAMOND_ID, 10}, {ITEM_TALENT_ID, 1}};
    stage.Map = tables.find<AreaPlan>(area.ID)->Map;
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
    std::map<int64_t, int> passed;  // stages before it
    for (const FortressRow& area : tables.all<FortressRow>())
        for (const int64_t id : area.STAGE_LIST) {
            const int before = int(passed.size());
            passed[id] = before;
            stages.push_back(campaignStage(tables, id, before, drops));
        }
    for (const StagePlan& plan : tables.all<StagePlan>())
        if (isFirstTime(plan.Stage_ID))
            stages.push_back(
                campaignStage(tables, plan.Stage_ID, passed[usualStage(plan.Stage_ID)], drops));
    std::ranges::sort(stages, {}, &StageRow::Stage_ID);
    return stages;
}

}  // namespace game
