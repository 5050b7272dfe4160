/*
 * Checks the devil trials and the heirlooms: when they ask the server, what they keep from its
 * replies and when they ask the player first. The scripted answers echo parts of the request or
 * carry fixed values, so an expectation shows which side a number came from. The heirloom tests
 * set up their own config tables, then log in, since the login event comes before any use of the
 * heirlooms. The number of entries in server.asked tells whether a call was served from known data
 * or refused by the client itself.
 */
#include "app/config/Const.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/Attribute.h"
#include "app/config/heroes/growth/Inherit.h"
#include "app/config/heroes/growth/Inherit_Upgrade.h"
#include "app/events/LoginEvents.h"
#include "app/extension/mvc/Screens.h"
#include "app/frame/Online.h"
#include "app/model/RoleData.h"
#include "app/model/arena/PvpData.h"
#include "app/model/challenge/DeviltrialsData.h"
#include "app/model/goods/ItemListData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/common/Options.h"
#include "app/services/heroes/InheritData.h"
#include "proto/eden.pb.h"
#include "proto/inherit.pb.h"
#include "proto/login.pb.h"
#include "server/game/Answers.h"
#include "tests/app/NamedTexts.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

/// Diamonds that the player has after a reply.
void leave(pb::ResourceSync& sync, int diamonds) {
    auto& cost = *sync.add_cost_list()->mutable_item();
    cost.mutable_item()->set_id(ITEM_DIAMOND_ID);
    // This is the new balance and not the price: a player with 100 who pays 60 is told 40.
    cost.set_cur_value(diamonds);
}

pb::Heirloom heirloom(int64_t id, std::initializer_list<int> values) {
    pb::Heirloom heirloom;
    heirloom.set_id(id);
    for (const int value : values) heirloom.add_value(value);
    return heirloom;
}

const std::vector<server::Answer> answers{
    {"devil.fetch",
     [](server::Session&) {
         pb::DevilTrialGetResp resp;
         resp.mutable_dtinfo()->set_challenge_times(2);
         resp.set_weekidx(3);
         return resp;
     }},
    {"inherit.get",
     [](server::Session&) {
         // Heirloom 99 has no row in the tables of these tests, and the list must stay at two
         // entries in spite of it.
         pb::InheritInfoResp resp;
         *resp.mutable_inherit_list()->add_inherit() = heirloom(1, {50, 5});
         *resp.mutable_inherit_list()->add_inherit() = heirloom(99, {1});
         resp.mutable_inherit_list()->set_reset_time(1'700'000'500);
         return resp;
     }},
    {"inherit.awake",
     [](server::Session&, const pb::InheritAwakeReq& req) {
         pb::InheritAwakeResp resp;
         *resp.mutable_inherit() = heirloom(req.id(), {10, 1});
         leave(*resp.mutable_rsync(), 40);
         return resp;
     }},
    {"inherit.add",
     [](server::Session&, const pb::InheritAddReq& req) {
         pb::InheritAddResp resp;
         *resp.mutable_inherit() = heirloom(req.id(), {int(req.count()), -int(req.mult())});
         // The reply shows what was sent: count as the first value and mult, negated, as the
         // second. A batch of 4 with a mult of 2 thus comes back as {4, -2}.
         return resp;
     }},
    {"inherit.save",
     [](server::Session&, const pb::InheritSaveReq& req) {
         pb::InheritSaveResp resp;
         *resp.mutable_inherit() = heirloom(req.id(), {51, 4});
         return resp;
     }},
};

/// A question that waits for its answer.
struct Question : Controller {
    // The tests don't hold the controller that the screen makes, so its options are put where they
    // can read the text and call cb in the player's place.
    void init() override { current = arguments(common::MESSAGE); }
    inline static common::MessageOptions current;
};
const Screens screens{{.name = common::ALERT, .path = "test.Alert", .make = screen<Question>}};

}  // namespace

// ---- Devil trials

class DevilTrials : public Online {
protected:
    DevilTrials() { server.answerWith(answers); }
};

TEST_F(DevilTrials, AreAskedForWhenTheyMayHaveChanged) {
    std::vector<int> days;
    const auto note = [&](const DeviltrialsData::Data& data) { days.push_back(data.weekidx); };
    const auto fetch = [&](bool force = false) {
        user.devil.fetch(note, force);
        turn();
    };
    // A refused request must not run the callback and must leave the data dirty, or the next fetch
    // would take it for known.
    server.refuse("devil.fetch", "Not now.");
    fetch();
    EXPECT_THAT(days, IsEmpty());
    EXPECT_TRUE(user.devil.dirty);
    server.mend();
    fetch();
    fetch();
    // One request was refused and one answered. The last fetch was served from the kept data, yet
    // it ran the callback too, as the four entries in days show at the end.
    EXPECT_EQ(server.asked.size(), 2u);
    // Two ways to a new request while the data is known: force asks regardless, and markAsDirty
    // makes the next plain fetch ask.
    fetch(true);
    user.devil.markAsDirty();
    fetch();
    EXPECT_EQ(server.asked.size(), 4u);
    EXPECT_THAT(days, ElementsAre(3, 3, 3, 3));
}

TEST_F(DevilTrials, APaidResetCountsAtOnce) {
    pb::DevilResetTimesResp resp;
    resp.mutable_dtinfo()->set_challenge_times(1);
    leave(*resp.mutable_rsync(), 30);
    // No fetch came before this, so the reply alone must bring both the balance and the challenge
    // count.
    user.devil.syncDTinfo(resp);
    EXPECT_EQ(user.role.diamond, 30) << "though the trials are stale";
    EXPECT_EQ(user.devil.data.dtinfo.challenge_times, 1);
}

// ---- Heirlooms

class Heirlooms : public Online {
protected:
    enum : int64_t { DUST = 164010001, RING = 1, CROWN = 2 };

    Heirlooms() {
        server.answerWith(answers);
        // Type and Quality go in pairs: attribute 11 reaches up to 100, attribute 12 up to 10.
        // Upgrade 101 leads to the row that sets the price of one enchantment, 3 dust.
        InheritRow ring{.ID = RING, .Type = {11, 12}, .Quality = {100, 10}, .Upgrade = {101}};
        ring.Target_1.rolelevel = 30;
        ring.Target_3.pvprank = 500;
        // The copy is made after the targets are set, so the crown waits for the same level 30 and
        // rank 500. Unlike the ring it also costs 60 diamonds.
        InheritRow crown = ring;
        crown.ID = CROWN;
        crown.Diamond = 60;
        tables.put(std::vector{ring, crown});
        tables.put(std::vector<Inherit_UpgradeRow>{{.ID = 101, .ITEM = {{DUST, 3}}}});
        // Attribute 12 is left out on purpose of the name check: its name falls back to the
        // strength word, "Nothing".
        tables.put(std::vector<AttributeRow>{{.ID = 11, .Name_cn = 5}});
        putTexts(tables,
                 {{"goods.strength_word", "Nothing"}, {"inherit.ask_wake", "Pay {1} diamonds?"}},
                 {{5, "Life"}});
        // The first number limits single enchantments and the second batches: after one of each, 1
        // single and 0 batches are left.
        tables.put(std::vector<Const>{{.INHERIT_LIMIT = {2, 1}}});
        // The options are static and outlive a test, so they are emptied before the next one
        // checks that nothing was asked.
        Question::current = {};
    }

    void login(const std::vector<InheritRecord>& known = {}) {
        // The known records have to be in place before the event is posted, as the tests read
        // allInherit right after it.
        user.role.inherit_list.inherit = known;
        events.post(LOGIN_DATA, {pb::LoginResp()});
    }
    /// Counts the times that something was done.
    InheritData::Done count() {
        return [this] { ++done; };
    }
    // Copies the flags into a vector of int, so that they can be compared with a plain row of ones
    // and zeros.
    std::vector<int> conditions(int64_t id) {
        const auto& met = inherit.allInherit.at(id).conditions;
        return {met.begin(), met.end()};
    }

    InheritData inherit;
    int done = 0;
};

TEST_F(Heirlooms, ShowWhatTheyWaitFor) {
    login();
    user.leader.level = 30;
    inherit.updateInheritList(count());
    turn();
    EXPECT_TRUE(inherit.allInherit.at(RING).active);
    EXPECT_THAT(inherit.allInherit.at(RING).value, ElementsAre(50, 5));
    EXPECT_EQ(inherit.allInherit.size(), 2u);
    EXPECT_THAT(conditions(CROWN), ElementsAre(1, 1, 0, 1, 1)) << "never ranked";

    // Rank 400 is within the 500 asked for, so the third flag turns to 1. A smaller rank is the
    // better one, and having no rank doesn't count as 0.
    user.pvp.updateLadderRank(400);
    inherit.updateInheritList(count());
    EXPECT_THAT(conditions(CROWN), ElementsAre(1, 1, 1, 1, 1));
    // There was no turn after the second update: with a known list the conditions are worked out
    // and the callback runs within the call.
    EXPECT_EQ(done, 2);
    EXPECT_EQ(server.asked.size(), 1u) << "it's known until the counts start anew";

    const auto attributes = InheritData::attributesOf(RING);
    EXPECT_EQ(attributes[0].name, "Life");
    EXPECT_EQ(attributes[0].max_attri, 100);
    EXPECT_EQ(attributes[1].name, "Nothing");
}

TEST_F(Heirlooms, AwakenForDiamondsAfterAQuestion) {
    login();
    // The ring's row has no diamond price, so it is awakened without a question and the message
    // stays empty.
    inherit.activeArtifact(RING, count());
    turn();
    EXPECT_EQ(done, 1);
    EXPECT_EQ(Question::current.msg, "");

    const auto answer = [&](int diamonds, bool yes) {
        user.role.diamond = diamonds;
        inherit.activeArtifact(CROWN, count());
        EXPECT_EQ(Question::current.msg, "Pay 60 diamonds?");
        Question::current.cb(yes);
        turn();
    };
    answer(100, false);
    answer(59, true);
    // The one request is the ring's. Neither the "no" with 100 diamonds nor the "yes" with 59, one
    // short of the price, reached the server.
    EXPECT_EQ(server.asked.size(), 1u) << "too poor";
    answer(100, true);
    EXPECT_TRUE(inherit.allInherit.at(CROWN).active);
    EXPECT_EQ(user.role.diamond, 40);
}

TEST_F(Heirlooms, AreEnchantedAndThePlayerKeepsWhatIsGood) {
    using enum InheritData::Enchant;
    login({{.id = RING, .value = {50, 5}}});
    // This reference is read after several replies, so the entry must be changed in place; erasing
    // it and inserting it anew would leave the reference dangling.
    const InheritData::Heirloom& ring = inherit.allInherit.at(RING);
    inherit.enChanting(RING, 1, SINGLE, count());
    turn();
    EXPECT_THAT(server.asked, IsEmpty()) << "no dust";
    EXPECT_TRUE(inherit.atrifactPerfect(RING));

    user.items.addItem({.id = DUST, .num = 13});
    // 13 dust at 3 each pay for 4 enchantments, with 1 left over.
    EXPECT_EQ(inherit.leftTimes(RING, 1), 4);
    inherit.enChanting(RING, 1, BATCH, count());
    turn();
    EXPECT_THAT(ring.curEffects, ElementsAre(4, -2));
    EXPECT_FALSE(inherit.atrifactPerfect(RING));
    EXPECT_EQ(inherit.leftInheritTimes(RING, BATCH), 0);
    // The limit of one batch is used up, so this call sends no new result and doesn't run its
    // callback.
    inherit.enChanting(RING, 1, BATCH, count());
    turn();
    EXPECT_EQ(done, 1) << "no more today";

    // Saving with false drops the effects on offer and keeps the old values.
    inherit.saveEffect(RING, false, count());
    turn();
    EXPECT_THAT(ring.curEffects, IsEmpty());
    EXPECT_THAT(ring.value, ElementsAre(50, 5));

    // Leaves 3 of the 13 dust, the price of exactly one single enchantment.
    user.items.costItem({.id = DUST, .num = 10});
    inherit.enChanting(RING, 1, SINGLE, count());
    turn();
    EXPECT_EQ(inherit.leftInheritTimes(RING, SINGLE), 1);
    inherit.saveEffect(RING, true, count());
    turn();
    EXPECT_THAT(ring.value, ElementsAre(51, 4));
    // The saved values must also reach the role's own record, without adding a second one for the
    // same id.
    ASSERT_EQ(user.role.inherit_list.inherit.size(), 1u);
    EXPECT_THAT(user.role.inherit_list.inherit[0].value, ElementsAre(51, 4));
    // Counted are the batch, the dropped effects, the single enchantment and the saved one. The
    // try without dust and the second batch add nothing.
    EXPECT_EQ(done, 4);
}
