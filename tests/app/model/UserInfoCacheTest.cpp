/*
 * Checks what the player's cache forgets on leaving and how it names orders. The first test uses
 * the registered player of the fixture, the second a cache of its own with a fixed device time.
 */
#include <gmock/gmock.h>

#include "app/model/Player.h"
#include "app/model/RoleData.h"
#include "app/model/UserData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/campaign/PveData.h"
#include "app/model/goods/ItemListData.h"
#include "engine/base/Calendar.h"

using namespace game;

TEST_F(Player, LeavingForgetsThePlayerAndAChangeOfRoleKeepsTheAccount) {
    UserInfoCache& player = user;
    player.user.account = "mabel@isles";
    player.user.username = "mabel-3";
    player.role.diamond = 50;
    player.items.list.add({.id = 164010052, .num = 3});
    player.pve.ruinDirty = true;

    // A change of role empties the records but keeps account and username; the plain reset below
    // drops the account too.
    player.reset(UserInfoCache::Leaving::CHANGE_ROLE);
    EXPECT_EQ(player.ACC(), "mabel@isles");
    EXPECT_EQ(player.ID(), "mabel-3");
    EXPECT_EQ(player.role.diamond, 0);
    EXPECT_TRUE(player.items.list.empty());
    EXPECT_FALSE(player.pve.ruinDirty);

    player.reset();
    EXPECT_EQ(player.ACC(), "");
}

TEST(UserInfoCacheTest, OrdersAreNamedByThePlayerAndTheTime) {
    engine::setUtcOffset(3600);
    // The time is 7:05:02 in UTC, and the offset of an hour makes it 08 in the order.
    engine::setDeviceTime(double(engine::fromUtcCalendar({2026, 3, 9, 7, 5, 2})));
    UserInfoCache player;
    // Without a username the order starts with ixo. The last two digits are left open.
    EXPECT_THAT(player.orderString(), testing::MatchesRegex("ixo260309080502[0-9][0-9]"));
    player.user.username = "mabel-3";
    EXPECT_THAT(player.orderString(), testing::MatchesRegex("mabel-3260309080502[0-9][0-9]"));
    engine::setDeviceTime({});
    engine::setUtcOffset({});
}
