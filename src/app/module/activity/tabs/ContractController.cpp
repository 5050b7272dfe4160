/*
 * Sells the month card and the year card and hands out their daily diamonds. Both cards run
 * through the same methods, told apart by a Contract whose suffix picks the nodes. offer() sets
 * texts, prices and the buy buttons once, on construction; refresh() sets whatever depends on the
 * player's cards, on entering, on each activity notice and after a claim. Buying only starts the
 * payment, so the buttons change when a later refresh() finds the card active in the record.
 */
#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/ActivityOffers.h"
#include "app/config/store/RechargeRules.h"
#include "app/events/ActivityEvents.h"
#include "app/events/EventManager.h"
#include "app/extension/Ex.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityParsing.h"
#include "app/module/activity/ActivityTab.h"
#include "app/module/common/controls/Claim.h"
#include "proto/activity_offers.pb.h"

namespace game::activity {

using namespace engine;
using common::Claim;

namespace {

// Ties together the three ways one card is known: in the store's table, in the layout and among
// the doubled rewards.
struct Contract {
    RechargeRow::Card card;
    const char* suffix;  ///< of its nodes' names
    int doubledAs;

    /// Null where this phone's store has none.
    const RechargeRow* product() const { return cardProduct(*ixo.data, card, PayService::store()); }
};
constexpr Contract MONTH{RechargeRow::MONTH, "_m", Activity_DoubleRow::MONTH_CARD};
constexpr Contract YEAR{RechargeRow::YEAR, "_y", Activity_DoubleRow::YEAR_CARD};

/// The month card and the year card: bought for money, they pay diamonds every day.
class ContractController : public ActivityTab {
public:
    explicit ContractController(const TabOptions& options)
        : ActivityTab("View/ActivityUI/ContractUI.csb", options) {
        offer(MONTH, conf().yue_ka_conf().reward_diamond());
        offer(YEAR, conf().yue_ka_conf().nianka_reward_diamond());
        click("btn_get_m", [this] { claim<pb::YueKaRewrdResp>("activity.contract.reward"); });
        click("btn_get_y",
              [this] { claim<pb::NianKaRewardResp>("activity.contract.reward.year"); });
    }

    void onEnter() override {
        refresh();
        ixo.evt->regist(this, ACTIVITY_NOTIFY, [this] { refresh(); });
    }

private:
    template <class T = Node>
    T& part(const char* name, const Contract& contract) const {
        // With the suffix "_m" the name "btn_buy" becomes "btn_buy_m", so both cards need nodes
        // named alike up to the suffix.
        return get<T>(std::string(name) + contract.suffix);
    }

    void offer(const Contract& contract, int64_t dailyDiamonds) {
        part("img_double", contract)
            .setVisible(ixo.user->activity.isDoubleReward(contract.doubledAs));
        part<Label>("att_2", contract)
            .setText(ixo.text("activity.card_diamonds_each_day", dailyDiamonds));
        const RechargeRow* product = contract.product();
        // Without a product there is no price to show and nothing to tap for; show() keeps the buy
        // button hidden in that case.
        if (!product) return;
        // The diamonds paid at once are the price times its scale: an Amount of 30 with a Scale of
        // 10 is shown as 300.
        part<Label>("att_1", contract)
            .setText(ixo.text("activity.card_diamonds_at_once", product->Scale * product->Amount));
        ex::set(part("btn_buy", contract),
                op().str(ixo.text("activity.card_price", product->Amount)));
        // Captures the product's id alone, so the handler does not depend on the row.
        clicks().setClick(part("btn_buy", contract),
                          [id = product->RechargeID] { ixo.center->payments.pay(id); });
    }

    void refresh() {
        const pb::ActivityState::MonthCard& cards = ixo.user->activity.state().yue_ka();
        const bool month = cards.expired_day_id() > 0, year = cards.nianka_is_valid() > 0;
        // Both are day numbers: a card ending on day 130 has 3 days left on day 127. The result is
        // used only while the month card is active, as without one the end day is not above 0.
        const int64_t daysLeft = cards.expired_day_id() - TimeData::dayId(ixo.time->nowtime());
        show(MONTH, month, cards.today_status() > 0,
             month ? ixo.text("activity.card_ends_in") + std::to_string(daysLeft) +
                         ixo.text("activity.card_days")
                   : ixo.text("activity.card_inactive"));
        show(YEAR, year, cards.nianka_today_status() > 0,
             ixo.text(year ? "common.is_active" : "activity.year_card_inactive"));
        ixo.user->activity.updatePointContract(false);
        showPoints();
    }

    void show(const Contract& contract, bool active, bool claimed, const std::string& expiry) {
        // Buy and get exclude each other: an active card can't be bought again from here until it
        // has run out.
        part("btn_buy", contract).setVisible(!active && build.PAY_ENABLE && contract.product());
        part("btn_get", contract).setVisible(active);
        showClaim(part<Button>("btn_get", contract), claimed ? Claim::TAKEN : Claim::WAITS);
        part<Label>("lab_expire", contract).setText(expiry);
    }

    // The two cards answer with different message types, hence the template. The data of either
    // reply replaces the record of both cards, which is why one refresh() serves for both.
    template <class Response>
    void claim(const char* keyword) {
        sendRequest(keyword, {}, {.rewards = true}, [self = shared(this)](const Response& resp) {
            if (resp.has_data()) *editActivity().mutable_yue_ka() = resp.data();
            self->refresh();
        });
    }
};

const TabKind contracts{activity_kind::CONTRACTS, tab<ContractController>};

}  // namespace

}  // namespace game::activity
