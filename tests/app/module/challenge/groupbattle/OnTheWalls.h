/*
 * Sets the stage for the group battle's tests and pictures: she plays through taps on the screen,
 * while Bob is a second session on the same server and acts by bare requests. A room comes either
 * from her, with openRoom and then bobJoins, or from him, with joinBob. finishWithBob plays a
 * whole fight on the server, and openResult then shows how that room's fight ended, so the two
 * belong in this order.
 */
#pragma once

#include "app/config/challenge/GroupBattleRules.h"
#include "app/manager/LayerManager.h"
#include "app/model/RoleData.h"
#include "app/module/battle/Fights.h"
#include "app/module/challenge/groupbattle/Options.h"
#include "proto/server_groupbattle.pb.h"
#include "server/game/challenge/GroupRoom.h"
#include "tests/app/OtherPlayers.h"

namespace game::groupbattle {

/// Ann on an evening, and Bob, who plays without a client.
template <class Base>
class OnTheWalls : public battle::WithTeam<Base> {
protected:
    // Bob is level 45 whatever level she gets. The clock goes to 19:01 because a start is refused
    // at a quiet hour such as 22:00.
    void enterInTheEvening(int level = 45) {
        this->enterWithTeam(level);
        this->skipTo("19:01");
        bob.play(this->server.addPlayer("Bob", 45));
    }
    static GroupBattleData& record() { return ixo.user->groupbattle; }
    pb::GroupBattleCounters& counters() {
        return *this->role().template state<saved::GroupBattles>().mutable_today();
    }
    // Only while she is in a room: of() gives null for a role without one, and this dereferences
    // it.
    server::GroupRoom& room() { return *server::GroupRoom::of(this->role()); }

    void openStage(int64_t level = 1) {
        this->open(GROUP_BATTLE, {level});
        this->settle();
        this->tap("btn_fight");
    }
    /// Of her own, and closed to strangers.
    void openRoom(int64_t level = 1) {
        openStage(level);
        this->tap("btn_create");
        this->tap("check_private");
    }

    // The caller names the Response, as it can't be deduced. The request may be left out, as for
    // ready or exitroom.
    template <class Response, class... Request>
    Response bobAsks(const char* keyword, const Request&... request) {
        return server::askAs<Response>(bob, keyword, request...);
    }
    void bobJoins() {
        pb::RoomJoinReq req;
        // The guid comes from her client's record, so she has to be in a room before Bob can
        // follow.
        req.set_room_guid(record().roomInfo->guid);
        bobAsks<pb::RoomJoinResp>("groupbattle.joinRoom", req);
    }
    void bobTogglesReady() { bobAsks<pb::RoomReadyResp>("groupbattle.ready"); }
    void bobOpensARoom(int64_t level = 1) {
        pb::RoomCreateReq req;
        req.set_stage_id(level);
        bobAsks<pb::RoomCreateResp>("groupbattle.createroom", req);
    }
    void bobInvitesHer() {
        pb::RoomInviteReq req;
        req.set_uid(this->role().username());
        req.set_type(GroupBattleInvitation::FRIEND);
        bobAsks<pb::RoomInviteResp>("groupbattle.invite", req);
    }
    void joinBob() {
        // His room has to stand before she opens the stage, and both take level 1 by default, so
        // that btn_join leads to him.
        bobOpensARoom();
        openStage();
        this->tap("btn_join");
    }

    /// The server fights it out with Bob behind her back; then she comes to the result.
    void finishWithBob() {
        openRoom();
        bobJoins();
        ixo.layers->clearAll();
        room().start();
        room().setLoaded(this->role().username());
        room().setLoaded(bob.role().username());
        // A failed ASSERT leaves only this helper; the calling test or shot goes on after it.
        ASSERT_TRUE(
            this->until([&] { return room().phase() == server::GroupRoom::Phase::OVER; }, 7000));
    }
    void openResult() {
        ixo.game->loadUI(GROUP_BATTLE_RESULT, {room().isWon()});
        this->wait(2s);
        // The reward lies over the result only in some cases, and an unconditional back would
        // otherwise close the result itself.
        if (Base::shows("ShowReward")) this->back();
        this->wait(1s);
    }
    void bobTurns(int card) {
        pb::P2pRewardReq req;
        req.set_idx(card);
        bobAsks<pb::P2pRewardResp>("groupbattle.getreward", req);
    }

    server::Session bob{this->server};
};

}  // namespace game::groupbattle
