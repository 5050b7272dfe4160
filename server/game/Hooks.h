#pragma once

#include <functional>
#include <initializer_list>
#include <variant>
#include <vector>

#include "server/game/Clock.h"

namespace pb {
class LoginResp;
}

namespace server {

struct Deed;
class Role;
class World;

// ---- A role's life

/// A role has been made, a real or a made-up one.
struct OnNewRole {
    std::function<void(Role&)> call;
};

/// A role has been put at a level without playing (see `raise`): a feature catches up, as by
/// skipping the tutorial.
struct OnRaised {
    std::function<void(Role&)> call;
};

/// A role is chosen or resumed. `role.data()` is sent as the hooks leave it, with whatever they
/// have put into the reply's `role_data` merged in. The role isn't online yet: no push reaches it.
struct OnLogin {
    std::function<void(Role&, pb::LoginResp&)> call;
};

/// A role has gone offline, by a logout, a change of role or a lost connection.
struct OnLogout {
    std::function<void(Role&)> call;
};

/// A real player has done something that tasks, achievements and activities may count.
struct OnDeed {
    std::function<void(Role&, const Deed&)> call;
};

/// A role goes into a fight that the client reports. The feature whose stage it is refuses when it
/// couldn't be fought now, so that nobody fights for nothing.
struct BeforeFight {
    std::function<void(Role&, int64_t stage)> call;
};

/// Keeps a currency that lives elsewhere than in the bag, such as a guild's, for `Trade`.
struct Currency {
    int64_t id;
    std::function<int64_t(const Role&)> has;
    /// The amount may be negative.
    std::function<void(Role&, int64_t more)> add;
};

// ---- The clock. Times of day are seconds after midnight: 20 * HOUR + 30 * MINUTE.
//
// When the clock jumps, or the server has been off, all days, dailies and weeklies in between take
// place in their order, and `now()` is the moment of each. Only the last five weeks are made up.

/// The client asks for the day's news at these two times.
inline constexpr int64_t MIDNIGHT = 0, DAWN = 5 * HOUR;

/// For every role, online or not, before the world's own hooks of that moment. It doesn't come
/// again when the clock has been set back by up to a day.
struct OnNewDay {
    std::function<void(Role&)> call;
    int64_t at = MIDNIGHT;
};

struct Daily {
    int64_t at;
    std::function<void(World&)> call;
    bool once = false;  ///< for prizes: not again after the clock was set back
};

enum class Weekday { SUNDAY, MONDAY, TUESDAY, WEDNESDAY, THURSDAY, FRIDAY, SATURDAY };
struct Weekly {
    Weekday day;
    int64_t at;
    std::function<void(World&)> call;
};

/// At each multiple of so many seconds since midnight; only once for a jump of any length.
struct Every {
    int64_t seconds;
    std::function<void(World&)> call;
};

/// What a feature does unasked. Made once, beside its `Answers`:
///
///     const Hooks gardenHooks{
///         OnNewRole{plantGarden},
///         OnNewDay{renewGifts, DAWN},
///         Weekly{Weekday::MONDAY, 20 * HOUR, judgeGardens},
///     };
///
/// Hooks of the clock are transactions of their own, the others part of what caused them. No hook
/// may count on another feature's having run before it.
class Hooks {
public:
    using Hook = std::variant<OnNewRole, OnRaised, OnLogin, OnLogout, OnDeed, BeforeFight, Currency,
                              OnNewDay, Daily, Weekly, Every>;
    Hooks(std::initializer_list<Hook> hooks);
    ~Hooks();
    Hooks(const Hooks&) = delete;
    Hooks& operator=(const Hooks&) = delete;

    template <class Kind>
    static std::vector<const Kind*> all() {
        std::vector<const Kind*> found;
        for (const Hooks* feature : features())
            for (const Hook& hook : feature->hooks_)
                if (const Kind* wanted = std::get_if<Kind>(&hook)) found.push_back(wanted);
        return found;
    }

private:
    static std::vector<const Hooks*>& features();

    std::vector<Hook> hooks_;
};

}  // namespace server
