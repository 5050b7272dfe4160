/*
 * Sets the stage for the marriage tests and pictures: Ann plays at the real client, while the
 * others are sessions that send their requests straight to the same server. The helpers build on
 * each other. meet() brings in Bob, engage() and wed() lead Ann to marry him, and getInvited() and
 * attend() make her a guest when he marries Cora. A test calls one of these chains once, before
 * anything that uses bob or church().
 */
#pragma once

#include <list>

#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/LeaderIds.h"
#include "app/model/social/MarriageData.h"
#include "app/module/battle/Fights.h"
#include "app/module/social/marriage/MarriageHelpers.h"
#include "app/module/social/marriage/Options.h"
#include "proto/marriage.pb.h"
#include "server/game/social/Churches.h"
#include "tests/app/OtherPlayers.h"

namespace game::marriage {

constexpr int64_t RIBBON = 167100063, DAISY = 167100052, SILVER = 167100053, EVERLIGHT = 167100054;
constexpr int64_t SUGARED_HEART = 167100062, BOSS_STAGE = 50910018;

/// Ann at the client, and others who are online on the same server.
template <class Base>
class Couples : public battle::WithTeam<Base> {
protected:
    using Session = server::Session;

    /// Bob is her friend, and they could marry.
    void meet(int level = 50) {
        // Ann has to be in the game first, since addFriend() looks at her leader and befriends her
        // role.
        this->enterWithTeam(level);
        bob = &addFriend("Bob");
    }

    Session& addFriend(const std::string& nickname, bool likeAnn = false) {
        constexpr int64_t NOVICE = 10000000, OTHER_NOVICE = 10100000;
        // Compares Ann's sex with the wish. If she is female, likeAnn = false gives false and so a
        // male leader, who could marry her; true gives another woman.
        const bool female = isFemale(this->role().data().leader().id()) == likeAnn;
        Session& session = others_.emplace_back(this->server);
        session.play(
            this->server.addRole(nickname + "_0001", nickname, female ? NOVICE : OTHER_NOVICE));
        server::raise(session.role(), 50);
        befriend(this->role(), session.role());
        return session;
    }
    /// So many of the made-up players.
    void befriendMadeUp(size_t count) {
        const std::vector<server::Role*> all = this->server.population();
        // Takes them from the middle of the population. The index is unchecked, so at least count
        // players must follow the middle, and a second call would pick the same ones again.
        for (size_t i = 0; i < count; ++i) befriend(this->role(), *all[all.size() / 2 + i]);
    }

    void proposes(Session& who, const server::Role& to, int64_t ring = SILVER) {
        // The proposer needs the ring, and keeps it until the answer is yes.
        server::Trade(who.role()).give(ring);
        pb::ProPoseReq req;
        req.add_user_name(to.username());
        req.set_ringid(ring);
        server::askAs<pb::ProPoseResp>(who, "marriage.propose", req);
    }
    void answers(Session& who, const server::Role& proposer, bool yes) {
        pb::ProPoseReplyReq req;
        req.set_user_name(proposer.username());
        req.set_result(yes);
        server::askAs<pb::ProPoseReplyResp>(who, "marriage.propose.ack", req);
    }
    void agreesToStart(Session& who) {
        pb::WeddingAskReplyReq req;
        req.set_result(1);
        server::askAs<pb::WeddingAskReplyResp>(who, "marriage.start.ack", req);
    }
    void invites(Session& host, const server::Role& guest) {
        pb::WeddingInviteReq req;
        req.add_user_name(guest.username());
        server::askAs<pb::WeddingInviteResp>(host, "marriage.friend.invite", req);
    }
    void gives(Session& guest, int type) {
        // High level and plenty of diamonds, so that neither stands in the way of the gift.
        guest.role().data().mutable_vip_info()->set_vip_level(9);
        server::Trade(guest.role()).give(ITEM_DIAMOND_ID, 10'000);
        pb::WeddingSendGiftReq req;
        req.set_type(type);
        req.set_roomid(record().getCurrRoomId());
        server::askAs<pb::WeddingSendGiftResp>(guest, "marriage.gift", req);
    }
    /// A new friend, into the church that Ann is in.
    Session& addGuest(const std::string& nickname) {
        Session& guest = addFriend(nickname);
        // Puts the guest in on the server without an invitation; the frames let Ann's client hear
        // of it.
        server::admit(church(), guest.role());
        this->frames(4);
        return guest;
    }
    // Dereferences what it finds, so Ann's record must name a church that is still open.
    server::Church& church() { return *server::findChurch(this->server, record().getCurrRoomId()); }

    /// Ann accepts Bob's ring, and is in the marriage hall.
    void engage(int64_t ring = SILVER) {
        meet();
        proposes(*bob, this->role(), ring);
        // The proposal has popped up at the client by itself.
        this->tap("btn_accept");
        this->settle();
    }
    /// She agrees to begin, and is in their church.
    void wed(int64_t ring = SILVER) {
        engage(ring);
        server::askAs<pb::WeddingAskResp>(*bob, "marriage.start");
        agree();
        // A failure here ends wed() but not the test that called it.
        ASSERT_TRUE(this->until([] { return Base::shows(MARRIAGE_CHURCH); }));
    }
    void getInvited(int64_t ring = SILVER) {
        meet();
        marryBob(ring);
    }
    /// Bob marries Cora, and invites Ann.
    void marryBob(int64_t ring = SILVER) {
        // Cora is of Ann's sex, so that she and Bob can marry. They must also be friends, and the
        // wedding must have begun before he can invite anyone.
        Session& cora = addFriend("Cora", true);
        befriend(bob->role(), cora.role());
        proposes(*bob, cora.role(), ring);
        answers(cora, bob->role(), true);
        server::askAs<pb::WeddingAskResp>(*bob, "marriage.start");
        agreesToStart(cora);
        invites(*bob, this->role());
    }
    /// She is a guest in their church.
    void attend(int64_t ring = SILVER) {
        getInvited(ring);
        this->tap("btn_accept");
        this->settle();
    }

    void agree() {
        this->tap("btn_confirm");
        this->settle();
    }
    void leaveScreen(const std::string& screen) { this->tap(screen + ".btn_close"); }

    // Null until meet(), then it points into others_.
    Session* bob = nullptr;

private:
    // A list, because bob and the references from addFriend() must stay valid while more are
    // added. It is destroyed before the base and so before the server that the sessions use.
    std::list<Session> others_;
};

}  // namespace game::marriage
