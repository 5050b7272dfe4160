#pragma once

#include <cstdint>

/// What a character can be born with, from the least gifted to the best.
inline constexpr int APTITUDES[] = {10, 13, 14, 15, 16, 18, 20};

/// The wick of the quality step that somebody of this level has just taken, or takes at the next.
/// The oil, the glass and the frame of the step have the ids after it.
int64_t wickFor(int level);
