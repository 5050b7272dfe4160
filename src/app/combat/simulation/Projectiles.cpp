/*
 * Flies skills along the x axis from caster to target and lets them hit on arrival. A launch adds
 * an entry to the flying list, shows it in the caster's view and records it. Each update moves the
 * entries, sends follow skills on from where one has landed, then hits with those that have ended,
 * and drops them last.
 */
#include "app/combat/simulation/Projectiles.h"

#include "app/combat/simulation/FightState.h"
#include "app/combat/units/Unit.h"

namespace game::combat {

namespace {

constexpr double SPEED = 1000;

Facing direction(const Unit& from, const Unit& to) {
    return from.snap.at.x < to.snap.at.x ? Facing::RIGHT : Facing::LEFT;
}

}  // namespace

void Projectiles::launch(Skill& skill, const Target& target, Actions actions) {
    if (!target.data->snap) return;
    const Facing dir = direction(skill.owner, *target.data);
    add(skill, target, skill.owner.snap.at.x + signOf(dir) * skill.conf.Trajectory.ahead, dir, {},
        actions);
}

void Projectiles::add(Skill& skill, const Target& target, double x, Facing dir,
                      std::optional<Point> shownFrom, Actions actions) {
    const act::Fly fly{skill.owner.shared.fly_guid++, target.data->g_guid(), skill.id()};
    skill.fly = true;
    flying_.push_back({fly.fly_guid, &skill, target, x, dir});
    skill.owner.view().doFly(fly, shownFrom);
    actions.add(skill.owner.g_guid(), fly);
}

/// The follow skills of a projectile fly on from where it has landed.
void Projectiles::bounce(const Skill& arrived, const Unit& from, Actions actions) {
    for (const auto& follow : arrived.follow_skill) {
        follow->fly = true;
        for (Unit* next : get_tag(*follow))
            if (next->snap)
                add(*follow, {next}, from.snap.at.x, direction(from, *next), from.snap.at, actions);
    }
}

void Projectiles::update_fly(double dt, Actions actions) {
    // Those that are added on the way move from the next step on.
    const size_t count = flying_.size();
    bool anyEnded = false;
    for (size_t i = 0; i < count; ++i) {
        Projectile& shot = flying_[i];
        const Unit& target = *shot.tag.data;
        const int dir = signOf(shot.dir);
        shot.x += dir * SPEED * dt;
        // The factor dir lets one comparison serve both ways: flying left from 310 to 290 at a
        // target at 300, -290 >= -300 holds, so it has arrived. A target without a snapshot ends
        // the flight too, but then nothing bounces.
        shot.ended = !target.snap || dir * shot.x >= dir * target.snap.at.x;
        anyEnded |= shot.ended;
        // This can grow the list and so move its entries: shot must not be used after it.
        if (shot.ended && target.snap) bounce(*shot.skill, target, actions);
    }
    if (!anyEnded) return;

    for (const Projectile& shot : flying_) {
        if (!shot.ended) continue;
        hit(*shot.skill, shot.tag, actions);
        actions.add(shot.skill->owner.g_guid(), act::RemoveFly{shot.guid});
    }
    std::erase_if(flying_, [](const Projectile& shot) { return shot.ended; });
}

}  // namespace game::combat
