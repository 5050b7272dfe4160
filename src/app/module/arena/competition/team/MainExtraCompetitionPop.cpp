#include "app/module/arena/competition/team/MainExtraCompetitionPop.h"

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/module/arena/competition/Pieces.h"
#include "app/module/social/chat/Options.h"
#include "app/module/social/friend/FriendRequests.h"
#include "app/services/social/RoleLookUp.h"

namespace game::competition {

using namespace engine;

namespace {

constexpr int PRIVATE_CHAT = 2;

}  // namespace

void MainExtraCompetitionPop::viewDidLoad() {
    view().click("btn_friend", [this] { addFriend(); });
    view().click("btn_chat", [this] { talk(); });
    view().click("btn_details", [this] {
        const CompetitionMember& member = arguments(MAIN_EXTRA_COMPETITION).tag;
        showRoleAttri({member.username, member.nickname});
    });
}

void MainExtraCompetitionPop::init() { showPlayer(view(), arguments(MAIN_EXTRA_COMPETITION).tag); }

void MainExtraCompetitionPop::addFriend() const {
    const std::string& name = arguments(MAIN_EXTRA_COMPETITION).tag.username;
    // An empty name would ask everybody.
    if (!name.empty() && friends::mayApplyTo(name))
        friends::applyTo(name, [] { ixo.game->showTip(ixo.text("common.request_sent")); });
}

void MainExtraCompetitionPop::talk() const {
    const CompetitionMember& member = arguments(MAIN_EXTRA_COMPETITION).tag;
    ixo.game->openUI(chat::CHAT, {.index = PRIVATE_CHAT,
                                  .username = member.username,
                                  .nickname = member.nickname,
                                  .image = member.image,
                                  .vip = member.vip});
}

}  // namespace game::competition
