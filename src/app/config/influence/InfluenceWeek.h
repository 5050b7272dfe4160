#pragma once

#include <cstdint>

namespace game {

/// The influence war's `status`. Only a server closes the war; the week goes round the other four.
enum class WarStatus { CLOSED, SIGN_UP, SIGN_UP_CLOSED, RUNNING, RESULTS };

/// The player's part in it: `signup`.
enum class WarSignUp : int { NONE, SIGNED_UP, SHUT_OUT };

struct WarPhase {
    WarStatus status;
    int64_t end;
};
/// Both times are seconds of the server's wall clock, as in a LocalTime.
WarPhase warPhaseAt(int64_t time);

}  // namespace game
