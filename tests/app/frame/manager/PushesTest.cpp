/*
 * Sends the client what a server would push and checks the player's records, the events posted and
 * the screens opened. Each message is written in protobuf's text format, parsed by tell and sent
 * through the server's first session, after which one turn lets the client handle it. Messages
 * within a test build on the records left by earlier ones, so their order matters. Where a handler
 * looks something up in a table, the test first puts in the rows it needs.
 */
#include <google/protobuf/text_format.h>

#include "app/config/campaign/Stage.h"
#include "app/config/heroes/growth/Stamina.h"
#include "app/config/store/CoinPurchaseRules.h"
#include "app/config/store/Recharge.h"
#include "app/config/store/VIP.h"
#include "app/events/ChallengeEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/events/SocialEvents.h"
#include "app/events/StoreEvents.h"
#include "app/events/TownEvents.h"
#include "app/extension/mvc/Screens.h"
#include "app/frame/Online.h"
#include "app/manager/ShowRewards.h"
#include "app/manager/connection/CenterPushes.h"
#include "app/model/RoleData.h"
#include "app/model/campaign/PveData.h"
#include "app/model/challenge/GroupBattleData.h"
#include "app/model/guild/GuildData.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/social/MailListData.h"
#include "app/model/social/MarriageData.h"
#include "app/model/store/RechargeData.h"
#include "app/model/town/AchievementListData.h"
#include "app/model/town/TaskListData.h"
#include "app/module/battle/Options.h"
#include "app/module/challenge/groupbattle/Options.h"
#include "app/module/common/Options.h"
#include "app/module/guild/Options.h"
#include "app/module/store/vip/Options.h"
#include "app/module/story/Options.h"
#include "proto/groupbattle.pb.h"
#include "proto/guild.pb.h"
#include "proto/heroes.pb.h"
#include "proto/mail.pb.h"
#include "proto/marriage.pb.h"
#include "proto/money.pb.h"
#include "proto/pve.pb.h"
#include "proto/task.pb.h"

using namespace game;
using testing::ElementsAre;

namespace {

// Plain controllers will do, since the tests only ask whether a screen is open. They ask by name
// through checkUIExist or by path through subForPath, so both have to agree with what is used
// below.
const Screens screens{
    {.name = common::MESSAGE, .path = "test.Message", .make = screen<Controller>},
    {.name = vip::VIP_UP, .path = "test.VipUp", .make = screen<Controller>},
    {.name = battle::BATTLE_LEVEL_UP, .path = "test.BattleLevelUp", .make = screen<Controller>},
    {.name = story::SHOW_REWARD, .path = "test.ShowReward", .make = screen<Controller>},
    {.name = guild::GUILD_ARTIFACT_RECEIVE, .path = "test.Artifact", .make = screen<Controller>},
    {.name = groupbattle::GROUP_BATTLE_INVITE_LIST,
     .path = "test.InviteList",
     .make = screen<Controller>},
    {.name = groupbattle::GROUP_BATTLE_ROOM, .path = "test.Room", .make = screen<Controller>},
};

}  // namespace

/// A player in town, and a server that has something to tell.
class Pushes : public Online {
protected:
    // Parses text as a Message, sends it under keyword and runs a turn, so the effect can be
    // checked on return. The ASSERT macros need a void function and leave only this one: after a
    // bad text the test goes on with nothing sent.
    template <class Message>
    void tell(const char* keyword, const std::string& text) {
        Message message;
        ASSERT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &message)) << text;
        ASSERT_FALSE(server.sessions.empty());
        server.sessions.front()->tell(keyword, message);
        turn();
    }

    CenterPushes pushes;
};

TEST_F(Pushes, LevelsWaitForTheResultOfAFight) {
    // The rows are found by the whole level: 13 for the first message, and 100 + 5 = 105 for the
    // one after a rebirth.
    tables.put(std::vector<StaminaRow>{{.LEVEL = 13, .TOTAL = 73}, {.LEVEL = 105, .TOTAL = 165}});
    std::vector<pb::LeaderLevelUpNotify> held;
    // While a hook is set it receives the notification instead of the records, which is why the
    // level is still 0 below.
    pushes.setLevelupHook([&](const auto& notify) { held.push_back(notify); });
    tell<pb::LeaderLevelUpNotify>("leader.lvlup.notify", "level: 13 before_level: 12 exp: 5");
    EXPECT_EQ(user.leader.level, 0);
    // ASSERT and not EXPECT, because held[0] is read further down.
    ASSERT_EQ(held.size(), 1u);

    // An empty hook restores the usual handling, and the message that was held back is then
    // applied by hand.
    pushes.setLevelupHook({});
    pushes.onLeaderLevelUpNotify(held[0]);
    EXPECT_EQ(user.leader.level, 13);
    EXPECT_EQ(user.leader.exp, 5);
    EXPECT_EQ(user.role.phypower.limit, 73);
    EXPECT_TRUE(game.checkUIExist(battle::BATTLE_LEVEL_UP));

    tell<pb::LeaderLevelUpNotify>("leader.lvlup.notify", "reincarnat_lev: 5 level: 5");
    // The level itself stops at 100, and the 5 levels above it are what showLv gives.
    EXPECT_EQ(user.leader.level, 100) << "levels past a rebirth are counted apart";
    EXPECT_EQ(user.leader.showLv(), 5);
    EXPECT_EQ(user.role.phypower.limit, 165);
}

TEST_F(Pushes, PurchasesAreThankedForAndRemembered) {
    tables.put(std::vector<RechargeRow>{{.RechargeID = 3, .Amount = 6}});
    std::vector<int64_t> told;
    events.listen(RECHARGE_NOTIFY, [&](const RechargeResult& recharge) {
        // A failed purchase carries no result and is noted as -1; otherwise the diamonds gained
        // are noted.
        told.push_back(recharge.result ? recharge.result->gets.diamond : -1);
    });
    // Code 2 is a failure: listeners hear of it, but no purchase of product 3 is remembered.
    tell<pb::RechargeNotify>("recharge.notify", "code: 2 product: 3");
    EXPECT_FALSE(user.recharge.getProduct(3));
    // num is what was gained and cur_value the balance afterwards. Sent twice, this tells of 60
    // each time and counts two purchases, yet the balance is 80 both times because it is set and
    // not added up.
    const std::string delivered = R"(code: 1 product: 3
        rsync { get_list { item { item { id: 161020009 num: 60 } cur_value: 80 } } })";
    tell<pb::RechargeNotify>("recharge.notify", delivered);
    tell<pb::RechargeNotify>("recharge.notify", delivered);
    EXPECT_THAT(told, ElementsAre(-1, 60, 60));
    EXPECT_TRUE(layers->alertLayer->subForPath("test.Message"));
    EXPECT_EQ(user.role.diamond, 80);
    EXPECT_EQ(user.recharge.getProduct(3)->total, 2);
    EXPECT_EQ(user.recharge.getRechargeTimes(), 2);
}

TEST_F(Pushes, TasksComeAndGoOn) {
    std::vector<int64_t> changed;
    events.listen(TASK_CHANGED, [&](const TaskChange& c) { changed.push_back(c.task.guid); });
    tell<pb::TaskAcceptableNotify>("task.acceptNotify", "task { ins_id: 1 id: 5 }");
    EXPECT_TRUE(user.tasks.accepts.has(1));
    // Taking on a task removes it from those on offer. Its idx counts from 1, so this target is
    // targeting[0] in the record.
    tell<pb::TaskAddNotify>("task.addNotify",
                            "task { ins_id: 1 id: 5 targeting { idx: 1 tnum: 2 } }");
    EXPECT_FALSE(user.tasks.accepts.has(1));
    // Task 9 is unknown and must be skipped without an event. For task 1 only idx 1 is valid: 0
    // lies before the first target, and 2000000000 must not make the list grow to that size.
    tell<pb::TaskProcessNotify>("task.updateNotify", R"(
        process { task_ins_id: 9 targeting { idx: 1 } }
        process { task_ins_id: 1 targeting { idx: 1 tnum: 3 is_fit: 1 } targeting { idx: 0 }
                  targeting { idx: 2000000000 } })");
    EXPECT_THAT(changed, ElementsAre(1));
    const TaskRecord& task = *user.tasks.tasks.get(1);
    ASSERT_EQ(task.targeting.size(), 1u) << "there is no such target";
    EXPECT_EQ(task.targeting[0].num, 3);
    // The only target is fit, and that completes the task.
    EXPECT_TRUE(task.is_completed);

    // This task arrives without targets. Progress on idx 2 makes room for two, and the first,
    // still empty, keeps the task from being complete.
    tell<pb::TaskAddNotify>("task.addNotify", "task { ins_id: 2 id: 6 }");
    tell<pb::TaskProcessNotify>(
        "task.updateNotify", "process { task_ins_id: 2 targeting { idx: 2 tnum: 4 is_fit: 1 } }");
    const TaskRecord& second = *user.tasks.tasks.get(2);
    ASSERT_EQ(second.targeting.size(), 2u) << "the first target may begin later";
    EXPECT_EQ(second.targeting[1].num, 4);
    EXPECT_FALSE(second.is_completed);

    // Being completed isn't enough to leave the list in progress; the achievement moves over once
    // reward_flag is set.
    tell<pb::AchvCompleteNotify>("ach.complete.notify", "achv { id: 7 type: 2 is_completed: 1 }");
    EXPECT_TRUE(user.achi.getProcessAchievement(7, AchievementType::EQUIPMENT));
    tell<pb::AchvCompleteNotify>("ach.complete.notify", "achv { id: 7 type: 2 reward_flag: 1 }");
    EXPECT_FALSE(user.achi.getProcessAchievement(7, AchievementType::EQUIPMENT));
    EXPECT_TRUE(user.achi.getCompletedAchievement(7, AchievementType::EQUIPMENT));
}

TEST_F(Pushes, ReachTheRecords) {
    // Mail 4 is named twice but counts once, so the three entries make two unread mails.
    tell<pb::MailNotify>("mail.nodify", "mail { ins_id: 4 } mail { ins_id: 4 } mail { ins_id: 5 }");
    EXPECT_EQ(user.mail.unread_mail_num, 2);
    EXPECT_TRUE(user.mail.sound);

    tell<pb::PVERelicOpenNotify>("pve.ruins.notify", "relic { id: 6 }");
    // Hearing of the same ruin again must not add a second entry.
    tell<pb::PVERelicOpenNotify>("pve.ruins.notify", "relic { id: 6 }");
    EXPECT_EQ(user.pve.ruins.size(), 1u);
    // Chapter ids count from 1, so chapter 2 is chapters[1]. Chapter 3 lies past the end and its
    // message must be dropped without touching the list.
    user.pve.chapters.resize(2);
    tell<pb::PVECampChangeNotify>("pve.change.camp", "chapter_id: 2 camp_id: 70010002");
    tell<pb::PVECampChangeNotify>("pve.change.camp", "chapter_id: 3 camp_id: 70010003");
    EXPECT_EQ(user.pve.chapters[1].campsite, 70010002);

    tell<pb::ZhenxingPowerNotify>("zhengxing.power.notify",
                                  "zhenxings { zhenxing_id: 3 power: 8 }");
    EXPECT_EQ(user.formation.pvp.power, 8);
    // The yield of the next purchase comes from both rows: 500 at a factor of 120 percent gives
    // 600.
    tables.put(std::vector<Buy_MoneyRow>{{.Times = 1, .Min = 500}});
    tables.put(std::vector<VIPRow>{{.VIPLV = 4, .BUYCOIN_FACTOR = 120}});
    tell<pb::VIPLevelUpNotify>("vip.levelup.notify",
                               "levels: 1 rsync { orun_max_times: 9 } vip_info { vip_level: 4 }");
    EXPECT_EQ(user.role.vip_level, 4);
    EXPECT_EQ(user.role.orun.max_times, 9);
    EXPECT_EQ(user.role.orun.next_orun, 600);
    // Without vip_info the level must not be read as 0, for which there is no row here; the 600
    // stays.
    tell<pb::VIPLevelUpNotify>("vip.levelup.notify", "levels: 1");
    EXPECT_EQ(user.role.orun.next_orun, 600) << "it doesn't always say the level";
    EXPECT_TRUE(game.checkUIExist(vip::VIP_UP));
    tell<pb::GroupArtifactAllotNotify>("guild.artifact.allot.notify", "artifactinfo { guid: 3 }");
    EXPECT_TRUE(user.role.group_data.getArtifact(3));
    EXPECT_TRUE(game.checkUIExist(guild::GUILD_ARTIFACT_RECEIVE));
}

TEST_F(Pushes, AGuildChangesItsMembers) {
    // The name tells the client which member the player is, and the last message of this test
    // depends on it.
    user.role.username = "ann";
    user.role.group_data = {.groupid = 5, .artifact_list = {{.guid = 3}}};
    tell<pb::GroupDataNotify>("guild.data.notify", R"(group_info { name: "Lamps"
        master { username: "mabel" } deputy { username: "otis" }
        role_list { list { username: "ann" } list { username: "grog" } } })");
    // Read again after every push below, so the handler has to change this record in place.
    const GuildSummary& guild = *user.guild.data;
    // Writes the guild as master/deputy: members, in the order of the list. An empty office leaves
    // its side of the slash blank.
    const auto members = [&] {
        std::string names = guild.master.username + "/" + guild.deputy.username + ":";
        for (const GuildMember& member : guild.role_list) names += " " + member.username;
        return names;
    };
    struct Case {
        const char* news;
        const char* members;
    };
    // Each case starts from the guild the one before it left, so they can't be reordered. Type 1
    // names a deputy, type 2 a master and type 3 dismisses a deputy. Whoever loses an office goes
    // to the end of the list, and whoever gains one leaves the list or the old office: ann, as
    // deputy, becomes master and the deputy's place falls empty. In the dismissal otis is named as
    // well but keeps his place.
    const Case cases[] = {
        {"gstatus_change { opr_type: 1 old_username: 'otis' new_username: 'ann' }",
         "mabel/ann: grog otis"},
        {"gstatus_change { opr_type: 2 old_username: 'mabel' new_username: 'ann' }",
         "ann/: grog otis mabel"},
        {"gstatus_change { opr_type: 1 new_username: 'grog' }", "ann/grog: otis mabel"},
        {"gstatus_change { opr_type: 3 old_username: 'grog' new_username: 'otis' }",
         "ann/: otis mabel grog"},
        {"new_join_role { username: 'fox' } gkick_role { kicked_username: 'otis' }",
         "ann/: mabel grog fox"},
    };
    for (const Case& c : cases) {
        tell<pb::GroupDataNotify>("guild.data.notify", c.news);
        EXPECT_EQ(members(), c.members) << c.news;
    }
    // News about others leaves the player's own membership alone.
    EXPECT_EQ(user.role.group_data.groupid, 5);
    // Now the player is the one sent away. Besides the master's place, the player's own guild id
    // and artifacts have to be cleared.
    tell<pb::GroupDataNotify>("guild.data.notify", "gkick_role { kicked_username: 'ann' }");
    EXPECT_EQ(members(), "/: mabel grog fox");
    EXPECT_EQ(user.role.group_data.groupid, 0);
    EXPECT_TRUE(user.role.group_data.artifact_list.empty());
}

TEST_F(Pushes, AGuildsCampaignGoesOn) {
    // Each message repeats stage 7 and adds the given challenge, or none, inside the same
    // stage_list.
    const auto tellStage = [&](const std::string& challenge) {
        tell<pb::GroupStageNotify>(
            "guild.pve.notify", "stage_list { stage { stage_id: 7 status: 1 } " + challenge + " }");
    };
    Stage_ghRow stage;
    stage.Stage_ID = 7;
    // The message names only the stage; the fortress it is filed under comes from this row.
    stage.Belong_Fortress = 2;
    tables.put(std::vector{stage});
    tellStage("");
    EXPECT_FALSE(user.guild.pve) << "nobody has asked for it yet";
    // Creates the record that a player would have after asking for the campaign; from here on the
    // pushes are taken in.
    user.guild.pve.emplace();
    tellStage("cur_challenge_info { stage_id: 7 role { username: 'otis' } }");
    // The same stage again: the stage list must not grow, and mabel takes the place of otis as
    // challenger.
    tellStage("cur_challenge_info { stage_id: 7 role { username: 'mabel' } }");
    ASSERT_EQ(user.guild.pve->fortress_list.size(), 1u);
    EXPECT_EQ(user.guild.pve->fortress_list[0].fortress_id, 2);
    EXPECT_EQ(user.guild.pve->fortress_list[0].stage_list.size(), 1u);
    EXPECT_EQ(user.guild.pve->cur_challenge_list.at(7).role.username, "mabel");
    // No challenge in the message means that none is going on, so the old one has to be removed
    // and not kept.
    tellStage("");
    EXPECT_TRUE(user.guild.pve->cur_challenge_list.empty());
}

TEST_F(Pushes, OneInvitationFromEachFriend) {
    const auto invite = [&](const std::string& who, int stage) {
        tell<pb::RoomInviteNotify>(
            "groupbattle.inviteNodify",
            "inviter_uid: '" + who + "' room { stage_id: " + std::to_string(stage) + " }");
    };
    const auto listOpen = [&] {
        return layers->alertLayer->subForPath("test.InviteList") != nullptr;
    };
    // The invitation is recorded although the list doesn't open, and that is why mabel counts as
    // known two steps later.
    invite("mabel", 1);
    EXPECT_FALSE(listOpen()) << "only in town";
    user.groupbattle.allowShowed = true;
    // A friend who is known gets the new room in the old entry: stage 2 replaces stage 1, and the
    // count stays at one until otis writes.
    invite("mabel", 2);
    EXPECT_FALSE(listOpen()) << "this one is known";
    invite("otis", 3);
    EXPECT_TRUE(listOpen());
    ASSERT_EQ(user.groupbattle.inviters.size(), 2u);
    EXPECT_EQ(user.groupbattle.inviters[0].room.stage_id, 2);
}

TEST_F(Pushes, AMarriageFromItsProposalToItsEnd) {
    std::vector<int> status, arrived;
    events.listen(MARRIAGE_STATUS, [&](const MarriageChange& c) { status.push_back(c.status); });
    events.listen(MARRIAGE_MESSAGE, [&](const MarriageLetters& letters) {
        // An event without a letter that has arrived is noted as 0.
        arrived.push_back(letters.arrived ? letters.arrived->type : 0);
    });
    // An accepted proposal: the player counts as married from here, though the status becomes WED
    // only with the wedding message.
    tell<pb::ProposeNotify>("marriage.propose.notify", R"(type: 1 result: 1 mdata { status: 1 }
        proposemsg { user_name: "otis" type: 1 result: 1 })");
    EXPECT_TRUE(user.marriage.isMarriaged());
    tell<pb::WeddingNotify>("marriage.start.notify", R"(type: 6 result: 1 wedding_time: 50
        proposemsg { user_name: "otis" type: 1 })");
    EXPECT_EQ(user.marriage.data.status, MarriageRecord::WED);
    tell<pb::ProposeNotify>("marriage.propose.notify", R"(type: 7 mdata { total_pray_time: 9 }
        proposemsg { user_name: "otis" type: 4 })");
    EXPECT_EQ(user.marriage.data.total_pray_time, 9);
    // The divorce has no status in its data, only a letter of type 8, and still has to end the
    // marriage.
    tell<pb::DivorceNotify>("marriage.lihun.notiy", "mdata { proposemsg { type: 8 } }");
    EXPECT_FALSE(user.marriage.isMarriaged());
    // The statuses told aren't simply the types of the messages: the wedding comes with type 6 and
    // is told as 5.
    EXPECT_THAT(status, ElementsAre(1, 5, 7, 2));
    EXPECT_THAT(arrived, ElementsAre(1, 0, 8));

    // Only news of room 3 concerns the player. Room 4 must leave the status at 0, process_flag of
    // the own room becomes its status, and type 8 removes the room.
    user.marriage.room = WeddingRoom{.roomid = 3};
    tell<pb::WeddingRoomNotify>("marriage.church.notify",
                                "type: 7 room { roomid: 4 process_flag: 1 }");
    EXPECT_EQ(user.marriage.room->status, 0) << "another room";
    tell<pb::WeddingRoomNotify>("marriage.church.notify",
                                "type: 7 room { roomid: 3 process_flag: 2 }");
    EXPECT_EQ(user.marriage.room->status, 2);
    tell<pb::WeddingRoomNotify>("marriage.church.notify", "type: 8 room { roomid: 3 }");
    EXPECT_FALSE(user.marriage.room);
}

TEST_F(Pushes, GainsAreShownUnlessThereAreTooMany) {
    // An empty gain opens nothing.
    showRewards({});
    EXPECT_FALSE(game.checkUIExist(story::SHOW_REWARD));
    ResourceSummary summary;
    // Fifty items beside fifty lists are too many, and one item fewer is shown, so the two cases
    // stand on either side of the limit. The case that opens the screen comes last, since the
    // checks before it need the screen to be absent.
    summary.gets.items.resize(50);
    summary.lists.resize(50);
    showRewards(summary);
    EXPECT_FALSE(game.checkUIExist(story::SHOW_REWARD));
    summary.gets.items.resize(49);
    showRewards(summary);
    EXPECT_TRUE(game.checkUIExist(story::SHOW_REWARD));
}
