#pragma once

#include <vector>

#include "app/config/Values.h"

namespace game {

/// The damage of one cat fight from which its reward counter shows the next value. Each cat has a
/// table of its own, which lists the steps of its gates in rising order.
struct CatRewardRow {
    int ID = 0;
    int64_t Eden_ID = 0;
    int64_t Damage = 0;
    template <class Columns>
    static void columns(Columns& c) {
        c("ID", &CatRewardRow::ID)("Eden_ID", &CatRewardRow::Eden_ID)("Damage",
                                                                      &CatRewardRow::Damage);
    }
};

struct CatOrunRewardRow : CatRewardRow {
    static constexpr const char* TABLE = "CatOrunReward";
    int Orun = 0;
    template <class Columns>
    static void columns(Columns& c) {
        CatRewardRow::columns(c);
        c("Orun", &CatOrunRewardRow::Orun);
    }
};

struct CatExpRewardRow : CatRewardRow {
    static constexpr const char* TABLE = "CatExpReward";
    int Exp = 0;
    template <class Columns>
    static void columns(Columns& c) {
        CatRewardRow::columns(c);
        c("Exp", &CatExpRewardRow::Exp);
    }
};

struct CatDiaRewardRow : CatRewardRow {
    static constexpr const char* TABLE = "CatDiaReward";
    int Diamond = 0;
    template <class Columns>
    static void columns(Columns& c) {
        CatRewardRow::columns(c);
        c("Diamond", &CatDiaRewardRow::Diamond);
    }
};

struct CatRunRewardRow : CatRewardRow {
    static constexpr const char* TABLE = "CatRunReward";
    std::vector<ItemCount> Food;
    template <class Columns>
    static void columns(Columns& c) {
        CatRewardRow::columns(c);
        c("Food", &CatRunRewardRow::Food);
    }
};

}  // namespace game
