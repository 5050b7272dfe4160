#pragma once

#include <vector>

#include "app/config/Values.h"

namespace game {

/// What a summon of a kind can bring during a time, for its information screen.
struct SummonRow {
    static constexpr const char* TABLE = "Summon";

    int ID = 0;
    int Type = 0;            ///< kind of summon
    int64_t Start_Time = 0;  ///< yyyymmddhh
    int64_t End_Time = 0;    ///< yyyymmddhh, no longer in it
    int Pic = 0;
    int64_t Pic_Hero = 0;
    bool Recommand = false;
    std::vector<int64_t> SS_Pool;  ///< pets, by aptitude
    std::vector<int64_t> S_Pool;
    std::vector<int64_t> APlus_Pool;
    std::vector<int64_t> A_Pool;
    std::vector<int64_t> B_Pool;
    std::vector<int64_t> C_Pool;
    std::vector<int64_t> Item_Pool;
    std::vector<int64_t> Equip_Pool;
    std::vector<int64_t> Card_Pool;

    template <class Columns>
    static void columns(Columns& c) {
        using R = SummonRow;
        c("ID", &R::ID);
        c("Type", &R::Type);
        c("Start_Time", &R::Start_Time);
        c("End_Time", &R::End_Time);
        c("Pic", &R::Pic);
        c("Pic_Hero", &R::Pic_Hero);
        c("Recommand", &R::Recommand);
        c("SS_Pool", &R::SS_Pool);
        c("S_Pool", &R::S_Pool);
        c("APlus_Pool", &R::APlus_Pool);
        c("A_Pool", &R::A_Pool);
        c("B_Pool", &R::B_Pool);
        c("C_Pool", &R::C_Pool);
        c("Item_Pool", &R::Item_Pool);
        c("Equip_Pool", &R::Equip_Pool);
        c("Card_Pool", &R::Card_Pool);
    }
};

}  // namespace game
