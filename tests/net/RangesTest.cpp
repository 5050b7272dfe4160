#include <gmock/gmock.h>
#include <google/protobuf/text_format.h>

#include <limits>

#include "engine/base/Log.h"
#include "net/Ranges.h"
#include "proto/login.pb.h"
#include "proto/role.pb.h"
#include "proto/sync.pb.h"

using testing::IsEmpty;

namespace {

class Ranges : public testing::Test {
protected:
    Ranges() {
        engine::setLogHook([this](auto, auto, std::string_view text) { told.emplace_back(text); });
    }
    ~Ranges() override { engine::setLogHook({}); }

    static pb::RoleData role(const std::string& text) {
        pb::RoleData role;
        EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &role)) << text;
        return role;
    }

    std::vector<std::string> told;
};

}  // namespace

TEST_F(Ranges, WhatCantBeBecomesTheNearestThatCan) {
    const std::pair<const char*, const char*> CASES[] = {
        {"vip_info { vip_level: 2147483647 }", "vip_info { vip_level: 15 }"},
        {"pet_list { level: 0 star: -5 evolve: 99 reincarnat_lev: [7, 101] }",
         "pet_list { level: 1 star: 0 evolve: 31 reincarnat_lev: [7, 100] }"},
        {"leader { feed { level: 2147483648 } }", "leader { feed { level: 50 } }"},
        {"item_list { id: 9223372036854775807 num: -1 }",
         "item_list { id: 9007199254740992 num: 0 }"},
        {"php { last_recover_time: 9223372036854775807 }",
         "php { last_recover_time: 253402300800 }"},
        {"attr_bonus { total { value { str: nan agi: -inf } } }",
         "attr_bonus { total { value { str: 0 agi: -9007199254740992 } } }"},
    };
    for (const auto& [sent, heard] : CASES) {
        pb::RoleData message = role(sent);
        game::cutToRange(message);
        EXPECT_EQ(message.ShortDebugString(), role(heard).ShortDebugString());
        EXPECT_EQ(std::exchange(told, {}).size(), 1u) << sent;
    }
}

TEST_F(Ranges, TextsAndListsEndSomewhere) {
    pb::RoleData message;
    std::string name;
    for (int i = 0; i < 1'000; ++i) name += "灯";
    message.set_nickname(name);
    for (int i = 0; i < 100'001; ++i) message.add_pet_list();
    game::cutToRange(message);
    EXPECT_EQ(message.nickname(), name.substr(0, 99)) << "no half letters";
    EXPECT_EQ(message.pet_list_size(), 100'000);
}

TEST_F(Ranges, WhatCanBeStaysAsItIs) {
    const std::string text =
        "nickname: 'Ann' vip_info { vip_level: 15 vip_score: 300000 } wealth { z: 123456789012 } "
        "leader { id: 10100000 level: 100 exp: -1 awakedata { lijx_lv: -1 } } "
        "chat_data { perday_max_chat_times: -1 }";
    pb::RoleData message = role(text);
    game::cutToRange(message);
    EXPECT_EQ(message.ShortDebugString(), role(text).ShortDebugString());
    pb::ResourceSync::Amount full;
    full.set_cur_value(-1);
    game::cutToRange(full);
    EXPECT_EQ(full.cur_value(), -1);
    EXPECT_THAT(told, IsEmpty());
}
