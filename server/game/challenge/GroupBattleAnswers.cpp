// The group battle: its rooms, invitations, taps, rewards and cards.
#include <algorithm>
#include <map>

#include "app/config/activity/ActivityOffers.h"
#include "app/config/goods/DropRules.h"
#include "app/config/goods/ItemIds.h"
#include "proto/login.pb.h"
#include "proto/server_groupbattle.pb.h"
#include "proto/server_social.pb.h"
#include "server/game/Answers.h"
#include "server/game/Deeds.h"
#include "server/game/Dice.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/activity/ActivityList.h"
#include "server/game/challenge/GroupRoom.h"
#include "server/game/guild/Guilds.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/roles/Snapshots.h"

namespace server {

namespace {

using game::ItemCount;
using game::Team_WarRow;
using Phase = GroupRoom::Phase;

constexpr int64_t AS_FRIEND = 1, AS_GUILD_MEMBER = 2;
/// Seconds for which a seat is kept for a player whose line is down. He may learn of it only with
/// his next heartbeat, after a minute.
constexpr double SEAT_KEPT = 90;

// mutable_today creates the counters if there are none yet, so has_today is true after this call.
// Code that merely reads, such as getLevels, asks the const state and then gets zeros.
pb::GroupBattleCounters& countersOf(Role& role) {
    return *role.state<saved::GroupBattles>().mutable_today();
}

// Creating, quick joining and joining by guid all pass these checks before the player is seated.
// The level bound is inclusive: a row with Level 30 admits a leader of level 30.
const Team_WarRow& allowedLevel(const Role& role, int64_t id) {
    const Team_WarRow& level = rowOf<Team_WarRow>(role.tables(), id);
    require(areWallsAttacked(role.world), "The walls are quiet at this hour.");
    require(role.level() >= level.Level, "Your leader's level is too low.");
    return level;
}

// The room is found by membership, so callers may rely on room.member(role.username()) not being
// null. The reference lasts until the room is erased, which a dismissal can do.
GroupRoom& roomOf(const Role& role) {
    GroupRoom* room = GroupRoom::of(role);
    require(room, "This room is gone.");
    return *room;
}

// Guards what the owner alone may do, and only before the fight: once the leaders are on their
// stands, a new arrangement would no longer match the fight.
GroupRoom& ownedRoom(const Role& role) {
    GroupRoom& room = roomOf(role);
    require(room.owner() == role.username(), "Only the owner of the room can do that.");
    require(room.phase() == Phase::GATHERING, "The fight has begun.");
    return room;
}

template <class Response>
Response joined(GroupRoom& room, Role& role) {
    // Admitting comes first, so that the reply shows the player among the members. For someone who
    // already sits here it changes nothing, and the room is merely described again.
    room.admit(role);
    Response resp;
    *resp.mutable_room() = room.describe();
    return resp;
}

// ---- Into a room

pb::RoomEnterResp getLevels(const Role& role) {
    pb::RoomEnterResp resp;
    for (const Team_WarRow& level : role.tables().all<Team_WarRow>()) resp.add_map_list(level.ID);
    *resp.mutable_zdz_info() = role.state<saved::GroupBattles>().today();
    return resp;
}

pb::RoomCreateResp createRoom(Role& role, const pb::RoomCreateReq& req) {
    // open has already seated the owner, so the admission in joined does nothing here and just the
    // description is used.
    return joined<pb::RoomCreateResp>(GroupRoom::open(role, allowedLevel(role, req.stage_id())),
                                      role);
}

pb::RoomAutoJoinResp joinAny(Role& role, const pb::RoomAutoJoinReq& req) {
    const Team_WarRow& level = allowedLevel(role, req.stage_id());
    GroupRoom* room = GroupRoom::anyOpen(role, level);
    if (!room) room = GroupRoom::openFor(role, level);
    require(room, "No room has a place left.");
    return joined<pb::RoomAutoJoinResp>(*room, role);
}

pb::RoomJoinResp joinRoom(Role& role, const pb::RoomJoinReq& req) {
    GroupRoom* room = GroupRoom::find(role.world, req.room_guid());
    require(room && room->phase() == Phase::GATHERING, "This room is gone.");
    // A member of a full room gets past this and simply receives its description again.
    require(room->hasSeat() || room->member(role.username()), "This room is full.");
    allowedLevel(role, room->level().ID);
    return joined<pb::RoomJoinResp>(*room, role);
}

// ---- Invitations

/// A wedding invites from this page too.
pb::GroupMemberListResp guildMembers(const Role& role, const pb::GroupMemberListReq& req) {
    pb::GroupMemberListResp resp;
    int64_t total = 0;
    for (const Role* other : membersOf(role.world, guildOf(role))) {
        if (other == &role || other->level() < req.option().level()) continue;
        if (req.option().online() && !isAround(*other)) continue;
        // Every match is counted, but just those of the asked page are listed. With start 10 and
        // num 5, matches 0 to 9 are skipped, 10 to 14 are added, and later ones only raise the
        // total.
        if (total++ < req.start() || resp.list_size() >= req.num()) continue;
        const pb::Leader& leader = other->data().leader();
        pb::GroupMemberListResp::Member& member = *resp.add_list();
        member.set_username(other->username());
        member.set_nickname(other->nickname());
        member.set_image(leader.id());
        member.set_level(leader.level());
        member.set_power(formationOf(*other).power());
        member.set_evolve(leader.evolve());
        member.set_vip(other->data().vip_info().vip_level());
        member.set_last_act(std::max(MINUTE, role.now() - lastSeen(*other)));
    }
    resp.set_total(total);
    return resp;
}

bool knows(const Role& role, const Role& other, int64_t as) {
    if (as == AS_GUILD_MEMBER) return findMember(guildOf(role), other.username());
    const auto& friends = role.state<saved::Friends>().friends();
    return as == AS_FRIEND &&
           std::ranges::count(friends, other.username(), &saved::Friends::Entry::username) > 0;
}

pb::RoomInviteResp invite(const Role& role, const pb::RoomInviteReq& req) {
    GroupRoom& room = ownedRoom(role);
    const Role& guest = role.world.role(req.uid());
    require(knows(role, guest, req.type()), "You can invite only friends and your guild.");
    require(isAround(guest), "This player has gone offline.");
    require(guest.level() >= room.level().Level, "This player's level is too low.");
    room.invite(guest, req.type());
    return {};
}

/// A made-up friend asks each player who is in no room to the hardest level that both may fight.
void letFriendsInvite(World& world) {
    if (!areWallsAttacked(world)) return;
    for (const Role* role : world.roles()) {
        if (!role->online() || GroupRoom::of(*role)) continue;
        for (const saved::Friends::Entry& entry : role->state<saved::Friends>().friends()) {
            Role& host = world.role(entry.username());
            const Team_WarRow* hardest = nullptr;
            // The last fitting row wins, so the table must run from easy to hard. For a player of
            // level 40 and a friend of level 35 it is the last row with Level 35 or lower.
            for (const Team_WarRow& level : world.tables.all<Team_WarRow>())
                if (level.Level <= std::min(role->level(), host.level())) hardest = &level;
            // A friend who has opened a room for an earlier player in this loop is found by
            // GroupRoom::of and isn't used twice.
            if (!hardest || !host.madeUp() || GroupRoom::of(host)) continue;
            GroupRoom::open(host, *hardest).invite(*role, AS_FRIEND);
            break;
        }
    }
}

// ---- In the room

pb::RoomReadyResp toggleReady(const Role& role) {
    GroupRoom& room = roomOf(role);
    room.setReady(role.username(), !room.member(role.username())->ready);
    return {};
}

// Does nothing for a player without a room. dismiss may erase the room, so the pointer must not be
// used after it.
void leave(const Role& role) {
    if (GroupRoom* room = GroupRoom::of(role)) room->dismiss(role.username());
}

pb::RoomExitResp exitRoom(const Role& role) {
    leave(role);
    return {};
}

pb::RoomSettingResp setSettings(const Role& role, const pb::RoomSettingReq& req) {
    ownedRoom(role).setSettings(req.settings());
    return {};
}

pb::RoomKickResp kick(const Role& role, const pb::RoomKickReq& req) {
    ownedRoom(role).dismiss(req.uid());
    return {};
}

pb::RoomEnterResp arrange(const Role& role, const pb::RoomZhenxingReq& req) {
    ownedRoom(role).arrange(req);
    return {};
}

pb::P2pChatResp chat(const Role& role, const pb::P2pChatReq& req) {
    roomOf(role).say(role.username(), req.msg());
    return {};
}

// ---- The fight

pb::RoomStartResp start(const Role& role) {
    GroupRoom& room = ownedRoom(role);
    // The hour is asked again, since it may have run out while the room was gathering.
    require(areWallsAttacked(role.world), "The walls are quiet at this hour.");
    require(room.isAllReady(), "Not everybody is ready.");
    room.start();
    return {};
}

pb::P2pLoadingFinishResp loaded(const Role& role) {
    roomOf(role).setLoaded(role.username());
    return {};
}

pb::P2pTouchResp touch(const Role& role, const pb::P2pTouchReq& req) {
    roomOf(role).tap(role.username(), req);
    return {};
}

// ---- Rewards

/// After the day's last rewarded fight a player gets only a little for his help.
std::vector<ItemCount> spoilsOf(Role& role, GroupRoom& room) {
    const Team_WarRow& level = room.level();
    const int rewarded = int(countersOf(role).reward_num());
    // Index 0 of Reward_h is for a win and 1 for a loss, as !isWon() turns into a number.
    if (rewarded >= game::GROUPBATTLE_GAIN_COUNT_MAX)
        return game::drawLottery(role.tables(), level.Reward_h.at(!room.isWon()), rollDice);
    // A lost fight uses up one of the day's rewarded fights as well.
    countersOf(role).set_reward_num(rewarded + 1);
    if (!room.isWon()) return {level.win_lost.at(1)};

    // The score is reckoned with the count from before this fight: the day's first rewarded fight
    // passes 0, the second 1.
    std::vector<ItemCount> spoils{
        {game::ITEM_GROUP_BATTLE_SCORE, game::groupBattleScore(level, rewarded)}};
    if (room.hasDealtMost(*room.member(role.username())))
        spoils.insert(spoils.end(), level.cent.begin(), level.cent.end());
    return spoils;
}

void collect(Role& role, GroupRoom& room, Trade& trade) {
    bool& collected = room.member(role.username())->collected;
    if (collected) return;
    const bool doubled = isDoubleReward(role.world, game::Activity_DoubleRow::GROUP_BATTLES);
    for (const ItemCount& thing : spoilsOf(role, room))
        trade.give(thing.id, thing.count * (doubled ? 2 : 1));
    report(role, {Deed::GROUP_BATTLE});
    collected = true;
    // The first to collect also sets the made-up members choosing cards; dealCards ignores later
    // calls.
    room.dealCards();
}

void flip(Role& role, GroupRoom& room, Trade& trade, int64_t card) {
    pb::GroupBattleCounters& counters = countersOf(role);
    const int flips = room.member(role.username())->flips;
    // Cards count from 0 here. The range is tested first, so the cast to size_t never sees a
    // negative number.
    require(card >= 0 && card < game::GROUPBATTLE_CARDS && room.isFaceDown(size_t(card)),
            "This card is already turned.");
    // Two limits hold at once: flips counts this fight and flop_num the whole day.
    require(flips < game::GROUPBATTLE_FLIPS_A_FIGHT &&
                counters.flop_num() < game::GROUPBATTLE_FAN_COUNT_MAX,
            "You can't turn another card.");
    // The first card of a fight is free; each further one costs diamonds.
    if (flips > 0) trade.take(game::ITEM_DIAMOND_ID, game::GROUPBATTLE_FLIP_PRICE);
    counters.set_flop_num(counters.flop_num() + 1);
    // What a card holds is drawn when it is turned, so its place makes no difference. All things
    // drawn are given, but the card shows just the first.
    const std::vector<ItemCount> things = room.drawCard();
    trade.give(things);
    room.turnCard(size_t(card), role, things.at(0));
}

pb::P2pRewardResp getReward(Role& role, const pb::P2pRewardReq& req) {
    GroupRoom& room = roomOf(role);
    require(room.phase() == Phase::OVER, "The fight isn't over yet.");
    pb::P2pRewardResp resp;
    Trade trade(role, resp);
    // An idx of 0 collects the spoils and an idx of n turns card n - 1, so 3 turns the card at
    // index 2. A negative idx becomes card -1, which flip refuses.
    if (req.idx() == 0)
        collect(role, room, trade);
    else
        flip(role, room, trade, std::max<int64_t>(req.idx(), 0) - 1);
    *resp.mutable_zdz_info() = countersOf(role);
    return resp;
}

// ---- Lost connections

/// By user name, the room in which each sat when his line went down, and when that was.
struct HeldSeats : std::map<std::string, std::pair<int64_t, double>> {};

/// In a fight the AI plays his leader until he is back.
void keepSeat(Role& role) {
    GroupRoom* room = GroupRoom::of(role);
    if (!room) return;
    // Guid and moment together mark this one loss of the line, so that the timer below can tell it
    // from a later one.
    const std::pair seat{room->describe().guid(), role.world.clock.exactNow()};
    role.world.live<HeldSeats>()[role.username()] = seat;
    // An absent player must not count as ready, or the fight could start without him. Outside the
    // gathering phase this does nothing.
    room->setReady(role.username(), false);
    // He may have returned or gone again by then. Gone at second 0, back at 30 and gone again at
    // 60, he has a newer entry when the first timer rings at 90, so that one does nothing and the
    // second decides at 150.
    role.world.after(SEAT_KEPT, [uid = role.username(), seat](World& world) {
        const HeldSeats& held = world.live<HeldSeats>();
        const bool stillAway = held.contains(uid) && held.at(uid) == seat;
        const GroupRoom* kept = GroupRoom::of(world.role(uid));
        if (stillAway && kept && kept->phase() == Phase::GATHERING) leave(world.role(uid));
    });
}

void comeBack(Role& role, pb::LoginResp& resp) {
    // Taking the entry out also disarms the timer of keepSeat, which then finds nothing to compare
    // with.
    const auto seat = role.world.live<HeldSeats>().extract(role.username());
    if (resp.req_type() == "SELECT_ROLE") return leave(role);
    if (!seat) return;
    // As in turnCard, a delay of 0 puts the update behind the reply. If he has no seat by then, a
    // room with a guid and no players tells him so.
    role.world.after(0, [uid = role.username(), guid = seat.mapped().first](World& world) {
        if (GroupRoom* room = GroupRoom::of(world.role(uid))) return room->catchUp(uid);
        pb::RoomUpdateNotify without;
        without.mutable_room()->set_guid(guid);
        world.tell(uid, "groupbattle.update", without);
    });
}

// Asking the const state first avoids creating counters for a player who has none.
void renew(Role& role) {
    if (std::as_const(role).state<saved::GroupBattles>().has_today()) countersOf(role).Clear();
}

const Answers groupBattleAnswers{
    {"groupbattle.get", getLevels},
    {"groupbattle.createroom", createRoom},
    {"groupbattle.autojoinroom", joinAny},
    {"groupbattle.joinRoom", joinRoom},
    {"groupbattle.getgroupplayer", guildMembers},
    {"groupbattle.invite", invite},
    {"groupbattle.ready", toggleReady},
    {"groupbattle.exitroom", exitRoom},
    {"groupbattle.setting", setSettings},
    {"groupbattle.kick", kick},
    {"groupbattle.zhenxing", arrange},
    {"groupbattle.chat", chat},
    {"groupbattle.start", start},
    {"groupbattle.loaded", loaded},
    {"groupbattle.skill", touch},
    {"groupbattle.getreward", getReward},
};

const Hooks groupBattleHooks{
    OnLogout{keepSeat},
    OnLogin{comeBack},
    OnNewDay{renew},
    Every{20 * MINUTE, letFriendsInvite},
};

}  // namespace

}  // namespace server
