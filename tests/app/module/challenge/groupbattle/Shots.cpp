/*
 * Pictures of the group battle's screens in the states worth seeing: full, empty, as guest, won
 * and with no cards left. Each shot prepares the server first and opens its screen last, since a
 * screen shows what it finds on opening. The waits let movements come to rest before the picture
 * is taken.
 */
#include "app/module/challenge/groupbattle/OnTheWalls.h"
#include "server/game/roles/Snapshots.h"
#include "shots/Shot.h"

namespace game::groupbattle {
namespace {

struct Walls : OnTheWalls<Shot> {
    Walls() {
        tolerate("ring.level_");  // those behind lie under those in front
        enterInTheEvening();
    }
};

}  // namespace

SHOT_F(Walls, GroupBattle, open) {
    give(ITEM_GROUP_BATTLE_SCORE, 1280);
    counters().set_reward_num(3);
    open(GROUP_BATTLE, {3});
    wait(0.5s);
}

SHOT_F(Walls, GroupBattle, empty) {
    skipTo("22:00");
    // Set before the screen opens, as opening it is what asks groupbattle.get.
    server.answerWith(
        {{"groupbattle.get", [](const server::Role&) { return pb::RoomEnterResp(); }}});
    open(GROUP_BATTLE);
}

SHOT_F(Walls, GroupBattleStage, doubled) { openStage(3); }

SHOT_F(Walls, GroupBattleStage, last) { open(GROUP_BATTLE_STAGE, {8}); }

SHOT_F(Walls, GroupBattleRoom, alone) {
    openRoom();
    wait(1s);
}

SHOT_F(Walls, GroupBattleRoom, full) {
    openRoom(3);
    bobJoins();
    // She and Bob are two; this member of the population is the third.
    room().admit(*server.population()[20]);
    wait(1.9s);
}

SHOT_F(Walls, GroupBattleRoom, guest) {
    joinBob();
    tap("btn_ready");
    tap("line_2");
}

SHOT_F(Walls, GroupBattleInvite, friends) {
    for (size_t i = 0; i < 25; ++i) befriend(role(), *server.population()[i]);
    openRoom();
    tap("seat_2.btn_friend");
    // One invitation is sent, so that the list shows an invited friend among the others.
    tap("cell_2.btn_invite");
}

SHOT_F(Walls, GroupBattleInvite, empty) {
    openRoom();
    tap("seat_2.btn_guild");
}

SHOT_F(Walls, GroupBattleInviteList, full) {
    for (int i = 1; i <= 4; ++i) {
        // The four inviters are numbers 9, 18, 27 and 36 of the population, with types 2, 1, 2, 1
        // and stages 2, 4, 6, 8.
        const server::Role& inviter = *server.population()[size_t(i * 9)];
        pb::RoomInviteNotify notify;
        notify.set_inviter_uid(inviter.username());
        notify.set_type(1 + i % 2);
        *notify.mutable_inviter() = server::snapshotOf(inviter);
        notify.mutable_room()->set_stage_id(i * 2);
        push("groupbattle.inviteNodify", notify);
    }
    open(GROUP_BATTLE_INVITE_LIST);
}

SHOT_F(Walls, GroupBattleInviteList, empty) { open(GROUP_BATTLE_INVITE_LIST); }

SHOT_F(Walls, GroupBattleResult, cards) {
    finishWithBob();
    openResult();
    // Bob takes card 5 by request before she turns card 2, so the picture has a card of each.
    bobTurns(5);
    tap("card_2.btn_card");
    wait(3s);
}

SHOT_F(Walls, GroupBattleResult, spent) {
    counters().set_flop_num(2);
    finishWithBob();
    // Shown as lost, however the fight on the server ended.
    ixo.game->loadUI(GROUP_BATTLE_RESULT, {false});
    wait(2s);
    back();
    wait(1s);
}

}  // namespace game::groupbattle
