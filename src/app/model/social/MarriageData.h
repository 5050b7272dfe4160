#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "app/model/RoleSnapshot.h"

namespace game {

/// A letter about marriage. There is one of each type from a player.
struct MarriageMessage {
    enum Type : int {
        PROPOSED = 1,  ///< by the player
        PROPOSAL = 2,  ///< to the player
        INVITATION = 4,
        START = 5,  ///< the partner wants to begin the wedding
        START_ANSWER = 6,
        DIVORCE = 8,
    };
    enum Answer : int { WAITING = 0, YES = 1, NO = 2 };

    std::string username;
    RoleSnapshot snap;
    LocalTime timestamp;
    Type type = {};
    int marry_type = 0;  ///< the ring
    int64_t roomid = 0;
    std::string lnickname;  ///< the bride
    std::string rnickname;  ///< the groom
    Answer result = WAITING;
    bool notified = false;  ///< its pop-up was shown

    bool expired() const;
};

/// The church, with all who are in it.
struct WeddingRoom {
    /// Also the bits of `status`.
    enum Side { BRIDE = 1, GROOM = 2 };
    /// The types of the room's pushes.
    enum News { GUEST_CAME = 1, GUEST_LEFT = 2, GIFT = 3, ENVELOPES = 5, VOWS = 7, CLOSED = 8 };
    struct Gifts {
        std::string user_name;
        std::string nickname;
        ServerTime time;  ///< unused
        int64_t diamond = 0;
        int64_t bride_diamond = 0;  ///< to be collected, like the next
        int64_t groom_diamond = 0;
        std::vector<int> limit_times;  ///< how many of each kind
    };
    struct Envelope {
        int64_t id = 0;
        std::vector<std::string> users;  ///< who took something out
    };

    int64_t roomid = 0;
    int status = 0;  ///< vows: 1 the bride's, 2 the groom's, 3 both
    LocalTime start_time;
    int marry_type = 0;
    int send_hongbao_time = 0;
    RoleBaseInfo bride;
    RoleBaseInfo groom;
    std::vector<RoleBaseInfo> friends;
    std::vector<Gifts> guest_diamond_list;
    std::vector<Envelope> hongbao;

    bool hasVowed(Side side) const { return status == side || status == (BRIDE | GROOM); }
    bool checkFriendIn(const std::string& username) const;
    /// How many presents of a kind, from 1, a guest has given.
    int given(const std::string& username, int kind) const;
    /// The envelope is on offer, and this player hasn't caught it yet.
    bool validHongbao(int64_t id, const std::string& username) const;
};

/// The side whose vow a leader speaks in the church, and whose share of the gifts he collects.
/// The server's roles don't follow the pictures: whom `isFemale` holds for is the groom.
WeddingRoom::Side sideInChurch(int64_t leader);

/// The player's marriage as the server tells it.
struct MarriageRecord {
    enum Status : int { SINGLE = 0, ENGAGED = 1, WED = 2 };
    enum Gift : int { NOT_YET = 0, WAITS = 1, TAKEN = 2 };
    struct Refusal {
        std::string user_name;
        int type = 0;  ///< unused
        int times = 0;
    };

    Status status = SINGLE;
    LocalTime propose_time;
    LocalTime wedding_time;
    int marry_type = 0;
    Gift sign = NOT_YET;  ///< the daily gift
    int64_t roomid = 0;
    int64_t cur_roomid = 0;  ///< unused
    int64_t loveval = 0;     ///< unused
    int total_pray_time = 0;
    int today_pray_time = 0;
    int self_pray_time = 0;
    std::vector<Gift> gifts;  ///< of the honeymoon, by day
    std::vector<MarriageMessage> messages;
    std::string partnerUserName;
    RoleSnapshot partner;
    int days = 0;  ///< since the proposal, which was on day 1
    ServerTime last_req_wedding_time;
    ServerTime next_propose_time;
    std::vector<Refusal> proposercd;
    std::vector<int64_t> divorce_equips;
    int divorce_flag = 0;  ///< unused
    int init_flag = 0;

    bool isMarriaged() const { return status == ENGAGED || status == WED; }
};

/// The player's marriage, and the church that the player is in.
struct MarriageData {
    MarriageRecord data;
    std::optional<WeddingRoom> room;
    // Until when the player can't ask somebody again.
    std::map<std::string, LocalTime> proposeRequests;
    std::map<std::string, LocalTime> inviteRequests;

    bool isMarriaged() const { return data.isMarriaged(); }
    bool isPartnr(const std::string& username) const { return username == data.partnerUserName; }

    /// The engaged couple has let the time for its wedding pass.
    bool checkMarriageTimeout() const;
    /// The player has only just asked the partner to begin the wedding.
    bool checkInProposeCD() const;
    /// The wait after a divorce.
    bool checkInSad() const;
    /// This player has refused too often.
    bool checkProposeMax(const std::string& username) const;
    /// It is too late for invitations.
    bool checkInviteOverCD() const;

    // The same player isn't asked again for so many seconds.
    void addProposeCD(const std::string& username, int64_t duration);
    bool checkProposeCD(const std::string& username) const;
    void addInviteCD(const std::string& username, int64_t duration);
    bool checkInviteCD(const std::string& username) const;

    /// Of the church that the player is in, else 0.
    int64_t getCurrRoomId() const { return room ? room->roomid : 0; }
    /// Of the couple's own, else 0.
    int64_t getSelfRoomId() const { return isMarriaged() ? data.roomid : 0; }
    /// The player is in the own church.
    bool isSelfRoom() const { return getCurrRoomId() != 0 && getCurrRoomId() == getSelfRoomId(); }

    // Red points: the daily gift waits, one of the honeymoon does, the player was never in the
    // church's screen, and any of the three.
    bool checkRedPointSign() const { return data.sign == MarriageRecord::WAITS; }
    bool checkRedPointGifts() const;
    bool checkIsFirstEnter() const;
    bool checkRedPoint() const;
    /// The first visit is made. Posts UPDATEA_HALL_POINT.
    void clearFirstEnterFlag();

    /// Keeps a letter, in the place of the one of its type from the same player when there is one.
    /// Posts MARRIAGE_MESSAGE.
    void addMessage(MarriageMessage message);
    /// Takes the place of all letters. Posts MARRIAGE_MESSAGE.
    void syncMessageFromServer(std::vector<MarriageMessage> messages);
    /// Null when there is none.
    MarriageMessage* getMessage(const std::string& username, MarriageMessage::Type type);
    /// Posts MARRIAGE_MESSAGE if there was one.
    void removeMessage(const std::string& username, MarriageMessage::Type type);
    bool hasMessage() const { return !data.messages.empty(); }
    /// Drops the letters that are a day old. Posts MARRIAGE_MESSAGE if there were any.
    void updateMessageLifecycle();
};

}  // namespace game
