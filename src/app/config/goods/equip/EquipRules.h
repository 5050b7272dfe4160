#pragma once

#include <array>

#include "app/config/goods/equip/Equip.h"
#include "app/config/goods/equip/Equip_Grow.h"
#include "app/config/table/Tables.h"

/// What equipment gives, costs and asks for, as it grows: each star has its strengthening levels,
/// and a destiny weapon is blessed besides.
namespace game {

constexpr int DESTINY_MAX_BLESS = 100;
constexpr int EQUIP_MAX_STAR = 32;

// ---- Attributes

/// The growth of a piece at a star, null without a row.
const Equip_GrowRow* equipGrowth(const Tables& tables, int64_t equip, int star);

/// An attribute of equipment or of an artifact as screens show it, rounded; the ratio in percent.
int64_t cal_equip_attri(double base, int level, double growth, double ratio = 100);

struct EquipAttribute {
    int id = 0;
    double base = 0;    ///< at this star and level 0
    double lvGrow = 0;  ///< what a level adds
    double ratio = 0;   ///< percent
    int64_t attri = 0;  ///< the amount that screens show
};
std::vector<EquipAttribute> getEquipAttributes(const Tables& tables, int64_t equip, int level = 0,
                                               int star = 0, int bless = 0);

/// The attributes after growing, each `attri` reduced to what has been gained.
std::vector<EquipAttribute> getEquipAttriAdd(const Tables& tables, int64_t equip, int levelBefore,
                                             int levelAfter, int starBefore, int starAfter);

/// What a destiny weapon's blessing adds, unrounded.
std::vector<AttrAmount> blessAttributes(const Tables& tables, int64_t equip, int bless);

// ---- Strengthening and stars

int getEquipMaxStar(const Tables& tables, int64_t equip);
int getEquipMaxLv(const Tables& tables, int64_t equip, int star = 0);
/// The text before the name of a piece with stars, 0 for none.
TextId getEquipTitle(const Tables& tables, int64_t equip, int star);

/// Coins for the step from a level to the next.
int strengthenCost(const Tables& tables, int quality, Seat seat, int star, int level);

struct StrengthenPlan {
    int64_t cost = 0;  ///< of all steps up to the wanted level
    int reached = 0;   ///< the level at which the coins run out
};
StrengthenPlan strengthenPlan(const Tables& tables, int quality, Seat seat, int star, int level,
                              int wanted, int64_t coins);

/// The materials of a star against what is held.
struct StarBill {
    std::vector<ItemCount> items;  ///< as far as they are held
    int64_t diamonds = 0;          ///< for the missing ones that have a price
    std::vector<int64_t> lacking;  ///< short and without a price, in the materials' order
    bool allHeld() const { return diamonds == 0 && lacking.empty(); }
};
StarBill starBill(const Tables& tables, const std::vector<ItemCount>& materials,
                  const Holdings& held);

// ---- Destiny

/// Materials of the next bless level; none past the last.
std::vector<ItemCount> getDestinyBlessMaterial(const Tables& tables, int64_t equip, int bless);
/// The bless level that can be reached at once with what is held.
int getMaxDestinyBlessLevel(const Tables& tables, int64_t equip, int bless, const Holdings& held);
/// How a lent skill enters the wearer's skills: 1000 and its level, or 0 while it sleeps.
int destinySkillLevel(const DestinySkill& skill, int bless);

// ---- Wearing

bool canWear(const EquipRow& equip, Job job, int level);
/// How well a piece suits a character who prefers the sides of `recommend`, the dearest first.
int recommendPriority(const EquipRow& equip, const std::vector<int>& recommend);

struct EquipAdvice {
    int64_t equip = 0;
    int64_t stage = 0;  ///< where to look for it
};
/// The piece to look for at a point of the campaign; empty without advice.
EquipAdvice getRecommandEquip(const Tables& tables, int64_t progress, Seat seat, Job job);
/// The piece that would be better than one of a quality (1 for an empty seat); 0 without advice.
int64_t betterEquip(const Tables& tables, int quality, Seat seat, Job job);

}  // namespace game
