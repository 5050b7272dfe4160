#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/config/table/Values.h"
#include "app/services/goods/Purse.h"
#include "engine/draw/Sprite.h"
#include "engine/text/Label.h"

/// What things cost, as the screens show it. Whether the player can pay is in Purse.h.
namespace game::common {

using game::canPay, game::checkPrice, game::held;

/// Of an amount that is not enough; the mark stands before it in a rich label.
inline constexpr engine::Color SHORT{255, 138, 122};
inline constexpr const char* SHORT_MARK = "[c=#FF0000]";

/// "3/5" for a rich label, the 3 in red; large amounts in few letters, unless they must be exact.
std::string hasNeeds(int64_t has, int64_t needs, bool exact = false);

/// Calls back when the node comes into the scene, and while it is there whenever what the player
/// holds may have changed.
void watchHoldings(engine::Node& node, std::function<void()> changed);

struct PriceLook {
    double fontSize = 22;
    bool warn = true;      ///< red while the player can't pay
    bool compact = false;  ///< 1.5K
    bool owned = false;    ///< no price: it shows how much the player has
};

/// A currency's picture and an amount. It keeps up with the player's purse by itself.
class PriceTag : public engine::Node {
public:
    explicit PriceTag(PriceLook look = {});

    void setPrice(const ItemCount& price);
    const ItemCount& price() const { return price_; }
    engine::Label& amount() const { return *amount_; }

    const char* kind() const override { return "price"; }
    std::string describe() const override { return amount_->text(); }

private:
    void refresh();

    PriceLook look_;
    ItemCount price_;
    std::shared_ptr<engine::Sprite> picture_;
    std::shared_ptr<engine::Label> amount_;
};

/// The tag in a holder, made at the first call. It stands in the holder as the holder does by its
/// anchor: in the middle, or at its left or right.
///
///     priceIn(view().get("cost"), {ITEM_COIN_ID, plan.cost});
PriceTag& priceIn(engine::Node& holder, const ItemCount& price, PriceLook look = {});

}  // namespace game::common
