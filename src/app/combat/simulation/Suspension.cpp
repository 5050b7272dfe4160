/*
 * Keeps the casters for whom the fight stands still, and the time left. The standstill lasts as
 * long as there is a caster in the list.
 */
#include "app/combat/simulation/Suspension.h"

#include "app/combat/units/Unit.h"

namespace game::combat {

void Suspension::request(Unit& caster, double time) {
    requested_.push_back({&caster, time});
    casters_.reserve(casters_.size() + requested_.size());
}

void Suspension::startRequested() {
    for (const auto& [caster, time] : requested_) suspend(*caster, time);
    requested_.clear();
}

void Suspension::suspend(Unit& caster, double time) {
    // With 2 left, 3 more make 5. Otherwise the time starts afresh, whatever an earlier standstill
    // left over.
    time_ = isActive() ? time_ + time : time;
    // A caster already in the list isn't added twice.
    if (!isActive() || holds(caster)) casters_.push_back(&caster);
}

void Suspension::resume() {
    requested_.clear();
    casters_.clear();
}

bool Suspension::countDown(double dt) {
    // Nobody waits for a hero who has fallen.
    std::erase_if(casters_, [](const Unit* caster) { return !caster->isFighting(); });
    if (!isActive() || (time_ -= dt) > FIGHT_ZERO) return false;
    for (Unit* caster : casters_) caster->qte = {.start = true};
    casters_.clear();
    return true;
}

}  // namespace game::combat
