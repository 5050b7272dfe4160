/*
 * Owns the roles by user name and runs changes as transactions of one journal, which the world's
 * own state and its roles share. The outermost attempt opens the journal, runs the change and the
 * endings it queued, then commits or rolls back; confirm also writes the unsaved rows before that
 * commit. tick drives the schedule and the timers, and save later writes what plain attempts have
 * changed. load fills an empty world from rows and takes up the schedule where it stopped.
 */
#include "server/game/World.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/Clock.h"
#include "engine/base/Errors.h"
#include "proto/server_world.pb.h"
#include "server/game/Hooks.h"
#include "server/game/Role.h"
#include "server/game/Schedule.h"
#include "server/game/roles/NewRole.h"

namespace server {

// The base is built before journal_, so State's constructor may bind the journal but not use it
// yet.
World::World() : State(journal_) {}

// Defined here because destroying roles_ needs the whole type Role, which the header only
// declares.
World::~World() = default;

int64_t World::nextGuid() {
    saved::WorldFacts& facts = state<saved::WorldFacts>();
    facts.set_last_guid(facts.last_guid() + 1);
    return facts.last_guid();
}

// ---- Roles

Role& World::role(std::string_view username) {
    Role* found = findRole(username);
    require(found, "There is no such player.");
    return *found;
}

Role* World::findRole(std::string_view username) {
    const auto found = roles_.find(username);
    return found == roles_.end() ? nullptr : found->second.get();
}

Role* World::findNickname(std::string_view nickname) {
    for (const auto& [username, role] : roles_)
        if (role->nickname() == nickname) return role.get();
    return nullptr;
}

std::vector<Role*> World::roles() {
    std::vector<Role*> all;
    all.reserve(roles_.size());
    for (const auto& [username, role] : roles_) all.push_back(role.get());
    return all;
}

// Replaces and destroys a role that already has this name, so callers look for one first.
Role& World::makeRole(const std::string& username) {
    return *(roles_[username] = std::unique_ptr<Role>(new Role(*this, journal_)));
}

Role& World::addRole(const std::string& username, const std::string& nickname, int64_t leader,
                     bool madeUp) {
    require(!findRole(username), "Somebody lives there already.");
    Role& role = makeRole(username);
    // The map is no part of the journaled state, so its undo is registered by hand, before the
    // set-up or a hook can refuse.
    journal_.onRollBack([this, username] { roles_.erase(username); });
    role.data().set_username(username);
    role.data().set_nickname(nickname);
    role.state<saved::RoleFacts>().set_made_up(madeUp);
    setUpNewRole(role, leader);
    for (const OnNewRole* hook : Hooks::all<OnNewRole>()) hook->call(role);
    return role;
}

void World::tell(std::string_view username, std::string_view keyword,
                 const google::protobuf::Message& message) {
    if (const Role* role = findRole(username)) role->tell(keyword, message);
}

void World::tellAll(std::string_view keyword, const google::protobuf::Message& message) {
    for (const auto& [username, role] : roles_)
        if (role->online()) role->tell(keyword, message);
}

// ---- Transactions and time

std::optional<Refused> World::attempt(const std::function<void()>& change) {
    // A nested call catches nothing: a refusal passes through to the outermost attempt, which
    // undoes the whole transaction.
    if (journal_.isOpen()) {
        change();
        return {};
    }
    const Clock::Stop stop(clock, clock.exactNow());
    journal_.open();
    // Endings that a failed change has queued must not run in the next transaction.
    journal_.onRollBack([this] { endings_.clear(); });
    try {
        change();
        runEndings();
    } catch (const Refused& refused) {
        journal_.rollBack();
        return refused;
    } catch (...) {
        journal_.rollBack();
        engine::reportError(std::current_exception());
        return Refused{"The server has run into an error."};
    }
    journal_.commit();
    return {};
}

std::optional<Refused> World::confirm(const std::function<void()>& change,
                                      const std::function<void()>& remember) {
    if (journal_.isOpen()) return attempt(change);
    return attempt([&] {
        change();
        // Run here, ahead of attempt's own call, so that what the endings change counts in
        // hasChanges and reaches the write.
        runEndings();
        if (!journal_.hasChanges()) return;
        if (remember) remember();
        // Last, so that a write that refuses still makes attempt roll everything back.
        if (write) writeUnsaved();
    });
}

void World::atEnd(const std::string& key, std::function<void()> callback) {
    if (!journal_.isOpen()) return callback();
    if (std::ranges::find(endings_, key, &Ending::key) == endings_.end())
        endings_.push_back({key, std::move(callback)});
}

void World::runEndings() {
    while (!endings_.empty()) {
        // Taken off the queue before it runs, so a callback may queue further endings, even under
        // its own key, and the loop gets to them.
        const Ending ending = std::move(endings_.front());
        endings_.pop_front();
        ending.callback();
    }
}

void World::after(double seconds, std::function<void(World&)> callback) {
    const auto timer = timers_.emplace(clock.exactNow() + seconds, std::move(callback));
    journal_.onRollBack([this, timer] { timers_.erase(timer); });
}

void World::tick() {
    const int64_t time = now();
    const int64_t from = scheduledUntil_.value_or(time);
    // After a setback this goes back too, and the schedule passes the same hours again;
    // happened_until keeps how far they had already come.
    scheduledUntil_ = time;
    if (time < from) {
        // A clock that was wrong comes again upon what has taken place. After a look at another day
        // the world goes on at once.
        saved::WorldFacts& facts = state<saved::WorldFacts>();
        const int64_t latest = std::max(from, facts.happened_until());
        // With no later mark, a clock that falls from 5 * DAY to 4 * DAY leaves the mark at 5 *
        // DAY; at 3 * DAY the gap is 2 * DAY and the mark becomes 0.
        facts.set_happened_until(latest - time <= DAY ? latest : 0);
    }
    if (from < time) runSchedule(*this, from, time);
    runTimers();
}

void World::runTimers() {
    // Timers that these set wait for the next tick, even with a delay of 0.
    const auto end = timers_.upper_bound(clock.exactNow() + engine::SAME_TIME);
    const decltype(timers_) due(std::make_move_iterator(timers_.begin()),
                                std::make_move_iterator(end));
    timers_.erase(timers_.begin(), end);
    // Each timer has a transaction of its own: a refusal undoes that one alone, and it isn't tried
    // again.
    for (const auto& timer : due) attempt([&] { timer.second(*this); });
}

// ---- Saving

void World::writeUnsaved() {
    if (scheduledUntil_) state<saved::WorldFacts>().set_scheduled_until(*scheduledUntil_);
    write(journal_.unsaved());
    // Reached only if write didn't throw; otherwise the rows stay unsaved for a later try.
    journal_.markSaved();
}

void World::save() {
    constexpr double PAUSE = 1;
    if (!write || journal_.allSaved() || engine::realNow() < nextTry_) return;
    try {
        writeUnsaved();
    } catch (const Refused&) {
        nextTry_ = engine::realNow() + PAUSE;
    }
}

void World::load(const std::vector<StateRow>& rows) {
    try {
        for (const StateRow& row : rows) {
            Role* const role = findRole(row.owner);
            // A row without an owner is the world's own. The first row of an unknown owner makes
            // the role, and later ones add to it.
            row.owner.empty() ? loadState(row)
            : role            ? role->loadState(row)
                              : makeRole(row.owner).loadState(row);
        }
        // A role whose rows lack its main data has a user name that differs from its key.
        for (const auto& [username, role] : roles_)
            if (role->username() != username) throw std::runtime_error(username + " isn't whole");
    } catch (...) {
        clearState();
        roles_.clear();
        throw;
    }
    const auto& facts = std::as_const(*this).state<saved::WorldFacts>();
    // The first tick then runs the schedule from this time on, so what fell due while the server
    // was down is caught up.
    if (facts.has_scheduled_until()) scheduledUntil_ = facts.scheduled_until();
}

}  // namespace server
