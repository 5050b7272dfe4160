/*
 * Keeps the figures in the slots in step with the line-up. Drags and taps change the line-up first
 * and then report through `moved` or `removed`; the figures follow when the owner answers with
 * `updateTeam`, which compares each slot with `shown_`.
 */
#include "app/module/heroes/team/TeamSlots.h"

#include "engine/draw/Pictures.h"

namespace game::team {

using namespace engine;

TeamSlots::TeamSlots(Node& panel, LineUp& lineUp, bool showLife)
    : Stands(panel, showLife), lineUp_(lineUp) {}

void TeamSlots::updateTeam(Arrival arrival) {
    int before = 0;
    for (int slot = 0; slot < TEAM_PLACES; ++slot) {
        const Entry* entry = lineUp_.at(slot);
        if (entry != shown_[size_t(slot)] || arrival == Arrival::ALL_IN_A_PUFF) {
            showEntry(slot, entry);
            if (entry && arrival != Arrival::PLAIN)
                appear(slot, arrival == Arrival::ONE_BY_ONE ? arrivalDelay(before) : 0);
        }
        // Counts the members in lower slots: with slots 0, 2 and 3 newly taken, they get
        // `arrivalDelay` of 0, 1 and 2.
        if (entry) ++before;
    }
}

void TeamSlots::showEntry(int slot, const Entry* entry) {
    constexpr double PURGE_AFTER = 0.1, LIFE_BELOW = 26;
    constexpr int PURGE_TAG = 2;
    const Entry* former = std::exchange(shown_[size_t(slot)], entry);
    // A member who only changed slots keeps the cached skeleton. Stopping the tag restarts the
    // wait, so removals in quick succession end in one purge.
    if (former && !dragging() && !lineUp_.alreadyInTeam(*former)) {
        figure(slot).skeleton()->uncache();
        stopTag(PURGE_TAG);
        after(PURGE_AFTER, pictures::purge, PURGE_TAG);
    }
    show(slot, entry ? entry->look : CharacterLook{});
    figure(slot).get("hp").setY(-LIFE_BELOW);  // above the head it would lie on the lane behind
}

void TeamSlots::lift(int slot) {
    lifted_ = lineUp_.lift(slot);
    moved();
}

void TeamSlots::drop(int from, int to) {
    lineUp_.drop(*lifted_, from, to);
    moved();
}

void TeamSlots::tapped(int slot) {
    if (lineUp_.removeFromTeam(slot)) removed();
}

}  // namespace game::team
