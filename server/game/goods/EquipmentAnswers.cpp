// Equipment: wearing it, its levels and stars, the cards in it, and destiny weapons.
#include <algorithm>

#include "app/config/goods/ItemIds.h"
#include "app/config/goods/equip/CardRules.h"
#include "app/config/goods/equip/EquipRules.h"
#include "proto/equip.pb.h"
#include "server/game/Answers.h"
#include "server/game/Deeds.h"
#include "server/game/Trade.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"

namespace server {

namespace {

using game::CardRow;
using game::CharacterRow;
using game::EquipRow;
using Seats = google::protobuf::RepeatedPtrField<pb::EquipPos>;

constexpr const char* NOT_OWNED = "You don't have that.";

// The list belongs to the hero itself, so changes made through it last.
Seats& seatsOf(Role& role, int64_t hero) {
    return *withHero(role, hero, [](auto& wearer) { return wearer.mutable_equip_list(); });
}

/// The first piece that passes a test, in the bag or on somebody; null for none.
template <class Test>
pb::Equip* findPiece(Role& role, Test test) {
    // The bag comes first; the heroes are only searched if nothing there passes.
    for (pb::Equip& piece : *role.data().mutable_equip_list())
        if (test(piece)) return &piece;
    // The walk over the heroes isn't broken off, so the check for an earlier find is what keeps
    // the first one.
    pb::Equip* found = nullptr;
    eachHero(role, [&](auto& hero) {
        for (pb::EquipPos& seat : *hero.mutable_equip_list())
            if (!found && seat.has_equip() && test(seat.equip())) found = seat.mutable_equip();
    });
    return found;
}

// A piece in the bag or on another hero is refused, so levels, stars and cards can only be changed
// on what this hero wears.
pb::Equip& wornBy(Role& role, int64_t hero, int64_t guid) {
    for (pb::EquipPos& seat : seatsOf(role, hero))
        if (seat.has_equip() && seat.equip().guid() == guid) return *seat.mutable_equip();
    throw Refused{"That piece isn't worn."};
}

// The reference points into the bag and must not be used after something is erased from it.
pb::Equip& inBag(Role& role, int64_t guid) {
    auto& bag = *role.data().mutable_equip_list();
    const auto piece = std::ranges::find(bag, guid, &pb::Equip::guid);
    require(piece != bag.end(), NOT_OWNED);
    return *piece;
}

// ---- Wearing

/// A piece that is worn goes back to the bag; one from the bag takes the place of what is worn in
/// its seat.
void change(Role& role, auto& hero, int64_t guid, pb::EquipResp& resp) {
    auto& bag = *role.data().mutable_equip_list();
    Seats& seats = *hero.mutable_equip_list();
    const auto takeOff = [&](pb::EquipPos& seat) {
        *bag.Add() = *resp.add_old_equips() = seat.equip();
        // Only the piece goes; the seat's entry stays in the list, because change looks it up by
        // its position when the next piece is put on.
        seat.clear_equip();
    };
    for (pb::EquipPos& seat : seats)
        if (seat.has_equip() && seat.equip().guid() == guid) return takeOff(seat);

    // A copy, since the piece is erased from the bag before it is put into the seat.
    const pb::Equip chosen = inBag(role, guid);
    const auto& row = rowOf<EquipRow>(role.tables(), chosen.id());
    const auto& wearer = rowOf<CharacterRow>(role.tables(), hero.id());
    require(game::canWear(row, wearer.Job_Type, int(hero.level())), "This hero can't wear that.");
    // A weapon with Destiny_C set fits only the hero whose Destiny names it.
    require(!row.Destiny_C || row.ID == wearer.Destiny, "That was made for somebody else.");
    bag.erase(std::ranges::find(bag, guid, &pb::Equip::guid));
    // Counts on the hero having an entry for each kind of seat, whether it is empty or not.
    pb::EquipPos& seat = *std::ranges::find(seats, int64_t(row.Seat), &pb::EquipPos::posi);
    if (seat.has_equip()) takeOff(seat);
    *seat.mutable_equip() = chosen;
}

pb::EquipResp changeEquip(Role& role, const pb::EquipReq& req) {
    pb::EquipResp resp;
    withHero(role, req.id(), [&](auto& hero) {
        // The pieces are handled in the order given, each seeing what the last one did: a guid
        // from the bag that is named twice is put on and taken off again.
        for (const int64_t guid : req.guids()) change(role, hero, guid, resp);
    });
    // Once for all the pieces, and before the hero is written into the reply.
    updatePower(role);
    putHero(resp, role, req.id());
    return resp;
}

// ---- Levels and stars

pb::EquipLevelUpResp strengthen(Role& role, const pb::EquipLevelUpReq& req) {
    pb::Equip& piece = wornBy(role, req.id(), req.guid());
    const auto& row = rowOf<EquipRow>(role.tables(), piece.id());
    const int star = int(piece.data().star()), level = int(piece.data().level());
    // The level may jump by several steps but must rise, and the piece's present star sets how
    // far.
    require(req.level() > level && req.level() <= game::getEquipMaxLv(role.tables(), row.ID, star),
            "It can't reach that level.");
    const game::StrengthenPlan plan = game::strengthenPlan(role.tables(), row.Quality, row.Seat,
                                                           star, level, int(req.level()), 0);
    pb::EquipLevelUpResp resp;
    piece.mutable_data()->set_level(req.level());
    *resp.mutable_equip() = piece;
    Trade(role, resp).take(game::ITEM_COIN_ID, plan.cost);
    updatePower(role);
    // Reports both the steps gained and the level reached: from 10 to 15 these are 5 and 15.
    report(role, {Deed::EQUIP_LEVEL, row.ID, req.level() - level, req.level()});
    return resp;
}

pb::EquipStarUpResp raiseStar(Role& role, const pb::EquipStarUpReq& req) {
    const game::Tables& tables = role.tables();
    pb::Equip& piece = wornBy(role, req.id(), req.guid());
    const int64_t id = piece.id();
    const int star = int(piece.data().star());
    // There may be no growth row for the next star; this is null then, and the request is refused.
    const game::Equip_GrowRow* next = game::equipGrowth(tables, id, star + 1);
    require(next && star < game::getEquipMaxStar(tables, id), "All its stars are lit.");
    // The piece must have reached the highest level of its present star. The new star then starts
    // again from level 0.
    require(piece.data().level() >= game::getEquipMaxLv(tables, id, star), "Strengthen it first.");
    require(role.data().leader().level() >= next->Jing_Level, "Your leader's level is too low.");

    pb::EquipStarUpResp resp;
    piece.mutable_data()->set_star(star + 1);
    piece.mutable_data()->set_level(0);
    *resp.mutable_equip() = piece;
    Trade trade(role, resp);
    // The bill is made with what the role has in stock, and may ask for diamonds besides items. As
    // long as something is lacking, nothing is taken.
    const game::StarBill bill =
        game::starBill(tables, next->JingMaterial, [&](int64_t item) { return trade.has(item); });
    require(bill.lacking.empty(), "You don't have enough for this.");
    trade.take(bill.items);
    trade.take(game::ITEM_DIAMOND_ID, bill.diamonds);
    updatePower(role);
    report(role, {Deed::EQUIP_STAR, id, 1, star + 1});
    return resp;
}

// ---- Cards

pb::Card& cardOf(Role& role, int64_t guid) {
    auto& cards = *role.data().mutable_card_list();
    const auto card = std::ranges::find(cards, guid, &pb::Card::guid);
    require(card != cards.end(), NOT_OWNED);
    return *card;
}

bool holds(const pb::Equip& piece, int64_t card) {
    return std::ranges::count(piece.data().card_uids(), card) > 0;
}

// The card must be in the piece; both callers make sure of it with holds.
void takeOut(pb::Equip& piece, int64_t card) {
    auto& cards = *piece.mutable_data()->mutable_card_uids();
    cards.erase(std::ranges::find(cards, card));
}

/// Makes a card ready for a piece. One that sits in another leaves it, and the reply tells of that.
const pb::Card& claimCard(Role& role, int64_t guid, const pb::Equip& piece, auto& resp) {
    // This only frees and marks the card. The caller must still write its guid into the piece, or
    // the card would count as used while sitting nowhere.
    pb::Card& card = cardOf(role, guid);
    const game::Seat seat = rowOf<EquipRow>(role.tables(), piece.id()).Seat;
    require(std::ranges::count(rowOf<CardRow>(role.tables(), card.id()).Seat, seat) > 0,
            "That card doesn't fit here.");
    // Comes before the search, which would otherwise find this very piece and pull the card out of
    // it.
    require(!holds(piece, guid), "That card is in this piece already.");
    // The other piece may lie in the bag or be worn by any hero. Without this step one card would
    // sit in two pieces.
    if (pb::Equip* source = findPiece(role, [guid](auto& other) { return holds(other, guid); })) {
        takeOut(*source, guid);
        *resp.mutable_src_equip() = *source;
    }
    card.set_used(1);
    return card;
}

pb::CardInlayResp inlayCard(Role& role, const pb::CardInlayReq& req) {
    pb::Equip& piece = wornBy(role, req.id(), req.equip_guid());
    // Room is checked before the card is claimed: with a Hole of 2 and two cards inside, the card
    // stays where it was.
    require(piece.data().card_uids_size() < rowOf<EquipRow>(role.tables(), piece.id()).Hole,
            "This piece has no room for another card.");
    pb::CardInlayResp resp;
    *resp.mutable_card() = claimCard(role, req.card_guid(), piece, resp);
    piece.mutable_data()->add_card_uids(req.card_guid());
    *resp.mutable_equip() = piece;
    resp.set_id(req.id());
    updatePower(role);
    return resp;
}

pb::CardUnloadResp unloadCard(Role& role, const pb::CardUnloadReq& req) {
    pb::Equip& piece = wornBy(role, req.id(), req.equip_guid());
    require(holds(piece, req.unload_guid()), "That card isn't in this piece.");
    pb::CardUnloadResp resp;
    pb::Card& unloaded = cardOf(role, req.unload_guid());
    unloaded.set_used(0);
    *resp.add_card() = unloaded;
    // A replace_guid of 0 means that the card is only taken out. Otherwise the reply lists the
    // card that left first and the new one second.
    if (req.replace_guid()) {
        *resp.add_card() = claimCard(role, req.replace_guid(), piece, resp);
        // The new card takes the old one's position, so the order of the others stays. A card
        // can't replace itself, since the piece still holds it when claimCard checks.
        std::ranges::replace(*piece.mutable_data()->mutable_card_uids(), req.unload_guid(),
                             req.replace_guid());
    } else {
        takeOut(piece, req.unload_guid());
    }
    *resp.mutable_equip() = piece;
    updatePower(role);
    return resp;
}

pb::CardLevelUpResp feedCard(Role& role, const pb::CardLevelUpReq& req) {
    pb::CardLevelUpResp resp;
    // Taken before the growing card is looked up, so that no reference into the card list is held
    // while a card leaves it.
    const pb::Card eaten = Trade(role, resp).takeCard(req.cost_card_guid());
    pb::Card& card = cardOf(role, req.guid());
    const auto& row = rowOf<CardRow>(role.tables(), card.id());
    require(eaten.id() == card.id(), "A card only takes cards of its own kind.");
    require(card.level() < game::getCardMaxLv(role.tables(), row), "This card is fully grown.");
    card.set_level(game::cardLevelAfter(role.tables(), row, int(card.level()), int(eaten.level())));
    *resp.mutable_card() = card;
    updatePower(role);
    return resp;
}

// ---- Destiny weapons

/// The hero for whom a weapon is made.
int64_t destinedFor(Role& role, int64_t weapon) {
    // 0 stands for nobody. The first hero whose Destiny is this weapon wins.
    int64_t found = 0;
    eachHero(role, [&](auto& hero) {
        if (!found && rowOf<CharacterRow>(role.tables(), hero.id()).Destiny == weapon)
            found = hero.id();
    });
    require(found != 0, "Nobody of yours could wield that.");
    return found;
}

/// A worn piece goes into a new weapon, which takes over its stars, its level and its cards.
void meltInto(Role& role, Seats& seats, int64_t id, pb::Equip& weapon) {
    // Goes by the kind of piece and not by guid. Empty seats read as id 0 and don't match.
    const auto seat = std::ranges::find(seats, id, [](auto& each) { return each.equip().id(); });
    require(seat != seats.end(), "Put on the pieces it is made from first.");
    // Copied, because clearing the seat on the next line destroys the original.
    const pb::Equip::Data old = seat->equip().data();
    seat->clear_equip();

    pb::Equip::Data& grown = *weapon.mutable_data();
    // Stars above what the new weapon can have are lost: 5 stars become 4 if its most is 4.
    grown.set_star(
        std::min<int64_t>(old.star(), game::getEquipMaxStar(role.tables(), weapon.id())));
    grown.set_level(old.level());
    // Cards move over in order until the Hole is full, and the rest are set free in the role's
    // list. With a Hole of 2, the third card is marked as unused.
    for (const int64_t card : old.card_uids()) {
        if (grown.card_uids_size() < rowOf<EquipRow>(role.tables(), weapon.id()).Hole)
            grown.add_card_uids(card);
        else
            cardOf(role, card).set_used(0);
    }
}

pb::EquipForgeResp forgeDestiny(Role& role, const pb::EquipForgeReq& req) {
    const auto& row = rowOf<EquipRow>(role.tables(), req.id());
    const int64_t hero = destinedFor(role, row.ID);
    // Looks in the bag and on all heroes, so a second one can't be forged while the first exists.
    require(!findPiece(role, [&](auto& piece) { return piece.id() == row.ID; }),
            "You have that weapon already.");
    pb::EquipForgeResp resp;
    Trade trade(role, resp);
    auto weapon = withId<pb::Equip>(row.ID);
    // The recipe mixes two kinds of things: equipment, which must be worn by the destined hero and
    // is melted down, and other goods, which are simply paid.
    for (const auto& [id, count] : row.Need) {
        if (role.tables().find<EquipRow>(id))
            meltInto(role, seatsOf(role, hero), id, weapon);
        else
            trade.take(id, count);
    }
    // Given only once the melted pieces have passed on their stars, level and cards.
    trade.give(weapon);
    updatePower(role);
    putHero(resp, role, hero);
    return resp;
}

pb::EquipBlessResp bless(Role& role, const pb::EquipBlessReq& req) {
    // With a hero's id the weapon is looked for on that hero, without one in the bag.
    pb::Equip& weapon = req.has_id() ? wornBy(role, req.id(), req.guid()) : inBag(role, req.guid());
    require(rowOf<EquipRow>(role.tables(), weapon.id()).Destiny_C != 0, "That can't be blessed.");
    // Without a wanted level, the blessing rises by one.
    const int64_t from = weapon.data().bless_level(), to = req.has_to_lv() ? req.to_lv() : from + 1;
    require(to > from && to <= game::DESTINY_MAX_BLESS, "It can't reach that blessing.");
    pb::EquipBlessResp resp;
    weapon.mutable_data()->set_bless_level(to);
    *resp.mutable_equip() = weapon;
    Trade trade(role, resp);
    // Each step is paid at the price of the level it starts from: going from 3 to 5 costs the
    // materials of levels 3 and 4.
    for (int64_t level = from; level < to; ++level)
        trade.take(game::getDestinyBlessMaterial(role.tables(), resp.equip().id(), int(level)));
    updatePower(role);
    return resp;
}

const Answers equipmentAnswers{
    {"equip.change", changeEquip},     {"equip.up.level", strengthen},
    {"equip.up.star", raiseStar},      {"equip.card.inlay", inlayCard},
    {"equip.card.unload", unloadCard}, {"equip.card.up.lv", feedCard},
    {"equip.forge", forgeDestiny},     {"equip.bless", bless},
};

}  // namespace

}  // namespace server
