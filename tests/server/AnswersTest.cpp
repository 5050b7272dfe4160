/*
 * Checks how an Answer runs a handler for a request: its changes stay if it returns, and are
 * undone if it refuses or fails. Further tests cover the table of protocols, pushes to sessions,
 * the hooks around a role's life, and logging in. The tests build on Served, where ann is already
 * playing in session and owns 5000 coins. Handlers here are small lambdas, so each test shows what
 * is changed before the refusal.
 */
#include "Served.h"
#include "app/config/goods/ItemIds.h"
#include "engine/base/Errors.h"
#include "proto/server_world.pb.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/social/Mail.h"

namespace server {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class Answering : public Served {
protected:
    /// What the changes below reach, in a form that can be compared.
    std::string everything() {
        const auto tell = [](const auto& owner) {
            return owner.template state<pb::IdValue>().DebugString();
        };
        // The const references keep the snapshot to const calls, so taking it can't itself alter
        // what is compared.
        const World& shared = world;
        std::string all = tell(shared) + shared.state<saved::WorldFacts>().DebugString();
        for (const Role* role : world.roles()) all += tell(*role) + role->data().DebugString();
        return all;
    }
    pb::CDKeyResp run(const Answer& answer, std::string_view request = {}) {
        pb::CDKeyResp resp;
        // The result of parsing is ignored, so a reply that can't be read shows up as missing
        // fields in the test.
        resp.ParseFromString(answer(session, request));
        return resp;
    }
};

TEST_F(Answering, ARefusalChangesNothing) {
    Session other(world);
    enter(other, "bob", "Bob");
    world.write = [](const auto&) {};
    // This save gets rid of whatever waits to be written. After it, a call of the second writer
    // can only come from the refused request.
    world.save();
    const std::string before = everything();
    world.write = [](const auto&) { ADD_FAILURE() << "something is saved"; };
    bool called = false;
    // The handler changes coins, experience, states, another role's mail, the list of players, a
    // timer and the session. The last take asks for more diamonds than there are and refuses; it
    // has to stay last, or the steps after it would never run.
    const Answer greedy("cdkey.exchange", [&](Role& role, const pb::CDKeyReq&) {
        Trade(role).take(game::ITEM_COIN_ID, 1000);
        Trade(role).give(game::ROLE_EXP_ID, 500);
        role.state<pb::IdValue>().set_value(1);
        world.state<pb::IdValue>().set_value(world.nextGuid());
        sendMail(world.role("bob_0001"), {.title = "Hello"});
        world.addPlayer("Cyd", 20);
        world.after(0, [&](World&) { called = true; });
        session.leave();
        Trade(role).take(game::ITEM_DIAMOND_ID, 1'000'000);
        return pb::CDKeyResp();
    });
    EXPECT_EQ(run(greedy).result(), "You don't have enough for this.");
    EXPECT_TRUE(everything() == before);
    world.save();
    EXPECT_THAT(pushed(session), IsEmpty());
    EXPECT_THAT(pushed(other), IsEmpty());
    EXPECT_TRUE(ann.online());
    // Time has to pass before the timer's absence proves anything, since it was set with a delay
    // of 0.
    pass(1);
    EXPECT_FALSE(called);
}

TEST_F(Answering, AnErrorIsReportedAndUndoneLikeARefusal) {
    // The count goes on across tests, so the difference is checked and not the total.
    const int errors = engine::caughtErrors();
    // The take succeeds. What fails is the push, because a CDKeyResp is no message for "kick.out".
    const Answer faulty("cdkey.exchange", [](Role& role) {
        Trade(role).take(game::ITEM_COIN_ID, 1000);
        role.tell("kick.out", pb::CDKeyResp());
        return pb::CDKeyResp();
    });
    EXPECT_NE(run(faulty).result(), "OK");
    EXPECT_EQ(engine::caughtErrors(), errors + 1);
    EXPECT_EQ(ann.data().wealth().z(), 5000);
}

TEST_F(Answering, ARefusalMayBeAWholeReply) {
    // refuseWith() doesn't return, which is why the lambda ends without a return. The client gets
    // resp as it is, with the result "OK", but the 1000 coins are back.
    const Answer coded("buy.phypower", [](Role& role) -> pb::PhyPowerBuyResp {
        Trade(role).take(game::ITEM_COIN_ID, 1000);
        pb::PhyPowerBuyResp resp;
        resp.mutable_php()->set_val(7);
        refuseWith(resp);
    });
    pb::PhyPowerBuyResp resp;
    resp.ParseFromString(coded(session, ""));
    EXPECT_EQ(resp.result(), "OK");
    EXPECT_EQ(resp.php().val(), 7);
    EXPECT_EQ(ann.data().wealth().z(), 5000);
}

TEST_F(Answering, GarbledRequestsAndThoseWithoutARoleAreRefused) {
    const Answer plain("cdkey.exchange",
                       [](const Role&, const pb::CDKeyReq&) { return pb::CDKeyResp(); });
    EXPECT_EQ(run(plain).result(), "OK");
    // Both bytes have their highest bit set, so the number that should begin a protobuf field
    // never ends. An empty request, as in the line before, is valid.
    EXPECT_THAT(run(plain, "\xff\xff").result(), HasSubstr("garbled"));
    session.leave();
    EXPECT_THAT(run(plain).result(), HasSubstr("choose a hero"));
}

TEST(Answers, FitTheProtocolTable) {
    for (const auto& [keyword, answer] : Answers::all()) EXPECT_EQ(answer.fault(), "");
    // An Answer with the wrong types can be built without an error; the mismatch is told by
    // fault(). The last keyword is misspelt on purpose.
    const auto fault = [](const char* keyword) {
        return Answer(keyword, [](Role&, const pb::CDKeyReq&) { return pb::CDKeyResp(); }).fault();
    };
    EXPECT_THAT(fault("login"), HasSubstr("must take a LoginReq"));
    EXPECT_THAT(fault("heart.beat"), HasSubstr("must give a HeartBeatResp"));
    EXPECT_THAT(fault("cdkey.exchnage"), HasSubstr("no request"));
}

TEST_F(Answering, PushesReachThoseWhoAreOnline) {
    Session other(world);
    enter(other, "bob", "Bob");
    world.tell("bob_0001", "mail.nodify", pb::MailNotify());
    // A push to a name that nobody has is ignored, and so is the one to bob after he has left.
    // Neither is kept for later.
    world.tell("nobody_0001", "mail.nodify", pb::MailNotify());
    world.tellAll("bouns.notify", pb::BonusNotify());
    other.leave();
    world.tell("bob_0001", "mail.nodify", pb::MailNotify());
    EXPECT_THAT(pushed(session), ElementsAre("bouns.notify"));
    EXPECT_THAT(pushed(other), ElementsAre("mail.nodify", "bouns.notify"));
}

TEST_F(Answering, FeaturesHearOfARolesLifeAndAddToItsLogin) {
    std::vector<std::string> heard;
    // Declared after heard, so the hooks are destroyed before the vector their handlers refer to.
    const Hooks hooks{
        OnNewRole{[&](Role& role) { heard.push_back("new " + role.nickname()); }},
        OnLogin{[&](Role& role, pb::LoginResp& resp) {
            heard.push_back("in " + role.nickname());
            // What the hook writes to the role is in the reply and stays; what it writes to the
            // reply is sent once and not stored. The push made during the login isn't sent.
            role.data().mutable_wealth()->set_z(1);
            resp.mutable_role_data()->mutable_redpflags()->set_friend_gift_num(3);
            role.tell("bouns.notify", pb::BonusNotify());
        }},
        OnLogout{[&](Role& role) { heard.push_back("out " + role.nickname()); }},
    };
    create(session, "Annie", 2);
    const pb::LoginResp resp = select(session, 2);
    // Choosing the second role first logs out the one that was playing.
    EXPECT_THAT(heard, ElementsAre("new Annie", "out Ann", "in Annie"));
    EXPECT_EQ(resp.user_name(), "ann_0002");
    EXPECT_EQ(resp.role_data().wealth().z(), 1);
    EXPECT_EQ(resp.role_data().redpflags().friend_gift_num(), 3);
    EXPECT_FALSE(session.role().data().has_redpflags());
    EXPECT_THAT(pushed(session), IsEmpty());
}

TEST_F(Answering, ARoleIsNeitherOverwrittenNorPlayedTwice) {
    // Place 1 is taken by Ann, her name can't be used again in place 2, place 4 isn't offered, and
    // place 3 holds nobody to select.
    EXPECT_NE(create(session, "Other").result(), "OK");
    EXPECT_EQ(create(session, "Ann", 2).result(), "NICKNAME_EXIST");
    EXPECT_NE(create(session, "Other", 4).result(), "OK");
    EXPECT_NE(select(session, 3).result(), "OK");

    std::string heard;
    const Hooks hooks{OnLogin{[&](Role&, pb::LoginResp&) { heard += "in"; }},
                      OnLogout{[&](Role&) { heard += "out, "; }}};
    // The second session takes the role over. The first is told with "kick.out" and stops playing,
    // and the logout is heard before the login.
    Session second(world);
    logIn(second, "ann");
    EXPECT_EQ(select(second).role_data().nickname(), "Ann");
    EXPECT_THAT(pushed(session), ElementsAre("kick.out"));
    EXPECT_FALSE(session.playing());
    EXPECT_EQ(heard, "out, in");
}

TEST_F(Answering, AReconnectionResumesOnlyARoleThatIsThere) {
    pb::LoginReq req;
    req.set_user_name("ann");
    req.set_reconnect(1);
    req.set_rid(1);
    EXPECT_EQ(ask<pb::LoginResp>(session, "login", req).role_data().nickname(), "Ann");
    // A missing role is no error for a reconnection: the result is "OK", and a rid of 0 says that
    // none was resumed.
    req.set_rid(2);
    const auto resp = ask<pb::LoginResp>(session, "login", req);
    EXPECT_EQ(resp.result(), "OK");
    EXPECT_EQ(resp.rid(), 0);
}

}  // namespace
}  // namespace server
