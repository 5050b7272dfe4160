// A wedding's church: its guests, the vows, gifts and red envelopes.
#include <algorithm>

#include "app/config/goods/ItemIds.h"
#include "app/config/social/MarriageRules.h"
#include "engine/base/Random.h"
#include "server/game/Answers.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/roles/Snapshots.h"
#include "server/game/social/Churches.h"
#include "server/game/social/Mail.h"

namespace server {

namespace {

using Room = game::WeddingRoom;

// Mail template that closeChurch uses for a share nobody collected; its one parameter is the
// giver's nickname.
constexpr int64_t GIFT_LETTER = 21;
constexpr int LEAST_IN_ENVELOPE = 10, MOST_IN_ENVELOPE = 30;  ///< diamonds
constexpr double LOOKING_AROUND = 4;  ///< seconds before a made-up guest gives and fights

// Indexing this map with [] creates a missing church, which openChurch relies on. Everywhere else
// look one up with findChurch, which gives null instead.
auto& churchesOf(World& world) { return *world.state<saved::Churches>().mutable_churches(); }

// The couple are kept in the room's bride and groom fields and not among its guests, so code that
// means everybody in the church has to handle both.
bool isHost(const Church& church, const std::string& username) {
    return church.room().bride().username() == username ||
           church.room().groom().username() == username;
}

// Compares usernames because that is the one field seat stores for a guest.
bool isPresent(const Church& church, const Role& guest) {
    return std::ranges::count(church.room().guests(), guest.username(),
                              &pb::RoleBaseInfo::username) > 0;
}

// Whoever isn't the groom counts as the bride, so pass one of the couple and nobody else.
Room::Side sideOf(const Church& church, const Role& host) {
    return church.room().groom().username() == host.username() ? Room::GROOM : Room::BRIDE;
}

// Goes through attend, so a host whose church isn't open is refused here and callers needn't check
// for it.
Church& ownChurch(Role& host) { return attend(host, host.data().marrydata().wedding_room_id()); }

void announce(World& world, const Church& church, Room::News news, const Role* about = nullptr,
              int64_t gift = 0) {
    // The notice carries the whole room as it stands at the moment of the call, so change the
    // church first and announce afterwards. A null role or a gift of 0 leaves its field unset.
    pb::WeddingRoomNotify notify;
    notify.set_type(news);
    *notify.mutable_room() = describe(world, church);
    if (about) notify.set_nickname(about->nickname());
    if (gift) notify.set_gift_type(gift);
    tellChurch(world, church, "marriage.church.notify", notify);
}

// ---- Coming and going

bool seat(Church& church, Role& guest) {
    // A guest who already sits here succeeds quietly. attend runs this on request after request,
    // and without the check each would add him again and announce him again.
    if (isPresent(church, guest)) return true;
    // The limit counts guests alone; the couple take no places.
    if (church.room().guests_size() >= game::MARRIAGE_ENTER_MAX) return false;
    church.mutable_room()->add_guests()->set_username(guest.username());
    announce(guest.world, church, Room::GUEST_CAME, &guest);
    return true;
}

/// Out of whichever church he sits in.
void unseat(Role& guest) {
    // Stopping at the first match is enough: admit withdraws a guest's other admissions before it
    // adds one, so he sits in one church at most.
    for (const auto& [id, seen] : std::as_const(guest.world).state<saved::Churches>().churches()) {
        if (!isPresent(seen, guest)) continue;
        Church& church = *findChurch(guest.world, id);
        auto& guests = *church.mutable_room()->mutable_guests();
        guests.erase(std::ranges::find(guests, guest.username(), &pb::RoleBaseInfo::username));
        // Announced after the erase, so the one who left isn't told, while those still seated get
        // a room without him.
        return announce(guest.world, church, Room::GUEST_LEFT, &guest);
    }
}

/// He can't come back without a new invitation.
void leaveForGood(Role& guest) {
    // unseat alone keeps the admission, which is why logging out uses it and a guest can come
    // back. Here the admission is withdrawn too, in every church and not just the one he sat in.
    unseat(guest);
    for (auto& [id, church] : churchesOf(guest.world)) {
        auto& admitted = *church.mutable_admitted();
        admitted.erase(std::remove(admitted.begin(), admitted.end(), guest.username()),
                       admitted.end());
    }
}

pb::WeddingRoomGetResp enter(Role& role, const pb::WeddingRoomGetReq& req) {
    // A host who goes to the couple's own church gives up any seat and admission at somebody
    // else's wedding.
    if (req.roomid() == role.data().marrydata().wedding_room_id()) leaveForGood(role);
    pb::WeddingRoomGetResp resp;
    *resp.mutable_room() = describe(role.world, attend(role, req.roomid()));
    return resp;
}

pb::WeddingRoomExitResp leave(Role& guest) {
    leaveForGood(guest);
    return {};
}

pb::WeddingVowsResp vow(Role& host) {
    Church& church = ownChurch(host);
    // The side is or-ed in, so the two vows gather in one flag whatever their order, and a
    // repeated vow leaves it as it was. The vow of a made-up partner is already there from
    // openChurch.
    church.mutable_room()->set_process_flag(church.room().process_flag() | sideOf(church, host));
    announce(host.world, church, Room::VOWS);
    pb::WeddingVowsResp resp;
    resp.set_process_flag(church.room().process_flag());
    return resp;
}

// ---- Gifts

pb::WeddingGifts& giftsOf(Church& church, const Role& guest) {
    // Finds the guest's entry or makes an empty one. giveGift calls this just to read a counter,
    // so an entry doesn't prove that a gift was made; test diamond() for that, as joinIn does.
    for (pb::WeddingGifts& gifts : *church.mutable_room()->mutable_guest_diamond_list())
        if (gifts.user_name() == guest.username()) return gifts;
    pb::WeddingGifts& gifts = *church.mutable_room()->add_guest_diamond_list();
    gifts.set_user_name(guest.username());
    // One counter for each row of Marriage_HB, at index ID - 1, so the table's IDs must run from 1
    // without gaps.
    gifts.mutable_limit_times()->Resize(int(guest.tables().all<game::Marriage_HBRow>().size()), 0);
    return gifts;
}

/// Each of the couple gets half of its price.
void layDown(Church& church, const Role& guest, const game::Marriage_HBRow& present) {
    pb::WeddingGifts& gifts = giftsOf(church, guest);
    gifts.set_nickname(guest.nickname());
    gifts.set_time(guest.now());
    // This total ranks the guests and isn't lowered when the couple collect. The two halves below
    // are what is still owed to them. Halves round down: a Cost of 25 adds 25 here and 12 to each
    // half.
    gifts.set_diamond(gifts.diamond() + present.Cost);
    gifts.set_bride_diamond(gifts.bride_diamond() + present.Cost / 2);
    gifts.set_groom_diamond(gifts.groom_diamond() + present.Cost / 2);
    gifts.set_limit_times(present.ID - 1, gifts.limit_times(present.ID - 1) + 1);
    auto& list = *church.mutable_room()->mutable_guest_diamond_list();
    // Highest total first. The sort is stable, so a guest who draws level with another at 100
    // stays behind him. Sorting moves entries about, so the reference gifts may stand for another
    // guest afterwards and must not be used below.
    std::stable_sort(list.begin(), list.end(),
                     [](const auto& a, const auto& b) { return a.diamond() > b.diamond(); });
    announce(guest.world, church, Room::GIFT, &guest, present.ID);
}

pb::WeddingSendGiftResp giveGift(Role& guest, const pb::WeddingSendGiftReq& req) {
    Church& church = attend(guest, req.roomid());
    // A host who could give here would be paying half of the price into his or her own share.
    require(!isHost(church, guest.username()), "This is your own wedding.");
    const auto& present = rowOf<game::Marriage_HBRow>(guest.tables(), req.type());
    // Counts this guest's gifts of this one kind during this wedding; presentsLeft sets it against
    // an allowance that depends on the VIP level.
    const int given = int(giftsOf(church, guest).limit_times(present.ID - 1));
    require(game::presentsLeft(present, given, int(guest.data().vip_info().vip_level())) > 0,
            "You can't give this gift.");
    pb::WeddingSendGiftResp resp;
    Trade trade(guest, resp);
    trade.take(game::ITEM_DIAMOND_ID, present.Cost);
    trade.give(present.Rewards);
    // Comes after the trade, so the church hears of a gift once it has been paid for.
    layDown(church, guest, present);
    *resp.mutable_guest_diamond_list() = church.room().guest_diamond_list();
    return resp;
}

// Reads a share and empties it in one step, so it is paid once, whether collect or closeChurch
// gets to it first.
int64_t takeShare(pb::WeddingGifts& gifts, Room::Side side) {
    const int64_t share = side == Room::GROOM ? gifts.groom_diamond() : gifts.bride_diamond();
    side == Room::GROOM ? gifts.set_groom_diamond(0) : gifts.set_bride_diamond(0);
    return share;
}

pb::WeddingGetGiftResp collect(Role& host) {
    Church& church = ownChurch(host);
    int64_t share = 0;
    for (pb::WeddingGifts& gifts : *church.mutable_room()->mutable_guest_diamond_list())
        share += takeShare(gifts, sideOf(church, host));
    // Refusing after the loop loses nothing: a sum of 0 means that the shares were empty before.
    require(share > 0, "There is nothing to collect.");
    pb::WeddingGetGiftResp resp;
    Trade(host, resp).give(game::ITEM_DIAMOND_ID, share);
    *resp.mutable_guest_diamond_list() = church.room().guest_diamond_list();
    return resp;
}

void joinIn(Role& guest, int64_t roomid) {
    // This runs some seconds after admit, and the church may have closed in the meantime.
    Church* church = findChurch(guest.world, roomid);
    if (!church) return;
    // Lays down the first present without a Trade: the made-up guest pays nothing and gets no
    // rewards, yet the couple's halves grow as with any other gift. The test for 0 keeps him to
    // one gift per wedding.
    if (giftsOf(*church, guest).diamond() == 0)
        layDown(*church, guest, rowOf<game::Marriage_HBRow>(guest.tables(), 1));
    strikeMadeUp(*church, guest);
}

// ---- Red envelopes

pb::WeddingSendHBResp sendEnvelope(Role& host) {
    Church& church = ownChurch(host);
    pb::WeddingRoom& room = *church.mutable_room();
    const auto& ring = *game::ringOfMarriage(host.tables(), int(room.marry_type()));
    // The count is kept in the room, so bride and groom draw on one allowance, set by the ring of
    // their marriage type.
    require(game::envelopesLeft(ring, int(room.send_hongbao_time())) > 0,
            "You have no red envelopes left.");
    room.set_send_hongbao_time(room.send_hongbao_time() + 1);
    // The new id is how catchEnvelope finds this envelope again. Envelopes stay in the room until
    // it closes.
    room.add_hongbao()->set_id(host.world.nextGuid());
    announce(host.world, church, Room::ENVELOPES);
    pb::WeddingSendHBResp resp;
    resp.set_send_hongbao_time(room.send_hongbao_time());
    *resp.mutable_hongbao() = room.hongbao();
    return resp;
}

pb::WeddingGetHBResp catchEnvelope(Role& role, const pb::WeddingGetHBReq& req) {
    auto& envelopes = *attend(role, req.roomid()).mutable_room()->mutable_hongbao();
    const auto envelope = std::ranges::find(envelopes, req.id(), &pb::WeddingEnvelope::id);
    // An envelope isn't used up by the first catch: everybody in the church, hosts included, can
    // catch it once. An unknown id and a second try get the same answer.
    require(envelope != envelopes.end() && !std::ranges::count(envelope->users(), role.username()),
            "This envelope is empty.");
    envelope->add_users(role.username());
    pb::WeddingGetHBResp resp;
    // The amount is rolled anew for each catcher and isn't taken from the couple.
    Trade(role, resp)
        .give(game::ITEM_DIAMOND_ID, engine::random(LEAST_IN_ENVELOPE, MOST_IN_ENVELOPE));
    *resp.mutable_hongbao() = envelopes;
    return resp;
}

const Answers churchAnswers{
    {"marriage.church.get", enter},          {"marriage.church.exit", leave},
    {"marriage.declaration", vow},           {"marriage.gift", giveGift},
    {"marriage.gift.get", collect},          {"marriage.hongbao", sendEnvelope},
    {"marriage.hongbao.get", catchEnvelope},
};

// A server that was stopped has seen no logout.
const Hooks churchHooks{OnLogout{unseat},
                        OnLogin{[](Role& role, pb::LoginResp&) { unseat(role); }}};

}  // namespace

// Both must already carry the same wedding_room_id in their marriage data, since ownChurch later
// finds the church through each host's own copy.
Church& openChurch(Role& one, Role& other) {
    const int64_t id = one.data().marrydata().wedding_room_id();
    Church& church = churchesOf(one.world)[id];
    pb::WeddingRoom& room = *church.mutable_room();
    room.set_roomid(id);
    room.set_start_time(one.now());
    room.set_marry_type(one.data().marrydata().marry_type());
    for (const Role* host : {&one, &other}) {
        // The leader decides the side, not the order of the arguments. The two sides must differ,
        // or the second host would overwrite the first.
        const Room::Side side = game::sideInChurch(host->data().leader().id());
        (side == Room::GROOM ? room.mutable_groom() : room.mutable_bride())
            ->set_username(host->username());
        // A made-up host counts as having made the vow from the start.
        if (host->madeUp()) room.set_process_flag(room.process_flag() | side);
    }
    wakeBoss(one.world, church);
    return church;
}

// Settles what is still open before the church goes. Each host gets a letter for each guest whose
// share wasn't collected: one gift of 100 that nobody touched makes two letters of 50.
void closeChurch(World& world, int64_t roomid) {
    Church* church = findChurch(world, roomid);
    if (!church) return;
    pb::WeddingRoom& room = *church->mutable_room();
    for (const std::string& name : {room.bride().username(), room.groom().username()}) {
        Role& host = world.role(name);
        for (pb::WeddingGifts& gifts : *room.mutable_guest_diamond_list())
            if (const int64_t share = takeShare(gifts, sideOf(*church, host)))
                sendMail(host, {.tempid = GIFT_LETTER,
                                .params = {gifts.nickname()},
                                .reward = {{game::ITEM_DIAMOND_ID, share}}});
    }
    // Does nothing if the boss has fallen or its day is over, as the ranks were paid then.
    payBossRanks(world, *church);
    // Must come before the erase, because the notice is built from the church and sent to the
    // people listed in it. After the erase the pointer and room are dangling.
    announce(world, *church, Room::CLOSED);
    churchesOf(world).erase(roomid);
}

// Gives null for a church that isn't open and doesn't create one. The pointer holds until
// closeChurch erases the church.
Church* findChurch(World& world, int64_t roomid) {
    const auto found = churchesOf(world).find(roomid);
    return found == churchesOf(world).end() ? nullptr : &found->second;
}

// Asks about the right to be here, not about a seat: an admitted guest who has logged out still
// belongs. Unlike attend it seats nobody, so it can serve as a plain test.
bool belongsInChurch(const Role& role, int64_t roomid) {
    const auto& churches = std::as_const(role.world).state<saved::Churches>().churches();
    const auto found = churches.find(roomid);
    return found != churches.end() &&
           (isHost(found->second, role.username()) ||
            std::ranges::count(found->second.admitted(), role.username()) > 0);
}

// The way into a church for the requests of guests and hosts. It checks the right to be there and,
// as a side effect, seats an admitted guest who isn't sitting yet.
Church& attend(Role& role, int64_t roomid) {
    require(belongsInChurch(role, roomid), "The church has closed.");
    Church& church = *findChurch(role.world, roomid);
    // Hosts pass before seat is tried. A guest who lost his seat by logging out may find the
    // church full when he returns.
    require(isHost(church, role.username()) || seat(church, role), "The church is full.");
    return church;
}

bool admit(Church& church, Role& guest) {
    if (isPresent(church, guest)) return true;
    // Checked before leaveForGood, so a guest turned away here keeps his place at another wedding.
    if (church.room().guests_size() >= game::MARRIAGE_ENTER_MAX) return false;
    // Must come before add_admitted, as it withdraws admissions in every church, this one
    // included.
    leaveForGood(guest);
    church.add_admitted(guest.username());
    if (guest.madeUp())
        guest.world.after(LOOKING_AROUND + church.room().guests_size() % 10,
                          [name = guest.username(), id = church.room().roomid()](World& world) {
                              // The name and the id are captured instead of references, because
                              // the church may be gone when the timer fires. The delay varies with
                              // the seats taken: with 23 guests it is 4 + 3 = 7 seconds.
                              joinIn(world.role(name), id);
                          });
    return seat(church, guest);
}

// The stored room holds just usernames for its people. This fills a copy with their present
// details, so a notice doesn't show an outdated name and the saved church stays small.
pb::WeddingRoom describe(World& world, const Church& church) {
    pb::WeddingRoom room = church.room();
    const auto fill = [&](pb::RoleBaseInfo& person) {
        person = baseInfoOf(world.role(person.username()));
    };
    fill(*room.mutable_bride());
    fill(*room.mutable_groom());
    std::ranges::for_each(*room.mutable_guests(), fill);
    return room;
}

void tellChurch(World& world, const Church& church, std::string_view keyword,
                const google::protobuf::Message& message) {
    // The couple aren't among the guests and have to be told separately.
    world.tell(church.room().bride().username(), keyword, message);
    world.tell(church.room().groom().username(), keyword, message);
    for (const pb::RoleBaseInfo& guest : church.room().guests())
        world.tell(guest.username(), keyword, message);
}

}  // namespace server
