/*
 * Lists gift boxes sold for money and shows what a box held once it has been delivered. A purchase
 * passes through two stages: the popup reports that the server allows it, which stores the pack in
 * `ordered_`, and a matching recharge result moves it to `paid_`. The next activity notification
 * then shows the contents and updates the list. Both events are registered on entering the tab.
 */
#include "app/Registry.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/store/Recharge.h"
#include "app/events/ActivityEvents.h"
#include "app/events/EventManager.h"
#include "app/events/StoreEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/GoodsParsing.h"
#include "app/module/activity/ActivityTab.h"
#include "app/module/activity/Options.h"
#include "app/module/activity/packs/MoneyPacks.h"
#include "app/module/common/goods/MoneyText.h"
#include "app/module/story/Options.h"

namespace game::activity {

using namespace engine;

namespace {

ShowItemType shownAs(int64_t item) {
    if (item == ITEM_DIAMOND_ID) return ShowItemType::DIAMOND;
    if (item == ITEM_COIN_ID) return ShowItemType::ZCOIN;
    return item == PET_EXP_ID ? ShowItemType::EXP : ShowItemType::ITEM;
}

void showContents(const MoneyPack& pack) {
    ResourceSummary reward;
    // The contents come from the pack's own configuration, not from the recharge result. Each
    // thing also gets the display type that suits its id.
    for (const ItemCount& thing : parseRewards(pack.arcreward()))
        reward.lists.push_back({thing.id, thing.count, shownAs(thing.id)});
    ixo.game->openUI(story::SHOW_REWARD, {reward, {}});
}

/// Gift boxes for money.
class ActCashShopController : public ActivityTab {
public:
    explicit ActCashShopController(const TabOptions& options)
        : ActivityTab("View/ActivityUI/CashShopUI.csb", options),
          list_(common::listIn<MoneyPack>(get("n_tab"),
                                          sidewaysToEnd("View/ActivityUI/CashShopCell.csb"))) {
        list_.fill = [this](View& cell, const MoneyPack& pack, int) { fillPack(cell, pack); };
    }

    void onEnter() override {
        countDownToEnd("t_time", "common.ends_in");
        list_.show(getRewardList());
        ixo.evt->regist(this, RECHARGE_NOTIFY,
                        [this](const RechargeResult& result) { settle(result); });
        ixo.evt->regist(this, ACTIVITY_NOTIFY, [this] {
            // The exchange empties `paid_`, so a box is shown once however many notifications
            // follow. Without a delivered box just the list is updated.
            if (const auto pack = std::exchange(paid_, {})) showContents(*pack);
            list_.update(getRewardList());
        });
    }

private:
    std::vector<MoneyPack> getRewardList() const {
        return listPacks(conf().cashshop_conf(), [](const MoneyPack& pack) {
            // A pack names the lowest VIP level that sees it: level 3 sees packs for 0 to 3, but
            // not one for 4. The level is read whenever the list is built, so a rise shows at the
            // next entry or notification.
            return pack.vip() <= ixo.user->role.vip_level;
        });
    }

    void fillPack(View& cell, const MoneyPack& pack) {
        Sprite& mark = cell.get<Sprite>("i_mark");
        // A mark of 0 means no mark, so no picture is looked for; a mark of 2 uses "mark_2.png".
        mark.setVisible(pack.mark() != 0);
        if (mark.visible())
            mark.setPicture(formatText("View/ActivityUI/cashshop/mark_{1}.png", pack.mark()));
        ex::set(cell.get("b_icon"), op().img(formatText("View/ActivityUI/cashshop/icon_{1}.png",
                                                        numberIn(pack.icon()))));
        cell.get<Label>("t_title").setText(limitOf(pack));
        cell.get<Label>("t_name").setText(nameOf(pack));
        cell.get<Label>("t_price").setText(common::moneyText(double(pack.price())));
        for (const char* button : {"b_icon", "b_buy"})
            cell.click(button, [this, pack] { offer(pack); });
    }

    void offer(const MoneyPack& pack) {
        ixo.game->openUI(ACTIVITY_CASH_SHOP,
                         {.value = pack.shop_item_id(),
                          .act = activity(),
                          .ctl = weakly(this, [this, pack] { ordered_ = pack; })});
    }

    /// Only the delivery of its own product shows a box as bought; another purchase may come first.
    void settle(const RechargeResult& result) {
        // A result without a product drops the order, so a later purchase of the same product
        // isn't taken for this one.
        if (!result.recharge) return ordered_.reset();
        // With product 12 ordered, a result for 9 leaves the order waiting, and one for 12 moves
        // it to `paid_`.
        if (ordered_ && result.recharge->RechargeID == ordered_->recharge_id())
            paid_ = std::exchange(ordered_, {});
    }

    common::CellList<MoneyPack>& list_;
    // At most one pack waits in each stage; a newer order replaces the one before it.
    std::optional<MoneyPack> ordered_, paid_;
};

const TabKind cashShop{activity_kind::CASH_SHOP, tab<ActCashShopController>};

}  // namespace

}  // namespace game::activity
