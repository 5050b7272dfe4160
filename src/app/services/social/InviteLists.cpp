/*
 * Fetches one page of friends or guild mates and hands it on as friend records, without touching
 * the lists of the friend manager. Both requests get their page range in the same way, and the
 * callback runs when the reply comes.
 */
#include "app/services/social/InviteLists.h"

#include "app/model/parse/Take.h"
#include "net/Nets.h"
#include "proto/groupbattle.pb.h"
#include "proto/social.pb.h"

namespace game {

namespace {

template <class Request>
void choosePage(Request& req, int page) {
    // The caller's `start` is the base: page 3 begins at 21 when counting from 1, and at 20 when
    // counting from 0.
    req.set_start(req.start() + (page - 1) * INVITED_PER_PAGE);
    req.set_num(INVITED_PER_PAGE);
}

// A guild mate has no gift state here, so those fields keep their defaults.
FriendRecord parseGuildMate(const pb::GroupMemberListResp::Member& mate) {
    FriendRecord player{.name = mate.username(), .snap = {}, .time = {}, .login = mate.last_act()};
    TAKE(player.snap, mate, nickname, image, level, power, evolve);
    take(player.snap.vip_level, mate.vip());
    return player;
}

}  // namespace

void fetchFriends(int page, pb::FriendListReq req, const InvitePage& deliver) {
    choosePage(req, page);
    req.set_page(FriendManager::FRIENDS);
    nets.ask("get.friendlist", req, [deliver](const pb::FriendListResp& resp) {
        // Entries without a snapshot are left out, so a page may be shorter than the total
        // suggests.
        FriendRecords players;
        for (const pb::Friend& entry : resp.friend_list().friend_())
            if (entry.has_snap()) players.push_back(FriendManager::parserFriend(entry));
        deliver(std::move(players), resp.total());
    });
}

void fetchGuildMates(int page, pb::GroupMemberListReq req, const InvitePage& deliver) {
    choosePage(req, page);
    nets.ask("groupbattle.getgroupplayer", req, [deliver](const pb::GroupMemberListResp& resp) {
        deliver(parseEach(resp.list(), parseGuildMate), resp.total());
    });
}

}  // namespace game
