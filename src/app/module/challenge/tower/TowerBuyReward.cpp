/*
 * Opens a chest as soon as the dialog is shown, and lets the player open it again for diamonds.
 * The panel is hidden while a request runs and while its gains are on show; a check in each frame
 * brings it back. What the panel says, and what its button does, depends on chest_, which holds
 * the next price and the openings left from the last reply that carried them.
 */
#include "app/module/challenge/tower/TowerBuyReward.h"

#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/module/common/goods/Price.h"
#include "app/module/story/Options.h"
#include "engine/base/Weakly.h"
#include "engine/text/Label.h"
#include "proto/pve.pb.h"

namespace game::tower {

using namespace engine;

namespace {

// Also the name by which the check in each frame asks whether the request is still under way.
constexpr const char* OPEN = "tower.reward.open";

}  // namespace

void TowerBuyReward::viewDidLoad() {
    RewardDialog::viewDidLoad();
    view().click("btn_buy", [this] { buy(); });
    // The panel comes back once the gains were seen, and also when none have come.
    perFrame([this] {
        // A visible panel is left as it is, so its texts are set once for each time that it comes
        // back.
        if (view().get("chest").visible() || nets.socket.waits(OPEN)) return;
        if (!ixo.game->checkUIExist(story::SHOW_REWARD)) showPanel();
    });
}

void TowerBuyReward::init() {
    // The dialog may be shown again for another chest, whose first opening mustn't depend on the
    // last one's price or count.
    chest_.reset();
    openChest();
}

void TowerBuyReward::openChest() {
    view().get("chest").setVisible(false);
    sendRequest(OPEN, {}, {.rewards = true},
                [self = shared(this)](const pb::ClimbTowerOpenChestResp& resp) {
                    // A reply without `rsync` leaves chest_ as it was. If that was the first
                    // opening, chest_ stays empty, and the button tries again.
                    if (resp.has_rsync())
                        self->chest_ = {resp.next_cost(), resp.left_openchest_times()};
                });
}

void TowerBuyReward::showPanel() {
    // An empty chest_ isn't the same as no openings left: the first leaves the button bright, the
    // second dims it.
    const bool empty = chest_ && chest_->left_openchest_times <= 0;
    view().get("chest").setVisible(true);
    view()
        .get<Label>("lab_hint")
        .setText(!chest_ ? ixo.text("tower.chest_stuck")
                 : empty ? ixo.text("tower.chest_stays_shut")
                         : ixo.text("tower.chest_left", chest_->left_openchest_times));
    view().get("btn_buy").setBright(!empty);
    view().get("cost").setVisible(chest_ && !empty);
    if (chest_) common::priceIn(view().get("cost"), {ITEM_DIAMOND_ID, chest_->next_cost});
}

void TowerBuyReward::buy() {
    if (chest_ && chest_->left_openchest_times <= 0)
        return ixo.game->showTip(ixo.text("tower.chest_stays_shut"));
    // Without chest_ no price is known, so the opening is sent again without a check of the
    // diamonds.
    if (!chest_ || common::checkPrice({ITEM_DIAMOND_ID, chest_->next_cost})) openChest();
}

}  // namespace game::tower
