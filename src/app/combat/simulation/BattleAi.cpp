#include "app/combat/simulation/BattleAi.h"

#include "app/combat/units/Unit.h"

namespace game::combat {

namespace {

/// A blink is kept for when the hero has less than this share of its life.
constexpr double FLIGHT_LIFE = 0.5;

bool canPayCombo(const Unit& unit) {
    const Skill* combo = unit.skill_list.combo;
    return combo && unit.HP() > 0 && combo->conf.Skill_Cost.sp <= unit.SP().cur;
}

double forwards(const Unit& hero) { return hero.isOnSide1() ? 1 : -1; }

/// Just behind the foremost enemy.
std::optional<Point> aimAtFront(const Unit& hero) {
    if (hero.enemies().empty()) return {};
    const Unit* front = std::ranges::min(
        hero.enemies(), {}, [&](const Unit* enemy) { return enemy->snap.at.x * forwards(hero); });
    return Point{front->snap.at.x + forwards(hero) * 100, LANE_Y[0]};
}

/// Ahead of the hindmost of the first friend and the wounded ones.
std::optional<Point> aimAtWounded(const Unit& hero) {
    const Unit* last = hero.friends().front();
    for (const Unit* unit : hero.friends())
        if (unit->snap.hp != unit->maxHP() &&
            unit->snap.at.x * forwards(hero) < last->snap.at.x * forwards(hero))
            last = unit;
    return Point{last->snap.at.x + forwards(hero) * 150, LANE_Y[0]};
}

struct AimedSkill {
    int64_t skill;
    std::optional<Point> (*aim)(const Unit& hero);
};
constexpr AimedSkill AIMED_SKILLS[] = {
    {24030001, aimAtFront},
    {24030002, aimAtFront},
    {24030003, aimAtFront},
    {24040001, aimAtWounded},
};

std::optional<Point> aimOf(const Unit& hero, int button) {
    for (const auto& [skill, aim] : AIMED_SKILLS)
        if (skill == hero.skillOnButton(button)) return aim(hero);
    return {};
}

}  // namespace

BattleAi::BattleAi(FightState& shared) : shared_(shared) {
    combos_.reserve(2 * SLOTS);
    skills_.reserve(2 * SLOTS);
}

bool BattleAi::mayAct(const Unit& unit) const {
    return !unit.anti_skill() && !unit.in_qte() && !shared_.manualSkills.holds(unit);
}

void BattleAi::gatherSkills(Unit& hero) {
    for (int button = 1; const Skill* skill : hero.skill_list.list) {
        const Button choice{&hero, button++};
        if (skill->in_cd()) continue;
        if (skill->is(SkillExt::BLINK)) {
            const double life = hero.HP() / hero.maxHP();
            if (life > FLIGHT_LIFE) continue;
            if (life < FLIGHT_LIFE) urgent_ = choice;
        }
        skills_.push_back(choice);
    }
}

std::optional<BattleAi::Decision> BattleAi::update_ai_player(std::span<const int> only) {
    combos_.clear();
    skills_.clear();
    urgent_.reset();
    for (const std::vector<Unit*>& side : shared_.snap_list)
        for (Unit* unit : side) {
            if (!isCharacter(unit->type()) || !mayAct(*unit)) continue;
            if (!only.empty() && std::ranges::count(only, unit->g_guid()) == 0) continue;
            if (canPayCombo(*unit)) combos_.push_back(unit);
            if (unit->type() == UnitType::HERO && !shared_.manualSkills.isBattleHeld())
                gatherSkills(*unit);
        }

    if (!combos_.empty()) return Decision{shared_.dice.pick(combos_)};
    if (urgent_) return Decision{urgent_->hero, ManualRequest{urgent_->skill_idx}};
    if (skills_.empty()) return {};
    const auto [hero, button] = shared_.dice.pick(skills_);
    return Decision{hero, ManualRequest{button, aimOf(*hero, button)}};
}

std::optional<BattleAi::Decision> BattleAi::update_ai_monster() {
    combos_.clear();
    for (Unit* unit : shared_.snap_list[1])
        if (!isCharacter(unit->type()) && canPayCombo(*unit) && mayAct(*unit))
            combos_.push_back(unit);
    if (combos_.empty()) return {};
    return Decision{shared_.dice.pick(combos_)};
}

}  // namespace game::combat
