/*
 * Sends the friend requests and writes their replies into `ixo.friends`. Most go through `ask`,
 * which sorts out errors, lets one of the take functions update the store and only then calls
 * `done`, so a screen that redraws there sees the new state. The name `EVERYBODY` turns a request
 * for one player into one for the whole list, and the take functions then change the list as a
 * whole.
 */
#include "app/module/social/friend/FriendRequests.h"

#include "app/Registry.h"
#include "app/extension/ui/Markup.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "proto/social.pb.h"

namespace game::friends {

namespace {

// A request for everybody carries the flag and no names; any other carries exactly one name.
template <class Request>
Request about(const std::string& name) {
    Request req;
    req.set_is_all(name == EVERYBODY);
    if (name != EVERYBODY) req.add_users(name);
    return req;
}

template <class Response>
void ask(std::string_view keyword, RequestMessage req, std::function<void(const Response&)> take,
         Done done = {}) {
    sendRequest(keyword, req, {}, [take, done](const Response& resp) {
        // After an error neither `take` nor `done` runs, so the store stays as it was and the
        // caller is not told.
        if (resp.has_err()) return FriendManager::parseErr(resp.err());
        take(resp);
        if (done) done();
    });
}

void takeApplications(const pb::FriendApplyResp& resp) {
    ixo.friends->addApplyInfo(FriendManager::parserFriends(resp.applys()));
    // After an application to everybody, the whole recommended list counts as asked.
    if (resp.is_all() == 1) ixo.friends->addApplyInfo(ixo.friends->rlist);
}

// The reply itself says whether it refuses or accepts. Players named in it are handled first; with
// `is_all` the rest of the applicants follow.
void takeAnswers(const pb::FriendAcceptResp& resp) {
    const FriendRecords players = FriendManager::parserFriends(resp.friends());
    if (resp.is_refuse() == 1) {
        ixo.friends->removeFAcceptByList(players);
        if (resp.is_all() == 1) ixo.friends->clearFAccept();
    } else {
        ixo.friends->syncFList(players);
        if (resp.is_all() == 1) ixo.friends->syncAllFlist();
    }
}

void receiveGifts(int gifts) {
    const int amount = gifts * FRIEND_GIFT;
    ixo.game->showTip(ixo.text("friend.stamina_received", amount));
    ixo.friends->setGift(ixo.friends->getGift() + amount);
    // Asked after `setGift`, so that the new sum counts. Once the limit is reached no further gift
    // can be picked up, and the count drops to 0; otherwise it falls by the gifts just taken.
    ixo.friends->setPowPointNum(ixo.friends->checkGift() ? 0
                                                         : ixo.friends->getPowPointNum() - gifts);
}

void takeGifts(const pb::FriendGiftResp& resp) {
    const bool given = resp.type() == FriendManager::GIVE;
    const auto type = given ? FriendManager::GIVE : FriendManager::PICK_UP;
    if (!resp.users().empty()) {
        // Giving to one friend uses up one of the remaining gifts, but never goes below 0.
        given ? ixo.friends->setMaxGive(std::max(ixo.friends->getMaxGive() - 1, 0))
              : receiveGifts(1);
        ixo.friends->syncGiftInfo({resp.users().begin(), resp.users().end()}, type);
    }
    if (resp.is_all() == 1) {
        // Both values are read before `receiveGifts`, which lowers the count they are compared
        // with. If 3 can be taken and 5 wait, `someLeft` is true: 3 are credited, the count
        // becomes 0 and the list is renewed.
        const int taken = ixo.friends->getMaxShow();
        const bool someLeft = !given && taken < ixo.friends->getPowPointNum();
        given ? ixo.friends->setMaxGive(0) : receiveGifts(taken);
        if (!given) ixo.friends->setPowPointNum(0);
        // Whose gifts stay for another day, only the server knows.
        someLeft ? ixo.friends->renew() : ixo.friends->syncAllGiftInfo(type);
    }
}

}  // namespace

// `start` counts from 1, so the second block begins at `BLOCK` + 1. `done` is called without a
// check and must not be empty.
void loadBlock(FriendManager::Page list, int start, Done done) {
    pb::FriendListReq req;
    req.set_start(start);
    req.set_num(FriendManager::BLOCK);
    req.set_page(list);
    nets.ask("get.friendlist", req, [list, done](const pb::FriendListResp& resp) {
        ixo.friends->initFriendList(resp, list);
        done();
    });
}

void refreshRecommended(Done done) {
    const auto take = [](const pb::FriendRefreshResp& resp) {
        // An empty answer keeps the former recommendations; `done` still runs.
        if (!resp.recmd().empty())
            ixo.friends->resetRList(FriendManager::parserFriends(resp.recmd()));
    };
    ask<pb::FriendRefreshResp>("refresh.friend", {}, take, std::move(done));
}

// A search uses the same request as an application, so its reply may carry applications too and
// these are stored first. `found` is not called when nobody matches.
void search(const std::string& nickname, std::function<void(const FriendRecord&)> found) {
    pb::FriendApplyReq req;
    req.set_search_user(nickname);
    ask<pb::FriendApplyResp>("apply.friend", req, [found](const pb::FriendApplyResp& resp) {
        takeApplications(resp);
        if (resp.has_search()) found(FriendManager::parserFriend(resp.search()));
    });
}

// The first obstacle in this order is the one told: with a full list, even a player who is already
// a friend gets the message about the full list. An empty `TextName` means that there is none.
bool mayApplyTo(const std::string& name, bool sameServer) {
    const TextName obstacle = ixo.friends->checkFriendNum()      ? "friend.list_is_full"
                              : !sameServer                      ? "common.other_server"
                              : ixo.friends->checkIsFriend(name) ? "friend.already_friends"
                              : ixo.friends->checkInApply(name)  ? "friend.already_asked"
                                                                 : TextName();
    if (obstacle) ixo.game->showTip(ixo.text(obstacle));
    return !obstacle;
}

void applyTo(const std::string& name, Done done) {
    ask<pb::FriendApplyResp>("apply.friend", about<pb::FriendApplyReq>(name), takeApplications,
                             std::move(done));
}

void answerApplication(const std::string& name, bool accept, Done done) {
    auto req = about<pb::FriendAcceptReq>(name);
    // Accepting is the default and leaves the field unset.
    if (!accept) req.set_is_refuse(1);
    ask<pb::FriendAcceptResp>("accpet.friend", req, takeAnswers, std::move(done));
}

void removeFriend(const std::string& name, Done done) {
    pb::FriendDeleteReq req;
    req.add_users(name);
    sendRequest("delete.friend", req, {}, [done](const pb::FriendDeleteResp& resp) {
        for (const std::string& gone : resp.users()) {
            // Forgets the application as well; otherwise `mayApplyTo` would still say that this
            // player was already asked.
            ixo.friends->removeInApplyByName(gone);
            // Removing the friend yields the nickname for the tip, which could not be looked up
            // afterwards.
            tellAbout("friend.no_longer_listed", ixo.friends->removeFListByName(gone));
        }
        done();
    });
}

void sendGift(const std::string& name, FriendManager::GiftAction type, Done done) {
    auto req = about<pb::FriendGiftReq>(name);
    req.set_type(type);
    ask<pb::FriendGiftResp>("gift.friend", req, takeGifts, std::move(done));
}

void tellAbout(TextName text, const std::string& nickname) {
    // A nickname is free text, so it goes in as a literal and is not read as markup.
    ixo.game->showTip(ixo.text(text, ex::literal(nickname)));
}

}  // namespace game::friends
