#pragma once

#include "app/config/table/Values.h"

namespace game {

/// The attribute ids that tables, battles and screens share.
struct Attrib {
    enum : int {
        STR = 1,
        AGI,
        VIT,
        INT,
        DEX,
        LUK,
        NATURAL,
        BODY,
        MAXHP = 11,
        PHYATT,
        MAGATT,
        PHYDEF,
        MAGDEF,
        SP,
        SP_RECOVER,
        SP_INIT,
        BLOCK = 21,
        MAGPEN,
        PHYMIT,
        MAGMIT,
        PHYCRI,
        MAGCRI,
        PHY_ANTICRI,
        MAG_ANTICRI,
        CRIFORCE,
        HIT,
        DODGE,
        ATTSPEED,
        SINGSPEED,
        MOVESPEED,
        HEALTH,   ///< healing done, per mille
        HEALTH2,  ///< healing received, per mille
        ANTI_TIAOXIN = 41,
        ANTI_TIANNU,
        ANTI_CHUXUE,
        ANTI_ZHONGDU,
        ANTI_BINGDING,
        ANTI_SHIHUA,
        ANTI_CHENMO,
        ANTI_XUANYUN,
        ANTI_SHIMING,
        ANTI_KONGJU,
        ANTI_XURUO,
        ANTI_MOVE_SP,
        ATTRANGE,
        ATTRIB_MAX = 60,  ///< the last plain attribute
        ATTRIB_EQUIP_HP = 105,
        ATTRIB_SKILL_CD,
        ATTRIB_EQUIP_ATK = 110,
        ATTRIB_EQUIP_DEF,
        ATTRIB_PHY_UP = 115,
        ATTRIB_MAG_UP,
        MONSTER_SP_GAIN = 10000,  ///< multiplies every gain of SP, when above 0
        MONSTER_STAR,             ///< replaces the row's star level, when above 0
    };
};

/// How screens call an attribute. Attributes without a name are not shown in lists.
struct AttributeRow {
    static constexpr const char* TABLE = "Attribute";

    int64_t ID = 0;
    TextId Name_cn;
    TextId Name_cn_sp;  ///< a shorter name, where there is one
    TextId Des;

    TextId Name_en;  ///< unused: an abbreviation
    COLUMNS(AttributeRow, ID, Name_cn, Name_cn_sp, Des, Name_en)
};

}  // namespace game
