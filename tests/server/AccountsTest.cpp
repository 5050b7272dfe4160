/*
 * Sends account routes a form whose JSON nests very deeply and checks that they still answer.
 */
#include <gmock/gmock.h>

#include "server/accounts/Routes.h"
#include "server/game/World.h"

TEST(Accounts, AFieldThatNestsWithoutEndIsNotFollowed) {
    // A reader that called itself for each bracket would need 400,000 stack frames.
    constexpr size_t DEPTH = 400'000;
    server::Form form;
    form["data"] = R"({"plat_acc": "ann", "plat_name": )" + std::string(DEPTH, '[') +
                   std::string(DEPTH, ']') + "}";
    server::World world;
    EXPECT_THAT(server::routes::accountCheck(world, form), testing::HasSubstr("\"code\":0"));
    EXPECT_EQ(server::routes::payNotice(world, form), "whose?");
}
