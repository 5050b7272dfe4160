/*
 * Plays the closing effect of an Eden fight and then lets the result lines slide in one by one.
 * fillLines() fills the nodes and collects in lines_ those with something to tell; once the effect
 * is over, slideIn() walks that list and finally shows the button that leads to finish(). The
 * order of lines_ is the order of appearance.
 */
#include "app/module/challenge/eden/EdenResultController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/manager/IxoAudio.h"
#include "app/module/challenge/eden/Options.h"
#include "app/module/common/goods/AmountLine.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/common/icons/Numbers.h"
#include "engine/base/Weakly.h"

namespace game::eden {

using namespace engine;

void EdenResultController::viewDidLoad() {
    constexpr double BANNER_DOWN = 50;
    initEffect({.show_star = false, .over = true});
    effect().setY(-BANNER_DOWN);
    fillLines();
    view().exit("hitButton", [this] { finish(); });
    playEffect(arguments(EDEN_RESULT).star, [this] {
        // The number of lines that are there without any gain. If damage is shown and lines_ holds
        // just that one, 1 == 1 and "lab_nothing" appears; with damage hidden, an empty list does
        // the same.
        const size_t aboutDamage = arguments(EDEN_RESULT).hide ? 0 : 1;
        view().get("panel").setVisible(!lines_.empty());
        view().get("lab_nothing").setVisible(lines_.size() == aboutDamage);
        slideIn(0);
    });
}

void EdenResultController::fillLines() {
    const ResultOptions& result = arguments(EDEN_RESULT);
    // Damage is cut to a whole number and held at zero or above: 1234.7 reads "1234", -5 reads
    // "0".
    if (!result.hide) {
        view()
            .get("dmgvalue")
            .add(make<common::ImageNumber>(common::NumberOptions{
                .font = "dmg_eden", .num = std::to_string(int64_t(std::max(result.damage, 0.0)))}));
        lines_.push_back(&view().get("dmgNode"));
    }

    const ResourceChange& gets = result.data.gets;
    // One line serves both: coins win if there are some, otherwise it shows pet experience, and a
    // count of zero leaves the line out.
    const ItemCount gain =
        gets.zcoin > 0 ? ItemCount{ITEM_COIN_ID, gets.zcoin} : ItemCount{PET_EXP_ID, gets.petexp};
    if (gain.count > 0) {
        common::showGains(view().get("coinvalue"), {gain});
        lines_.push_back(&view().get("coinNode"));
    }

    if (result.data.lists.empty()) return;
    common::rewardsIn(view().get("itemvalue"), iconsOf(result.data.lists), {.gap = 8});
    lines_.push_back(&view().get("itemNode"));
    // Without a coin line the items move up into its place, so that no gap stays.
    if (gain.count <= 0) lines_.back()->setPosition(view().get("coinNode").position());
}

void EdenResultController::slideIn(size_t line) {
    constexpr double SLIDE = 0.2;
    constexpr Vec2 WAY{0, 30};
    // Past the last line the recursion ends. The button appears only now, also at once when there
    // are no lines.
    if (line == lines_.size()) return view().get("hitButton").setVisible(true);
    Node& node = *lines_[line];
    node.setVisible(true);
    // Starts 30 below the place from the layout, and the move brings the node back exactly there.
    node.setPosition(node.position() - WAY);
    node.run(act::sequence(act::moveBy(SLIDE, WAY).ease("sineOut"),
                           act::call([this, line] { slideIn(line + 1); })));
}

void EdenResultController::finish() {
    const auto self = shared(this);  // the callback may change the scene
    // Hidden first, so that a second tap cannot finish the screen twice.
    view().get("hitButton").setVisible(false);
    ixo.audio->setMusicVolume();  // after a sweep no new scene brings it back
    if (const auto told = arguments(EDEN_RESULT).onComplete) told();
    close();
}

}  // namespace game::eden
