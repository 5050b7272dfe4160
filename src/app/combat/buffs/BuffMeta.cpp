/*
 * Works out which buffs a skill carries and how strong they are. `buffsOf` walks the skill's three
 * buff columns, passes over entries whose first star isn't reached, and opens bundles into their
 * members. For each member `raisedBuff` builds a `BuffMeta`, whose constructor scales the effects
 * by level and star, and then lengthens it and makes it likelier by the caster's stars.
 */
#include "app/combat/buffs/BuffMeta.h"

#include <algorithm>

#include "app/combat/Rows.h"
#include "app/config/battle/Raise_Eff.h"

namespace game::combat {

namespace {

/// What the stars that the caster has reached add, in steps of a Raise_Eff row.
double raised(const Tables& tables, int row, const std::vector<int>& stars, int star) {
    const int steps = starsReached(stars, star);
    return steps > 0 && row != 0 ? steps * rowOf<Raise_EffRow>(tables, row).Raise : 0;
}

BuffMeta raisedBuff(const Tables& tables, const BuffEntry& entry, int level, int star) {
    // The first star only unlocks the buff, so it isn't counted: with stars {1, 3, 5} and a caster
    // at 3, two are reached and the level is 1. `buffsOf` has already dropped callers below the
    // first star, who would get -1.
    const int starLevel = entry.stars.empty() ? 0 : starsReached(entry.stars, star) - 1;
    BuffMeta buff(tables, entry, level, starLevel);
    const double longer = raised(tables, buff.conf->Time_Eff.raise, entry.longerStars, star);
    // Raises to a time are in hundredths of a second, those to ticks in whole ticks.
    buff.length += buff.isCounted() ? longer : longer / 100;
    buff.percent += raised(tables, buff.conf->Probably_Eff, entry.likelierStars, star);
    return buff;
}

/// The buff of an entry, or those of the bundle that it names.
std::vector<int64_t> unbundled(const Tables& tables, int64_t id) {
    const BuffRow* row = tables.find<BuffRow>(id);
    if (!row) throw CombatError("buff id " + std::to_string(id) + " not found!");
    // Bundles are opened one level deep: a member is taken as it is, whatever its own type.
    if (row->Buff_Type != BuffType::BUNDLE) return {id};
    std::vector<int64_t> members;
    for (const BuffEffect& entry : row->Value_Eff) members.push_back(entry.member);
    return members;
}

}  // namespace

// Level 1 and star 0 give the row's plain amounts. Shares are in thousandths: 200 with a growth of
// 50 is 200 + 50 × 2 = 300 at level 3, a `percent` of 0.3. The entry's delay is in tenths of a
// second.
BuffMeta::BuffMeta(const Tables& tables, const BuffEntry& entry, int level, int star)
    : conf(&rowOf<BuffRow>(tables, entry.id, "buff_id")),
      percent(entry.chance),
      delay(entry.delay / 10.0),
      length(conf->Time_Eff.amount) {
    const Amount &byLevel = conf->Grow_Para, &byStar = conf->Star_Grow;
    for (const BuffEffect& row : conf->Value_Eff) {
        if (row.kind <= 0) continue;
        const auto [flat, share] = row.amount;
        effect.push_back(
            {.type = row.kind,
             .value = flat + byLevel.flat * (level - 1) + byStar.flat * star,
             .percent = (share + byLevel.share * (level - 1) + byStar.share * star) / 1000});
    }
}

std::optional<BuffType> BuffMeta::usedMark() const {
    switch (type()) {
        case BuffType::USES_BLEEDING:
            return BuffType::BLEEDING;
        case BuffType::USES_POISON:
            return BuffType::POISON;
        case BuffType::USES_FEAR:
            return BuffType::FEAR;
        case BuffType::USES_WEAKNESS:
            return BuffType::WEAKNESS;
        default:
            return {};
    }
}

// The type is `AGAINST_JOB` plus the job's number, so a difference outside the known jobs means
// another kind of buff.
std::optional<Job> BuffMeta::againstJob() const {
    const Job job = Job(int(type()) - int(BuffType::AGAINST_JOB));
    return job >= Job::WARRIOR && job <= Job::ARCHER ? std::optional(job) : std::nullopt;
}

std::optional<Range> BuffMeta::againstLife() const {
    if (type() < BuffType::AGAINST_LIFE || type() >= BuffType::AGAINST_LIFE_END) return {};
    // The last four digits of the type hold the two bounds: 3060 is 30 to 60, and 5000 is 50 to
    // 100, as an upper bound of 0 stands for 100.
    const int least = int(type()) % 10000 / 100, greatest = int(type()) % 100;
    return Range{least, greatest == 0 ? 100 : greatest};
}

// The place of the first star still out of reach is the count of those reached: {1, 3, 5} at star
// 3 gives 2. The list has to be rising; an empty one gives 0.
int starsReached(const std::vector<int>& stars, int star) {
    return int(std::ranges::find_if(stars, [&](int needed) { return needed > star; }) -
               stars.begin());
}

std::vector<BuffMeta> buffsOf(const Tables& tables, const SkillRow& skill, int level, int star) {
    std::vector<BuffMeta> buffs;
    for (const auto* column : {&skill.Buff_ID, &skill.Buff_ID2, &skill.Addition_Buff})
        for (BuffEntry entry : *column) {
            if (!entry.stars.empty() && star < entry.stars.front()) continue;
            for (const int64_t id : unbundled(tables, entry.id)) {
                // Members of a bundle share the chance, delay and stars of the entry that names
                // it; only the id differs.
                entry.id = id;
                buffs.push_back(raisedBuff(tables, entry, level, star));
            }
        }
    return buffs;
}

}  // namespace game::combat
