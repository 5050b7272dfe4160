#pragma once

#include <cstdint>

#include "app/config/heroes/Units.h"

/// What the character id of a leader tells, the player's own or another's. Its digits: 1, the
/// calling, the sex, and the form of the calling in the last five.
namespace game {

enum class Sex { WOMAN = 0, MAN = 1 };
/// The number in the table of names and in requests for friends.
constexpr int sexNumber(Sex sex) { return sex == Sex::MAN ? 1 : 2; }
/// The number by which a new role asks for its leader.
constexpr int noviceImage(Sex sex) { return sex == Sex::MAN ? 2 : 1; }

/// The forms of a calling count from 1.
constexpr int64_t leaderId(Job job, Sex sex, int form = 1) {
    return 10'000'000 + int(job) * 1'000'000 + int(sex) * 100'000 + form - 1;
}

constexpr bool isFemale(int64_t leader) { return leader / 100'000 % 10 == 0; }
constexpr Sex sexOf(int64_t leader) { return isFemale(leader) ? Sex::WOMAN : Sex::MAN; }
/// The same calling and form.
constexpr int64_t withSex(int64_t leader, Sex sex) {
    return leader + (int(sex) - int(sexOf(leader))) * 100'000;
}
/// The form of the leader's calling: 1 for the first, 0 before there is a calling.
constexpr int getChangeJob(int64_t leader) {
    const bool hasCalling = leader / 1'000'000 % 10 > 0;
    return hasCalling ? int(leader % 100'000) + 1 : 0;
}

/// Stands in for a leader who has no figure of his own.
constexpr int64_t PLAIN_LEADER = leaderId(Job::GENERAL, Sex::WOMAN);

}  // namespace game
