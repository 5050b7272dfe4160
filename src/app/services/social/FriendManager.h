#pragma once

#include <algorithm>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "app/config/social/FriendRules.h"
#include "app/events/EventManager.h"
#include "app/model/RoleSnapshot.h"
#include "app/model/parse/Messages.h"
#include "app/utils/Cooldown.h"

namespace pb {
class Friend;
class FriendError;
class FriendList;
class FriendListResp;
class FriendNotify;
}  // namespace pb

namespace game {

/// A friend, or somebody who may become one.
struct FriendRecord {
    std::string name;  ///< the user name
    RoleSnapshot snap;
    bool give = false;  ///< the player has given today's gift
    FriendGift pick = NO_GIFT;
    ServerTime time;    ///< when the entry was made
    int64_t login = 0;  ///< seconds since the last login
};
using FriendRecords = std::vector<FriendRecord>;

/// The player's friends, applications and gifts (`ixo.friends`). The lists hold what was loaded,
/// each name once; the counts are the server's totals.
class FriendManager {
public:
    FriendManager();
    void resetData();
    /// Asks for the friends again: pushes were lost, or a reply doesn't tell everything. Applicants
    /// come once their tab is looked at.
    void renew(std::function<void()> done = {});

    FriendRecords list;    ///< friends
    FriendRecords rlist;   ///< recommended players
    FriendRecords accept;  ///< who has asked the player
    FriendRecords apply;   ///< whom the player has asked

    bool friend_point = false;  ///< red point: there is a new friend
    Cooldown reTimeLimit{2};    ///< between two refreshes of the recommendations

    bool checkIsFriend(const std::string& name) const;
    bool checkInApply(const std::string& name) const;
    /// The server has told how many applicants there are; a push only tells of one more.
    bool knowsApplicants() const { return knowsApplicants_; }
    /// There is no room for another friend.
    bool checkFriendNum() const { return maxFriend_ >= MOST_FRIENDS; }
    /// No more gifts can be received today.
    bool checkGift() const { return curGetGift_ >= maxGetGift_; }

    int getMaxFriend() const { return maxFriend_; }
    void setMaxFriend(int count) { maxFriend_ = count; }  ///< unused
    int getMaxAccept() const { return maxAccept_; }
    void setMaxAccept(int count) { maxAccept_ = count; }  ///< unused
    /// Gifts that the player may still give today.
    int getMaxGive() const { return maxGift_; }
    void setMaxGive(int count) { maxGift_ = count; }
    /// The amount received today.
    int getGift() const { return curGetGift_; }
    void setGift(int amount) { curGetGift_ = amount; }
    /// Gifts that wait to be picked up.
    int getPowPointNum() const { return pow_point_; }
    void setPowPointNum(int count) { pow_point_ = std::max(count, 0); }
    /// How many of them picking up all would take.
    int getMaxShow() const;
    /// Red point: there is a new application.
    bool getApplyPointFlag() const { return apply_point_; }
    void setApplyPointFlag(bool flag) { apply_point_ = flag; }
    /// Any of the three red points is lit.
    bool hasPoint() const { return apply_point_ || friend_point || pow_point_ > 0; }

    // ---- Replies and pushes

    static FriendRecord parserFriend(const pb::Friend& message);
    static FriendRecords parserFriends(const Messages<pb::Friend>& messages);
    /// Shows why the server has refused.
    static void parseErr(const pb::FriendError& err);

    enum Page { FRIENDS = 1, RECOMMENDED, APPLICANTS };
    static constexpr int BLOCK = 20;  ///< entries of one list request
    /// A reply to "get.friendlist", and the page that it was asked for.
    void initFriendList(const pb::FriendListResp& resp, Page page);
    /// The push "friend.notify": sets the red points and posts FRIEND_NOTIFY.
    void receive(const pb::FriendNotify& notify);

    // ---- Lists. A name that no entry has changes nothing.

    void resetRList(const FriendRecords& players);
    void addApplyInfo(const FriendRecords& players);
    void removeInApplyByName(const std::string& name);

    /// At the front, while there is room.
    void addFList(const FriendRecord& player);
    /// Gives the nickname, or the name itself when it is nobody's.
    std::string removeFListByName(const std::string& name);

    void addFAccept(const FriendRecord& player);
    void removeFAcceptByName(const std::string& name);
    void removeFAcceptByList(const FriendRecords& players);
    void clearFAccept();
    /// These applicants were accepted; all were.
    void syncFList(const FriendRecords& players);
    void syncAllFlist();

    enum GiftAction { PICK_UP, GIVE };
    void syncGiftInfo(const std::vector<std::string>& names, GiftAction type);
    void syncAllGiftInfo(GiftAction type);
    /// Gifts can be given and picked up anew.
    void beginDay();

private:
    void parserFList(const pb::FriendList& lists);
    /// Applies a push, and gives whom it is about.
    std::optional<FriendRecord> udpateFriendValue(const pb::FriendNotify& notify);

    int maxFriend_ = 0;
    int maxAccept_ = 0;
    int maxGift_ = 0;
    int curGetGift_ = 0;
    int maxGetGift_ = 0;
    int pow_point_ = 0;
    bool apply_point_ = false;
    bool knowsApplicants_ = false;
    ListenerSet listeners_;
};

}  // namespace game
