/*
 * Checks that game::cutToRange() changes a message in place, limits extreme numbers, texts and
 * lists, and leaves values alone that may carry a meaning. Messages are written as protobuf text,
 * parsed by role() and compared as text again after the cut. The fixture collects log lines in
 * told, which shows whether a cut was reported.
 */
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
        // The hook refers to this object, so the destructor has to take it out before told is
        // gone.
        engine::setLogHook([this](auto, auto, std::string_view text) { told.emplace_back(text); });
    }
    ~Ranges() override { engine::setLogHook({}); }

    static pb::RoleData role(const std::string& text) {
        pb::RoleData role;
        // A misspelt field in a test's text fails here instead of leaving an empty message that
        // would compare equal to another.
        EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &role)) << text;
        return role;
    }

    std::vector<std::string> told;
};

}  // namespace

TEST_F(Ranges, NumbersThatWouldHangTheClientAreCut) {
    // Limits differ by field and hold on both sides of zero: a level of 2147483647 becomes 1000,
    // and -2147483648 becomes -1000. NaN has no nearest limit and becomes 0, while minus infinity
    // ends at -2^40.
    const std::pair<const char*, const char*> CASES[] = {
        {"pet_list { level: 2147483647 }", "pet_list { level: 1000 }"},
        {"leader { reincarnat_lev: [7, -2147483648] }", "leader { reincarnat_lev: [7, -1000] }"},
        {"php { max_buy_times: 9223372036854775807 }", "php { max_buy_times: 10000 }"},
        {"item_list { id: 5 num: 9223372036854775807 }",
         "item_list { id: 5 num: 100000000000000 }"},
        {"redpflags { friend_gift_num: 2000000000 }", "redpflags { friend_gift_num: 100000000 }"},
        {"attr_bonus { total { value { str: nan agi: -inf } } }",
         "attr_bonus { total { value { str: 0 agi: -1099511627776 } } }"},
    };
    for (const auto& [sent, heard] : CASES) {
        pb::RoleData message = role(sent);
        game::cutToRange(message);
        EXPECT_EQ(message.ShortDebugString(), role(heard).ShortDebugString());
        // One line is logged per message, even for the last case, where two values are cut. The
        // exchange empties told for the next case.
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
    // Each letter takes three bytes in UTF-8, so 99 bytes are 33 whole letters; a hundredth byte
    // would be the start of a broken one.
    EXPECT_EQ(message.nickname(), name.substr(0, 99)) << "no half letters";
    EXPECT_EQ(message.pet_list_size(), 100'000);
}

TEST_F(Ranges, WhatMayMeanSomethingStaysAsItIs) {
    // A -1 is kept in these fields, and so are a level of 101 and a large sum of coins; nothing
    // may be logged either.
    const std::string text =
        "nickname: 'Ann' vip_info { vip_level: 99 } wealth { z: 123456789012 } "
        "leader { level: 101 exp: -1 awakedata { lijx_lv: -1 } } "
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
