/*
 * Lays out three presents for the couple, each with its price, its reward and how many the player
 * may still give, and sends the chosen one to the server. A press on a button runs offer(), which
 * either refuses with a tip or asks for confirmation; a yes leads to give(), whose reply closes
 * the screen. asking_ remembers an open question, so that the closing of the church can take it
 * away as well.
 */
#include "app/module/social/marriage/church/GiveGiftController.h"

#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/social/MarriageRules.h"
#include "app/config/text/FormatText.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/social/marriage/MarriageHelpers.h"
#include "proto/marriage.pb.h"

namespace game::marriage {

using namespace engine;
using common::write;

namespace {

// Serves both as the range of row IDs and as that of the layout's nodes: type 2 reads row 2 and
// fills "gift_2".
constexpr int KINDS = 3;

// Counts as zero while no room is on record, so the screen can still be filled.
int given(const Marriage_HBRow& present) {
    return record().room ? record().room->given(ixo.user->role.username, present.ID) : 0;
}

}  // namespace

void GiveGiftController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(); });
}

void GiveGiftController::init() {
    for (int type = 1; type <= KINDS; ++type) {
        const Marriage_HBRow& present = ixo.data->get<Marriage_HBRow>(type);
        const std::string name = ixo.string(present.Name);
        const Node& slot = view().get(formatText("gift_{1}", type));
        const int left = presentsLeft(present, given(present), ixo.user->role.vip_level);
        write(slot, "title", ixo.text("marriage.gift_for", name), 240);
        write(slot, "left", ixo.text("marriage.gifts_left", left), 130);
        write(slot, "name", name, 220);
        common::itemIconIn(slot.get("reward"),
                           {.data = iconOf(present.Rewards.at(0)), .enableTipOnScreen = true});
        richIn(slot.get("price"), diamonds(present.Cost));
        // The row is captured by reference, so it must outlive the button; the table's row does, a
        // local copy would not.
        view().clicks().setClick(slot.get("btn_give"), [this, &present] { offer(present); });
    }
}

void GiveGiftController::onEnter() {
    onChurchClosed(*this, [this] {
        // Clears the flag and hides the question in one step, but only if this screen's own
        // question is open.
        if (std::exchange(asking_, false)) ixo.game->hideQes();
        close();
    });
}

// The checks run before the question, the VIP level first and the diamonds last, so a player is
// not asked about a present that is refused here.
void GiveGiftController::offer(const Marriage_HBRow& present) {
    if (ixo.user->role.vip_level < present.Vip)
        return ixo.game->showTip(ixo.text("marriage.gift_needs_vip", present.Vip));
    if (given(present) >= present.Type)
        return ixo.game->showTip(ixo.text("marriage.gift_given_enough"));
    if (!common::checkPrice({ITEM_DIAMOND_ID, present.Cost})) return;
    asking_ = true;
    ixo.game->showQes(ixo.text("common.quick_word"),
                      ixo.text("marriage.ask_give_gift", ixo.string(present.Name)),
                      weakly(this, [this, type = present.ID](bool yes) {
                          // Cleared on a no as well, or the church's closing would later hide a
                          // question that is not this screen's.
                          asking_ = false;
                          if (yes) give(type);
                      }));
}

void GiveGiftController::give(int type) {
    pb::WeddingSendGiftReq req;
    req.set_type(type);
    req.set_roomid(record().getCurrRoomId());
    sendRequest("marriage.gift", req, {.rewards = true},
                [self = shared(this)](const pb::WeddingSendGiftResp& resp) {
                    syncDiamondList(resp.guest_diamond_list());
                    self->close();
                });
}

}  // namespace game::marriage
