/*
 * Lays out a card for each score of a VIP level that has a reward, and lets the player claim those
 * he has reached. init builds the cards and keeps them in items_; updateRewards then only switches
 * what they show, so a claim or a new login needs no rebuilding. A claim goes to the server, and
 * the flags in the player's role change only when the answer comes.
 */
#include "app/module/store/vip/VipRewardPopUp.h"

#include <algorithm>

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/config/store/VipRules.h"
#include "app/events/EventManager.h"
#include "app/events/StoreEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/requests/Request.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/store/vip/Options.h"
#include "proto/vip.pb.h"

namespace game::vip {

using namespace engine;

namespace {

constexpr double PITCH = 218, GAP = 10;

bool isClaimed(int64_t reward) {
    return std::ranges::count(ixo.user->role.vip_reward_flags, reward);
}

}  // namespace

void VipRewardPopUp::viewDidLoad() {
    view().click("closeButton", [this] { popSelf(); });
}

void VipRewardPopUp::init() {
    const int level = arguments(VIP_REWARD).vip_level;
    view().get<Label>("title").setText(ixo.text("vip.rewards_of", level));
    Node& row = view().get("nodePanel");
    row.removeChildren();
    // items_ holds plain pointers to the cards, so it is emptied together with the row that holds
    // them.
    items_.clear();
    for (const int score : ixo.data->get<VIPRow>(level).RECHARGE)
        if (const VIP_rewardRow* reward = vipReward(*ixo.data, score)) createItem(*reward);
    // The gap after the last card doesn't count: two cards take 2 * 218 - 10 = 426, and in a row
    // 900 wide they start at 237.
    row.setX((row.width() - (double(items_.size()) * PITCH - GAP)) / 2);
    view().get("loot").setVisible(items_.size() <= 2);  // More cards would cover it by halves.
    updateRewards();
}

// The number of items so far gives name and place, so the item is added only afterwards: the first
// card is item_1 at 0, the second item_2 at 218.
void VipRewardPopUp::createItem(const VIP_rewardRow& reward) {
    const NodePtr card = view().get("ITEM").clone();
    ex::set(*card, op().name("item_" + std::to_string(items_.size() + 1))
                       .x(double(items_.size()) * PITCH)
                       .visible(true)
                       .to(view().get("nodePanel")));
    items_.push_back({&reward, card.get()});

    if (build.PAY_ENABLE) {
        const int64_t missing = std::max<int64_t>(reward.RECHARGE - ixo.user->role.vip_score, 0);
        card->get<Label>("titleText").setText(ixo.text("vip.reach_points", reward.RECHARGE));
        card->get<Label>("tipText").setText(ixo.text("vip.points_to_go", missing));
    }
    common::rewardsIn(card->get("itemPanel"), iconsOf(itemToList(reward.REWARDLIST)),
                      {.columns = 2, .scale = 0.9, .gap = 9, .align = CENTER_TOP});
    view().clicks().setClick(card->get("getButton"), [this, id = reward.ID] { claim(id); });
}

// One of the tip and the two buttons shows on a card, never two. A score equal to the threshold
// counts as reached.
void VipRewardPopUp::updateRewards() {
    for (const Item& item : items_) {
        const bool reached = item.reward->RECHARGE <= ixo.user->role.vip_score;
        const bool claimed = reached && isClaimed(item.reward->ID);
        item.card->get("tipText").setVisible(!reached);
        item.card->get("getButton").setVisible(reached && !claimed);
        item.card->get("gotButton").setVisible(claimed);
    }
}

void VipRewardPopUp::claim(int reward) {
    pb::VIPRewardReq req;
    req.add_reward_id(reward);
    sendRequest("vip.get.reward", req, {.rewards = true},
                [self = shared(this)](const pb::VIPRewardResp& resp) {
                    // The ids come from the answer, not from the request, and one already there
                    // isn't added twice. The flags change before the event is posted, so that a
                    // listener who reads them finds the new state.
                    for (const int64_t id : resp.reward_id())
                        if (!isClaimed(id)) ixo.user->role.vip_reward_flags.push_back(int(id));
                    ixo.evt->post(UPDATE_VIP_REWARD);
                    self->updateRewards();
                });
}

}  // namespace game::vip
