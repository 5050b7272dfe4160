/*
 * Offers actions on one other member, who is handed over as the pop-up's argument. Nothing is
 * stored here: drawing and each button read that argument anew, so they all act on the member the
 * pop-up was opened with.
 */
#include "app/module/arena/competition/team/MainExtraCompetitionPop.h"

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/module/arena/competition/CompetitionHelpers.h"
#include "app/module/social/friend/FriendRequests.h"
#include "app/services/social/ChatManager.h"
#include "app/services/social/RoleLookUp.h"

namespace game::competition {

using namespace engine;

void MainExtraCompetitionPop::viewDidLoad() {
    view().click("btn_friend", [this] { addFriend(); });
    view().click("btn_chat", [this] { talk(); });
    view().click("btn_details", [this] {
        const CompetitionMember& member = arguments(MAIN_EXTRA_COMPETITION).tag;
        showRoleAttri({member.username, member.nickname});
    });
}

void MainExtraCompetitionPop::init() { showPlayer(view(), arguments(MAIN_EXTRA_COMPETITION).tag); }

// The tip is shown from the callback of the request, not at the touch. When mayApplyTo() says no,
// nothing is sent from here.
void MainExtraCompetitionPop::addFriend() const {
    const std::string& name = arguments(MAIN_EXTRA_COMPETITION).tag.username;
    // An empty name would ask everybody.
    if (!name.empty() && friends::mayApplyTo(name))
        friends::applyTo(name, [] { ixo.game->showTip(ixo.text("common.request_sent")); });
}

void MainExtraCompetitionPop::talk() const {
    ixo.chat->openPrivateChat(arguments(MAIN_EXTRA_COMPETITION).tag);
}

}  // namespace game::competition
