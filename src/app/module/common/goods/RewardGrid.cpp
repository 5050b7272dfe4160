/*
 * Shows rewards through a table whose lines are made and filled on demand. The table reads
 * rewards_ and options_ through callbacks, so setRewards() stores the rewards first, then sizes
 * and places the list, and reloads it last. With columns a line is a row of the grid and the list
 * runs vertically; without, a line is a single cell and the list runs sideways. ItemTable turns
 * this round: it sizes the box to the items before it sets them.
 */
#include "app/module/common/goods/RewardGrid.h"

#include "app/extension/Ex.h"
#include "app/extension/ui/TableNode.h"

namespace game::common {

using namespace engine;

RewardGrid::RewardGrid(Size box, RewardGridOptions options) : options_(std::move(options)) {
    setSize(box);
    // Places beyond the rewards, up to `least`, show an empty frame.
    options_.icon.showBgIfNoData = true;
    list_ = ex::table(
        {.count = [this] { return (places(rewards_.size()) + perLine() - 1) / perLine(); },
         .size = {cellSize() * perLine(), cellSize()},
         .make = [this] { return makeLine(); },
         .fill = [this](Node& line, int index) { fillLine(line, index); },
         .dir = options_.columns > 0 ? Direction::Vertical : Direction::Horizontal,
         .arrow = options_.columns > 0 ? "View/Common/img/common_img_arrow.png"
                                       : "View/Common/img/common_img_more.png"},
        op().size(cellSize(), cellSize()).anchor(LEFT_BOTTOM));
    add(list_);
}

Size RewardGrid::sizeFor(size_t rewards) const {
    const int count = places(rewards);
    if (options_.columns == 0) return {count * cellSize(), cellSize()};
    // Rounds up: 7 places in 5 columns take 2 rows. The width is 5 cells then, but only 3 for 3
    // places, so that a short row can be aligned as a whole.
    const int rows = (count + perLine() - 1) / perLine();
    return {std::min(count, perLine()) * cellSize(), rows * cellSize()};
}

void RewardGrid::setRewards(std::vector<IconData> rewards) {
    rewards_ = std::move(rewards);
    const Size whole = sizeFor(rewards_.size());
    Size shown = whole;
    // Only the direction in which the list scrolls is cut to the box.
    if (options_.columns > 0)
        shown.height = std::min(whole.height, height());
    else
        shown.width = std::min(whole.width, width());

    // At rest it leaves drags to a list around it, and lets the icons' effects shine over its edge.
    const bool scrolls = !(shown == whole);
    list_->table().setTouch(scrolls);
    list_->table().setClip(scrolls);
    // Shares out the spare room: a list 300 wide in a box of 500 starts at 0, 100 or 200 for an
    // align.x of 0, 0.5 or 1. A cut direction has none to spare.
    list_->setPosition((width() - shown.width) * options_.align.x,
                       (height() - shown.height) * options_.align.y);
    list_->setSize(shown);
    list_->reloadData();
}

NodePtr RewardGrid::makeLine() const {
    const NodePtr line = ex::node(op().size(cellSize() * perLine(), cellSize()));
    for (int i = 0; i < perLine(); ++i)
        ex::node(op().pos((i + 0.5) * cellSize(), cellSize() / 2).scale(options_.scale).to(line));
    return line;
}

void RewardGrid::fillLine(Node& line, int index) const {
    int place = index * perLine();
    for (const NodePtr& slot : line.children()) {
        slot->setVisible(place < places(rewards_.size()));
        if (slot->visible()) {
            // A fresh copy for each place, so that an empty one doesn't take over its neighbour's
            // data.
            IconOptions look = options_.icon;
            if (place < std::ssize(rewards_)) look.data = rewards_[place];
            BaseIcon& icon = rewardIconIn(*slot, std::move(look));
            // Runs for empty places too, so `place` can lie beyond the end of rewards().
            if (options_.decorate) options_.decorate(icon, place);
        }
        ++place;
    }
}

RewardGrid& rewardsIn(Node& holder, std::vector<IconData> rewards, RewardGridOptions options) {
    if (!childOf<RewardGrid>(holder)) holder.add(make<RewardGrid>(holder.size(), options));
    RewardGrid& grid = *childOf<RewardGrid>(holder);
    // Must come before setRewards(), whose reload fills the icons. A call without `decorate` keeps
    // the earlier one.
    if (options.decorate) grid.setDecorate(std::move(options.decorate));
    grid.setRewards(std::move(rewards));
    return grid;
}

void fillRewardSlots(const View& view, const std::string& prefix,
                     const std::vector<IconData>& rewards, IconOptions icon) {
    // Stops at the first number that the layout lacks: after "item_1" and "item_2", an "item_4" is
    // not reached.
    for (size_t i = 0; Node* slot = view.find(prefix + std::to_string(i + 1)); ++i) {
        slot->setVisible(i < rewards.size());
        if (!slot->visible()) continue;
        icon.data = rewards[i];
        rewardIconIn(*slot, icon);
    }
}

// item_gap counts on each side of an icon, so the space between two is twice that. The box starts
// empty, and updateSource() gives it its size.
ItemTable::ItemTable(ItemTableOptions options)
    : RewardGrid({}, {.columns = options.item_single ? 0 : options.item_cols,
                      .scale = options.item_scale,
                      .gap = 2 * options.item_gap,
                      .align = LEFT_TOP,
                      .icon = {.enableTipOnIcon = options.item_tip == ItemTableTip::PRESS,
                               .enableTipOnScreen = options.item_tip == ItemTableTip::TAP}}),
      columns_(options.item_single ? 0 : options.item_cols) {
    setAnchor(options.item_anchor);
    updateSource(std::move(options.items));
}

void ItemTable::updateSource(std::vector<IconData> items) {
    // Must come before setRewards(), which measures the list against the box; this way it fits and
    // doesn't scroll. A grid keeps the width of all its columns: 3 items in 5 columns make a box 5
    // cells wide and 1 high.
    setSize({sizeFor(columns_ ? columns_ : items.size()).width, sizeFor(items.size()).height});
    setRewards(std::move(items));
}

}  // namespace game::common
