/*
 * Lets the player choose how many of one fixed item to make from two materials. The buttons change
 * the number through `setNum`, which keeps it within what the materials and the activity's limit
 * allow and redraws the tab. The exchange itself is left to a popup, which sends the request and
 * calls back on success, so that the number is fitted to what is left.
 */
#include <algorithm>

#include "app/Registry.h"
#include "app/config/activity/ActivityExchange.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/ActivityRules.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/module/activity/ActivityTab.h"
#include "app/module/activity/Options.h"
#include "app/module/activity/exchange/ExchangePops.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "proto/activity.pb.h"

namespace game::activity {

using namespace engine;

namespace {

constexpr Color COVERED{0, 255, 0}, TOO_LITTLE{255, 0, 0};

/// Makes one kind of item from two materials, as many at once as the player chooses.
class LimitExchangeController : public ActivityTab {
public:
    static constexpr int64_t EXCHANGE_ITEM = Activity_ChuiDuiRow::ITEM;

    explicit LimitExchangeController(const TabOptions& options)
        : ActivityTab("View/ActivityUI/LimitExchangeUI.csb", options) {
        // Both places are read by index below and in `showMaterial`, but the price list is empty
        // if the item has no row. Resizing guarantees two entries.
        materials_.resize(2);
        showGoods("icon", iconOf(EXCHANGE_ITEM));
        showGoods("leftIcon", iconOf(materials_[0]));
        showGoods("rightIcon", iconOf(materials_[1]));
        get<Label>("name").setText(common::itemName(EXCHANGE_ITEM));
        click("add", [this] { setNum(num_ + 1); });
        click("sub", [this] { setNum(num_ - 1); });
        click("max", [this] { setNum(getMaxNum()); });
        click("min", [this] { setNum(1); });
        click("exchange", [this] { exchange(); });
        setNum(1);
    }

    void onEnter() override {
        countDownToEnd("timer", "activity.ends_in_time", "activity.is_over");
        refresh();
    }

private:
    void showGoods(const char* holder, IconData goods) {
        common::itemIconIn(get(holder), {.data = std::move(goods), .enableTipOnIcon = true});
    }

    int64_t remaining() const {
        const auto* limit = ixo.data->find<Activity_ChuiExchangeRow>(activity().id);
        const int64_t made = ixo.user->activity.state().time_limit_exchg().count();
        // Without a row for this activity the limit counts as 0. With a limit of 10 and 4 made, 6
        // remain; a counter above the limit gives 0.
        return std::max<int64_t>((limit ? limit->Time : 0) - made, 0);
    }

    int64_t getMaxNum() const {
        // The smaller bound wins: materials for 5 and 3 exchanges left give 3.
        return std::min(timesAffordable(materials_, common::held), remaining());
    }

    void setNum(int64_t num) {
        // The lower bound is 0, not 1, because the maximum can be 0 and `std::clamp` requires
        // bounds in order. So even the "min" button, which asks for 1, then gives 0.
        num_ = std::clamp<int64_t>(num, 0, getMaxNum());
        refresh();
    }

    void refresh() {
        get<Label>("times").setText(ixo.text("activity.exchanges_left") +
                                    std::to_string(remaining()));
        showMaterial(get<Label>("left"), materials_[0]);
        showMaterial(get<Label>("right"), materials_[1]);
        get<Label>("cur").setText(std::to_string(num_));
    }

    void showMaterial(Label& label, const ItemCount& material) const {
        // What is needed grows with the chosen number: 3 per piece and 4 pieces make 12, and the
        // label is green from 12 held upwards. At 0 pieces nothing is needed.
        const int64_t has = common::held(material.id), needs = material.count * num_;
        label.setText(formatText("%d/%d", has, needs));
        label.setTextColor(has >= needs ? COVERED : TOO_LITTLE);
    }

    void exchange() {
        // Checked again because the bag or the counter may have changed since the number was set;
        // entering the tab redraws it without clamping.
        if (num_ > getMaxNum()) return ixo.game->showTip(ixo.text("activity.too_few_materials"));
        if (num_ == 0) return ixo.game->showTip(ixo.text("activity.nothing_to_exchange"));
        // Setting the same number again after success clamps it to the new maximum: if 5 were made
        // and 2 more are possible, it drops to 2.
        ixo.game->openUI(ACTIVITY_LIMIT_EX_POP,
                         {{EXCHANGE_ITEM, num_}, weakly(this, [this] { setNum(num_); })});
    }

    std::vector<ItemCount> materials_ = priceOfPiece(EXCHANGE_ITEM);  ///< for one piece
    int64_t num_ = 0;
};

const TabKind limitExchange{activity_kind::LIMITED_EXCHANGE, tab<LimitExchangeController>};

}  // namespace

}  // namespace game::activity
