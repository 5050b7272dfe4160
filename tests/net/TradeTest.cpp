/*
 * Checks that a Trade changes the role it was given and records each change in a ResourceSync for
 * the client. Goods are given first and then taken, so the later numbers build on the earlier
 * ones.
 */
#include <gtest/gtest.h>

#include "app/config/Card.h"
#include "app/config/Equip.h"
#include "app/config/ItemIds.h"
#include "proto/role.pb.h"
#include "proto/sync.pb.h"
#include "server/game/Answers.h"
#include "server/game/Trade.h"

namespace {

constexpr int64_t FISH = 164010001, HAT = 171200001, CAT = 10050001;

}  // namespace

TEST(Trade, ChangesTheRoleAndTellsTheClient) {
    game::Tables tables;
    game::EquipRow hat;
    hat.ID = HAT;
    tables.put(std::vector{hat});
    game::CharacterRow cat;
    cat.ID = CAT;
    cat.REWARD_PIECE = 20;
    tables.put(std::vector{cat});

    pb::RoleData role;
    pb::ResourceSync sync;
    server::Trade trade(tables, role, sync);
    // Coins go into the wealth, and each hat becomes an entry with its own guid. The second cat
    // turns into the 20 fragments of REWARD_PIECE.
    trade.give({{game::ITEM_COIN_ID, 100}, {FISH, 3}, {HAT, 2}, {CAT, 2}});
    EXPECT_EQ(role.wealth().z(), 100);
    ASSERT_EQ(role.equip_list_size(), 2);
    EXPECT_NE(role.equip_list(0).guid(), role.equip_list(1).guid());
    EXPECT_EQ(role.pet_list_size(), 1);
    EXPECT_EQ(trade.has(game::petFragment(CAT)), 20) << "nobody comes twice";
    EXPECT_EQ(sync.get_list_size(), 6);

    // There are coins enough but only 3 fish, so nothing may be taken. The next take proves it:
    // 100 - 40 leaves 60, which is the balance reported and not the cost.
    EXPECT_THROW(trade.take({{game::ITEM_COIN_ID, 50}, {FISH, 4}}), server::Refused);
    EXPECT_EQ(sync.cost_list_size(), 0) << "all or nothing";
    trade.take({{game::ITEM_COIN_ID, 40}, {FISH, 3}});
    EXPECT_EQ(sync.cost_list(0).item().cur_value(), 60);
    EXPECT_EQ(trade.has(FISH), 0);
    EXPECT_EQ(role.item_list_size(), 1) << "only the fragments are left";
}
