#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// A percent part, in 1/100000 of the wearer's own value, and a flat part.
struct ArtifactValue {
    double percent = 0;
    double flat = 0;
    PARTS(ArtifactValue, percent, flat)
};

/// A guild artifact, which the guild levels up together and lends to its members.
struct Gh_EquipRow {
    static constexpr const char* TABLE = "Gh_Equip";
    int64_t ID = 0;
    int Seat = 0;                 // 1 head, 2 wing, 5 weapon
    int Fragment = 0;             // artifact points to create it
    std::vector<TextId> NAME_ID;  // by star, like the next two
    std::vector<int> Quality;
    std::vector<int64_t> Avatar;
    std::vector<int> fendang;  // the level from which it has each star
    std::vector<int> Attri_Type;
    std::vector<ArtifactValue> AttriBase;   // for each attribute
    std::vector<ArtifactValue> Qiang_Grow;  // for each attribute and level
    int Equip_Level = 1;
    std::vector<TextId> Description;  // by star
    COLUMNS(Gh_EquipRow, ID, Seat, Fragment, NAME_ID, Quality, Avatar, fendang, Attri_Type,
            AttriBase, Qiang_Grow, Equip_Level, Description)
};

/// The smaller values that an artifact had at first.
struct Ghequip_GrowRow {
    static constexpr const char* TABLE = "Ghequip_Grow";
    int64_t ID = 0;
    int64_t EquipID = 0;  ///< unused
    std::vector<int> AttriType;
    std::vector<ArtifactValue> AttriBase;
    std::vector<ArtifactValue> Qiang_Grow;
    std::vector<ArtifactValue> Sum_Attri;
    COLUMNS(Ghequip_GrowRow, ID, EquipID, AttriType, AttriBase, Qiang_Grow, Sum_Attri)
};

}  // namespace game
