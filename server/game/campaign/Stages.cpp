/*
 * Keeps a role's campaign progress as chapters, areas and stages in its saved record, and works
 * out what victories change and bring. Entries are made from the configured area rows when they
 * are first needed, and one can exist without being open, so `isopen` is what tells progress. A
 * caller gets its stage from progressOf and passes that reference to countVictories, which adds
 * the wins and opens the following campaign stage. Ruins have a list of their own, where a stage
 * is reached once the one before it has been passed. Rolling drops only lists the goods; handing
 * them out is left to the caller.
 */
#include "server/game/campaign/Stages.h"

#include <algorithm>

#include "app/config/activity/ActivityOffers.h"
#include "app/config/campaign/CampaignRules.h"
#include "app/config/campaign/Fortress.h"
#include "app/config/campaign/Stage.h"
#include "app/config/goods/DropRules.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/town/Camp.h"
#include "server/game/Deeds.h"
#include "server/game/Dice.h"
#include "server/game/activity/ActivityList.h"
#include "server/game/activity/Offers.h"
#include "server/game/town/Tasks.h"

namespace server {

namespace {

using game::FortressRow;

// Searches the list one by one and appends when the id is missing, so an id that comes in this way
// is stored once. Protobuf keeps the elements of such a list in place as it grows, so the
// reference outlives later additions.
template <class Entry>
Entry& entryOf(google::protobuf::RepeatedPtrField<Entry>& list, int64_t id) {
    const auto found = std::ranges::find(list, id, &Entry::id);
    if (found != list.end()) return *found;
    Entry& added = *list.Add();
    added.set_id(id);
    return added;
}

// A stage that no area lists is refused, which also keeps front() from being called on an empty
// result.
const FortressRow& areaOf(const game::Tables& tables, int64_t stage) {
    const auto areas = tables.all<FortressRow>().having<&FortressRow::STAGE_LIST>(stage);
    require(!areas.empty(), "There is no such stage.");
    return *areas.front();
}

pb::Stage& open(pb::Fortress& area, int64_t id) {
    pb::Stage& stage = entryOf(*area.mutable_stage_list(), id);
    stage.set_isopen(1);
    return stage;
}

bool isRuin(const Role& role, int64_t stage) {
    return role.tables().find<game::Stage_YijiRow>(stage);
}

// The order of the ruin's list is the order of play. With wins of 2, 0 and 0, the first two stages
// are given and the third is refused. A stage missing from the list gets the same refusal, and the
// test for the first one comes before the look at its predecessor.
pb::Stage& ruinStage(Role& role, const game::StageRow& row) {
    auto& stages = *ruinOf(role, row.Belong_Fortress).mutable_stage_list();
    const auto stage = std::ranges::find(stages, row.Stage_ID, &pb::Stage::id);
    require(stage != stages.end() && (stage == stages.begin() || (stage - 1)->pass_num() > 0),
            "Finish the stage before it first.");
    return *stage;
}

}  // namespace

pb::Stage* findStage(Role& role, int64_t id) {
    for (pb::Chapter& chapter : *role.data().mutable_pve()->mutable_chapter_list())
        for (pb::Fortress& area : *chapter.mutable_fortress_list())
            for (pb::Stage& stage : *area.mutable_stage_list())
                if (stage.id() == id) return &stage;
    // The id is tried as it stands first; only a first-time variant that isn't on the map is
    // looked up again under its usual stage.
    return game::isFirstTime(id) ? findStage(role, game::usualStage(id)) : nullptr;
}

int chapterReached(const Role& role) {
    const auto isEntered = [](const pb::Fortress& area) {
        return std::ranges::any_of(area.stage_list(), &pb::Stage::isopen);
    };
    const auto& chapters = role.data().pve().chapter_list();
    // Counts down from the last chapter, because a laid-out map also holds chapters without an
    // open stage. With five chapters and open stages in the first two, it goes from 5 to 2. A role
    // with nothing open gets 0.
    int chapter = chapters.size();
    while (chapter > 0 && std::ranges::none_of(chapters[chapter - 1].fortress_list(), isEntered))
        --chapter;
    return chapter;
}

pb::Stage& openStage(Role& role, int64_t stage) {
    return open(openArea(role, areaOf(role.tables(), stage)), stage);
}

void openFirstStage(Role& role) {
    const auto& areas = role.tables().all<FortressRow>();
    if (!areas.empty()) openStage(role, areas[0].STAGE_LIST.at(0));
}

// The flag outlives the inner loop, so the last stage of an area opens the first of the next area
// in table order. After the very last stage, or for an id that no area lists, nothing opens.
void openStageAfter(Role& role, int64_t stage) {
    bool isNext = false;
    for (const FortressRow& area : role.tables().all<FortressRow>())
        for (const int64_t id : area.STAGE_LIST) {
            if (isNext) return void(open(openArea(role, area), id));
            isNext = id == stage;
        }
}

void layOutCampaign(Role& role) {
    for (const FortressRow& row : role.tables().all<FortressRow>()) {
        pb::Fortress& area = openArea(role, row);
        // Entries that exist keep their wins and stars, and new ones stay closed, so this can run
        // on a role in the middle of the campaign.
        for (const int64_t id : row.STAGE_LIST) entryOf(*area.mutable_stage_list(), id);
    }
}

void skipToStage(Role& role, int64_t wanted) {
    // Called only for its refusal: an unknown stage would never match below, and the whole
    // campaign would end up open and won.
    areaOf(role.tables(), wanted);
    for (const FortressRow& row : role.tables().all<FortressRow>()) {
        pb::Fortress& area = openArea(role, row);
        for (const int64_t id : row.STAGE_LIST) {
            pb::Stage& stage = open(area, id);
            // The wanted stage is opened but gets no win or stars.
            if (id == wanted) return;
            // A stage won 7 times keeps its 7; one never won gets 1.
            stage.set_pass_num(std::max<int64_t>(stage.pass_num(), 1));
            stage.set_star(ALL_STARS);
        }
    }
}

pb::Stage& progressOf(Role& role, int64_t stage) {
    if (const auto* row = role.tables().find<game::Stage_YijiRow>(stage))
        return ruinStage(role, *row);
    pb::Stage* progress = findStage(role, stage);
    require(progress && progress->isopen(), "You haven't come that far yet.");
    // The id comes from the entry that was found, since a first-time variant may have led to its
    // usual stage.
    require(areaOf(role.tables(), progress->id()).ENTER_LEVEL <= role.level(),
            "Your level is too low for this area.");
    return *progress;
}

pb::Fortress& openArea(Role& role, const FortressRow& area) {
    pb::Campaign& campaign = *role.data().mutable_pve();
    // Chapters are stored by position, chapter n at index n - 1, so gaps must be filled. A role
    // with one chapter that needs an area of chapter 3 gets chapters 2 and 3.
    while (campaign.chapter_list_size() < area.Chapter) {
        const int chapter = campaign.chapter_list_size() + 1;
        const auto* camp =
            role.tables().all<game::CampRow>().first([chapter](const game::CampRow& row) {
                return row.Camp_ID == chapter && row.Beginning;
            });
        // A new chapter starts at its beginning camp, or at 0 when no row is marked as one.
        campaign.add_chapter_list()->set_campsite(camp ? camp->ID : 0);
    }
    return entryOf(*campaign.mutable_chapter_list(area.Chapter - 1)->mutable_fortress_list(),
                   area.ID);
}

pb::Relic& ruinOf(Role& role, int64_t ruin) {
    auto& ruins = *role.data().mutable_pve()->mutable_relic_list()->mutable_relics();
    const auto found = std::ranges::find(ruins, ruin, &pb::Relic::id);
    require(found != ruins.end(), "You haven't found this ruin.");
    return *found;
}

std::optional<int> passesLeft(const Role& role, const pb::Stage& stage) {
    // Empty means no limit, which callers must keep apart from 0, a limit that is used up.
    if (!isRuin(role, stage.id())) return {};
    return int(role.data().pve().relic_list().pass_limit() - stage.today_pass_num());
}

pb::Stage countVictories(Role& role, pb::Stage& stage, int times, int stars) {
    stage.set_pass_num(stage.pass_num() + times);
    stage.set_today_pass_num(stage.today_pass_num() + times);
    // The best result stays: one star after three leaves three.
    stage.set_star(std::max<int64_t>(stage.star(), stars));
    // Copied before the next stage opens and the deed is reported, so the caller gets the stage
    // just as these victories left it.
    const pb::Stage counted = stage;
    const bool ruin = isRuin(role, counted.id());
    if (!ruin) openStageAfter(role, counted.id());
    report(role, {ruin ? Deed::RUIN_WON : Deed::STAGE_WON, counted.id(), times, stars});
    return counted;
}

pb::Drops rollDrops(const Role& role, const game::StageRow& stage) {
    pb::Drops drops;
    const auto add = [&](int64_t id, int64_t count) {
        // Goods with nothing to give leave no entry. Equal goods from different sources aren't
        // merged; each call appends its own.
        if (count <= 0) return;
        pb::Item& drop = *drops.add_drops();
        drop.set_id(id);
        drop.set_num(count);
    };
    // The experience equals the stamina that the stage costs, and is never doubled.
    add(game::ROLE_EXP_ID, stage.Stamina);
    const int kind = isRuin(role, stage.Stage_ID) ? game::Activity_DoubleRow::RUINS
                                                  : game::Activity_DoubleRow::STAGES;
    // With 100 coins on the stage, a double reward gives 200. Tokens and task goods below are
    // added without this factor.
    const int factor = isDoubleReward(role.world, kind) ? 2 : 1;
    add(game::ITEM_COIN_ID, stage.Orun * factor);
    for (const game::ItemCount& drop : game::drawLotteries(role.tables(), stage.Drop, rollDice))
        add(drop.id, drop.count * factor);
    for (const game::ItemCount& drop : tokenDrops(role.world, stage.Stamina))
        add(drop.id, drop.count);
    for (const game::ItemCount& drop : taskDrops(role, stage.Stage_ID)) add(drop.id, drop.count);
    return drops;
}

}  // namespace server
