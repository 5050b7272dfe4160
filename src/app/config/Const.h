#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// A time of day on the game clock.
struct TimeOfDay {
    int hour = 0;
    int min = 0;
    int sec = 0;
    FIELDS(TimeOfDay, hour, min, sec)
};

/// An hour of the week, Monday being day 1.
struct WeekHour {
    int day = 0;
    int hour = 0;
    PARTS(WeekHour, day, hour)
};

/// Server times from a start up to, but without, an end.
struct Period {
    int64_t start = 0;
    int64_t end = 0;
    PARTS(Period, start, end)
    bool holds(int64_t time) const { return time >= start && time < end; }
};

/// What a step costs or allows: diamonds of the third refresh, the top level of a card's grade …
struct StepValue {
    int step = 0;
    int value = 0;
    PARTS(StepValue, step, value)
};

/// One thing that a hero needs before a rebirth.
struct RebirthNeed {
    enum Kind { LEVEL = 1, STAR = 2, QUALITY = 3, TALENTS = 4, ITEM = 5 };
    Kind kind = LEVEL;
    int64_t value = 0;  ///< the level, stars, quality step or sum of talent levels; an item's id
    int64_t count = 0;  ///< of the item
};

/// Pairs of a kind and its value, or a list of values that are all needed. Items, which have a
/// count, always stand in such a list: [5, [[id, count]]].
struct RebirthNeeds : std::vector<RebirthNeed> {
    using std::vector<RebirthNeed>::vector;
    void read(const CellValue& value);
};

/// The attributes that pets of one aptitude win by their rebirth.
struct RebirthNature {
    int qualifications = 0;
    std::vector<AttrAmount> gain;
    PARTS(RebirthNature, qualifications, gain)
};

/// A gift in the showcase of a VIP level, and the number under it.
struct ShowcaseGift {
    int64_t id = 0;  ///< an item or a job chest
    int count = 0;
    int caption = 0;
    PARTS(ShowcaseGift, id, count, caption)
};

/// A box of the influence war and what may be in it.
struct BoxView {
    int64_t id = 0;
    std::vector<int64_t> reward;
    PARTS(BoxView, id, reward)
};

/// How often an heirloom can be enchanted, one at a time and in tens.
struct EnchantLimit {
    int one = 0;
    int ten = 0;
    PARTS(EnchantLimit, one, ten)
};

/// The named constants of the game. Their file has one a line: name and value.
struct Const {
    static constexpr const char* TABLE = "Const";
    static constexpr bool COLUMN_A_LINE = true;

    // Awakening and rebirth
    int AWAKE_LEVEL_MAX = 200;
    int AWAKE_LEVEL_20MAX = 400;  ///< for heroes of aptitude 20 and more
    int AWAKE_PER_LV_COST_PIECE = 5;
    int AWAKE_CHAR_LV_LIMIT = 70;
    int AWAKE_CHAR_SKILL_LV_LIMIT = 70;
    int AWAKE_CHAR_EVOLVE_LIMIT = 11;
    int AWAKE_CHAR_COST_TALENT_LIMIT = 150;
    RebirthNeeds REINCARNAT_LIMIT;  ///< the leader's
    RebirthNeeds REINCARNAT_PET;
    std::vector<RebirthNature> REINCARNAT_NATURE;
    EnchantLimit INHERIT_LIMIT;

    // Equipment and cards
    std::vector<double> CARD_LVL;       ///< by card level, what its attributes are multiplied by
    std::vector<StepValue> CARD_Limit;  ///< by grade, the highest card level
    std::vector<StepValue> CARD_DROPS;  ///< by card level, the card dust of a melted card
    std::vector<int64_t> EQUIP_REFINE_REEL_LIST;  ///< scrolls that the smelter returns whole
    std::vector<ItemCount> EQUIP_STARUP_ITEM_TO_DIAMOND;  ///< diamonds for a missing material

    // Shops and activities
    int64_t JIFEN_SHOP_PET_COST_ITEM = 0;
    int64_t JIFEN_SHOP_EQUIP_COST_ITEM = 0;
    int64_t JIFEN_SHOP_CARD_COST_ITEM = 0;
    std::vector<int64_t> Leyuan_Shop;  ///< the currencies of the hunting shop
    Period CardCommand_Tips;           ///< while the card pool is recommended
    std::vector<ShowcaseGift> Activity_Guide_VIP5, Activity_Guide_VIP7, Activity_Guide_VIP9;
    int ACTIVITY_CAT_HAND_BUY_COST_DIAMOND = 888;
    int ACTIVITY_CAT_HAND_BUY_VIPLV_LIMIT = 3;
    int ACTIVITY_YUE_KA_REWARD_DIAMOND = 150;
    int ACTIVITY_NIAN_KA_REWARD_DIAMOND = 200;
    int ACTIVITY_POWER_RANK_MAX_COUNT = 10;     ///< unused: places of a ranking
    int ACTIVITY_POWER_RANK_MIN_VALUE = 5000;   ///< what it takes to be listed
    int ACTIVITY_RECHARGE_RANK_MAX_COUNT = 10;  ///< unused
    int ACTIVITY_RECHARGE_RANK_MIN_VALUE = 30000;
    int Marriage_Sex = 0;  ///< diamonds for a change of sex
    int Speak_lv = 0;      ///< the leader's level for world and private chat

    // The pets' garden
    int BAR_MAX_PET_COUNT = 10;
    int64_t BAR_QUALITY_1_LOTTERY_ID = 2300186;  ///< a pet's gift, by its quality
    int64_t BAR_QUALITY_2_LOTTERY_ID = 2300187;
    int64_t BAR_QUALITY_3_LOTTERY_ID = 2300188;
    int BAR_REWARD_TIME_MIN = 7200;  ///< seconds until the next gift
    int BAR_REWARD_TIME_MAX = 14400;

    // Challenges
    std::vector<TextId> PVE_PERSONAL_BOSS;  ///< the devil trials' bosses, Monday first
    int DEVILTRIAL_CHALLENGE_TIMES = 2;
    int DEVILTRIAL_RESET_TIMES = 1;
    int DEVILTRIAL_RESET_CHALLENGE_TIMES = 1;
    int DEVILTRIAL_RESET_TIMES_COST_DIAMOND = 100;  ///< unused: RESET_DIAMOND is the price
    int CLIMB_TOWER_CHALLENGE_TIMES = 1;            ///< unused: CLIMBS_A_DAY is the count
    int CLIMB_TOWER_XINGLEISHI_REWARD_BASE = 2;     ///< starstones for each star
    int EDEN_CAT_CHALLENGE_TIMES = 2;
    int EDEN_EXP_CAT_CHALLENGE_TIMES = 2;
    int EDEN_RUN_CAT_CHALLENGE_TIMES = 2;
    int EDEN_DIA_CAT_CHALLENGE_TIMES = 2;
    int CAT_LAB_OPEN_LEVEL = 30;
    int CAT_LAB_CHALLENGE_TIMES = 2;
    std::vector<StepValue> CAT_LAB_REFRESH_DIAMOND;  ///< up to this refresh of the day
    int BeatPumo_Times = 2;

    // Team competition
    int Team_Fight_Level = 45;
    int Team_Fight_Create_Cost = 100;
    int QT_Goal_Point = 0;  ///< points of the tiers: bronze, silver, gold, platinum, diamond
    int BY_Goal_Point = 100;
    int HJ_Goal_Point = 0;
    int BJ_Goal_Point = 600;
    int ZS_Goal_Point = 0;
    TextId BY_Name, BJ_Name;

    // Influence war
    int INFLUENCE_DONATETIME = 0;
    std::vector<int> INFLUENCE_DONATEPOINT = {5, 3, 2};  ///< what each kind of donation uses up
    int INFLUENCE_ROBNUM = 0;                            ///< percent
    int INFLUENCE_FREEROB = 0;
    int INFLUENCE_BOX = 0;  ///< free openings
    std::vector<BoxView> INFLUENCE_BOXVIEW;
    int INFLUENCE_BASEPRODUCTION = 0;      ///< an hour
    std::vector<WeekHour> INFLUENCE_TIME;  ///< no rule reads it

    // Guild
    int GROUP_CREATE_COST_DIAMOND = 0;
    int GROUP_CONTRIBUTE_1_COST = 0;
    int GROUP_CONTRIBUTE_2_COST = 0;
    int GROUP_CONTRIBUTE_3_COST = 0;
    int GROUP_ORUN_BUY_CONTRIBUTION_COST = 0;
    int GROUP_ORUN_BUY_CONTRIBUTION_REWARD = 0;
    int GROUP_DIAMOND_BUY_CONTRIBUTION_COST = 0;
    int GROUP_DIAMOND_BUY_CONTRIBUTION_REWARD = 0;
    int GROUP_DIAMOND2_BUY_CONTRIBUTION_COST = 0;
    int GROUP_DIAMOND2_BUY_CONTRIBUTION_REWARD = 0;
    std::vector<int> GROUP_PVE_CHANGE_MONEY;  ///< diamonds of each reset
    int GH_SHENQI_LEVEL = 100;                ///< the highest artifact level
    int GH_COST_SHENQI = 50;                  ///< percent of a territory's spoils
    int GH_COST_WELFARE = 50;
    std::vector<TimeOfDay> GH_PVP_OPENTIME;  ///< the three that a guild can choose from
    int GH_PVP_TIME = 1800;
    int GH_PVP_MOVETIME = 10;
    int GH_PVP_FIGHTTIME = 25;
    int GH_PVP_LIVETIME = 60;
    int GH_RQ_TIMES = 2;                   ///< unused
    int GH_TQ_FS = 1800;                   ///< unused
    int GROUP_ANTI_TIME = 43200;           ///< unused
    int GROUP_APPLICANTS_PAGE_COUNT = 20;  ///< unused

    COLUMNS(Const, AWAKE_LEVEL_MAX, AWAKE_LEVEL_20MAX, AWAKE_PER_LV_COST_PIECE, AWAKE_CHAR_LV_LIMIT,
            AWAKE_CHAR_SKILL_LV_LIMIT, AWAKE_CHAR_EVOLVE_LIMIT, AWAKE_CHAR_COST_TALENT_LIMIT,
            REINCARNAT_LIMIT, REINCARNAT_PET, REINCARNAT_NATURE, INHERIT_LIMIT, CARD_LVL,
            CARD_Limit, CARD_DROPS, EQUIP_REFINE_REEL_LIST, EQUIP_STARUP_ITEM_TO_DIAMOND,
            JIFEN_SHOP_PET_COST_ITEM, JIFEN_SHOP_EQUIP_COST_ITEM, JIFEN_SHOP_CARD_COST_ITEM,
            Leyuan_Shop, CardCommand_Tips, Activity_Guide_VIP5, Activity_Guide_VIP7,
            Activity_Guide_VIP9, ACTIVITY_CAT_HAND_BUY_COST_DIAMOND,
            ACTIVITY_CAT_HAND_BUY_VIPLV_LIMIT, ACTIVITY_YUE_KA_REWARD_DIAMOND,
            ACTIVITY_NIAN_KA_REWARD_DIAMOND, Marriage_Sex, Speak_lv, PVE_PERSONAL_BOSS,
            DEVILTRIAL_CHALLENGE_TIMES, DEVILTRIAL_RESET_TIMES, DEVILTRIAL_RESET_CHALLENGE_TIMES,
            DEVILTRIAL_RESET_TIMES_COST_DIAMOND, CLIMB_TOWER_CHALLENGE_TIMES,
            CLIMB_TOWER_XINGLEISHI_REWARD_BASE, EDEN_CAT_CHALLENGE_TIMES,
            EDEN_EXP_CAT_CHALLENGE_TIMES, EDEN_RUN_CAT_CHALLENGE_TIMES,
            EDEN_DIA_CAT_CHALLENGE_TIMES, CAT_LAB_OPEN_LEVEL, CAT_LAB_CHALLENGE_TIMES,
            CAT_LAB_REFRESH_DIAMOND, BeatPumo_Times, Team_Fight_Level, Team_Fight_Create_Cost,
            QT_Goal_Point, BY_Goal_Point, HJ_Goal_Point, BJ_Goal_Point, ZS_Goal_Point,
            INFLUENCE_DONATETIME, INFLUENCE_DONATEPOINT, INFLUENCE_ROBNUM, INFLUENCE_FREEROB,
            INFLUENCE_BOX, INFLUENCE_BOXVIEW, INFLUENCE_BASEPRODUCTION, GROUP_CREATE_COST_DIAMOND,
            GROUP_CONTRIBUTE_1_COST, GROUP_CONTRIBUTE_2_COST, GROUP_CONTRIBUTE_3_COST,
            GROUP_ORUN_BUY_CONTRIBUTION_COST, GROUP_ORUN_BUY_CONTRIBUTION_REWARD,
            GROUP_DIAMOND_BUY_CONTRIBUTION_COST, GROUP_DIAMOND_BUY_CONTRIBUTION_REWARD,
            GROUP_DIAMOND2_BUY_CONTRIBUTION_COST, GROUP_DIAMOND2_BUY_CONTRIBUTION_REWARD,
            GROUP_PVE_CHANGE_MONEY, GH_SHENQI_LEVEL, GH_COST_SHENQI, GH_COST_WELFARE,
            GH_PVP_OPENTIME, GH_PVP_TIME, GH_PVP_MOVETIME, GH_PVP_FIGHTTIME,
            ACTIVITY_POWER_RANK_MAX_COUNT, ACTIVITY_POWER_RANK_MIN_VALUE,
            ACTIVITY_RECHARGE_RANK_MAX_COUNT, ACTIVITY_RECHARGE_RANK_MIN_VALUE, BAR_MAX_PET_COUNT,
            BAR_QUALITY_1_LOTTERY_ID, BAR_QUALITY_2_LOTTERY_ID, BAR_QUALITY_3_LOTTERY_ID,
            BAR_REWARD_TIME_MIN, BAR_REWARD_TIME_MAX, BY_Name, BJ_Name, GH_PVP_LIVETIME,
            GH_RQ_TIMES, GH_TQ_FS, GROUP_ANTI_TIME, GROUP_APPLICANTS_PAGE_COUNT, INFLUENCE_TIME)
};

}  // namespace game
