/*
 * Copies the server's marriage and church messages into the game's own structures. parseMarriage
 * and parseMarriageRoom are the outer steps, which hand their nested lists to the smaller parsers
 * through parseEach. TAKE serves the fields that have the same name on both sides; the others are
 * taken one by one. Apart from the clock read for the days, results depend on the message alone,
 * and storing them is left to the caller.
 */
#include "app/model/social/MarriageParsing.h"

#include "app/config/TimeSpans.h"
#include "app/model/parse/Snapshots.h"
#include "app/model/parse/Take.h"
#include "proto/marriage.pb.h"

namespace game {

namespace {

/// Since the proposal, whose own day is the first.
int daysSince(LocalTime proposal) {
    // Counts from the midnight that began the proposal's day, not from its hour, and rounds up.
    // Ten hours after that midnight gives 1, thirty hours give 2; exactly one DAY is still 1.
    const int64_t midnight = TimeData::dayId(proposal) * DAY;
    int days = 0;
    take(days, (ixo.time->nowtime().seconds - midnight + DAY - 1) / DAY);
    return days;
}

}  // namespace

MarriageRecord parseMarriage(const pb::Marriage& message) {
    MarriageRecord marriage;
    TAKE(marriage, message, status, propose_time, wedding_time, marry_type, loveval,
         total_pray_time, today_pray_time, self_pray_time, cur_roomid, divorce_flag, init_flag,
         last_req_wedding_time, next_propose_time, divorce_equips);
    take(marriage.sign, message.marry_gift());
    take(marriage.roomid, message.wedding_room_id());
    take(marriage.gifts, message.sevenday_gift());
    marriage.messages = parseEach(message.proposemsg(), parseMarriageMessage);
    marriage.proposercd = parseEach(message.proposercd(), parseMarriageRefuseMsg);
    marriage.partnerUserName = message.spouse();
    marriage.partner = parseSnapData(message.snap());
    // Needs status and propose_time, so it comes after they are taken. Without a partner there is
    // no proposal to count from, and days stays 0.
    if (marriage.isMarriaged()) marriage.days = daysSince(marriage.propose_time);
    return marriage;
}

// `notified` isn't part of the message, so a freshly parsed letter counts as not yet shown;
// addMessage carries the mark over from an older one.
MarriageMessage parseMarriageMessage(const pb::MarriageMessage& message) {
    MarriageMessage letter;
    TAKE(letter, message, type, marry_type, roomid, result);
    letter.username = message.user_name();
    letter.snap = parseSnapData(message.snap());
    take(letter.timestamp, message.time());
    letter.lnickname = message.bridenick();
    letter.rnickname = message.groomnick();
    return letter;
}

MarriageRecord::Refusal parseMarriageRefuseMsg(const pb::MarriageRefusal& message) {
    MarriageRecord::Refusal refusal;
    TAKE(refusal, message, user_name, type, times);
    return refusal;
}

WeddingRoom parseMarriageRoom(const pb::WeddingRoom& message) {
    WeddingRoom room;
    TAKE(room, message, roomid, start_time, marry_type, send_hongbao_time);
    // Arrives as bits that match Side, so 3 means that both have vowed.
    take(room.status, message.process_flag());
    room.bride = parseRoleBaseInfo(message.bride());
    room.groom = parseRoleBaseInfo(message.groom());
    room.friends = parseEach(message.guests(), parseRoleBaseInfo);
    room.guest_diamond_list = parseEach(message.guest_diamond_list(), parseMarriageGuestDiamond);
    room.hongbao = parseEach(message.hongbao(), parseMarriageHongbao);
    return room;
}

WeddingRoom::Envelope parseMarriageHongbao(const pb::WeddingEnvelope& message) {
    WeddingRoom::Envelope envelope;
    TAKE(envelope, message, id, users);
    return envelope;
}

WeddingRoom::Gifts parseMarriageGuestDiamond(const pb::WeddingGifts& message) {
    WeddingRoom::Gifts gifts;
    TAKE(gifts, message, user_name, nickname, time, diamond, bride_diamond, groom_diamond,
         limit_times);
    return gifts;
}

}  // namespace game
