// Friends, applications, the daily gifts and fights among friends.
// Made-up players accept everybody and give back.
#include <algorithm>
#include <map>

#include "app/combat/record/Wire.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/LeaderIds.h"
#include "app/config/social/FriendRules.h"
#include "app/config/text/TextNames.h"
#include "app/events/SocialEvents.h"
#include "app/model/heroes/CharacterRecord.h"
#include "proto/fights.pb.h"
#include "proto/login.pb.h"
#include "proto/server_social.pb.h"
#include "server/game/Answers.h"
#include "server/game/Dice.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/battle/Fights.h"
#include "server/game/heroes/Formations.h"
#include "server/game/roles/Snapshots.h"

namespace server {

namespace {

using game::FriendChange, game::FriendObstacle;
using enum game::FriendObstacle;
using Entry = saved::Friends::Entry;
using Entries = google::protobuf::RepeatedPtrField<Entry>;
using Names = std::vector<std::string>;

// Keeps each role's circle of friends and answers the requests about it. A relation is stored on
// both sides: apply adds to `asked` of one role and `applicants` of the other, answerApplication
// turns the pair into two friend entries or drops it, and removeFriends deletes both. The gift
// code relies on this, as it uses the other side's entry without checking for it. Other players
// learn of changes through friend.notify, and made-up ones react in callbacks a few seconds later.
// At login and on a new day, hooks set the red points and renew the gifts.
constexpr int RECOMMENDED = 10;
constexpr double THINKING = 3;  ///< seconds that a made-up player takes

saved::Friends& circleOf(Role& role) { return role.state<saved::Friends>(); }
const saved::Friends& circleOf(const Role& role) { return role.state<saved::Friends>(); }

// Null when the name isn't listed. The pointer leads into the list itself, so changes through it
// are kept, but it must not be used after its entry is dropped.
template <class List>
auto* named(List& list, const std::string& username) {
    const auto found = std::find_if(
        list.begin(), list.end(), [&](const Entry& entry) { return entry.username() == username; });
    return found == list.end() ? nullptr : &*found;
}

// The rest keeps its order, which list needs to show the newest first. The result matters to
// removeFriends, which refuses when nothing was there.
bool drop(Entries& list, const std::string& username) {
    for (int i = 0; i < list.size(); ++i) {
        if (list[i].username() != username) continue;
        list.DeleteSubrange(i, 1);
        return true;
    }
    return false;
}

// Carries no gift flags, so a new friendship starts with nothing given and nothing waiting.
Entry entryOf(const Role& role) {
    Entry entry;
    entry.set_username(role.username());
    entry.set_create_time(role.now());
    return entry;
}

// A copy, for loops whose body removes entries from the same list.
Names namesIn(const Entries& list) {
    Names names;
    for (const Entry& entry : list) names.push_back(entry.username());
    return names;
}

pb::Friend describe(World& world, const Entry& entry) {
    const Role& role = world.role(entry.username());
    pb::Friend player;
    player.set_username(role.username());
    *player.mutable_snap() = snapshotOf(role);
    player.set_give_flag(entry.given());
    player.set_pick_flag(entry.pick());
    player.set_create_time(entry.create_time());
    // Made-up players never log in, and would seem to have left for good. Clients count in minutes,
    // and nobody was seen none ago.
    const int64_t away = role.now() - role.data().ext_info().last_login_stamp();
    // A made-up player away for five days shows as one day, 5 % 2. The online player's 0 is raised
    // to a minute.
    player.set_last_login_int(std::max(MINUTE, role.online()   ? 0
                                               : role.madeUp() ? away % (2 * DAY)
                                                               : away));
    return player;
}

// For players seen from outside a list: the gift flags are unset and the creation time is now.
pb::Friend describe(const Role& role) { return describe(role.world, entryOf(role)); }

void tell(const Role& role, FriendChange news, const Role& about) {
    pb::FriendNotify notify;
    notify.set_type(int(news));
    *notify.mutable_friend_() = describe(about);
    role.tell("friend.notify", notify);
}

// `list` tells the client in which of its lists the player already stands, and goes with LISTED.
pb::FriendError error(FriendObstacle why, const char* list = nullptr) {
    pb::FriendError err;
    err.set_no(int(why));
    if (list) err.set_msg(list);
    return err;
}

// For refusals that the client reads from the `err` field of the response type it expects.
// refuseWith must not return, or the noreturn promise breaks.
template <class Response>
[[noreturn]] void fail(const pb::FriendError& err) {
    Response resp;
    *resp.mutable_err() = err;
    refuseWith(resp);
}

// ---- Lists

int waitingGifts(const saved::Friends& circle) {
    return int(std::ranges::count(circle.friends(), game::GIFT_WAITS, &Entry::pick));
}

pb::FriendListResp list(const Role& role, const pb::FriendListReq& req) {
    constexpr int64_t APPLICANTS = 3;
    const saved::Friends& circle = circleOf(role);
    const pb::FriendListReq::Filter& filter = req.option();
    std::vector<const Entry*> entries;
    // Page 3 shows the applicants, and any other number shows the friends.
    for (const Entry& entry : req.page() == APPLICANTS ? circle.applicants() : circle.friends()) {
        const Role& other = role.world.role(entry.username());
        const game::Sex sex = game::sexOf(other.data().leader().id());
        if (filter.has_sex() && filter.sex() != sexNumber(sex)) continue;
        // Entries are stored oldest first, and inserting at the front turns that round. A level
        // left unset is 0 and lets everybody through.
        if (other.level() >= filter.level() && (!filter.online() || isAround(other)))
            entries.insert(entries.begin(), &entry);
    }
    // Strongest first. The sort is stable, so players of equal power stay newest first.
    if (filter.sort_power())
        std::ranges::stable_sort(entries, std::greater(), [&](const Entry* entry) {
            return role.world.role(entry->username()).data().leader().power();
        });

    pb::FriendListResp resp;
    pb::FriendList& lists = *resp.mutable_friend_list();
    auto& page = req.page() == APPLICANTS ? *lists.mutable_accept() : *lists.mutable_friend_();
    // Clients may count entries from 0 or from 1, and the start tells which: with num 10, starts
    // 0, 10 and 20 count from 0, while 1, 11 and 21 count from 1. With num 1 each start would
    // divide evenly, so it is taken as counting from 1. The first test also keeps a num of 0 out
    // of the division.
    const bool fromZero = req.num() > 1 && req.start() % req.num() == 0;
    // Starts 10 and 11 both lead to index 10 when num is 10. max keeps a start that is too low
    // from giving a negative index.
    for (int64_t i = std::max<int64_t>(req.start(), !fromZero) - !fromZero;
         i < std::ssize(entries) && page.size() < req.num(); ++i)
        *page.Add() = describe(role.world, *entries[size_t(i)]);
    // The role's own open applications come with every page, untouched by the filter.
    for (const Entry& entry : circle.asked()) *lists.add_apply() = describe(role.world, entry);
    lists.set_cur_gift_num(circle.received());
    lists.set_max_gift_num(game::FRIEND_GIFTS_A_DAY);
    // Counts what passed the filter, not just this page, so the client can tell how many pages
    // there are.
    resp.set_total(std::ssize(entries));
    // Friends who can still be given something today, whatever the filter.
    resp.set_give_num(std::ranges::count(circle.friends(), false, &Entry::given));
    return resp;
}

// ---- Applications

std::optional<pb::FriendError> lackOfRoom(const Role& role, const Role& other) {
    // When both lists are full, the role's own is the one reported. apply depends on that to stop
    // instead of trying everybody.
    if (circleOf(role).friends_size() >= game::MOST_FRIENDS) return error(OWN_LIST_FULL);
    if (circleOf(other).friends_size() >= game::MOST_FRIENDS) return error(OTHER_LIST_FULL);
    return {};
}

std::optional<pb::FriendError> whyNotAsk(const Role& role, const Role* other) {
    const saved::Friends& circle = circleOf(role);
    // Has to come first, since the checks below use `other`. Callers may then rely on it not being
    // null when no obstacle is returned.
    if (!other) return error(NOBODY);
    if (other == &role) return error(ONESELF);
    if (named(circle.friends(), other->username())) return error(LISTED, "friend");
    if (named(circle.asked(), other->username())) return error(LISTED, "rcmd");
    if (named(circle.applicants(), other->username())) return error(LISTED, "accept");
    return lackOfRoom(role, *other);
}

// Checks no room itself, so callers ask lackOfRoom before saying yes. Only the applicant is told,
// as the one who answers sees the result in the response.
void answerApplication(Role& role, Role& applicant, bool yes) {
    drop(*circleOf(role).mutable_applicants(), applicant.username());
    drop(*circleOf(applicant).mutable_asked(), role.username());
    if (yes) {
        *circleOf(role).add_friends() = entryOf(applicant);
        *circleOf(applicant).add_friends() = entryOf(role);
    }
    tell(applicant, yes ? FriendChange::ADDED : FriendChange::TURNED_DOWN, role);
}

// Also runs at login, for applications still open by then. Running it twice does no harm: an
// answered application has left `asked`. A made-up player turns the applicant down when either
// list is full.
void letMadeUpAnswer(Role& applicant) {
    for (const std::string& name : namesIn(circleOf(applicant).asked()))
        if (Role& other = applicant.world.role(name); other.madeUp())
            answerApplication(other, applicant, !lackOfRoom(other, applicant));
}

/// One player, or all who were recommended and can be asked.
pb::FriendApplyResp apply(Role& role, const pb::FriendApplyReq& req) {
    pb::FriendApplyResp resp;
    if (req.has_search_user()) {
        // A search only shows the player found. Applying takes another request, with the username.
        const Role* found = role.world.findNickname(req.search_user());
        if (!found || found == &role) fail<pb::FriendApplyResp>(error(found ? ONESELF : NOBODY));
        *resp.mutable_search() = describe(*found);
        return resp;
    }
    const bool all = req.is_all() == 1;
    // For all, the names are those that recommend stored last, and not what the request lists.
    for (const std::string& name : all ? circleOf(role).recommended() : req.users()) {
        Role* other = role.world.findRole(name);
        if (const auto why = whyNotAsk(role, other)) {
            // Some of the recommended may have become friends or applicants since, and are passed
            // over. The role's own full list would stop each of them, so it is reported.
            if (all && why->no() != int(OWN_LIST_FULL)) continue;
            fail<pb::FriendApplyResp>(*why);
        }
        *circleOf(role).add_asked() = entryOf(*other);
        *circleOf(*other).add_applicants() = entryOf(role);
        *resp.add_applys() = describe(*other);
        tell(*other, FriendChange::APPLIED, role);
    }
    if (all) resp.set_is_all(1);
    // One callback answers for the whole request. It carries the username and finds the role again
    // when it runs.
    role.world.after(THINKING,
                     [name = role.username()](World& world) { letMadeUpAnswer(world.role(name)); });
    return resp;
}

/// `is_all` comes back only when nobody was left waiting for lack of room.
pb::FriendAcceptResp acceptFriends(Role& role, const pb::FriendAcceptReq& req) {
    const bool all = req.is_all() == 1, yes = req.is_refuse() != 1;
    pb::FriendAcceptResp resp;
    std::optional<pb::FriendError> obstacle;
    // Names are copied in both cases, because answerApplication removes from the applicants during
    // the loop.
    for (const std::string& name : all ? namesIn(circleOf(role).applicants())
                                       : Names(req.users().begin(), req.users().end())) {
        // Only those who applied can be accepted or refused. A name given twice fails the second
        // time, as the first answer removed it.
        if (!named(circleOf(role).applicants(), name)) fail<pb::FriendAcceptResp>(error(NOBODY));
        Role& applicant = role.world.role(name);
        // Room matters only for a yes, so applicants can be turned down with a full list. Those
        // skipped stay applicants and can be accepted later.
        if (const auto full = lackOfRoom(role, applicant); full && yes) {
            obstacle = full;
            continue;
        }
        answerApplication(role, applicant, yes);
        *resp.add_friends() = describe(applicant);
    }
    // A full list is an error only if nobody got in. Otherwise the response lists those who did.
    if (obstacle && resp.friends().empty()) fail<pb::FriendAcceptResp>(*obstacle);
    if (all && !obstacle) resp.set_is_all(1);
    if (!yes) resp.set_is_refuse(1);
    return resp;
}

pb::FriendDeleteResp removeFriends(Role& role, const pb::FriendDeleteReq& req) {
    pb::FriendDeleteResp resp;
    for (const std::string& name : req.users()) {
        // Checks and removes in one step. A gift still waiting in the entry goes with it.
        require(drop(*circleOf(role).mutable_friends(), name), "You are not friends.");
        Role& other = role.world.role(name);
        drop(*circleOf(other).mutable_friends(), role.username());
        tell(other, FriendChange::REMOVED, role);
        resp.add_users(name);
    }
    return resp;
}

/// Real players first, then a choice of made-up ones near the role's level.
pb::FriendRefreshResp recommend(Role& role, const pb::FriendRefreshReq&) {
    constexpr int LEVELS_OF_CHANCE = 30;
    // The result isn't used: the call is here for its effect on the world, before roles() is
    // walked.
    role.world.population();
    // Sorted by key, smallest first. Real players get -1. A made-up one gets the level distance
    // plus a roll: 2 levels away with a roll of 5 gives 7, ahead of 30 levels away with a roll of
    // 0. The roll varies the choice between refreshes. With a full friend list whyNotAsk rejects
    // everybody, and nothing is recommended.
    std::multimap<int, const Role*> strangers;
    for (const Role* other : role.world.roles())
        if (!whyNotAsk(role, other))
            strangers.emplace(other->madeUp() ? std::abs(other->level() - role.level()) +
                                                    rollDice(LEVELS_OF_CHANCE)
                                              : -1,
                              other);
    pb::FriendRefreshResp resp;
    // Stored for a later apply to all, which then reaches just the players shown last.
    circleOf(role).clear_recommended();
    for (const auto& [distance, other] : strangers) {
        if (resp.recmd_size() == RECOMMENDED) break;
        circleOf(role).add_recommended(other->username());
        *resp.add_recmd() = describe(*other);
    }
    return resp;
}

// ---- Gifts

/// False when today's was given already.
bool give(Role& role, const std::string& name) {
    Entry* entry = named(*circleOf(role).mutable_friends(), name);
    // The entry can be missing when a made-up friend gives back, since the friendship may have
    // ended during the delay.
    if (!entry || entry->given()) return false;
    entry->set_given(true);
    Role& other = role.world.role(name);
    Entry& theirs = *named(*circleOf(other).mutable_friends(), role.username());
    // A friend has one waiting gift at most: another one given before it is picked up adds
    // nothing, and isn't announced again.
    if (theirs.pick() != game::GIFT_WAITS) tell(other, FriendChange::GIFT, role);
    theirs.set_pick(game::GIFT_WAITS);
    // The gift in return goes through the same function. `given` ends the exchange, as each side
    // can give the other just one a day.
    if (other.madeUp())
        role.world.after(THINKING, [name, back = role.username()](World& world) {
            give(world.role(name), back);
        });
    return true;
}

// The caller has made sure that the name is a friend's. False when no gift waits or the day's
// amount is reached.
bool pickUp(Role& role, const std::string& name, Trade& trade) {
    saved::Friends& circle = circleOf(role);
    Entry& entry = *named(*circle.mutable_friends(), name);
    if (entry.pick() != game::GIFT_WAITS || circle.received() >= game::FRIEND_GIFTS_A_DAY)
        return false;
    entry.set_pick(game::GIFT_PICKED);
    // Counts stamina, not gifts, and so do the comparisons with FRIEND_GIFTS_A_DAY.
    circle.set_received(circle.received() + game::FRIEND_GIFT);
    trade.give(game::ITEM_PHYPOWER_ID, game::FRIEND_GIFT);
    return true;
}

pb::FriendGiftResp gift(Role& role, const pb::FriendGiftReq& req) {
    const bool giving = req.type() == 1;
    pb::FriendGiftResp resp;
    resp.set_type(giving);
    Trade trade(role, resp);
    // Here the error number is a text id from the tables, and not a FriendObstacle as in the other
    // answers.
    const auto refuse = [&](game::TextName why) {
        pb::FriendError err;
        err.set_no(game::textId(role.tables(), why));
        fail<pb::FriendGiftResp>(err);
    };
    const auto handle = [&](const std::string& name) {
        return giving ? give(role, name) : pickUp(role, name, trade);
    };
    // Asked first, so that the player learns the reason. Later on, a single pick-up would only say
    // that it didn't work, and picking up all would seem to succeed.
    if (!giving && circleOf(role).received() >= game::FRIEND_GIFTS_A_DAY)
        refuse("friend.stamina_full_today");
    // For all friends, those already given to or without a waiting gift are passed over in
    // silence, while a named friend causes a refusal below.
    if (req.is_all() == 1) {
        for (const std::string& name : namesIn(circleOf(role).friends())) handle(name);
        resp.set_is_all(1);
        return resp;
    }
    for (const std::string& name : req.users()) {
        if (!named(circleOf(role).friends(), name)) refuse("friend.not_friends_yet");
        if (!handle(name)) refuse("common.did_not_work");
        resp.add_users(name);
    }
    return resp;
}

/// Gifts that wait stay.
void renewGifts(Role& role) {
    circleOf(role).clear_received();
    for (Entry& entry : *circleOf(role).mutable_friends()) {
        entry.clear_given();
        if (entry.pick() == game::GIFT_PICKED) entry.clear_pick();
    }
}

// ---- Fights

/// For fun: nothing is paid or won, and the line-up isn't kept.
pb::FriendFightResp fight(Role& role, const pb::FriendFightReq& req) {
    constexpr auto CAMPAIGN = game::BattleType::PVE;
    require(named(circleOf(role).friends(), req.user_name()), "You are not friends.");
    // Has to be a copy, because takeLineUp changes the saved formation that fightOut then uses.
    const pb::Zhenxing usual = savedFormation(role, CAMPAIGN);
    takeLineUp(role, CAMPAIGN, req.zhenxing_roleid());
    pb::FriendFightResp resp;
    *resp.mutable_rcd() =
        game::combat::toMessage(fightOut(role, role.world.role(req.user_name()), CAMPAIGN));
    savedFormation(role, CAMPAIGN) = usual;
    // Power follows the line-up, so it is worked out again once the usual one is back.
    updatePower(role);
    return resp;
}

void tellRedPoints(Role& role, pb::LoginResp& resp) {
    letMadeUpAnswer(role);
    const saved::Friends& circle = circleOf(role);
    auto& points = *resp.mutable_role_data()->mutable_redpflags();
    if (!circle.applicants().empty()) points.set_friend_accept_flag(1);
    // Gifts that can't be picked up any more today light no red point. They wait in the list and
    // count again after renewGifts.
    if (const int gifts = waitingGifts(circle);
        gifts && circle.received() < game::FRIEND_GIFTS_A_DAY)
        points.set_friend_gift_num(gifts);
}

// The strings are the request names that clients send, so their spelling is part of the protocol.
const Answers friendAnswers{
    {"get.friendlist", list},         {"apply.friend", apply},
    {"accpet.friend", acceptFriends}, {"delete.friend", removeFriends},
    {"refresh.friend", recommend},    {"gift.friend", gift},
    {"friend.fight", fight},
};

const Hooks friendHooks{OnLogin{tellRedPoints}, OnNewDay{renewGifts}};

}  // namespace

}  // namespace server
