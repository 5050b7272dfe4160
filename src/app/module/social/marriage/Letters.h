#pragma once

#include <cstdint>

#include "app/model/social/MarriageData.h"

/// What a marriage letter leads to. One that arrives pops up by itself, once, unless a battle, a
/// story or a guide runs; from the list of letters it can be opened at any time.
namespace game::marriage {

/// Fetches a church and opens it. The server is told `join` as it is.
void enterChurch(int64_t roomid, bool join);

/// Shows a proposal or an invitation, or asks the letter's question.
void openLetter(const MarriageMessage& letter);
/// Deletes it; the notice of a divorce is shown first.
void discardLetter(const MarriageMessage& letter);

}  // namespace game::marriage
