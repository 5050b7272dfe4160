/*
 * Checks that a player's first free summon brings a pet she doesn't have yet. The draw is random,
 * so the test leaves just one possible answer: it gives Ann every pet except one and expects that
 * one.
 */
#include "app/config/goods/DropRules.h"
#include "app/model/goods/SummonData.h"
#include "proto/summon.pb.h"
#include "server/Served.h"
#include "server/game/Dice.h"
#include "server/game/Trade.h"
#include "server/game/heroes/Heroes.h"

using namespace server;

namespace {

TEST_F(Served, TheFirstEggBringsSomebodyNew) {
    const int coins = int(game::SummonKind::Summon_Orun);
    int64_t missing = 0;
    // Draws from the first summon's own lottery, so the pet left out is surely one that it can
    // bring.
    while (!missing || findPet(ann, missing))  // a new player has two pets already
        missing =
            game::drawLottery(ann.tables(), game::summonLottery(coins, true), rollDice).back().id;
    for (const game::CharacterRow* pet : allPets(ann.tables()))
        if (pet->ID != missing && !findPet(ann, pet->ID)) Trade(ann).give({{pet->ID, 1}});

    pb::SummonReq req;
    req.set_type(1);
    req.set_is_free(1);
    const auto resp = ask<pb::SummonResp>(session, "summon.chou", req);
    ASSERT_EQ(resp.reslist_size(), 1);
    EXPECT_EQ(resp.reslist(0).item().id(), missing);
}

}  // namespace
