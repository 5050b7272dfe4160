// The smelter: equipment and cards are melted, and pets start afresh.
#include <span>

#include "app/config/goods/ItemIds.h"
#include "app/config/goods/MeltingRules.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/model/heroes/FreshStart.h"
#include "app/model/heroes/HeroParsing.h"
#include "proto/smelt.pb.h"
#include "server/game/Answers.h"
#include "server/game/Trade.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"

namespace server {

namespace {

/// Takes the price of the chosen rate, and gives its share of what was spent.
void giveBack(const Role& role, Trade& trade, std::span<const game::ReturnRate> rates,
              int64_t choice, const std::vector<game::ItemCount>& spent) {
    // The choice is an index sent by the client, so both ends are checked before the cast: with
    // three rates, 0 to 2 pass and -1 or 3 don't.
    require(choice >= 0 && choice < std::ssize(rates), "There is no such choice.");
    const game::ReturnRate& rate = rates[size_t(choice)];
    trade.take(game::ITEM_DIAMOND_ID, rate.diamonds);
    trade.give(game::returnedAt(role.tables(), spent, rate));
}

// The pieces are noted first and valued together at the end, so the price of the chosen rate is
// paid once, however many pieces are melted.
pb::SmeltResp meltEquipment(Role& role, const pb::SmeltReq& req) {
    require(req.equip_guids_size() > 0, "Choose what to melt first.");
    pb::SmeltResp resp;
    Trade trade(role, resp);
    std::vector<game::GrownEquip> pieces;
    for (const int64_t guid : req.equip_guids()) {
        // The piece leaves the role here. Its star, level and cards are read from the returned
        // message afterwards.
        const pb::Equip piece = trade.takeEquip(guid);
        require(!rowOf<game::EquipRow>(role.tables(), piece.id()).Destiny_C,
                "A destiny weapon doesn't melt.");
        pieces.push_back({piece.id(), int(piece.data().star()), int(piece.data().level())});
        // Merging appends, so the cards from the melted pieces end up in one list for the client.
        resp.mutable_equip_unload_card_guids()->MergeFrom(piece.data().card_uids());
    }
    giveBack(role, trade, game::MELT_RATES, req.cost_type(),
             game::meltReturn(role.tables(), pieces));
    return resp;
}

// Unlike equipment, cards have no rates and cost nothing to melt: each one is turned into dust by
// its level alone.
pb::SmeltCardResp meltCards(Role& role, const pb::SmeltCardReq& req) {
    require(req.card_guids_size() > 0, "Choose what to melt first.");
    pb::SmeltCardResp resp;
    Trade trade(role, resp);
    for (const int64_t guid : req.card_guids()) {
        const pb::Card card = trade.takeCard(guid);
        const int dust = game::cardDust(role.tables(), int(card.level()));
        const int grade = rowOf<game::CardRow>(role.tables(), card.id()).Grade;
        // Both conditions count: a card of the right grade is still refused if its level yields no
        // dust.
        require(grade == game::MELTABLE_CARD_GRADE && dust > 0, "That card doesn't melt.");
        trade.give(game::ITEM_CARD_DUST_ID, dust);
    }
    return resp;
}

/// Stars, awakening and feeding aren't paid back, so they stay.
void startAfresh(pb::Pet& pet) {
    pet.set_level(1);
    pet.set_exp(0);
    pet.set_evolve(1);
    // Skills stay learned and only fall back to level 1, while the talents are removed altogether.
    for (pb::Learned& skill : *pet.mutable_skill_list()) skill.set_level(1);
    pet.clear_talent_list();
}

pb::PetRecoverResp giveFreshStart(Role& role, const pb::PetRecoverReq& req) {
    pb::Pet& pet = petOf(role, req.tag_guid());
    require(pet.reincarnat_lev_size() == 0, "Reborn companions can't start afresh.");
    // This has to be worked out before startAfresh, which wipes the levels that the sum is drawn
    // from.
    const auto spent = game::freshStartReturn(role.tables(), game::parseCharacter(pet));
    require(!spent.empty(), "This companion has nothing to give back yet.");

    pb::PetRecoverResp resp;
    startAfresh(pet);
    for (pb::EquipPos& seat : *pet.mutable_equip_list()) {
        // The assignment runs from right to left: the seat's piece is copied into the answer, and
        // from there into the role's bag. It must come before the seat is cleared, or the piece
        // would be lost.
        if (seat.has_equip()) *role.data().add_equip_list() = *resp.add_old_equips() = seat.equip();
        // The seat itself stays in the pet's list, only empty.
        seat.clear_equip();
    }
    Trade trade(role, resp);
    giveBack(role, trade, game::FRESH_START_RATES, req.cost_type(), spent);
    // Power is counted once the pet is back at its start and its seats are empty, and before the
    // pet is copied into the answer.
    updatePower(role);
    *resp.mutable_pet() = petOf(role, req.tag_guid());
    return resp;
}

const Answers smelterAnswers{
    {"smelt.smelt", meltEquipment},
    {"smelt.card", meltCards},
    {"smelt.reborn", giveFreshStart},
};

}  // namespace

}  // namespace server
