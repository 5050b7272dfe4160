/*
 * Sends the player's marriage requests and applies the replies to his cached marriage data. Each
 * handler updates the data first, then posts an event where the status changes, and calls `done`
 * last, so that listeners and callers find the new state. Replies that bring letters have them
 * synchronised in one common way, and a divorce also touches resources, equipment and cards.
 */
#include "app/services/social/MarriageRequests.h"

#include "app/Registry.h"
#include "app/events/EventManager.h"
#include "app/events/PlayerEvents.h"
#include "app/events/SocialEvents.h"
#include "app/model/ResourceSync.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/CardListData.h"
#include "app/model/goods/EquipListData.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/heroes/PetListData.h"
#include "app/model/parse/Take.h"
#include "app/model/social/MarriageData.h"
#include "app/model/social/MarriageParsing.h"
#include "app/services/goods/EquipSuitManager.h"
#include "net/Nets.h"
#include "proto/marriage.pb.h"

namespace game::requests {

namespace {

constexpr int ASK_AGAIN = 60;  // seconds

// Looked up at each call, so that no handler holds a reference from the time of its request.
MarriageData& marriage() { return ixo.user->marriage; }

// Swaps the whole record before posting, because listeners may read it at once.
void replace(const pb::Marriage& message, MarriageChange::Status status) {
    marriage().data = parseMarriage(message);
    ixo.evt->post(MARRIAGE_STATUS, {status});
}

void takeLetters(const Messages<pb::MarriageMessage>& letters) {
    marriage().syncMessageFromServer(parseEach(letters, parseMarriageMessage));
}

// Applies the reply to clearing up after a divorce: equipment is used up, its cards become free,
// and the leader and the pets are taken over as the server now has them. Only those named in the
// reply have their suits checked.
void undressed(const pb::WeddingDivorceSmeltResp& resp) {
    UserInfoCache& user = *ixo.user;
    syncGeneral(resp.rsync());
    user.marriage.data = parseMarriage(resp.mdata());
    for (const int64_t guid : resp.equip_guids()) user.equips.costEquip(guid);
    for (const int64_t guid : resp.equip_unload_card_guids()) user.cards.unusedCard(guid);
    std::vector<int64_t> wearers;
    if (resp.has_leader()) {
        syncLeader(resp.leader());
        wearers.push_back(LEADER);
    }
    for (const pb::Pet& pet : resp.pet()) {
        user.pets.syncPet(parsePet(pet));
        wearers.push_back(pet.id());
    }
    // Two full rounds, the silent one first: for the leader and one pet that is leader, pet, then
    // leader, pet with announcement. Nobody is announced before all have been checked, and the
    // checks need the characters updated above.
    for (const bool announce : {false, true})
        for (const int64_t wearer : wearers) ixo.suit->checkCharacterSuit(wearer, announce);
    ixo.evt->post(RED_POINTS_STALE);
}

}  // namespace

void marriageGet(Done done) {
    nets.ask("marriage.get", [done = std::move(done)](const pb::WeddingGetResp& resp) {
        // A reply without marriage data leaves the record alone and posts nothing, but `done`
        // still runs.
        if (resp.has_mdata()) replace(resp.mdata(), MarriageChange::LOADED);
        if (done) done();
    });
}

void marriagePropose(const std::string& username, int64_t ring, Answered<pb::ProPoseResp> done) {
    pb::ProPoseReq req;
    req.add_user_name(username);
    req.set_is_all(0);
    req.set_ringid(ring);
    // Captures by copy, since the references passed in may be gone when the reply comes.
    nets.ask("marriage.propose", req, [=](const pb::ProPoseResp& resp) {
        takeLetters(resp.proposemsg());
        const bool sent = resp.err_type() == 0;
        // Only a proposal that went through starts the wait of 60 seconds and renews the list of
        // refusals. The letters are taken in either case, and `done` gets the reply to tell the
        // cases apart.
        if (sent) {
            marriage().addProposeCD(username, ASK_AGAIN);
            marriage().data.proposercd = parseEach(resp.proposercd(), parseMarriageRefuseMsg);
        }
        if (done) done(resp);
    });
}

void marriageStart(Done done) {
    nets.ask("marriage.start", [done = std::move(done)](const pb::WeddingAskResp& resp) {
        TAKE(marriage().data, resp, last_req_wedding_time);
        if (done) done();
    });
}

void marriageStartAck(bool accept, Done done) {
    pb::WeddingAskReplyReq req;
    req.set_result(accept);
    nets.ask("marriage.start.ack", req, [=](const pb::WeddingAskReplyResp& resp) {
        // After a refusal nothing is changed here, and `done` isn't called.
        if (!accept) return;
        takeLetters(resp.proposemsg());
        marriage().data.status = MarriageRecord::WED;
        TAKE(marriage().data, resp, wedding_time);
        ixo.evt->post(MARRIAGE_STATUS, {MarriageChange::WEDDING});
        if (done) done();
    });
}

void marriageInvite(const std::vector<std::string>& usernames, Done done) {
    pb::WeddingInviteReq req;
    for (const std::string& name : usernames) req.add_user_name(name);
    nets.ask("marriage.friend.invite", req, [=](const pb::WeddingInviteResp&) {
        // The wait begins with the reply, for each invited name separately.
        for (const std::string& name : usernames) marriage().addInviteCD(name, ASK_AGAIN);
        if (done) done();
    });
}

void marriageInviteAck(const std::string& inviter, int64_t room, bool accept,
                       Answered<pb::WeddingInviteReplyResp> done) {
    pb::WeddingInviteReplyReq req;
    req.set_result(accept);
    req.set_user_name(inviter);
    req.set_roomid(room);
    nets.ask("marriage.friend.ack", req, [=](const pb::WeddingInviteReplyResp& resp) {
        takeLetters(resp.proposemsg());
        if (done) done(resp);
    });
}

void marriageMessageDel(const std::string& username, int type, Done done) {
    pb::WeddingDelMsgReq req;
    req.set_user_name(username);
    req.set_type(type);
    nets.ask("marriage.message.del", req, [=](const pb::WeddingDelMsgResp& resp) {
        // The letters come from the reply; none is struck out by hand.
        takeLetters(resp.proposemsg());
        if (done) done();
    });
}

void marriageSign(Answered<pb::WeddingDailyRewardResp> done) {
    nets.ask("marriage.sign", [done = std::move(done)](const pb::WeddingDailyRewardResp& resp) {
        // Marked as taken before the event, so that listeners see the reward as already collected.
        marriage().data.sign = MarriageRecord::TAKEN;
        ixo.evt->post(MARRIAGE_STATUS, {MarriageChange::SIGNED});
        if (done) done(resp);
    });
}

void marriageLihun(Done done) {
    nets.ask("marriage.lihun", [done = std::move(done)](const pb::WeddingDivorceResp& resp) {
        // Resources come first, so that they are up to date when the divorce is announced.
        syncGeneral(resp.rsync());
        replace(resp.mdata(), MarriageChange::DIVORCED);
        if (done) done();
    });
}

void marriageLihunClear(Done done) {
    nets.ask("marriage.lihun.clear",
             [done = std::move(done)](const pb::WeddingDivorceSmeltResp& resp) {
                 undressed(resp);
                 if (done) done();
             });
}

}  // namespace game::requests
