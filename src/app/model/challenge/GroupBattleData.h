#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "app/model/RoleSnapshot.h"

namespace game {

/// The room in which up to three players gather to defend the town.
struct GroupBattleRoom {
    struct Player {
        std::string uid;
        int ready = 0;
        int pos = 0;                       ///< where the player's leader stands, 1 to 7
        std::optional<RoleSnapshot> data;  ///< none: as it was sent before
        int64_t leader_power = 0;
        bool isNew = false;  ///< his `data` came with this very message
    };
    /// What is behind a card, once somebody has turned it.
    struct Card {
        std::string uid;
        std::string nickname;
        int64_t id = 0;
        int64_t num = 0;
    };

    int64_t guid = 0;
    std::string master;           ///< user name
    int status = 0;               ///< unused
    bool anti_auto_join = false;  ///< closed to those who join any room
    std::string settings;         ///< the message as it came, since it is sent back whole
    int64_t stage_id = 0;         ///< a row of Team_War
    std::vector<Player> player_list;
    std::vector<Card> reward_list;

    /// Null for somebody who isn't in it.
    const Player* player(const std::string& uid) const;
    /// The owner always is.
    bool isAllReady() const;
};

struct GroupBattleInvitation {
    enum Type : int { FRIEND = 1, GUILD = 2 };
    std::string inviter_uid;
    Type type = FRIEND;
    RoleSnapshot inviter;
    int64_t leader_power = 0;
    GroupBattleRoom room;
};

/// The defence of the town with friends.
struct GroupBattleData {
    struct Counters {
        int flop_num = 0;    ///< cards turned
        int reward_num = 0;  ///< fights that have paid
    };

    std::set<std::string> invited;                ///< by the player, since the list was opened
    std::vector<GroupBattleInvitation> inviters;  ///< one from each player
    bool allowShowed = false;                     ///< the player is in town and may be asked
    int showedDay = 0;                            ///< day of the month of the last question
    int tiaozhanCount = 0;                        ///< unused
    std::optional<Counters> zdz_info;
    std::optional<GroupBattleRoom> roomInfo;  ///< the one entered last, with all news of it since

    void setAllowNotify() { allowShowed = true; }
    void disableAllowNotify() { allowShowed = false; }

    /// False when the player has been invited by the same one before: only the newest invitation
    /// counts.
    bool addInviter(GroupBattleInvitation invitation);
    void removeInviter(const std::string& inviter_uid);

    /// Without counters nothing is left.
    int flipsLeft() const;
    int rewardsLeft() const;
};

}  // namespace game
