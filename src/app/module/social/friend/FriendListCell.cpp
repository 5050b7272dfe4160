/*
 * Fills one row of the friends screen and wires its buttons for the tab that it stands in.
 * `setData` writes what the tabs have in common, shows the button group of the tab and hands over
 * to the method for that group. The row changes no data itself: taps send requests, and `changed`
 * goes with them so that the screen can redraw after the reply.
 */
#include "app/module/social/friend/FriendListCell.h"

#include "app/Registry.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/module/common/controls/Claim.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/icons/PowerIndicator.h"
#include "app/module/common/players/PlayerHead.h"
#include "app/module/social/friend/Options.h"
#include "app/utils/AmountsAndTimes.h"

namespace game::friends {

using namespace engine;
using common::Claim;

void FriendListCell::setData(const FriendRecord& player, FriendManager::Page tab,
                             const Done& changed) {
    // The handler copies the record, because `player` is only a reference for the length of this
    // call.
    common::playerHeadIn(get("head"), player.snap).onClick([player, tab] {
        // Recommended players have no card to open from here; their row offers just the
        // application.
        if (tab == FriendManager::RECOMMENDED) return;
        const bool known = tab == FriendManager::FRIENDS;
        ixo.game->openUI(
            FRIEND_INFO,
            {known ? FriendInfoOptions::A_FRIEND : FriendInfoOptions::APPLICANT, player});
    });
    common::write(*this, "nickname", player.snap.nickname, 195);
    common::powerIn(get("strength"), {.pow = player.snap.power}, {common::PowAlign::LEFT, 8});
    get<Label>("seen").setText(getAreaTime(player.login));

    get("gifts").setVisible(tab == FriendManager::FRIENDS);
    get("btn_apply").setVisible(tab == FriendManager::RECOMMENDED);
    get("answers").setVisible(tab == FriendManager::APPLICANTS);
    if (tab == FriendManager::FRIENDS) showGifts(player, changed);
    if (tab == FriendManager::RECOMMENDED) showApplication(player.name, changed);
    if (tab == FriendManager::APPLICANTS) showAnswers(player.name, changed);
}

void FriendListCell::showGifts(const FriendRecord& player, const Done& changed) {
    // `give` tells that stamina was already sent to this friend, which changes the title and greys
    // the button.
    offer("btn_give", player.give ? "friend.stamina_sent" : "friend.send_stamina", !player.give,
          [name = player.name, changed] { sendGift(name, FriendManager::GIVE, changed); });
    // `pick` has three cases: `NO_GIFT` hides the button, `GIFT_WAITS` lets it be tapped, and any
    // other value shows a gift that was taken.
    const bool waits = player.pick == GIFT_WAITS;
    Button& pick = get<Button>("btn_pick");
    pick.setVisible(player.pick != NO_GIFT);
    // A taken gift is shown as taken even at the day's limit. The limit matters only for one that
    // waits: `UNREACHED` when it is used up, `WAITS` otherwise.
    showClaim(pick, !waits                     ? Claim::TAKEN
                    : ixo.friends->checkGift() ? Claim::UNREACHED
                                               : Claim::WAITS);
    // Grey at the day's limit, but a tap still says why.
    pick.setEnabled(waits);
    click("btn_pick", [name = player.name, changed] {
        // Asked again at the tap, since other rows may have used up the limit after this one was
        // drawn.
        if (ixo.friends->checkGift())
            return ixo.game->showTip(ixo.text("friend.stamina_full_today"));
        sendGift(name, FriendManager::PICK_UP, changed);
    });
}

void FriendListCell::showApplication(const std::string& name, const Done& changed) {
    // Somebody who was already asked keeps the button, but greyed and with the other title.
    const bool applied = ixo.friends->checkInApply(name);
    offer("btn_apply", applied ? "common.has_asked" : "common.ask_button", !applied,
          [name, changed] { applyTo(name, changed); });
}

void FriendListCell::showAnswers(const std::string& name, const Done& changed) {
    click("btn_refuse", [name, changed] { answerApplication(name, false, changed); });
    click("btn_pass", [name, changed] {
        // Only accepting needs room in the friend list, so refusing has no such check.
        if (ixo.friends->checkFriendNum())
            return ixo.game->showTip(ixo.text("friend.list_is_full"));
        answerApplication(name, true, changed);
    });
}

// Sets title, greyness and handler together on each call, so a row filled again for another player
// keeps none of the old ones.
void FriendListCell::offer(const char* button, TextName title, bool enabled,
                           std::function<void()> clicked) {
    get<Button>(button).setTitle(ixo.text(title));
    ex::gray(get(button), !enabled);
    click(button, std::move(clicked));
}

}  // namespace game::friends
