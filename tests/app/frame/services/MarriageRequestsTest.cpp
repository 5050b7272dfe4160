/*
 * Drives the marriage requests against a scripted server that accepts whatever it is asked, and
 * checks what they leave in the player's data. A test calls a request, lets turn() bring the
 * answer, then reads the model and the statuses that MARRIAGE_STATUS has announced. Two stories
 * are told: from a refused proposal to a signed wedding day, and a divorce that takes things away.
 * Later steps build on the state that earlier ones left, so their order matters.
 */
#include <google/protobuf/text_format.h>

#include "app/events/PlayerEvents.h"
#include "app/events/SocialEvents.h"
#include "app/frame/Online.h"
#include "app/model/goods/CardListData.h"
#include "app/model/goods/EquipListData.h"
#include "app/model/heroes/PetListData.h"
#include "app/model/social/MarriageData.h"
#include "app/services/social/MarriageRequests.h"
#include "proto/marriage.pb.h"
#include "server/game/Answers.h"

using namespace game;
using testing::ElementsAre;

namespace {

// Builds a reply from protobuf text. A text that doesn't parse fails the test and is printed, but
// the message is still returned, so the test runs on with whatever was read.
template <class Message>
Message from(const std::string& text) {
    Message message;
    EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &message)) << text;
    return message;
}

/// A server where everybody says yes.
const std::vector<server::Answer> marriage{
    {"marriage.get",
     [](server::Session&) {
         return from<pb::WeddingGetResp>("mdata { status: 1 spouse: 'otis' }");
     }},
    {"marriage.propose",
     [](server::Session&, const pb::ProPoseReq& req) {
         // The ring id comes back as err_type, so a test picks the outcome by the ring it offers:
         // 0 is accepted, 2 is refused.
         return from<pb::ProPoseResp>("err_type: " + std::to_string(req.ringid()) + R"(
             proposemsg { user_name: 'otis' type: 1 time: 1 }
             proposemsg { user_name: 'otis' type: 1 time: 2 }
             proposercd { user_name: 'otis' times: 1 })");
     }},
    {"marriage.start.ack",
     [](server::Session&, const pb::WeddingAskReplyReq&) {
         return from<pb::WeddingAskReplyResp>("wedding_time: 50");
     }},
    {"marriage.friend.invite",
     [](server::Session&, const pb::WeddingInviteReq&) { return pb::WeddingInviteResp(); }},
    {"marriage.sign", [](server::Session&) { return pb::WeddingDailyRewardResp(); }},
    {"marriage.lihun", [](server::Session&) { return pb::WeddingDivorceResp(); }},
    {"marriage.lihun.clear",
     [](server::Session&) {
         return from<pb::WeddingDivorceSmeltResp>(
             "equip_guids: 5 equip_unload_card_guids: 8 pet { id: 11 level: 3 }");
     }},
};

class Requests : public Online {
protected:
    Requests() {
        server.answerWith(marriage);
        // The statuses are kept in the order of their arrival, so a test can check the whole
        // sequence at its end.
        events.listen(MARRIAGE_STATUS,
                      [this](const MarriageChange& c) { news.push_back(c.status); });
    }
    std::vector<int> news;
};

}  // namespace

TEST_F(Requests, FromTheProposalToTheWedding) {
    constexpr int64_t SENT = 0, REFUSED = 2;
    MarriageData& own = user.marriage;
    int64_t answer = 0;
    const auto answered = [&](const pb::ProPoseResp& resp) { answer = resp.err_type(); };
    requests::marriagePropose("otis", REFUSED, answered);
    turn();
    EXPECT_EQ(answer, REFUSED);
    EXPECT_TRUE(own.proposeRequests.empty());
    requests::marriagePropose("otis", SENT, answered);
    turn();
    // What is kept is a deadline and not the moment of asking: the current time plus 60. The
    // refused proposal before it left no entry.
    EXPECT_EQ(own.proposeRequests.at("otis") - time.nowtime(), 60);
    EXPECT_EQ(own.data.proposercd.size(), 1u);
    ASSERT_EQ(own.data.messages.size(), 1u) << "one letter of each type from a player";
    // The reply had two letters of type 1 from otis, with times 1 and 2; the later one stays.
    EXPECT_EQ(own.data.messages[0].timestamp, time.toLocal({2}));

    requests::marriageGet();
    turn();
    EXPECT_EQ(own.data.partnerUserName, "otis");
    int begun = 0;
    // The server answers both acknowledgements alike, so the difference is made by the client: a
    // refusal leaves the status ENGAGED and doesn't run the callback, which is why begun ends at
    // 1.
    requests::marriageStartAck(false, [&] { ++begun; });
    turn();
    EXPECT_EQ(own.data.status, MarriageRecord::ENGAGED);
    requests::marriageStartAck(true, [&] { ++begun; });
    turn();
    requests::marriageInvite({"mabel", "cora"});
    requests::marriageSign();
    turn();
    EXPECT_EQ(begun, 1);
    EXPECT_EQ(own.data.status, MarriageRecord::WED);
    EXPECT_EQ(own.data.wedding_time, time.toLocal({50}));
    EXPECT_EQ(own.data.sign, 2);
    EXPECT_EQ(own.inviteRequests.size(), 2u);
    // Proposals, the refused start and the invitations announce nothing.
    EXPECT_THAT(
        news, ElementsAre(MarriageChange::LOADED, MarriageChange::WEDDING, MarriageChange::SIGNED));
}

TEST_F(Requests, ADivorceTakesWhatOnlyCouplesWear) {
    user.marriage.data.status = MarriageRecord::WED;
    // Both pieces share id 1 and differ by guid. The server names guid 5, so 6 must survive.
    user.equips.list.add({.guid = 5, .id = 1});
    user.equips.list.add({.guid = 6, .id = 1});
    user.cards.list.add({.guid = 8, .used = true});
    user.pets.list.add({.id = 11, .level = 2});
    // Both requests go out before one turn, and a single DIVORCED is announced for the two.
    requests::marriageLihun();
    requests::marriageLihunClear();
    turn();
    EXPECT_THAT(news, ElementsAre(MarriageChange::DIVORCED));
    EXPECT_FALSE(user.marriage.isMarriaged());
    EXPECT_FALSE(user.equips.hasEquip(5));
    EXPECT_TRUE(user.equips.hasEquip(6));
    EXPECT_FALSE(user.cards.getCard(8)->used);
    EXPECT_EQ(user.pets.getPet(11)->level, 3);
}
