/*
 * Keeps a formation as an array of slots pointing at entries, and the roster as a sorted list of
 * pointers to the same entries. The constructor fills the slots from saved ids; single moves go
 * through `addToTeam`, `removeFromTeam`, `lift` and `drop`, while `clear` and `fill` take
 * everybody out and add them anew. The roster's order doesn't follow by itself: it holds until the
 * next `sort`.
 */
#include "app/module/heroes/team/LineUp.h"

#include <algorithm>
#include <tuple>
#include <utility>

namespace game::team {

namespace {

constexpr int MIDDLE_SLOT = 3;

/// Who has more stands further in front.
int priorityOf(Job job) {
    // Indexed by the value of Job, so the order here must match the enum.
    constexpr int BY_JOB[] = {4, 5, 2, 4, 3, 1};  // general, warrior, mage, thief, minister, archer
    return BY_JOB[size_t(job)];
}

}  // namespace

LineUp::LineUp(Entry leader, std::vector<Entry> others, Limits limits,
               std::span<const int64_t> saved)
    : leader_(std::move(leader)), others_(std::move(others)), limits_(limits) {
    // `others_` is const and never grows, so these addresses stay good.
    for (const Entry& entry : others_) roster_.push_back(&entry);
    saved = saved.first(std::min(saved.size(), members_.size()));
    if (leader_.alive() && !std::ranges::count(saved, LEADER))
        members_[MIDDLE_SLOT] = &leader_;
    else
        for (size_t slot = 0; slot < saved.size(); ++slot) members_[slot] = named(saved[slot]);
    sort();
}

/// Two members of a competition team may share an id: each is placed once.
const Entry* LineUp::named(int64_t id) const {
    // Reads the slots filled so far: when an id is saved twice, the second finds the first entry
    // taken and goes on to the next with that id.
    const auto free = [this](const Entry& entry) { return entry.alive() && !alreadyInTeam(entry); };
    if (id == LEADER) return free(leader_) ? &leader_ : nullptr;
    for (const Entry& entry : others_)
        if (entry.id == id && free(entry)) return &entry;
    return nullptr;
}

std::optional<int> LineUp::alreadyInTeam(const Entry& entry) const {
    const auto found = std::ranges::find(members_, &entry);
    if (found == members_.end()) return {};
    return int(found - members_.begin());
}

std::vector<int64_t> LineUp::teamInfo(int64_t Entry::*name) const {
    std::vector<int64_t> places;
    for (const Entry* member : members_)
        places.push_back(!member ? 0 : isLeader(*member) ? LEADER : member->*name);
    return places;
}

int LineUp::teamMemberCount() const {
    return TEAM_PLACES - int(std::ranges::count(members_, nullptr));
}

int64_t LineUp::getTotalPower() const {
    int64_t power = 0;
    for (const Entry* member : members_)
        if (member) power += member->power;
    return power;
}

// ---- One at a time

LineUp::Added LineUp::addToTeam(const Entry& entry) {
    // The level is tested first, so a low entry gets TOO_LOW even when the team is full.
    if (entry.lv < limits_.minLv) return Added::TOO_LOW;
    if (alreadyInTeam(entry)) return Added::THERE_ALREADY;
    const auto empty = std::ranges::find(members_, nullptr);
    if (isFull() || empty == members_.end()) return Added::FULL;
    *empty = &entry;
    dirty_ = true;
    return Added::PLACED;
}

bool LineUp::removeFromTeam(int slot) {
    if (!at(slot) || isLeader(*at(slot))) return false;
    lift(slot);
    sort();
    return true;
}

void LineUp::sort() {
    std::ranges::stable_sort(roster_, std::greater(), [this](const Entry* entry) {
        // In descending order true comes before false, so members lead; equal power is settled by
        // the higher id.
        return std::tuple(alreadyInTeam(*entry).has_value(), entry->power, entry->id);
    });
}

const Entry* LineUp::lift(int slot) {
    if (at(slot)) dirty_ = true;
    return std::exchange(members_[size_t(slot)], nullptr);
}

void LineUp::drop(const Entry& entry, int from, int to) {
    // Expects `from` to be emptied by `lift`, which has also set `dirty_`. Dropping on the same
    // slot works: it is set to null, then to the entry.
    members_.at(size_t(from)) = at(to);
    members_[size_t(to)] = &entry;
}

// ---- All at once

bool LineUp::isComplete() const {
    const auto heroes = std::ssize(roster_) + (leader_.percent >= 100);
    return isFull() || teamMemberCount() >= heroes;
}

std::vector<const Entry*> LineUp::takeAllOut() {
    std::vector<const Entry*> former;
    for (int slot = 0; slot < TEAM_PLACES; ++slot)
        if (const Entry* member = lift(slot)) former.push_back(member);
    sort();
    return former;
}

bool LineUp::clear() {
    // If the leader wasn't in, nobody is put back and the result is true.
    return !std::ranges::count(takeAllOut(), &leader_) || addToTeam(leader_) == Added::PLACED;
}

bool LineUp::fill() {
    std::vector<const Entry*> candidates = takeAllOut();
    // Former members keep their claim: with 5 actives and 2 of them, the 3 strongest others join.
    // `takeAllOut` has just sorted the roster by power.
    for (const Entry* entry : roster_)
        if (std::ssize(candidates) < limits_.actives && mayJoin(*entry) &&
            !std::ranges::count(candidates, entry))
            candidates.push_back(entry);
    // Slots are filled in this order, so a warrior with power 100 stands before an archer with
    // 900.
    std::ranges::stable_sort(candidates, std::greater(), [](const Entry* entry) {
        return std::pair(priorityOf(entry->type), entry->power);
    });
    bool all = true;
    // `&=` doesn't cut short, so the rest are still added after one fails.
    for (const Entry* entry : candidates) all &= addToTeam(*entry) == Added::PLACED;
    return all;
}

}  // namespace game::team
