/*
 * Keeps the group battle's rooms in the world's live data and drives each through gathering,
 * loading, fighting and over, with loading and fighting repeated after a won round that wasn't the
 * last. Requests act on a room directly, while waits and the moves of made-up players come from
 * timers that look the room up by its guid, so they do nothing once it is gone. The first member
 * is the owner. A room is erased when a dismissal leaves no real member in it, or some minutes
 * after its fight.
 */
#include "server/game/challenge/GroupRoom.h"

#include <algorithm>
#include <map>

#include "app/config/goods/DropRules.h"
#include "app/config/text/TextNames.h"
#include "server/game/Dice.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/roles/Snapshots.h"

namespace server {

using game::combat::Winner;

namespace {

// Seconds that made-up players take.
constexpr double ACCEPTING = 1.5, GETTING_READY = 1.5, WALKING_IN = 8, STARTING = 2, CHOOSING = 4;
/// How long a room waits: for a guest of its made-up owner, for the slowest client, for the cards.
constexpr double HOSTS_PATIENCE = 5 * MINUTE, LOADING_PATIENCE = 30, CARDS_STAY = 3 * MINUTE;
/// A stream that has fallen further behind doesn't catch up.
constexpr double LONGEST_LAG = 0.5;

// Rooms by guid. A map doesn't move its entries when others come or go, so a pointer to a room
// holds until that very room is erased. admit needs this, since leaving a former room may erase
// that one.
struct Rooms : std::map<int64_t, GroupRoom> {};

/// Of those who may fight the level and are in no room, the one closest to a player's level.
Role* findCompanion(World& world, const game::Team_WarRow& level, int like) {
    Role* best = nullptr;
    for (Role* other : world.population()) {
        if (other->level() < level.Level || other->online() || GroupRoom::of(*other)) continue;
        // On a tie the earlier one stays. For a wanted level of 30, levels 27 and 32 are 3 and 2
        // away, so 32 is taken.
        if (!best || std::abs(other->level() - like) < std::abs(best->level() - like)) best = other;
    }
    return best;
}

}  // namespace

bool areWallsAttacked(const World& world) {
    return game::groupBattleTimeOpen(world.clock.calendar().hour);
}

// ---- Finding

GroupRoom::GroupRoom(World& world, const game::Team_WarRow& level)
    : world_(world), level_(level), guid_(world.nextGuid()) {
    settings_.set_anti_auto_join(0);
}

GroupRoom& GroupRoom::open(Role& owner, const game::Team_WarRow& level) {
    GroupRoom made(owner.world, level);
    GroupRoom& room = owner.world.live<Rooms>().emplace(made.guid_, std::move(made)).first->second;
    // The room must be in the map by now, because its timers find it there. The first one admitted
    // becomes the owner.
    room.admit(owner);
    room.awaitWalkIn();
    // Dismissing the owner of a room without real members erases the room, together with whoever
    // else sits in it.
    room.after(HOSTS_PATIENCE, [](GroupRoom& later) {
        if (!later.hasRealMember()) later.dismiss(later.owner());
    });
    return room;
}

GroupRoom* GroupRoom::openFor(const Role& guest, const game::Team_WarRow& level) {
    Role* host = findCompanion(guest.world, level, guest.level());
    return host ? &open(*host, level) : nullptr;
}

GroupRoom* GroupRoom::find(World& world, int64_t guid) {
    Rooms& rooms = world.live<Rooms>();
    const auto found = rooms.find(guid);
    return found == rooms.end() ? nullptr : &found->second;
}

GroupRoom* GroupRoom::of(const Role& member) {
    for (auto& [guid, room] : member.world.live<Rooms>())
        if (room.member(member.username())) return &room;
    return nullptr;
}

GroupRoom* GroupRoom::anyOpen(const Role& seeker, const game::Team_WarRow& level) {
    GroupRoom* best = nullptr;
    for (auto& [guid, room] : seeker.world.live<Rooms>()) {
        if (room.level_.ID != level.ID || room.settings_.anti_auto_join()) continue;
        if (!room.hasSeat() || room.member(seeker.username())) continue;
        // A room with a real member replaces one without, as true is greater than false; among
        // equals the first stays.
        if (!best || room.hasRealMember() > best->hasRealMember()) best = &room;
    }
    return best;
}

GroupRoom::Member* GroupRoom::member(const std::string& uid) {
    const auto found = std::ranges::find(members_, uid, &Member::uid);
    return found == members_.end() ? nullptr : &*found;
}

// Members who walked in don't count, because admit lets one of them give way. A full room with a
// single walk-in therefore still has a seat.
bool GroupRoom::hasSeat() const {
    return phase_ == Phase::GATHERING &&
           std::ranges::count(members_, false, &Member::walkedIn) < game::GROUPBATTLE_PLAYERS;
}

// The owner, who stands first, isn't asked, so an owner alone counts as all ready. The room must
// have at least one member.
bool GroupRoom::isAllReady() const {
    return std::ranges::all_of(members_.begin() + 1, members_.end(), &Member::ready);
}

// A made-up role that is online counts as a real player.
bool GroupRoom::isMadeUp(const std::string& uid) const {
    const Role& role = world_.role(uid);
    return role.madeUp() && !role.online();
}

bool GroupRoom::hasRealMember() const {
    return std::ranges::any_of(members_, [&](const Member& each) { return !isMadeUp(each.uid); });
}

// ---- Telling

void GroupRoom::after(double seconds, std::function<void(GroupRoom&)> callback) const {
    // The timer keeps the guid and not the room itself, which may be erased before the callback is
    // due.
    world_.after(seconds, [guid = guid_, callback = std::move(callback)](World& world) {
        if (GroupRoom* room = find(world, guid)) callback(*room);
    });
}

void GroupRoom::tell(std::string_view keyword, const google::protobuf::Message& message) const {
    for (const Member& each : members_) world_.tell(each.uid, keyword, message);
}

pb::RoomUpdateNotify GroupRoom::update(const std::string& newcomer) const {
    pb::RoomUpdateNotify notify;
    pb::GroupBattleRoom& room = *notify.mutable_room();
    room.set_guid(guid_);
    room.set_status(int(phase_));
    room.set_stage_id(level_.ID);
    *room.mutable_settings() = settings_;
    // The update that follows the last member's dismissal describes an empty room, which has no
    // owner.
    if (!members_.empty()) room.set_master(owner());
    for (const Member& each : members_) {
        pb::GroupBattleRoom::Player& player = *room.add_player_list();
        player.set_uid(each.uid);
        player.set_ready(each.ready);
        player.set_pos(each.pos);
        // Only the newcomer comes with his full data, as the others have been shown already;
        // describe adds it for everybody.
        if (each.uid == newcomer) *player.mutable_data() = snapshotOf(world_.role(each.uid));
    }
    if (phase_ == Phase::OVER) room.mutable_reward_list()->Add(cards_.begin(), cards_.end());
    return notify;
}

pb::GroupBattleRoom GroupRoom::describe() const {
    pb::GroupBattleRoom room = update().room();
    for (pb::GroupBattleRoom::Player& player : *room.mutable_player_list())
        *player.mutable_data() = snapshotOf(world_.role(player.uid()));
    return room;
}

void GroupRoom::catchUp(const std::string& uid) {
    pb::RoomUpdateNotify notify;
    *notify.mutable_room() = describe();
    world_.tell(uid, "groupbattle.update", notify);
    // The fight exists only from start on, so it must not be touched while the room is gathering.
    // The units have to be sent before the losses that bring them down.
    if (phase_ != Phase::GATHERING) {
        world_.tell(uid, "groupbattle.p2pupdate", fight_->opening());
        world_.tell(uid, "groupbattle.p2pupdate", fight_->losses());
    }
    if (phase_ == Phase::LOADING || phase_ == Phase::FIGHTING) tellLoading();
    if (phase_ != Phase::OVER || member(uid)->collected) return;
    pb::P2pBattleUpdateNotify end;
    end.mutable_result()->set_winner(int(won_ ? Winner::SIDE_1 : Winner::SIDE_2));
    world_.tell(uid, "groupbattle.p2pupdate", end);
}

// ---- Gathering

void GroupRoom::admit(Role& newcomer, bool walksIn) {
    const std::string& uid = newcomer.username();
    if (member(uid)) return;
    // Leaving the former room here keeps each player in one room at most, which the search in of
    // relies on.
    if (GroupRoom* former = of(newcomer)) former->dismiss(uid);
    // Callers must have made sure of a seat: a full room without a walk-in has nobody to erase.
    if (std::ssize(members_) == game::GROUPBATTLE_PLAYERS)
        members_.erase(std::ranges::find(members_, true, &Member::walkedIn));
    // The lowest free stand is taken: with 1 and 3 in use the newcomer gets 2.
    int pos = 1;
    while (std::ranges::count(members_, pos, &Member::pos) > 0) ++pos;
    members_.push_back({.uid = uid, .pos = pos, .walkedIn = walksIn});

    const pb::RoomUpdateNotify notify = update(uid);
    for (const Member& each : members_)
        if (each.uid != uid) world_.tell(each.uid, "groupbattle.update", notify);
    if (!isMadeUp(uid) || uid == owner()) return;
    after(GETTING_READY, [uid](GroupRoom& room) {
        room.say(uid, game::textId(room.world_.tables, "groupbattle.says_hello"));
        room.setReady(uid, true);
    });
}

void GroupRoom::dismiss(const std::string& uid) {
    const std::string gone = uid;  // it may be a member's own
    // This has to be asked before the erasure, after which somebody else stands first.
    const bool wasOwner = gone == owner();
    if (!std::erase_if(members_, [&](const Member& each) { return each.uid == gone; })) return;
    const auto heir =
        std::ranges::find_if(members_, [&](const Member& each) { return !isMadeUp(each.uid); });
    // The first real member moves to the front and the others keep their order: from two made-up
    // players, a real one and a made-up one, the third becomes the first.
    if (wasOwner && heir != members_.end()) std::rotate(members_.begin(), heir, heir + 1);
    if (phase_ == Phase::GATHERING) {
        // He is no longer among the members whom tellUpdate reaches, so he is told separately.
        world_.tell(gone, "groupbattle.update", update());
        tellUpdate();
    }
    if (hasRealMember()) return startIfMadeUpOwnerCan();
    // The guid is copied, since the original is destroyed along with the room. Nothing of the room
    // may be used after this line, nor by a caller after dismiss.
    world_.live<Rooms>().erase(int64_t(guid_));
}

void GroupRoom::invite(const Role& guest, int64_t type) {
    if (isMadeUp(guest.username()))
        return after(ACCEPTING, [uid = guest.username()](GroupRoom& room) {
            Role& role = room.world_.role(uid);
            const GroupRoom* busy = of(role);
            // The room may have filled up and the guest may have found another one while he was
            // making up his mind. A room whose fight is over doesn't hold him.
            if (room.hasSeat() && (!busy || busy->phase_ == Phase::OVER)) room.admit(role);
        });
    pb::RoomInviteNotify notify;
    notify.set_inviter_uid(owner());
    notify.set_type(type);
    *notify.mutable_inviter() = snapshotOf(world_.role(owner()));
    *notify.mutable_room() = update().room();
    guest.tell("groupbattle.inviteNodify", notify);
}

/// Made-up players use the quick join too, one at a time.
void GroupRoom::awaitWalkIn() {
    after(WALKING_IN, [](GroupRoom& room) {
        if (room.phase_ != Phase::GATHERING) return;
        // The next visit is set before the checks below, so a full room or a closed quick join
        // merely skips a visit. The chain ends when gathering does.
        room.awaitWalkIn();
        if (room.settings_.anti_auto_join() || !room.hasRealMember()) return;
        if (std::ssize(room.members_) == game::GROUPBATTLE_PLAYERS) return;
        const int like = room.world_.role(room.owner()).level();
        if (Role* stranger = findCompanion(room.world_, room.level_, like))
            room.admit(*stranger, true);
    });
}

void GroupRoom::setReady(const std::string& uid, bool ready) {
    Member* who = member(uid);
    if (!who || phase_ != Phase::GATHERING) return;
    who->ready = ready;
    tellUpdate();
    startIfMadeUpOwnerCan();
}

void GroupRoom::startIfMadeUpOwnerCan() {
    // The conditions are checked when the timer rings, not when it is set. Several timers may be
    // pending; the first to start the fight ends the gathering phase, and the rest do nothing.
    after(STARTING, [](GroupRoom& room) {
        const bool isFull = std::ssize(room.members_) == game::GROUPBATTLE_PLAYERS;
        if (room.phase_ == Phase::GATHERING && room.isMadeUp(room.owner()) && isFull &&
            room.isAllReady() && areWallsAttacked(room.world_))
            room.start();
    });
}

void GroupRoom::setSettings(const pb::GroupBattleRoom::Settings& settings) {
    settings_.set_anti_auto_join(settings.anti_auto_join() == 1);
    tellUpdate();
}

void GroupRoom::arrange(const pb::RoomZhenxingReq& formation) {
    std::vector<Member> arranged = members_;
    for (const pb::RoomZhenxingReq::Stand& stand : formation.zhenxing_list())
        for (Member& each : arranged)
            if (each.uid == stand.uid() && stand.pos() >= 1 && stand.pos() <= TEAM_PLACES)
                each.pos = int(stand.pos());
    const auto standsAlone = [&](const Member& each) {
        return std::ranges::count(arranged, each.pos, &Member::pos) == 1;
    };
    // The places are judged together on a copy, so two members can swap. With A on 1 and B on 2,
    // sending A to 2 and B to 1 works, but moving A alone collides with B and changes nothing.
    if (std::ranges::all_of(arranged, standsAlone)) members_ = arranged;
    tellUpdate();
}

void GroupRoom::say(const std::string& uid, int64_t text) {
    const Member* speaker = member(uid);
    if (!speaker) return;
    pb::RoomUpdateNotify notify;
    notify.mutable_msg()->set_msg(text);
    notify.mutable_msg()->set_pos(speaker->pos);
    tell("groupbattle.update", notify);
}

// ---- The fight

void GroupRoom::start() {
    game::combat::Team leaders;
    for (const Member& each : members_) {
        const Role& role = world_.role(each.uid);
        // The member's place becomes his leader's stand, by which taps and attendance later find
        // him in the fight.
        leaders.role_list.push_back({each.pos, recordOf(role, LEADER), accountOf(role)});
    }
    fight_.emplace(world_.tables, leaders, rowOf<game::StageRow>(world_.tables, level_.Stage_ID));
    tell("groupbattle.p2pupdate", fight_->opening());
    awaitLoading();
}

void GroupRoom::awaitLoading() {
    phase_ = Phase::LOADING;
    for (Member& each : members_) each.loaded = isMadeUp(each.uid);
    // The number tells this wait from an older one. If round 1 loads in 5 seconds and is won 20
    // seconds later, its timer rings at 30, when round 2 has been loading for 5 seconds, and must
    // not begin that round.
    after(LOADING_PATIENCE, [loading = ++loadings_](GroupRoom& room) {
        if (room.phase_ == Phase::LOADING && room.loadings_ == loading) room.beginRound();
    });
}

void GroupRoom::setLoaded(const std::string& uid) {
    if (phase_ != Phase::LOADING) return;
    member(uid)->loaded = true;
    std::ranges::all_of(members_, &Member::loaded) ? beginRound() : tellLoading();
}

void GroupRoom::tellLoading() const {
    pb::P2pBattleUpdateNotify notify;
    for (const Member& each : members_) notify.add_loading_list()->set_status(each.loaded);
    tell("groupbattle.p2pupdate", notify);
}

void GroupRoom::beginRound() {
    // Whoever is late isn't waited for any longer.
    for (Member& each : members_) each.loaded = true;
    tellLoading();
    phase_ = Phase::FIGHTING;
    stepDue_ = world_.clock.exactNow();
    after(0, &GroupRoom::step);
}

void GroupRoom::tap(const std::string& uid, const pb::P2pTouchReq& touch) {
    if (phase_ == Phase::FIGHTING) fight_->tap(member(uid)->pos, touch);
}

void GroupRoom::step() {
    std::set<int> attended;
    for (const Member& each : members_)
        if (world_.role(each.uid).online()) attended.insert(each.pos);
    const GroupFight::Step taken = fight_->step(attended);
    for (const pb::P2pBattleUpdateNotify& push : taken.pushes) tell("groupbattle.p2pupdate", push);

    if (taken.winner == Winner::NONE) {
        const double now = world_.clock.exactNow();
        // Steps are reckoned from when the last one was due, so small delays don't add up. Due at
        // 10.0 and run at 10.03, a step of 0.1 seconds puts the next at 10.1, a wait of 0.07. Run
        // at 12.0, it counts from 11.5, and the rest of the lag is forgotten.
        stepDue_ = std::max(stepDue_, now - LONGEST_LAG) + taken.seconds;
        return after(stepDue_ - now, &GroupRoom::step);
    }
    won_ = taken.winner == Winner::SIDE_1;
    // A won round leads back to loading as long as another follows; a lost one ends the fight at
    // once.
    if (won_ && fight_->nextRound()) return awaitLoading();
    phase_ = Phase::OVER;
    // The world's own timer is used, because the callback destroys the room. If the room is
    // already gone, erasing by guid does nothing.
    world_.after(CARDS_STAY, [guid = guid_](World& world) { world.live<Rooms>().erase(guid); });
}

// ---- The cards

std::vector<game::ItemCount> GroupRoom::drawCard() const {
    return game::drawLottery(world_.tables, won_ ? level_.Reward : level_.Reward_Lose, rollDice);
}

void GroupRoom::turnCard(size_t card, const Role& taker, const game::ItemCount& shown) {
    pb::GroupBattleRoom::Card& turned = cards_.at(card);
    turned.set_uid(taker.username());
    turned.set_nickname(taker.nickname());
    turned.set_id(shown.id);
    turned.set_num(shown.count);
    ++member(taker.username())->flips;
    after(0, &GroupRoom::tellUpdate);  // behind the taker's reply
}

void GroupRoom::dealCards() {
    if (std::exchange(dealt_, true)) return;
    double delay = CHOOSING;
    for (const Member& each : members_) {
        if (!isMadeUp(each.uid)) continue;
        // The made-up members choose one after another, at 4, 5, 6 seconds and so on.
        after(delay++, [uid = each.uid](GroupRoom& room) {
            if (!room.member(uid)) return;
            size_t card = size_t(rollDice(game::GROUPBATTLE_CARDS));
            while (!room.isFaceDown(card)) card = (card + 1) % game::GROUPBATTLE_CARDS;
            // The card is turned for show: a made-up player is given nothing. The search above
            // wraps round and needs at least one card that is still face down.
            room.turnCard(card, room.world_.role(uid), room.drawCard().at(0));
        });
    }
}

}  // namespace server
