#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/config/goods/Item.h"
#include "app/config/heroes/Units.h"

namespace game {

/// Where a piece of equipment is worn.
enum class Seat { HEAD = 1, WING, CLOTHES, CLOAK, WEAPON, SHOES, NECKLACE, RING };

/// A skill that a destiny weapon lends its wearer.
struct DestinySkill {
    int64_t id = 0;
    std::string role;         ///< "combo": stands in for the wearer's own combo
    bool added = false;       ///< joins the wearer's skills
    std::vector<int> levels;  ///< bless levels at which it grows; none: always full grown
    PARTS(DestinySkill, id, role, added, levels)
    bool isCombo() const { return role == "combo"; }
};

/// A kind of equipment. What it gives at a star and level stands in Equip_Grow.
struct EquipRow {
    static constexpr const char* TABLE = "Equip";

    int64_t ID = 0;
    TextId NAME_ID;
    TextId Description;
    game::Seat Seat = game::Seat::HEAD;
    game::Job Job = game::Job::GENERAL;  ///< GENERAL: for everybody
    std::vector<int> Jobside;  ///< what it is good for, in the words of Character.Equip_Recommend
    int Quality = 0;           ///< 1 white to 7 gold
    int Equip_Level = 0;       ///< level needed to wear it
    int Hole = 0;              ///< cards that fit in
    int Price = 0;             ///< coins for melting it
    std::optional<int> Jing_Max;  ///< highest star; 32 when absent
    bool Show_Forge = false;      ///< the forge offers it
    std::vector<ItemCount> Need;  ///< what forging it takes
    Sources GET;
    int Destiny_C = 0;  ///< above 0: made for one character alone
    std::vector<DestinySkill> Destiny_Skill;
    ItemCount Fragment;           ///< so many of these make one; Need names them too
    std::vector<int> Attri_Type;  ///< the attributes of its rows in Equip_Grow

    COLUMNS(EquipRow, ID, NAME_ID, Description, Seat, Job, Jobside, Quality, Equip_Level, Hole,
            Price, Jing_Max, Show_Forge, Need, GET, Destiny_C, Destiny_Skill, Fragment, Attri_Type)
};

}  // namespace game
