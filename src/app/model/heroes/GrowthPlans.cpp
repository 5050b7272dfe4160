/*
 * Works out what the next step of a hero's growth costs and whether it can be taken, without
 * changing the hero. The plans take records, tables and what is held, and give back numbers or the
 * reason for a stop; applying them is left to the caller. Aptitude, read from the character's row,
 * picks the experience curve of a pet and decides on awakening. Rebirth is checked against a list
 * of needs from the constants, one need at a time.
 */
#include "app/model/heroes/GrowthPlans.h"

#include <algorithm>

#include "app/config/battle/SkillRules.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/growth/StarRules.h"
#include "app/config/table/Tables.h"

namespace game {

namespace {

// A hero without a row counts as aptitude 0, which keeps it below the thresholds of awakening
// instead of failing.
int aptitudeOf(const Tables& tables, const CharacterRecord& hero) {
    const CharacterRow* row = tables.find<CharacterRow>(hero.id);
    return row ? row->Qualifications : 0;
}

// A pet that was never reborn isn't held back by a reborn leader, whose shown level may have
// started low again. In the other cases the leader's shown level is the limit.
int levelCap(const CharacterRecord& pet, const CharacterRecord& leader) {
    return pet.rebornLv() == 0 && leader.rebornLv() > 0 ? CHARACTER_MAX_LEVEL : leader.showLv();
}

bool isRebirthSkill(const Tables& tables, const CharacterRecord& hero, int64_t skill) {
    const CharacterRow* row = tables.find<CharacterRow>(hero.id);
    return row && std::ranges::count(rebirthSkillsOf(*row), skill) > 0;
}

}  // namespace

int talentLevels(const CharacterRecord& hero) {
    int sum = 0;
    for (const Learned& talent : hero.talent_list) sum += talent.level;
    return sum;
}

// Takes one step at a time until the wish is used up or a step gives a reason to stop. A step is
// paid whole or not at all: with a pool of 250 and steps of 100 and 200, the first is taken, the
// second would make 300, and the plan ends at cost 100.
LevelPlan planPetLevels(const Tables& tables, const CharacterRecord& pet,
                        const CharacterRecord& leader, int64_t pool, int levels) {
    const int cap = levelCap(pet, leader), aptitude = aptitudeOf(tables, pet);
    LevelPlan plan{.reached = {pet.showLv(), std::max<int64_t>(pet.exp, 0)}};
    const auto step = [&] {
        const LevelAndExp now = plan.reached;
        const ExpRow* row = getExpCfg(tables, aptitude, now.level, pet.rebornLv());
        // Without a row there is no price for going on, so the end of the table counts as the top.
        if (!row || now.level >= CHARACTER_MAX_LEVEL) return LevelPlan::TOP;
        const bool capped = now.level >= cap;
        // At the cap this is the room left below the next level, and 0 means that the pet is full.
        const int64_t need = expRoom(*row, now, cap);
        if (capped && need == 0) return LevelPlan::LEADER_LEVEL;
        if (plan.cost + need > pool) return LevelPlan::POOL;
        plan.cost += need;
        // Filling up at the cap keeps the level and adds the points; elsewhere the pet enters the
        // next level with 0 points.
        plan.reached = capped ? LevelAndExp{now.level, now.exp + need} : LevelAndExp{now.level + 1};
        return LevelPlan::NONE;
    };
    while (levels-- > 0 && !plan.stop) plan.stop = step();
    // A reason is told only when nothing was bought. Once something is spent, running into the
    // pool or the cap afterwards isn't a refusal.
    if (plan.cost > 0) plan.stop = LevelPlan::NONE;
    return plan;
}

bool isPastStars(const Tables& tables, const CharacterRecord& hero) {
    constexpr int AWAKENING_APTITUDE = 13;
    return hero.star >= MAX_STAR && aptitudeOf(tables, hero) >= AWAKENING_APTITUDE;
}

// The order of the four is fixed by the array, and meetsAwakening asks for all of them. Level and
// talents show real counts, while skills and quality show 1 or 0.
std::array<AwakeningCondition, 4> awakeningConditions(const Tables& tables,
                                                      const CharacterRecord& hero) {
    const Const& limits = tables.constants();
    const auto isTrained = [&](int64_t id) {
        const Learned* skill = hero.getSkillById(id);
        // A skill that the hero hasn't learned doesn't stand in the way; only learned ones must
        // reach the limit.
        return !skill || skill->level >= limits.AWAKE_CHAR_SKILL_LV_LIMIT;
    };
    const auto counted = [](int has, int needs) {
        return AwakeningCondition{has >= needs, has, needs};
    };
    const CharacterRow* row = tables.find<CharacterRow>(hero.id);
    // Without a row the skills aren't known, so the condition fails rather than passing on an
    // empty list.
    const bool trained = row && std::ranges::all_of(skillsOf(*row, hero.destiny), isTrained);
    const bool fine = hero.evolve >= limits.AWAKE_CHAR_EVOLVE_LIMIT;
    return {counted(hero.level, limits.AWAKE_CHAR_LV_LIMIT),
            AwakeningCondition{trained, trained, limits.AWAKE_CHAR_SKILL_LV_LIMIT},
            AwakeningCondition{fine, fine, limits.AWAKE_CHAR_EVOLVE_LIMIT},
            counted(talentLevels(hero), limits.AWAKE_CHAR_COST_TALENT_LIMIT)};
}

bool meetsAwakening(const Tables& tables, const CharacterRecord& hero) {
    return std::ranges::all_of(awakeningConditions(tables, hero), &AwakeningCondition::met);
}

int topAwakening(const Tables& tables, const CharacterRecord& hero) {
    constexpr int BEST_APTITUDE = 20;
    const Const& limits = tables.constants();
    return aptitudeOf(tables, hero) >= BEST_APTITUDE ? limits.AWAKE_LEVEL_20MAX
                                                     : limits.AWAKE_LEVEL_MAX;
}

// The smallest of three limits wins. With 35 chips at 10 each, level 8 of 10 and a wish for 5, it
// is 2, as 3 are paid but only 2 are left.
int planAwakening(const Tables& tables, const CharacterRecord& hero, int kind, int64_t chips,
                  int levels) {
    if (kind < 1 || kind > AWAKENING_KINDS) return 0;
    const int level = hero.awakedata.list()[size_t(kind) - 1];
    if (level < 0) return 0;
    const int price = tables.constants().AWAKE_PER_LV_COST_PIECE;
    // A price of 0 or less makes chips no limit and also keeps the division from failing.
    const int64_t paid = price > 0 ? chips / price : levels;
    const int64_t left = topAwakening(tables, hero) - level;
    // A level already above the top, or a negative wish, ends as 0 and not as a negative count.
    return int(std::max<int64_t>(std::min<int64_t>({levels, left, paid}), 0));
}

SkillQuote quoteSkill(const Tables& tables, const CharacterRecord& hero, int leaderLevel,
                      int64_t skill, int levels, const Holdings& held) {
    const SkillRow& row = getSkillCfg(tables, skill);
    const bool ofRebirth = isRebirthSkill(tables, hero, skill);
    // Skill_Star holds two kinds of condition: up to SKILL_STAR_LEVELS it is a star of the hero,
    // above it a level of the leader. A value 30 above SKILL_STAR_LEVELS asks for leader level 30.
    const bool opened = row.Skill_Star > SKILL_STAR_LEVELS
                            ? leaderLevel >= row.Skill_Star - SKILL_STAR_LEVELS
                            : hero.star >= row.Skill_Star;
    const Learned* learned = hero.getSkillById(skill);
    // Skills of the rebirth skip the star or level condition, but they too must have been learned.
    // The empty quote is a locked one.
    if (!(opened || ofRebirth) || !learned || learned->level <= 0) return {};

    SkillQuote quote{.locked = false, .level = learned->level};
    SkillWish wish{.level = learned->level,
                   .characterLevel = ofRebirth ? hero.showLv() : hero.level,
                   .levels = levels,
                   .coins = held(ITEM_COIN_ID)};
    // The material is looked up in the row of the present level and only for skills of the
    // rebirth; other skills leave it at 0.
    if (const auto* step = getSkillLvlCfg(tables, row.Cost_Type.type, quote.level);
        step && ofRebirth) {
        quote.material = step->Material.id;
        wish.material = held(quote.material);
    }
    quote.plan = planSkill(tables, row.Cost_Type, wish);
    return quote;
}

// Only one reason is given, so the order matters: a shortage of points or coins is told before the
// top level.
TalentStop checkTalent(const TalentRow& talent, int level, const Holdings& held) {
    if (held(ITEM_TALENT_ID) < talent.Upgrade_Need.points) return TalentStop::POINTS;
    if (held(ITEM_COIN_ID) < talent.Upgrade_Need.coins) return TalentStop::COINS;
    return level >= talent.Max_Level ? TalentStop::TOP : TalentStop::NONE;
}

RebirthProgress rebirthProgress(const CharacterRecord& hero, const RebirthNeed& need,
                                const Holdings& held) {
    switch (need.kind) {
        case RebirthNeed::LEVEL:
            return {hero.level, need.value};
        case RebirthNeed::STAR:
            return {hero.star, need.value};
        case RebirthNeed::QUALITY:
            return {hero.evolve, need.value};
        case RebirthNeed::TALENTS:
            return {talentLevels(hero), need.value};
        default:
            // For items the fields change their meaning: value is the item's id and count the
            // amount, while above value is the threshold itself.
            return {held(need.value), need.count};
    }
}

const std::vector<RebirthNeed>& rebirthNeeds(const Tables& tables, bool leader) {
    return leader ? tables.constants().REINCARNAT_LIMIT : tables.constants().REINCARNAT_PET;
}

// The pointer leads into the list of the constants, so it isn't the caller's to free.
const RebirthNeed* missingForRebirth(const Tables& tables, const CharacterRecord& hero, bool leader,
                                     const Holdings& held) {
    for (const RebirthNeed& need : rebirthNeeds(tables, leader))
        if (!rebirthProgress(hero, need, held).met()) return &need;
    return nullptr;
}

}  // namespace game
