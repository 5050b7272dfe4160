/*
 * Carries one waiting request to a leader and counts down the standstill that his cast causes.
 * Casters are gathered by hold during a step and join the standstill in startHolding; when
 * countDown runs out, each is told to go on.
 */
#include "app/combat/simulation/ManualSkills.h"

#include "app/combat/units/HeroUnit.h"

namespace game::combat {

void ManualSkills::handOver(const Sides& sides, double dt) {
    if (!waiting_) return;
    // Copied, since the request is still needed after waiting_ has been emptied.
    const auto [request, guid] = *waiting_;
    const bool casts = request.kind == ManualRequest::CAST;
    bool waits = false;
    for (const std::vector<Unit*>* side : sides)
        for (Unit* unit : *side) {
            if (unit->type() != UnitType::LEADER || !unit->isFighting()) continue;
            if (guid && *guid != unit->g_guid()) continue;
            if (unit->control.mo || unit->qte || (casts && isBattleHeld())) {
                // This leader keeps the request alive, but another one may still take it now.
                waits = true;
                continue;
            }
            waiting_.reset();
            if (casts && !static_cast<HeroUnit*>(unit)->isReady(request.skill_idx, dt)) return;
            unit->qte = request;
            if (casts) unit->attack.reset();
            return;
        }
    if (!waits) waiting_.reset();
}

void ManualSkills::hold(Unit& caster, double time) {
    begun_.push_back({&caster, time});
    casters_.reserve(casters_.size() + begun_.size());
    if (!isUnended(caster)) unended_.push_back(&caster);
}

void ManualSkills::startHolding() {
    for (const auto& [caster, time] : begun_) {
        // A second caster lengthens the standstill: 2 s left and 3 s more make 5. The first one
        // sets the time afresh.
        time_ = isBattleHeld() ? time_ + time : time;
        if (!has(casters_, *caster)) casters_.push_back(caster);
    }
    begun_.clear();
}

bool ManualSkills::countDown(double dt) {
    // Nobody waits for a leader who has fallen.
    std::erase_if(casters_, [](const Unit* caster) { return !caster->isFighting(); });
    if (!isBattleHeld() || (time_ -= dt) > FIGHT_ZERO) return waiting_.has_value();
    for (Unit* caster : casters_) caster->qte = {.kind = ManualRequest::GO_ON};
    casters_.clear();
    // Of what still waits, only a cast outlives the standstill.
    if (waiting_ && waiting_->request.kind != ManualRequest::CAST) waiting_.reset();
    return true;
}

void ManualSkills::reset() {
    waiting_.reset();
    begun_.clear();
    casters_.clear();
}

}  // namespace game::combat
