#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// What a piece of equipment gives at one star, and what reaching the star takes. Amounts are in
/// hundredths.
struct Equip_GrowRow {
    static constexpr const char* TABLE = "Equip_Grow";

    static constexpr int64_t keyOf(int64_t equip, int star) {
        return 2000000000000 + equip * 100 + star;
    }

    int64_t ID = 0;
    int64_t EquipID = 0;  ///< unused
    int Jinglvl = 0;      ///< unused: the star
    int Jing_Level = 0;   ///< leader's level needed for it
    std::vector<ItemCount> JingMaterial;
    int Max_lvl = 0;                  ///< strengthening levels at this star
    TextId Title;                     ///< stands before the name
    std::vector<int> AttriType;       ///< at most four attributes
    std::vector<double> Sum_Attri;    ///< their amounts at this star and level 0
    std::vector<double> AttriBase;    ///< at star 0, where Sum_Attri is missing
    std::vector<double> Qiang_Grow;   ///< what each level adds
    std::vector<double> Attri_Ratio;  ///< percent; one number stands for all, none for 100

    std::vector<double> Jing_Grow;  ///< unused: what the next star adds
    COLUMNS(Equip_GrowRow, ID, EquipID, Jinglvl, Jing_Level, JingMaterial, Max_lvl, Title,
            AttriType, Sum_Attri, AttriBase, Qiang_Grow, Attri_Ratio, Jing_Grow)
};

}  // namespace game
