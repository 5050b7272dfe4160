/*
 * Writes amounts for the screens and keeps them in step with what the player holds.
 * watchHoldings() ties a callback to a node's time in the scene; PriceTag uses it to run
 * refresh(), which works out text, colour and size anew from the price last set. priceIn() finds
 * or makes the tag of a holder and passes the price on.
 */
#include "app/module/common/goods/Price.h"

#include "app/Registry.h"
#include "app/config/goods/ItemRules.h"
#include "app/events/EventManager.h"
#include "app/events/GoodsEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/extension/Ex.h"
#include "app/module/common/icons/Icons.h"
#include "app/utils/AmountsAndTimes.h"

namespace game::common {

using namespace engine;

namespace {

constexpr double PICTURE_PER_FONT = 1.5, AMOUNT_GAP = 4;

}  // namespace

std::string hasNeeds(int64_t has, int64_t needs, bool exact) {
    const auto written = [exact](int64_t n) { return exact ? std::to_string(n) : formatNumber(n); };
    const std::string amount = written(has);
    // The raw numbers are compared, not the shortened texts, and an equal amount is enough. 3 of 5
    // gives "[c=#FF0000]3[c=#]/5", where "[c=#]" ends the red before the slash.
    return (has < needs ? SHORT_MARK + amount + "[c=#]" : amount) + "/" + written(needs);
}

void watchHoldings(Node& node, std::function<void()> changed) {
    const auto watch = [&node, changed = std::move(changed)] {
        ixo.evt->regist(&node, UPDATE_MONEY, changed);
        ixo.evt->regist(&node, UPDATE_PHY_POWER, changed);
        ixo.evt->regist(&node, BAG_ITEM_CHANGED, changed);
        ixo.evt->regist(&node, RED_POINTS_STALE, changed);  // follows every resource sync
        // Catches up with changes that came before the node was listening.
        changed();
    };
    node.onEntered(watch);
    // A node that is already in the scene would otherwise wait for its next entry.
    if (node.inScene()) watch();
}

// ---- the tag -----------------------------------------------------------------------------------

PriceTag::PriceTag(PriceLook look)
    : look_(look),
      picture_(make<Sprite>()),
      amount_(ex::label(op().fontSize(look.fontSize)
                            .outline({.size = 2, .color = {58, 47, 82}})
                            .anchor(LEFT_CENTER))) {
    // At font size 22 the picture is 33 wide and high, and the amount starts at 37.
    const double side = look.fontSize * PICTURE_PER_FONT;
    setAnchor(CENTER);
    picture_->forceSize({side, side});
    picture_->setPosition(side / 2, side / 2);
    amount_->setPosition(side + AMOUNT_GAP, side / 2);
    add(picture_);
    add(amount_);
    watchHoldings(*this, [this] { refresh(); });
}

void PriceTag::setPrice(const ItemCount& price) {
    price_ = price;
    // An id without a config has no picture to load, but the picture's room stays in the tag's
    // width.
    picture_->setVisible(bool(getItemConfig(*ixo.data, price.id)));
    if (picture_->visible()) picture_->setPicture(itemPicture(price.id));
    refresh();
}

void PriceTag::refresh() {
    const int64_t amount = look_.owned ? held(price_.id) : price_.count;
    const std::string text = look_.compact ? formatNumber(amount) : std::to_string(amount);
    if (text != amount_->text()) amount_->setText(text);
    amount_->setTextColor(look_.warn && !look_.owned && !canPay(price_) ? SHORT : WHITE);
    // Comes after the text, since the width follows from it; a centred tag thus stays centred as
    // the amount grows.
    setSize({picture_->width() + AMOUNT_GAP + amount_->width(), picture_->height()});
}

PriceTag& priceIn(Node& holder, const ItemCount& price, PriceLook look) {
    if (!childOf<PriceTag>(holder)) {
        const auto tag = make<PriceTag>(look);
        // The holder's anchor serves as both anchor and place: at x = 1 the tag's right edge stays
        // on the holder's right edge, and longer amounts grow to the left.
        tag->setAnchor({holder.anchor().x, 0.5});
        tag->setPosition(holder.width() * holder.anchor().x, holder.height() / 2);
        holder.add(tag);
    }
    PriceTag& tag = *childOf<PriceTag>(holder);
    tag.setPrice(price);
    return tag;
}

}  // namespace game::common
