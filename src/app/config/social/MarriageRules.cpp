/*
 * Answers questions about a marriage from the config tables and the counts passed in, and keeps no
 * state of its own. A kind of marriage is the 1-based place of its ring in the ring table, so
 * reordering those rows changes what a kind means. The allowances subtract what was used from a
 * limit in a row and stop at zero.
 */
#include "app/config/social/MarriageRules.h"

#include <algorithm>

#include "app/config/heroes/Attribute.h"

namespace game {

const Marriage_JiezhiRow* ringOfMarriage(const Tables& tables, int kind) {
    const auto& rings = tables.all<Marriage_JiezhiRow>();
    return kind >= 1 && kind <= int(rings.size()) ? &rings[kind - 1] : nullptr;
}

// The inverse of ringOfMarriage. A ring whose ID isn't listed gives the row count plus 1, for
// which ringOfMarriage returns null.
int kindOfRing(const Tables& tables, const Marriage_JiezhiRow& ring) {
    const auto& rings = tables.all<Marriage_JiezhiRow>();
    return 1 + int(std::ranges::find(rings, ring.ID, &Marriage_JiezhiRow::ID) - rings.begin());
}

std::vector<const Marriage_QiRow*> honeymoon(const Tables& tables, int kind) {
    constexpr int PER_KIND = 10'000;
    std::vector<const Marriage_QiRow*> days;
    // Integer division drops the day: a Type of 20003 is day 3 of kind 2.
    for (const Marriage_QiRow& row : tables.all<Marriage_QiRow>())
        if (row.Type / PER_KIND == kind) days.push_back(&row);
    return days;
}

const std::vector<ItemCount>& dailyMarriageGift(const Marriage_JiezhiRow& ring, int64_t married) {
    // Day 31 begins when exactly 30 days have passed, so that second already brings Qian31.
    return married < 30 * DAY ? ring.Qian : ring.Qian31;
}

int presentsLeft(const Marriage_HBRow& present, int given, int vipLevel) {
    return vipLevel < present.Vip ? 0 : std::max(present.Type - given, 0);
}

int envelopesLeft(const Marriage_JiezhiRow& ring, int sent) {
    return std::max(ring.Number - std::max(sent, 0), 0);
}

int blessingsLeft(const Marriage_JiezhiRow& ring, int blessingsToday) {
    // With Times at 2 and one blessing given, 2 + 1 - 1 = 2 are left.
    return std::max(ring.Times + 1 - blessingsToday, 0);
}

const Marriage_ZhufuRow* nextBlessing(const Tables& tables, int blessingsToday) {
    return tables.find<Marriage_ZhufuRow>(blessingsToday + 1);
}

std::vector<AttrAmount> blessingBonus(const Tables& tables, int blessings) {
    // Every blessing adds the amounts of the first row, whichever row set its price.
    const auto* each = tables.find<Marriage_ZhufuRow>(1);
    if (!each || blessings <= 0) return {};
    return {{Attrib::MAXHP, double(each->HP) * blessings},
            {Attrib::PHYATT, double(each->Patk) * blessings},
            {Attrib::MAGATT, double(each->Matk) * blessings},
            {Attrib::PHYDEF, double(each->Pdef) * blessings},
            {Attrib::MAGDEF, double(each->Mdef) * blessings}};
}

}  // namespace game
