// Rings, proposals, the start of a wedding, invitations, a couple's daily gifts, and divorce.
// Made-up players say yes to everything, and bring friends to their wedding.
#include <algorithm>

#include "app/config/goods/ItemIds.h"
#include "app/config/social/MarriageRules.h"
#include "proto/login.pb.h"
#include "proto/server_social.pb.h"
#include "server/game/Answers.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/guild/Guilds.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/roles/Snapshots.h"
#include "server/game/social/Churches.h"

namespace server {

namespace {

using Note = game::MarriageMessage;
using Record = game::MarriageRecord;

constexpr double THINKING = 3;  ///< seconds that a made-up player takes
constexpr int FRIENDS_BROUGHT = 3;

// The mutable accessor creates the marriage data if there is none, after which `has_marrydata` is
// true. The const overload below creates nothing.
pb::Marriage& marriageOf(Role& role) { return *role.data().mutable_marrydata(); }
const pb::Marriage& marriageOf(const Role& role) { return role.data().marrydata(); }

// Engaged counts as married here, as does every status but SINGLE.
bool isMarried(const Role& role) { return marriageOf(role).status() != Record::SINGLE; }
// `makeSingle` sets this time after a divorce. Where it is unset it is 0, and the role is not sad.
bool isSad(const Role& role) { return role.now() < marriageOf(role).next_propose_time(); }

Role& partnerOf(const Role& role) {
    require(isMarried(role), "You are not married.");
    return role.world.role(marriageOf(role).spouse());
}

// `kind` is the number kept as `marry_type` in letters and marriages. The item in the bag goes by
// the row's `ID` instead.
const game::Marriage_JiezhiRow& ringOf(const Role& role, int64_t kind) {
    const auto* ring = game::ringOfMarriage(role.tables(), int(kind));
    require(ring, "There is no such ring.");
    return *ring;
}

// Looks only at the list of `role`; whether `other` lists him too is not asked.
bool areFriends(const Role& role, const Role& other) {
    return std::ranges::count(role.state<saved::Friends>().friends(), other.username(),
                              &saved::Friends::Entry::username) > 0;
}

bool canMarry(const Role& role, const Role& other) {
    return game::canMarry(role.data().leader().id(), other.data().leader().id());
}

// ---- Letters

/// Without the letters that have expired, and with the partner as he looks now.
const pb::Marriage& upToDate(Role& role) {
    pb::Marriage& marriage = marriageOf(role);
    // A letter is gone as soon as its full lifetime has passed. The list is pruned when it is
    // looked at, not by a timer.
    eraseIf(*marriage.mutable_proposemsg(), [&](const pb::MarriageMessage& letter) {
        return letter.time() + game::MARRIAGE_LETTER_LIFETIME <= role.now();
    });
    if (isMarried(role)) *marriage.mutable_snap() = snapshotOf(partnerOf(role));
    return marriage;
}

// Returns a copy, since callers go on to drop letters from the same list. An expired letter is
// never found, because `upToDate` removes it first.
std::optional<pb::MarriageMessage> letterOf(Role& role, const std::string& from, int64_t type) {
    for (const pb::MarriageMessage& letter : upToDate(role).proposemsg())
        if (letter.user_name() == from && letter.type() == type) return letter;
    return {};
}

void dropLetter(Role& role, const std::string& from, int64_t type) {
    eraseIf(*marriageOf(role).mutable_proposemsg(), [&](const pb::MarriageMessage& letter) {
        return letter.user_name() == from && letter.type() == type;
    });
}

/// In the place of an earlier one of its type.
pb::MarriageMessage& fileLetter(Role& role, const Role& about, Note::Type type, int64_t ring) {
    // Sender and type together identify a letter, so asking again replaces the old letter and
    // starts its lifetime anew. The returned reference points into the role's list: finish with it
    // before anything is dropped from that list.
    dropLetter(role, about.username(), type);
    pb::MarriageMessage& letter = *marriageOf(role).add_proposemsg();
    letter.set_user_name(about.username());
    *letter.mutable_snap() = snapshotOf(about);
    letter.set_time(role.now());
    letter.set_type(type);
    letter.set_marry_type(ring);
    return letter;
}

template <class Notify>
Notify newsOf(const pb::MarriageMessage& letter) {
    Notify notify;
    notify.set_type(letter.type());
    notify.set_result(letter.result());
    *notify.mutable_proposemsg() = letter;
    return notify;
}

// Declared ahead because `deliver` schedules it, while it calls answer functions that themselves
// lead back to `deliver` or stand further down.
void answerAsMadeUp(Role& role);

// Proposals have a notification of their own; wedding questions and invitations share the other
// one. The letter must be complete by now, as the push carries a copy.
void deliver(Role& role, const pb::MarriageMessage& letter) {
    if (letter.type() == Note::PROPOSAL)
        role.tell("marriage.propose.notify", newsOf<pb::ProposeNotify>(letter));
    else
        role.tell("marriage.start.notify", newsOf<pb::WeddingNotify>(letter));
    // The timer keeps the name and looks the role up when it fires, so no reference has to outlive
    // this call.
    if (role.madeUp())
        role.world.after(
            THINKING, [name = role.username()](World& world) { answerAsMadeUp(world.role(name)); });
}

pb::WeddingGetResp get(Role& role) {
    pb::WeddingGetResp resp;
    *resp.mutable_mdata() = upToDate(role);
    return resp;
}

// ---- The proposal

pb::WedBuyRingResp buyRing(Role& role, const pb::WedBuyRingReq& req) {
    const auto& ring = rowOf<game::Marriage_JiezhiRow>(role.tables(), req.ringid());
    pb::WedBuyRingResp resp;
    Trade trade(role, resp);
    // Only the first entry of `Cost` is charged, and `at` throws if the row has none.
    trade.take(ring.Cost.at(0).id, ring.Cost.at(0).count);
    trade.give(ring.ID);
    return resp;
}

// The tally is kept with the proposer, under the name of the one who refused. A missing entry is
// added with a count of 0, so merely proposing creates one.
pb::MarriageRefusal& refusalsBy(const Role& other, Role& proposer) {
    for (pb::MarriageRefusal& refusal : *marriageOf(proposer).mutable_proposercd())
        if (refusal.user_name() == other.username()) return refusal;
    pb::MarriageRefusal& refusal = *marriageOf(proposer).add_proposercd();
    refusal.set_user_name(other.username());
    return refusal;
}

/// The ring stays in the bag until somebody says yes.
pb::ProPoseResp propose(Role& role, const pb::ProPoseReq& req) {
    enum { CROSSED = 1, TAKEN = 2 };
    require(req.user_name_size() == 1, "One at a time, please.");
    Role& other = role.world.role(req.user_name(0));
    const auto& ring = rowOf<game::Marriage_JiezhiRow>(role.tables(), req.ringid());
    // `req.ringid()` is the item id, needed to look in the bag. The letters carry `kind`, from
    // which `answerProposal` finds the ring again.
    const int kind = kindOfRing(role.tables(), ring);
    require(!isMarried(role) && !isSad(role), "You can't propose now.");
    require(areFriends(role, other) && canMarry(role, other), "You can't propose to this player.");
    require(Trade(role).has(ring.ID) > 0, "You don't have this ring.");
    require(refusalsBy(other, role).times() < game::MARRIAGE_PROPOSE_TIMES_MAX, "No means no.");

    pb::ProPoseResp resp;
    // These two cases are reported in the reply rather than refused, and file no letter. TAKEN
    // wins over CROSSED, which means that the other player's own proposal is already waiting here.
    resp.set_err_type(isMarried(other)                                   ? TAKEN
                      : letterOf(role, other.username(), Note::PROPOSAL) ? CROSSED
                                                                         : 0);
    if (resp.err_type() == 0) {
        // Both sides keep a record: PROPOSED in the proposer's list and PROPOSAL in the other's.
        // Only the second is delivered, and the answer later takes the place of the first.
        fileLetter(role, other, Note::PROPOSED, kind);
        deliver(other, fileLetter(other, role, Note::PROPOSAL, kind));
    }
    *resp.mutable_proposemsg() = upToDate(role).proposemsg();
    *resp.mutable_proposercd() = marriageOf(role).proposercd();
    return resp;
}

/// Opens the gifts of one more day.
void beginDay(Role& role) {
    if (!isMarried(role)) return;
    pb::Marriage& marriage = marriageOf(role);
    // Yesterday's gift does not add up: whether it was taken or not, one gift waits again.
    marriage.set_marry_gift(Record::WAITS);
    marriage.set_today_pray_time(0);
    // Opens the first day still closed and leaves earlier ones alone, claimed or not. For example,
    // TAKEN, WAITS, NOT_YET becomes TAKEN, WAITS, WAITS. Once no day is closed, nothing changes.
    auto& days = *marriage.mutable_sevenday_gift();
    if (const auto next = std::ranges::find(days, Record::NOT_YET); next != days.end())
        *next = Record::WAITS;
}

// Sets up one side of the couple, so it runs once for each with the same kind and room. `trade`
// decides which message reports the gifts.
void engage(Role& role, const Role& partner, int64_t kind, int64_t roomid, Trade trade) {
    pb::Marriage& marriage = marriageOf(role);
    marriage.set_status(Record::ENGAGED);
    marriage.set_spouse(partner.username());
    marriage.set_propose_time(role.now());
    marriage.set_marry_type(kind);
    marriage.set_wedding_room_id(roomid);
    marriage.mutable_sevenday_gift()->Resize(int(game::honeymoon(role.tables(), int(kind)).size()),
                                             Record::NOT_YET);
    // The first day begins at once. This needs the status and the gift slots set above: `beginDay`
    // returns early for a single role and opens only slots that exist.
    beginDay(role);
    trade.give(ringOf(role, kind).Rewards);
}

// A yes that cannot be carried out returns early with a code, and the proposal stays open. A no,
// or a yes that succeeds, removes it and files the answer with the proposer.
pb::ProPoseReplyResp answerProposal(Role& role, const pb::ProPoseReplyReq& req) {
    const auto proposal = letterOf(role, req.user_name(), Note::PROPOSAL);
    require(proposal.has_value(), "This proposal is no longer open.");
    Role& proposer = role.world.role(req.user_name());
    const int64_t kind = proposal->marry_type(), ring = ringOf(role, kind).ID;
    const bool yes = req.result() == 1;
    pb::ProPoseReplyResp resp;
    if (yes) {
        // The first obstacle decides: 1 if the one who answers is married, 2 if he is still sad, 3
        // if the proposer is married. Time has passed since the proposal, so this is checked
        // again.
        resp.set_is_married(isMarried(role) ? 1 : isSad(role) ? 2 : isMarried(proposer) ? 3 : 0);
        if (resp.is_married() != 0) return resp;
        // The ring stayed in the proposer's bag and may have been spent since. This flag covers
        // that as well as a pair that cannot marry.
        resp.set_sex_err(!canMarry(role, proposer) || Trade(proposer).has(ring) == 0);
        if (resp.sex_err() != 0) return resp;
    }

    dropLetter(role, proposer.username(), Note::PROPOSAL);
    pb::MarriageMessage& answer = fileLetter(proposer, role, Note::PROPOSED, kind);
    answer.set_result(yes ? Note::YES : Note::NO);
    auto notify = newsOf<pb::ProposeNotify>(answer);
    if (yes) {
        // Both sides store the same room id now. The church is opened only when the wedding
        // starts, and is then looked up by this id.
        const int64_t roomid = role.world.nextGuid();
        // The proposer's trades are written to `notify` and the other side's to `resp`, so each
        // client hears of its own. `notify` is therefore sent only after the trades.
        Trade(proposer, notify).take(ring, 1);
        engage(proposer, role, kind, roomid, Trade(proposer, notify));
        engage(role, proposer, kind, roomid, Trade(role, resp));
        *notify.mutable_mdata() = upToDate(proposer);
        *resp.mutable_mdata() = upToDate(role);
    } else {
        // `propose` compares this count with its limit. A yes that could not be carried out does
        // not add to it.
        pb::MarriageRefusal& refusals = refusalsBy(role, proposer);
        refusals.set_times(refusals.times() + 1);
    }
    proposer.tell("marriage.propose.notify", notify);
    return resp;
}

// ---- The wedding

void requireEngaged(const Role& role) {
    require(marriageOf(role).status() == Record::ENGAGED, "No wedding is waiting.");
    // The time runs from the engagement. When it is over the status stays ENGAGED, so the couple
    // still counts as married.
    require(role.now() < marriageOf(role).propose_time() + game::MARRIAGE_TIMEOUT,
            "It is too late for the wedding.");
}

pb::WeddingAskResp askToStart(Role& role) {
    requireEngaged(role);
    pb::Marriage& marriage = marriageOf(role);
    require(role.now() >= marriage.last_req_wedding_time() + game::REQ_START_MARRIAGE_CD,
            "You have only just asked.");
    marriage.set_last_req_wedding_time(role.now());
    // The question is filed with the partner alone; the asker keeps just the time of asking, for
    // the cooldown.
    deliver(partnerOf(role), fileLetter(partnerOf(role), role, Note::START, marriage.marry_type()));
    pb::WeddingAskResp resp;
    resp.set_last_req_wedding_time(role.now());
    return resp;
}

// Tries the first `FRIENDS_BROUGHT` others in the population. The count falls with each try, so a
// guest who is not admitted is not replaced by a fourth.
void bringFriends(const Role& host) {
    int wanted = FRIENDS_BROUGHT;
    Church* church = findChurch(host.world, marriageOf(host).wedding_room_id());
    for (Role* guest : host.world.population())
        if (church && guest != &host && wanted-- > 0) admit(*church, *guest);
}

pb::WeddingAskReplyResp answerStart(Role& role, const pb::WeddingAskReplyReq& req) {
    requireEngaged(role);
    Role& asker = partnerOf(role);
    require(letterOf(role, asker.username(), Note::START).has_value(), "Nobody has asked you.");
    dropLetter(role, asker.username(), Note::START);
    const bool yes = req.result() == 1;
    if (yes) {
        // Both may have asked at the same time. One yes settles the partner's question too.
        dropLetter(asker, role.username(), Note::START);
        for (Role* each : {&role, &asker}) {
            marriageOf(*each).set_status(Record::WED);
            marriageOf(*each).set_wedding_time(role.now());
        }
        openChurch(role, asker);
    }
    // The made-up host waits 2 * 3 = 6 seconds before the guests come. `bringFriends` looks the
    // church up again then, and admits nobody if it has closed.
    if (yes && role.madeUp())
        role.world.after(2 * THINKING, [name = role.username()](World& world) {
            bringFriends(world.role(name));
        });

    // The asker gets an answer either way. After a no, the couple stays engaged and the wedding
    // time is left as it was.
    pb::MarriageMessage& answer =
        fileLetter(asker, role, Note::START_ANSWER, marriageOf(role).marry_type());
    answer.set_result(yes ? Note::YES : Note::NO);
    auto notify = newsOf<pb::WeddingNotify>(answer);
    notify.set_wedding_time(marriageOf(role).wedding_time());
    asker.tell("marriage.start.notify", notify);
    pb::WeddingAskReplyResp resp;
    resp.set_wedding_time(notify.wedding_time());
    *resp.mutable_proposemsg() = upToDate(role).proposemsg();
    return resp;
}

pb::WeddingInviteResp invite(const Role& host, const pb::WeddingInviteReq& req) {
    const pb::Marriage& marriage = marriageOf(host);
    const Church* church = findChurch(host.world, marriage.wedding_room_id());
    // The church must be open and the time for invitations not yet over; its last second still
    // counts.
    require(church && host.now() <= marriage.wedding_time() + game::MARRIAGE_INVITE_TIME,
            "This is not the time for invitations.");
    const int64_t guild = host.data().group_data().groupid();
    for (const std::string& name : req.user_name()) {
        Role& guest = host.world.role(name);
        // Friends and members of the host's guild may be invited. The test for a guild id other
        // than 0 keeps two players without a guild from passing as members of the same one.
        const bool known =
            areFriends(host, guest) || (guild && guest.data().group_data().groupid() == guild);
        // Names that do not qualify are skipped, and the rest are still invited.
        if (!known || &guest == &host || name == marriage.spouse()) continue;
        pb::MarriageMessage& letter =
            fileLetter(guest, host, Note::INVITATION, marriage.marry_type());
        // `answerInvitation` finds the church by this id. It and the two nicknames must be set
        // before `deliver` copies the letter.
        letter.set_roomid(marriage.wedding_room_id());
        letter.set_bridenick(host.world.role(church->room().bride().username()).nickname());
        letter.set_groomnick(host.world.role(church->room().groom().username()).nickname());
        deliver(guest, letter);
    }
    return {};
}

pb::WeddingInviteReplyResp answerInvitation(Role& guest, const pb::WeddingInviteReplyReq& req) {
    enum { ENTERED, CLOSED, FULL, DECLINED };
    const auto letter = letterOf(guest, req.user_name(), Note::INVITATION);
    Church* church = letter ? findChurch(guest.world, letter->roomid()) : nullptr;
    pb::WeddingInviteReplyResp resp;
    // The cases are tried in order, so `admit` runs only for a yes with an open church. CLOSED
    // also covers a letter that has expired or was never there.
    resp.set_err(req.result() != 1       ? DECLINED
                 : !church               ? CLOSED
                 : admit(*church, guest) ? ENTERED
                                         : FULL);
    if (resp.err() == ENTERED) *resp.mutable_room() = describe(guest.world, *church);
    // After FULL the invitation stays, so the guest can try again. Every other outcome uses it up.
    if (resp.err() != FULL) dropLetter(guest, req.user_name(), Note::INVITATION);
    *resp.mutable_proposemsg() = marriageOf(guest).proposemsg();
    return resp;
}

/// To throw the partner's question away is to say "not yet".
pb::WeddingDelMsgResp deleteLetter(Role& role, const pb::WeddingDelMsgReq& req) {
    const pb::Marriage& marriage = marriageOf(role);
    // An empty request has result 0, which `answerStart` takes as a no, so the partner hears of
    // it. Past the deadline `answerStart` would refuse, so the letter is then just dropped.
    if (req.type() == Note::START && letterOf(role, req.user_name(), Note::START) &&
        role.now() < marriage.propose_time() + game::MARRIAGE_TIMEOUT)
        answerStart(role, {});
    dropLetter(role, req.user_name(), req.type());
    pb::WeddingDelMsgResp resp;
    *resp.mutable_proposemsg() = upToDate(role).proposemsg();
    return resp;
}

template <class Request>
Request yes() {
    Request req;
    req.set_result(1);
    return req;
}

void answerAsMadeUp(Role& role) {
    // This has to be a copy, because the answers below drop letters from the list being walked.
    const auto letters = upToDate(role).proposemsg();
    for (const pb::MarriageMessage& letter : letters) {
        // With two proposals waiting, the first that can be accepted engages the role. The second
        // yes then comes back with `is_married` 1 and leaves its letter, which the clearing at the
        // end removes.
        if (letter.type() == Note::PROPOSAL) {
            auto req = yes<pb::ProPoseReplyReq>();
            req.set_user_name(letter.user_name());
            answerProposal(role, req);
        } else if (letter.type() == Note::INVITATION) {
            auto req = yes<pb::WeddingInviteReplyReq>();
            req.set_user_name(letter.user_name());
            answerInvitation(role, req);
        } else if (letter.type() == Note::START) {
            answerStart(role, yes<pb::WeddingAskReplyReq>());
        }
    }
    marriageOf(role).clear_proposemsg();
}

// ---- Married life

pb::WeddingDailyRewardResp takeDailyGift(Role& role) {
    pb::Marriage& marriage = marriageOf(role);
    require(marriage.marry_gift() == Record::WAITS, "You have today's gift.");
    marriage.set_marry_gift(Record::TAKEN);
    const auto& ring = ringOf(role, marriage.marry_type());
    pb::WeddingDailyRewardResp resp;
    // The gift is worked out from the time since the engagement, not since the wedding.
    Trade(role, resp).give(game::dailyMarriageGift(ring, role.now() - marriage.propose_time()));
    return resp;
}

pb::WeddingSevenRewardResp takeHoneymoonGift(Role& role, const pb::WeddingSevenRewardReq& req) {
    pb::Marriage& marriage = marriageOf(role);
    // Days count from 1 and slots from 0, so day 1 reads slot 0. The range is tested first, so
    // that the slot is read only if it exists.
    require(req.day() >= 1 && req.day() <= marriage.sevenday_gift_size() &&
                marriage.sevenday_gift(int(req.day()) - 1) == Record::WAITS,
            "This gift is not waiting for you.");
    const int day = int(req.day()) - 1;
    marriage.set_sevenday_gift(day, Record::TAKEN);
    pb::WeddingSevenRewardResp resp;
    // The same index fits the table because `engage` made one slot for each of its honeymoon rows.
    Trade(role, resp)
        .give(game::honeymoon(role.tables(), int(marriage.marry_type())).at(size_t(day))->Rewards);
    return resp;
}

/// Each of the two has a day's blessings of his own: the partner's client learns only the total.
pb::WeddingPrayResp bless(Role& role) {
    constexpr int64_t BLESSED = 7;
    Role& partner = partnerOf(role);
    pb::Marriage& marriage = marriageOf(role);
    const int today = int(marriage.today_pray_time());
    // The next blessing and its price depend on how many were given today. The ring sets a limit
    // as well, and both must allow one more.
    const auto* next = game::nextBlessing(role.tables(), today);
    require(next && game::blessingsLeft(ringOf(role, marriage.marry_type()), today) > 0,
            "No blessings are left today.");
    pb::WeddingPrayResp resp;
    // A blessing with no price skips the trade.
    if (next->Expend > 0) Trade(role, resp).take(game::ITEM_DIAMOND_ID, next->Expend);
    // With counts of 2 today, 10 of his own and 15 in total, this blessing makes them 3, 11 and
    // 16. The partner's total also becomes 16, while his other two counts stay.
    resp.set_today_pray_time(today + 1);
    resp.set_self_pray_time(marriage.self_pray_time() + 1);
    resp.set_total_pray_time(marriage.total_pray_time() + 1);
    marriage.set_today_pray_time(resp.today_pray_time());
    marriage.set_self_pray_time(resp.self_pray_time());
    for (Role* each : {&role, &partner}) {
        marriageOf(*each).set_total_pray_time(resp.total_pray_time());
        updatePower(*each);
    }

    pb::ProposeNotify notify;
    notify.set_type(BLESSED);
    notify.mutable_mdata()->set_total_pray_time(resp.total_pray_time());
    partner.tell("marriage.propose.notify", notify);
    // A made-up partner blesses back once a day: his own count is then above 0, which also stops
    // two made-up partners from answering each other without end. The marriage is checked again
    // because a divorce may come during the wait.
    if (partner.madeUp())
        role.world.after(THINKING, [name = partner.username()](World& world) {
            Role& other = world.role(name);
            if (isMarried(other) && marriageOf(other).today_pray_time() == 0) bless(other);
        });
    return resp;
}

void makeSingle(Role& role, const Role& former) {
    // DIVORCE is not among these types, so the letter that `divorce` files just before stays to be
    // read.
    for (const Note::Type type : {Note::PROPOSED, Note::START, Note::START_ANSWER})
        dropLetter(role, former.username(), type);
    // Starting from an empty record resets status, spouse, room, gifts and blessings together. The
    // remaining letters and the tally of refusals are carried over, so a divorce does not clear
    // earlier refusals.
    pb::Marriage single;
    *single.mutable_proposemsg() = marriageOf(role).proposemsg();
    *single.mutable_proposercd() = marriageOf(role).proposercd();
    // Made-up players have no time of sadness and can accept a new proposal at once.
    if (!role.madeUp()) single.set_next_propose_time(role.now() + game::MARRIAGE_SAD_TIME);
    marriageOf(role) = std::move(single);
    updatePower(role);
}

pb::WeddingDivorceResp divorce(Role& role) {
    // The partner, the room and the ring kind must all be read before `makeSingle` wipes them, so
    // the church is closed and the letter filed first.
    Role& partner = partnerOf(role);
    closeChurch(role.world, marriageOf(role).wedding_room_id());
    fileLetter(partner, role, Note::DIVORCE, marriageOf(role).marry_type());
    makeSingle(role, partner);
    makeSingle(partner, role);
    pb::DivorceNotify notify;
    *notify.mutable_mdata() = upToDate(partner);
    partner.tell("marriage.lihun.notiy", notify);
    pb::WeddingDivorceResp resp;
    *resp.mutable_mdata() = upToDate(role);
    return resp;
}

/// No equipment here is only for couples, so there is none to give back.
pb::WeddingDivorceSmeltResp clearDivorce(Role& role) {
    marriageOf(role).clear_divorce_equips();
    pb::WeddingDivorceSmeltResp resp;
    *resp.mutable_mdata() = upToDate(role);
    return resp;
}

void prepareLogin(Role& role, pb::LoginResp&) {
    // Without this test `upToDate` would create marriage data for a role that has none.
    if (role.data().has_marrydata()) upToDate(role);
}

const Answers marriageAnswers{
    {"marriage.get", get},
    {"marriage.message.del", deleteLetter},
    {"marriage.ring.buy", buyRing},
    {"marriage.propose", propose},
    {"marriage.propose.ack", answerProposal},
    {"marriage.start", askToStart},
    {"marriage.start.ack", answerStart},
    {"marriage.friend.invite", invite},
    {"marriage.friend.ack", answerInvitation},
    {"marriage.sign", takeDailyGift},
    {"marriage.honeymoon", takeHoneymoonGift},
    {"marriage.zhufu", bless},
    {"marriage.lihun", divorce},
    {"marriage.lihun.clear", clearDivorce},
};

// `beginDay` ignores single roles, so it can run for any role at the new day.
const Hooks marriageHooks{OnLogin{prepareLogin}, OnNewDay{beginDay}};

}  // namespace

}  // namespace server
