#include "app/module/social/friend/FriendRequests.h"

#include "app/Registry.h"
#include "app/components/Request.h"
#include "app/extension/ui/Markup.h"
#include "app/manager/GameManager.h"
#include "proto/social.pb.h"

namespace game::friends {

namespace {

FriendManager& store() { return *ixo.friends; }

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
        if (resp.has_err()) return FriendManager::parseErr(resp.err());
        take(resp);
        if (done) done();
    });
}

void takeApplications(const pb::FriendApplyResp& resp) {
    store().addApplyInfo(FriendManager::parserFriends(resp.applys()));
    if (resp.is_all() == 1) store().addApplyInfo(store().rlist);
}

void takeAnswers(const pb::FriendAcceptResp& resp) {
    const FriendRecords players = FriendManager::parserFriends(resp.friends());
    if (resp.is_refuse() == 1) {
        store().removeFAcceptByList(players);
        if (resp.is_all() == 1) store().clearFAccept();
    } else {
        store().syncFList(players);
        if (resp.is_all() == 1) store().syncAllFlist();
    }
}

void receiveGifts(int gifts) {
    const int amount = gifts * FriendManager::GIFT;
    ixo.game->showTip(ixo.text("friend.stamina_received", amount));
    store().setGift(store().getGift() + amount);
    store().setPowPointNum(store().checkGift() ? 0 : store().getPowPointNum() - gifts);
}

void takeGifts(const pb::FriendGiftResp& resp) {
    const bool given = resp.type() == FriendManager::GIVE;
    const auto type = given ? FriendManager::GIVE : FriendManager::PICK_UP;
    if (!resp.users().empty()) {
        given ? store().setMaxGive(std::max(store().getMaxGive() - 1, 0)) : receiveGifts(1);
        store().syncGiftInfo({resp.users().begin(), resp.users().end()}, type);
    }
    if (resp.is_all() == 1) {
        given ? store().setMaxGive(0) : receiveGifts(store().getMaxShow());
        if (!given) store().setPowPointNum(0);
        store().syncAllGiftInfo(type);
    }
}

}  // namespace

void loadBlock(FriendManager::Page list, int start, Done done) {
    pb::FriendListReq req;
    req.set_start(start);
    req.set_num(BLOCK);
    req.set_page(list);
    nets.ask("get.friendlist", req, [list, done](const pb::FriendListResp& resp) {
        store().initFriendList(resp, list);
        done();
    });
}

void refreshRecommended(Done done) {
    const auto take = [](const pb::FriendRefreshResp& resp) {
        if (!resp.recmd().empty()) store().resetRList(FriendManager::parserFriends(resp.recmd()));
    };
    ask<pb::FriendRefreshResp>("refresh.friend", {}, take, std::move(done));
}

void search(const std::string& nickname, std::function<void(const FriendRecord&)> found) {
    pb::FriendApplyReq req;
    req.set_search_user(nickname);
    ask<pb::FriendApplyResp>("apply.friend", req, [found](const pb::FriendApplyResp& resp) {
        takeApplications(resp);
        if (resp.has_search()) found(FriendManager::parserFriend(resp.search()));
    });
}

bool mayApplyTo(const std::string& name, bool sameServer) {
    const TextName obstacle = store().checkFriendNum()      ? "friend.list_is_full"
                              : !sameServer                 ? "common.other_server"
                              : store().checkIsFriend(name) ? "friend.already_friends"
                              : store().checkInApply(name)  ? "friend.already_asked"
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
    if (!accept) req.set_is_refuse(1);
    ask<pb::FriendAcceptResp>("accpet.friend", req, takeAnswers, std::move(done));
}

void removeFriend(const std::string& name, Done done) {
    pb::FriendDeleteReq req;
    req.add_users(name);
    sendRequest("delete.friend", req, {}, [done](const pb::FriendDeleteResp& resp) {
        for (const std::string& gone : resp.users()) {
            store().removeInApplyByName(gone);
            tellAbout("friend.no_longer_listed", store().removeFListByName(gone));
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
    ixo.game->showTip(ixo.text(text, ex::literal(nickname)));
}

}  // namespace game::friends
