#include "app/module/arena/competition/team/Invitations.h"

#include "app/Registry.h"
#include "app/components/requests/Request.h"
#include "app/manager/GameManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/parse/Take.h"
#include "app/module/arena/competition/CompetitionHelpers.h"
#include "app/module/common/controls/Bright.h"
#include "app/services/social/ChatManager.h"
#include "app/services/social/FriendManager.h"
#include "proto/competition.pb.h"
#include "proto/groupbattle.pb.h"
#include "proto/social.pb.h"

namespace game::competition {

using namespace engine;

namespace {

constexpr int PAGE = 10;

void invite(const CompetitionMember& player) {
    using enum CompetitionManager::JobCheck;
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

CompetitionMember playerOf(const FriendRecord& record) {
    CompetitionMember player{briefOf(record.name, record.snap)};
    player.power = record.snap.power;
    return player;
}

CompetitionMember playerOf(const pb::GroupMemberListResp::Member& mate) {
    CompetitionMember player;
    TAKE(player, mate, username, nickname, vip, image, level, evolve, power);
    return player;
}

}  // namespace

void TeamApplyCompetitionPop::viewDidLoad() {
    view().click("btn_guild", [] {
        if (!ixo.user->role.group_data.groupid)
            return ixo.game->showTip(ixo.text("common.not_in_guild"));
        ixo.game->openUI(APPLY_FRIEND_COMPETITION, {InviteOptions::GUILD_MATES});
    });
    common::brightWhile(view().get("btn_guild"),
                        [] { return ixo.user->role.group_data.groupid != 0; });
    view().click("btn_friends",
                 [] { ixo.game->openUI(APPLY_FRIEND_COMPETITION, {InviteOptions::FRIENDS}); });
    view().click("btn_share", [] {
        const CompetitionTeam& team = competition().team;
        ixo.chat->share(
            {.tp = ChatLink::TEAM, .id = std::atoll(team.id.c_str()), .name = team.name});
    });
}

// ---- The players

void ApplyFriendCompetitionPop::viewDidLoad() {
    PagedScreen::viewDidLoad();
    list_ = &common::listIn<CompetitionMember>(view().get("list"),
                                               {.layout = "View/Pvp2UI/MainApplyListCell.csb",
                                                .empty = ixo.text("competition.nobody_to_invite")});
    list_->fill = [](View& row, const CompetitionMember& player, int) {
        showPlayer(row, player);
        write(row, "btn_accept", ixo.text("competition.invite_player"));
        row.get("btn_refuse").setVisible(false);
        row.click("btn_accept", [player] { invite(player); });
    };
}

void ApplyFriendCompetitionPop::init() {
    showPage(1, 1);
    load(1);
}

void ApplyFriendCompetitionPop::load(int page) {
    arguments(APPLY_FRIEND_COMPETITION).tp == InviteOptions::GUILD_MATES ? loadGuildMates(page)
                                                                         : loadFriends(page);
}

void ApplyFriendCompetitionPop::loadFriends(int page) {
    pb::FriendListReq req;
    req.set_page(FriendManager::FRIENDS);
    req.set_start((page - 1) * PAGE + 1);
    req.set_num(PAGE);
    nets.ask("get.friendlist", req, [self = shared(this), page](const pb::FriendListResp& resp) {
        std::vector<CompetitionMember> players;
        for (const pb::Friend& entry : resp.friend_list().friend_())
            players.push_back(playerOf(FriendManager::parserFriend(entry)));
        self->show(page, resp.total(), std::move(players));
    });
}

void ApplyFriendCompetitionPop::loadGuildMates(int page) {
    pb::GroupMemberListReq req;
    req.set_start((page - 1) * PAGE);
    req.set_num(PAGE);
    nets.ask("groupbattle.getgroupplayer", req,
             [self = shared(this), page](const pb::GroupMemberListResp& resp) {
                 std::vector<CompetitionMember> players;
                 for (const auto& mate : resp.list()) players.push_back(playerOf(mate));
                 self->show(page, resp.total(), std::move(players));
             });
}

void ApplyFriendCompetitionPop::show(int page, int64_t total,
                                     std::vector<CompetitionMember> players) {
    showPage(page, total / PAGE + (total % PAGE > 0));
    list_->show(std::move(players));
}

}  // namespace game::competition
