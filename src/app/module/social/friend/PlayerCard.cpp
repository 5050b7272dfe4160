/*
 * Fills the parts that pop-ups about a player share, finding each node by its name: the head,
 * nickname, power and guild of a role snapshot, and a row of buttons. The caller picks the buttons
 * by node name, and the row is laid out anew on each call. Handing over to the private chat closes
 * the card.
 */
#include "app/module/social/friend/PlayerCard.h"

#include "app/Registry.h"
#include "app/config/guild/GuildProfileRules.h"
#include "app/events/SocialEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/model/RoleSnapshot.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/icons/PowerIndicator.h"
#include "app/module/common/players/PlayerHead.h"
#include "app/module/social/chat/Options.h"
#include "app/services/social/ChatManager.h"

namespace game::friends {

using namespace engine;

void PlayerCard::showPlayer(const RoleSnapshot* player) {
    constexpr Color GREY{170, 164, 186};
    view().get("player").setVisible(player);
    if (!player) return;
    common::playerHeadIn(view().get("head"), *player);
    common::write(view(), "nickname", player->nickname, 340);
    common::powerIn(view().get("strength"), {.pow = player->power}, {common::PowAlign::LEFT, 8});
    // An icon number of 0 or less counts as no guild; badge, text and colour all follow this one
    // test.
    const bool member = player->group_icon > 0;
    ex::set(view().get("badge"),
            op().img(member ? guildBadge(player->group_icon) : "View/Friend/friend_union_bg.png"));
    ex::set(view().get("guild"), op().str(member ? player->group_name : ixo.text("common.no_guild"))
                                     .strColor(member ? WHITE : GREY));
    common::shrinkTo(view().get("guild"), 290);
}

void PlayerCard::showButtons(const std::vector<std::string>& names) {
    constexpr double STEP = 138;
    const Node& row = view().get("actions");
    for (const NodePtr& button : row.children()) button->setVisible(false);
    // Centres the shown buttons: three in a row 600 wide start at (600 - 276) / 2 = 162 and go on
    // at 300 and 438.
    double x = (row.width() - STEP * double(names.size() - 1)) / 2;
    for (const std::string& name : names)
        ex::set(view().get(name), op().visible(true).x(std::exchange(x, x + STEP)));
}

void PlayerCard::chatWith(const PlayerBrief& partner) {
    ixo.evt->post(CHANGE_CHAT_UITAB, {partner});
    closeSelf();
    // After a friend fight the town opens the friends without the chat below them.
    if (!ixo.game->checkUIExist(chat::CHAT)) ixo.chat->openPrivateChat(partner);
}

}  // namespace game::friends
