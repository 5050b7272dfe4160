/*
 * Lets skills act on a place in pulses. Creating a zone shows and records it; each update advances
 * the clocks, pulses the zones that are due and removes those that have ended.
 */
#include "app/combat/simulation/Zones.h"

#include "app/combat/simulation/FightState.h"
#include "app/combat/units/Unit.h"

namespace game::combat {

namespace {

// At least 1, as intervalOf divides by it.
int pulsesOf(const Skill& skill) { return std::max(int(skill.conf.Skill_Value.size()), 1); }
double intervalOf(const Skill& skill) { return skill.per_data.end_time / pulsesOf(skill); }

}  // namespace

void Zones::create(Skill& skill, Point point, Actions actions) {
    const act::Zone zone{skill.owner.shared.fly_guid++, skill.id(), point.x, point.y};
    zones_.push_back({zone.zone_guid, &skill, point, intervalOf(skill)});
    skill.owner.view().doCreateZone(zone);
    actions.add(skill.owner.g_guid(), zone);
}

void Zones::pulse(Zone& zone, Actions actions) {
    Skill& skill = *zone.skill;
    for (Unit* target : get_tag(skill, {zone.point}))
        hit(skill, rollSureTarget(skill, *target), actions, ZonePulse{zone.idx});
    zone.ended = zone.cur_time >= skill.per_data.end_time || zone.idx == pulsesOf(skill);
    // Counted from the planned time, not the current one, so a late step doesn't delay later
    // pulses. A zone pulses at most once per update.
    zone.next_time += intervalOf(skill);
    ++zone.idx;
}

void Zones::update_zone(double dt, Actions actions) {
    for (Zone& zone : zones_)
        if ((zone.cur_time += dt) >= zone.next_time) pulse(zone, actions);

    // Backwards, so that erasing doesn't shift the zones still to be looked at.
    for (size_t i = zones_.size(); i-- > 0;) {
        if (!zones_[i].ended) continue;
        const Unit& caster = zones_[i].skill->owner;
        actions.add(caster.g_guid(), act::RemoveZone{zones_[i].guid});
        caster.view().removeZone(zones_[i].guid);
        zones_.erase(zones_.begin() + ptrdiff_t(i));
    }
}

void Zones::clear() {
    for (const Zone& zone : zones_) zone.skill->owner.view().removeZone(zone.guid);
    zones_.clear();
}

}  // namespace game::combat
