#pragma once

#include <vector>

#include "app/config/goods/equip/Equip.h"

namespace game {

/// A card that can be put into the holes of equipment.
struct CardRow {
    static constexpr const char* TABLE = "Card";

    int64_t ID = 0;
    TextId NAME_ID;
    TextId Description;
    int Grade = 5;                       ///< quality, 5 orange to 7 gold
    int Quality = 0;                     ///< its place in the bag, and up to 7 a colour in markup
    std::vector<game::Seat> Seat;        ///< equipment that it fits
    std::vector<AttrAmount> Attri_Para;  ///< at level 0
    int Fragment = 0;                    ///< fragments that make one card
    int Price = 0;

    int Equip_Level = 1;
    std::vector<int> Qiang_Grow;  ///< unused: levels go by the constant CARD_LVL
    COLUMNS(CardRow, ID, NAME_ID, Description, Grade, Quality, Seat, Attri_Para, Fragment, Price,
            Equip_Level, Qiang_Grow)
};

/// How many cards a level takes.
struct Card_QiangRow {
    static constexpr const char* TABLE = "Card_Qiang";
    int ID = 0;
    int Card_Lvl = 0;  ///< unused
    int CostNum = 0;
    COLUMNS(Card_QiangRow, ID, Card_Lvl, CostNum)
};

}  // namespace game
