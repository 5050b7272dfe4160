#pragma once

#include <array>
#include <optional>
#include <span>
#include <vector>

#include "app/components/figures/CharacterLook.h"
#include "app/config/heroes/TeamRules.h"
#include "app/config/heroes/Units.h"

namespace game::team {

/// Somebody whom the player may place: his leader, a pet, or a member of his competition team.
struct Entry {
    int64_t id = 0;  ///< a row of Character
    Job type = Job::GENERAL;
    int lv = 1;
    int star = 1;
    int qua = 1;
    double percent = 100;  ///< of life left
    int64_t power = 0;
    int64_t guid = 0;  ///< of a member of the competition team
    CharacterLook look = {};

    bool alive() const { return percent > 0; }
};

/// Who stands where, who else could, and the rules for changing that. It knows no picture. Slots
/// count from 0 here; a slot's position in battle is one more. Entries stay where they are for as
/// long as it lives, so they are told apart by their addresses.
class LineUp {
public:
    struct Limits {
        int actives = 0;  ///< how many may stand in it
        int minLv = 0;
    };
    /// Places those of a saved formation who are there and alive. One without the living leader
    /// gives the leader alone.
    LineUp(Entry leader, std::vector<Entry> others, Limits limits, std::span<const int64_t> saved);
    LineUp(const LineUp&) = delete;

    /// Null for an empty slot.
    const Entry* at(int slot) const { return members_.at(size_t(slot)); }
    std::optional<int> alreadyInTeam(const Entry& entry) const;
    bool isLeader(const Entry& entry) const { return &entry == &leader_; }
    /// All but the leader: as of the last `sort`, the members first, then the strongest.
    const std::vector<const Entry*>& roster() const { return roster_; }

    /// By slot: 0 for nobody, LEADER, or this field of the member.
    std::vector<int64_t> teamInfo(int64_t Entry::*name = &Entry::id) const;
    int teamMemberCount() const;
    int actives() const { return limits_.actives; }
    bool isFull() const { return teamMemberCount() >= limits_.actives; }
    bool holdsEverybody() const { return teamMemberCount() > std::ssize(roster_); }
    int64_t getTotalPower() const;
    /// The player has touched it since it was made.
    bool dirty() const { return dirty_; }

    enum class Added { PLACED, TOO_LOW, THERE_ALREADY, FULL };
    /// Into the first empty slot.
    Added addToTeam(const Entry& entry);
    /// False for an empty slot and for the leader's.
    bool removeFromTeam(int slot);
    void sort();

    /// A drag: the member leaves his slot, and comes down on any; who stands there takes his.
    const Entry* lift(int slot);
    void drop(const Entry& entry, int from, int to);

    /// There is no room, or nobody left at home. A leader who has lost life doesn't count as there.
    bool isComplete() const;
    // Both are false when a former member has to stay out for his level.
    /// Leaves the leader alone, in the first slot.
    bool clear();
    /// The strongest join, and all stand by their jobs, the sturdiest in front.
    bool fill();

private:
    bool mayJoin(const Entry& entry) const { return entry.alive() && entry.lv >= limits_.minLv; }
    const Entry* named(int64_t id) const;
    std::vector<const Entry*> takeAllOut();

    const Entry leader_;
    const std::vector<Entry> others_;
    const Limits limits_;
    std::vector<const Entry*> roster_;
    std::array<const Entry*, TEAM_PLACES> members_{};
    bool dirty_ = false;
};

}  // namespace game::team
