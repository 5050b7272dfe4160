/*
 * Presents the gift for a first recharge and hands it out. The gift is filled in once from the
 * configuration, with its rewards split into item icons and one pet. The buttons follow the
 * recharge status instead, and are set again on activity notices and after a login. Claiming
 * stores the server's answer in the activity state, tells the listeners and closes the pop-up.
 */
#include "app/module/activity/promotions/ActivityFirstAPop.h"

#include "app/Registry.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/events/ActivityEvents.h"
#include "app/events/EventManager.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityParsing.h"
#include "app/model/activity/ActivityStates.h"
#include "app/model/goods/GoodsParsing.h"
#include "app/module/activity/Options.h"
#include "app/module/activity/promotions/Showcase.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/store/vip/Options.h"
#include "engine/anim/FlipBook.h"
#include "proto/vip.pb.h"

namespace game::activity {

using namespace engine;

namespace {

// The player's state names the activity, and that activity's configuration holds the gift. Without
// a configuration the list is empty, which leaves the pop-up without items or a pet.
std::vector<ItemCount> firstGift() {
    const ActivityListData& record = ixo.user->activity;
    const pb::ActivityConf* conf =
        record.getRewardConfs(record.state().first_recharge().activity_id());
    return conf ? parseRewards(conf->first_recharge_conf().reward()) : std::vector<ItemCount>();
}

void openContracts() {
    // Without a tab for contracts, the tap does nothing.
    if (const auto tab = ixo.user->activity.tabOf(activity_kind::CONTRACTS))
        ixo.game->openUI(ACTIVITY_FRAME, {.index = tab});
}

}  // namespace

void ActivityFirstAPop::viewDidLoad() {
    Node& blurb = view().get("blurb");
    ex::richLabel(op().str(ixo.text("promotion.first_recharge"))
                      .fontSize(22)
                      .size(blurb.width(), 0)
                      .anchor(LEFT_TOP)
                      .y(blurb.height())
                      .to(blurb));
    view().click("payButton", [] { ixo.game->openUI(vip::VIP_PAY); });
    view().click("getButton", [this] { claim(); });
    view().click("cardButton", openContracts);
    view().click("petButton", [this] {
        // The id stays 0 when the gift holds no pet, and then there is no info to open.
        if (pet_) openPetInfo(pet_);
    });
}

void ActivityFirstAPop::init() {
    showGift();
    view().get<FlipBook>("sparkles").play(true);
    updateButtons();
}

void ActivityFirstAPop::onEnter() {
    ixo.evt->regist(this, ACTIVITY_NOTIFY, [this] { updateButtons(); });
}

void ActivityFirstAPop::showGift() {
    const CharacterRow* pet = nullptr;
    std::vector<IconData> items;
    // An id found in the character table is a pet, and any other is shown as an item. There is
    // room for one pet: of two in the gift, the later one would show and neither would be among
    // the icons.
    for (const ItemCount& part : firstGift()) {
        if (const auto* character = ixo.data->find<CharacterRow>(part.id))
            pet = character;
        else
            items.push_back(iconOf(part));
    }
    common::fillRewardSlots(view(), "item_", items);
    pet_ = pet ? pet->ID : 0;
    view().get<Label>("petName").setText(characterName(pet_));
    showPet(view().get("petNode"), {.id = pet_});
}

void ActivityFirstAPop::updateButtons() {
    const pb::ActivityState& state = ixo.user->activity.state();
    const int64_t status = state.first_recharge().status();
    // A message that was never set reads as default values, so has_first_recharge() keeps a
    // missing status from being taken for a real one.
    view().get("payButton").setVisible(state.has_first_recharge() && status == NEVER_PAID);
    view().get("getButton").setVisible(status == FIRST_GIFT_WAITS);
}

void ActivityFirstAPop::claim() {
    sendRequest("activity.first.reward", {}, {.rewards = true},
                [self = shared(this)](const pb::FirstRechargeRewrdResp& resp) {
                    // The state changes before the event goes out, so that listeners find the new
                    // status. An answer without data leaves the state as it was.
                    if (resp.has_data()) *editActivity().mutable_first_recharge() = resp.data();
                    ixo.evt->post(UPDATE_FIRST_REWARD);
                    self->closeSelf();
                });
}

}  // namespace game::activity
