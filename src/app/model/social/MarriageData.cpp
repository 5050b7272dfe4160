/*
 * Answers questions about the player's marriage and church, and keeps the marriage letters. Waits
 * are worked out from stored times and the clock at the moment of the call, so nothing has to be
 * reset when one runs out. Letters are unique by sender and type: adding, syncing and removing all
 * look that pair up through getMessage. Events are posted after the data has changed, so listeners
 * read the new state.
 */
#include "app/model/social/MarriageData.h"

#include <algorithm>
#include <functional>

#include "app/Registry.h"
#include "app/config/heroes/LeaderIds.h"
#include "app/config/social/MarriageRules.h"
#include "app/events/EventManager.h"
#include "app/events/SocialEvents.h"
#include "app/events/TownEvents.h"
#include "app/model/GameSettings.h"
#include "app/model/heroes/CharacterRecord.h"

namespace game {

namespace {

constexpr const char* FIRST_VISIT = "marriage.enter.first";

LocalTime now() { return ixo.time->nowtime(); }

LocalTime timeFor(const std::map<std::string, LocalTime>& times, const std::string& username) {
    const auto found = times.find(username);
    return found == times.end() ? LocalTime() : found->second;
}

}  // namespace

// ---- the church --------------------------------------------------------------------------------

bool WeddingRoom::checkFriendIn(const std::string& username) const {
    return std::ranges::count(friends, username, &RoleBaseInfo::username) > 0;
}

// Kinds count from 1 and the list from 0, so kind must be at least 1. With limit_times {2, 0, 1},
// kind 3 reads index 2 and gives 1, while kind 4 gives 0.
int WeddingRoom::given(const std::string& username, int kind) const {
    const auto gifts = std::ranges::find(guest_diamond_list, username, &Gifts::user_name);
    if (gifts == guest_diamond_list.end() || kind > std::ssize(gifts->limit_times)) return 0;
    return gifts->limit_times.at(size_t(kind) - 1);
}

bool WeddingRoom::validHongbao(int64_t id, const std::string& username) const {
    const auto envelope = std::ranges::find(hongbao, id, &Envelope::id);
    return envelope != hongbao.end() && std::ranges::count(envelope->users, username) == 0;
}

// The result is also this side's bit in `status`, so it can go to hasVowed as it is: 2 if isFemale
// holds, else 1.
WeddingRoom::Side sideInChurch(int64_t leader) {
    return isFemale(leader) ? WeddingRoom::GROOM : WeddingRoom::BRIDE;
}

// ---- times -------------------------------------------------------------------------------------

bool MarriageData::checkMarriageTimeout() const {
    return data.status == MarriageRecord::ENGAGED && now() - MARRIAGE_TIMEOUT >= data.propose_time;
}

// The request's time is on the server's clock, so the local time is converted before they are
// compared. For a wait of 60 and a request at 1000, this holds until 1059 and ends at 1060.
bool MarriageData::checkInProposeCD() const {
    return data.status == MarriageRecord::ENGAGED &&
           ixo.time->toServer(now()) - REQ_START_MARRIAGE_CD < data.last_req_wedding_time;
}

bool MarriageData::checkInSad() const {
    return data.status == MarriageRecord::SINGLE && data.next_propose_time &&
           ixo.time->toServer(now()) < data.next_propose_time;
}

bool MarriageData::checkProposeMax(const std::string& username) const {
    const auto refusal =
        std::ranges::find(data.proposercd, username, &MarriageRecord::Refusal::user_name);
    return refusal != data.proposercd.end() && refusal->times >= MARRIAGE_PROPOSE_TIMES_MAX;
}

bool MarriageData::checkInviteOverCD() const {
    return data.wedding_time < now() - MARRIAGE_INVITE_TIME;
}

// Stores the end of the wait, not its start, so each request can have its own duration. A new one
// replaces the old end, even a later one.
void MarriageData::addProposeCD(const std::string& username, int64_t duration) {
    proposeRequests[username] = now() + duration;
}

bool MarriageData::checkProposeCD(const std::string& username) const {
    return now() < timeFor(proposeRequests, username);
}

void MarriageData::addInviteCD(const std::string& username, int64_t duration) {
    inviteRequests[username] = now() + duration;
}

// Includes the last second, unlike checkProposeCD: with an end of 1000, an invitation is still
// held back at 1000, a proposal no longer.
bool MarriageData::checkInviteCD(const std::string& username) const {
    return now() <= timeFor(inviteRequests, username);
}

// ---- red points --------------------------------------------------------------------------------

bool MarriageData::checkRedPointGifts() const {
    return std::ranges::count(data.gifts, MarriageRecord::WAITS) > 0;
}

// Either mark ends the first visit: the server's init_flag, or the role's own setting that
// clearFirstEnterFlag saves.
bool MarriageData::checkIsFirstEnter() const {
    return data.init_flag != 1 && ixo.sets->getRole(FIRST_VISIT) != "1";
}

bool MarriageData::checkRedPoint() const {
    return checkRedPointSign() || checkRedPointGifts() || checkIsFirstEnter();
}

void MarriageData::clearFirstEnterFlag() {
    ixo.sets->addToRole(FIRST_VISIT, "1");
    ixo.sets->save();
    ixo.evt->post(UPDATEA_HALL_POINT);
}

// ---- letters -----------------------------------------------------------------------------------

MarriageMessage* MarriageData::getMessage(const std::string& username, MarriageMessage::Type type) {
    const auto held = std::ranges::find_if(data.messages, [&](const MarriageMessage& letter) {
        return letter.username == username && letter.type == type;
    });
    // Points into the vector, so it is good only until letters are added or removed.
    return held == data.messages.end() ? nullptr : &*held;
}

void MarriageData::addMessage(MarriageMessage message) {
    MarriageMessage* held = getMessage(message.username, message.type);
    if (!held) {
        data.messages.push_back(message);
        return ixo.evt->post(MARRIAGE_MESSAGE, {&message});
    }
    // The new letter inherits the mark, or a pop-up already shown would count as unseen.
    message.notified = held->notified;
    *held = std::move(message);
    ixo.evt->post(MARRIAGE_MESSAGE, {});
}

void MarriageData::syncMessageFromServer(std::vector<MarriageMessage> messages) {
    data.messages.clear();
    for (MarriageMessage& message : messages) {
        // Searches the letters taken over so far: if the server sends a pair twice, the later one
        // wins, in the place of the first.
        if (MarriageMessage* held = getMessage(message.username, message.type))
            *held = std::move(message);
        else
            data.messages.push_back(std::move(message));
    }
    ixo.evt->post(MARRIAGE_MESSAGE, {});
}

void MarriageData::removeMessage(const std::string& username, MarriageMessage::Type type) {
    const MarriageMessage* held = getMessage(username, type);
    if (!held) return;
    data.messages.erase(data.messages.begin() + (held - data.messages.data()));
    ixo.evt->post(MARRIAGE_MESSAGE, {});
}

void MarriageData::updateMessageLifecycle() {
    if (std::erase_if(data.messages, std::mem_fn(&MarriageMessage::expired)))
        ixo.evt->post(MARRIAGE_MESSAGE, {});
}

bool MarriageMessage::expired() const { return timestamp <= now() - MARRIAGE_LETTER_LIFETIME; }

}  // namespace game
