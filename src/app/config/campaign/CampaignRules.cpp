/*
 * Finds stage rows across several tables, places stages and ruins in their areas, and derives
 * levels, experience and the campaign map from those rows. The lookups by stage id share findIn,
 * each naming the tables that apply to it. placeOfStage falls back on placeOfRuin when a stage
 * belongs to a ruin. The row pointers handed out refer to the tables' own rows, so the tables must
 * outlive them.
 */
#include "app/config/campaign/CampaignRules.h"

#include <algorithm>
#include <cmath>

#include "app/config/campaign/Fortress_Yiji.h"
#include "app/config/heroes/growth/ExpRules.h"

namespace game {

namespace {

// Tries the tables in the order given and stops at the first hit; null when none has the stage.
// Each row type must convert to StageRow.
template <class... Rows>
const StageRow* findIn(const Tables& tables, int64_t stage) {
    const StageRow* found = nullptr;
    ((found = tables.find<Rows>(stage)) || ...);
    return found;
}

template <class Row>
std::vector<const Row*> rowsOf(const Tables& tables, const std::vector<int64_t>& ids) {
    std::vector<const Row*> rows;
    // Ids without a row are skipped, so the result can be shorter than the list and positions
    // needn't match.
    for (const int64_t id : ids)
        if (const Row* row = tables.find<Row>(id)) rows.push_back(row);
    return rows;
}

}  // namespace

const StageRow* findStage(const Tables& tables, int64_t stage) {
    return findIn<StageRow, Stage_YijiRow, Stage_ghRow, Stage_LeyuanRow, Stage_CatlabRow,
                  Stage_InfluenceRow>(tables, stage);
}

std::optional<AreaPlace> placeOfStage(const Tables& tables, int64_t stage) {
    const StageRow* row = findIn<StageRow, Stage_YijiRow>(tables, stage);
    if (!row) return {};
    // Belong_Fortress holds either an area's id or a ruin's, so an id that is no area is looked up
    // as a ruin.
    if (const auto* area = tables.find<FortressRow>(row->Belong_Fortress))
        return AreaPlace{area->ID, area->Chapter};
    return placeOfRuin(tables, row->Belong_Fortress);
}

std::optional<AreaPlace> placeOfRuin(const Tables& tables, int64_t ruin) {
    const FortressRow* area = tables.all<FortressRow>().first(
        [&](const FortressRow& row) { return std::ranges::count(row.Yiji, ruin) > 0; });
    if (!area) return {};
    return AreaPlace{area->ID, area->Chapter};
}

double levelOfStage(const Tables& tables, int64_t stage) {
    const Table<FortressRow>& areas = tables.all<FortressRow>();
    const double before = double(stage % 1000 - 1);  // stages of its area or ruin
    const auto ruins = tables.all<Fortress_YijiRow>().having<&Fortress_YijiRow::STAGE_LIST>(stage);
    if (!ruins.empty()) {
        // Some area must list the ruin, as front() is taken unchecked. The ruin's first stage has
        // the level of the area's last one, and each later stage adds half a level.
        const FortressRow& area = *areas.having<&FortressRow::Yiji>(ruins.front()->ID).front();
        return levelOfStage(tables, area.STAGE_LIST.back()) + before / 2;
    }
    // The id holds the area's number, counted from 1, so as an index it points to the next area.
    // Stage 100020003 is the third of area 2: with five stages and opening levels 10 and 15, its
    // level is 10 + 5 × 2/5 = 12. The digit that FIRST_TIME changes plays no part.
    const size_t next = size_t(stage / 10'000 % 1000);
    const FortressRow& area = areas[next - 1];
    const double to = next < areas.size() ? areas[next].ENTER_LEVEL : CHARACTER_MAX_LEVEL;
    return std::lerp(double(area.ENTER_LEVEL), to, before / double(area.STAGE_LIST.size()));
}

int64_t stageToFight(const Tables& tables, int64_t stage, int64_t currentStage) {
    const bool first = currentStage <= stage && tables.find<StageRow>(stage + FIRST_TIME);
    return first ? stage + FIRST_TIME : stage;
}

double chestPosition(const FortressRow& area, const StarChest& chest) {
    // The greatest star sets the full length, so the chests may stand in any order, but there must
    // be at least one.
    const int last = std::ranges::max(area.PHASE_REWARD, {}, &StarChest::star).star;
    return double(chest.star) / last;
}

bool canOpenChest(const StarChest& chest, int stars, const std::vector<int>& taken) {
    return stars >= chest.star && std::ranges::count(taken, chest.star) == 0;
}

StageExp getStageExp(const Tables& tables, int64_t stage) {
    const StageRow* row =
        findIn<StageRow, Stage_YijiRow, Stage_LeyuanRow, Stage_InfluenceRow>(tables, stage);
    // The leader's experience equals the stage's Stamina. An id found in none of these tables
    // gives zeros.
    return row ? StageExp{row->Stamina, row->Hero_Exp} : StageExp();
}

std::map<int, MapChapter> getMapData(const Tables& tables) {
    std::map<int, MapChapter> map;
    for (const FortressRow& row : tables.all<FortressRow>()) {
        const MapChapter fresh{row.Chapter, row.Chapter_Name};
        // The chapter's first area sets its name; later ones find the entry in place and only add
        // themselves.
        MapChapter& chapter = map.try_emplace(row.Chapter, fresh).first->second;
        chapter.areas.push_back({&row, rowsOf<StageRow>(tables, row.STAGE_LIST),
                                 rowsOf<Fortress_YijiRow>(tables, row.Yiji)});
    }
    return map;
}

}  // namespace game
