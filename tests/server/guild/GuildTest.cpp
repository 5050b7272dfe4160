/*
 * Checks life in a guild from both sides: Ann, its master, asks through session, and Bob, a
 * member, through visit. The tests send requests for one of them and look at the guild, at the
 * other's data or at the notices pushed. Much of it hangs on the clock, such as applications,
 * loans, the defence and the evening's booty, so pass stands between an action and its effect.
 * Several tests begin by taking Bob out or lending him something.
 */
#include "app/config/battle/BattleType.h"
#include "app/config/goods/ItemIds.h"
#include "proto/fights.pb.h"
#include "proto/guild_hall.pb.h"
#include "server/Served.h"
#include "server/game/Trade.h"
#include "server/game/guild/Guilds.h"

namespace server {
namespace {

using testing::Contains;

constexpr int64_t WINGS = 800100101, DUST = 167010403;

/// Ann is the master of a guild of level 3, and Bob is online in it.
class Guilds : public Served {
protected:
    Guilds() : bob(enter(visit, "bob", "Bob")), id(foundGuild(ann, "Moths", 1).id()) {
        admit(guild(), bob);
        guild().set_level(3);
    }
    // Looks the guild up afresh on each call instead of keeping a reference.
    Guild& guild() { return guildOf(world, id); }

    // Fills in the player's name and sends the request. A request that needs more than a name is
    // passed in partly filled, as the loan of an artifact is.
    template <class Response, class Request>
    static Response about(Session& asker, std::string_view keyword, const Role& whom,
                          Request req = {}) {
        req.set_username(whom.username());
        return ask<Response>(asker, keyword, req);
    }
    pb::GroupKickResp kick(Session& asker, const Role& whom) {
        return about<pb::GroupKickResp, pb::GroupKickReq>(asker, "guild.kick", whom);
    }
    // Ann pays for the artifact and forges it. Its guid is known only from the answer, and it is
    // returned so that the bearer can put the artifact on.
    int64_t forgeAndLend(const Role& bearer) {
        Trade(ann).give(game::ITEM_GUILD_DKP, 20'000);
        pb::GroupArtifactLvupReq forge;
        forge.set_id(WINGS);
        forge.set_pos(1);
        pb::GroupArtifactAllotReq loan;
        loan.set_guid(ask<pb::GroupArtifactLvupResp>(session, "guild.artifact.lvup", forge)
                          .artifactcell()
                          .guid());
        about<pb::GroupArtifactAllotResp>(session, "guild.artifact.allot", bearer, loan);
        return loan.guid();
    }

    // Declared before bob, because members are built in this order and enter needs the session
    // ready.
    Session visit{world};
    Role& bob;
    const int64_t id;
};

TEST_F(Guilds, TheOpenGuildTakesAnApplicantInAndHisOtherApplicationsEnd) {
    ask<pb::GroupExitGroupResp>(visit, "guild.exit");
    const auto join = [&](int64_t guild) {
        pb::GroupJoinReq req;
        req.set_groupid(guild);
        return ask<pb::GroupJoinResp>(visit, "guild.join", req);
    };
    // Who has just left a guild can't apply at once; an hour later he can.
    EXPECT_TRUE(join(id).has_errcode());
    pass(HOUR);
    // The second guild of the list is one that takes applicants in by itself.
    const int64_t open = allGuilds(world).at(1)->id();
    join(id);
    EXPECT_EQ(push<pb::GroupDataNotify>("guild.data.notify").group_info().joins_count(), 1);
    join(open);
    // Gives that guild a few seconds to admit him. His application to Ann's guild has to be gone
    // by then.
    pass(5);
    EXPECT_EQ(bob.data().group_data().groupid(), open);
    EXPECT_TRUE(guild().applicants().empty());
    // A copy, since more letters come before it is compared with the second one.
    const pb::Mail first = *bob.data().mail_list().mail().rbegin();
    EXPECT_EQ(first.tempid(), 9);
    EXPECT_EQ(first.reward_size(), 2);

    ask<pb::GroupExitGroupResp>(visit, "guild.exit");
    pass(HOUR);
    join(open);
    pass(5);
    const pb::Mail second = *bob.data().mail_list().mail().rbegin();
    EXPECT_EQ(second.tempid(), 9);
    // A letter of its own with the same template, not the first one found again.
    EXPECT_NE(second.ins_id(), first.ins_id());
    EXPECT_EQ(second.reward_size(), 0) << "the present comes once";
}

TEST_F(Guilds, WhoHasClosedTheGameInAFightMayGoInAgain) {
    ask<pb::GroupPVEInfoResp>(visit, "guild.pve.fetch");
    pb::GroupPVEFightReadyReq req;
    req.set_stage_id(guild().pve().fortress_list(0).stage_list(0).stage_id());
    req.set_zhenxing_id(int(game::BattleType::PVE));
    req.add_zhenxing_roleid(LEADER);
    ask<pb::GroupPVEFightReadyResp>(visit, "guild.pve.prepare", req);
    ASSERT_EQ(guild().pve().cur_challenge_list_size(), 1);

    visit.leave();
    pb::LoginReq back;
    back.set_user_name("bob");
    back.set_rid(1);
    // With this flag he comes back into the running game, and his place in the stage is kept.
    back.set_reconnect(1);
    ask<pb::LoginResp>(visit, "login", back);
    EXPECT_EQ(guild().pve().cur_challenge_list_size(), 1) << "he fights on";

    // A login from the beginning means that the fight is lost to him. The stage is freed, and the
    // notice to the guild names no fighter any more.
    logIn(visit, "bob");
    select(visit);
    EXPECT_EQ(guild().pve().cur_challenge_list_size(), 0);
    EXPECT_FALSE(
        push<pb::GroupStageNotify>("guild.pve.notify").stage_list(0).has_cur_challenge_info());
}

TEST_F(Guilds, AMemberDecidesNothingAndNobodyIsExpelledDuringTheDefence) {
    EXPECT_EQ(kick(visit, ann).errcode(), 2);
    EXPECT_NE(ask<pb::GroupDisbandResp>(visit, "guild.disband").result(), "OK");
    // The extra parentheses keep the comma between the template arguments from splitting the
    // macro's own.
    EXPECT_NE((about<pb::GroupMasterResp, pb::GroupMasterReq>(visit, "guild.assign", ann).result()),
              "OK");
    // Moves the clock exactly to the start of the defence. Even the master can't expel anyone
    // then, but an hour later she can.
    pass(defenceTime(world, guild()) - world.now());
    EXPECT_EQ(kick(session, bob).errcode(), 1);
    pass(HOUR);
    EXPECT_FALSE(kick(session, bob).has_errcode());
    EXPECT_EQ(bob.data().group_data().groupid(), 0);
}

TEST_F(Guilds, ADonationReachesTheOtherMembersAndTheLog) {
    Trade(bob).give(game::ITEM_CONTRIBUTION_ID, 600);
    pb::ContributeReq req;
    req.set_type(3);
    req.set_target_type(1);
    // Three donations use up the 600, which makes 200 each. Ann's notice must show the whole sum
    // both for the guild and for Bob.
    for (int i = 0; i < 3; ++i) ask<pb::ContributeResp>(visit, "guild.contribute", req);
    const pb::Group seen = push<pb::GroupDataNotify>("guild.data.notify").group_info();
    EXPECT_EQ(seen.other_data().lv_exp(), 600);
    EXPECT_EQ(seen.role_list().list(0).total_contribution(), 600);
    const auto& log = guild().logs().at(0).logs();
    // The log's entries have to stand in the order of time, the older one first.
    ASSERT_EQ(log.size(), 2);
    EXPECT_LT(log[0].opr_time(), log[1].opr_time());
}

TEST_F(Guilds, AnArtifactComesBackWhenItsTimeIsOverOrItsBearerLeaves) {
    pb::GroupArtifactEquipReq wear;
    wear.set_guid(forgeAndLend(bob));
    wear.set_id(LEADER);
    EXPECT_THAT(pushed(visit), Contains("guild.artifact.allot.notify"));
    ask<pb::GroupArtifactEquipResp>(visit, "guild.artifact.equip", wear);
    EXPECT_EQ(bob.data().leader().artifact_data().equip_artifact_list_size(), 1);
    // A minute past three days, when the loan is over. The artifact must come off the leader as
    // well.
    pass(3 * DAY + MINUTE);
    EXPECT_EQ(bob.data().leader().artifact_data().equip_artifact_list_size(), 0);

    // Lent again, this time without a request, so that Bob leaves with an artifact in his hands.
    lend(ann, *guild().mutable_artifacts()->mutable_artifact_list(0), bob);
    kick(session, bob);
    EXPECT_TRUE(bob.data().group_data().artifact_list().empty());
    EXPECT_FALSE(isLent(world, guild().artifacts().artifact_list(0)));
}

TEST_F(Guilds, BootyGoesToTheHeadOfItsQueueInTheEvening) {
    bootyOf(guild(), DUST).set_num(1);
    pb::GroupBootyApplyReq req;
    req.set_item_id(DUST);
    // Bob applies first and so heads the queue.
    ask<pb::GroupBootyApplyResp>(visit, "guild.booty.apply", req);
    ask<pb::GroupBootyApplyResp>(session, "guild.booty.apply", req);
    const int letters = bob.data().mail_list().mail_size();
    // From noon to 21:00. There is one piece, so Bob gets a letter with it and Ann stays in the
    // queue.
    pass(9 * HOUR);
    EXPECT_EQ(bob.data().mail_list().mail_size(), letters + 1);
    ASSERT_EQ(bootyOf(guild(), DUST).applyinfo_list_size(), 1);
    EXPECT_EQ(bootyOf(guild(), DUST).applyinfo_list(0).username(), ann.username());
}

}  // namespace
}  // namespace server
