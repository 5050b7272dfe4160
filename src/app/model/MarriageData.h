#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "app/model/RoleSnapshot.h"

namespace game {

/// A letter about marriage. There is one of each type from a player.
struct MarriageMessage {
    enum Type {
        PROPOSED = 1,  ///< by the player
        PROPOSAL = 2,  ///< to the player
        INVITATION = 4,
        START = 5,  ///< the partner wants to begin the wedding
        START_ANSWER = 6,
        DIVORCE = 8,
    };

    std::string username;
    RoleSnapshot snap;
    LocalTime timestamp;
    int type = 0;
    int marry_type = 0;  ///< the ring
    int64_t roomid = 0;
    std::string lnickname;  ///< the bride
    std::string rnickname;  ///< the groom
    int result = 0;         ///< 1 yes, 2 no
    bool notified = false;  ///< its pop-up was shown
};

/// The church, with all who are in it.
struct WeddingRoom {
    struct Gifts {
        std::string user_name;
        std::string nickname;
        ServerTime time;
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
};

/// The player's marriage as the server tells it.
struct MarriageRecord {
    enum Status { SINGLE = 0, ENGAGED = 1, WED = 2 };
    struct Refusal {
        std::string user_name;
        int type = 0;
        int times = 0;
    };

    int status = SINGLE;
    LocalTime propose_time;
    LocalTime wedding_time;
    int marry_type = 0;
    int sign = 0;  ///< the daily gift: 1 waits, 2 taken
    int64_t roomid = 0;
    int64_t cur_roomid = 0;
    int64_t loveval = 0;
    int total_pray_time = 0;
    int today_pray_time = 0;
    int self_pray_time = 0;
    std::vector<int> gifts;  ///< of the honeymoon, by day: 1 waits, 2 taken
    std::vector<MarriageMessage> messages;
    std::string partnerUserName;
    RoleSnapshot partner;
    int days = 0;  ///< since the proposal, which was on day 1
    ServerTime last_req_wedding_time;
    ServerTime next_propose_time;
    std::vector<Refusal> proposercd;
    std::vector<int64_t> divorce_equips;
    int divorce_flag = 0;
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
    /// Of the church that the player is in, else 0.
    int64_t getCurrRoomId() const { return room ? room->roomid : 0; }

    // Red points: the daily gift waits, one of the honeymoon does, the player was never in the
    // church's screen, and any of the three.
    bool checkRedPointSign() const { return data.sign == 1; }
    bool checkRedPointGifts() const;
    bool checkIsFirstEnter() const;
    bool checkRedPoint() const;

    /// Keeps a letter, in the place of the one of its type from the same player when there is one.
    /// Posts MARRIAGE_MESSAGE.
    void addMessage(MarriageMessage message);
    /// Takes the place of all letters. Posts MARRIAGE_MESSAGE.
    void syncMessageFromServer(std::vector<MarriageMessage> messages);
    bool hasMessage() const { return !data.messages.empty(); }
    /// Drops the letters that are a day old. Posts MARRIAGE_MESSAGE if there were any.
    void updateMessageLifecycle();
};

}  // namespace game
