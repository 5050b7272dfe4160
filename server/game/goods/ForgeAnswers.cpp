// What is made of others: equipment at the smelter's forge, and pets and cards of their fragments.
#include "app/config/goods/equip/Card.h"
#include "app/config/heroes/Character.h"
#include "proto/bag.pb.h"
#include "server/game/Answers.h"
#include "server/game/Trade.h"
#include "server/game/heroes/Heroes.h"

namespace server {

namespace {

pb::ComposeResp forge(Role& role, int64_t id) {
    const auto& row = rowOf<game::EquipRow>(role.tables(), id);
    // Destiny weapons are turned away here, as they are made by equip.forge, which melts worn
    // pieces. A row without Need has no recipe and would cost nothing.
    require(!row.Destiny_C && !row.Need.empty(), "The forge can't make that.");
    pb::ComposeResp resp;
    Trade trade(role, resp);
    trade.take(row.Need);
    trade.give(row.ID);
    return resp;
}

pb::ComposeResp merge(Role& role, const pb::ComposeReq& req) {
    // One request serves both: with an equipid it goes to the forge, and the itemid isn't looked
    // at.
    if (req.has_equipid()) return forge(role, req.equipid());
    const game::Tables& tables = role.tables();
    const auto& fragment = rowOf<game::ItemRow>(tables, req.itemid());
    pb::ComposeResp resp;
    Trade trade(role, resp);
    // C_ID names what the fragment becomes, and the price is in that thing's own row. A pet with a
    // PIECE of 30 costs 30 fragments.
    if (fragment.KIND == game::ItemKind::PET_FRAGMENT) {
        // Checked before the fragments are taken, as a pet can only be merged by someone who lacks
        // it.
        require(!findPet(role, fragment.C_ID), "That companion is with you already.");
        trade.take(fragment.ID, rowOf<game::CharacterRow>(tables, fragment.C_ID).PIECE);
    } else {
        require(fragment.KIND == game::ItemKind::CARD_FRAGMENT, "Nothing can be made of that.");
        trade.take(fragment.ID, rowOf<game::CardRow>(tables, fragment.C_ID).Fragment);
    }
    trade.give(fragment.C_ID);
    return resp;
}

const Answers forgeAnswers{{"item.merge", merge}};

}  // namespace

}  // namespace server
