#include <gmock/gmock.h>

#include "server/accounts/Routes.h"

TEST(Accounts, AFieldThatNestsWithoutEndIsNotFollowed) {
    constexpr size_t DEPTH = 400'000;
    server::Form form;
    form["data"] = R"({"plat_acc": "ann", "u": "ann_0001", "plat_name": )" +
                   std::string(DEPTH, '[') + std::string(DEPTH, ']') + "}";
    saved::Accounts accounts;
    EXPECT_THAT(server::routes::accountCheck(accounts, form), testing::HasSubstr("\"code\":0"));
    EXPECT_EQ(server::routes::payNotice(accounts, form), "ok");
}
