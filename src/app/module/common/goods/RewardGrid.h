#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/module/common/icons/Icons.h"

namespace game::ex {
class TableNode;
}

/// Rewards side by side: items, equipment, cards and pets, each with its tip.
namespace game::common {

struct RewardGridOptions {
    int columns = 0;   ///< 0: one row, which scrolls sideways
    double scale = 1;  ///< of the icons
    double gap = 10;   ///< between them
    /// Where they stand while there is room to spare.
    engine::Vec2 align = engine::anchor::CENTER;
    int least = 0;  ///< fewer rewards are followed by empty slots
    IconOptions icon = {.enableTipOnScreen = true};
    /// Called whenever an icon was filled: for marks like `setGot`, or a tap of its own.
    std::function<void(BaseIcon& icon, int index)> decorate = {};
};

/// A row or a grid in a box. It scrolls when it doesn't fit, and only what shows has icons.
class RewardGrid : public engine::Node {
public:
    RewardGrid(engine::Size box, RewardGridOptions options);

    void setRewards(std::vector<IconData> rewards);
    /// For the rewards that are set next.
    void setDecorate(std::function<void(BaseIcon&, int)> decorate) {
        options_.decorate = std::move(decorate);
    }
    const std::vector<IconData>& rewards() const { return rewards_; }

    const char* kind() const override { return "rewards"; }

protected:
    /// What so many rewards take without scrolling.
    engine::Size sizeFor(size_t rewards) const;

private:
    double cellSize() const { return ICON_SIZE * options_.scale + options_.gap; }
    int perLine() const { return std::max(options_.columns, 1); }
    int places(size_t rewards) const { return std::max(int(rewards), options_.least); }
    engine::NodePtr makeLine() const;
    void fillLine(engine::Node& line, int index) const;

    RewardGridOptions options_;
    std::vector<IconData> rewards_;
    std::shared_ptr<ex::TableNode> list_;
};

/// The grid that fills a holder, made at the first call; of later options only `decorate` counts.
///
///     rewardsIn(view().get("rewards"), iconsOf(itemToList(row.REWARD)), {.scale = 0.8});
RewardGrid& rewardsIn(engine::Node& holder, std::vector<IconData> rewards,
                      RewardGridOptions options = {});

/// For a layout with places of its own, "item_1", "item_2" …: fills the first and hides the others.
/// Rewards beyond the last place aren't shown.
void fillRewardSlots(const View& view, const std::string& prefix,
                     const std::vector<IconData>& rewards,
                     IconOptions icon = {.enableTipOnScreen = true});

// ---- a grid that takes the room it needs -------------------------------------------------------

enum class ItemTableTip { NONE, PRESS, TAP };

struct ItemTableOptions {
    std::vector<IconData> items = {};
    double item_scale = 1;
    double item_gap = 2;      ///< on each side of an icon
    bool item_single = true;  ///< one row
    int item_cols = 5;
    ItemTableTip item_tip = ItemTableTip::NONE;
    engine::Vec2 item_anchor = engine::anchor::LEFT_BOTTOM;  ///< the point at its position
};

/// Item icons in a row or a grid that is as large as they are. No screen has one.
class ItemTable : public RewardGrid {
public:
    explicit ItemTable(ItemTableOptions options = {});

    void updateSource(std::vector<IconData> items);

private:
    size_t columns_;  ///< 0 for one row
};

}  // namespace game::common
