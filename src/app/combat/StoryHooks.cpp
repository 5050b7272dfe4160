/*
 * Lets a running story intervene in a fight and ask about its state. Each battle position is
 * resolved to a unit by `at`, so the methods below it work on a unit that exists. A killing blow
 * and a forced cast first have the simulation take its snapshots, since both happen outside an
 * ordinary step. `check_condition` tests the whole fight first and single units last.
 */
#include "app/combat/StoryHooks.h"

#include <algorithm>

namespace game::combat {

Unit& StoryHooks::at(int position) const {
    if (Fighter* unit = fight_.get_role_by_pos(position)) return static_cast<Unit&>(*unit);
    throw CombatError("pos " + std::to_string(position) + " not find");
}

void StoryHooks::dead(int position) const {
    // A floor, not the damage itself: a unit with 25,000,000 HP is dealt 25,000,000, a weaker one
    // 10,000,000.
    constexpr double DEADLY = 10'000'000;
    Unit& unit = at(position);
    fight_.takeSnapshots();
    // No shield stops a blow that comes from no skill.
    Blow blow{unit, nullptr, {std::max(DEADLY, unit.HP()), HitType::TICK}};
    unit.attacked(blow, {});
}

void StoryHooks::move(int position, double x, std::function<void()> arrived) const {
    at(position).targeting.sendTo(x, std::move(arrived));
}

void StoryHooks::add_buff(int position, int64_t buff) const {
    Unit& unit = at(position);
    unit.buffs.do_buff(BuffMeta(fight_.tables(), {buff}, 1), unit, nullptr, {}, false);
}

void StoryHooks::skill(int position, int64_t id, const std::string& motion,
                       std::optional<int> target) const {
    Unit& unit = at(position);
    // Looked up before anything is built, so an unknown id throws while the unit is still
    // unchanged.
    if (!fight_.tables().find<SkillRow>(id))
        throw CombatError("skill " + std::to_string(id) + " can not create");
    Skill& skill = unit.keep(std::make_unique<Skill>(unit, SkillEntry{id, motion}, 1));
    skill.auto_ext_info = true;
    // The aim is kept as a guid, not as a position. An empty target position throws here, before
    // the cast begins.
    if (target) skill.aimedAt = at(*target).g_guid();

    fight_.takeSnapshots();
    // A unit may have no snapshot even now. It then casts nothing, and its cooldown stays as it
    // was.
    if (!unit.snap) return;
    unit.cooldowns().end(id);
    attack(skill, {});
}

// A part that isn't given counts as met, so an empty condition holds. `lefttime` includes its
// limit and `time` doesn't: 60 s into a fight of 90 s, a `lefttime` of 30 is met, but a `time` of
// 60 is not yet.
bool StoryHooks::check_condition(const BattleCondition& condition) const {
    const double passed = fight_.cur_time(), left = fight_.total_time() - passed;
    return (!condition.round || *condition.round == fight_.round()) &&
           (!condition.lefttime || left <= *condition.lefttime) &&
           (!condition.time || passed > *condition.time) &&
           hasAtMost(PLAYERS_GROUP, condition.team1_unit_lives) &&
           hasAtMost(fight_.wave(), condition.team2_unit_lives) && checkUnits(condition);
}

bool StoryHooks::hasAtMost(int group, std::optional<int> fighting) const {
    return !fighting || std::ranges::count_if(fight_.group(group), &Unit::isFighting) <= *fighting;
}

// The tests stop at the first that fails, so an empty position throws only when its test is
// reached.
bool StoryHooks::checkUnits(const BattleCondition& condition) const {
    const auto holds = [&](const std::optional<BattleCondition::OfUnit>& asked, auto test) {
        return !asked || test(at(asked->pos), asked->value);
    };
    // A frozen unit counts as down whatever its HP. Otherwise the limit is included: 300 of 1000
    // HP meets 30 percent.
    const auto isDownTo = [](const Unit& unit, int64_t percent) {
        return unit.freeze || unit.HP() * 100 <= unit.maxHP() * double(percent);
    };
    const auto hasBuffAbove = [](const Unit& unit, int64_t id) {
        return unit.isFighting() &&
               unit.buffs.first([&](const Buff& buff) { return buff.meta.id() > id; });
    };
    const auto isUsing = [](const Unit& unit, int64_t skill) {
        return unit.isFighting() && unit.attack && unit.attack->skill->id() == skill;
    };
    return std::ranges::none_of(condition.unit_pos_dead,
                                [&](int position) { return at(position).isFighting(); }) &&
           holds(condition.unit_pos_lefthp, isDownTo) &&
           holds(condition.unit_pos_buff, hasBuffAbove) && holds(condition.unit_pos_skill, isUsing);
}

}  // namespace game::combat
