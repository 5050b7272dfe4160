/*
 * Lets the player page through an area's star chests and claim them. init loads the chests, and
 * showNum is the one way to change the page: it checks the number, stores it in num_ and has
 * showDrop redraw from the records. After a claim the reply is recorded first and the page moves
 * on.
 */
#include "app/module/campaign/stage/StarChests.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/campaign/CampaignRules.h"
#include "app/config/text/FormatText.h"
#include "app/extension/Ex.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/campaign/PveData.h"
#include "app/module/campaign/Options.h"
#include "app/module/common/controls/Claim.h"
#include "app/module/common/goods/RewardGrid.h"
#include "proto/pve.pb.h"

namespace game::campaign {

using namespace engine;
using common::Claim;

constexpr int NUM_OF_CELL_OF_ROW = 6;

void ChestUIController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(false); });
    view().click("btn_last", [this] { showNum(num_ - 1); });
    view().click("btn_next", [this] { showNum(num_ + 1); });
    view().click("btn_get", [this] { getReward(); });
}

void ChestUIController::init() {
    area_ = arguments(PVE_CHEST).area;
    const FortressRow* row = ixo.data->find<FortressRow>(area_);
    // An unknown area gives an empty list, so showNum refuses each number and the claim button is
    // greyed.
    chests_ = row ? row->PHASE_REWARD : std::vector<StarChest>();
    if (!showNum(arguments(PVE_CHEST).num, true)) ex::gray(view().get("btn_get"), true);
}

bool ChestUIController::showNum(int num, bool force) {
    // Of three chests, 0 and 4 are refused and num_ stays as it was. force only lifts the test for
    // the same page, never the range.
    if ((num == num_ && !force) || num < 1 || num > std::ssize(chests_)) return false;
    num_ = num;
    showDrop();
    view().get("btn_last").setVisible(num > 1);
    view().get("btn_next").setVisible(num < std::ssize(chests_));
    return true;
}

void ChestUIController::showDrop() {
    const StarChest& chest = chests_[size_t(num_ - 1)];
    const std::vector<int> taken = ixo.user->pve.getChestInfo(area_);
    const int stars = ixo.user->pve.getTotalStarCount(0, area_);
    // Taken chests are listed by the stars they ask for, not by their position, so the number on
    // the page can't be used here.
    const bool claimed = chest.star <= stars && std::ranges::count(taken, chest.star);
    common::showClaim(view().get<Button>("btn_get"), claimed ? Claim::TAKEN
                                                     : canOpenChest(chest, stars, taken)
                                                         ? Claim::WAITS
                                                         : Claim::UNREACHED);
    view().get<Label>("lab_title").setText(ixo.text("campaign.chest_for_stars", chest.star));
    view().get<Label>("lab_stars").setText(ixo.text("campaign.stars_held", stars));
    common::rewardsIn(view().get("panel.items.table"), iconsOf(chest.reward),
                      {.columns = NUM_OF_CELL_OF_ROW});
}

void ChestUIController::getReward() {
    pb::PVERewardReq req;
    req.set_id(area_);
    req.set_star(chests_[size_t(num_ - 1)].star);
    sendRequest("pve.reward", req, {.rewards = true},
                [self = shared(this), req](const pb::PVERewardResp& resp) {
                    // An id or star that the reply leaves out is filled in from the request, whose
                    // copy the callback holds for this. A star of 0 counts as left out.
                    ixo.user->pve.syncChestStatus(resp.has_id() ? resp.id() : req.id(),
                                                  int(resp.star() ? resp.star() : req.star()));
                    // On the last chest there is no next page, so the same one is redrawn by force
                    // to show it as taken.
                    if (!self->showNum(self->num_ + 1)) self->showNum(self->num_, true);
                });
}

Controller::GuideButton ChestUIController::getGuideButton(std::string_view name) {
    if (name != "get" && name != "close") return {};
    return {&view(), &view().get("btn_" + std::string(name))};
}

}  // namespace game::campaign
