#pragma once

#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "app/config/table/Tables.h"
#include "server/game/Clock.h"
#include "server/game/Refused.h"
#include "server/game/State.h"

namespace server {

class Role;
class Session;

/// Everything on the server: the roles, what they share (`state<T>()`), and the clock.
class World : public State {
public:
    World();
    ~World();

    game::Tables tables;
    Clock clock;
    bool tutorial = true;  ///< new roles are led by the hand
    int64_t now() const { return clock.now(); }
    /// For equipment, cards, guilds, records: no number comes twice, not after a restart either.
    int64_t nextGuid();

    /// One object of each type for what is not worth saving, such as rooms and running fights. A
    /// refusal doesn't undo changes to it, so an answer changes it last.
    template <class Object>
    Object& live() {
        std::shared_ptr<void>& object = live_[typeid(Object)];
        if (!object) object = std::make_shared<Object>();
        return *static_cast<Object*>(object.get());
    }

    // ---- Roles

    /// Refuses when there is none.
    Role& role(std::string_view username);
    Role* findRole(std::string_view username);
    Role* findNickname(std::string_view nickname);
    /// All of them, real and made up, by user name.
    std::vector<Role*> roles();

    /// A role on its first day. `leader` is a row of Character.
    Role& addRole(const std::string& username, const std::string& nickname, int64_t leader,
                  bool madeUp = false);
    /// A made-up player whose leader, pets, equipment and campaign fit his level.
    Role& addPlayer(const std::string& nickname, int level);
    /// All made-up players, the strongest first. The first call adds the standard population,
    /// which is the same in every world: levels 10 to 100, of all jobs.
    std::vector<Role*> population();

    /// Pushes a message to a role if it is online, or to all that are.
    void tell(std::string_view username, std::string_view keyword,
              const google::protobuf::Message& message);
    void tellAll(std::string_view keyword, const google::protobuf::Message& message);

    // ---- Transactions and time

    /// Runs `change` whole or not at all, with the clock standing still; gives the refusal that
    /// undid it. Other exceptions are logged and undo it too. Answers, hooks and timers run this
    /// way; inside one of them it is part of that transaction.
    std::optional<Refused> attempt(const std::function<void()>& change);

    /// The same for what somebody is told of: it is saved before this returns, and what can't be
    /// saved is undone and refused. `remember` runs as its last part if it has changed anything.
    std::optional<Refused> confirm(const std::function<void()>& change,
                                   const std::function<void()>& remember = {});

    /// Calls back when the answer or hook under way has done its work, as the last part of its
    /// transaction; at once outside of any. Of several calls with one key only the first counts, so
    /// that many changes make one push.
    void atEnd(const std::string& key, std::function<void()> callback);

    /// Calls back once, after the reply under way has left: for a made-up player who takes his
    /// time, or the next frame of a fight. Not saved; what must outlast a restart is a time in the
    /// state that an `Every` hook looks at.
    void after(double seconds, std::function<void(World&)> callback);

    /// Runs the clock's hooks and the timers that are due.
    void tick();

    // ---- Saving

    /// Writes rows to the disk, all or none; refuses when it can't. Without it nothing is saved.
    std::function<void(const std::vector<StateRow>&)> write;
    /// Saves what has changed since the last time. Where that fails it is tried again.
    void save();
    /// Into a world that nobody has used. Throws std::runtime_error and leaves it empty when the
    /// rows make no sense.
    void load(const std::vector<StateRow>& rows);

private:
    friend class Session;
    std::string owner() const override { return {}; }
    Role& makeRole(const std::string& username);
    void writeUnsaved();
    void runEndings();
    void runTimers();

    Journal journal_;
    std::map<std::string, std::unique_ptr<Role>, std::less<>> roles_;
    std::map<std::type_index, std::shared_ptr<void>> live_;
    std::multimap<double, std::function<void(World&)>> timers_;  ///< by the clock's exact time
    struct Ending {
        std::string key;
        std::function<void()> callback;
    };
    std::deque<Ending> endings_;
    std::optional<int64_t> scheduledUntil_;
    double nextTry_ = 0;  ///< to save, by the real clock
};

}  // namespace server
