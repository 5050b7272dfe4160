/*
 * Finds players for an empty place in the competition team and asks them to join. The first pop-up
 * either shares the team in the chat or opens the second one, whose argument says whether guild
 * mates or friends are wanted. The second fetches that group page by page, turns each record into
 * a CompetitionMember and gives its row a button that ends in invite().
 */
#include "app/module/arena/competition/team/Invitations.h"

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/arena/competition/CompetitionHelpers.h"
#include "app/services/social/ChatManager.h"
#include "app/services/social/InviteLists.h"
#include "proto/competition.pb.h"
#include "proto/groupbattle.pb.h"
#include "proto/social.pb.h"

namespace game::competition {

using namespace engine;

namespace {

void invite(const CompetitionMember& player) {
    using enum CompetitionManager::JobCheck;
    // The request goes out for FREE alone. TAKEN is explained with a tip, and another result ends
    // here without a word.
    const auto job = competition().checkIsMemberJob(player.image);
    if (job == TAKEN) ixo.game->showTip(ixo.text("competition.calling_taken"));
    if (job != FREE) return;
    pb::TeamFightInviteReq req;
    req.set_username(player.username);
    sendRequest("competition.invite", req, {.refusals = {{1, "competition.player_in_team"}}},
                [](const pb::TeamFightInviteResp&) {
                    ixo.game->showTip(ixo.text("competition.invitation_sent"));
                });
}

CompetitionMember memberOf(const FriendRecord& record) {
    CompetitionMember player{briefOf(record.name, record.snap)};
    player.power = record.snap.power;
    return player;
}

/// None for nobody.
int pagesFor(int64_t total) {
    // Rounds up, so a partly filled last page counts: with 10 to a page, 20 players give 2 + 0 = 2
    // pages and 21 give 2 + 1 = 3.
    return int(total / INVITED_PER_PAGE + (total % INVITED_PER_PAGE > 0));
}

}  // namespace

void TeamApplyCompetitionPop::viewDidLoad() {
    view().click("btn_guild", [] {
        if (!ixo.user->role.group_data.groupid)
            return ixo.game->showTip(ixo.text("common.not_in_guild"));
        ixo.game->openUI(APPLY_FRIEND_COMPETITION, {InviteOptions::GUILD_MATES});
    });
    view().click("btn_friends",
                 [] { ixo.game->openUI(APPLY_FRIEND_COMPETITION, {InviteOptions::FRIENDS}); });
    view().click("btn_share", [] {
        const CompetitionTeam& team = competition().team;
        // The team keeps its id as text but the chat link wants a number; text that doesn't start
        // with digits would become 0.
        ixo.chat->share(
            {.tp = ChatLink::TEAM, .id = std::atoll(team.id.c_str()), .name = team.name});
    });
}

// ---- The players

void ApplyFriendCompetitionPop::viewDidLoad() {
    list_ = &common::pagedListIn<CompetitionMember>(
        view().get("list"), {.layout = "View/Pvp2UI/MainApplyListCell.csb",
                             .empty = ixo.text("competition.nobody_to_invite")});
    list_->fill = [](View& row, const CompetitionMember& player, int) {
        showPlayer(row, player);
        write(row, "btn_accept", ixo.text("competition.invite_player"));
        row.get("btn_refuse").setVisible(false);
        // The handler keeps its own copy of the player, because the reference is good just for
        // this call.
        row.click("btn_accept", [player] { invite(player); });
    };
    list_->keepsPages = false;
    list_->turnWith(view(), view().get("pager"));
    list_->fetch = [this](int page, auto deliver) {
        // Both sources answer through this callback with one page of players and the total of
        // players, while the list wants the number of pages.
        const InvitePage show = [deliver](const FriendRecords& players, int64_t total) {
            std::vector<CompetitionMember> members;
            for (const FriendRecord& player : players) members.push_back(memberOf(player));
            deliver(std::move(members), pagesFor(total));
        };
        if (arguments(APPLY_FRIEND_COMPETITION).tp == InviteOptions::GUILD_MATES)
            return fetchGuildMates(page, {}, show);
        pb::FriendListReq req;
        req.set_start(1);
        fetchFriends(page, req, show);
    };
}

}  // namespace game::competition
