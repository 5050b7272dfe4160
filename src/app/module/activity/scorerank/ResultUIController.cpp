/*
 * Reveals what a summon brought, adds a line on the coupons and score that came with it, and lets
 * the player repeat it. All that it shows comes from the options under ACTIVITY_SCORE_RANK_RESULT,
 * which init reads. The controls stay hidden until the slabs report the end of their reveal, and
 * guideReady follows from their visibility.
 */
#include "app/module/activity/scorerank/ResultUIController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/Const.h"
#include "app/config/table/Tables.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/module/activity/Options.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/goods/Price.h"
#include "engine/base/Errors.h"

namespace game::activity {

using namespace engine;

void ResultUIController::viewDidLoad() {
    view().get("centerPanel").add(slabs_ = make<common::Slabs>(common::SlabsOptions{sound::CHEST}));
    view().exit("btn_ok", [this] { popSelf(); });
    view().click("btn_replay", [this] {
        // Copied before the screen closes, so that it doesn't depend on what becomes of the
        // arguments. It runs only if popSelf succeeds.
        const auto restart = arguments(ACTIVITY_SCORE_RANK_RESULT).restart;
        if (popSelf()) callBack(restart);
    });
}

void ResultUIController::init() {
    const ScoreResultOptions& options = arguments(ACTIVITY_SCORE_RANK_RESULT);
    view().get("controls").setVisible(false);
    common::priceIn(view().get("cost"), options.costData);
    common::write(view(), "btn_replay",
                  ixo.text(options.single ? "summon.once_more" : "summon.ten_more"));
    showScore();
    slabs_->reveal(options.showList, [this] { view().get("controls").setVisible(true); });
}

void ResultUIController::showScore() {
    const ScoreResultOptions& options = arguments(ACTIVITY_SCORE_RANK_RESULT);
    const std::vector<ItemData>& gained = options.syncReuslt.gets.items;
    const auto coupons =
        std::ranges::find(gained, ixo.data->constants().JIFEN_SHOP_PET_COST_ITEM, &ItemData::id);
    Node& line = view().get("node_exp");
    // Cleared before the check, so that a summon without coupons doesn't keep the line of an
    // earlier one.
    line.removeChildren();
    if (coupons == gained.end() || coupons->num <= 0) return;
    ex::richLabel(op().fontSize(24)
                      .str(ixo.text("activity.summon_also_gained", coupons->num, options.addScore))
                      .anchor(CENTER)
                      .to(line));
}

// Knows only "ok"; another name gets an empty button.
Controller::GuideButton ResultUIController::getGuideButton(std::string_view name) {
    if (name == "ok") return {&view(), &view().get("btn_ok")};
    return {};
}

}  // namespace game::activity
