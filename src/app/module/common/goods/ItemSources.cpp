/*
 * Turns the source ids of an item into entries that a list can show, and leads from such an entry
 * to its place in the game. searchSources() looks up the ids and builds the entries, with
 * `available` worked out at that moment; goToSource() goes by this flag and chooses the screen by
 * the type. An entry doesn't follow later progress, so it has to be built anew for that.
 */
#include "app/module/common/goods/ItemSources.h"

#include "app/Registry.h"
#include "app/config/Function.h"
#include "app/config/campaign/Fortress.h"
#include "app/config/campaign/Stage.h"
#include "app/config/table/Tables.h"
#include "app/manager/GameManager.h"
#include "app/manager/ModuleUtils.h"
#include "app/model/UserInfoCache.h"
#include "app/model/campaign/PveData.h"
#include "app/module/campaign/Options.h"

namespace game::common {

namespace {

ItemSource ruinSource(const Stage_YijiRow& stage) {
    return {ItemSource::STAGE_YIJI, stage.Stage_ID,
            ixo.user->pve.isRuinLevelAvailable(stage.Stage_ID), ixo.text("goods.from_ruin"),
            ixo.string(stage.Stage_Name)};
}

ItemSource featureSource(const FunctionRow& function) {
    const bool open = ixo.module->checkOpen(function.ID).open;
    return {ItemSource::FUNCTION, function.ID, open, ixo.text("goods.from_town"), function.CN_NAME};
}

}  // namespace

ItemSource stageSource(const StageRow& stage) {
    // Counts on stage ids that rise in the order of play: with 105 as the current stage, 105 is
    // reached and 106 isn't.
    const bool reached = stage.Stage_ID <= ixo.user->pve.getCurrentProcess().stage;
    ItemSource source{ItemSource::STAGE, stage.Stage_ID, reached};
    source.description = ixo.string(stage.Stage_Name);
    // Without the fortress row the title stays empty and the description is the bare stage name;
    // with it, the name of the area and a "-" go before.
    if (const auto* area = ixo.data->find<FortressRow>(stage.Belong_Fortress)) {
        source.title = ixo.text("goods.from_chapter", area->Chapter);
        source.description = ixo.string(area->NAME_ID) + "-" + source.description;
    }
    return source;
}

// The list runs from unknown sources over ruins, stages and features to plain texts. A ruin, stage
// or feature without a table row is left out.
std::vector<ItemSource> searchSources(const Sources& sources) {
    std::vector<ItemSource> found;
    for (const int64_t id : sources.unknown)
        found.push_back({.type = ItemSource::UNKNOWN,
                         .source = id,
                         .title = ixo.text("goods.from_unknown"),
                         .description = ixo.text("goods.from_unknown")});
    for (const int64_t id : sources.stage_yiji)
        if (const auto* row = ixo.data->find<Stage_YijiRow>(id)) found.push_back(ruinSource(*row));
    for (const int64_t id : sources.stage)
        if (const auto* row = ixo.data->find<StageRow>(id)) found.push_back(stageSource(*row));
    for (const int64_t id : sources.func)
        if (const auto* row = ixo.data->find<FunctionRow>(id)) found.push_back(featureSource(*row));
    for (const TextId id : sources.string)
        found.push_back({.type = ItemSource::STRING, .source = id, .description = ixo.string(id)});
    return found;
}

// A source that isn't available ends in a tip. UNKNOWN and STRING match no branch below, so they
// open nothing.
void goToSource(const ItemSource& source, std::optional<ItemCount> wanted) {
    if (!source.available) return ixo.game->showTip(ixo.text("common.cannot_go_there_yet"));
    std::optional<campaign::SweepAim> task;
    // Handed to the two stage screens; a feature opens without it.
    if (wanted) task = campaign::SweepAim{.item = *wanted};

    if (source.type == ItemSource::STAGE) {
        ixo.game->openUI(campaign::PVE_LEVEL, {.stage = source.source, .task = task});
    } else if (source.type == ItemSource::STAGE_YIJI) {
        // The entry keeps just the stage id, so the ruin that the screen also needs is looked up
        // here.
        const int64_t ruin = ixo.data->find<Stage_YijiRow>(source.source)->Belong_Fortress;
        ixo.game->openUI(campaign::PVE_RUIN_LEVEL,
                         {.id = ruin, .stage = source.source, .task = task});
    } else if (source.type == ItemSource::FUNCTION) {
        ixo.game->openUIWithId(source.source);
    }
}

}  // namespace game::common
