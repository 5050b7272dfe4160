/*
 * Sells prayers for diamonds and shows each prize on spinning reels. The level in the cached
 * activity state decides both the price and the number of prayers left. pray checks and sends the
 * request, and prayed stores the new state, updates the counter and starts the spin. The next cost
 * and the reward window wait until the reels have stopped, so the prize isn't given away early.
 */
#include "app/Registry.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/ActivityRules.h"
#include "app/config/goods/ItemIds.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityParsing.h"
#include "app/module/activity/ActivityTab.h"
#include "app/module/activity/wealth/Reels.h"
#include "app/module/common/goods/Price.h"
#include "app/module/story/Options.h"
#include "proto/activity_offers.pb.h"

namespace game::activity {

using namespace engine;

namespace {

int level() { return int(ixo.user->activity.state().cai_shen_dao().level()); }
// Reads the level at each call, so once prayed has stored a reply this is the price of the next
// prayer.
ItemCount cost() { return {ITEM_DIAMOND_ID, fortuneDrawPrice(*ixo.data, level())}; }

/// Prayers of rising cost, each of which returns more diamonds than it took.
class GodOfWealthController : public ActivityTab {
public:
    explicit GodOfWealthController(const TabOptions& options)
        : ActivityTab("View/ActivityUI/GodOfWealthUI.csb", options) {
        get("node").add(reels_);
        click("play", [this] { pray(); });
    }

    void onEnter() override {
        countDownToEnd("time", "common.ends_in");
        showPrayersLeft();
        showCost();
    }
    bool playing() const override { return reels_->spinning(); }

private:
    void showPrayersLeft() {
        get<Label>("t_remain").setText(std::to_string(fortuneDrawsLeft(*ixo.data, level())));
        // A price of 0 or less greys the button.
        ex::gray(get("play"), cost().count <= 0);
    }

    void showCost() { common::priceIn(get("cost_txt"), cost(), {.fontSize = 24}); }

    void pray() {
        // The price is checked last, so a player who can't pray now anyway gets no complaint about
        // diamonds.
        if (refusedAsOver() || reels_->spinning() || !common::checkPrice(cost())) return;
        sendRequest("activity.godofwealth", {}, {},
                    [self = shared(this)](const pb::CaiShenDaoPrayResp& resp,
                                          const ResourceSummary& summary) {
                        self->prayed(resp, summary.gets.diamond);
                    });
    }

    void prayed(const pb::CaiShenDaoPrayResp& resp, int64_t prize) {
        // Has to come before showPrayersLeft, which reads the level from this state. A reply
        // without it leaves the old state in place.
        if (resp.has_cai_shen_dao()) *editActivity().mutable_cai_shen_dao() = resp.cai_shen_dao();
        ixo.user->activity.updatePointGodOfWealth(false);
        showPoints();
        showPrayersLeft();
        // The callback doesn't run if the reels leave the scene first; no reward window opens
        // then, and the cost is brought up to date by the next onEnter.
        reels_->spin(prize, [this, prize] {
            showCost();
            ResourceSummary reward;
            reward.lists = {{ITEM_DIAMOND_ID, prize, ShowItemType::DIAMOND}};
            ixo.game->openUI(story::SHOW_REWARD, {reward, {}});
        });
    }

    std::shared_ptr<Reels> reels_ = make<Reels>();
};

const TabKind godOfWealth{activity_kind::GOD_OF_WEALTH, tab<GodOfWealthController>};

}  // namespace

}  // namespace game::activity
