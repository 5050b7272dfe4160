/*
 * Plays the room before a group battle from both sides: as its owner, as a guest, and as one who
 * is thrown out or loses the line. Her moves are taps whose requests are counted or read back,
 * while Bob's requests and direct changes to the server's room reach her screen as updates.
 * Several tests make the two sides differ on purpose, to show which of them refuses a step. The
 * fixture enters in the evening, so a start fails for the hour only where a test moves the clock.
 */
#include "app/components/figures/Character.h"
#include "app/config/text/FormatText.h"
#include "app/config/text/TextNames.h"
#include "app/module/challenge/groupbattle/Chat.h"
#include "app/module/challenge/groupbattle/OnTheWalls.h"
#include "engine/debug/Fingers.h"
#include "engine/text/Label.h"
#include "net/Protocols.h"
#include "proto/social.pb.h"
#include "server/game/guild/Guilds.h"

namespace game::groupbattle {
namespace {

namespace fingers = engine::fingers;

class Room : public OnTheWalls<Play> {
protected:
    Room() { enterInTheEvening(); }

    /// Pushes the room as the server has it, but for a change.
    void pushRoom(const std::function<void(pb::GroupBattleRoom&)>& change) {
        pb::RoomUpdateNotify notify;
        *notify.mutable_room() = room().describe();
        // The change is made to the message alone. The server's room stays as it was, and only her
        // client sees the oddity.
        change(*notify.mutable_room());
        push("groupbattle.update", notify);
    }
    // An empty stand still has its Character as first child, with id 0 in its data. The cast to a
    // reference throws if that child is something else.
    static bool isTaken(int stand) {
        const engine::Node& feet = node("pos_" + std::to_string(stand) + ".stand");
        return dynamic_cast<const Character&>(*feet.children().front()).data().id != 0;
    }
};

TEST_F(Room, AnOwnerCanNeitherStartWithoutHerGuestsNorLeaveThem) {
    openRoom();
    // The setting went out when openRoom tapped check_private.
    EXPECT_EQ(lastAsked<pb::RoomSettingReq>("groupbattle.setting").settings().anti_auto_join(), 1);
    bobJoins();
    EXPECT_TRUE(shows("seat_1.img_owner") && shows("seat_2.img_waiting"));
    EXPECT_FALSE(shows("btn_ready") || shows("seat_1.btn_kick"));
    tap("btn_start");
    EXPECT_TRUE(tells("groupbattle.not_all_ready"));
    // The exit button and back are both refused while a guest is there, each with its own words.
    tap("btn_exit");
    EXPECT_TRUE(tells("groupbattle.owner_cannot_leave"));
    back();
    EXPECT_TRUE(tells("groupbattle.owner_cannot_close") && shows(GROUP_BATTLE_ROOM));

    bobTogglesReady();
    EXPECT_TRUE(shows("seat_2.img_ready"));
    EXPECT_EQ(text("seat_2.lab_name"), "Bob") << "his look came only once";
    // The question is open when Bob takes his readiness back. Confirming checks once more on the
    // client, so no start request goes out.
    tap("btn_start");
    bobTogglesReady();
    tap("btn_confirm");
    EXPECT_TRUE(tells("groupbattle.no_longer_all_ready"));
    EXPECT_EQ(timesAsked("groupbattle.start"), 0);

    tap("seat_2.btn_kick");
    EXPECT_TRUE(shows("seat_2.btn_friend"));
    // With Bob gone nobody is unready, so the start asks its question again. The first back closes
    // that question, the second gives up the room, and the server then has none for her.
    tap("btn_start");
    back();
    EXPECT_TRUE(shows(GROUP_BATTLE_ROOM)) << "only the question is closed";
    back();
    EXPECT_TRUE(shows(GROUP_BATTLE));
    EXPECT_EQ(server::GroupRoom::of(role()), nullptr);
}

TEST_F(Room, ARefusedStartLeavesTheOwnerHerRoom) {
    openRoom();
    bobJoins();
    bobTogglesReady();
    tap("btn_start");
    // Changed on the server without a push, so her client still counts him as ready and sends the
    // start. The refusal therefore comes from the server.
    room().member(bob.role().username())->ready = false;  // his update is still on its way
    tap("btn_confirm");
    EXPECT_TRUE(says("Not everybody is ready."));
    tap("Message.btn_confirm");

    room().member(bob.role().username())->ready = true;
    // Everybody is ready again, so the hour is the only reason left for a refusal.
    skipTo("22:00");
    tap("btn_start");
    tap("btn_confirm");
    EXPECT_TRUE(says("The walls are quiet at this hour."));
    tap("Message.btn_confirm");
    EXPECT_TRUE(shows(GROUP_BATTLE_ROOM));
}

TEST_F(Room, AGuestGetsReadyAndInheritsTheRoom) {
    joinBob();
    EXPECT_FALSE(shows("btn_start") || shows("check_private") || shows("btn_friend"));
    tap("btn_ready");
    // Once she is ready, the button offers to take it back.
    EXPECT_EQ(text("lab_ready"), ixo.text("groupbattle.not_ready_button"));
    // Placing the figures is the owner's business, so a guest's drag sends nothing.
    fingers::drag("pos_1.bg", "pos_5.bg");
    settle();
    EXPECT_EQ(timesAsked("groupbattle.zhenxing"), 0);

    // When the owner leaves, the room passes to her: she gets the start button and the first seat.
    bobAsks<pb::RoomExitResp>("groupbattle.exitroom");
    EXPECT_TRUE(shows("btn_start"));
    EXPECT_EQ(text("seat_1.lab_name"), player().nickname);
}

TEST_F(Room, RemovalOrARefusalClosesIt) {
    joinBob();
    pb::RoomKickReq kick;
    kick.set_uid(role().username());
    bobAsks<pb::RoomKickResp>("groupbattle.kick", kick);
    wait(0.5s);
    EXPECT_TRUE(tells("groupbattle.thrown_out"));
    EXPECT_FALSE(shows(GROUP_BATTLE_ROOM));

    // The kick left Bob's room standing, so she can join it a second time.
    tap("btn_fight");
    tap("btn_join");
    // A refused request, here a line of chat, closes the room on her side without an exit request
    // of its own.
    refuse("groupbattle.chat");
    tap("line_1");
    EXPECT_TRUE(tells("groupbattle.room_refuses"));
    EXPECT_FALSE(shows(GROUP_BATTLE_ROOM));
    EXPECT_EQ(timesAsked("groupbattle.exitroom"), 0);
}

TEST_F(Room, ADragSwapsAndEndsWhenTheDraggedPlayerLeaves) {
    openRoom();
    bobJoins();
    wait(1s);
    // This ends away from the stands, so the figure goes back and no request is sent.
    drag("pos_1.bg", {0, -200});
    EXPECT_EQ(timesAsked("groupbattle.zhenxing"), 0);
    drag("pos_1.bg", "pos_2.bg");
    const auto sent = lastAsked<pb::RoomZhenxingReq>("groupbattle.zhenxing").zhenxing_list();
    // Both figures that change places are sent, Bob's first. She now stands on 2 and he on 1.
    ASSERT_EQ(sent.size(), 2);
    EXPECT_EQ(sent[0].uid(), bob.role().username());
    EXPECT_EQ(room().member(role().username())->pos, 2);

    // This picks up Bob, who has stood on 1 since the swap. His stand is empty while he hangs on
    // the finger.
    fingers::press("pos_1.bg");
    fingers::move("pos_7.bg");
    EXPECT_FALSE(isTaken(1));
    // Two updates arrive in the middle of the drag. They have to be drawn, with Cleo on stand 3,
    // without dropping the figure in hand.
    bobTogglesReady();
    room().admit(server.addPlayer("Cleo", 30));
    frames(10);
    EXPECT_TRUE(shows("dragged") && isTaken(3));
    // The dragged player himself leaves, which ends the drag. Letting go over 7 then sends no
    // second request and puts nobody there.
    bobAsks<pb::RoomExitResp>("groupbattle.exitroom");
    fingers::release();
    settle();
    EXPECT_EQ(timesAsked("groupbattle.zhenxing"), 1);
    EXPECT_TRUE(isTaken(2));
    EXPECT_FALSE(isTaken(1) || isTaken(7) || shows("dragged"));
}

TEST_F(Room, WhateverACallingSaysFitsItsButton) {
    for (int calling = 0; calling < 6; ++calling) {
        std::vector<Chat::Line> lines;
        // Five lines for each of six callings make thirty texts. EXPECT goes on after a failure,
        // so one run names each text that is too tall.
        for (int i = 1; i <= 5; ++i)
            lines.push_back({formatText("groupbattle.calling_{1}_says_{2}", calling, i), 1});
        Chat strip({});
        strip.setChats(lines);
        for (const engine::NodePtr& button : strip.get("list").children()) {
            const auto& words = button->get<engine::Label>("txt_msg");
            EXPECT_LE(words.height(), button->height()) << words.text();
        }
    }
}

TEST_F(Room, OddPushesLeaveItUsable) {
    openRoom();
    pushRoom([](pb::GroupBattleRoom& odd) {
        odd.set_stage_id(999);
        // One update mixes stage 999 with strangers at 0, 99 and 4. After it come words from
        // position 8, where this test has put nobody, and a battle frame without units.
        for (const int pos : {0, 99, 4}) {
            pb::GroupBattleRoom::Player& stranger = *odd.add_player_list();
            stranger.set_uid("stranger" + std::to_string(pos));
            stranger.set_pos(pos);
        }
    });
    pb::RoomUpdateNotify words;
    words.mutable_msg()->set_msg(textId(*ixo.data, "groupbattle.says_hello"));
    words.mutable_msg()->set_pos(8);
    push("groupbattle.update", words);
    pb::P2pBattleUpdateNotify withoutUnits;
    withoutUnits.mutable_frame();
    push("groupbattle.p2pupdate", withoutUnits);

    // What counts is that the room still works: her own line has to appear in the bubble at her
    // stand.
    tap("line_5");
    picture("bubble");
    EXPECT_EQ(text("pos_1.txt_msg"), ixo.text("groupbattle.says_wake_me"));
}

TEST_F(Room, FriendsComePageByPageAndMadeUpOnesAccept) {
    openRoom();
    tap("seat_2.btn_friend");
    EXPECT_EQ(text("pager.page"), "1/1") << "nobody is there";
    back();

    for (size_t i = 0; i < 20; ++i) befriend(role(), *server.population()[i]);
    befriend(role(), server.addPlayer("Toddler", 21));
    tap("seat_2.btn_friend");
    // Twenty-one friends at ten a page make three pages, so the second page asks from 10 on.
    EXPECT_EQ(text("pager.page"), "1/3");
    tap("pager.next");
    EXPECT_EQ(lastAsked<pb::FriendListReq>("get.friendlist").start(), 10);
    EXPECT_EQ(text("pager.page"), "2/3");

    // A refused invitation leaves the button at "Invite", so that she can try again once the
    // server answers.
    refuse("groupbattle.invite");
    tap("cell_1.btn_invite");
    tap("btn_confirm");
    EXPECT_EQ(text("cell_1.lab_invite"), "Invite");
    mend();
    tap("cell_1.btn_invite");
    EXPECT_EQ(text("cell_1.lab_invite"), "Invited");
    // Read before the list closes, since the cell goes with it.
    const std::string guest = text("cell_1.lab_name");
    back();
    // The invited player is one of the server's own population, who comes after a while without a
    // client and is ready at once.
    EXPECT_TRUE(until([] { return shows("seat_2.img_ready"); }));
    EXPECT_EQ(text("seat_2.lab_name"), guest);
}

TEST_F(Room, GuildMembersAreListedOnlyForAMember) {
    openRoom();
    tap("seat_2.btn_guild");
    // Without a guild there is nobody to list, so the server isn't even asked.
    EXPECT_EQ(timesAsked("groupbattle.getgroupplayer"), 0);
    back();

    server::Guild& guild = server::foundGuild(bob.role(), "Wallflowers", 1);
    server::admit(guild, role());
    // The guild was joined on the server, so the client's copy of its id is set here by hand.
    player().group_data.groupid = role().data().group_data().groupid();
    bobJoins();
    tap("seat_3.btn_guild");
    EXPECT_EQ(text("cell_1.lab_name"), "Bob");
    // Bob already sits in the room and counts as invited. Once he has left, the same button sends
    // him an invitation, the last push his session got.
    EXPECT_EQ(text("cell_1.lab_invite"), "Invited");
    bobAsks<pb::RoomExitResp>("groupbattle.exitroom");
    tap("cell_1.btn_invite");
    EXPECT_STREQ(bob.pushes.back().protocol->keyword, "groupbattle.inviteNodify");
}

TEST_F(Room, StrangersFillAnOpenRoomAndMakeWayForARealPlayer) {
    openStage();
    // Not openRoom, which would close the room to strangers. Here they take the free seats, and
    // Bob then gets the third from one of them.
    tap("btn_create");
    ASSERT_TRUE(until([] { return shows("seat_3.img_ready"); }));
    bobJoins();
    EXPECT_EQ(text("seat_3.lab_name"), "Bob");
}

TEST_F(Room, HerSeatOutlastsALostLineButNotALongOne) {
    joinBob();
    tap("btn_ready");
    cutLine();
    // A request on the dead line is what brings up the alert to reconnect.
    tap("line_1");
    tap("ConnectAlert.btn_confirm");
    // She has kept her seat but not her readiness: the button offers it again, as before her first
    // tap.
    ASSERT_TRUE(until([&] { return text("lab_ready") == ixo.text("groupbattle.ready_button"); }));
    EXPECT_TRUE(role().online());

    server.clock.skip(50);
    cutLine();
    // The server has to see her offline before the clock moves on, so that both skips fall within
    // her absence.
    ASSERT_TRUE(until([&] { return !role().online(); }));
    server.clock.skip(61);
    frames(10);
    EXPECT_TRUE(server::GroupRoom::of(role())) << "she may not know of it yet";
    server.clock.skip(30);
    tap("line_1");
    tap("ConnectAlert.btn_confirm");
    EXPECT_TRUE(until([] { return tells("groupbattle.thrown_out"); }));
}

}  // namespace
}  // namespace game::groupbattle
