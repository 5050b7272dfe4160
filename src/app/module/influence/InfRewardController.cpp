/*
 * Lists rewards in one of two ways, chosen in `init` by the screen's argument: by box or by range
 * of ranks. Both builders yield `RewardLine`s, and a `box` other than 0 tells the row filler set
 * in `viewDidLoad` which kind it has.
 */
#include "app/module/influence/InfRewardController.h"

#include "app/Registry.h"
#include "app/config/Const.h"
#include "app/config/influence/Influence_Reward.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/influence/Options.h"
#include "app/module/influence/Pieces.h"

namespace game::influence {

using namespace engine;

namespace {

constexpr int64_t BOXES_TITLE = 700090, BOXES_NOTE = 700092, RANKS_TITLE = 300288,
                  RANKS_NOTE = 700091;

std::vector<RewardLine> boxLines() {
    std::vector<RewardLine> lines;
    for (const BoxView& box : ixo.data->constants().INFLUENCE_BOXVIEW)
        lines.push_back({.box = box.id, .rewards = iconsOf(box.reward)});
    return lines;
}

std::vector<RewardLine> rankLines() {
    std::vector<RewardLine> lines;
    // The table holds just the upper end of each range, so the lower one is the former end plus 1:
    // ends of 1, 3 and 10 give "1-1", "2-3" and "4-10". This needs the rows in ascending order of
    // `Donate`.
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
        row.get("box").setVisible(line.box);
        row.get("range").setVisible(!line.box);
        if (line.box) showBox(row.get("box"), line.box);
        write(row, "lab_range", line.range, 170);
        common::rewardsIn(row.get("rewards"), line.rewards,
                          {.scale = 0.9, .gap = 16, .align = anchor::LEFT_CENTER});
    };
}

void InfRewardController::init() {
    // Any type but `BOXES` shows the ranks.
    const bool boxes = arguments(INF_REWARD).type == RewardOptions::BOXES;
    write(view(), "lab_title", ixo.string(boxes ? BOXES_TITLE : RANKS_TITLE));
    write(view(), "lab_about", ixo.string(boxes ? BOXES_NOTE : RANKS_NOTE));
    list_->show(boxes ? boxLines() : rankLines());
}

}  // namespace game::influence
