/*
 * Runs the card of one player and the actions on its buttons. `init` picks the buttons by the kind
 * of player, and a tap passes the current record to the action bound to that button. Adding and
 * removing go to the server, and their replies come back through `finish`, which informs the other
 * screens and may close the card.
 */
#include "app/module/social/friend/FriendInfoPop.h"

#include "app/Registry.h"
#include "app/events/SocialEvents.h"
#include "app/manager/GameManager.h"
#include "app/model/UserData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/heroes/team/Options.h"
#include "app/module/social/friend/FriendRequests.h"
#include "app/services/social/ChatManager.h"

namespace game::friends {

void FriendInfoPop::viewDidLoad() {
    // The record is looked up at the tap and not when the button is bound, as the arguments may
    // hold none yet or change later. Without a record the tap only shows a tip.
    const auto bind = [this](const char* button, void (FriendInfoPop::*act)(const FriendRecord&)) {
        view().click(button, [this, act] {
            player() ? (this->*act)(*player()) : ixo.game->showTip(ixo.text("common.please_wait"));
        });
    };
    bind("btn_chat", &FriendInfoPop::chat);
    bind("btn_check", &FriendInfoPop::check);
    bind("btn_fight", &FriendInfoPop::fight);
    bind("btn_remove", &FriendInfoPop::unfriend);
    bind("btn_add", &FriendInfoPop::befriend);
}

void FriendInfoPop::init() {
    showPlayer(player() ? &player()->snap : nullptr);
    // These three stand on each card. A friend gets `btn_remove` as well, a player who was found
    // gets `btn_add`, and an applicant gets neither.
    std::vector<std::string> buttons{"btn_chat", "btn_check", "btn_fight"};
    const FriendInfoOptions::Kind kind = arguments(FRIEND_INFO).tp;
    if (kind == FriendInfoOptions::A_FRIEND) buttons.push_back("btn_remove");
    if (kind == FriendInfoOptions::FOUND) buttons.push_back("btn_add");
    showButtons(buttons);
}

void FriendInfoPop::chat(const FriendRecord& player) {
    PlayerBrief partner = briefOf(player.name, player.snap);
    // The partner is given the user's own server id, whatever the brief held before.
    partner.sid = ixo.user->user.serverid;
    chatWith(partner);
}

void FriendInfoPop::check(const FriendRecord& player) {
    ixo.game->openUI(FRIEND_CHECK, {player.name});
}

void FriendInfoPop::fight(const FriendRecord& player) {
    // The friendship can end while the card is open, so it is checked again before the team screen
    // opens.
    if (!ixo.friends->checkIsFriend(player.name)) return closeSelf();
    ixo.game->openUI(team::TEAM,
                     {.type = BattleType::FRIEND_FIGHT,
                      .args = {.stage = ARENA_STAGE, .mode = DuelArgs{.username = player.name}}});
}

void FriendInfoPop::unfriend(const FriendRecord& player) {
    if (ixo.friends->checkIsFriend(player.name))
        return removeFriend(player.name, finish(DELETE_FRIEND, player.name));
    ixo.game->showTip(ixo.text("friend.not_friends_yet"));
    closeSelf();
}

void FriendInfoPop::befriend(const FriendRecord& player) {
    // `mayApplyTo` shows the reason itself when it says no, so nothing is left to do here.
    if (mayApplyTo(player.name)) applyTo(player.name, finish(APPLY_FRIEND, player.name));
}

// Event and name are copied, since the reply comes after this call has returned and the card may
// hold another record by then.
std::function<void()> FriendInfoPop::finish(const Event<>& event, const std::string& name) {
    return [self = shared(this), event, name] {
        ixo.evt->post(event);
        if (self->player() && self->player()->name == name) self->close();
    };
}

}  // namespace game::friends
