#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "app/config/influence/InfluenceRules.h"
#include "app/config/table/Values.h"
#include "app/model/PlayerBrief.h"
#include "app/model/TimeData.h"
#include "app/model/heroes/CharacterRecord.h"

/// What the server tells of the influence war. An `index` is always a faction, 1 to 3.
namespace game {

/// The player's own part in the war.
struct WarRole {
    struct Protection {
        int pos = 0;
        LocalTime protect_end;
    };
    std::optional<int64_t> id;  ///< of the war's world
    int index = 0;
    int pos = 0;             ///< unused
    int total_mine_num = 0;  ///< ore
    int box_cnt = 0;         ///< opened in this war
    int rob_cnt = 0, rob_buy_cnt = 0;
    int left_contribute_cnt = 0;  ///< donation points
    int64_t total_contribute = 0;
    std::vector<Protection> protect;  ///< the bases that can't be attacked for now
    std::vector<int64_t> mine_data;   ///< the cleared stages of his own mine, in order
};

struct WarFaction {
    int index = 1;
    int level = 1;
    int64_t exp = 0;
    std::vector<ItemCount> item_list;  ///< boxes that wait to be opened
};

struct WarMine {
    int64_t id = 0;
    std::string username;  ///< empty while its guard holds it
    int index = 0;
    // Of a field mine.
    int pos = 0;
    LocalTime end_time;
    // Of a world mine: its output in percent where that is more than 100, or the percent taken off.
    int up = 0, down = 0;

    bool held() const { return !username.empty(); }
};

/// A player on the map. His level isn't told.
struct WarSnap : PlayerBrief {
    int pos = 0;
    int star = 0;
    int index = 0;
    int total_mine = 0;
    int64_t pve_power = 0;
};

/// A player, looked at closely.
struct WarTarget {
    std::string username, nickname;
    HeroRecord leader;
    int64_t power = 0;
    std::vector<CharacterRecord> pets;  ///< of his formation, by place
    int vip_level = 0;
    int total_mine = 0;
    int world_level = 0;  ///< of his faction
};

/// A player or a faction in a ranking.
struct WarRank {
    std::string username;
    int index = 0, level = 0;
    int64_t total_contribute = 0;
};

/// A past fight; the left side has attacked.
struct WarFight {
    int64_t rcd_guid = 0;
    MineType type = {};
    bool win = false;
    int64_t l_num = 0, r_num = 0;
    WarSnap lp, rp;
};

struct WarEvent {
    int id = 0;  ///< a row of Influence_World
    ServerTime time;
    std::vector<int64_t> value;
    bool operator==(const WarEvent&) const = default;
};

/// A line of the world log: an event, or with id 0 the heading of a day.
struct WarLogLine {
    int id = 0;
    std::string str;
    engine::CalendarTime time;  ///< by the device's calendar

    bool isDay() const { return id == 0; }
};

}  // namespace game
