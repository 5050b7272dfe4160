/*
 * Picks the skill to use when no player decides. `chooseSkill` serves one unit: a single draw over
 * its ready skills, then its normal attack. `AutoSkills` serves leaders together: after `clear`,
 * `add` gathers the ready buttons of each, and `choose` takes an urgent blink or else a random
 * button, with a point if the skill is in the table of aims.
 */
#include "app/combat/skills/SkillChoice.h"

#include "app/combat/simulation/FightState.h"
#include "app/combat/units/Unit.h"

namespace game::combat {

namespace {

/// A blink is kept for when the leader has less than this share of its life.
constexpr double FLIGHT_LIFE = 0.5;

Skill* drawActiveSkill(const Unit& unit) {
    std::optional<int64_t> draw;
    for (Skill* skill : unit.skill_list.list) {
        if (skill->in_cd()) continue;
        // One number serves the whole walk, and none is drawn unless a skill is ready. With shares
        // of 30 and 50, a 45 fails the first, leaves 15 and takes the second; a 90 leaves 10 and
        // takes neither.
        if (!draw) draw = unit.shared.dice.roll(1, 100);
        if (*draw <= skill->percent) return skill;
        *draw -= skill->percent;
    }
    return nullptr;
}

// ---- Where a leader aims

double forwards(const Unit& leader) { return leader.isOnSide1() ? 1 : -1; }

/// Just behind the foremost enemy.
std::optional<Point> aimAtFront(const Unit& leader) {
    if (leader.enemies().empty()) return {};
    // The direction flips the axis for the other side. For side 1, enemies at 600 and 800 give 600
    // and a point at 700; for the other side, 300 and 500 give 500 and a point at 400.
    const Unit* front = std::ranges::min(leader.enemies(), {}, [&](const Unit* enemy) {
        return enemy->snap.at.x * forwards(leader);
    });
    return Point{front->snap.at.x + forwards(leader) * 100, LANE_Y[0]};
}

/// Ahead of the hindmost of the first friend and the wounded ones.
std::optional<Point> aimAtWounded(const Unit& leader) {
    const Unit* last = leader.friends().front();
    for (const Unit* unit : leader.friends())
        if (unit->snap.hp != unit->maxHP() &&
            unit->snap.at.x * forwards(leader) < last->snap.at.x * forwards(leader))
            last = unit;
    return Point{last->snap.at.x + forwards(leader) * 150, LANE_Y[0]};
}

struct AimedSkill {
    int64_t skill;
    std::optional<Point> (*aim)(const Unit& leader);
};
constexpr AimedSkill AIMED_SKILLS[] = {
    {24030001, aimAtFront},
    {24030002, aimAtFront},
    {24030003, aimAtFront},
    {24040001, aimAtWounded},
};

std::optional<Point> aimOf(const Unit& leader, int button) {
    for (const auto& [skill, aim] : AIMED_SKILLS)
        if (skill == leader.skillOnButton(button)) return aim(leader);
    return {};
}

}  // namespace

Skill* chooseSkill(const Unit& unit) {
    const bool drawsActive =
        !unit.check_ai_ret && !unit.control.mo && unit.type() != UnitType::LEADER;
    if (Skill* skill = drawsActive ? drawActiveSkill(unit) : nullptr) return skill;
    Skill* normal = unit.skill_list.normal;
    return normal && !normal->in_cd() ? normal : nullptr;
}

AutoSkills::AutoSkills() { ready_.reserve(2 * SLOTS); }

void AutoSkills::clear() {
    ready_.clear();
    urgent_.reset();
}

void AutoSkills::add(Unit& leader) {
    for (int button = 1; const Skill* skill : leader.skill_list.list) {
        // Numbered before the cooldown check, since a button is a place in the list and must not
        // shift when a skill is skipped.
        const Button choice{&leader, button++};
        if (skill->in_cd()) continue;
        if (skill->is(SkillExt::BLINK)) {
            const double life = leader.HP() / leader.maxHP();
            // At exactly half, the blink is ready but not urgent.
            if (life > FLIGHT_LIFE) continue;
            if (life < FLIGHT_LIFE) urgent_ = choice;
        }
        ready_.push_back(choice);
    }
}

std::optional<AutoSkills::Choice> AutoSkills::choose(Dice& dice) const {
    if (urgent_) return Choice{urgent_->leader, {urgent_->skill_idx}};
    if (ready_.empty()) return {};
    const auto [leader, button] = dice.pick(ready_);
    return Choice{leader, {button, aimOf(*leader, button)}};
}

}  // namespace game::combat
