/*
 * Keeps at most one entry for a skill, since a start first ends the old one, and measures progress
 * from where the entry began.
 */
#include "app/combat/Cooldowns.h"

namespace game::combat {

double Cooldowns::percent(int64_t skill) const {
    const Entry* entry = find(skill);
    if (!entry || entry->total <= entry->init) return 100;
    // With total 10, init 4 and cur 7: 3 / 6 * 100 = 50.
    return (entry->cur - entry->init) / (entry->total - entry->init) * 100;
}

void Cooldowns::start(int64_t skill, double total, double init) {
    end(skill);
    entries_.push_back({.skill = skill, .total = total, .cur = init, .init = init});
}

void Cooldowns::end(int64_t skill) {
    std::erase_if(entries_, [&](const Entry& entry) { return entry.skill == skill; });
}

void Cooldowns::dropFinished() {
    std::erase_if(entries_, [](const Entry& entry) { return entry.cur >= entry.total; });
}

}  // namespace game::combat
