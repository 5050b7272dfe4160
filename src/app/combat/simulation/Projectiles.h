#pragma once

#include "app/combat/skills/Hits.h"

namespace game::combat {

/// What is in the air. All of it flies at one speed, whatever its view shows.
class Projectiles {
public:
    /// From the caster's hands, unless the target has left the fight.
    void launch(Skill& skill, const Target& target, Actions actions);
    /// Moves all in the order of their launch, and lets those hit that have arrived.
    void update_fly(double dt, Actions actions);
    void clear() { flying_.clear(); }

private:
    struct Projectile {
        int guid;
        Skill* skill;
        Target tag;
        double x;
        Facing dir;
        bool ended = false;
    };

    void add(Skill& skill, const Target& target, double x, Facing dir,
             std::optional<Point> shownFrom, Actions actions);
    void bounce(const Skill& arrived, const Unit& from, Actions actions);

    std::vector<Projectile> flying_;
};

}  // namespace game::combat
