/*
 * Keeps the player's friends, applications and gift counts in step with the server. Replies are
 * parsed into records and merged by name into lists that may hold only the pages loaded so far, so
 * the totals are counted apart and each change of a friend or an applicant has to move them too. A
 * login asks for the friends anew, and the player's leaving empties the lists. A push first lights
 * its red point, then changes the lists, then posts its event, and at last has the chat flag
 * updated.
 */
#include "app/services/social/FriendManager.h"

#include "app/Service.h"
#include "app/events/LoginEvents.h"
#include "app/events/SocialEvents.h"
#include "app/manager/GameManager.h"
#include "app/model/parse/Snapshots.h"
#include "app/model/parse/Take.h"
#include "app/services/PointUtils.h"
#include "net/Nets.h"
#include "proto/login.pb.h"
#include "proto/social.pb.h"

namespace game {

namespace {

// Gives a pointer into the vector itself, or null when nobody has that name. It holds only until
// the vector next grows or shrinks.
template <class Records>
auto* named(Records& list, const std::string& name) {
    const auto found = std::ranges::find(list, name, &FriendRecord::name);
    return found == list.end() ? nullptr : &*found;
}

/// Each takes the place of the entry of its name, or comes last.
void addLocalInfo(FriendRecords& list, const FriendRecords& players) {
    for (const FriendRecord& player : players) {
        // Looked up anew for each player, since `push_back` may move all entries to other memory.
        if (FriendRecord* held = named(list, player.name))
            *held = player;
        else
            list.push_back(player);
    }
}

// The record is moved out before its place is erased, so the caller still has its gift flags and
// nickname to settle the counts with.
std::optional<FriendRecord> takeOut(FriendRecords& list, const std::string& name) {
    FriendRecord* held = named(list, name);
    if (!held) return {};
    FriendRecord player = std::move(*held);
    list.erase(list.begin() + (held - list.data()));
    return player;
}

// Picking up changes only a gift that waits: an entry with NO_GIFT stays so, even when all gifts
// are picked up at once.
void markGift(FriendRecord& player, FriendManager::GiftAction type) {
    if (type == FriendManager::GIVE)
        player.give = true;
    else if (player.pick == GIFT_WAITS)
        player.pick = GIFT_PICKED;
}

}  // namespace

FriendManager::FriendManager() : listeners_(*ixo.evt) {
    listeners_.add(PLAYER_LEFT, [this] { resetData(); });
    listeners_.add(LOGIN_SUCCESS, [this] { renew(); });
    listeners_.add(LOGIN_DATA, [this](const LoginData& login) {
        // Without these flags in the login data the red points stay as they are.
        if (!login.resp.role_data().has_redpflags()) return;
        const auto& points = login.resp.role_data().redpflags();
        setApplyPointFlag(points.friend_accept_flag() > 0);
        setPowPointNum(int(points.friend_gift_num()));
    });
}

void FriendManager::resetData() {
    for (FriendRecords* records : {&list, &rlist, &accept, &apply}) records->clear();
    maxAccept_ = maxFriend_ = maxGift_ = pow_point_ = 0;
    apply_point_ = friend_point = knowsApplicants_ = false;
    reTimeLimit.stop();
}

void FriendManager::renew(std::function<void()> done) {
    pb::FriendListReq req;
    // Asks for as many as are held, so that a list scrolled far down doesn't shrink: with 35
    // friends loaded it asks for 35, with 5 for a whole block of 20.
    req.set_num(std::max(BLOCK, int(list.size())));
    req.set_page(FRIENDS);
    req.set_start(1);
    nets.ask("get.friendlist", req, [this, done = std::move(done)](const pb::FriendListResp& resp) {
        // Emptied only now, so that the old entries stay visible while the request is under way.
        // It must come before the merge, which would otherwise keep friends who are gone. The
        // recommendations stay.
        for (FriendRecords* records : {&list, &accept, &apply}) records->clear();
        maxAccept_ = 0;
        knowsApplicants_ = false;
        initFriendList(resp, FRIENDS);
        ixo.evt->post(FRIENDS_RENEWED);
        if (done) done();
    });
}

bool FriendManager::checkIsFriend(const std::string& name) const { return named(list, name); }
bool FriendManager::checkInApply(const std::string& name) const { return named(apply, name); }

int FriendManager::getMaxShow() const {
    // Rounds up, because a remainder smaller than one gift still lets one be picked up. Were
    // FRIEND_GIFT 5 and 12 still allowed, (12 + 4) / 5 gives 3, cut to 2 if only two wait. The
    // upper bound of `clamp` must not be below 0, so `pow_point_` may never be negative.
    return std::clamp((maxGetGift_ - curGetGift_ + FRIEND_GIFT - 1) / FRIEND_GIFT, 0, pow_point_);
}

// ---- Replies and pushes

FriendRecord FriendManager::parserFriend(const pb::Friend& message) {
    FriendRecord player;
    player.name = message.username();
    player.snap = parseSnapData(message.snap());
    take(player.give, message.give_flag());
    // Clamped before the cast, so that a number outside the known range can't become an undefined
    // gift state.
    player.pick = FriendGift(std::clamp<int64_t>(message.pick_flag(), NO_GIFT, GIFT_PICKED));
    take(player.time, message.create_time());
    player.login = message.last_login_int();
    return player;
}

FriendRecords FriendManager::parserFriends(const Messages<pb::Friend>& messages) {
    return parseEach(messages, parserFriend);
}

void FriendManager::parseErr(const pb::FriendError& err) {
    using enum FriendObstacle;
    static constexpr struct {
        FriendObstacle no;
        std::string_view msg;
        TextName text;
    } ERRORS[] = {{NOBODY, "", "friend.no_such_player"},
                  {ONESELF, "", "friend.cannot_befriend_self"},
                  {LISTED, "friend", "friend.already_friends"},
                  {LISTED, "rcmd", "friend.suggestion_already_asked"},
                  {LISTED, "accept", "friend.asked_you_already"},
                  {OWN_LIST_FULL, "", "friend.your_list_full"},
                  {OTHER_LIST_FULL, "", "friend.their_list_full"}};
    // The first fitting row wins, and an empty `msg` fits any. LISTED with "rcmd" passes over the
    // "friend" row and shows the text about the suggestion.
    for (const auto& known : ERRORS)
        if (int(known.no) == err.no() && (known.msg.empty() || known.msg == err.msg()))
            return ixo.game->showTip(ixo.text(known.text));
    // LISTED with an unknown `msg` shows nothing; other numbers without a row are looked up as a
    // string.
    if (err.no() != int(LISTED)) ixo.game->showTip(ixo.string(err.no()));
}

void FriendManager::initFriendList(const pb::FriendListResp& resp, Page page) {
    if (resp.has_friend_list()) parserFList(resp.friend_list());
    // The total counts whatever page was asked for, so it goes to a different count each time, and
    // that of the recommendations is dropped.
    if (resp.has_total() && page == FRIENDS) take(maxFriend_, resp.total());
    if (resp.has_total() && page == APPLICANTS) take(maxAccept_, resp.total());
    knowsApplicants_ |= page == APPLICANTS;
    if (resp.has_give_num()) take(maxGift_, resp.give_num());
}

void FriendManager::parserFList(const pb::FriendList& lists) {
    take(curGetGift_, lists.cur_gift_num());
    take(maxGetGift_, lists.max_gift_num());
    addLocalInfo(list, parserFriends(lists.friend_()));
    addLocalInfo(rlist, parserFriends(lists.recmd()));
    addLocalInfo(accept, parserFriends(lists.accept()));
    addLocalInfo(apply, parserFriends(lists.apply()));
}

void FriendManager::receive(const pb::FriendNotify& notify) {
    if (!notify.has_type()) return;
    const auto change = FriendChange(notify.type());
    // These checks read the counts before the push is applied: a friend who takes the last free
    // place still lights the point, though the list is full afterwards.
    if (change == FriendChange::APPLIED && !checkFriendNum()) apply_point_ = true;
    if (change == FriendChange::ADDED && !checkFriendNum()) friend_point = true;
    if (change == FriendChange::GIFT && !checkGift()) ++pow_point_;
    // The lists are changed before the event is posted, so listeners find them up to date. A push
    // without a player, or of an unknown type, posts nothing.
    if (const auto player = udpateFriendValue(notify))
        ixo.evt->post(FRIEND_NOTIFY, {change, *player});
    ixo.point->updateChatFlag();
}

std::optional<FriendRecord> FriendManager::udpateFriendValue(const pb::FriendNotify& notify) {
    if (!notify.has_friend_()) return {};
    FriendRecord player = parserFriend(notify.friend_());
    switch (FriendChange(notify.type())) {
        case FriendChange::APPLIED:
            addFAccept(player);
            return player;
        case FriendChange::ADDED:
            syncFList({player});
            return player;
        case FriendChange::TURNED_DOWN:
            // The name is struck from both lists, whichever side had applied.
            removeInApplyByName(player.name);
            removeFAcceptByName(player.name);
            return player;
        case FriendChange::REMOVED:
            // The application that began the friendship would forbid a new one.
            removeInApplyByName(player.name);
            // The nickname comes from the entry just removed. For somebody not in the list the
            // push keeps its own, since the removal would only give back the user name.
            if (checkIsFriend(player.name)) player.snap.nickname = removeFListByName(player.name);
            return player;
        case FriendChange::GIFT:
            FriendRecord* giver = named(list, player.name);
            if (giver) giver->pick = GIFT_WAITS;
            // Listeners get the full entry with its gift now waiting, or the pushed record when
            // the giver isn't loaded.
            return giver ? *giver : player;
    }
    return {};
}

// ---- Lists

void FriendManager::resetRList(const FriendRecords& players) {
    rlist.clear();
    addLocalInfo(rlist, players);
}

void FriendManager::addApplyInfo(const FriendRecords& players) { addLocalInfo(apply, players); }

void FriendManager::removeInApplyByName(const std::string& name) { takeOut(apply, name); }

void FriendManager::addFList(const FriendRecord& player) {
    // A name already present must not get this far, or it would be counted twice.
    if (checkFriendNum() || checkIsFriend(player.name)) return;
    list.insert(list.begin(), player);
    ++maxFriend_;
    // A new friend can be given a gift today as well.
    ++maxGift_;
}

std::string FriendManager::removeFListByName(const std::string& name) {
    const auto gone = takeOut(list, name);
    if (!gone) return name;
    maxFriend_ = std::max(maxFriend_ - 1, 0);
    // Only a friend without today's gift takes a chance to give away: with 12 gifts left, losing
    // one who already had his leaves 12, losing another leaves 11.
    if (!gone->give) maxGift_ = std::max(maxGift_ - 1, 0);
    if (gone->pick == GIFT_WAITS) setPowPointNum(pow_point_ - 1);
    return gone->snap.nickname;
}

void FriendManager::addFAccept(const FriendRecord& player) {
    if (named(accept, player.name)) return;
    accept.insert(accept.begin(), player);
    ++maxAccept_;
}

void FriendManager::removeFAcceptByName(const std::string& name) {
    if (takeOut(accept, name)) maxAccept_ = std::max(maxAccept_ - 1, 0);
}

// `players` must not be `accept` itself, which shrinks during the loop; `syncAllFlist` serves that
// case.
void FriendManager::removeFAcceptByList(const FriendRecords& players) {
    for (const FriendRecord& player : players) removeFAcceptByName(player.name);
}

void FriendManager::clearFAccept() {
    accept.clear();
    maxAccept_ = 0;
}

void FriendManager::syncFList(const FriendRecords& players) {
    for (const FriendRecord& player : players) addFList(player);
    removeFAcceptByList(players);
}

void FriendManager::syncAllFlist() {
    // The applicants have to be copied over before their list is cleared.
    for (const FriendRecord& player : accept) addFList(player);
    clearFAccept();
}

// Only marks the entries; the gift counts have setters of their own.
void FriendManager::syncGiftInfo(const std::vector<std::string>& names, GiftAction type) {
    for (const std::string& name : names)
        if (FriendRecord* player = named(list, name)) markGift(*player, type);
}

void FriendManager::syncAllGiftInfo(GiftAction type) {
    for (FriendRecord& player : list) markGift(player, type);
}

void FriendManager::beginDay() {
    int waiting = 0;
    for (FriendRecord& player : list) {
        player.give = false;
        if (player.pick == GIFT_PICKED) player.pick = NO_GIFT;
        waiting += player.pick == GIFT_WAITS;
    }
    // Every friend can be given one gift again, including those not loaded.
    maxGift_ = maxFriend_;
    curGetGift_ = 0;
    // A gift pushed after the limit was reached was marked on its entry but not counted. With 2
    // counted and 5 marked it becomes 5; with 8 counted and 5 marked it stays 8, as the list may
    // not hold all givers.
    pow_point_ = std::max(pow_point_, waiting);  // those beyond yesterday's limit count again
    ixo.point->updateChatFlag();
}

const Service friendManager{&Registry::friends};

}  // namespace game
