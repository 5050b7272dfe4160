/*
 * Tests the way into group battles: the wheel of places, the stage screen with its daily counters,
 * the evening opening hours, and the calls and invitations that reach the player in town. Most
 * cases move the server's clock to just before a limit and let a few seconds carry it across, so
 * an open screen has to react by itself. Counters are set on the server before a screen opens and
 * shows them.
 */
#include "app/manager/connection/CenterNotify.h"
#include "app/module/challenge/groupbattle/OnTheWalls.h"
#include "app/module/challenge/hub/Options.h"

namespace game::groupbattle {
namespace {

class GroupHub : public OnTheWalls<Play> {
protected:
    void offer(std::vector<int64_t> levels) {
        server.answerWith({{"groupbattle.get", [levels](const server::Role&) {
                                pb::RoomEnterResp resp;
                                resp.mutable_map_list()->Add(levels.begin(), levels.end());
                                return resp;
                            }}});
    }
    static bool inFront(int place) {
        // Accepts a card that has almost reached full size, so the check doesn't hang on the last
        // step of the turn.
        return node("level_" + std::to_string(place)).scaleX() > 0.99;
    }
    static bool isCalled() { return tells("groupbattle.ask_go_and_help"); }
};

TEST_F(GroupHub, TheWheelTurnsToAPlaceAndSkipsEmptyOnes) {
    enterInTheEvening(40);
    offer({2, 999, 4, 3});
    open(GROUP_BATTLE, {3});
    settle();
    EXPECT_TRUE(inFront(3));
    EXPECT_EQ(text("lab_flips"), "0/2") << "without counters nothing is left";
    // The drag leads towards a place without a stage, so the wheel has to swing back to the third.
    drag("level_3", {-440, 0});
    wait(1s);
    EXPECT_TRUE(inFront(3));

    tap("level_2");
    EXPECT_TRUE(until([] { return inFront(2); }));
    EXPECT_EQ(text("level_2.lab_lock"), "Lv.50 needed");
    tap("btn_fight");
    EXPECT_TRUE(tells("groupbattle.level_too_low"));
    tap("level_3");
    wait(1s);
    tap("btn_fight");
    EXPECT_TRUE(shows(GROUP_BATTLE_STAGE)) << "exactly her level";
}

TEST_F(GroupHub, TheWallsCloseAtTenAndARefusedHubDoesNothing) {
    enterInTheEvening();
    refuse("groupbattle.get");
    open(GROUP_BATTLE);
    tap("btn_confirm");
    tap("btn_fight");
    EXPECT_FALSE(shows(GROUP_BATTLE_STAGE));
    mend();
    back();

    // Five seconds before closing time the stage still opens; the six seconds waited next carry it
    // past ten. From then on both the open stage and the hub behind it must refuse.
    skipTo("21:59:55");
    openStage();
    ASSERT_TRUE(shows(GROUP_BATTLE_STAGE));
    wait(6s);
    tap("btn_create");
    EXPECT_TRUE(tells("groupbattle.walls_at_peace"));
    back();
    wait(4s);
    tap("btn_fight");
    EXPECT_TRUE(tells("groupbattle.walls_at_peace"));
    EXPECT_FALSE(shows(GROUP_BATTLE_STAGE));
}

TEST_F(GroupHub, TheScoreIsDoubledAtFirstAndGoneAfterFiveFights) {
    enterInTheEvening();
    const struct {
        int rewarded;
        const char *left, *score;
    } cases[] = {{1, "4/5", "30"}, {3, "2/5", "15"}, {5, "0/5", "0"}};
    for (const auto& each : cases) {
        counters().set_reward_num(each.rewarded);
        openStage();
        EXPECT_EQ(text("lab_score"), each.score);
        EXPECT_EQ(shows("img_double"), each.rewarded < 2);
        back();
        EXPECT_EQ(text("lab_rewards"), each.left);
        back();
    }
    skip(24h);
    EXPECT_EQ(counters().reward_num(), 0);
}

TEST_F(GroupHub, AnOpenStageFollowsMidnightAndANightsSleep) {
    enterInTheEvening();
    ixo.center->inGame = ixo.center->checkAutoConnect = true;
    for (const bool asleep : {true, false}) {
        counters().set_reward_num(5);
        openStage();
        EXPECT_TRUE(text("lab_score") == "0" && shows("lab_spent"));
        // The day changes in two ways: with the line cut, so that the client learns of it on
        // reconnecting, or while it is connected, when 12 seconds from 23:59:58 cross midnight.
        // Either way the spent stage must offer the doubled score again.
        if (asleep) {
            cutLine();
            skipTo("19:00");
            tap("ConnectAlert.btn_confirm");
        } else {
            skipTo("23:59:58");
        }
        wait(12s);
        EXPECT_TRUE(text("lab_score") == "30" && !shows("lab_spent")) << asleep;
        back();
        back();
    }
}

TEST_F(GroupHub, TheThirdRefusedQuickJoinOffersARoomOfHerOwn) {
    enterInTheEvening();
    openStage(2);
    refuse("groupbattle.autojoinroom");
    tap("btn_join");
    tap("btn_join");
    // Two refusals only say that no room is free; the question comes with the third. The new room
    // must keep stage 2, the one she tried to join.
    EXPECT_TRUE(tells("groupbattle.no_room_free"));
    EXPECT_FALSE(tells("groupbattle.ask_open_own_room"));
    tap("btn_join");
    tap("btn_confirm");
    EXPECT_EQ(lastAsked<pb::RoomCreateReq>("groupbattle.createroom").stage_id(), 2);
    EXPECT_TRUE(shows(GROUP_BATTLE_ROOM));
    EXPECT_FALSE(ixo.game->checkUIExist(GROUP_BATTLE_STAGE));
}

TEST_F(GroupHub, TheTownCallsHerOnceADay) {
    enterWithTeam();
    goToTown();
    skipTo("18:59:55");
    // Ends at 18:59:58, still too early; the call comes once the clock passes 19:00. Declining
    // uses it up for the day, so a second visit to the town stays quiet.
    wait(3s);
    EXPECT_FALSE(isCalled());
    EXPECT_TRUE(until(isCalled, 300));
    tap("btn_cancel");
    goToTown();
    wait(3s);
    EXPECT_FALSE(isCalled());

    skipTo("2026-05-07 22:00:01");
    wait(3s);
    EXPECT_FALSE(isCalled());

    ixo.game->openScene(challenge::PVE_MENU);
    ASSERT_TRUE(until([] { return shows("panorama") && !shows("Loading"); }));
    // Visiting the hub herself counts like a call, so the town has no reason to ask later that
    // evening.
    open(GROUP_BATTLE);
    skipTo("2026-05-08 19:00");
    wait(3s);
    goToTown();
    wait(3s);
    EXPECT_FALSE(isCalled()) << "she was there already";

    skipTo("2026-05-09 21:00");
    ASSERT_TRUE(until(isCalled, 300));
    tap("btn_confirm");
    EXPECT_TRUE(until([] { return shows(GROUP_BATTLE); }));
}

TEST_F(GroupHub, AnInvitationLeadsThroughTheTownIntoTheRoomAsItIsByThen) {
    enterInTheEvening();
    // Marks the daily call as shown, so that its question doesn't get in the way of the
    // invitations.
    record().showedDay = 6;
    goToTown();
    befriend(role(), bob.role());
    bobOpensARoom();
    bobInvitesHer();
    // Bob leaves before she accepts. The invitation must then report that the room is gone and
    // vanish from the list.
    bobAsks<pb::RoomExitResp>("groupbattle.exitroom");
    tap("cell_1.btn_accept");
    EXPECT_TRUE(tells("groupbattle.room_gone"));
    EXPECT_TRUE(record().inviters.empty());

    bobOpensARoom();
    bobInvitesHer();
    tap("cell_1.btn_reject");
    EXPECT_TRUE(says("Nobody is calling"));
    bobInvitesHer();
    delay("groupbattle.joinRoom", 1s);
    tap("cell_1.btn_accept");
    ASSERT_TRUE(until([] { return record().roomInfo.has_value(); }));
    ASSERT_FALSE(shows(GROUP_BATTLE_ROOM));
    // Cleo enters after the room's data has arrived but before its screen is open. The screen must
    // show her as well, not the room as it was when the invitation was accepted.
    room().admit(server.addPlayer("Cleo", 30));
    ASSERT_TRUE(until([] { return shows(GROUP_BATTLE_ROOM); }));
    EXPECT_EQ(text("seat_1.lab_name"), "Bob");
    EXPECT_EQ(text("seat_3.lab_name"), "Cleo");
}

TEST_F(GroupHub, AMadeUpFriendCallsForHelp) {
    enterInTheEvening();
    befriend(role(), server.addPlayer("Cleo", 30));
    // Nothing in the test makes Cleo act: moving the clock past 19:20 is enough for her invitation
    // to arrive.
    skipTo("19:20:01");
    ASSERT_EQ(record().inviters.size(), 1u);
    EXPECT_EQ(record().inviters[0].room.stage_id, 2);
}

}  // namespace
}  // namespace game::groupbattle
