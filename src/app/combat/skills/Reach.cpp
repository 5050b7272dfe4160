/*
 * Finds the units that a skill reaches and the points that it aims at. get_tag looks the skill's
 * range kind up in a table and calls the matching search on the owner's enemies or friends. The
 * range's limits mean something else for each kind: sizes of an area, a number of units, jobs or
 * the id of a buff. Distances use each unit's present place, but a centre made by groundOf takes
 * its height from the unit's home.
 */
#include "app/combat/skills/Reach.h"

#include <algorithm>

#include "app/combat/simulation/FightState.h"
#include "app/combat/units/Unit.h"

namespace game::combat {

namespace {

using Units = std::vector<Unit*>;

bool aimsAtEnemies(const Skill& skill) {
    return skill.conf.Skill_Range.side == SkillRange::ENEMIES;
}

// A reference to the owner's own list; a search that sorts or removes must copy it first.
const Units& candidatesOf(const Skill& skill) {
    return aimsAtEnemies(skill) ? skill.owner.enemies() : skill.owner.friends();
}

/// The ground under a unit, whichever lane it has stepped into.
Point groundOf(const Unit& unit) { return {unit.snap.at.x, unit.home().y}; }

/// One search for the units in a skill's range; one function for each kind.
class Search {
public:
    // Keeps references only, so a search mustn't outlive the call that makes it: the aim is often
    // a temporary.
    Search(const Skill& skill, const Aim& aim)
        : skill_(skill),
          owner_(skill.owner),
          limits_(skill.conf.Skill_Range.limits),
          candidates_(candidatesOf(skill)),
          aim_(aim) {}

    Units target() const {
        // A row with this kind must aim at enemies, since the unit comes from the owner's
        // targeting and not from the candidates.
        requireSide(SkillRange::ENEMIES);
        const bool anyLane = skill_.conf.Script_Type == SkillScript::SEEKING;
        Unit* unit = owner_.targeting.get_target(anyLane);
        return unit ? Units{unit} : Units{};
    }
    Units self() const {
        requireSide(SkillRange::FRIENDS);
        return {&owner_};
    }
    Units all() const { return candidates_; }
    Units given() const {
        if (!aim_.unit) throw skill_.error("range 18 and ext_info is nil");
        return {aim_.unit};
    }

    Units lane() const {
        // The owner's lane goes first, and the target's lane is tried only if nobody stands in it.
        if (Units units = inLane(owner_.line()); !units.empty()) return units;
        // A taunt can aim at somebody whom the skill doesn't reach, and then it reaches nobody.
        const Unit* target = owner_.targeting.get_target();
        return target ? inLane(target->line()) : Units();
    }
    Units aroundTarget() const {
        const Unit* target = owner_.targeting.get_target();
        if (!target) return {};
        // Only a unit's middle counts here, while aroundPoint also takes those that reach in with
        // an edge.
        return those([&](const Unit& unit) { return inEllipse(groundOf(*target), unit.snap.at); });
    }
    Units aroundPoint() const {
        const Point centre = aim_.point ? *aim_.point : ownAim(skill_);
        return touching([&](Point point) { return inEllipse(centre, point); });
    }
    Units beforeTarget() const {
        const Unit* target = owner_.targeting.get_target();
        if (!target) return {};
        // The box runs from the target towards smaller x. A target at (500, 300) with limits 200
        // and 100 gives x from 300 to 500 and y from 250 to 350.
        return touching([&](Point point) { return inBox(target->snap.at, point, false); });
    }
    Units ahead() const {
        const bool right = owner_.dir() == Facing::RIGHT;
        return those([&](const Unit& unit) {
            // Measured from the owner's front edge to the unit's facing edge, so a unit's width
            // helps it to be reached.
            return inBox(edge(owner_, right), edge(unit, !right), right);
        });
    }
    Units bothSides() const {
        // Each box starts at the owner's own edge on its side, and both have the full length of
        // the first limit.
        return those([&](const Unit& unit) {
            const Point near = edge(unit, owner_.dir() != Facing::RIGHT);
            return inBox(edge(owner_, true), near, true) || inBox(edge(owner_, false), near, false);
        });
    }

    Units weakest() const { return byLife(std::less()); }
    Units healthiest() const { return byLife(std::greater()); }
    // Side 1 counts as facing right, so its furthest unit has the largest x and its rearmost the
    // smallest; for the other side it is the reverse.
    Units furthest() const { return outermost(owner_.isOnSide1()); }
    Units rearmost() const { return outermost(!owner_.isOnSide1()); }
    Units jobs() const {
        return those([&](const Unit& unit) {
            // Here the limits are a list of jobs, of any length.
            return std::ranges::count(limits_, int64_t(unit.traits.job)) > 0;
        });
    }
    Units carryingBuff() const {
        Units units;
        for (Unit* unit : candidates_) {
            // The first limit is the buff's id and the second the number of units at which the
            // search stops.
            if (unit->buffs.first([&](const Buff& buff) { return buff.meta.id() == limit(0); }))
                units.push_back(unit);
            if (std::ssize(units) >= limit(1)) break;
        }
        return units;
    }
    Units random() const {
        Units units, left = candidates_;
        while (std::ssize(units) < limit(0) && !left.empty()) {
            // Drawn units leave the copy, so nobody is found twice, and the result is shorter than
            // the limit when the candidates run out.
            const auto drawn = left.begin() + ptrdiff_t(owner_.shared.dice.placeAmong(left.size()));
            units.push_back(*drawn);
            left.erase(drawn);
        }
        return units;
    }

private:
    // A limit that the row leaves out counts as 0, which makes an ellipse hold nobody and a random
    // search find nobody.
    int64_t limit(size_t place) const { return place < limits_.size() ? limits_[place] : 0; }

    void requireSide(int side) const {
        if (aimsAtEnemies(skill_) != (side == SkillRange::ENEMIES))
            throw CombatError("check " + std::to_string(skill_.id()) + " Skill_Range");
    }

    bool inEllipse(Point centre, Point point) const {
        // The limits are full width and height. With 400 and 200, a point 120 across and 80 down
        // gives 0.36 + 0.64 = 1 and is just inside. The test for sizes above 0 comes first and
        // keeps the division from meeting a 0.
        const double a = double(limit(0)) / 2, b = double(limit(1)) / 2;
        const double x = point.x - centre.x, y = point.y - centre.y;
        return a > 0 && b > 0 && x * x / (a * a) + y * y / (b * b) <= 1;
    }
    bool inBox(Point anchor, Point point, bool rightwards) const {
        // The height lies half above and half below the anchor, but the length goes one way only;
        // points on the border are inside.
        const double length = double(limit(0)), half = double(limit(1)) / 2;
        if (point.y < anchor.y - half || point.y > anchor.y + half) return false;
        return rightwards ? anchor.x <= point.x && point.x <= anchor.x + length
                          : anchor.x - length <= point.x && point.x <= anchor.x;
    }
    static Point edge(const Unit& unit, bool right) {
        return {unit.snap.at.x + (right ? 1 : -1) * unit.halfWidth(), unit.snap.at.y};
    }

    template <class Test>
    Units those(Test test) const {
        // Keeps the order of the candidates, which is also the order in which a cast then draws
        // luck for them.
        Units units;
        for (Unit* unit : candidates_)
            if (test(*unit)) units.push_back(unit);
        return units;
    }
    /// Those whose middle or either edge lies in an area.
    template <class Area>
    Units touching(Area holds) const {
        return those([&](const Unit& unit) {
            return holds(unit.snap.at) || holds(edge(unit, true)) || holds(edge(unit, false));
        });
    }
    Units inLane(int lane) const {
        return those([&](const Unit& unit) { return unit.line() == lane; });
    }
    template <class Order>
    Units byLife(Order order) const {
        Units units = candidates_;
        // Sorts by the share of life, not by its amount: 300 of 1000 comes before 200 of 400.
        // Equal shares keep the candidates' order, so the choice among them is settled.
        std::ranges::stable_sort(units, order,
                                 [](const Unit* unit) { return unit->snap.hp / unit->maxHP(); });
        // The clamp takes a negative limit as 0 and one above the number of candidates as all of
        // them.
        units.resize(size_t(std::clamp<int64_t>(limit(0), 0, std::ssize(units))));
        return units;
    }
    /// The search starts at 0 or at 10000; who stands at or short of that is never found.
    Units outermost(bool rightwards) const {
        Units found;
        double x = rightwards ? 0 : 10000;
        // Finds one unit at most; the strict comparison leaves it with the first of several at the
        // same x.
        for (Unit* unit : candidates_)
            if (rightwards ? unit->snap.at.x > x : unit->snap.at.x < x) {
                x = unit->snap.at.x;
                found = {unit};
            }
        return found;
    }

    const Skill& skill_;
    Unit& owner_;
    const std::vector<int64_t>& limits_;
    const Units& candidates_;
    const Aim& aim_;
};

struct RangeKind {
    int kind;
    Units (Search::*find)() const;
};
// A new kind needs a search function and a row here; get_tag throws for a kind without one.
constexpr RangeKind RANGE_KINDS[] = {
    {SkillRange::TARGET, &Search::target},
    {SkillRange::AROUND_TARGET, &Search::aroundTarget},
    {SkillRange::LANE, &Search::lane},
    {SkillRange::SELF, &Search::self},
    {SkillRange::ALL, &Search::all},
    {SkillRange::WEAKEST, &Search::weakest},
    {SkillRange::HEALTHIEST, &Search::healthiest},
    {SkillRange::CARRYING_BUFF, &Search::carryingBuff},
    {SkillRange::FURTHEST, &Search::furthest},
    {SkillRange::AHEAD, &Search::ahead},
    {SkillRange::BEFORE_TARGET, &Search::beforeTarget},
    {SkillRange::RANDOM, &Search::random},
    {SkillRange::AROUND_POINT, &Search::aroundPoint},
    {SkillRange::JOBS, &Search::jobs},
    {SkillRange::REARMOST, &Search::rearmost},
    {SkillRange::GIVEN, &Search::given},
    {SkillRange::BOTH_SIDES, &Search::bothSides},
    {SkillRange::GIVEN_TOO, &Search::given},
};

}  // namespace

std::vector<Unit*> get_tag(const Skill& skill, const Aim& aim) {
    const int kind = skill.conf.Skill_Range.kind;
    for (const RangeKind& known : RANGE_KINDS)
        if (known.kind == kind) return (Search(skill, aim).*known.find)();
    throw CombatError(std::to_string(skill.id()) + " range_type " + std::to_string(kind) +
                      " unfinished");
}

bool needsPoint(const Skill& skill) {
    // A zone needs a point whatever its range kind, because it has to lie somewhere.
    return skill.conf.Skill_Range.kind == SkillRange::AROUND_POINT || skill.is(SkillExt::ZONE);
}

bool needsUnit(const Skill& skill) {
    const int kind = skill.conf.Skill_Range.kind;
    return kind == SkillRange::GIVEN || kind == SkillRange::GIVEN_TOO;
}

Point ownAim(const Skill& skill) {
    // Skills for friends, and those whose owner has no target, fall back on the ground under the
    // owner, so there is always a point.
    const Unit* target = aimsAtEnemies(skill) ? skill.owner.targeting.get_target() : nullptr;
    return groundOf(target ? *target : skill.owner);
}

std::optional<Point> storysAim(const Skill& skill) {
    // Nothing comes back for other kinds, or when the unit that the story named isn't among the
    // candidates; attack then aims by itself, and the cast doesn't count as manual.
    if (skill.conf.Skill_Range.kind != SkillRange::AROUND_POINT) return {};
    for (const Unit* unit : candidatesOf(skill))
        if (unit->g_guid() == skill.aimedAt) return groundOf(*unit);
    return {};
}

}  // namespace game::combat
