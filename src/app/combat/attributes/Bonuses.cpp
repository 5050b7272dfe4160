/*
 * Gathers what a hero gains from bonds, heirlooms, guild training and prayer. Bonds, training and
 * prayer each come back as a pool of their own, while heirlooms go straight into the caller's sum.
 * Percentages are taken of a base that the caller passes in and that stays unchanged, so bonuses
 * don't compound.
 */
#include <algorithm>

#include "app/combat/Rows.h"
#include "app/combat/attributes/Sources.h"
#include "app/config/guild/GuildBuildingRules.h"
#include "app/config/heroes/growth/Inherit.h"
#include "app/config/social/MarriageRules.h"

namespace game::combat {

namespace {

// With a base of 2000, 15 percent adds 300, whatever the pool already holds. Percentages of zero
// or less are skipped.
void addBonus(AttrList& pool, const AttrBonus& bonus, const AttrList& base) {
    pool.add(bonus.value);
    for (const auto& [id, percent] : bonus.perct)
        if (percent > 0) pool.add_attrib(id, base[id] * percent / 100);
}

int trainingOf(const RoleGuild& guild, Job job) {
    switch (job) {
        case Job::WARRIOR:
            return guild.jianshi_ug.level;
        case Job::MAGE:
            return guild.mofashi_ug.level;
        case Job::THIEF:
            return guild.daozei_ug.level;
        case Job::MINISTER:
            return guild.fushi_ug.level;
        default:
            return guild.gongjianshou_ug.level;
    }
}

// The upper bound is excluded: 15999999 is a leader, 16000000 isn't.
bool isLeaderWithJob(int64_t character) { return character >= 11000000 && character < 16000000; }

}  // namespace

AttrList bondPool(const Subject& who, const AttrList& base) {
    AttrList pool;
    addBonus(pool, who.role.fate_list.attr_bonus, base);
    addBonus(pool, who.account.attr_bonus, base);
    return pool;
}

void addHeirlooms(AttrList& sum, const Subject& who) {
    for (const InheritRecord& heirloom : who.account.inherit_list) {
        const auto& row = rowOf<InheritRow>(who.tables, heirloom.id);
        // Types and values are paired by index, and the shorter list sets the end: three types
        // with two values add two attributes.
        for (size_t i = 0; i < std::min(row.Type.size(), heirloom.value.size()); ++i)
            sum.add_attrib(row.Type[i], heirloom.value[i]);
    }
}

AttrList guildPool(const Subject& who) {
    AttrList pool;
    const Job job = who.conf.Job_Type;
    const int level = who.account.group ? trainingOf(*who.account.group, job) : 0;
    // Without a guild or training the pool stays empty, and no row is looked up for level 0.
    if (level < 1) return pool;
    const auto& gain = rowOf<ghupgradeRow>(who.tables, level).*guildJobUpgrade(job).parameter;
    if (gain.size() >= 2) pool.add_attrib(int(gain[0]), gain[1]);
    // Must follow the gain, so that trained VIT, for one, also becomes life.
    calc_derived(pool, job);
    return pool;
}

AttrList marriagePool(const Subject& who) {
    AttrList pool;
    if (isLeaderWithJob(who.role.id))
        pool.add(blessingBonus(who.tables, who.account.total_pray_time));
    return pool;
}

}  // namespace game::combat
