/*
 * Keeps the target of one unit and walks the unit towards it or along an errand. In a step
 * Unit::act asks check_target whether the unit may attack, then lets find_target choose, and calls
 * move when both refuse. A new target goes through choose, which sets target_ and inPlace_
 * together. An errand comes before all this: while errand_ is set, check_target refuses and goal
 * leads to its end.
 */
#include "app/combat/units/Targeting.h"

#include <cmath>

#include "app/combat/units/Unit.h"

namespace game::combat {

namespace {
/// The record tells where a walk leads in so many seconds.
constexpr double LOOK_AHEAD = 0.5;
}  // namespace

// Only x counts, from this unit's live position to the other's snapshot, and overlapping bodies
// give a negative gap. Units at 100 and 300 with half widths of 30 and 40 are 130 apart.
double Targeting::get_distance(const Unit& other) const {
    return std::abs(other.snap.at.x - unit_.position().x) - unit_.halfWidth() - other.halfWidth();
}

// An axis that comes back as 0 needs no walking, so standsRight compares with Point{} and goal
// keeps the present coordinate there.
Point Targeting::ending(const Unit& target) const {
    return unit_.move_ending(target, target.snap.at.x, unit_.get_attrib(Attrib::ATTRANGE));
}

bool Targeting::hasValidTarget() const {
    return target_ && target_->snap && inPlace_ &&
           get_distance(*target_) <= unit_.get_attrib(Attrib::ATTRANGE);
}

Targeting::Nearest Targeting::nearest(bool ownLaneOnly) const {
    Nearest best;
    for (Unit* enemy : unit_.enemies()) {
        if (ownLaneOnly && enemy->line() != unit_.line()) continue;
        if (const double distance = get_distance(*enemy); distance < best.distance)
            best = {enemy, distance};
    }
    return best;
}

bool Targeting::choose(Unit* target, bool inPlace, Actions actions) {
    if (target && target != target_) actions.add(unit_.g_guid(), act::Target{target->g_guid()});
    target_ = target;
    return inPlace_ = inPlace;
}

bool Targeting::check_target(Actions actions) {
    // A taunted unit is refused even with a good target, so that the caller goes on to
    // find_target, which turns it to the taunter.
    if (errand_ || unit_.buffs.holds(BuffType::TAUNT)) return false;
    if (!hasValidTarget()) return inPlace_ = false;

    const bool laneBound = unit_.isLaneBound();
    if (laneBound && target_->line() == unit_.line()) return standsRight(*target_);
    const Nearest other = nearest(laneBound);
    if (other.unit && other.distance <= unit_.get_attrib(Attrib::ATTRANGE))
        return choose(other.unit, !laneBound || standsRight(*other.unit), actions);
    return !laneBound || standsRight(*target_);
}

bool Targeting::find_target(Actions actions, bool ignore_lane) {
    if (unit_.buffs.holds(BuffType::TAUNT))
        if (const Buff* taunt = unit_.buffs.first([](const Buff& buff) {
                return buff.meta.type() == BuffType::TAUNT && buff.src->snap;
            }))
            return choose(taunt->src, standsRight(*taunt->src), actions);
    if (hasValidTarget()) return true;

    Nearest chosen;
    if (unit_.isLaneBound() && !ignore_lane) chosen = nearest(true);
    // An enemy in the unit's own lane comes first only while it is within range; otherwise the
    // nearest of all lanes is taken.
    if (!chosen.unit || chosen.distance > unit_.get_attrib(Attrib::ATTRANGE))
        chosen = nearest(false);
    return choose(chosen.unit, chosen.unit && standsRight(*chosen.unit), actions);
}

Unit* Targeting::get_target(bool ignore_lane) {
    if (!target_ || !target_->snap) find_target({}, ignore_lane);
    return target_;
}

Point Targeting::goal() const {
    if (errand_) return {errand_->destx, unit_.home().y};
    const Point here = unit_.position();
    const auto [x, y] = ending(*target_);
    // One who is running away is followed, not stopped short of.
    if (target_->targeting.errand_) return {target_->position().x, y == 0 ? here.y : y};
    return {x == 0 ? here.x : x, y == 0 ? here.y : y};
}

void Targeting::move(double dt, Actions actions) {
    const Point from = unit_.position(), to = goal();
    const double speed = std::max(unit_.get_attrib(Attrib::MOVESPEED), 0.0);
    const auto after = [&](double seconds) {
        return Point{approach(from.x, to.x, speed * seconds),
                     approach(from.y, to.y, speed * seconds)};
    };
    const Point next = after(dt), ahead = after(LOOK_AHEAD);
    unit_.place(next);
    if (errand_) followErrand();

    const act::Move move{std::floor(from.x), std::floor(next.x), std::floor(next.y),
                         std::floor(ahead.x), std::floor(ahead.y)};
    actions.add(unit_.g_guid(), move);
    unit_.view().doMove(move.newx, move.newy, true);
    walking_ = true;
}

void Targeting::followErrand() {
    const double x = unit_.position().x;
    if (x != errand_->destx) {
        // Both differences are negative on a walk to the left, so the share stays positive: from
        // 300 to 100, standing at 250, gives 25.
        movePercent_ = (x - errand_->start) / (errand_->destx - errand_->start) * 100;
        return;
    }
    // The callback is moved out and the errand cleared before the call, so an errand that the
    // callback starts with sendTo is not wiped out.
    const std::function<void()> arrived = std::move(errand_->cb);
    errand_.reset();
    movePercent_ = -1;
    if (arrived) arrived();
}

void Targeting::halt(Actions actions) {
    walking_ = false;
    actions.add(unit_.g_guid(), act::Idle{});
    unit_.view().doIdle();
}

void Targeting::sendTo(double x, std::function<void()> arrived) {
    errand_ = {unit_.position().x, x, std::move(arrived)};
}

void Targeting::reset() {
    target_ = nullptr;
    inPlace_ = walking_ = false;
    errand_.reset();
    movePercent_ = 0;
}

}  // namespace game::combat
