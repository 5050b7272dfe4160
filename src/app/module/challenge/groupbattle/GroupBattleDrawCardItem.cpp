/*
 * Draws one reward card, which starts face down with its price and turns over once to show the
 * gain and its taker.
 */
#include "app/module/challenge/groupbattle/GroupBattleDrawCardItem.h"

#include "app/config/challenge/GroupBattleRules.h"
#include "app/config/goods/ItemIds.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"

namespace game::groupbattle {

using namespace engine;

GroupBattleDrawCardItem::GroupBattleDrawCardItem() : View("View/GroupBattle/item/DrawCard.csb") {
    common::priceIn(get("price"), {ITEM_DIAMOND_ID, GROUPBATTLE_FLIP_PRICE}, {.fontSize = 20});
}

void GroupBattleDrawCardItem::turn(const GroupBattleRoom::Card& card, bool isOwn) {
    constexpr double HALF = 0.1, NAME_ROOM = 104;
    // Marks the card as turned and reads the old state in one step, so a second call changes
    // nothing and starts no second animation.
    if (!std::exchange(faceDown_, false)) return;
    // Takes away the price mark; from now on setPaid(true) has no effect either, because it also
    // asks for faceDown_.
    setPaid(false);
    common::itemIconIn(get("gain"),
                       {.data = {.id = card.id, .num = card.num}, .enableTipOnIcon = true});
    common::write(*this, "lab_taker", card.nickname, NAME_ROOM);
    get("own").setVisible(isOwn);
    get("btn_card").setTouch(false);
    get("btn_card").run(act::sequence(act::scaleTo(HALF, 0, 1), act::hide()));
    get("front").run(act::sequence(act::delay(HALF), act::show(), act::scaleTo(HALF, 1)));
}

}  // namespace game::groupbattle
