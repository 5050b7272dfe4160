/*
 * Shows a list of rewards in one of two forms, chosen by the type in the INF_REWARD options.
 * boxLines and rankLines turn configuration into the same RewardLine, so one fill function draws
 * both. viewDidLoad must set that function before init shows the lines.
 */
#include "app/module/influence/donation/InfRewardController.h"

#include "app/Registry.h"
#include "app/config/Const.h"
#include "app/config/influence/Influence_Reward.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/influence/InfluenceHelpers.h"
#include "app/module/influence/Options.h"

namespace game::influence {

using namespace engine;

namespace {

// The range stays empty here, and a nonzero box id marks the line as one about a box.
std::vector<RewardLine> boxLines() {
    std::vector<RewardLine> lines;
    for (const BoxView& box : ixo.data->constants().INFLUENCE_BOXVIEW)
        lines.push_back({.box = box.id, .rewards = iconsOf(box.reward)});
    return lines;
}

// A row holds just the upper bound of its range, and the lower one follows from the row before.
// Bounds of 100 and 500 give "1-100" and "101-500". The rows must therefore come in ascending
// order of Donate.
std::vector<RewardLine> rankLines() {
    std::vector<RewardLine> lines;
    int64_t from = 1;
    for (const Influence_RewardRow& row : ixo.data->all<Influence_RewardRow>()) {
        lines.push_back({.range = std::to_string(from) + "-" + std::to_string(row.Donate),
                         .rewards = iconsOf(row.Reward)});
        from = row.Donate + 1;
    }
    return lines;
}

}  // namespace

void InfRewardController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(false); });
    list_ = &common::listIn<RewardLine>(view().get("list"),
                                        {.layout = "View/Influence/InfRewardCell.csb"});
    list_->fill = [](View& row, const RewardLine& line, int) {
        // Box 0 means a line about a range, so exactly one of the two headings is visible.
        row.get("box").setVisible(line.box);
        row.get("range").setVisible(!line.box);
        if (line.box) showBox(row.get("box"), line.box);
        write(row, "lab_range", line.range, 170);
        common::rewardsIn(row.get("rewards"), line.rewards,
                          {.scale = 0.9, .gap = 39, .align = anchor::LEFT_CENTER});
    };
}

void InfRewardController::init() {
    const bool boxes = arguments(INF_REWARD).type == RewardOptions::BOXES;
    write(view(), "lab_title", ixo.text(boxes ? "influence.boxes_title" : "common.season_word"));
    write(view(), "lab_about",
          ixo.text(boxes ? "influence.boxes_note" : "influence.rank_rewards_note"));
    list_->show(boxes ? boxLines() : rankLines());
}

}  // namespace game::influence
